/** What a player does in the hegemony's heats: he keeps his lineup in good spirits, and fights one rival after another. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { ACTION, CONTEST_STATE, FULL_MORALE, HEGEMONY_COIN, timesADay } from "#model/hegemony/kinds";
import {
	MSG_ID_CROSSSERVERHEGEMONY_BATTLEINFO,
	MSG_ID_CROSSSERVERHEGEMONY_CHALLENGERIVAL,
	MSG_ID_CROSSSERVERHEGEMONY_CHANGEHERO,
	MSG_ID_CROSSSERVERHEGEMONY_DETECTRIVAL,
	MSG_ID_CROSSSERVERHEGEMONY_DRINK,
	MSG_ID_CROSSSERVERHEGEMONY_INSPIRE,
	MSG_ID_CROSSSERVERHEGEMONY_REFRESHRIVAL,
	MSG_RESULT_HEGEMONY as RESULT,
} from "#msg/hegemony";
import { everyDay, withPlayer } from "../accounts";
import { draw } from "../chance";
import { fight } from "../fights/fight";
import { matchedTo, teamOf, withWorth } from "../fights/teams";
import { grant } from "../goods";
import { REFUSED } from "../handlers";
import { entrant, entrantNear, heatsRankOf, POINTS } from "./hegemony-field";
import { changeMorale, contestTeam, heroAt, lineupOf } from "./hegemony-morale";
import {
	type Contestant,
	handleContestant,
	nameOfRival,
	pays,
	reviewLineup,
	secretsOfRival,
} from "./hegemony-requests";
import { type Entry, entriesOf, type Rival, seasonOf } from "./hegemony-season";
import { canJoin, changeFormation } from "./lineup";

/**
 * Morale points that each hero in the lineup gains. `changeMorale` cuts off what would go above
 * full morale, so an inspiring at 5 below full brings only 5.
 */
const MORALE_OF = { banquet: 5, inspiring: 20 };
/**
 * A fight pays points, coins and a change of morale whichever way it ends. A win costs some morale
 * too, so a long row of fights weakens the lineup until a banquet or an inspiring.
 */
const WIN = { points: POINTS.win, coins: 10, morale: -1 };
const DEFEAT = { points: POINTS.defeat, coins: 5, morale: -2 };
/** A rival's fight value, as a share of the player's at full morale. */
const RIVAL = { least: 0.7, most: 1.05 };

// Only the two daily counts start again. Points, buffs and the present rival stay, since they
// belong to the season. Who has not signed up has no entry, and nothing is done for him.
everyDay((account) => {
	const entry = entriesOf(seasonOf(account))[account.uid];
	if (entry) Object.assign(entry, { fights: 0, banquets: 0 });
});

/**
 * Derived from the count of today's banquets, so the daily reset of `banquets` is enough to give
 * them all back.
 */
export const banquetsLeft = ({ banquets }: Entry): number => timesADay(ACTION.BANQUET) - banquets;
const challengesLeft = ({ fights }: Entry): number => timesADay(ACTION.CHALLENGE) - fights;

// ---- the lineup

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_DRINK, (contestant) => {
	const { account, state, entry } = contestant;
	if (state !== CONTEST_STATE.HEATS) return REFUSED;
	// The count is checked before `pays`, which takes the ingots: a request that is refused for
	// the count must cost nothing.
	if (banquetsLeft(entry) <= 0) return RESULT.NO_BANQUETS;
	if (!pays(account, ACTION.BANQUET)) return RESULT.NO_INGOTS;
	// Drawn from all buffs each time, whatever he has already, so the same id can stand in `buffs`
	// more than once.
	const buffid = int(draw(DataManager.getBaseServerBattleBuffInfoById.all(), 1, Math.random)[0]?.id);
	entry.banquets++;
	entry.buffs.push(buffid);
	changeMorale(account, MORALE_OF.banquet);
	// `reviewLineup` comes after the changes to buffs and morale, because it works out the new
	// fight value from both and stores it for the finals.
	return { banquetcount: banquetsLeft(entry), buffid, buffstr: entry.buffs.join(","), ...reviewLineup(contestant) };
});

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_INSPIRE, (contestant) => {
	const { account, state } = contestant;
	if (state !== CONTEST_STATE.HEATS) return REFUSED;
	// One hero below full morale is enough to go on. An empty lineup passes `every` as well, so
	// nobody pays for inspiring no one.
	if (lineupOf(account).every(({ tankdamping }) => tankdamping >= FULL_MORALE)) return RESULT.MORALE_FULL;
	if (!pays(account, ACTION.INSPIRE)) return RESULT.NO_INGOTS;
	changeMorale(account, MORALE_OF.inspiring);
	return reviewLineup(contestant);
});

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_CHANGEHERO, (contestant, { tankSeqId = "", site = 0 }) => {
	const { account } = contestant;
	// The hero has to be in the list that the model gives for this very player; `withPlayer` runs
	// the model's function for his account.
	if (!withPlayer(account, CrossServerHegemonyManager.getUnsiteHeroList).some(({ id }) => id === tankSeqId))
		return REFUSED;
	// The id of the hero now at that place goes along, or "" for an empty place, so that the check
	// knows who would make way.
	if (!canJoin(account, tankSeqId, heroAt(account, site)?.id ?? "")) return RESULT.KIND_IN_LINEUP;
	// A refused change must not reach `reviewLineup`. The stage of the contest is not asked here:
	// after a change during the finals, `muster` leaves the power of rounds that have begun as it
	// was.
	return changeFormation(account, { tankSeqId, site }) === REFUSED ? REFUSED : reviewLineup(contestant);
});

// ---- the rival

const scouted = ({ season }: Contestant, { number, worth }: Rival) => ({
	isview: 1,
	enemyrank: heatsRankOf(season, number),
	...secretsOfRival(entrant(number), worth),
});

/**
 * The rival's part of a reply. Without a rival it is only `isrefresh: 0`; his name is given at
 * once, but his rank, fight value and lineup only when he has been scouted.
 */
function matchOf(contestant: Contestant) {
	const { rival } = contestant.entry;
	if (!rival) return { isrefresh: 0 };
	const known = rival.isScouted ? scouted(contestant, rival) : { isview: 0 };
	return { isrefresh: 1, ...nameOfRival(entrant(rival.number)), ...known };
}

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_BATTLEINFO, (contestant) => ({
	...matchOf(contestant),
	battlecount: challengesLeft(contestant.entry),
}));

/** The code with which he is refused anything about a rival now; 0 if he may go on. */
function hindrance({ state, entry }: Contestant): number {
	if (state !== CONTEST_STATE.HEATS) return RESULT.NOT_FIGHTING_TIME;
	// The handlers test this as a truth value, so the codes for a refusal must differ from 0.
	return challengesLeft(entry) > 0 ? 0 : RESULT.NO_CHALLENGES;
}

/**
 * Picks an entrant of about the player's own strength, and sets his worth apart from that choice.
 * With a fight value of 1000 the worth lies between 700 and 1050, so most rivals are somewhat
 * weaker than the player.
 */
function drawRival({ account, entry }: Contestant): Rival {
	const own = account.role.roleinfo.fight;
	let number: number;
	// Draws again until the number differs from the present rival's, so a paid refresh brings
	// somebody new. The luck spreads over 90 numbers, so another one turns up. Without a rival the
	// first draw stands.
	do number = entrantNear(own, Math.random());
	while (number === entry.rival?.number);
	return {
		number,
		worth: Math.round(own * (RIVAL.least + Math.random() * (RIVAL.most - RIVAL.least))),
		isScouted: false,
	};
}

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_REFRESHRIVAL, (contestant) => {
	const { account, entry } = contestant;
	if (hindrance(contestant)) return hindrance(contestant);
	// Only replacing a rival costs ingots. The first one is free, and so is the next after each
	// fight, because a challenge sets `rival` to null.
	if (entry.rival && !pays(account, ACTION.REFRESH)) return RESULT.NO_INGOTS;
	entry.rival = drawRival(contestant);
	return matchOf(contestant);
});

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_DETECTRIVAL, (contestant) => {
	const { rival } = contestant.entry;
	// The code of the hindrance goes first; `REFUSED` is left for a contestant who could fight but
	// has no rival yet.
	if (hindrance(contestant) || !rival) return hindrance(contestant) || REFUSED;
	// Scouting is paid once for each rival. Asking again returns the same facts for nothing.
	if (!rival.isScouted && !pays(contestant.account, ACTION.SCOUT)) return RESULT.NO_INGOTS;
	rival.isScouted = true;
	return scouted(contestant, rival);
});

handleContestant(MSG_ID_CROSSSERVERHEGEMONY_CHALLENGERIVAL, (contestant) => {
	const { account, entry } = contestant;
	const { rival } = entry;
	if (hindrance(contestant) || !rival) return hindrance(contestant) || REFUSED;
	// The team before morale and buffs. The foe is fitted to this one, so what morale and buffs do
	// to the player's side does not change the foe along with it.
	const plain = teamOf(account);
	const foe = withWorth(matchedTo(plain, entrant(rival.number).team()), rival.worth);
	const { report, won } = fight(contestTeam(account, entry, plain), foe);
	const { points, coins, morale } = won ? WIN : DEFEAT;
	const battlereward = `${ITEM_TYPE.ITEM},${HEGEMONY_COIN},${coins};`;
	// Defeats use up a challenge too. Clearing the rival means he cannot be fought twice, and that
	// the next draw is free.
	entry.fights++;
	entry.points += points;
	entry.rival = null;
	// Changed only after the fight, so the loss counts from the next one on. `reviewLineup` below
	// then reports the lowered morale.
	changeMorale(account, morale);
	grant(account, battlereward);
	return {
		battleresult: report.result,
		battleOrderTower: report,
		battlereward,
		isrefresh: 0,
		...reviewLineup(contestant),
	};
});
