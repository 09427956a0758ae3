/** Loads the typefaces before anything is measured with them. Their numbers keep one width, so that they don't jitter. */

import text from "@fontsource/alegreya-sans/files/alegreya-sans-latin-500-normal.woff2";
import bold from "@fontsource/alegreya-sans/files/alegreya-sans-latin-800-normal.woff2";
import title from "@fontsource/cinzel/files/cinzel-latin-700-normal.woff2";
import { TEXT_FACE, TITLE_FACE } from "../fonts";

export async function loadLetters(): Promise<void> {
	const featureSettings = '"lnum", "tnum"';
	const faces = [
		new FontFace(TITLE_FACE, `url(${title})`, { weight: "700" }),
		new FontFace(TEXT_FACE, `url(${text})`, { weight: "500", featureSettings }),
		new FontFace(TEXT_FACE, `url(${bold})`, { weight: "800", featureSettings }),
	];
	for (const face of await Promise.all(faces.map((face) => face.load()))) document.fonts.add(face);
}
