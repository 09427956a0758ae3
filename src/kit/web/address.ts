/** Where the browser finds a file: served beside the page, or in an update that lies over it. */
import { files } from "../files";

const made = new WeakMap<Uint8Array, string>();

export function addressOf(path: string): string {
	const laid = files.laid(path);
	if (!(laid instanceof Uint8Array)) return path;
	const address = made.get(laid) ?? URL.createObjectURL(new Blob([laid]));
	made.set(laid, address);
	return address;
}
