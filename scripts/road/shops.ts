/** With what he earns in fights he buys what makes his army grow, the dearest first. His ingots stay out of it. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getInfoListByStr } from "#model/items";
import { type ShopGood, ShopManager } from "#model/shops/shop-manager";
import { BREAK_STONE } from "#model/tank/break-through";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import type { Habit, Wayfarer } from "../wayfarer";

const HEROES = 1;
const FOR_INGOTS = 1;
const { ARENA, GROUP, CSA } = ShopManager.SHOP_TYPE;
/** While he has so many of a thing he needs no more of it. */
const PLENTY = 100;
const PROTECTION_CHARM = 70390;
/** He collects other heroes as soon as a price is no more than this share of what he has. */
const SPARE = 0.1;

/** `isCheap`: he can do without what it costs. */
export function wants(player: Wayfarer, kind: number, id: number, isCheap = false): boolean {
	if (kind === ITEM_TYPE.ITEM)
		return id !== PROTECTION_CHARM && player.holds(id) < PLENTY * (id === BREAK_STONE ? 3 : 1);
	if (kind === ITEM_TYPE.AWAKE_ITEM) return player.mayUse(LEVELLIMIT_TYPE.TANKAWAKEN);
	if (kind === ITEM_TYPE.RUNE_PIECE) return player.mayUse(LEVELLIMIT_TYPE.LEGENDARY);
	if (kind !== ITEM_TYPE.TANK_PIECE) return false;
	const fragment = DataManager.getBaseTankChipById(id);
	const isOfHisArmy = player.army.some(({ tankID }) => tankID === int(fragment?.tankid));
	return isOfHisArmy || (isCheap && int(fragment?.quality) >= TANKQUALITY_ID.ORANGE);
}

function browse(player: Wayfarer): void {
	const offers = getInfoListByStr(player.ask("2031", { type: HEROES })?.shopgoods).map((offer) => offer.map(int));
	for (const [at, [shoptype = 0, shopid = 0, currency, price = 0]] of offers.entries())
		if (currency !== FOR_INGOTS && wants(player, shoptype, shopid, price < SPARE * player.info.soul))
			player.ask("2032", { type: HEROES, position: at + 1, shoptype, shopid });
}

const priceOf = ({ cost1 }: ShopGood): number => int(cost1.split(",")[2]);

const isDiagram = ({ shopid }: ShopGood): boolean =>
	int(shopid) > 0 && DataManager.getBaseFormationTacticalInfoById.all().some((tactic) => tactic.goto === shopid);

/** For the next tactic's diagram he saves. */
export function exchange(player: Wayfarer, shoptype: number): void {
	const buys = ({ position }: ShopGood): boolean =>
		player.ask("2034", { shoptype, position: int(position), goodnum: 1 }) !== null;
	const goods = player
		.sees(() => ShopManager.getListedGoods(shoptype).filter((good) => ShopManager.getLeftOf(good) > 0))
		.sort((one, other) => priceOf(other) - priceOf(one));
	const diagram = goods.findLast(isDiagram);
	if (diagram && !buys(diagram)) return;
	for (const good of goods)
		while (!isDiagram(good) && wants(player, int(good.type), int(good.shopid), true) && buys(good));
}

export const habit: Habit = {
	arrive: browse,
	leave(player) {
		do browse(player);
		while (player.holds(ITEM_IDS.REFRESH_TOKEN) > 0 && player.ask("2035", { type: HEROES }));
		for (const shop of [ARENA, GROUP, CSA]) exchange(player, shop);
	},
};
