/** Fetches the packed text files, which makes them readable by a plain call. A later pack takes the place of an earlier one. */
import { files } from "../files";

export async function loadPack(url: string): Promise<void> {
	const all = await download(url);
	const paths = Object.keys(all);
	files.use({
		read: (path) => all[path] ?? null,
		list: (folder) => paths.filter((path) => path.startsWith(folder)),
	});
}

async function download(url: string): Promise<Record<string, string>> {
	const answer = await fetch(url).catch((cause) => {
		throw new Error(`${url} can't be fetched`, { cause });
	});
	if (!answer.ok) throw new Error(`${url} can't be fetched: status ${answer.status}`);
	return answer.json().catch((cause) => {
		throw new Error(`${url} is damaged, or no pack at all`, { cause });
	});
}
