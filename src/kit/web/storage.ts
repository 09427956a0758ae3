/** The browser's shelves: one small database each. */
import { createStore, entries, promisifyRequest } from "idb-keyval";
import { type Content, folder } from "../files";
import { log } from "../log";
import { type Shelf, storage, vault } from "../storage";

/** Reads everything that outlives the page; called before the first scene. */
export async function openStorage(): Promise<void> {
	// A start that lacks the code to open the vault must fail: it would offer a new account, and forget that one too.
	if (!crypto.subtle) await loadOwnCipher();
	await Promise.all([
		storage.open(shelf<string>("settings")),
		folder.open(shelf<Content>("folder")),
		vault.open(shared("vault", sealed(shelf<Sealed>("vault")))),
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

/** The same shelf for all pages of the game that are open in this browser: each hears when another has written. */
export function shared<T>(name: string, inner: Shelf<T>): Shelf<T> {
	const channel = channelOf(name);
	return {
		read: inner.read,
		async write(changes) {
			await inner.write(changes);
			channel?.postMessage(null);
		},
		watch(changed) {
			channel?.addEventListener("message", changed);
			// A page of an earlier version says nothing, nor does a browser without channels.
			document.addEventListener("visibilitychange", () => document.hidden || changed());
		},
	};
}

/** null where the browser has none, or forbids it together with everything that lasts. */
function channelOf(name: string): BroadcastChannel | null {
	try {
		return new BroadcastChannel(`rorad-${name}`);
	} catch {
		return null;
	}
}

export interface Sealed {
	iv: Uint8Array<ArrayBuffer>;
	data: ArrayBuffer;
}

/** Texts on a shelf that holds them encrypted. A text that can't be opened counts as absent. */
export function sealed(inner: Shelf<Sealed>): Shelf<string> {
	const cipher = crypto.subtle ? browsersCipher() : ownCipher();
	// The key's name is sealed in with the text, so that nobody can put one text in another's place.
	const seal = async (name: string, text: string): Promise<Sealed> => {
		const iv = crypto.getRandomValues(new Uint8Array(12));
		return { iv, data: await (await cipher)("encrypt", iv, bytesOf(name), bytesOf(text)) };
	};
	const unseal = async (name: string, { iv, data }: Sealed): Promise<string> =>
		new TextDecoder().decode(await (await cipher)("decrypt", iv, bytesOf(name), data));

	return {
		async read() {
			await cipher;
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

type Bytes = Uint8Array | ArrayBuffer;
/** AES-GCM under the device's key. */
type Cipher = (way: "encrypt" | "decrypt", iv: Uint8Array, name: Uint8Array, data: Bytes) => Promise<ArrayBuffer>;

const bytesOf = (text: string): Uint8Array => new TextEncoder().encode(text);

async function browsersCipher(): Promise<Cipher> {
	const key = await deviceKey(
		"key",
		await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]),
	);
	return (way, iv, additionalData, data) => crypto.subtle[way]({ name: "AES-GCM", iv, additionalData }, key, data);
}

const loadOwnCipher = () => import("@noble/ciphers/aes.js");

/** A page that came over plain http gets no key that the browser guards: its own lies in a database apart. */
async function ownCipher(): Promise<Cipher> {
	const { gcm } = await loadOwnCipher();
	const key = await deviceKey("plain key", crypto.getRandomValues(new Uint8Array(32)));
	return async (way, iv, name, data) => gcm(key, iv, name)[way](new Uint8Array(data)).slice().buffer;
}

/** The first one that the device ever had. */
function deviceKey<Key>(name: string, fresh: Key): Promise<Key> {
	return database("key")("readwrite", async (store) => {
		const known = await promisifyRequest<Key | undefined>(store.get(name));
		if (known) return known;
		store.put(fresh, name);
		await promisifyRequest(store.transaction);
		return fresh;
	});
}
