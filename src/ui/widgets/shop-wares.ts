/** The two kinds of ware that the exchange shops share: goods of `exchange_shop`, and rewards of `achieve_reward`. */
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { getItemByIdAndType, getItemByStr, getThingsByStr, getTypeListByStr, itemType } from "#model/items";
import { pricesOf } from "#model/shops/buy-count";
import { type ShopGood, ShopManager } from "#model/shops/shop-manager";
import { MSG_get_achievement_rewards, MSG_get_achievement_rewards_list } from "#msg/rewards";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { onGuildReply } from "#utils/guild-replies";
import { OTHERWISE } from "#utils/tips";
import type { ShopTab } from "./exchange-shop";
import type { Ware } from "./ware-row";

type Reward = ConfigRow<"achieve_reward">;
type Refusals = Readonly<Record<number, string>>;

/** A good with what is left of it today. `soldOut`: what it says when nothing is. */
export function wareOfGood(good: ShopGood, buy: Ware["buy"], soldOut: string = STRID.YDDGMS): Ware {
	const left = ShopManager.getLeftOf(good);
	const told = Number.isFinite(left) ? makeStr(STRID.JRKGNC, left) : "";
	return {
		item: getItemByIdAndType(itemType(good.type), good.shopid, good.num),
		label: good.shopid,
		prices: pricesOf(good),
		note: left > 0 ? told : soldOut,
		isOpen: left > 0,
		buy,
	};
}

/** Asks how many, buys them, and shows them. After a refusal the question stays open. */
export function buyByCount(good: ShopGood, bought: () => void, refusals?: Refusals): void {
	const host = SceneManager.getTopLayer();
	const OnMsg = onGuildReply<"2034">(() => finish(), refusals ?? { [OTHERWISE]: STRID.GMTJBZ });
	host.showArmyGroupShopBuyProps({ ...good, leftTime: ShopManager.getLeftOf(good) }, { OnMsg });
	const dialog = host.armyGroupShopBuyProps;
	function finish(): void {
		host.removeArmyGroupShopBuyProps();
		if (dialog) receive(dialog.bought, bought, dialog.paidKinds);
	}
}

interface Rewards {
	/** A value of `REWARD_TYPE`. */
	type: number;
	isReached(limit: number): boolean;
	/** What else a row has: its `note`, its `buy`. */
	terms(reward: Reward, isReached: boolean, isClaimed: boolean): Pick<Ware, "note" | "buy"> & Partial<Ware>;
}

/** What makes a tab one of rewards that are bought once. It asks which were; those stand last. */
export function rewardsOf({ type, isReached, terms }: Rewards): Pick<ShopTab, "ask" | "wares"> {
	let claimed: readonly string[] = [];
	const isClaimed = ({ ID, rewardinfo }: Reward): boolean => claimed.includes(ID) || ShopManager.isNeedless(rewardinfo);
	const wareOf = (reward: Reward): Ware => {
		const reached = isReached(int(reward.limit));
		return {
			item: getItemByStr(reward.rewardinfo),
			prices: getThingsByStr(reward.price),
			isOpen: reached && !isClaimed(reward),
			...terms(reward, reached, isClaimed(reward)),
		};
	};
	return {
		ask: (answered) =>
			askClaimed(type, (ids) => {
				claimed = ids;
				answered();
			}),
		wares: () =>
			ShopManager.getRewardInfoByType(type)
				.toSorted((one, other) => Number(isClaimed(one)) - Number(isClaimed(other)))
				.map(wareOf),
	};
}

/** Asks for the ids of a kind's rewards that the player has bought. */
export function askClaimed(rewardtype: number, answered: (ids: readonly string[]) => void): void {
	const message = MSG_get_achievement_rewards_list;
	message.clientInfo = { rewardtype };
	message.send(
		onGuildReply<"2053">(
			(reply) => {
				message.recv(reply);
				answered(message.serverInfo.list);
			},
			{ 0: STRID.HQJLLS },
		),
	);
}

/** Buys a reward without a further question, and shows it. `otherwise`: the text of any refusal that `refusals` lacks. */
export function claimReward(reward: Reward, bought: () => void, refusals: Refusals, otherwise: string): void {
	MSG_get_achievement_rewards.clientInfo = { rewardtype: int(reward.type), rewardid: int(reward.ID) };
	const granted = (): void => receive(reward.rewardinfo, bought, getTypeListByStr(reward.price));
	MSG_get_achievement_rewards.send(onGuildReply(granted, { [OTHERWISE]: otherwise, ...refusals }));
}
