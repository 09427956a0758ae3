/** The hero pass. */
import { ALL_CLAIMED, levelRows, loginRows, PASS_PRICE, PASS_VIP, type PassState } from "#model/pass/pass";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import {
	MSG_ID_BUY_TANK_UPGRADE_REWARDS,
	MSG_ID_GET_TANK_LEVEL_REWARDS,
	MSG_ID_GET_TANK_LOGIN_REWARDS,
	MSG_RESULT_PASS,
} from "#msg/pass";
import { type Account, beforeRecord, complete, fill, withPlayer } from "../accounts";
import { clock } from "../clock";
import { grant, payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";

declare module "../accounts" {
	interface Account {
		pass: PassState;
		/** The day of play that was counted last. */
		passDay: string;
	}
}

// Each field is filled in only where it is absent, so running this on an account that already has
// a pass keeps its progress.
complete((account) => {
	account.pass ??= { partnerPass: 0, partnerLevelReward: "", partnerPassLogin: 0, partnerPassLoginReward: 0 };
	account.passDay ??= account.day;
});
fill((account) => {
	account.pass = {
		partnerPass: 1,
		partnerLevelReward: "10001;10002",
		partnerPassLogin: 3,
		partnerPassLoginReward: 10011,
	};
});

/** Counts today. The morning can't: it comes to an account also when another player looks at it. */
export function passToday(account: Account): PassState {
	// Only days with a bought pass count, but the date moves on either way, so days before the
	// purchase are not made up later. A second call on the same day adds nothing.
	if (account.pass.partnerPass && account.passDay !== clock.today()) account.pass.partnerPassLogin++;
	account.passDay = clock.today();
	return account.pass;
}
beforeRecord(passToday);

handle(MSG_ID_BUY_TANK_UPGRADE_REWARDS, (account) => {
	if (account.pass.partnerPass) return REFUSED;
	if (account.role.roleinfo.vipLevel < PASS_VIP) return MSG_RESULT_PASS.VIP_TOO_LOW;
	if (!payIngots(account, PASS_PRICE)) return MSG_RESULT_PASS.NO_INGOTS;
	// The call to passToday runs first, while the pass still counts as unbought: it sets passDay
	// to today without counting. Then the counter starts at 1, and a further call today leaves it
	// there. With an old passDay, that call would make it 2.
	Object.assign(passToday(account), { partnerPass: 1, partnerPassLogin: 1 });
	return {};
});

handle(MSG_ID_GET_TANK_LEVEL_REWARDS, (account, { id }) => {
	const { pass } = account;
	if (!pass.partnerPass) return MSG_RESULT_PASS.NOT_BOUGHT;
	const row = withPlayer(account, () => levelRows(pass)).find((one) => one.id === id);
	if (!row) return REFUSED;
	if (row.state === CELL_BTN_STATE.UNREACHED) return MSG_RESULT_PASS.LEVEL_TOO_LOW;
	if (row.state === CELL_BTN_STATE.COMPLETED) return MSG_RESULT_PASS.CLAIMED;
	grant(account, row.data.reward);
	// The filter drops the empty text of a first claim, so no stray ";" leads the list.
	// "10001;10002" and a claim of 10003 give "10001;10002;10003".
	pass.partnerLevelReward = [pass.partnerLevelReward, id].filter(Boolean).join(";");
	return { rewardInfo: pass.partnerLevelReward };
});

handle(MSG_ID_GET_TANK_LOGIN_REWARDS, (account) => {
	const pass = passToday(account);
	if (!pass.partnerPass) return MSG_RESULT_PASS.NOT_BOUGHT;
	// The request names no row: the first unclaimed one is meant, so these rewards go strictly in
	// the order of loginRows.
	const [row, next] = loginRows(pass).filter(({ state }) => state !== CELL_BTN_STATE.COMPLETED);
	if (!row) return REFUSED;
	if (row.state !== CELL_BTN_STATE.REACHED) return MSG_RESULT_PASS.TOO_FEW_DAYS;
	grant(account, row.data.reward);
	// After a claim this holds the id of the row that comes next, not of the one just granted.
	pass.partnerPassLoginReward = next?.id ?? ALL_CLAIMED;
	return { loginRewardInfo: pass.partnerPassLoginReward };
});
