/*
 * Describes the guild's shop as four tabs and hands them to `ExchangeShop`, which does the
 * showing. A tab gives its `wares` as a function, so they are worked out from the data held when
 * it is called. The uniform, reward and timed tabs also have an `ask`, which must store the
 * server's reply before it runs `answered`, since `wares` reads what was stored. Each ware carries
 * its own `buy`, with the refusals that fit its kind of purchase.
 */
import { ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import type { GuildLimitedGood } from "#cfg/messages.gen";
import { bigImage_tanzi_juntuan_webp } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID, STRS } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP as CODE, GUILD_UNIFORM, HIGHEST_GUILD_LEVEL } from "#model/guild/kinds";
import { getItemByIdAndType, itemType } from "#model/items";
import { type ShopGood, ShopManager } from "#model/shops/shop-manager";
import { MSG_ArmyGroup_BuyTimeLimit, MSG_ArmyGroup_GetTimeLimitList } from "#msg/guild";
import { MSG_RESULT_PROPS } from "#msg/mall";
import { MSG_RESULT_ACHIEVEMENT } from "#msg/rewards";
import { receive } from "#ui/framework/after-refresh";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { ExchangeShop, type ShopTab } from "#ui/widgets/exchange-shop";
import { buyByCount, claimReward, rewardsOf, wareOfGood } from "#ui/widgets/shop-wares";
import type { Ware } from "#ui/widgets/ware-row";
import { onGuildReply } from "#utils/guild-replies";
import { firstTab, SHOP_TAB } from "./args";

const CONTRIBUTION = { type: ITEM_TYPE.LEGION_PRESTIGE, id: 0 };
const INGOTS = { type: ITEM_TYPE.YUANBAO, id: 0 };

/**
 * Without a guild the level counts as 0. In a guild of level 3, something for level 3 is reached
 * and something for level 4 is not.
 */
const isReached = (level: number): boolean => level <= (DataManager.roleBaseInfo.guid?.Level ?? 0);
const needs = (level: string): string => makeStr(STRID.JTJGM, level);

// ---- goods

const GOOD_REFUSALS = {
	[CODE.ERROR]: STRS["301500"],
	[CODE.LEVEL_TOO_LOW]: STRS["150420"],
	[MSG_RESULT_PROPS.MAXBUYTIMES]: STRS["203414"],
};

function wareOf(good: ShopGood): Ware {
	const ware = wareOfGood(good, (bought) => buyByCount(good, bought, GOOD_REFUSALS), STRID.YDGMSX);
	// A good above the guild's level stays in the list but closed, and its note names the level it
	// needs.
	return isReached(int(good.levelimit)) ? ware : { ...ware, note: needs(good.levelimit), isOpen: false };
}

const goods = (): ShopTab => ({
	id: SHOP_TAB.ITEMS,
	button: "btn_jtsd1_daoju",
	label: STRID.LMSDDJ,
	purse: [CONTRIBUTION],
	// Level limits work in two stages: goods above `HIGHEST_GUILD_LEVEL` are left out here, while
	// those the guild has yet to reach are merely closed by `wareOf`.
	wares: () =>
		ShopManager.getShopInfoByType(ShopManager.SHOP_TYPE.GROUP)
			.filter(({ levelimit }) => int(levelimit) <= HIGHEST_GUILD_LEVEL)
			.map(wareOf),
});

// ---- uniforms and rewards, bought once

const REWARD_REFUSALS = {
	[MSG_RESULT_ACHIEVEMENT.ERROR]: STRID.GMJLSB,
	[MSG_RESULT_ACHIEVEMENT.NO_INGOTS]: STRID.YBAOBZ,
	[MSG_RESULT_ACHIEVEMENT.NO_CONTRIBUTION]: STRID.JTGXBZ,
};

/** `open` and `sold`: what a row says while it can be bought, and afterwards. */
function boughtOnce(type: number, open: string, sold: string): Pick<ShopTab, "ask" | "wares" | "asksEachTime"> {
	const { ask, wares } = rewardsOf({
		type,
		isReached,
		// The order of the tests matters: a claimed reward says `sold` whatever the guild's level,
		// and only an unclaimed one says `open` or names the level it needs.
		terms: (reward, reached, isClaimed) => ({
			note: isClaimed ? sold : reached ? open : needs(reward.limit),
			buy: (bought) => claimReward(reward, bought, REWARD_REFUSALS, STRID.WMBZ),
		}),
	});
	return {
		wares,
		asksEachTime: true,
		ask: (answered) =>
			ask?.(() => {
				// Comes before `answered`, so that whatever is redrawn on the answer finds the
				// check already made.
				ArmyGroupManage.checkCanGetRewards();
				answered();
			}),
	};
}

const uniforms = (): ShopTab => ({
	id: SHOP_TAB.FASHION,
	button: "btn_jtsd1_shizhuang",
	label: STRID.LMSDSZ,
	purse: [CONTRIBUTION, INGOTS],
	...boughtOnce(GUILD_UNIFORM, STRID.KGMYC, STRID.YDGMSX),
});

const rewards = (): ShopTab => ({
	id: SHOP_TAB.REWARD,
	button: "btn_jtsd1_jiangli",
	label: STRID.LMSDJL,
	purse: [CONTRIBUTION],
	hasDot: () => ArmyGroupManage.showRewardShop,
	...boughtOnce(REWARD_TYPE.ARMYGROUP_REWARD, "", STRID.YDDGMS),
});

// ---- timed goods, whose stock the guild shares

const TIMED_REFUSALS = { [CODE.NO_INGOTS]: STRID.YBAOBZ, [CODE.NOT_ON_OFFER]: STRID.DBQSPY };

function buyTimed({ id, type, goodsid, num }: ConfigRow<"guidlimitgoods">, askAgain: () => void): void {
	const heard = onGuildReply<"6919">((reply) => {
		MSG_ArmyGroup_BuyTimeLimit.recv(reply);
		receive(`${type},${goodsid},${num};`, askAgain);
	}, TIMED_REFUSALS);
	MSG_ArmyGroup_BuyTimeLimit.clientInfo = { Id: int(id) };
	MSG_ArmyGroup_BuyTimeLimit.send((reply, code, msgId) => {
		heard(reply, code, msgId);
		// `heard` deals with the reply and the refusal's text first. A good that is no longer on
		// offer means the list shown is out of date, so it is asked for again; a lack of ingots
		// leaves the list as it is.
		if (code === CODE.NOT_ON_OFFER) askAgain();
	});
}

function timedWareOf({ Id = 0, Num = 0, isBuy }: GuildLimitedGood): Ware[] {
	const good = ShopManager.getBaseTimeLimitInfoById(Id);
	// An id without a config row yields an empty array, which `flatMap` in `wares` drops, so the
	// row is skipped instead of failing.
	if (!good) return [];
	// The player's own purchase counts before the shared stock. With `isBuy` 0 and `Num` 4 the
	// note joins "one can be bought" with the 4 left, and the ware is open; with `Num` 0 it says
	// sold out and is closed; with `isBuy` 1 it is closed whatever is left.
	const own = isBuy === 1 ? STRID.YDGMSX : Num > 0 ? makeStr(STRID.KGMC, 1) : STRID.YSHOUQ;
	const ware: Ware = {
		item: getItemByIdAndType(itemType(good.type), good.goodsid, good.num),
		prices: [{ ...INGOTS, num: int(good.discountprice) }],
		aside: makeStr(STRID.LMSDYJ, good.price),
		discount: int(good.discount),
		note: `${own} · ${makeStr(STRID.JTSYJ, Num)}`,
		isOpen: isBuy !== 1 && Num > 0,
		buy: (askAgain) => buyTimed(good, askAgain),
	};
	return [ware];
}

const timed = (): ShopTab => ({
	id: SHOP_TAB.TIMELIMIT,
	button: "btn_jtsd1_xianshi",
	label: STRID.LMSDXS,
	purse: [],
	hint: STRID.LMSDSX,
	hasDot: () => ArmyGroupManage.showTimeLimitShop,
	asksEachTime: true,
	isHourly: true,
	ask: (answered) =>
		MSG_ArmyGroup_GetTimeLimitList.send(
			onGuildReply((reply) => {
				MSG_ArmyGroup_GetTimeLimitList.recv(reply);
				ArmyGroupManage.checkIfRefreshTimeLimitShop();
				// Cleared after the check, so that the tab's dot is out once the player has seen
				// the list, whatever the check made of the flag.
				ArmyGroupManage.showTimeLimitShop = false;
				answered();
			}),
		),
	wares: () => MSG_ArmyGroup_GetTimeLimitList.serverInfo.goodsList.flatMap(timedWareOf),
});

/** Where a member spends his contribution. */
export class ArmyGroupShopLayer extends ExchangeShop {
	static readonly MENU_TYPE = SHOP_TAB;

	/**
	 * The arguments are worked out before the base constructor runs, so a caller who wants a
	 * certain tab must have set `firstTab` before creating the layer.
	 */
	constructor() {
		super({
			title: STRID.LMSHD,
			stall: bigImage_tanzi_juntuan_webp,
			topInfo: UI_TopInfoPanel.TYPE.VIP,
			tabs: [goods(), uniforms(), timed(), rewards()],
			firstTab: firstTab.take(),
		});
	}

	protected override onExit(): void {
		DataManager.roleBaseInfo.showRedPoint();
	}
}
