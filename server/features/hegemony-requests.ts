/** What all the hegemony's handlers begin with, and the fields that several replies share. */
import type { Requests } from "#cfg/messages.gen";
import { SITES } from "#model/battle/kinds";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { FULL_MORALE, priceOf } from "#model/hegemony/kinds";
import { MSG_RESULT_HEGEMONY } from "#msg/hegemony";
import type { MsgId } from "#net/net";
import { type Account, FILLED } from "../accounts";
import { payIngots } from "../goods";
import { type Answer, handle, REFUSED } from "../handlers";
import type { Person } from "../people";
import { isOpenTo } from "../unlocks";
import { muster } from "./hegemony-finals";
import { contestPower, heroAt, lineupOf } from "./hegemony-morale";
import { BEGIN, type Entry, entriesOf, passed, type Season, seasonOf, signUp, stateOf } from "./hegemony-season";

interface Visitor {
	account: Account;
	season: Season;
	/** A value of `CONTEST_STATE`. */
	state: number;
	/** Absent: he has not signed up. */
	entry: Entry | undefined;
}
export type Contestant = Visitor & { entry: Entry };

/** What the filled account would have by the end of the heats. */
const FILLED_POINTS = 460;

/** For everybody who has the level. */
export function handleVisitor<Id extends MsgId>(
	id: Id,
	answer: (visitor: Visitor, request: Requests[Id]) => Answer<Id>,
): void {
	handle(id, (account, request) => {
		if (!isOpenTo(account, LEVELLIMIT_TYPE.KUAFUZHENGBA)) return MSG_RESULT_HEGEMONY.LEVEL_TOO_LOW;
		const season = seasonOf(account);
		let entry = entriesOf(season)[account.uid];
		if (account.uid === FILLED)
			entry ??= signUp(account, Math.ceil(FILLED_POINTS * passed(season, BEGIN.heats, BEGIN.finals)));
		return answer({ account, season, state: stateOf(season), entry }, request);
	});
}

/** For those who have signed up; others get the `refusal`. */
export function handleContestant<Id extends MsgId>(
	id: Id,
	answer: (contestant: Contestant, request: Requests[Id]) => Answer<Id>,
	refusal: number = REFUSED,
): void {
	handleVisitor(id, ({ entry, ...visitor }, request) => (entry ? answer({ ...visitor, entry }, request) : refusal));
}

/** `action`: a value of `ACTION`. */
export const pays = (account: Account, action: number): boolean => payIngots(account, priceOf(action));

/** The lineup as it is now. What the player is told here is what he takes into the finals. */
export function reviewLineup({ account, season, entry }: Contestant): { tankmorales: string; nowfight: string } {
	const power = contestPower(account, entry);
	muster(season, entry, power);
	const morales = lineupOf(account).map(({ id, tankdamping }) => `${id},${tankdamping};`);
	return { tankmorales: morales.join(""), nowfight: String(power) };
}

export const nameOfRival = ({ serverId, name }: Person) => ({ enemyserverid: serverId, enemyname: name });

/** What scouting tells of him. */
export function secretsOfRival({ team, level, quality, account }: Person, fight: number) {
	const { fighters } = team();
	const sites = SITES.map((site) => {
		const fighter = fighters.find((one) => one.site === site);
		const hero = account ? heroAt(account, site) : undefined;
		return fighter
			? [fighter.kind, fighter.breakLevel, hero?.tankLevel ?? level, hero?.tankdamping ?? FULL_MORALE]
			: [];
	});
	return { enemyfight: String(fight), enemylevel: level, enemyquality: quality, battlesite: sites.join(";") };
}
