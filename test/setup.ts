/** Every test file starts with the project's own files and a quiet log. */
import { log } from "#kit";
import { useDisk } from "../src/kit/disk";

log.echo = false;
useDisk();
