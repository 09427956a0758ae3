/** The activity hub: how all its activities stand, and gift codes. */
import { entries, int } from "#cfg/table";
import { MSG_ID_ACTIVITY } from "#msg/activity";
import { MSG_ID_EXCHANGE_CODE, MSG_RESULT_ACTIVITY } from "#msg/activity-claims";
import { complete, everyDay } from "../accounts";
import { running } from "../calendar";
import { clock } from "../clock";
import { TURNS } from "../double-drop";
import { grant } from "../goods";
import { handle } from "../handlers";
import { lineOf } from "../typed";
import { ageOf } from "./activity-claims";
import { everyDayInfo } from "./activity-every-day";
import { goalsInfo } from "./activity-goals";
import { payingInfo } from "./activity-paying";
import { SALES, salesInfo } from "./activity-sales";
import { passToday } from "./pass";

declare module "../accounts" {
	interface Account {
		/** Those that were redeemed. */
		giftCodes: string[];
	}
}

/** Each player can redeem each of them once. */
const GIFT_CODES = new Map([
	["PEACHGARDEN", "7,0,200;4,70026,1;6,0,50000;"],
	["REDCLIFFS", "4,70018,50;4,70003,3;"],
]);

complete((account) => {
	account.giftCodes ??= [];
});

// What the player has looked at counts for that run: the next one is announced by a dot again.
everyDay(({ role: { roleinfo } }, days) => {
	const isStillOn = (id: string): boolean =>
		[...SALES, ...TURNS].every((event) => event.id !== int(id) || (running(event)?.day ?? 0) > days);
	roleinfo.activitypoint = entries(roleinfo.activitypoint, ",").filter(isStillOn).join();
});

handle(MSG_ID_ACTIVITY, (account) => ({
	...ageOf(account),
	day: new Date(clock.today()).getUTCDay(),
	...everyDayInfo(account),
	...goalsInfo(account),
	...payingInfo(account),
	...salesInfo(account),
	activityid17: passToday(account),
}));

handle(MSG_ID_EXCHANGE_CODE, (account, { exchangecode }) => {
	// Phones add capitals as well.
	const code = lineOf(exchangecode).toUpperCase();
	const reward = GIFT_CODES.get(code);
	if (!reward) return MSG_RESULT_ACTIVITY.CODE_INVALID;
	if (account.giftCodes.includes(code)) return MSG_RESULT_ACTIVITY.CODE_USED;
	grant(account, reward);
	account.giftCodes.push(code);
	return { reward };
});
