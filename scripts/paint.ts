/** `npm run paint -- login`: paints a feature's pictures anew, by its script in scripts/paint. */
import { existsSync } from "node:fs";

const [feature = ""] = process.argv.slice(2);
const script = new URL(`./paint/${feature}.ts`, import.meta.url);
if (!/^[a-z-]+$/.test(feature) || !existsSync(script)) {
	console.error("Name a file of scripts/paint, as in: npm run paint -- login");
	process.exit(2);
}
await import(script.href);
