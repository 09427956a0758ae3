/** The horse race: races and bets, finding horses, the stable, and the gifts for recharges. */
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { type Horse, HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { FIND_TYPE, PLACES, POINTS, RACE_PHASE, WHIP } from "#model/horse-race/record";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import {
	MSG_ID_HORSERACE_CHOOSEHORSE,
	MSG_ID_HORSERACE_FINDHORSE,
	MSG_ID_HORSERACE_INFO,
	MSG_ID_HORSERACE_STARTRACE,
	MSG_ID_HORSERACE_TOTALPAY,
	MSG_ID_HORSERACE_UPSTABLE,
	MSG_RESULT_HORSERACE,
} from "#msg/horse-race";
import { type Account, fill } from "../accounts";
import { draw, luck, weighted } from "../chance";
import { timesOf } from "../festival-days";
import { grant, heldItems, payIngots, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { madeUpAnywhere, numberAtLevel } from "../people";
import { listed } from "../tallies";
import {
	isRewardDay,
	paymentsOf,
	type RaceState,
	racesOf,
	racing,
	stableOf,
	tiersOf,
	visiting,
} from "./horse-race-state";

/**
 * Runs the player's side of the horse race: he is shown his state, gets rivals, races and bets,
 * finds horses, trains the stable and claims gifts for recharges. Each handler first asks visiting
 * or racing for the state, and a number in its place is a refusal code that goes straight back.
 * Only the info handler uses visiting, so it alone still answers on the reward day. The others
 * check, take the price, and then roll, grant and change the shared RaceState.
 */
const { LACKITEM, DIAMONDNOTENOUGH, NOTIMES, HAVEREWARD } = MSG_RESULT_HORSERACE;

export const HAY = 72400;
export const FREE_HORSES = "4,70281,1;4,70282,1;4,70283,1;4,70284,1;";

/** What the places give, the winner's first. Every race gives a whip too, so that nobody runs out of horses. */
const PRIZES = [
	{ points: 100, hay: 5 },
	{ points: 70, hay: 4 },
	{ points: 50, hay: 3 },
	{ points: 30, hay: 2 },
] as const;
/** Between a purple horse's form and an orange one's. */
const RIVAL_FORM = 110;
/** A form of 100 runs it in 36 seconds. */
const COURSE = 3600;
/** Rivals are among so many people who are about as far as the player. */
const NEIGHBOURS = 60;

const RED = 6;
/** How often a horse of a quality is found. */
const FINDS: Record<string, number> = { 4: 72, 5: 24, [RED]: 4 };
/**
 * One find for ingots brings this many horses, the last of them red.
 */
const HERD = 10;
/** What a training may add, in ten-thousandths. */
const GAINS = [200, 250, 300, 400, 500];

const items = (id: number | string, count = 1): string => `${ITEM_TYPE.ITEM},${id},${count};`;

/**
 * Races are counted per day, while finds are counted over the whole run. A VIP level without a
 * limit in the table allows no race.
 */
const racesLeft = ({ role }: Account, { today }: RaceState): number =>
	(VIPLimitManager.getVIPLimitValue(role.roleinfo.vipLevel, VIPLIMIT_TYPE.HORSERACE_RACECOUNT) ?? 0) - today.races;
const findsLeft = ({ role }: Account, { finds }: RaceState): number =>
	HorseRaceManager.findsAllowed(role.roleinfo.vipLevel) - finds;

fill((account) => grant(account, `${items(WHIP, 6)}${items(HAY, 10)}${items(70278, 2)}${items(70286, 3)}34,0,1860;`));

handle(MSG_ID_HORSERACE_INFO, (account) => {
	const state = visiting(account);
	if (typeof state === "number") return state;
	const { run } = state;
	const getsHorses = !state.hasFreeHorses && !isRewardDay(run);
	if (getsHorses) grant(account, FREE_HORSES);
	// Set on the reward day too, although no horses are given then. The reply says 0 only when
	// this very request brought the horses.
	state.hasFreeHorses = true;
	return {
		...timesOf(racesOf(run)),
		...stableOf(state),
		...paymentsOf(account, state),
		horsepoint: state.points,
		horseleftnum: findsLeft(account, state),
		raceleftnum: racesLeft(account, state),
		enemystr: state.rivals,
		isfreehorse: getsHorses ? 0 : 1,
		rewardstarttime: String(racesOf(run).end),
		rewardendtime: timesOf(run).endtime,
		state: isRewardDay(run) ? RACE_PHASE.REWARD : RACE_PHASE.ACTIVITY,
	};
});

// ---- races

/** The horse, if the player has it and may race; else the code that says why not. */
function starter(account: Account, state: RaceState, horseId: number): Horse | number {
	const horse = HorseRaceManager.getMyStableList(stableOf(state)).find(({ horseid }) => same(horseid, horseId));
	// This is checked before the horse, so a player without races left gets NOTIMES whatever horse
	// he names.
	if (racesLeft(account, state) < 1) return NOTIMES;
	return horse && heldItems(account, horseId) > 0 ? horse : REFUSED;
}

handle(MSG_ID_HORSERACE_CHOOSEHORSE, (account, { horseid = 0 }) => {
	const state = racing(account);
	if (typeof state === "number") return state;
	const horse = starter(account, state, horseid);
	if (typeof horse === "number") return horse;
	const first = numberAtLevel(account.role.roleinfo.level);
	const near = Array.from({ length: NEIGHBOURS }, (_, n) => first + n);
	const rivals = draw(near, PLACES.length - 1, luck.roll).map(madeUpAnywhere);
	// Kept so that the info handler can show the same rivals again until the race clears them.
	// Their names and quality have no part in the result, which is rolled from RIVAL_FORM.
	state.rivals = listed(rivals.map(({ serverId, name, leadKind, quality }) => [serverId, name, leadKind, quality]));
	return { enemystr: state.rivals };
});

/**
 * The weights add up to 1, so a horse with 100 in all three has a form of 100.
 */
const formOf = ({ allSpeed, allEnergy, allLuck }: Horse): number => allSpeed * 0.45 + allEnergy * 0.35 + allLuck * 0.2;
/**
 * Luck moves the form by up to a quarter either way: a form of 100 runs at 75 to 125, which takes
 * 48 to 28.8 seconds.
 */
const onTheDay = (form: number): number => form * (0.75 + luck.roll() * 0.5);

handle(MSG_ID_HORSERACE_STARTRACE, (account, { horseid = 0, choosestr }) => {
	const state = racing(account);
	if (typeof state === "number") return state;
	const horse = starter(account, state, horseid);
	if (typeof horse === "number") return horse;
	// Going through PLACES instead of the request drops unknown places and counts a place named
	// twice as one bet.
	const bets: number[] = PLACES.filter((place) => entries(choosestr, ",").includes(String(place)));
	const stake = `${ITEM_TYPE.YUANBAO},0,${HorseRaceManager.betPrice(bets)};`;
	// The horse is used up by the race. It is paid together with the stake in one spend, before
	// anything is rolled.
	if (!spend(account, items(horseid) + stake)) return DIAMONDNOTENOUGH;

	const pace = onTheDay(formOf(horse));
	// One roll for each rival. The number of faster ones is the index into PRIZES, and the
	// player's place is one more; a tie goes to the player.
	const ahead = PLACES.slice(1).filter(() => onTheDay(RIVAL_FORM) > pace).length;
	const { points, hay } = PRIZES[ahead] ?? PRIZES[0];
	// Read before the grant below, so the factor comes from the points held before this race.
	const tenths = int(HorseRaceManager.getRankInfoByScore(state.points)?.basepoint ?? 10);
	const isdouble = bets.includes(ahead + 1) ? POINTS.DOUBLED : POINTS.PLAIN;
	// The factor is in tenths and allPoint in hundredths, hence the 1000. Second place with an
	// allPoint of 120 and a factor of 15 earns 70 * 120 * 15 / 1000 = 126, before the factor for
	// the bet.
	const earned = Math.round((points * horse.allPoint * tenths) / 1000) * isdouble;
	const racereward = `${ITEM_TYPE.HORSERACEPOINT},0,${earned};${items(WHIP)}${items(HAY, hay)}`;
	// The points are not added here: the keeper of HORSERACEPOINT adds them to the state when they
	// are granted. The reply must therefore read state.points afterwards.
	grant(account, racereward);
	state.today.races++;
	state.rivals = "";
	return {
		racerank: ahead + 1,
		racetime: (COURSE / pace).toFixed(2),
		racereward,
		isdouble,
		raceleftnum: racesLeft(account, state),
		horsepoint: state.points,
	};
});

// ---- horses

function findHorse(leastQuality = 0): string {
	const horses = DataManager.getBaseRaceStableInfoById.all().filter(({ quality }) => int(quality) >= leastQuality);
	// The weight belongs to each row, so more rows of a quality make that quality more frequent. A
	// quality that FINDS does not list weighs nothing.
	return items(weighted(horses, ({ quality }) => FINDS[quality] ?? 0)?.horseid ?? 0);
}

/** Pays for a find and says what it brings, or refuses with a code. */
function find(account: Account, state: RaceState, type: number | undefined): string | number {
	// A find for a whip is neither limited nor counted; only those for ingots use up state.finds.
	if (type === FIND_TYPE.WHIP) return spend(account, items(WHIP)) ? findHorse() : LACKITEM;
	if (type !== FIND_TYPE.INGOTS) return REFUSED;
	if (findsLeft(account, state) < 1) return NOTIMES;
	// The price depends on the finds already made, so the count goes up only after the payment.
	if (!payIngots(account, HorseRaceManager.findPrice(state.finds))) return DIAMONDNOTENOUGH;
	state.finds++;
	return Array.from({ length: HERD }, (_, at) => findHorse(at === HERD - 1 ? RED : 0)).join("");
}

handle(MSG_ID_HORSERACE_FINDHORSE, (account, { horsetype }) => {
	const state = racing(account);
	if (typeof state === "number") return state;
	const horsereward = find(account, state, horsetype);
	if (typeof horsereward === "number") return horsereward;
	grant(account, horsereward);
	return { horsereward, horseleftnum: findsLeft(account, state) };
});

handle(MSG_ID_HORSERACE_UPSTABLE, (account, { upgradetype = 0 }) => {
	const state = racing(account);
	if (typeof state === "number") return state;
	// Types count from 1 and the stable's rows from 0. Type 0 or one beyond the last row finds no
	// bonus and is refused before anything is spent.
	const [row, bonus] = [DataManager.getBaseRaceUpStableInfoById(upgradetype), state.stable[upgradetype - 1]];
	if (!row || !bonus) return REFUSED;
	if (!spend(account, row.cost)) return LACKITEM;
	// Chance picks which of the four values grows: a roll of 0.6 gives 2, which is luck. The row
	// is changed in place, so the state holds the gain at once.
	const value = Math.floor(luck.roll() * bonus.length);
	const [gain = 0] = draw(GAINS, 1, luck.roll);
	bonus[value] = (bonus[value] ?? 0) + gain;
	return stableOf(state);
});

// ---- recharges

handle(MSG_ID_HORSERACE_TOTALPAY, (account, { totalpay }) => {
	const state = racing(account);
	if (typeof state === "number") return state;
	// The client only names an amount. Whether that tier is reached or already claimed comes from
	// the ledger and the state.
	const tier = tiersOf(account, state).find(({ money }) => same(money, totalpay));
	if (tier?.buttonType === CELL_BTN_STATE.COMPLETED) return HAVEREWARD;
	if (tier?.buttonType !== CELL_BTN_STATE.REACHED) return REFUSED;
	// This marks the tier as claimed, so a second request for it gets HAVEREWARD.
	state.tiers.push(int(tier.money));
	grant(account, tier.reward);
	return { totalreward: state.tiers.join() };
});
