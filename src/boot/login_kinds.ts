/** Login types, as in `Global.ins.loginType` and in requests to the server. */
export const visitor = 1;
export const facebook = 2;
export const googlePlay = 3;
export const apple = 4;
