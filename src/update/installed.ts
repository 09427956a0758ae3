/** Updates and the version that came with the client: whichever is newer is used. */
import { res_project_manifest_json } from "#cfg/res";
import { files, folder, UPDATE_FOLDER } from "#kit";
import { MANIFEST, versionIn } from "#model/game-version";

/** Of the update that is being fetched. */
export const NEW_MANIFEST = `${UPDATE_FOLDER}${MANIFEST}.temp`;

/** "1.10.0" is newer than "1.9.2". */
export function isNewer(version: string, other: string): boolean {
	const [one, two] = [version, other].map((text) => text.split(".").map(Number)) as [number[], number[]];
	const at = one.findIndex((part, i) => part !== (two[i] ?? 0));
	return at >= 0 && (one[at] as number) > (two[at] ?? 0);
}

/** A client that was built after the last update brings everything along: what the update left would lie over it. */
export function dropOldUpdate(): void {
	if (isNewer(versionIn(files.laid(MANIFEST)), versionIn(files.read(res_project_manifest_json)))) return;
	for (const path of folder.list(UPDATE_FOLDER)) folder.remove(path);
}
