/** Every hero of heroes/cast.tsv: the sheet of parts that res/roleani/hero.json moves, a portrait and a still. */
import { type Painting, paintAll } from "./brush";
import { CAST, heroNamed } from "./heroes/cast";
import { dollOf, portrait, sheet, still } from "./heroes/doll";
import { walking } from "./heroes/walker";

/** The player in one uniform or another, who also walks the patrol's map. */
const LEAD = "roleani/lead";
const FACES_OF_LEADS = {
	lead01: ["img/touxiang/touxiang_1004", "ui/denglu/nan"],
	lead11: ["img/touxiang/touxiang_1009", "ui/denglu/nv"],
};

const paintings: Record<string, () => Painting> = {};
for (const hero of CAST) {
	const doll = dollOf(hero);
	paintings[`${hero.folder}/doll@2x`] = () => sheet(doll);
	if (hero.folder.startsWith(LEAD))
		for (const [side, painting] of Object.entries(walking(hero))) paintings[`${hero.folder}/${side}`] = () => painting;
	if (!hero.pictures) continue;
	paintings[`img/${hero.pictures.portrait}@2x`] = () => portrait(doll);
	paintings[`img/${hero.pictures.still}@2x`] = () => still(doll);
}
// The player's face where only the sex is known.
for (const [lead, paths] of Object.entries(FACES_OF_LEADS)) {
	const doll = dollOf(heroNamed(lead));
	for (const path of paths) paintings[`${path}@2x`] = () => portrait(doll);
}
await paintAll(paintings, "res");
