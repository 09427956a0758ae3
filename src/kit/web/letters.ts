/** Loads the typefaces before anything is measured with them. Their numbers keep one width, so that they don't jitter. */

import text from "@fontsource/alegreya-sans/files/alegreya-sans-latin-500-normal.woff2";
import bold from "@fontsource/alegreya-sans/files/alegreya-sans-latin-800-normal.woff2";
import title from "@fontsource/cinzel/files/cinzel-latin-700-normal.woff2";
import { fonts, TEXT_FACE, TITLE_FACE } from "../fonts";
import { log } from "../log";
import { fileAt } from "./line";

/** Milliseconds for which the start waits for them. */
const PATIENCE = 3000;

/** One that the line keeps back comes later: until then, and where the browser refuses it, the system's letters stand in. */
export async function loadLetters(): Promise<void> {
	const featureSettings = '"lnum", "tnum"';
	const all = Promise.all([
		load(title, TITLE_FACE, { weight: "700" }),
		load(text, TEXT_FACE, { weight: "500", featureSettings }),
		load(bold, TEXT_FACE, { weight: "800", featureSettings }),
	]);
	await Promise.race([all, new Promise((done) => setTimeout(done, PATIENCE))]);
}

async function load(address: string, name: string, look: FontFaceDescriptors): Promise<void> {
	try {
		const file = await fileAt(address);
		document.fonts.add(await new FontFace(name, await file.arrayBuffer(), look).load());
		fonts.renew();
	} catch (cause) {
		log.warn(`no typeface ${name} ${look.weight}: ${cause}`);
	}
}
