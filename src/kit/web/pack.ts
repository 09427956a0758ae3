/** Fetches the packed text files, which makes them readable by a plain call. */
import { files } from "../files";

export async function loadPack(url = "pack.json"): Promise<void> {
	const answer = await fetch(url);
	if (!answer.ok) throw new Error(`${url}: status ${answer.status}`);
	const all = (await answer.json()) as Record<string, string>;
	const paths = Object.keys(all);
	files.use({
		read: (path) => all[path] ?? null,
		list: (folder) => paths.filter((path) => path.startsWith(folder)),
	});
}
