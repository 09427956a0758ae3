/** `npm run build`: the client alone, for whoever hands it out himself or packs it into an app. */
import { build, DIST } from "./build";

await build();
console.log(`The client lies in ${DIST}. An app needs none of its .br and .gz files: they are for web servers.`);
