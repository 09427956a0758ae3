/** The expedition tower. A run lasts until a defeat or the top floor, however many days that takes. */

import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { bonusPairs, ONE_KEY_STARS, oneKeyLists, starsForOffer, TOWERBUFF_TYPE } from "#model/tower/bonuses";
import { DIFFICULTY_TYPE, GROUP } from "#model/tower/floors";
import { GOES_ON, isRunning, TowerManager } from "#model/tower/tower-manager";
import {
	MSG_ID_TOWER_BATTLE,
	MSG_ID_TOWER_BUYDISCOUNTS,
	MSG_ID_TOWER_CHOOSEBUFF,
	MSG_ID_TOWER_ONEKEYCHALLENGE,
	MSG_ID_TOWER_ONEKEYCHOOSEBUFF,
	MSG_ID_TOWER_RESET,
	MSG_RESULT_TOWER,
} from "#msg/tower";
import { type Account, complete, everyDay, type PlayerRecord, withPlayer } from "../accounts";
import { draw } from "../chance";
import { did } from "../deeds";
import { dropFactor } from "../double-drop";
import { teamOf, withBonus } from "../fights/teams";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle } from "../handlers";
import { isOpenTo } from "../unlocks";
import { fightFloor } from "./tower-guards";

/**
 * The account's own record: pass, endRun and buyBonuses change it in place.
 */
type Run = PlayerRecord["roletower"];

const { ERROR, DIAMONDNOTENOUGH, MAXRESETTIMES, MAXCHAPTER, STARNOTENOUGH, VIPLIMITE } = MSG_RESULT_TOWER;
/** Of the bonuses, by their place among the offers. After a one-key climb all cost the most, and give the most. */
const PERCENTS = [2, 4, 6];
const ONE_KEY_PERCENTS = [6, 6, 6];
/** An ended run is offered one of the goods of its band: so many floors share so many rows of `towerlevelshop`. */
const BAND = { floors: 15, offers: 3 };
const ALL_CHANCES = 10_000;

/**
 * maxStar and hightowerid are not listed, so the player's best results outlive a reset.
 */
const NEW_RUN = {
	curStar: 0,
	rewardStar: 0,
	rewardStar1: 0,
	rewardStar2: 0,
	availableStar: 0,
	towerId: 0,
	result: GOES_ON,
	rewardId: 0,
	isbuyreward: 0,
	addtion: "",
	starAddtion: "",
	onekeyaddtion: "",
};

// Accounts from before there was a tower have no result.
complete(({ role: { roletower } }) => {
	// NEW_RUN sets another result, so this happens once to an account.
	if (roletower.result === 0) Object.assign(roletower, NEW_RUN);
});
everyDay(({ role }) => {
	role.rolevipinfo.towerresetcount = 0;
});

/**
 * Nothing is found above the top floor, and that is how the handlers know that the tower is
 * climbed.
 */
const floorAbove = ({ towerId }: Run) => DataManager.getBaseTowerEnemyInfoById(towerId + 1);
/**
 * Bonuses on offer block the way until buyBonuses clears them, so no later offer can overwrite
 * them.
 */
const mayClimb = (account: Account, run: Run): boolean =>
	isOpenTo(account, LEVELLIMIT_TYPE.TOWER) && isRunning(run) && !run.starAddtion && !run.onekeyaddtion;

// ---- a floor

function drawTier(difficulty: number): { tier: number; coin: number; fame: number } {
	const row = DataManager.getBaseTowerRewardInfoById(difficulty + 1);
	const luck = Math.random() * ALL_CHANCES;
	// One throw is held against the columns in turn, so they act as rising upper limits. With
	// 5000, 8000 and 9500, a luck of 8200 gives CRIT, and 9500 or more gives BIGCRIT.
	const kind = (["", "LUCK", "CRIT"] as const).find((one) => luck < int(row?.[`${one}PRO`])) ?? "BIGCRIT";
	const [tier = 1, coin = 0, fame = 0] = entries(row?.[`${kind}REWARD`]).map(int);
	return { tier, coin, fame };
}

/** Takes the run one floor up, and pays for it. `gain` is all that was paid. */
function pass(account: Account, difficulty: number) {
	const run = account.role.roletower;
	// The place within the group, from 0, must be read before towerId goes up. Difficulty 1 on a
	// group's first floor gives 2 stars, kept in rewardStar1.
	const [stars, place] = [difficulty + 1, run.towerId % GROUP];
	const CurStar = run.rewardStar + stars;
	// Only the last floor of a group has a chest, chosen by the stars of the whole group, this
	// floor's included.
	const chest = place === GROUP - 1 ? TowerManager.getChapterChestsInfo(run.towerId, CurStar) : [];
	run.towerId++;
	run.curStar += stars;
	// curStar counts the stars of the run, while availableStar is what is left to spend on
	// bonuses.
	run.availableStar += stars;
	run.maxStar = Math.max(run.maxStar, run.curStar);
	// Only floors passed on hard raise the mark up to which a one-key climb may go.
	if (difficulty === DIFFICULTY_TYPE.HARD) run.hightowerid = Math.max(run.hightowerid, run.towerId);
	// The next group starts from zero. The finished sum lives on in `told.CurStar`, which the
	// one-key climb still needs.
	if (place === GROUP - 1) Object.assign(run, { rewardStar: 0, rewardStar1: 0, rewardStar2: 0 });
	else Object.assign(run, { rewardStar: CurStar, [`rewardStar${place + 1}`]: stars });

	const times = dropFactor(account, ActivityType.ACTIVITY_YUANZHENGSHUANGBEI);
	// Two separate throws, one for the fame and one for the coins, so their tiers can differ. The
	// factor multiplies these two but not the chest.
	const [forFame, forCoin] = [drawTier(difficulty), drawTier(difficulty)];
	const [walmart, money] = [forFame.fame * times, forCoin.coin * times];
	const reward = chest.map(({ type, id, num }) => `${type},${id},${num};`).join("");
	const gain = `${ITEM_TYPE.FAME},0,${walmart};${ITEM_TYPE.COIN},0,${money};${reward}`;
	grant(account, gain);
	did(account, "towerFloor");
	return { gain, told: { walmartType: forFame.tier, walmart, moneyType: forCoin.tier, money, CurStar, reward } };
}

function endRun(run: Run): void {
	const offers = DataManager.getBaseTowerLevelShopInfoById.all();
	// Floor 20 is in the second band, which starts at index 3 and offers rows 3 to 5. Floors
	// beyond the last band use the last three rows.
	const first = Math.min(Math.floor(run.towerId / BAND.floors) * BAND.offers, offers.length - BAND.offers);
	run.rewardId = int(draw(offers.slice(first, first + BAND.offers), 1, Math.random)[0]?.id);
}

/**
 * Written as "kind,percent" pairs with semicolons between them, the form that bonusPairs reads
 * back. The order matters, because a choice is made by place.
 */
const drawBonuses = (percents: readonly number[]): string =>
	draw(Object.values(TOWERBUFF_TYPE), percents.length, Math.random)
		.map((kind, place) => `${kind},${percents[place]}`)
		.join(";");

handle(MSG_ID_TOWER_BATTLE, (account, { hard = 0 }) => {
	const run = account.role.roletower;
	const floor = floorAbove(run);
	if (!floor) return MAXCHAPTER;
	if (!mayClimb(account, run) || !TowerManager.getDifficultyInfo(hard)) return ERROR;
	const team = withBonus(teamOf(account), Object.fromEntries(bonusPairs(run.addtion)));
	const { report, won } = fightFloor(team, floor, hard);
	// Holds the run itself and not a copy, so what pass and endRun change below is in the reply
	// too.
	const outcome = { BattleOrder: report, result: report.result, roleTower: run };
	if (!won) {
		run.result = BATTLE_RESULT.LOST;
		endRun(run);
		return outcome;
	}
	const { told } = pass(account, hard);
	// At the top there is no floor left to use a bonus on, so the run ends with its offer instead.
	if (!floorAbove(run)) endRun(run);
	else if (run.towerId % GROUP === 0) run.starAddtion = drawBonuses(PERCENTS);
	return { ...outcome, ...told };
});

handle(MSG_ID_TOWER_ONEKEYCHALLENGE, (account) => {
	const run = account.role.roletower;
	if (!withPlayer(account, TowerManager.mayUseOneKey)) return VIPLIMITE;
	// There must be at least one floor between the run and its mark, so the loop below climbs at
	// least once.
	if (!mayClimb(account, run) || run.towerId >= run.hightowerid) return ERROR;
	let gains = "";
	const groups: string[] = [];
	while (run.towerId < run.hightowerid) {
		const { gain, told } = pass(account, DIFFICULTY_TYPE.HARD);
		// The best chests first: the window that shows them has room for fifteen things.
		gains = gain + gains;
		// A climb that stops inside a group gets no bonus for it; the stars stay in the run, and
		// the group can be finished later.
		if (run.towerId % GROUP !== 0) continue;
		// The choice can't be left, so a group that was begun with fewer stars must pay for its bonus too.
		run.availableStar += ONE_KEY_STARS - told.CurStar;
		groups.push(drawBonuses(ONE_KEY_PERCENTS));
	}
	// Groups count from "1" in the stored text. At the top the drawn bonuses are dropped, since
	// the run is over.
	if (!floorAbove(run)) endRun(run);
	else if (groups.length > 0)
		run.onekeyaddtion = JSON.stringify(Object.fromEntries(groups.map((list, i) => [i + 1, list])));
	return { oneKeyReward: rewardString(goodsOf(gains)), oneKeyAddtion: run.onekeyaddtion };
});

// ---- bonuses

/** Bonuses of one kind add up. */
function buyBonuses(run: Run, chosen: readonly ([number, number] | undefined)[], stars: number) {
	const bonuses = chosen.filter((bonus) => bonus !== undefined);
	// A choice that names no offer comes in as undefined. One of those refuses the whole purchase,
	// so nothing is bought in part.
	if (bonuses.length === 0 || bonuses.length < chosen.length) return ERROR;
	if (run.availableStar < stars) return STARNOTENOUGH;
	const held = new Map(bonusPairs(run.addtion));
	// A held "2,4" with a chosen 6 percent of kind 2 becomes "2,10". Joining the map's pairs gives
	// the same text form again.
	for (const [kind, percent] of bonuses) held.set(kind, (held.get(kind) ?? 0) + percent);
	run.availableStar -= stars;
	// Clearing both offers is what lets the run climb on.
	Object.assign(run, { addtion: [...held].join(";"), starAddtion: "", onekeyaddtion: "" });
	return { roleTower: run };
}

// Offers count from 1, so a missing index looks at place -1, finds nothing and ends in ERROR.
handle(MSG_ID_TOWER_CHOOSEBUFF, ({ role: { roletower: run } }, { index = 0 }) =>
	buyBonuses(run, [bonusPairs(run.starAddtion)[index - 1]], starsForOffer(index)),
);

handle(MSG_ID_TOWER_ONEKEYCHOOSEBUFF, ({ role: { roletower: run } }, { indexstr = "" }) => {
	const places = new Map(bonusPairs(indexstr));
	const lists = oneKeyLists(run.onekeyaddtion) ?? [];
	// `indexstr` pairs a group with an offer: "1,2;2,3" takes the second offer of group 1 and the
	// third of group 2. A group left out gives place -1, and so refuses the whole choice.
	const chosen = lists.map(([key, list]) => bonusPairs(list)[(places.get(int(key)) ?? 0) - 1]);
	return buyBonuses(run, chosen, ONE_KEY_STARS * lists.length);
});

// ---- an ended run

handle(MSG_ID_TOWER_RESET, (account) => {
	const { roletower: run, rolevipinfo, roleinfo } = account.role;
	if (isRunning(run)) return ERROR;
	if (withPlayer(account, TowerManager.getResetsLeft) === 0) return MAXRESETTIMES;
	// Payment comes last of the checks, and the reset is counted only after it, so a refused reset
	// changes nothing.
	if (!payIngots(account, withPlayer(account, TowerManager.getResetPrice))) return DIAMONDNOTENOUGH;
	Object.assign(run, NEW_RUN);
	return { ingot: roleinfo.ingot, resetCount: ++rolevipinfo.towerresetcount, roleTower: run };
});

handle(MSG_ID_TOWER_BUYDISCOUNTS, (account) => {
	const run = account.role.roletower;
	// rewardId is 0 until endRun draws an offer, and isbuyreward allows one purchase for each run.
	const offer = DataManager.getBaseTowerLevelShopInfoById(run.rewardId);
	if (!offer || run.isbuyreward) return ERROR;
	if (!payIngots(account, offer.disCount)) return DIAMONDNOTENOUGH;
	grant(account, `${offer.type},${offer.goodsid},${offer.goodsnum};`);
	run.isbuyreward = 1;
	return { towerShopId: run.rewardId, isBuy: run.isbuyreward };
});
