/** `npm start`: the built client and the local game server. */
import { build, builtClient } from "./build";
import { serve } from "./serve";

await serve(async () => {
	await build();
	return { pages: builtClient() };
});
// The first player need not wait for it.
await import("../server/game");
