/*
 * Turns an entry of the carnival into the claim that a row displays. `UI_Day7Cell` picks `login`,
 * `recharge` or `task` by the entry's kind, and these share `gift` for the rewards and for sending
 * the claim. Before sending, `gift` leaves the things to be won in `day7Args`, where the screen's
 * reply handler picks them up. That handler is made by the `hear` passed in, so the cells
 * themselves know nothing of the redrawing.
 */
import { GIFTBAGOPEN_TYPE, ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { CLAIM_KIND, carnival, type Day7Entry, type Day7LoginInfo, type Day7RewardInfo } from "#model/day7/carnival";
import { Day7Manager, HERO_CHOICE, HEROES_OFFERED } from "#model/day7/day7-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { getItemListByStr, getThingsByStr } from "#model/items";
import { Msg_day7_charge_reward, Msg_day7_get_daily, Msg_day7_get_reward } from "#msg/day7";
import type { ReplyCallback } from "#net/net";
import { CHOOSEREWARD_OPENTYPE } from "#ui/bag/args";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Claim, ClaimRow } from "#ui/widgets/claim-row";
import { day7Args } from "./args";

/** Makes the handler of a claim's reply; `granted` runs first. */
export type Hearer = (granted?: () => void) => ReplyCallback;

/** What the publisher's statistics count of the carnival. */
export const report = (label: string, value: string): void => UmengTools.sendMessageTimes("A_activity_1", label, value);

/** A bag from which one thing is chosen is shown by what it holds, where it is the whole reward. */
function shown(rewards: string): Pick<Claim, "rewards" | "note"> {
	// One bag of the choosing type that holds four things gives those four and a note with the
	// number 4. The same bag beside a second reward is shown as a plain item, for then
	// `items.length` is 2.
	const items = getItemListByStr(rewards);
	const [only] = items;
	const bag = items.length === 1 && only?.type === ITEM_TYPE.ITEM ? DataManager.getBaseItemInfoById(only.id) : null;
	if (!bag || int(bag.itemType) !== GIFTBAGOPEN_TYPE.CHOOSE) return { rewards: items };
	const choice = getItemListByStr(bag.reward);
	return { rewards: choice, note: makeStr(STRID.NXY, choice.length) };
}

const gift = (rewards: string, send: () => void): Pick<Claim, "rewards" | "note" | "claim"> => ({
	...shown(rewards),
	claim() {
		// This must be stored before the request, since the reply reads it. It is the reward as
		// configured, so a choosing bag is recorded as the bag and not as its contents.
		day7Args._getItems = getThingsByStr(rewards);
		send();
	},
});

function login({ id, data: { denglujiangli }, state }: Day7LoginInfo, hear: Hearer): Claim {
	// On the other days the gift is claimed directly.
	if (id !== HERO_CHOICE)
		return { title: STRID.JRDLZS, state, ...gift(denglujiangli, () => Msg_day7_get_daily.send(id, 0, hear())) };
	// The hero gift first opens a window for choosing, which gets the reply handler to use. Its
	// note replaces the one from `shown`, so it has to come after the spread.
	const heroes = getThingsByStr(denglujiangli).slice(0, HEROES_OFFERED);
	return {
		title: STRID.JRDLZS,
		state,
		...shown(denglujiangli),
		note: STRID.DAY7_CHOOSE,
		claim: () =>
			SceneManager.getTopLayer().showChooseRewardLayer(heroes, CHOOSEREWARD_OPENTYPE.DAY7LUCKYTANK, null, hear()),
	};
}

/**
 * The threshold goes into the title twice, with the player's count between.
 */
const recharge = ({ id, data, count, state }: Day7LoginInfo, hear: Hearer): Claim => ({
	title: makeStr(STRID.LJCZY, data.chongzhijiner, count, data.chongzhijiner),
	state,
	...gift(data.chongzhijiangli, () => Msg_day7_charge_reward.send(id, hear())),
	go: () => SceneManager.getTopLayer().showVipRechargeLayer(),
	words: { go: STRID.QCZ },
});

function task({ id, data, count, state }: Day7RewardInfo, hear: Hearer): Claim {
	// The activity is looked up by the task's day and by which of the two lists it is in; a
	// `leixingzy` of 1 means the left one. It supplies the jump target and the label for the
	// statistics.
	const tab = Day7Manager.getActivityInfoByType(int(data.leixing), int(data.leixingzy) === 1);
	const jump = int(tab?.tiaozhuan);
	// Passed to `hear` and not called here, so a task is counted when its claim is granted, not
	// when the button is tapped.
	const tell = (): void => report(`${tab?.id}_七天_${tab?.mingcheng}`, data.mingcheng);
	return {
		title: data.mingcheng.replace("#", UI_Tools.getNumString(count)),
		state,
		...gift(data.jianglineirong, () => Msg_day7_get_reward.send(id, hear(tell))),
		// Once the last day has ended, nothing counts any more.
		go: jump && carnival().timeLeft > 0 ? () => GoToAnywhere.go(jump) : undefined,
	};
}

/** A gift or a task of the carnival. */
export class UI_Day7Cell extends ClaimRow<Day7Entry> {
	constructor(hear: Hearer) {
		// After the two tests only a recharge entry is left; a new kind would need a branch of its
		// own here.
		super((entry) => {
			if (entry.kind === CLAIM_KIND.GET_TASK_REWARD) return task(entry, hear);
			return entry.kind === CLAIM_KIND.GET_LOGIN_REWARD ? login(entry, hear) : recharge(entry, hear);
		});
	}
}
