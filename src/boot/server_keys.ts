/** Key of the second signature. All clients use the same one. */
export const clientKey = 'umb';

/** Sent with every request to delete a player. */
export const deletion = '_rmv2604';
