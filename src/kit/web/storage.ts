/** The browser's shelves: one small database each. */
import { createStore, entries, promisifyRequest } from "idb-keyval";
import { type Content, folder } from "../files";
import { log } from "../log";
import { type Shelf, storage, vault } from "../storage";

/** Reads everything that outlives the page; called before the first scene. */
export async function openStorage(): Promise<void> {
	await Promise.all([
		storage.open(shelf<string>("settings")),
		folder.open(shelf<Content>("folder")),
		crypto.subtle
			? vault.open(sealed(shelf<Sealed>("vault")))
			: log.warn("no secure connection: the stored account will be forgotten at the end"),
	]);
}

const database = (name: string) => createStore(`rorad-${name}`, name);

export function shelf<T>(name: string): Shelf<T> {
	const use = database(name);
	return {
		read: async () => new Map(await entries<string, T>(use)),
		write: (changes) =>
			use("readwrite", (store) => {
				try {
					for (const [key, value] of changes)
						if (value === null) store.delete(key);
						else store.put(value, key);
				} catch (cause) {
					// Else the changes before the one that failed would stay.
					store.transaction.abort();
					throw cause;
				}
				return promisifyRequest(store.transaction);
			}),
	};
}

export interface Sealed {
	iv: Uint8Array<ArrayBuffer>;
	data: ArrayBuffer;
}

/** Texts on a shelf that holds them encrypted. A text that can't be opened counts as absent. */
export function sealed(inner: Shelf<Sealed>): Shelf<string> {
	const key = deviceKey();
	// The key's name is sealed in with the text, so that nobody can put one text in another's place.
	const seal = async (name: string, text: string): Promise<Sealed> => {
		const iv = crypto.getRandomValues(new Uint8Array(12));
		const bytes = new TextEncoder().encode(text);
		return { iv, data: await crypto.subtle.encrypt(lock(name, iv), await key, bytes) };
	};
	const unseal = async (name: string, { iv, data }: Sealed): Promise<string> =>
		new TextDecoder().decode(await crypto.subtle.decrypt(lock(name, iv), await key, data));

	return {
		async read() {
			await key;
			const texts = new Map<string, string>();
			for (const [name, value] of await inner.read())
				try {
					texts.set(name, await unseal(name, value));
				} catch {
					log.warn(`"${name}" of the stored account can't be opened and counts as absent`);
				}
			return texts;
		},
		async write(changes) {
			const closed = new Map<string, Sealed | null>();
			for (const [name, text] of changes) closed.set(name, text === null ? null : await seal(name, text));
			await inner.write(closed);
		},
	};
}

const lock = (name: string, iv: Uint8Array<ArrayBuffer>): AesGcmParams => ({
	name: "AES-GCM",
	iv,
	additionalData: new TextEncoder().encode(name),
});

/** Made once per device. The browser keeps it and uses it, but never gives it out. */
async function deviceKey(): Promise<CryptoKey> {
	const fresh = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]);
	return database("key")("readwrite", async (store) => {
		const known = await promisifyRequest<CryptoKey | undefined>(store.get("key"));
		if (known) return known;
		store.put(fresh, "key");
		await promisifyRequest(store.transaction);
		return fresh;
	});
}
