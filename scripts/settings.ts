/** The host's own `settings.json`, beside index.html: git doesn't know it, so that no update touches it. */
import { copyFileSync, existsSync, readFileSync, statSync } from "node:fs";
import { join } from "node:path";
import { PROJECT } from "../src/kit/project";
import { Needed } from "./needed";

const OWN = "settings.json";
/** Beside the built page. */
export const TAKEN = "dist/settings.json";
/** Lists every name, without a value. */
const BLANK = "public/settings.json";
const VALUE = /:\s*"[^"]/;

const textOf = (file: string): string => (existsSync(file) ? readFileSync(file, "utf8") : "");

export function makeSettings(project = PROJECT): void {
	const own = join(project, OWN);
	if (!existsSync(own)) begin(own, project);
	const text = readFileSync(own);
	try {
		// Some editors put a mark before it, which browsers skip.
		JSON.parse(new TextDecoder().decode(text));
	} catch {
		// No client would start, and nobody would hear why. The cause quotes the file, keys and all.
		throw new Needed(`${own} can't be read: is there a comma too many, or a quotation mark missing?`);
	}
}

/** Earlier hosts wrote into one of the other two: it is made of what they have written last. */
function begin(own: string, project: string): void {
	const written = [TAKEN, BLANK]
		.map((path) => join(project, path))
		.filter((file) => VALUE.test(textOf(file)))
		.sort((one, other) => statSync(other).mtimeMs - statSync(one).mtimeMs);
	copyFileSync(written[0] ?? join(project, BLANK), own);
	if (written[0]) console.log(`Your servers are named in ${own} from now on.`);
}

/** Gives the built page the settings as they are now. */
export function takeSettings(project = PROJECT): void {
	const [own, taken] = [join(project, OWN), join(project, TAKEN)];
	// Whoever starts the game may have no right to write there.
	if (textOf(taken) !== textOf(own)) copyFileSync(own, taken);
}
