/** Who has signed up for a day's battle: their places, the heroes that they lend, and their teams. */
import type { WarSlot } from "#cfg/messages.gen";
import { SITES } from "#model/battle/kinds";
import { HEROES_LENT, LINES, PLACES } from "#model/guild-war/kinds";
import type { Account } from "../accounts";
import { type Chance, draw, seeded } from "../chance";
import { type Fighter, type Team, teamOf, worthOf } from "../fights/teams";
import { type Person, personOf } from "../people";
import { activeMates, type Guild } from "./guild-record";

export type Place = readonly [line: number, place: number];

export interface Soldier {
	uid: string;
	place?: Place;
	/** Of a player: the heroes that he lends, as they were when he signed up. */
	lent?: Fighter[];
	/** Of a player: for each site the id of a hero of his own or of a loan, or "". */
	slots?: string[];
}

interface Loan {
	/** Sequence ids are not unique among players, so a loan has an id of its own. */
	id: string;
	owner: Person;
	hero: Fighter;
}

export const MOST_SOLDIERS = LINES * PLACES;
/** So many members may rent the same hero. */
export const RENTALS = 3;
/** Made-up mates leave so many places to players, and the front of every second line. */
const ROOM = 6;
const TURNOUT = 0.75;

const ALL_PLACES = Array.from({ length: MOST_SOLDIERS }, (_, at): Place => [at % LINES, Math.floor(at / LINES)]);

/** From the front to the back. */
export const freePlaces = (soldiers: readonly Soldier[]): Place[] =>
	ALL_PLACES.filter(([x, y]) => !soldiers.some(({ place }) => place?.[0] === x && place[1] === y));

function matePlace(soldiers: readonly Soldier[], chance: Chance): Place {
	const open = freePlaces(soldiers).filter(([x, y]) => y > 0 || x % 2 === 0);
	return draw(open.slice(0, LINES), 1, chance)[0] ?? freePlaces(soldiers)[0] ?? [0, 0];
}

/** Those whose time has come by `until`, of a sign-up that is open between two times. */
export function matesSignUp(
	guild: Guild,
	soldiers: Soldier[],
	limit: number,
	[opens, closes]: readonly [number, number],
	until: number,
): void {
	for (const { uid, joined } of activeMates(guild)) {
		if (soldiers.length >= MOST_SOLDIERS - ROOM) return;
		const chance = seeded(`war ${uid} ${opens}`);
		// Most come early.
		const time = Math.max(joined, opens + chance() ** 3 * (closes - opens));
		const comes = chance() < TURNOUT && time <= Math.min(until, closes) && !soldiers.some((one) => one.uid === uid);
		if (comes && (personOf(uid)?.fight ?? 0) >= limit) soldiers.push({ uid, place: matePlace(soldiers, chance) });
	}
}

/** A made-up mate lends his best. */
const bestOf = ({ team, leadKind }: Person): Fighter[] =>
	team()
		.fighters.filter(({ kind }) => kind !== leadKind)
		.sort((one, other) => worthOf(other.attributes) - worthOf(one.attributes))
		.slice(0, HEROES_LENT);

/** What the others lend to this member. */
export const loansFor = (uid: string, soldiers: readonly Soldier[]): Loan[] =>
	soldiers.flatMap((soldier) => {
		const owner = soldier.uid !== uid && personOf(soldier.uid);
		if (!owner) return [];
		return (soldier.lent ?? bestOf(owner)).map((hero, at) => ({ id: `${at}@${owner.uid}`, owner, hero }));
	});

export const rentersOf = (id: string, soldiers: readonly Soldier[]): Soldier[] =>
	soldiers.filter(({ slots }) => slots?.includes(id));

/** A player's six slots and the team that they make. A hero who is gone leaves his slot empty. */
export function lineUpOf(account: Account, soldiers: readonly Soldier[]): { slots: WarSlot[]; team: Team } {
	const ids = soldiers.find(({ uid }) => uid === account.uid)?.slots ?? [];
	const [team, loans] = [teamOf(account, ids), loansFor(account.uid, soldiers)];
	const slots = SITES.map((site): WarSlot => {
		const tankUUid = ids[site - 1] ?? "";
		const loan = loans.find(({ id }) => id === tankUUid);
		if (loan) team.fighters.push({ ...loan.hero, site });
		const hero = team.fighters.find((one) => one.site === site);
		return hero ? { tankOwnerUUid: loan?.owner.uid ?? account.uid, tankUUid, tankId: hero.kind } : {};
	});
	return { slots, team };
}
