/** `npm run dev`: like `npm start`, but edits are seen at once, the server's as well. Accounts live through them. */
import { createServer } from "node:http";
import { serve } from "./serve";
import { openVite } from "./vite-pages";

await serve(() => openVite(createServer(), true));
