/** The recycle bin: decomposing and rebirth, each with its preview, and the hero change. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { Replies, Requests, response2084 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import {
	getInfoListByStr,
	getItemListByStr,
	getItemsOf,
	getTypeListByItemList,
	type ItemRecord,
	itemType,
	type Thing,
} from "#model/items";
import { rebornKindOf } from "#model/recycle/candidates";
import { TankManager } from "#model/tank/tank-manager";
import { TreasureManager } from "#model/treasure/treasure-manager";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";
import { type PlayerMsg, request, send } from "./player-request";

/**
 * The constants that end in LIST ask for previews: each is four above the message that carries the
 * step out, so 2081 is previewed by 2085 and 2084 by 2088. 2404 has no such partner here.
 */
export const MSG_ID_BREAK_TANK = "2081";
export const MSG_ID_BREAK_EQUIP = "2082";
export const MSG_ID_REBORN_TANK = "2083";
export const MSG_ID_REBORN_TREASURE = "2084";
export const MSG_ID_BREAK_TANK_LIST = "2085";
export const MSG_ID_BREAK_EQUIP_LIST = "2086";
export const MSG_ID_REBORN_TANK_LIST = "2087";
export const MSG_ID_REBORN_TREASURE_LIST = "2088";
export const MSG_ID_REBORN_WEAPON = "2404";
export const MSG_ID_HEROCHANGE_GET = "1303";
export const MSG_ID_HEROCHANGE_REFRESH = "1304";
export const MSG_ID_HEROCHANGE_CHANGE = "1305";

export const MSG_RESULT_REBORN_WEAPON = { NO_STONES: 4, WORN: 115, NOT_UPGRADED: 116 } as const;
export const MSG_RESULT_HEROCHANGE = { ERROR: 0, OK: 1, DIAMONDNOTENOUGH: 5 } as const;

/** The treasures in which a rebirth returns experience, by the field that counts them. */
export const EXPERIENCE_TREASURES = { supernum: 40023, goldnum: 40018, silverynum: 40017 } as const;

// ---- the reward text: the first of two fields is a kind when it is small, and an id when it is large

const ITEM_IDS_FROM = 70_000;
const RUNE_IDS_FROM = 120_000;
/** Added to a hero's kind, it is his fragment. */
const FRAGMENT_IDS_FROM = 200_000;

/**
 * Entries with fewer than two fields are dropped here, so the callers can count on a first field
 * and a second one.
 */
const fieldsOf = (reward: string | undefined): number[][] =>
	getInfoListByStr(reward)
		.filter((fields) => fields.length >= 2)
		.map((fields) => fields.map((field) => int(field)));

const thing = (type: number, id: number, num: number): Thing => ({ type: itemType(type), id, num });

/**
 * With two fields the first decides: "3,500" becomes kind 3, id 0, count 500, while "70039,3"
 * becomes an item with id 70039 and count 3. A third field is ignored.
 */
const plainThings = (reward: string | undefined): Thing[] =>
	fieldsOf(reward).map(([x = 0, num = 0]) => (x < ITEM_IDS_FROM ? thing(x, 0, num) : thing(ITEM_TYPE.ITEM, x, num)));

/** `beyondItems`: the kind of the largest ids, on which a rebirth and its preview disagree. */
const heroThings = (reward: string | undefined, beyondItems: number): Thing[] =>
	fieldsOf(reward).map(([x = 0, second = 0, third]) => {
		// Three fields already spell out kind, id and count, so this comes before the size tests,
		// which would take the second field for the count.
		if (third !== undefined) return thing(x, second, third);
		// The higher bound is tested first, because an id above 120,000 also passes the item test
		// below.
		if (x > RUNE_IDS_FROM) return thing(beyondItems, x, second);
		return x > ITEM_IDS_FROM ? thing(ITEM_TYPE.ITEM, x, second) : thing(x, 0, second);
	});

export interface Previewed {
	rewardsList: ItemRecord[];
	/** What flies up afterwards, as a reward string. */
	rewardsStrToShow: string;
}
/**
 * Only the kinds are kept, one for each thing and in the same order, so a kind may occur twice.
 */
export interface Confirmed {
	rewardsTypeList: number[];
}

/**
 * What flies up is the same as what is listed unless `flown` is given; only the preview of a
 * hero's rebirth gives it, to change order and content.
 */
const previewed = (listed: readonly Thing[], flown = listed): Previewed => ({
	rewardsList: getItemsOf(...listed),
	rewardsStrToShow: flown.map(({ type, id, num }) => `${type},${id},${num}`).join(";"),
});
const confirmed = (things: readonly Thing[]): Confirmed => ({ rewardsTypeList: things.map(({ type }) => type) });

const treasureCounts = ({ goldnum = 0, silverynum = 0, treasurenum = 0, supernum = 0 }: response2084) => ({
	goldnum,
	silverynum,
	treasurenum,
	supernum,
});

// ---- decomposing and rebirth

/** Its arguments are set in `clientInfo` before `send`. */
export interface RecycleMessage<Id extends MsgId, Args, Info> {
	/**
	 * Read when `send` and `recv` run, not copied at sending: a preview that looks up an id in
	 * `recv` uses whatever stands here when the reply is read.
	 */
	clientInfo: Args;
	serverInfo: Info;
	send(callback?: ReplyCallback<Id>, errCallback?: ErrorCallback): void;
	recv(reply: Partial<Replies[Id]>): void;
}

/**
 * Builds a message from its id, a pair of blank arguments and request builder, and a reader of
 * replies. Two messages may share one pair: each gets its own copy of the blank, but the copy is
 * shallow, so the blank's list is shared and must be replaced, not added to.
 */
function message<Id extends PlayerMsg, Args, Info>(
	id: Id,
	[blank, fields]: readonly [Args, (args: Args) => Requests[Id]],
	read: (reply: Partial<Replies[Id]>, args: Args) => Info,
): RecycleMessage<Id, Args, Info> {
	let last: Info | undefined;
	return {
		clientInfo: { ...blank },
		// Before the first `recv` this reads an empty reply, so users find every field that the
		// reader builds. That result is made anew at each access, and changes to it are lost.
		get serverInfo() {
			return last ?? read({}, blank);
		},
		// `send` and `recv` find the arguments through `this`, so they must be called on the
		// message and not passed around as bare functions.
		send(callback, errCallback) {
			send(id, fields(this.clientInfo), callback, errCallback);
		},
		recv(reply) {
			last = read(reply, this.clientInfo);
		},
	};
}

/**
 * Only the first `size` entries of `list` count, so the list may be longer than the choice.
 */
export interface Several {
	size: number;
	list: readonly { id: string }[];
}
export interface One {
	id: string;
}

/**
 * With `size` 2 and a list of five, the first two ids are sent. A `size` left at 0 sends none,
 * whatever the list holds.
 */
const several = <Fields>(fields: (ids: string[]) => Fields): [Several, (args: Several) => Fields] => [
	{ size: 0, list: [] },
	({ size, list }) => fields(list.slice(0, size).map(({ id }) => id)),
];
const one = <Fields>(fields: (id: string) => Fields): [One, (args: One) => Fields] => [
	{ id: "" },
	({ id }) => fields(id),
];

const HEROES = several((ids) => ({ tank: ids.map((tankSeqid) => ({ tankSeqid })) }));
const PIECES = several((ids) => ({ equip: ids.map((equipSeqid) => ({ equipSeqid })) }));
const HERO = one((tankSeqid) => ({ tankSeqid }));
const TREASURE = one((treasureSeqid) => ({ treasureSeqid }));
const BANNER = one((weaponProductionSeqId) => ({ weaponProductionSeqId }));

const readPlain = ({ reward }: { reward?: string }): Confirmed => confirmed(plainThings(reward));
const readPlainPreview = ({ reward }: { reward?: string }): Previewed => previewed(plainThings(reward));

/**
 * A decomposing and its preview send the same fields; they differ in message id and in how much of
 * the reward is kept.
 */
export const MSG_break_tank = message(MSG_ID_BREAK_TANK, HEROES, readPlain);
export const MSG_break_tank_list = message(MSG_ID_BREAK_TANK_LIST, HEROES, readPlainPreview);
export const MSG_break_equip = message(MSG_ID_BREAK_EQUIP, PIECES, readPlain);
export const MSG_break_equip_list = message(MSG_ID_BREAK_EQUIP_LIST, PIECES, readPlainPreview);

/**
 * The fragments stay a bare number in `tankchipnum` here; only the preview turns them into a thing
 * of their own.
 */
export const MSG_reborn_tank = message(MSG_ID_REBORN_TANK, HERO, ({ reward, tankchipnum = 0 }) => ({
	tankchipnum,
	...confirmed(heroThings(reward, ITEM_TYPE.AWAKE_ITEM)),
}));

/**
 * The reply does not bring the hero himself, so he is looked up by the id in `clientInfo`, which
 * must still be the one that was asked about.
 */
export const MSG_reborn_tank_list = message(MSG_ID_REBORN_TANK_LIST, HERO, ({ reward, tankchipnum = 0 }, { id }) => {
	const owned = TankManager.getTankInfo(id);
	const things = heroThings(reward, ITEM_TYPE.RUNE_PIECE);
	// Without the hero his kind is unknown, and the fragment's id can't be derived either: only
	// the things of the reply are shown.
	if (!owned) return { tankchipnum, ...previewed(things) };
	const hero = thing(ITEM_TYPE.TANK, rebornKindOf(owned), 1);
	// A hero of kind 1001 gives fragments with id 201001. A count of 0 adds no entry.
	const fragments = tankchipnum > 0 ? [thing(ITEM_TYPE.TANK_PIECE, hero.id + FRAGMENT_IDS_FROM, tankchipnum)] : [];
	// The list shows hero, fragments, then the rest. What flies up leaves the fragments out and
	// ends with the hero.
	return { tankchipnum, ...previewed([hero, ...fragments, ...things], [...things, hero]) };
});

export const MSG_reborn_treasure = message(MSG_ID_REBORN_TREASURE, TREASURE, (reply) => ({
	...treasureCounts(reply),
	...readPlain(reply),
}));

/**
 * The treasure is added after the rewards if it is still found; the counts for experience
 * treasures stay apart as numbers and are not listed.
 */
export const MSG_reborn_treasure_list = message(MSG_ID_REBORN_TREASURE_LIST, TREASURE, (reply, { id }) => {
	const owned = TreasureManager.getTreasureInfoById(id);
	const itself = owned ? [thing(ITEM_TYPE.TREASURE, owned.treasureId, 1)] : [];
	return { ...treasureCounts(reply), ...previewed([...plainThings(reply.reward), ...itself]) };
});

/**
 * This text is read by `getItemListByStr` and not by the size rules above, and the kinds are taken
 * from the resulting list.
 */
export const MSG_reborn_weapon = message(MSG_ID_REBORN_WEAPON, BANNER, ({ rebirthstr }) => {
	const rewardsList = getItemListByStr(rebirthstr);
	return { rewardsList, rewardsTypeList: getTypeListByItemList(rewardsList) };
});

// ---- the hero change

export const MSG_heroChange_get = { send: request(MSG_ID_HEROCHANGE_GET, "tankseqid") };
export const MSG_heroChange_refresh = { send: request(MSG_ID_HEROCHANGE_REFRESH, "tankseqid") };

export const MSG_heroChange_change = {
	clientInfo: { tankId: "", chooseId: 0 },

	// The arguments are also kept in `clientInfo`, replaced as a whole, so that they can still be
	// read when the reply arrives.
	send(tankId: string, chooseId: number, callback?: ReplyCallback<"1305">, errCallback?: ErrorCallback): void {
		MSG_heroChange_change.clientInfo = { tankId, chooseId };
		send(MSG_ID_HEROCHANGE_CHANGE, { tankseqid: tankId, chooseid: chooseId }, callback, errCallback);
	},
};
