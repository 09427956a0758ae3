/** The territory contest. */
import { MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import type { response4103, robRecord, territoryInfo } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import {
	MSG_ID_EARTHFIGHT_FIGHT_PLAYER,
	MSG_ID_EARTHFIGHT_FIGHT_ROB,
	MSG_ID_EARTHFIGHT_FIGHTRECORD,
	MSG_ID_EARTHFIGHT_GETEARTHINFO,
	MSG_ID_EARTHFIGHT_GETRECORD,
	MSG_ID_EARTHFIGHT_INFO,
	MSG_ID_EARTHFIGHT_REFRESH,
	MSG_ID_EARTHFIGHT_REVREWARD,
	MSG_RESULT_EARTHFIGHT,
} from "#msg/territory";
import { type Account, complete, everyDay, fill, newId } from "../accounts";
import { clock, HOUR, MINUTE } from "../clock";
import { did } from "../deeds";
import { fight } from "../fights/fight";
import { rivalTeam, type Team, teamOf, teamOfRow, withWorth } from "../fights/teams";
import { grant, payIngots, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import {
	between,
	coinsOf,
	type Earnings,
	earningsOf,
	type Holding,
	harvest,
	type Land,
	newHolding,
	newLand,
	newRival,
	PLACES,
	rowOf,
	shareOf,
	weaknessOf,
} from "./territory-lands";

declare module "../accounts" {
	interface Account {
		territory: {
			/** By place. */
			lands: Land[];
			/** When a neighbour will come for the player's own. */
			robbedAt: number;
			/**
			 * Oldest first: losses are pushed at the end and claimed from the front. A report also
			 * holds the goods that wait for the player until he claims it.
			 */
			reports: Required<robRecord>[];
			fightsToday: number;
			freeRefreshesToday: number;
			/**
			 * A loss sets this as well as a win, and an attack is refused until restOf comes down
			 * to zero.
			 */
			restsUntil: number;
		};
	}
}

const FIGHTS_A_DAY = 5;
const REST = 2 * MINUTE;
const FREE_REFRESHES = 3;
const REFRESH_COST = 10;
/** What a robber gets of the earnings that were not claimed. */
const ROBBED = 0.3;
/** How long anybody keeps a territory before his neighbours come. */
const PEACE = [10 * HOUR, 20 * HOUR] as const;
const RIVAL_QUALITY = 4;
const FIRST_UNIFORM = 1;
/**
 * What a winner without a former territory is paid, so that the reply has its change fields all
 * the same.
 */
const NOTHING: Earnings = { coin: 0, goods: [] };

// An existing record is left alone. The zero in robbedAt does no harm, since landsOf looks at it
// only when one of the lands is the player's, and settle has set it by then.
complete((account) => {
	account.territory ??= { lands: [], robbedAt: 0, reports: [], fightsToday: 0, freeRefreshesToday: 0, restsUntil: 0 };
});
// Only the daily counts start again. The lands, the reports, the rest between fights and the hour
// of the next robbery carry over.
everyDay(({ territory, role }) => {
	territory.fightsToday = 0;
	territory.freeRefreshesToday = 0;
	role.roleinfo.territoryRefresh = 0;
});
// The second is the player's, the third and the last are his neighbours'.
fill((account) => {
	// Every place is put in at once, whatever the player's level: landsOf checks the level only of
	// places that are not in the list yet.
	const lands: Land[] = PLACES.map((id) => ({ id }));
	account.territory.lands = lands;
	for (const [i, land] of lands.entries()) {
		// The ages are 147 minutes for the player's land and 194 and 288 for the neighbours', all
		// well below the ten hours of PEACE, so nobody has to leave at once.
		const since = clock.now() - (100 + 47 * i) * MINUTE;
		if (i === 1) settle(account, land, since);
		if (i === 2 || i === 4)
			land.holding = newHolding(land, since, { ...newRival(land), name: i === 2 ? "Red Hare" : "Mei Lan" });
	}
});

/**
 * A holding without a rival is the player's. As a type guard it also tells the compiler that the
 * holding is there.
 */
const isOwn = (land: Land): land is Required<Land> => land.holding !== undefined && !land.holding.rival;

/**
 * An account has a single robbedAt, so the player can hold only one territory at a time; attack
 * clears the former one before it calls this. An earlier `since` moves the earnings and the
 * robbery back together.
 */
function settle({ territory }: Account, land: Land, since = clock.now()): void {
	land.holding = newHolding(land, since);
	territory.robbedAt = since + between(...PEACE);
}

function loseToRobber(account: Account, land: Required<Land>): void {
	const { robbedAt, reports } = account.territory;
	const rival = newRival(land);
	// Counted up to the robbery and not up to now, because it may be noticed days later. Earnings
	// of 1000 coins are split into about 300 for the robber and 700 that wait in the report.
	const earnings = earningsOf(land, land.holding, robbedAt);
	const [taken, left] = [shareOf(earnings, ROBBED), shareOf(earnings, 1 - ROBBED)];
	reports.push({
		id: newId(account),
		territoryid: land.id,
		owntime: String(robbedAt - land.holding.since),
		robname: rival.name,
		robcoin: taken.coin,
		robreward: rewardString(taken.goods),
		getcoin: left.coin,
		getreward: rewardString(left.goods),
	});
	// He, too, has not kept it for longer than anybody does.
	land.holding = newHolding(land, Math.max(robbedAt, clock.now() - PEACE[0]), rival);
}

/** The territories that are open to the player, as they are at this moment. */
function landsOf(account: Account): Land[] {
	// Time passes here: nothing happens to the lands until someone asks for them, so handlers must
	// come through this function before they rely on who holds what. It changes the account's own
	// array, and whoever gets that array shares it.
	const { lands, robbedAt } = account.territory;
	for (const place of PLACES.slice(lands.length)) {
		const land = newLand(place);
		// The places open in order, so the first one that asks for a higher level ends the search.
		if (int(rowOf(land).level) > account.role.roleinfo.level) break;
		lands.push(land);
	}
	const own = lands.find(isOwn);
	// Done before the neighbours' terms are checked. The robber's holding is at most ten hours
	// old, so the loop below can't remove him at once.
	if (own && robbedAt <= clock.now()) loseToRobber(account, own);
	// A neighbour leaves after twenty hours, and the place gets a new land. Places count from 1,
	// hence `i + 1`.
	for (const [i, { holding }] of lands.entries())
		if (holding?.rival && holding.since + PEACE[1] <= clock.now()) lands[i] = newLand(i + 1);
	return lands;
}

/** `index` counts from 1. */
const landAt = (account: Account, index: number): Land | undefined => landsOf(account)[index - 1];
const heldFor = ({ since }: Holding): string => String(clock.now() - since);

/**
 * Grants the earnings and returns the same amounts in the form the replies need.
 */
function pay(account: Account, { coin, goods }: Earnings): [coin: number, goods: string] {
	grant(account, coinsOf(coin) + rewardString(goods));
	return [coin, rewardString(goods)];
}

// ---- looking

function holderOf({ uid, role: { roleinfo } }: Account, land: Land): territoryInfo {
	// A rival's name doubles as his uid. A land that nobody holds still gets each field, with
	// empty or zero values.
	const { holding } = land;
	if (!holding) return { ownuid: "", ownname: "", owntime: "0", iscanreward: 0, ownquality: 0 };
	const { rival } = holding;
	return {
		ownuid: rival?.name ?? uid,
		ownname: rival?.name ?? roleinfo.rolename,
		owntime: heldFor(holding),
		iscanreward: earningsOf(land, holding).coin > 0 ? 1 : 0,
		ownquality: rival ? RIVAL_QUALITY : roleinfo.Quality,
	};
}

/**
 * The stored moment is passed through clock.soonest and written back before it is measured. One
 * that has passed gives 0, not a negative rest.
 */
function restOf({ territory }: Account): number {
	territory.restsUntil = clock.soonest(territory.restsUntil, REST);
	return Math.max(0, territory.restsUntil - clock.now());
}

handle(MSG_ID_EARTHFIGHT_INFO, (account, { serverid = "" }) => {
	const { fightsToday, freeRefreshesToday } = account.territory;
	// `robnum` counts the fights that are used up, but `refreshcount` the free refreshes that are
	// left: after two fights and one refresh both are 2.
	return {
		territoryinfo: landsOf(account).map((land, i) => ({
			id: String(i + 1),
			territoryid: land.id,
			cityindex: i + 1,
			ownserverid: serverid,
			...holderOf(account, land),
		})),
		robnum: fightsToday,
		robnumall: FIGHTS_A_DAY,
		robcdtime: restOf(account),
		refreshcount: FREE_REFRESHES - freeRefreshesToday,
		refreshcost: REFRESH_COST,
	};
});

handle(MSG_ID_EARTHFIGHT_GETEARTHINFO, (account, { territoryindex = 0 }) => {
	// A request without an index asks for place 0, which finds no land and is refused.
	const land = landAt(account, territoryindex);
	if (!land?.holding) return REFUSED;
	const { holding } = land;
	const { rival } = holding;
	const held = { territoryid: land.id, weakenrate: weaknessOf(holding) };
	if (rival) {
		const { name, level: otherlevel, fight: otherfight, sex: othersex } = rival;
		const looks = { othersex, otherquality: RIVAL_QUALITY, otherfashionid: FIRST_UNIFORM };
		const othertime = heldFor(holding);
		return { ownother: { ...held, ...looks, otheruid: name, othername: name, otherlevel, otherfight, othertime } };
	}
	const { coin: owncoin, goods } = earningsOf(land, holding);
	return { ownself: { ...held, owntime: heldFor(holding), owncoin, ownexp: 0, ownreward: rewardString(goods) } };
});

handle(MSG_ID_EARTHFIGHT_REFRESH, (account) => {
	const { territory, role } = account;
	// There must be a land to replace. This also refuses when no territory is open yet, since
	// `every` is true of an empty list.
	if (landsOf(account).every(isOwn)) return REFUSED;
	if (territory.freeRefreshesToday < FREE_REFRESHES) territory.freeRefreshesToday++;
	else {
		// The free refreshes go first; territoryRefresh counts only the paid ones. The daily limit
		// is checked before the payment, so a refusal costs no ingots.
		if (role.roleinfo.territoryRefresh >= int(DataManager.getBaseLimitAuditInfoById(1)?.manortime)) return REFUSED;
		if (!payIngots(account, REFRESH_COST)) return MSG_STATE_LOSE_INGOT;
		role.roleinfo.territoryRefresh++;
	}
	// The player's own land stays with its earnings. The others are replaced, and their neighbours
	// go with them.
	territory.lands = landsOf(account).map((land, i) => (isOwn(land) ? land : newLand(i + 1)));
	return {};
});

// ---- fighting

/** A winner gives his former territory up, with its earnings paid, and gets an hour's earnings of the new one. */
function attack(account: Account, land: Land, defenders: Team): response4103 | number {
	// Both callers have just been through landAt, so a robbery that was due has already happened
	// and `territory.lands` is up to date.
	const { territory } = account;
	if (territory.fightsToday >= FIGHTS_A_DAY) return MSG_RESULT_EARTHFIGHT.NO_FIGHTS_LEFT;
	if (restOf(account) > 0) return MSG_RESULT_EARTHFIGHT.TOO_EARLY;
	// Booked before the fight, so a defeat uses up one of the day's fights and starts the rest
	// too.
	territory.fightsToday++;
	territory.restsUntil = clock.now() + REST;
	did(account, "territoryFight");
	const { report: battleOrderTower, won } = fight(teamOf(account), defenders);
	if (!won) return { battleOrderTower };

	// The former land must be found, paid for and emptied before settle runs. Afterwards two lands
	// would be the player's, and isOwn would find whichever comes first.
	const former: Land | undefined = territory.lands.find(isOwn);
	const [changeCoin, changeReward] = pay(account, former?.holding ? harvest(former, former.holding) : NOTHING);
	delete former?.holding;
	settle(account, land);
	// Measured on a passing holding that is an hour old. The real one from settle begins now, so
	// this hour is not paid again when the player claims.
	const [occupyCoin, occupyReward] = pay(account, earningsOf(land, newHolding(land, clock.now() - HOUR)));
	return { battleOrderTower, changeCoin, changeReward, occupyCoin, occupyReward };
}

handle(MSG_ID_EARTHFIGHT_FIGHT_ROB, (account, { territoryindex = 0 }) => {
	const land = landAt(account, territoryindex);
	if (!land || land.holding) return REFUSED;
	const { territoryname, garrison, npcregrouped } = rowOf(land);
	return attack(account, land, withWorth(teamOfRow(territoryname, garrison), int(npcregrouped)));
});

handle(MSG_ID_EARTHFIGHT_FIGHT_PLAYER, (account, { territoryindex = 0 }) => {
	const land = landAt(account, territoryindex);
	// Kept from before the fight: a win puts a new holding on the land, and the robber's share
	// below is measured on the rival's old one.
	const holding = land?.holding;
	if (!land || !holding?.rival) return REFUSED;
	const { name, level, fight: worth } = holding.rival;
	// The weakness is a percentage taken off the rival's worth: 20000 with a weakness of 15
	// defends with 17000.
	const reply = attack(account, land, withWorth(rivalTeam(name, level), (worth * (100 - weaknessOf(holding))) / 100));
	// A number is a refusal. If the land is not the player's after the fight, he lost it and robs
	// nothing.
	if (typeof reply === "number" || !isOwn(land)) return reply;
	const [robCoin, robReward] = pay(account, shareOf(earningsOf(land, holding), ROBBED));
	return { ...reply, robCoin, robReward };
});

// ---- claiming

handle(MSG_ID_EARTHFIGHT_REVREWARD, (account, { territoryindex = 0 }) => {
	const land = landAt(account, territoryindex);
	if (!land || !isOwn(land) || earningsOf(land, land.holding).coin <= 0) return REFUSED;
	const [coin, rewardstr1] = pay(account, harvest(land, land.holding));
	return { rewardcoin: coinsOf(coin), rewardstr1 };
});

handle(MSG_ID_EARTHFIGHT_FIGHTRECORD, (account) => {
	// Called for its effect: a robbery that is due by now adds its report before the list is sent.
	landsOf(account);
	return { robrecord: account.territory.reports };
});

handle(MSG_ID_EARTHFIGHT_GETRECORD, (account) => {
	// The oldest report leaves the list as it is claimed, so its goods can be granted only once.
	const report = account.territory.reports.shift();
	if (!report) return REFUSED;
	grant(account, coinsOf(report.getcoin) + report.getreward);
	return {};
});
