/**
 * The client's text files: tables, layouts, figures. They are read into memory before the first scene, so that reading
 * one is a plain call. A downloaded update lies over the packed files, by path.
 */
import { log } from "./log";
import { Kept, type Shelf } from "./storage";

interface TextFiles {
	read(path: string): string | null;
	/** The paths that begin with `folder`. */
	list(folder: string): string[];
}

export type Content = string | Uint8Array<ArrayBuffer>;

/** Only "a/b.json" and its like: nothing absolute, no way up, nothing that another system reads as either. */
const staysInside = (path: string): boolean =>
	!/[\\:\0]/.test(path) && path.split("/").every((part) => part !== "" && part !== "." && part !== "..");

const written = new Kept<Content>("the writable folder");

/** The folder that the client may write, by relative path. A path that would leave it is refused. */
export const folder = {
	open: (shelf: Shelf<Content>): Promise<void> => written.open(shelf),
	settled: (): Promise<void> => written.settled(),

	/** Says whether the path was taken. */
	write(path: string, content: Content): boolean {
		if (!staysInside(path)) {
			log.error(`no path in the writable folder: ${JSON.stringify(path)}`);
			return false;
		}
		written.set(path, content);
		return true;
	},
	read(path: string): Content | null {
		return written.get(path);
	},
	remove(path: string): void {
		written.remove(path);
	},
	/** The paths that begin with `under`. */
	list(under = ""): string[] {
		return written
			.keys()
			.filter((path) => path.startsWith(under))
			.sort();
	},
};

/** Where in the writable folder an update lies. */
export const UPDATE_FOLDER = "rorad/";

let packed: TextFiles = { read: () => null, list: () => [] };

export const files = {
	/** Says where the packed files come from: the browser's pack, or the disk in tests and on the server. */
	use(source: TextFiles): void {
		packed = source;
	},
	/** Lays the files of an update over the packed ones, all or none. They still lie there after a restart. */
	lay(update: ReadonlyMap<string, Content>): boolean {
		const stray = [...update.keys()].find((path) => !staysInside(path));
		if (stray !== undefined) {
			log.error(`an update is refused for the path ${JSON.stringify(stray)}`);
			return false;
		}
		for (const [path, content] of update) folder.write(UPDATE_FOLDER + path, content);
		return true;
	},
	/** What an update put at the path; null leaves it to the packed file. */
	laid(path: string): Content | null {
		return folder.read(UPDATE_FOLDER + path);
	},
	/** The text of a file, or null when there is none. */
	read(path: string): string | null {
		const laid = files.laid(path);
		return laid instanceof Uint8Array ? new TextDecoder().decode(laid) : (laid ?? packed.read(path));
	},
	/** The paths that begin with `under`. */
	list(under: string): string[] {
		const laid = folder.list(UPDATE_FOLDER + under).map((path) => path.slice(UPDATE_FOLDER.length));
		return [...new Set([...packed.list(under), ...laid])].sort();
	},
	exists(path: string): boolean {
		return files.read(path) !== null;
	},
};
