/** Kinds of login, as `loginType` of `Global` and the server have them. */
export const visitor = 1;
export const facebook = 2;
export const googlePlay = 3;
export const apple = 4;
