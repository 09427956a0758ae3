/** Whether this is a development build: the page or the server of `npm run dev`, or a test. */
export const DEVELOPMENT: boolean = (import.meta as { env?: { DEV?: boolean } }).env?.DEV ?? false;
