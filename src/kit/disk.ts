/** Reads the client's text files straight from the disk: for tests, scripts and the local server. */
import { files } from "./files";
import { readText, textFilesIn } from "./project";

export function useDisk(): void {
	files.use({ read: readText, list: textFilesIn });
}
