/** The Bronze Peacock Terrace: a run over floors of nine boxes. What each holds is dealt with the floor, and kept secret. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response4901, response4903 } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { TankNames } from "#model/tank/names";
import { BOX_STATUS, BOXES, isClosed, isFight, MODEL_ID, Terrace } from "#model/terrace/terrace";
import {
	MSG_ID_BRONZEPEACOCKTERRACE_CHANGEDESTINY,
	MSG_ID_BRONZEPEACOCKTERRACE_CHOOSEMODEL,
	MSG_ID_BRONZEPEACOCKTERRACE_INFO,
	MSG_ID_BRONZEPEACOCKTERRACE_NEXT,
	MSG_ID_BRONZEPEACOCKTERRACE_OPENBOX,
	MSG_ID_BRONZEPEACOCKTERRACE_RESET,
	MSG_RESULT_BRONZEPEACOCKTERRACE,
} from "#msg/terrace";
import { type Account, complete, everyDay, fill } from "../accounts";
import { draw, luck } from "../chance";
import { fight } from "../fights/fight";
import { matchedTo, rivalTeam, teamOf } from "../fights/teams";
import { goodsOf, grant, payIngots, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { campPoints, campsIn } from "./terrace-camps";
import { turnUpOffer } from "./terrace-shop";

interface Run {
	/** The hammers of its package; 0 until one is chosen. */
	pack: number;
	/**
	 * Counts from 1, and rises when a floor is passed.
	 */
	floor: number;
	/**
	 * All hammers the run has been given so far. Strikes do not lower it; they raise
	 * `hammerusenum`.
	 */
	hammernum: number;
	hammerusenum: number;
	/**
	 * 1 once the last floor is passed; the run then goes no further until a reset.
	 */
	iscross: number;
	/** What the player sees of each box, and what it will turn out to be. */
	boxtypes: { boxtype: number }[];
	/**
	 * Runs parallel to `boxtypes`: the same index means the same box. It must not reach the
	 * player.
	 */
	holds: number[];
}

declare module "../accounts" {
	interface Account {
		/**
		 * The two counts stand outside `Run`, because they have to outlast a reset, which replaces
		 * every field of the run.
		 */
		terrace: Run & { resetcount: number; changecount: number };
	}
}

const { BOX_NOOPEN, BOX_BROKEN, BOX_GOODS, BOX_SHOP, BOX_KEY, BOX_BOSS, BOX_MONSTER, BOX_BESTGOODS } = BOX_STATUS;
const { GOLDNOTENOUGH, DIAMONDNOTENOUGH, NOHAMMER, NORESET, NOCHANGE, NOKEY } = MSG_RESULT_BRONZEPEACOCKTERRACE;

/**
 * One entry for each of the nine boxes: goods four times, everything else once. `deal` also takes
 * the number of closed boxes from this list.
 */
const CONTENTS = [BOX_KEY, BOX_BESTGOODS, BOX_SHOP, BOX_BOSS, BOX_MONSTER, BOX_GOODS, BOX_GOODS, BOX_GOODS, BOX_GOODS];
/** A strike opens a whole box or only cracks it, and opens a cracked one. Few runs shall end on the first floor. */
const ODDS = {
	atFirst: { opens: 0.9, cracks: 0.08, opensCracked: 0.97 },
	above: { opens: 0.35, cracks: 0.4, opensCracked: 0.8 },
};
/** So many hammers come with new boxes, or more after a larger package. */
const NEW_HAMMERS = 10;
export const GOODS = ["6,0,40000;", "4,70018,4;", "4,70017,10;", "4,70014,4;"];
/** The floors take turns. */
export const BEST = ["4,70012,5;4,70018,10;", "4,70021,1;4,70017,20;", "4,70016,1;4,70038,5;"];
/** `share`: of the player's fight value, on the first floor. */
export const GUARDS = {
	mighty: { share: 0.85, reward: "4,70012,4;6,0,60000;" },
	common: { share: 0.55, reward: "6,0,50000;" },
};
/**
 * Added for each floor above the first: mighty guards on floor 5 have 0.85 + 4 * 0.025 = 0.95 of
 * the player's fight value.
 */
const SHARE_PER_FLOOR = 0.025;
/** What boxes hold grows after every so many floors. */
const FLOORS_PER_STEP = 4;

const deal = (): Pick<Run, "boxtypes" | "holds"> => ({
	boxtypes: CONTENTS.map(() => ({ boxtype: BOX_NOOPEN })),
	holds: draw(CONTENTS, BOXES, luck.roll),
});
const newRun = (): Run => ({ pack: 0, floor: 1, hammernum: 0, hammerusenum: 0, iscross: 0, ...deal() });
/**
 * Lays out new boxes on whatever floor the run is on. Hammers are added to the old number, so
 * unused ones stay usable: a package of 5 still brings 10, one of 30 brings 30.
 */
function dealAnew(run: Run): void {
	Object.assign(run, deal(), { hammernum: run.hammernum + Math.max(run.pack, NEW_HAMMERS) });
}

complete((account) => {
	account.terrace ??= { ...newRun(), resetcount: 0, changecount: 0 };
});
fill(({ terrace }) => {
	const pack = int(DataManager.getBaseTongqueHammerInfoById(MODEL_ID.MIDDLE)?.hammernum);
	const seen = [BOX_NOOPEN, BOX_BESTGOODS, BOX_BROKEN, BOX_BOSS, BOX_KEY, BOX_NOOPEN, BOX_GOODS, BOX_NOOPEN, BOX_SHOP];
	// Three packages are what a package of at least `NEW_HAMMERS` has brought by floor 3: one when
	// chosen, and one with each of the two new floors.
	Object.assign(terrace, { pack, floor: 3, hammernum: 3 * pack, hammerusenum: 24 });
	terrace.boxtypes = seen.map((boxtype) => ({ boxtype }));
	terrace.holds = seen.map((boxtype) => (isClosed(boxtype) ? BOX_GOODS : boxtype));
});
everyDay(({ terrace }) => {
	// Only the counts start again with the day; the run itself goes on where it was.
	Object.assign(terrace, { resetcount: 0, changecount: 0 });
});

/**
 * Floors 1 to 4 give the plain amount, floors 5 to 8 twice as much, and so on.
 */
const onFloor = (rewards: string, { floor }: Run): string =>
	rewardString(goodsOf(rewards), Math.ceil(floor / FLOORS_PER_STEP));
const bestOf = (run: Run): string => onFloor(BEST[(run.floor - 1) % BEST.length] ?? "", run);

/**
 * Every entry gets one more field at its end: 1 if this floor's box of best goods is open,
 * otherwise 0.
 */
function bestrewardOf(run: Run): string {
	const found = Number(run.boxtypes.some(({ boxtype }) => boxtype === BOX_BESTGOODS));
	return entries(bestOf(run))
		.map((entry) => `${entry},${found};`)
		.join("");
}

function floorOf(account: Account): response4901 {
	// The contents of closed boxes are taken out here. All other fields of `account.terrace` are
	// passed on, so a new secret field has to be named here too.
	const { pack: _pack, holds: _holds, ...shown } = account.terrace;
	const { camp: campid, rank: camprank, score: camppoint } = campsIn(account).own;
	return { ...shown, bestreward: bestrewardOf(account.terrace), campid, camprank, camppoint };
}

// ---- a run

const isOpen = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.TONGQUETAI);

handle(MSG_ID_BRONZEPEACOCKTERRACE_INFO, (account) =>
	isOpen(account) ? { ...floorOf(account), ishammer: Number(account.terrace.pack > 0) } : REFUSED,
);

handle(MSG_ID_BRONZEPEACOCKTERRACE_CHOOSEMODEL, (account, { chooseid = 0 }) => {
	const { terrace } = account;
	const row = DataManager.getBaseTongqueHammerInfoById(chooseid);
	// A package above 0 means that one was already chosen; another can be had only after a reset.
	if (!row || terrace.pack > 0 || !isOpen(account)) return REFUSED;
	const { type, num } = Terrace.costOf(row);
	if (!spend(account, `${type},0,${num};`)) return type === ITEM_TYPE.COIN ? GOLDNOTENOUGH : DIAMONDNOTENOUGH;
	// The package is both the first floor's supply of hammers and the measure for what later
	// floors bring, so it is kept apart from `hammernum`.
	terrace.pack = terrace.hammernum = int(row.hammernum);
	return floorOf(account);
});

handle(MSG_ID_BRONZEPEACOCKTERRACE_RESET, (account) => {
	const { terrace, role } = account;
	if (terrace.pack === 0) return REFUSED;
	if (Terrace.resetsLeft(terrace, role.roleinfo.vipLevel) <= 0) return NORESET;
	if (!payIngots(account, Terrace.resetPrice(terrace))) return DIAMONDNOTENOUGH;
	// The new run has package 0, so the player has to choose and pay for a package again. The old
	// `resetcount` is read before the fields are overwritten.
	Object.assign(terrace, newRun(), { resetcount: terrace.resetcount + 1 });
	return floorOf(account);
});

handle(MSG_ID_BRONZEPEACOCKTERRACE_CHANGEDESTINY, (account) => {
	const { terrace, role } = account;
	// New boxes on the same floor are for a run that `Terrace.isSpent` calls spent; they also
	// bring new hammers, while `hammerusenum` runs on.
	if (terrace.pack === 0 || !Terrace.isSpent(terrace)) return REFUSED;
	if (Terrace.changesLeft(terrace, role.roleinfo.vipLevel) <= 0) return NOCHANGE;
	terrace.changecount++;
	dealAnew(terrace);
	return floorOf(account);
});

handle(MSG_ID_BRONZEPEACOCKTERRACE_NEXT, (account) => {
	const { terrace, role } = account;
	if (terrace.iscross) return REFUSED;
	if (!Terrace.isHaveKey(terrace)) return NOKEY;
	// Reward and points belong to the floor being left, so both are given before `floor` rises.
	grant(account, Terrace.passReward(terrace.floor, role.roleinfo.vipLevel));
	campPoints.add(account, int(DataManager.getBaseTongqueFloorInfoById(terrace.floor)?.passjifen));
	// The last floor keeps its number and its boxes. The flag alone stops a second request from
	// earning its reward again.
	if (Terrace.isLastChapter(terrace.floor)) terrace.iscross = 1;
	else {
		terrace.floor++;
		dealAnew(terrace);
	}
	return floorOf(account);
});

// ---- a strike

function struck(was: number, holds: number, floor: number): number {
	const { opens, cracks, opensCracked } = floor === 1 ? ODDS.atFirst : ODDS.above;
	const roll = luck.roll();
	// Above the first floor a closed box opens below 0.35, cracks from there to 0.75 and otherwise
	// stays closed. A cracked box opens below 0.8; any higher roll leaves it cracked, whichever
	// branch is taken.
	if (roll < (was === BOX_BROKEN ? opensCracked : opens)) return holds;
	return roll < opens + cracks ? BOX_BROKEN : was;
}

function meetGuards(account: Account, { share, reward }: (typeof GUARDS)["common"]): response4903 {
	const { terrace, role } = account;
	const own = teamOf(account);
	// One fighter more than the player has is asked for, since the filter below may take the lead
	// hero away.
	const { fighters } = rivalTeam(`terrace ${terrace.floor} ${share}`, role.roleinfo.level, own.fighters.length + 1);
	// Unlike a rival's team, guards have no player's own hero among them.
	const guards = { name: STRID.TONGQUETAI, fighters: fighters.filter(({ kind }) => !TankNames.isLeadByTankId(kind)) };
	const { report, won } = fight(own, matchedTo(own, guards, share + SHARE_PER_FLOOR * (terrace.floor - 1)));
	return { battleOrderTower: report, battleresult: Number(won), battlereward: won ? onFloor(reward, terrace) : "" };
}

/**
 * Tells what a box gives once its new state is known. Goods are only named here and granted by the
 * caller, but a shop offer is laid into the account at once. A key, or a box that did not open,
 * gives an empty answer.
 */
function findsIn(account: Account, boxtype: number): response4903 {
	if (isFight(boxtype)) return meetGuards(account, boxtype === BOX_BOSS ? GUARDS.mighty : GUARDS.common);
	if (boxtype === BOX_SHOP) return { shopreward: turnUpOffer(account) };
	if (boxtype === BOX_BESTGOODS) return { goodreward: bestOf(account.terrace) };
	return boxtype === BOX_GOODS ? { goodreward: onFloor(draw(GOODS, 1, luck.roll).join(""), account.terrace) } : {};
}

handle(MSG_ID_BRONZEPEACOCKTERRACE_OPENBOX, (account, { boxid = 0 }) => {
	const { terrace } = account;
	const box = terrace.boxtypes[boxid - 1];
	if (!box || !isClosed(box.boxtype)) return REFUSED;
	if (Terrace.hammersLeft(terrace) <= 0) return NOHAMMER;
	// A strike costs its hammer whether or not the box opens.
	terrace.hammerusenum++;
	// The box changes before any fight is fought, so guards who win are not met a second time:
	// their box is no longer closed.
	box.boxtype = struck(box.boxtype, terrace.holds[boxid - 1] ?? BOX_GOODS, terrace.floor);
	const finds = findsIn(account, box.boxtype);
	// At most one of the two rewards is present, and a lost fight gives an empty one.
	grant(account, finds.goodreward ?? finds.battlereward ?? "");
	return { ...finds, boxtype: box.boxtype, hammerusenum: terrace.hammerusenum, bestreward: bestrewardOf(terrace) };
});
