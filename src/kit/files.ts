/**
 * The client's text files: tables, layouts, figures. They are read into memory before the first scene, so that reading
 * one is a plain call. A downloaded update lies over the packed files, by path.
 */

export interface TextFiles {
	read(path: string): string | null;
	/** The paths that begin with `folder`. */
	list(folder: string): string[];
}

let packed: TextFiles = { read: () => null, list: () => [] };
const over = new Map<string, string>();

export const files = {
	/** Says where the packed files come from: the browser's pack, or the disk in tests and on the server. */
	use(source: TextFiles): void {
		packed = source;
	},
	/** Lays one file of an update over the packed one. */
	lay(path: string, text: string): void {
		over.set(path, text);
	},
	/** The text of a file, or null when there is none. */
	read(path: string): string | null {
		return over.get(path) ?? packed.read(path);
	},
	list(folder: string): string[] {
		const laid = [...over.keys()].filter((path) => path.startsWith(folder));
		return [...new Set([...packed.list(folder), ...laid])].sort();
	},
	exists(path: string): boolean {
		return files.read(path) !== null;
	},
};
