import { res_project_manifest_json } from "#cfg/res";
import { type Content, files, log } from "#kit";

/** In the folder of the updates, it tells which of them lies there. */
export const MANIFEST = "project.manifest";

export function versionIn(manifest: Content | null): string {
	if (!manifest) return "";
	try {
		const text = typeof manifest === "string" ? manifest : new TextDecoder().decode(manifest);
		return String(JSON.parse(text)?.version ?? "");
	} catch {
		log.warn(`${MANIFEST} can't be read`);
		return "";
	}
}

export const GameVersion = {
	/** The version of the last update that was put in place, else the one that the client was built with. */
	getGameVersion: (): string => versionIn(files.laid(MANIFEST)) || versionIn(files.read(res_project_manifest_json)),
};
