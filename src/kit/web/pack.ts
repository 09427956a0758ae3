/** Fetches the packed text files, which makes them readable by a plain call. */
import { files } from "../files";

/** `total` is 0 where the server does not tell the size. */
export type Progress = (bytes: number, total: number) => void;

export async function loadPack(url = "pack.json", progress: Progress = () => {}): Promise<void> {
	const all = parse(url, await download(url, progress));
	const paths = Object.keys(all);
	files.use({
		read: (path) => all[path] ?? null,
		list: (folder) => paths.filter((path) => path.startsWith(folder)),
	});
}

async function download(url: string, progress: Progress): Promise<string> {
	const answer = await fetch(url).catch((cause) => {
		throw new Error(`${url} can't be fetched`, { cause });
	});
	if (!answer.ok || !answer.body) throw new Error(`${url} can't be fetched: status ${answer.status}`);
	// The length of a compressed answer is not the length of what arrives here.
	const total = answer.headers.has("Content-Encoding") ? 0 : Number(answer.headers.get("Content-Length"));
	const decoder = new TextDecoder();
	const reader = answer.body.getReader();
	let text = "";
	let bytes = 0;
	for (let part = await reader.read(); !part.done; part = await reader.read()) {
		text += decoder.decode(part.value, { stream: true });
		bytes += part.value.length;
		progress(bytes, total);
	}
	return text + decoder.decode();
}

function parse(url: string, text: string): Record<string, string> {
	try {
		return JSON.parse(text);
	} catch (cause) {
		throw new Error(`${url} is damaged, or no pack at all`, { cause });
	}
}
