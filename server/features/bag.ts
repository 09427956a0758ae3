/** Using what lies in the bag. */

import { GIFTBAGOPEN_TYPE, ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { coinsInPurse, MAXNUMONCE } from "#model/mall/props-manager";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { MSG_RESULT_USE, MSG_USE_ITEM } from "#msg/bag";
import type { Account } from "../accounts";
import { clock, HOUR } from "../clock";
import { did } from "../deeds";
import { type Good, goodsOf, grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";

/** Uses so many of an item, and tells as a reward string what came of it; "" when it is not the time for it. */
type Use = (account: Account, count: number) => string;

const uses = new Map<number, Use>();
/** Items that are more than what their table says they hold. */
export const onUse = (itemId: number | string, use: Use): void => void uses.set(int(itemId), use);

/** Nobody can rob the player's treasures. The reward tells for how long, in milliseconds. */
for (const id of [ITEM_IDS.WARFREEBIG, ITEM_IDS.WARFREESMALL])
	onUse(id, ({ role: { roleinfo } }, count) => {
		const time = int(DataManager.getBaseItemInfoById(id)?.value) * HOUR * count;
		roleinfo.Freefighttime = Math.max(roleinfo.Freefighttime, clock.now()) + time;
		return `${ITEM_TYPE.ITEM},${id},${time};`;
	});

/** Coins buy less and less as the player rises. */
onUse(VIPLIMIT_TYPE.YINLIANG, (account, count) => {
	const coins = `${ITEM_TYPE.COIN},0,${coinsInPurse(account.role.roleinfo.level) * count};`;
	grant(account, coins);
	return coins;
});

onUse(ITEM_IDS.CRUSADE, (account, count) => {
	const tokens = `${ITEM_TYPE.REBEL_COUNT},0,${count};`;
	grant(account, tokens);
	return tokens;
});

/** Activates the tactic that asks for the item; once is enough. */
function activate(account: Account, itemId: number, count: number): string {
	const tactic = DataManager.getBaseFormationTacticalInfoById.all().find((one) => int(one.goto) === itemId);
	if (!tactic || count > 1 || account.role.roletactical.some(({ type }) => type === int(tactic.id))) return "";
	const reward = `${ITEM_TYPE.TACTICAL},${tactic.id},1;`;
	grant(account, reward);
	return reward;
}

const anyOf = (goods: readonly Good[]): Good[] => goods.slice(Math.floor(Math.random() * goods.length)).slice(0, 1);

/** What so many boxes of a kind hold. `chosen`: the id of the gift that the player wants. */
function unpack(boxType: number, goods: readonly Good[], chosen: number, count: number): string {
	if (boxType === GIFTBAGOPEN_TYPE.RANDOMBOX)
		return rewardString(Array.from({ length: count }, () => anyOf(goods)).flat());
	const isWanted = ({ id }: Good): boolean => boxType !== GIFTBAGOPEN_TYPE.CHOOSE || id === chosen;
	return rewardString(goods.filter(isWanted), count);
}

function use(account: Account, itemId: number, chosen: number, count: number): string {
	const special = uses.get(itemId);
	if (special) return special(account, count);
	const item = DataManager.getBaseItemInfoById(itemId);
	const reward = unpack(int(item?.itemType), goodsOf(item?.reward ?? ""), chosen, count);
	if (reward === "") return activate(account, itemId, count);
	grant(account, reward);
	return reward;
}

handle(MSG_USE_ITEM, (account, { itemid = 0, valueid, itemnum = 1 }) => {
	const { roleinfo, roleitem } = account.role;
	const item = DataManager.getBaseItemInfoById(itemid);
	if (!item || itemnum < 1 || itemnum > MAXNUMONCE) return REFUSED;
	const held = roleitem.find((stack) => stack.itemId === itemid)?.itemNum ?? 0;
	if (held < itemnum) return MSG_RESULT_USE.ITEMNOTENOUGH;
	if (roleinfo.level < int(item.limit)) return MSG_RESULT_USE.LEVELNOTENOUGH;
	const reward = use(account, itemid, int(valueid), itemnum);
	if (reward === "") return REFUSED;
	spend(account, `${ITEM_TYPE.ITEM},${itemid},${itemnum};`);
	did(account, "itemUse", itemnum);
	const { crusade, energy, vigor } = roleinfo;
	return { reward, crusade, energy, vigor };
});
