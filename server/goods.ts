/**
 * What players get and pay with. `grant` and `spend` take reward strings: "6,0,3000;4,70018,100;" is 3,000 coins and 100
 * of item 70018. Kinds that the player record doesn't hold are added by their features, with `keep`.
 */
import { ITEM_TYPE, PURSES } from "#cfg/item-type";
import { int } from "#cfg/table";
import { log } from "#kit";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr } from "#model/items";
import { TankLevels } from "#model/tank/levels";
import { type Account, newId, type PlayerRecord } from "./accounts";
import { noteSpending } from "./ledger";
import { regrow } from "./regrowth";
import { newBanner, newEquip, newHero, newTactic, newTreasure, newUniform } from "./things";

export interface Good {
	/** A value of `ITEM_TYPE`. */
	kind: number;
	id: number;
	count: number;
}

/** Holds the goods of one kind. */
interface Keeper {
	/** How many the player could pay with. */
	held(account: Account, id: number): number;
	/** `count` is negative when the player pays. */
	add(account: Account, id: number, count: number): void;
}

const keepers = new Map<number, Keeper>();
/** `kind`: a value of `ITEM_TYPE`. */
export const keep = (kind: number, keeper: Keeper): void => void keepers.set(kind, keeper);

// ---- reward strings

/** Entries that lack something are none. */
export const goodsOf = (rewards: string): Good[] =>
	getInfoListByStr(rewards)
		.map(([kind, id, count]) => ({ kind: int(kind), id: int(id), count: int(count) }))
		.filter(({ kind, id, count }) => kind > 0 && id >= 0 && count > 0);

/** One entry for each thing, however often it comes. */
export function rewardString(goods: readonly Good[], times = 1): string {
	const counts = new Map<string, number>();
	for (const { kind, id, count } of goods) {
		const thing = `${kind},${id}`;
		counts.set(thing, (counts.get(thing) ?? 0) + count * times);
	}
	return [...counts].map(([thing, count]) => `${thing},${count};`).join("");
}

export function grant(account: Account, rewards: string): void {
	for (const { kind, id, count } of goodsOf(rewards)) {
		const keeper = keepers.get(kind);
		if (keeper) keeper.add(account, id, count);
		else log.warn(`nobody keeps goods of kind ${kind}`);
	}
}

/** Takes everything or nothing; says whether the player had it. */
export function spend(account: Account, costs: string): boolean {
	regrow(account);
	const goods = goodsOf(rewardString(goodsOf(costs)));
	if (!goods.every(({ kind, id, count }) => (keepers.get(kind)?.held(account, id) ?? 0) >= count)) return false;
	for (const { kind, id, count } of goods) keepers.get(kind)?.add(account, id, -count);
	for (const { kind, count } of goods) if (kind === ITEM_TYPE.YUANBAO) noteSpending(account, count);
	return true;
}

/** How many of an item lie in the bag. */
export const heldItems = (account: Account, id: number): number => keepers.get(ITEM_TYPE.ITEM)?.held(account, id) ?? 0;

export const payIngots = (account: Account, price: number | string): boolean =>
	spend(account, `${ITEM_TYPE.YUANBAO},0,${price};`);

// ---- currencies

for (const [kind, purse] of Object.entries(PURSES))
	keep(int(kind), {
		held: ({ role }) => role.roleinfo[purse],
		add({ role }, _id, count) {
			role.roleinfo[purse] += count;
		},
	});

// ---- experience: nobody pays with it

function gains(kind: number, add: (account: Account, count: number) => void): void {
	keep(kind, { held: () => 0, add: (account, _id, count) => add(account, count) });
}

function gainExp(account: Account, exp: number): void {
	const { roleinfo } = account.role;
	const need = (): number => int(DataManager.getBaseUpgradeInfoById(roleinfo.level)?.Lead);
	roleinfo.exp += exp;
	while (TankLevels.canLeadRise(roleinfo.level) && roleinfo.exp >= need()) {
		roleinfo.exp -= need();
		roleinfo.level++;
	}
	roleinfo.teamexp = roleinfo.exp;
}

function gainVipExp({ role: { roleinfo } }: Account, exp: number): void {
	// 0 at the highest level.
	const need = (): number => int(DataManager.getBaseVipLimitInfoById(roleinfo.vipLevel)?.VIPexp) || 0;
	roleinfo.vipexp += exp;
	while (need() > 0 && roleinfo.vipexp >= need()) roleinfo.vipLevel++;
}

gains(ITEM_TYPE.EXP, gainExp);
gains(ITEM_TYPE.UPGRADE_EXP, gainExp);
gains(ITEM_TYPE.VIPEXP, gainVipExp);
gains(ITEM_TYPE.VIPTOPUP, gainVipExp);

// ---- stacks

type Entries = { [L in keyof PlayerRecord]: PlayerRecord[L] extends (infer Entry)[] ? Entry : never };
type Stack = Record<string, string | number>;

/** `list`: where the stacks lie; then the fields of their sequence id, of what they are and of how many. */
function stacks<L extends keyof Entries, F extends keyof Entries[L] & string>(
	kind: number,
	list: L,
	seqId: F,
	what: F,
	number: F,
): void {
	const all = (account: Account): Stack[] => account.role[list] as unknown as Stack[];
	keep(kind, {
		held: (account, id) => Number(all(account).find((stack) => stack[what] === id)?.[number] ?? 0),
		add(account, id, count) {
			const found = all(account).find((stack) => stack[what] === id);
			const left = Number(found?.[number] ?? 0) + count;
			if (!found) all(account).push({ [seqId]: newId(account), [what]: id, [number]: left });
			else if (left > 0) found[number] = left;
			else all(account).splice(all(account).indexOf(found), 1);
		},
	});
}

stacks(ITEM_TYPE.ITEM, "roleitem", "id", "itemId", "itemNum");
stacks(ITEM_TYPE.AWAKE_ITEM, "roleawake", "Id", "awakeId", "AwakeNum");
stacks(ITEM_TYPE.TANK_PIECE, "roletankchip", "id", "tankChipId", "tankChipNum");
stacks(ITEM_TYPE.EQUIP_PIECE, "roleequipchip", "id", "equipChipId", "equipChipNum");
stacks(ITEM_TYPE.TREASURE_PIECE, "roletreasurechip", "id", "treasureChipId", "treasureChipNum");
stacks(ITEM_TYPE.RUNE_PIECE, "rolerunechip", "Id", "runeChipId", "runeChipNum");

// ---- single things: whoever pays with them says which

function things(kind: number, add: (account: Account, id: number) => void): void {
	keep(kind, {
		held: () => 0,
		add(account, id, count) {
			for (let i = 0; i < count; i++) add(account, id);
		},
	});
}

for (const kind of [ITEM_TYPE.TANK, ITEM_TYPE.WHITE_TANK])
	things(kind, (account, id) => account.role.roletank.push(newHero(newId(account), id)));
things(ITEM_TYPE.EQUIP, (account, id) => account.role.roleequip.push(newEquip(newId(account), id)));
things(ITEM_TYPE.TREASURE, (account, id) => account.role.roletreasure.push(newTreasure(newId(account), id)));
things(ITEM_TYPE.WEAPON, (account, id) => account.role.roleweaponproduction.push(newBanner(newId(account), id)));
things(ITEM_TYPE.RUNE, (account, runeId) => account.role.rolerune.push({ Id: newId(account), runeId, runeNum: 1 }));
// Of these, nobody has two.
things(ITEM_TYPE.FASHION, ({ role }, id) => {
	if (!role.rolefashionequip.some((uniform) => uniform.fashionEquipId === id))
		role.rolefashionequip.push(newUniform(id));
});
things(ITEM_TYPE.TACTICAL, (account, id) => {
	const { roletactical } = account.role;
	if (!roletactical.some((tactic) => tactic.type === id)) roletactical.push(newTactic(newId(account), id));
});
