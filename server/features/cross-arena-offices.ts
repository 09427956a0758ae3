/**
 * Who holds which official post, and what time does to a holder: it pays his salary and brings challengers. Nothing runs
 * between requests, so whoever looks at a camp settles it first.
 */
import type { DefenceLogEntry } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { bottomPost, gradeOf } from "#model/cross-arena/posts";
import { isOfficeHour, nextPayday, salaryOf, salaryRewards } from "#model/cross-arena/salary";
import { DataManager } from "#model/data-manager";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { type Account, complete, everyDay, shared } from "../accounts";
import { seeded } from "../chance";
import { clock, DAY, dayOf, HOUR, MINUTE, startOfDay, WEEK, weekOf } from "../clock";
import { madeUpAnywhere, numberAtFight, type Person, personOf } from "../people";
import { SERVERS } from "../servers";
import { sendUnclaimed } from "./rewards";

interface Office {
	/** His camp was drawn by lot. */
	isByLot: boolean;
	/** Since when he has his post, the bottom one too. */
	holdtime: number;
	/** Until when his salary and his defences are reckoned. */
	settledAt: number;
	/** Of today. */
	dares: number;
	/** Of this week, like the rewards that are claimed. */
	exploits: number;
	claimed: number[];
	/** Until when no defence weakens him. */
	freeWeakenTime: number;
	log: DefenceLogEntry[];
}

declare module "../accounts" {
	interface Account {
		office: Office;
	}
}

export interface Seat {
	uid: string;
	freeDared: number;
	weakenValue: number;
}

const NEW_HOLDERS_PEACE = 30 * MINUTE;
/** In percent. */
const WEAKENING = { perDefence: 3, most: 60 };
/** Within each of these hours of a day one made-up player comes, with a share of the holder's unweakened power. */
const CHALLENGERS = { hours: [9, 13, 17, 21], weakest: 0.5, strongest: 0.75, among: 60 };
const LOG_LENGTH = 30;

complete((account) => {
	account.office ??= {
		isByLot: false,
		holdtime: 0,
		settledAt: clock.now(),
		dares: 0,
		exploits: 0,
		claimed: [],
		freeWeakenTime: 0,
		log: [],
	};
});
everyDay(({ office }) => {
	office.dares = 0;
});

export const campOf = ({ role }: Account): number => role.roleinfo.officerCamp;

/** By post. A post without a seat is its robot's; the bottom post never has one. */
export const seatsOf = (camp: number): Record<number, Seat> => shared(`posts of camp ${camp}`, () => ({}));

export function postHeldBy(account: Account): number {
	const [gradeId] = Object.entries(seatsOf(campOf(account))).find(([, { uid }]) => uid === account.uid) ?? [];
	return gradeId ? Number(gradeId) : bottomPost(campOf(account));
}

export function join(account: Account, camp: number, isByLot = false): void {
	account.role.roleinfo.officerCamp = camp;
	Object.assign(account.office, { isByLot, holdtime: clock.now(), settledAt: clock.now() });
}

/** The winner takes a post, and its holder gets the winner's old one. A robot only ever holds its own. */
export function takePost(winner: Person, camp: number, gradeId: number, time = clock.now()): void {
	const seats = seatsOf(camp);
	const former = winner.account ? postHeldBy(winner.account) : bottomPost(camp);
	const loser = personOf(seats[gradeId]?.uid ?? "");
	const seat = (person: Person | null, post: number): void => {
		if (person && post !== bottomPost(camp))
			seats[post] = { uid: person.uid, freeDared: time + NEW_HOLDERS_PEACE, weakenValue: 0 };
		else delete seats[post];
		if (person?.account) person.account.office.holdtime = time;
	};
	seat(winner, gradeId);
	seat(loser, former);
	if (loser?.account) note(loser.account, winner, time, former);
}

/** A holder has kept his post. */
export function defended(seat: Seat, attacker: Person, time = clock.now()): void {
	const account = personOf(seat.uid)?.account;
	if (time >= (account?.office.freeWeakenTime ?? 0))
		seat.weakenValue = Math.min(WEAKENING.most, seat.weakenValue + WEAKENING.perDefence);
	if (account) note(account, attacker, time);
}

/** `leftWith`: the post of a holder who has lost. */
function note({ office }: Account, { name, serverId }: Person, time: number, leftWith = 0): void {
	const exInfo = [name, Number(leftWith > 0), leftWith, serverId].join();
	office.log = [...office.log, { date: clock.moment(time), exInfo }].slice(-LOG_LENGTH);
}

// ---- what time does

const mondayOf = (week: number): number => startOfDay(week * (WEEK / DAY));

function payWithinWeek({ office }: Account, grade: number, until: number): void {
	const after = (time: number): number => nextPayday(grade, office.holdtime, time);
	for (let time = after(office.settledAt); time <= until; time = after(time))
		if (isOfficeHour(time)) office.exploits += salaryOf(grade, office.isByLot);
	office.settledAt = until;
}

function payUntil(account: Account, until: number): void {
	const { office } = account;
	const grade = gradeOf(postHeldBy(account));
	for (let week = weekOf(office.settledAt); week < weekOf(until); week++) {
		payWithinWeek(account, grade, mondayOf(week + 1));
		const earned = salaryRewards({ allExploits: office.exploits, officerSalaryWeekStr: office.claimed.join() });
		const left = earned.flatMap(({ state, reward }) => (state === CELL_BTN_STATE.REACHED ? reward : []));
		sendUnclaimed(account, "Salary of your post", left, office.settledAt);
		Object.assign(office, { exploits: 0, claimed: [] });
	}
	payWithinWeek(account, grade, until);
}

/** About as strong as the post's robot, and without a post of his own. */
function challengerFor(camp: number, gradeId: number, pick: number): Person {
	const peer = numberAtFight(int(DataManager.getBaseOfficerInfoById(gradeId)?.fighting)) * SERVERS.length;
	const seated = Object.values(seatsOf(camp)).map(({ uid }) => uid);
	let n = peer + Math.floor(pick * CHALLENGERS.among);
	while (seated.includes(madeUpAnywhere(n).uid)) n++;
	return madeUpAnywhere(n);
}

function defendUntil(account: Account, until: number): void {
	const [camp, gradeId, from] = [campOf(account), postHeldBy(account), account.office.settledAt];
	const seat = seatsOf(camp)[gradeId];
	if (!seat) return;
	const { hours, weakest, strongest } = CHALLENGERS;
	for (let day = dayOf(from); day <= dayOf(until); day++)
		for (const hour of hours) {
			const chance = seeded(`${account.uid} ${day} ${hour}`);
			const time = startOfDay(day) + Math.floor((hour + chance()) * HOUR);
			if (time <= from || time > until || time < seat.freeDared) continue;
			const attacker = challengerFor(camp, gradeId, chance());
			if (weakest + chance() * (strongest - weakest) > 1 - seat.weakenValue / 100) {
				payUntil(account, time);
				return takePost(attacker, camp, gradeId, time);
			}
			defended(seat, attacker, time);
		}
}

function settleAlone(account: Account): void {
	const now = clock.now();
	defendUntil(account, now);
	payUntil(account, now);
}

/** Brings a player, and all who hold a post in his camp, up to this moment. */
export function settle(account: Account): void {
	const holders = Object.values(seatsOf(campOf(account))).flatMap(({ uid }) => personOf(uid)?.account ?? []);
	for (const one of new Set([account, ...holders])) settleAlone(one);
}

everyDay((account) => {
	if (campOf(account)) settleAlone(account);
});
