/** With what he earns in fights he buys fragments of his army's heroes and what makes them grow. His ingots stay out of it. */
import { ITEM_IDS, ITEM_TYPE, SHOP_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getInfoListByStr } from "#model/items";
import { ShopManager } from "#model/shops/shop-manager";
import { AWAKE_PILL } from "#model/tank/awakening";
import { BREAK_STONE } from "#model/tank/break-through";
import { DESTINY_STONE } from "#model/tank/destiny";
import { JINGLIANSHI_ID } from "#model/treasure/growth";
import type { Habit, Wayfarer } from "../wayfarer";

const ROTATING = [1, 2];
const FOR_INGOTS = 1;
const EXCHANGES = [SHOP_TYPE.EXPLOIT_SHOP, SHOP_TYPE.ARENA_SHOP, SHOP_TYPE.ARMY_SHOP];
/** He buys these while he has fewer. */
const STOCK: Record<string, number> = {
	[BREAK_STONE]: 300,
	[AWAKE_PILL]: 50,
	[DESTINY_STONE]: 50,
	[JINGLIANSHI_ID]: 100,
	[ITEM_IDS.UNIFORM_EXTRACT]: 50,
};

function wants(player: Wayfarer, kind: number, id: number): boolean {
	if (kind === ITEM_TYPE.ITEM) return player.holds(id) < (STOCK[id] ?? 0);
	if (kind === ITEM_TYPE.AWAKE_ITEM) return player.mayUse(LEVELLIMIT_TYPE.TANKAWAKEN);
	if (kind === ITEM_TYPE.RUNE_PIECE) return player.mayUse(LEVELLIMIT_TYPE.LEGENDARY);
	const hero = int(DataManager.getBaseTankChipById(id)?.tankid);
	return kind === ITEM_TYPE.TANK_PIECE && player.army.some(({ tankID }) => tankID === hero);
}

function browse(player: Wayfarer, type: number): void {
	const offers = getInfoListByStr(player.ask("2031", { type })?.shopgoods).map((offer) => offer.map(int));
	for (const [at, [shoptype = 0, shopid = 0, currency]] of offers.entries())
		if (currency !== FOR_INGOTS && wants(player, shoptype, shopid))
			player.ask("2032", { type, position: at + 1, shoptype, shopid });
}

export const habit: Habit = {
	arrive(player) {
		for (const type of ROTATING) browse(player, type);
	},
	leave(player) {
		for (const type of ROTATING)
			do browse(player, type);
			while (player.holds(ITEM_IDS.REFRESH_TOKEN) > 0 && player.ask("2035", { type }));
		for (const good of EXCHANGES.flatMap(ShopManager.getShopInfoByType)) {
			const order = { shoptype: int(good.shoptype), position: int(good.position), goodnum: 1 };
			while (wants(player, int(good.type), int(good.shopid)) && player.ask("2034", order));
		}
	},
};
