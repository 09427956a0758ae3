/** Which cells each battle type shows, and which fields of its result record they read. */
import type { ResultCell } from "#battle/result-frame";
import { int } from "#cfg/table";
import { makeStr, STRID, type TextId, textOf } from "#cfg/texts";
import { BATTLE_TYPE as TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, itemType } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import {
	BRC_Chip,
	BRC_CKLabel,
	BRC_DesclLabel,
	BRC_Label,
	BRC_NormalLabel,
	BRC_RankUp,
	BRC_Reward,
	BRC_Title,
} from "./cells";
import { BRC_Improve } from "./improve-cell";

/** A reply leaves out what is 0 or empty. */
type Info = Readonly<Record<string, unknown>>;
/** A row makes one cell, several, or none. */
type Row = (info: Info) => ResultCell | ResultCell[] | false;

/**
 * A 0 stays "0"; only null and undefined become empty text.
 */
const text = (value: unknown): string => String(value ?? "");
/**
 * Cuts towards zero, so "12.7" gives 12. A missing field or a word gives NaN, which becomes 0.
 */
const whole = (value: unknown): number => Math.trunc(Number(value)) || 0;

const { COIN, EXP, REP, WM, ZG, DAMAGE, GX, GIFT, ZYB } = BRC_Label.TYPE;
type Kind = ConstructorParameters<typeof BRC_Label>[0];

/** By the type of a tower's reward. */
const LUCK: Partial<Record<number, TextId>> = { 2: "BJ", 3: "XYBJ", 4: "DBJ" };

/**
 * The functions from here on return rows. The tables below can thus be built once, while the
 * record is read each time a result is shown.
 */
const title =
	(id: TextId): Row =>
	() =>
		new BRC_Title(STRID[id]);
/**
 * `luckField` names the field whose number picks a note: 3 stands for the text of `XYBJ`. A
 * missing field counts as 0, which has no entry in `LUCK`, so `textOf` gets undefined.
 */
const label =
	(kind: Kind, field = "", luckField = ""): Row =>
	(info) =>
		new BRC_Label(kind, info[field], "", textOf(LUCK[whole(info[luckField])]));
/**
 * Unlike `label`, which also shows a 0, this makes no cell unless the whole part is above 0.
 */
const labelIfAny =
	(kind: Kind, field: string): Row =>
	(info) =>
		whole(info[field]) > 0 && new BRC_Label(kind, info[field]);
const plain =
	(field: string, before = ""): Row =>
	(info) =>
		new BRC_NormalLabel(before + text(info[field]));
/**
 * Makes its cell even when the reward is empty; `SPOILS` checks for that first.
 */
const rewards: Row = ({ reward }) => new BRC_Reward(text(reward));
const rank: Row = ({ olderRank, rank }) => new BRC_RankUp(whole(olderRank), whole(rank));
const improve: Row = () => new BRC_Improve();

/**
 * Worth a line from 2 upwards; 0 and 1 make no cell.
 */
const counted = (times: number) => times > 1 && new BRC_DesclLabel(makeStr(STRID.BCJLWNBJL, times));

const fragment: Row = ({ treasureChipId }) =>
	whole(treasureChipId) ? new BRC_Chip(whole(treasureChipId)) : new BRC_NormalLabel(STRID.HYHMYQ);

const dailyReward: Row = ({ rewardtype, rewardid, rewardnum }) => {
	// The record's type number has to pass through `itemType` before the lookup.
	const item = getItemByIdAndType(itemType(whole(rewardtype)), whole(rewardid));
	// With no such item there is no name to show, so the whole row is left out.
	return item !== null && new BRC_Label(item.name, rewardnum, item.img);
};

/** What the place gives, and what was taken from the player who held it. */
const territory: Row = ({ occupyCoin, occupyReward, robCoin, robReward }) => [
	new BRC_Title(whole(robCoin) > 0 || text(robReward) ? STRID.TZJZL : STRID.ZLJL),
	new BRC_Label(COIN, whole(occupyCoin) + whole(robCoin)),
	new BRC_Reward(`${text(occupyReward)};${text(robReward)}`),
];

interface Post {
	name?: string;
	Proper?: { name: string; value: string | number }[];
	salary?: string | number;
}

/** The former post beside the new one. */
const posts: Row = ({ beforeInfo, afterInfo }) => {
	// A post without a name counts as none held. It becomes an empty object, each of its fields
	// reads as undefined, and `line` fills in the placeholder.
	const held = (post: unknown): Post => ((post as Post | undefined)?.name ? (post as Post) : {});
	const [before, after] = [held(beforeInfo), held(afterInfo)];
	const line = (tell: (post: Post) => string | undefined) =>
		new BRC_CKLabel().setName(tell(before) ?? STRID.WWW2, tell(after) ?? STRID.WWW2);
	// Undefined where the post has no attribute at this place, which again leads to the
	// placeholder.
	const attribute = (place: number) =>
		line(({ Proper }) => Proper?.[place] && `${Proper[place].name}:${Proper[place].value}`);
	// The new post decides how many attributes are compared: three if it has a third, otherwise
	// two. With two before and three after, the third line has the placeholder on its former side.
	return [
		line(({ name }) => name),
		...(after.Proper?.[2] ? [0, 1, 2] : [0, 1]).map(attribute),
		line(({ salary }) => STRID.ZDJGFL + (salary ?? STRID.WWW2)),
	];
};

/** No heading stands over nothing. */
const SPOILS: Row[] = [
	({ reward }) => text(reward) !== "" && [new BRC_Title(STRID.HDJL), new BRC_Reward(text(reward))],
];

/**
 * Keyed by battle type. The order of the rows is their order on the screen, from the top down. A
 * type without an entry shows its banner and no cells.
 */
const VICTORY: Partial<Record<number, Row[]>> = {
	[TYPE.NORMAL]: SPOILS,
	[TYPE.ARENA]: [rank, title("TGJL"), label(COIN, "coin"), label(REP, "prestige")],
	[TYPE.BOSS]: SPOILS,
	[TYPE.ROB]: [title("ZDJL"), label(COIN, "money"), fragment],
	[TYPE.DAILY]: [title("TGJL"), dailyReward],
	[TYPE.EXPEDITION]: [
		title("ZDPJ"),
		plain("passCondition", STRID.GXDCGG),
		title("TGJL"),
		label(WM, "walmartNum", "walmartType"),
		label(COIN, "moneyNum", "moneyType"),
	],
	[TYPE.REBEL]: [title("ZDJL"), label(DAMAGE, "totalInjure"), label(GX, "exploit"), label(ZG, "zhangong")],
	[TYPE.GROUPRAID]: [
		title("ZDJL"),
		label(DAMAGE, "allHurt"),
		({ Contribution, exContribution }) => new BRC_Label(STRID.LMGX, whole(Contribution) + whole(exContribution)),
		labelIfAny(STRID.JSGX, "killContirbution"),
	],
	[TYPE.MANORPATROL]: [title("ZDJL"), label(COIN), label(EXP)],
	[TYPE.INVADE]: [title("TGJL"), label(COIN, "coin"), label(EXP, "exp")],
	[TYPE.EARTH]: [territory],
	[TYPE.BOSSBATTLE]: [title("ZDJL"), label(DAMAGE, "damage"), label(COIN, "rewardcoin"), labelIfAny(GIFT, "isKill")],
	[TYPE.SWEEP]: [
		...SPOILS,
		() => counted(int(DataManager.getBaseVipLimitInfoById(DataManager.roleBaseInfo.vipLevel)?.shaodbs)),
	],
	[TYPE.TONGQUETAI]: SPOILS,
	[TYPE.ZHENGZHAN]: SPOILS,
	[TYPE.CROSSSERVERHEGEMONY]: SPOILS,
	[TYPE.CROSSSERVERARENA]: [rank, title("TGJL"), label(COIN, "money"), label(ZYB, "aegis")],
	[TYPE.CROSSSERVERARENA_CK]: [title("JWBD"), posts],
	[TYPE.EIGHTBATTLE]: [
		title("ZDJL"),
		({ percent }) => new BRC_DesclLabel(makeStr(STRID.ZCSHZXLDN, whole(percent))),
		rewards,
		({ multiple }) => counted(whole(multiple)),
	],
};

/**
 * A type without an entry gets `improve` alone. One with an entry has to list it, or the shortcuts
 * won't appear, as with the `SPOILS` here.
 */
const DEFEAT: Partial<Record<number, Row[]>> = {
	[TYPE.ARENA]: [label(COIN, "coin"), label(REP, "prestige"), improve],
	[TYPE.ROB]: [label(COIN, "money"), label(EXP, "exp"), improve],
	[TYPE.EXPEDITION]: [title("ZDPJ"), plain("defeatCondition"), improve],
	[TYPE.CROSSSERVERHEGEMONY]: SPOILS,
	[TYPE.CROSSSERVERARENA]: [label(COIN, "money"), label(ZYB, "aegis"), improve],
};

/** Fights that are never lost. Short of a victory their banner tells how much was reached. */
const REACHED: Partial<Record<number, (info: Info) => string | false>> = {
	// A field left out counts as 0 too, and then the damage becomes the banner's text. Any other
	// number gives false, which `verdictOf` turns into undefined.
	[TYPE.GROUPRAID]: (info) => whole(info.killContirbution) === 0 && UI_Tools.getNumString(whole(info.allHurt)),
	[TYPE.BOSSBATTLE]: (info) => whole(info.isKill) === 0 && UI_Tools.getNumString(whole(info.damage)),
	// 64 gives "64%"; from 100 on the banner keeps its usual word.
	[TYPE.EIGHTBATTLE]: ({ percent }) => whole(percent) < 100 && `${whole(percent)}%`,
};

/** What a victory's banner says instead of "Victory". */
export const verdictOf = (type: number, info: Info): string | undefined => REACHED[type]?.(info) || undefined;

/**
 * Turns a finished fight into its cells, not yet placed or started. The screen stacks them and
 * later calls `startAnim` on each.
 */
export function cellsOf(type: number, isVictory: boolean, info: Info): ResultCell[] {
	const rows = isVictory ? (VICTORY[type] ?? []) : (DEFEAT[type] ?? [improve]);
	// `|| []` drops a row that returned false. `flatMap` opens one level only, so a row may return
	// a cell or a flat list, not a nested one.
	return rows.flatMap((row) => row(info) || []);
}
