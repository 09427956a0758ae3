/** Selling what the player owns: all of a list, or nothing when one thing of it can't be sold. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { getTankChipSellList, getTankSellList } from "#model/heroes/hero-lists";
import { salePrice } from "#model/record/gear-rules";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_SELL_EQUIP,
	MSG_ID_SELL_EQUIP_CHIP,
	MSG_ID_SELL_RUNE,
	MSG_ID_SELL_TANK,
	MSG_ID_SELL_TANK_CHIP,
	MSG_ID_SELL_TREASURE,
} from "#msg/sell";
import { type Account, withPlayer } from "../accounts";
import { type Good, goodsOf, grant, rewardString, spend } from "../goods";
import { type Answer, handle, REFUSED } from "../handlers";

interface Owned {
	id: string;
}

/**
 * An empty list gives 0.
 */
export const sumOf = (values: readonly number[]): number => values.reduce((sum, value) => sum + value, 0);

/** The things that a list of ids names; null when one is missing, comes twice, or none is named. */
export function named<T>(things: readonly T[], ids: readonly string[], idOf: (thing: T) => string): T[] | null {
	// Walks the things, not the ids, so a repeated id finds its thing just once. For the ids a, a
	// one thing is found against two ids, and the next line gives null; an unknown id falls short
	// in the same way. The things come back in the order they are owned.
	const found = things.filter((thing) => ids.includes(idOf(thing)));
	return ids.length > 0 && found.length === ids.length ? found : null;
}

/**
 * A currency has no id of its own, so 0 stands in its place in the goods text.
 */
export function pay(account: Account, currency: number, reward: number): { reward: number } {
	grant(account, `${currency},0,${reward};`);
	return { reward };
}

handle(MSG_ID_SELL_TANK, (account, { SeqId }) => {
	const { role } = account;
	const ids = entries(SeqId);
	const heroes = named(role.roletank, ids, ({ id }) => id);
	// The client's own list of heroes that may be sold decides here too. It takes no account, so
	// it has to be asked inside withPlayer.
	const spare = withPlayer(account, () => getTankSellList().map(({ id }) => id));
	// One question covers both cases: when a hero is missing, heroes is null, the chain gives
	// undefined, and that is refused like a hero who isn't spare.
	if (!heroes?.every(({ id }) => spare.includes(id))) return REFUSED;
	// Heroes are removed by identity, which works because named returns the very objects of this
	// list.
	role.roletank = role.roletank.filter((hero) => !heroes.includes(hero));
	const prices = heroes.map(({ tankID, tankExp }) => {
		const { TankQuality = 0, Tanktype = 0 } = DataManager.getBaseTankInfoById(tankID) ?? {};
		// Experience put into a hero comes back as coins one for one, on top of the base for his
		// quality and type. A base of 500 and 120 experience pay 620.
		return TankManager.getOfferBaseMoney(TankQuality, Tanktype) + tankExp;
	});
	return pay(account, ITEM_TYPE.COIN, sumOf(prices));
});

/** Gear that somebody wears is not sold. */
export function free<T extends Owned>(
	pieces: readonly T[],
	list: string | undefined,
	wearerOf: (piece: T) => string,
): T[] | null {
	// Null has two causes: the list itself was bad, or one of its pieces is worn. Callers needn't
	// tell them apart, and a single worn piece refuses the whole list.
	const chosen = named(pieces, entries(list), ({ id }) => id);
	return chosen?.some((piece) => wearerOf(piece) !== "") ? null : chosen;
}

handle(MSG_ID_SELL_EQUIP, (account, { SeqId }) => {
	const pieces = free(account.role.roleequip, SeqId, ({ tankSeqId }) => tankSeqId);
	if (!pieces) return REFUSED;
	// The pieces leave the bag before the coins are granted, and no refusal can come in between.
	account.role.roleequip = account.role.roleequip.filter((piece) => !pieces.includes(piece));
	// The price depends on quality alone; a piece without a row in the table is priced as quality
	// 0.
	const prices = pieces.map(({ equipId }) =>
		salePrice(ITEM_TYPE.EQUIP, DataManager.getBaseEquipInfoById(equipId)?.EquipQuality ?? 0),
	);
	return pay(account, ITEM_TYPE.COIN, sumOf(prices));
});

// Works like the sale of equipment, but the wearer's field is spelled differently: tankSeqid here,
// tankSeqId there. Copying from one to the other needs care.
handle(MSG_ID_SELL_TREASURE, (account, { SeqId }) => {
	const pieces = free(account.role.roletreasure, SeqId, ({ tankSeqid }) => tankSeqid);
	if (!pieces) return REFUSED;
	account.role.roletreasure = account.role.roletreasure.filter((piece) => !pieces.includes(piece));
	const prices = pieces.map(({ treasureId }) =>
		salePrice(ITEM_TYPE.TREASURE, DataManager.getBaseTreasureInfoById(treasureId)?.TreasureQ ?? 0),
	);
	return pay(account, ITEM_TYPE.COIN, sumOf(prices));
});

// ---- fragments: "id,count;" for each kind

function sellFragments(
	account: Account,
	list: string | undefined,
	kind: number,
	currency: number,
	priceOf: (id: number) => number,
): Answer<"2094"> {
	// The server puts the kind in front, so the client can't name another sort of goods: with kind
	// 7 the entry "31,4" becomes "7,31,4;".
	const goods = goodsOf(
		entries(list)
			.map((entry) => `${kind},${entry};`)
			.join(""),
	);
	// An empty list has to be refused by itself, as it would cost nothing. The rest is spent in
	// one call, and payment follows only if that succeeded.
	if (goods.length === 0 || !spend(account, rewardString(goods))) return REFUSED;
	// Each kind of fragment pays its price times its count: 4 at 10 and 2 at 25 make 90.
	return pay(account, currency, sumOf(goods.map(({ id, count }: Good) => priceOf(id) * count)));
}

handle(MSG_ID_SELL_TANK_CHIP, (account, { SeqId }) => {
	const spare = withPlayer(account, () => getTankChipSellList().map(({ tankChipId }) => tankChipId));
	// int reads the id before the comma of each "id,count". An empty list passes this test and is
	// refused in sellFragments.
	if (!entries(SeqId).every((entry) => spare.includes(int(entry)))) return REFUSED;
	return sellFragments(account, SeqId, ITEM_TYPE.TANK_PIECE, ITEM_TYPE.JIANGHUN, (id) =>
		TankManager.getSoulOfTankChipSellByQuality(DataManager.getBaseTankChipById(id)?.quality ?? 0),
	);
});

handle(MSG_ID_SELL_EQUIP_CHIP, (account, { SeqId }) =>
	sellFragments(account, SeqId, ITEM_TYPE.EQUIP_PIECE, ITEM_TYPE.FAME, (id) =>
		EquipManager.getEquipChipPriceById(DataManager.getBaseEquipChipById(id)?.quality ?? 0),
	),
);

// ---- runes and their fragments, for god pills; awakening items, for divine souls

handle(MSG_ID_SELL_RUNE, (account, { type, seqids, awakeid = 0, num = 0 }) => {
	// An awakening item takes precedence: when its id is given, type and seqids aren't looked at.
	if (awakeid) return decompose(account, awakeid, num);
	const { role } = account;
	// Ids are separated by commas here, while the other sales use the default separator of
	// entries.
	const ids = entries(seqids, ",");
	let itemnum = 0;
	if (type === ITEM_TYPE.RUNE) {
		const runes = named(role.rolerune, ids, ({ Id }) => Id);
		if (!runes) return REFUSED;
		role.rolerune = role.rolerune.filter((rune) => !runes.includes(rune));
		// The || 0 also catches NaN, so a rune without a usable value adds nothing instead of
		// spoiling the whole sum.
		itemnum = sumOf(runes.map(({ runeId }) => int(DataManager.getBaseRuneInfoById(runeId)?.splitget) || 0));
	} else if (type === ITEM_TYPE.RUNE_PIECE) {
		const chips = named(role.rolerunechip, ids, ({ Id }) => Id);
		if (!chips) return REFUSED;
		role.rolerunechip = role.rolerunechip.filter((chip) => !chips.includes(chip));
		const priceOf = (id: number): number => int(DataManager.getBaseRuneChipInfoById(id)?.splitget) || 0;
		// A named stack is sold whole. One of 12 fragments worth 3 each gives 36.
		itemnum = sumOf(chips.map(({ runeChipId, runeChipNum }) => priceOf(runeChipId) * runeChipNum));
	} else return REFUSED;
	// Both branches have removed their things by now, so this single grant serves runes and
	// fragments alike.
	grant(account, `${ITEM_TYPE.ITEM},${ITEM_IDS.GODCELL},${itemnum};`);
	return { itemnum };
});

function decompose(account: Account, id: number, count: number): Answer<"2089"> {
	// The count is tested before spending, so a message without one, which defaults to 0, is
	// refused.
	if (count < 1 || !spend(account, `${ITEM_TYPE.AWAKE_ITEM},${id},${count};`)) return REFUSED;
	// An item that yields 15, taken 4 times, gives 60; one without a usable value gives 0 but is
	// still used up.
	const spirit = (int(DataManager.getBaseAwakeEquipById(id)?.splitsoul) || 0) * count;
	grant(account, `${ITEM_TYPE.SHENHUN},0,${spirit};`);
	return { spirit };
}
