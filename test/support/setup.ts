/** Every test file starts with the project's own files and a quiet log. */
import { WebSocket } from "ws";
import { log } from "#kit";
import { useDisk } from "../../src/kit/disk";

log.echo = false;
useDisk();
// Node has none of its own before version 22.
Object.assign(globalThis, { WebSocket });
