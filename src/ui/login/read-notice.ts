import { storage } from "#kit";

const KEY = "notice";

/** The notice that was closed last on this device: it opens by itself no more. null before the first one. */
export const readNotice = {
	get: (): string | null => storage.get(KEY),
	set: (text: string): void => storage.set(KEY, text),
};
