/** Loads the typefaces before anything is measured with them. Their numbers keep one width, so that they don't jitter. */

import text from "@fontsource/alegreya-sans/files/alegreya-sans-latin-500-normal.woff2";
import bold from "@fontsource/alegreya-sans/files/alegreya-sans-latin-800-normal.woff2";
import title from "@fontsource/cinzel/files/cinzel-latin-700-normal.woff2";
import { fonts, TEXT_FACE, TITLE_FACE } from "../fonts";
import { log } from "../log";
import { fileAt } from "./line";

/** Milliseconds for which the start waits for one. */
const PATIENCE = 3000;

/** One that the line keeps back comes later: until then, and where the browser refuses it, the system's letters stand in. */
export async function loadLetters(): Promise<void> {
	const featureSettings = '"lnum", "tnum"';
	await Promise.all([
		load(title, TITLE_FACE, { weight: "700" }),
		load(text, TEXT_FACE, { weight: "500", featureSettings }),
		load(bold, TEXT_FACE, { weight: "800", featureSettings }),
	]);
}

async function load(address: string, name: string, look: FontFaceDescriptors): Promise<void> {
	const late = new Promise<never>((_done, fail) => setTimeout(fail, PATIENCE, "it is late"));
	try {
		document.fonts.add(await Promise.race([new FontFace(name, `url(${address})`, look).load(), late]));
	} catch (cause) {
		log.warn(`no typeface ${name} ${look.weight}: ${cause}`);
		loadLate(address, name, look).catch(() => {});
	}
}

async function loadLate(address: string, name: string, look: FontFaceDescriptors): Promise<void> {
	const file = await fileAt(address);
	document.fonts.add(await new FontFace(name, await file.arrayBuffer(), look).load());
	fonts.renew();
}
