/** Fetches the packed text files, which makes them readable by a plain call. A later pack takes the place of an earlier one. */
import { files } from "../files";
import { textAt } from "./line";

export async function loadPack(url: string, fetchText = textAt): Promise<void> {
	const all = await read(url, fetchText);
	const paths = Object.keys(all);
	files.use({
		read: (path) => all[path] ?? null,
		list: (folder) => paths.filter((path) => path.startsWith(folder)),
	});
}

async function read(url: string, fetchText: typeof textAt): Promise<Record<string, string>> {
	try {
		return JSON.parse(await fetchText(url));
	} catch (cause) {
		throw new Error(`${url} is damaged, or no pack at all: ${cause}`);
	}
}
