/** What the service holds to, as the player reads it. */
export const LONGEST_ROLE_NAME = 16;
export const LONGEST_USER_NAME = 20;
export const SHORTEST_PASSWORD = 6;
