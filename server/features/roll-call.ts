/** The roll-call stand. */
import { MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getInfoListByStr } from "#model/items";
import { BTN_STATE, choicesOf, getSpeedUpNeedMoney, type Place, stateOf } from "#model/roll-call/dian-jiang-tai";
import {
	MSG_ID_GET_DIANJIANG_REWARDS,
	MSG_ID_GET_DIANJIANGTAI_LIST,
	MSG_ID_SPEEDUP_DIANJIANG,
	MSG_ID_START_DIANJIANG,
	MSG_RESULT_DIANJIANG,
} from "#msg/roll-call";
import { type Account, fill, withPlayer } from "../accounts";
import { clock, HOUR, MINUTE, SECOND } from "../clock";
import { did } from "../deeds";
import { goodsOf, grant, payIngots, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

/** A countdown shows whole seconds, and a client's clock is never quite the server's. */
const GRACE = 2 * SECOND;
/** How often a hero brings one fragment more than was promised. */
const LUCK = 0.3;

/**
 * The length is kept beside the end because a speed-up moves the end, while the reward still
 * depends on the hours that were chosen.
 */
interface Dispatch {
	hours: number;
	end: number;
}

/**
 * The table's ids pass through int before the comparison, as the client sends a number. A city
 * that isn't in the table gives undefined, which the handlers refuse.
 */
const placeOf = (cityId: number): Place | undefined =>
	DataManager.getBaseDianJiangTaiInfoList().find((place) => int(place.cityid) === cityId);

/**
 * Dispatches live as text in the role, one "city,hours,end;" for each city. From "3,8,5000;" city
 * 3 gives 8 hours and the end 5000; a city without an entry gives null.
 */
function dispatchOf({ role }: Account, cityId: number): Dispatch | null {
	const found = getInfoListByStr(role.roleinfo.waitforinfo).find(([city]) => int(city) === cityId);
	return found ? { hours: int(found[1]), end: int(found[2]) } : null;
}

/** Notes a city's dispatch, or that it has none; gives the whole list. */
function note({ role: { roleinfo } }: Account, cityId: number, dispatch: Dispatch | null): string {
	// The city's old entry goes first, so a city never has two. The comparison relies on int
	// reading just the number before the first comma of an entry.
	const list = entries(roleinfo.waitforinfo).filter((entry) => int(entry) !== cityId);
	if (dispatch) list.push(`${cityId},${dispatch.hours},${dispatch.end}`);
	// Each entry is closed with a semicolon again, the last one too, so that the text can be read
	// back and extended.
	roleinfo.waitforinfo = list.map((entry) => `${entry};`).join("");
	return roleinfo.waitforinfo;
}

// One is back, and one on his way.
fill((account) => {
	const [first, second] = DataManager.getBaseDianJiangTaiInfoList().map((place) => int(place.cityid));
	// An end one minute in the past makes this dispatch ready to collect at once.
	if (first) note(account, first, { hours: 4, end: clock.now() - MINUTE });
	// Of the 8 hours, 2 hours and 35 minutes are left, so this one can be sped up.
	if (second) note(account, second, { hours: 8, end: clock.now() + 155 * MINUTE });
});

handle(MSG_ID_GET_DIANJIANGTAI_LIST, ({ role }) => ({ waitforinfo: role.roleinfo.waitforinfo }));

handle(MSG_ID_START_DIANJIANG, (account, { waitForcity = 0, waitFortime = 0 }) => {
	const place = placeOf(waitForcity);
	// The hours must be one of the choices that this place offers. The client can't make up a
	// length, and the vigor is taken from the choice found, not from the message.
	const choice = place && choicesOf(place).find(({ hours }) => hours === waitFortime);
	if (!place || !choice || !isOpenTo(account, LEVELLIMIT_TYPE.SUIPIANGUAJI)) return REFUSED;
	// stateOf is handed only the place, so it has to run inside withPlayer to judge it for this
	// account.
	const state = withPlayer(account, () => stateOf(place));
	if (state === BTN_STATE.NOTOPEN) return REFUSED;
	if (state === BTN_STATE.FORBID) return MSG_RESULT_DIANJIANG.TOO_MANY;
	if (state !== BTN_STATE.INITIAL) return MSG_RESULT_DIANJIANG.OUT_ALREADY;
	// Spending is the last check because it already changes the account. Every refusal above it
	// leaves the vigor untouched, and nothing is noted unless it was paid.
	if (!spend(account, `${ITEM_TYPE.JINGLI},0,${choice.vigor};`)) return MSG_RESULT_DIANJIANG.NO_VIGOR;
	did(account, "dispatch");
	const waitforinfo = note(account, waitForcity, { hours: waitFortime, end: clock.now() + waitFortime * HOUR });
	return { waitforinfo, vigor: account.role.roleinfo.vigor };
});

handle(MSG_ID_SPEEDUP_DIANJIANG, (account, { waitForcity = 0 }) => {
	const place = placeOf(waitForcity);
	const dispatch = dispatchOf(account, waitForcity);
	// A hero whose time is up has nothing left to speed up, even if his reward hasn't been
	// collected yet.
	if (!place || !dispatch || dispatch.end <= clock.now()) return MSG_RESULT_DIANJIANG.NOT_OUT;
	// The price goes by whole seconds left, with the rest cut off: 90.9 seconds cost as much as
	// 90.
	const price = getSpeedUpNeedMoney(place, Math.trunc((dispatch.end - clock.now()) / SECOND));
	if (!payIngots(account, price)) return MSG_STATE_LOSE_INGOT;
	// The end is set a little into the past, so a client whose clock runs up to two seconds behind
	// sees him back at once. The spread keeps the hours, which haulOf needs.
	const waitforinfo = note(account, waitForcity, { ...dispatch, end: clock.now() - GRACE });
	return { waitforinfo, ingot: account.role.roleinfo.ingot };
});

/** The fragments of the choice; of everything else, the table's count for the shortest one, and more for the longer. */
function haulOf(place: Place, { hours }: Dispatch): string {
	// The index of the choice is also its rank: for the second choice it is 1, so goods other than
	// the first are multiplied by 2. If that choice promises 3 fragments, the first good counts 3,
	// or 4 in three cases of ten, and a good listed with 500 comes to 1000.
	const choices = choicesOf(place);
	const chosen = choices.findIndex((choice) => choice.hours === hours);
	const fragments = (choices[chosen]?.least ?? 1) + (Math.random() < LUCK ? 1 : 0);
	const goods = goodsOf(place.guareward);
	return rewardString(goods.map((good, i) => ({ ...good, count: i === 0 ? fragments : good.count * (chosen + 1) })));
}

handle(MSG_ID_GET_DIANJIANG_REWARDS, (account, { waitForcity = 0 }) => {
	const place = placeOf(waitForcity);
	const dispatch = dispatchOf(account, waitForcity);
	// A claim may come up to two seconds early, since a client can reach zero before the server
	// does.
	if (!place || !dispatch || dispatch.end > clock.now() + GRACE) return REFUSED;
	const reward = haulOf(place, dispatch);
	grant(account, reward);
	// Removing the entry is what makes a reward claimable once: the next claim finds no dispatch
	// and is refused.
	return { waitforinfo: note(account, waitForcity, null), reward };
});
