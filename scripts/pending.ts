/** `npm run pending`: what is called but not built yet, with the places that call it. */
import { unbuilt } from "./unbuilt";

// Whoever reads it through a pipe may have had enough.
process.stdout.on("error", () => process.exit());

const places = unbuilt();
for (const name of [...places.keys()].sort()) console.log(`${name}\n    ${places.get(name)?.join("\n    ")}`);
console.log(places.size ? `\n${places.size} not built yet` : "Everything that is called is built.");
