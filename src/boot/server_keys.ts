/** The key of the second signature, the same in every client. */
export const clientKey = 'umb';

/** Goes with every request to delete a player. */
export const deletion = '_rmv2604';
