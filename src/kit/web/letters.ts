/** Loads the typefaces before anything is measured with them. Their numbers keep one width, so that they don't jitter. */

import text from "@fontsource/alegreya-sans/files/alegreya-sans-latin-500-normal.woff2";
import bold from "@fontsource/alegreya-sans/files/alegreya-sans-latin-800-normal.woff2";
import title from "@fontsource/cinzel/files/cinzel-latin-700-normal.woff2";
import { TEXT_FACE, TITLE_FACE } from "../fonts";
import { log } from "../log";

/** Where one can't be loaded, the system's letters stand in. */
export async function loadLetters(): Promise<void> {
	const featureSettings = '"lnum", "tnum"';
	await Promise.all([
		load(new FontFace(TITLE_FACE, `url(${title})`, { weight: "700" })),
		load(new FontFace(TEXT_FACE, `url(${text})`, { weight: "500", featureSettings })),
		load(new FontFace(TEXT_FACE, `url(${bold})`, { weight: "800", featureSettings })),
	]);
}

async function load(face: FontFace): Promise<void> {
	try {
		document.fonts.add(await face.load());
	} catch (cause) {
		log.warn(`no typeface ${face.family} ${face.weight}: ${cause}`);
	}
}
