/** What a won fight leaves on the field: coins, experience and boxes drop, tell their worth, and fly to where they count. */

import { BattleTools } from "#battle/battle-tools";
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_exp_png } from "#cfg/res";
import {
	call,
	curves,
	delay,
	director,
	ease,
	fadeOut,
	isShown,
	jumpBy,
	moveBy,
	moveTo,
	type Node,
	Picture,
	type Point,
	parallel,
	pt,
	removeSelf,
	type Size,
	scaleTo,
	sequence,
} from "#kit";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { shownQuality } from "#model/shown-quality";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Seconds that a piece lies there, and that it flies. */
const LYING = 1.5;
const FLIGHT = 0.5;
/** Seconds between the tips of two pieces, so that each can be read. */
const TURN = 0.12;
const ROWS = 8;
/** Above the screens, below the pop-ups. */
const FLIGHT_DEPTH = 999;

const between = (least: number, most: number): number => least + Math.floor(Math.random() * (most - least + 1));
const isExp = ({ type }: ItemRecord): boolean => type === ITEM_TYPE.EXP || type === ITEM_TYPE.UPGRADE_EXP;

/** Into how many pieces a thing falls, and what each is worth. */
function piecesOf(item: ItemRecord): { pieces: number; share: number } {
	const { num = 1 } = item;
	let pieces = 1;
	if (item.type === ITEM_TYPE.COIN) pieces = num > 1_000_000 ? 12 : num > 100_000 ? 8 : 5;
	else if (isExp(item)) pieces = num > 300 ? between(5, 10) : num > 120 ? between(3, 6) : between(1, 4);
	return { pieces, share: Math.max(1, Math.trunc(num / pieces)) };
}

interface Piece {
	node: Node;
	/** The widget of the game scene to which it flies. */
	counter: string;
	/** Gives the seconds that this takes. */
	open?(): number;
}

function coin(): Piece {
	const node = BattleTools.createAnimation("qianbitiao");
	node.play(between(0, 2));
	return { node, counter: "img_snr_jinbi" };
}

function experience(): Piece {
	const node = new Picture(bigImage_exp_png);
	node.stretch(52, 52);
	node.run(jumpBy(0.6, 0, 0, between(50, 100)));
	return { node, counter: "img_snr_dengji" };
}

function box(): Piece {
	const node = UI_Tools.createNewUIAnimation("baoxiangtiao");
	node.play(0);
	const open = (): number => {
		node.play(1);
		return 1;
	};
	// The bag stands behind the home tab.
	return { node, counter: "btn_xnr_zhudi", open };
}

/** Where the enemy stood, in two loose columns from the top down: the tips rise in this order without crossing. */
function placeOf(turn: number, { width, height }: Size): Point {
	const row = Math.floor(turn / 2) % ROWS;
	return pt(width * (turn % 2 ? 0.8 : 0.53) + between(-25, 25), height * 0.55 * (1 - row / ROWS));
}

export function ShowRewardAnim(field: Node, reward: string): void {
	let turn = 0;
	for (const item of getItemListByStr(reward)) {
		const make = item.type === ITEM_TYPE.COIN ? coin : isExp(item) ? experience : box;
		const { pieces, share } = piecesOf(item);
		for (let i = 0; i < pieces; i++) {
			const piece = make();
			const { node } = piece;
			node.position = placeOf(turn, field);
			field.addChild(node, 40);
			const tell = (): void => {
				ShowRoadTip(field, `${item.name} x${UI_Tools.getNumString(share)}`, node, shownQuality(item));
				node.scheduleOnce(() => flyHome(piece), piece.open?.() ?? 0);
			};
			node.run(sequence(delay(LYING + TURN * turn++), call(tell)));
		}
	}
}

function flyHome({ node, counter }: Piece): void {
	const { scene } = director;
	const target = scene?.byName(counter);
	if (!scene || !target || !isShown(node)) return node.remove();
	const { x, y, width, height } = target.worldRect;
	node.position = node.parent?.toWorld(node.position) ?? node.position;
	scene.addChild(node, FLIGHT_DEPTH);
	const way = parallel(ease(curves.backIn, moveTo(FLIGHT, x + width / 2, y + height / 2)), scaleTo(FLIGHT, 0.6));
	node.run(sequence(way, fadeOut(0.1), removeSelf()));
}

function ShowRoadTip(field: Node, text: string, { x, y }: Node, quality: number): void {
	const tip = field.addChild(UI_Tools.createLabelWithQuality(text, 24, quality), 1000);
	UI_Tools.setEnableOutline(tip, undefined, 2);
	tip.position = pt(Math.min(x, field.width - tip.width * 0.6), y + 50);
	tip.scale = 0.2;
	tip.run(
		sequence(scaleTo(0.3, 2), scaleTo(0.2, 1.1), delay(0.5), parallel(moveBy(0.7, 0, 250), fadeOut(0.7)), removeSelf()),
	);
}
