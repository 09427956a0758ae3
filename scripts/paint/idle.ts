/** The idle screen: its three lands with their wall files, and the parts of its figures. */
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { PROJECT } from "#kit/project";
import { type Painting, paintAll } from "./brush";
import * as figures from "./idle/figures";
import { fieldOf, mapOf, meadow, SIDE, snowfield, volcano } from "./idle/lands";

/**
 * The keys become part of the picture names. Their order matters too, since the wall files are
 * numbered, not named.
 */
const LANDS = { caodi: meadow, huoshan: volcano, xuedi: snowfield };
/** A tile map as the Tiled editor writes it, with nothing but its walls. */
function wallFile(walls: [x: number, y: number][][]): string {
	// Points are relative to the object's own position, which is its first corner. Corners 10,20
	// and 15,25 thus become an object at 10,20 with the points 0,0 and 5,5.
	const objects = walls.map((corners, i) => {
		const [x, y] = corners[0] as [number, number];
		const points = corners.map((corner) => `${corner[0] - x},${corner[1] - y}`).join(" ");
		return `  <object id="${i + 1}" x="${x}" y="${y}"><polygon points="${points}"/></object>\n`;
	});
	// The map's side has to be a multiple of 32: 1024 gives 32 tiles.
	const tiles = SIDE / 32;
	return `<?xml version="1.0" encoding="UTF-8"?>
<map version="1.10" orientation="orthogonal" width="${tiles}" height="${tiles}" tilewidth="32" tileheight="32">
 <objectgroup name="walls">
${objects.join("")} </objectgroup>
</map>
`;
}

const paintings: Record<string, () => Painting> = {};
const wallFiles: string[] = [];
for (const [name, land] of Object.entries(LANDS)) {
	// The walls are a by-product of painting the map, so they are collected when this function
	// runs, and in the order of those runs.
	paintings[`img/map/hero_map_${name}`] = () => {
		const { painting, walls } = mapOf(land);
		wallFiles.push(wallFile(walls));
		return painting;
	};
	paintings[`img/map/zhandou_${name}`] = () => fieldOf(land);
}

const FIGURES = "armature/newUIAnim";
const MARKS = [
	["#fff6d8", "#8a5a20"],
	["#ffb02e", "#8c2a10"],
	["#00000050", "#00000020"],
] as const;
// One arrow and one target for each pair of colours; the index ends up in the file name.
MARKS.forEach(([fill, edge], i) => {
	paintings[`img/arrow/arrow${i}`] = () => figures.arrow(fill, edge);
	paintings[`img/arrow/target${i}`] = () => figures.target(fill, edge);
});

await paintAll(
	{
		...paintings,
		[`${FIGURES}/zhujue/leg`]: figures.leg,
		[`${FIGURES}/guai/body`]: figures.bandit,
		[`${FIGURES}/Box/chest`]: figures.chest,
		[`${FIGURES}/Box/lid`]: figures.lid,
		[`${FIGURES}/fangjianta/stone`]: figures.obelisk,
		[`${FIGURES}/chuansongmen/ring`]: figures.trigrams,
		"armature/battle/qianbitiao/coin": figures.coin,
	},
	"res",
);
// This must wait for `paintAll`, because the list is empty until the maps have been painted. Its
// first entry becomes map1.
wallFiles.forEach((text, i) => writeFileSync(join(PROJECT, `res/img/map/map${i + 1}.tmx`), text));
