/** Where a full-screen fight takes place: its ground, and the places on it, for windows of any height. */
import type { Places } from "#battle/field-ground";
import {
	bigImage_zhandou_forest_webp,
	bigImage_zhandou_palace_webp,
	bigImage_zhandou_pass_webp,
	bigImage_zhandou_plain_webp,
	ui_zhandou3_1_json,
} from "#cfg/res";
import { director, find, loadLayout, type Node, Particles, Picture, pt } from "#kit";
import { BATTLE_TYPE, TeamType } from "#model/battle/kinds";

const COUNTRY = [bigImage_zhandou_plain_webp, bigImage_zhandou_forest_webp, bigImage_zhandou_pass_webp];
/** Fought for rank or in a hall. */
const AT_COURT: readonly number[] = [
	BATTLE_TYPE.ARENA,
	BATTLE_TYPE.EXPEDITION,
	BATTLE_TYPE.TONGQUETAI,
	BATTLE_TYPE.CROSSSERVERHEGEMONY,
	BATTLE_TYPE.CROSSSERVERARENA,
	BATTLE_TYPE.CROSSSERVERARENA_CK,
];
/** In the pictures, from their lower edge. */
const HORIZON = 1180;

/** From what it is in the lowest window to what it is in the tallest. */
const byHeight = (lowest: number, tallest: number): number =>
	lowest + ((director.height - 960) / 640) * (tallest - lowest);

const horizon = (): number => director.height - byHeight(215, 420);

/** The same enemy is always met on the same ground. */
export function groundOf(battleType: number, enemy: string): Node {
	const ground = loadLayout(ui_zhandou3_1_json);
	const picture = find(ground, "img_ground", Picture);
	const sum = [...enemy].reduce((total, letter) => total + letter.charCodeAt(0), 0);
	picture.file = AT_COURT.includes(battleType)
		? bigImage_zhandou_palace_webp
		: (COUNTRY[sum % COUNTRY.length] as string);
	ground.y = horizon() - HORIZON;
	ground.addChild(new Particles("res/armature/battle/parts/dust.plist")).position = pt(
		director.width / 2,
		HORIZON - 300,
	);
	return ground;
}

export const unitScale = (): number => Math.min(1, byHeight(0.82, 1.18));

/** The back line stands so much of a step nearer, where its weapons hide nothing. */
const STAGGER = 0.58;

/** Two staggered lines a side, which draw apart as they come nearer. */
export function placesOnStage(): Places {
	const [top, bottom] = [horizon() - byHeight(85, 190), byHeight(150, 230)];
	const step = (top - bottom) / (2 + STAGGER);
	const front = [244, 236, 228].map((x, lane) => pt(x, top - step * lane));
	const back = [100, 96, 92].map((x, lane) => pt(x, top - step * (lane + STAGGER)));
	const red = [...front, ...back];
	return { [TeamType.RED]: red, [TeamType.BLUE]: red.map(({ x, y }) => pt(director.width - x, y)) };
}
