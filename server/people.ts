/**
 * Everybody whom a player can meet: other accounts, and made-up people. Each server has an endless row of those, the
 * strongest first. They follow from their number alone, so nothing of them is kept.
 */
import { type Account, shared } from "./accounts";
import { seeded } from "./chance";
import { clock } from "./clock";
import { rivalLead, rivalTeam, type Team, teamOf, withWorth } from "./fights/teams";
import { NAMES, NEIGHBOURS, nameNumber } from "./neighbours";
import { folded, fromPlayer, fromPlayers, playerOf } from "./registry";
import { HOME, SERVERS, serverNameOf } from "./servers";

export interface Person {
	uid: string;
	name: string;
	serverId: string;
	serverName: string;
	level: number;
	vipLevel: number;
	/** The fight value. */
	fight: number;
	/** These four make the portrait. */
	sex: number;
	quality: number;
	fashionEquipId: number;
	leadKind: number;
	/** Made when it is asked for: lists need none. */
	team(): Team;
	/** A made-up person's number on his server, from 1; 0 for a player. */
	n: number;
	/** null for a made-up person. */
	account: Account | null;
}

// ---- made-up people

const TOP_LEVEL = 90;
/** The person of this number has this level; those behind him sink ever more slowly towards level 1. */
const FAR = { n: 3_000, level: 12 };
/** Below 1: the best stand far apart, the crowd close together. */
const BEND = 0.5;
/** Level and fight value of a player who keeps up with the road, as `npm run road` tells them. */
const PACE = [
	[0, 400],
	[12, 9_000],
	[20, 25_000],
	[30, 50_000],
	[50, 110_000],
	[70, 195_000],
	[TOP_LEVEL, 300_000],
] as const;
const LEVELS_PER_VIP = 9;

/** With its fraction, so that no two are equally strong. */
function levelOf(n: number): number {
	if (n > FAR.n) return 1 + ((FAR.level - 1) * FAR.n) / n;
	return TOP_LEVEL - (TOP_LEVEL - FAR.level) * ((n - 1) / (FAR.n - 1)) ** BEND;
}

/** The fight value that is usual at a level. */
export function usualFight(level: number): number {
	const next = PACE.findIndex(([reached], at) => at > 0 && reached >= level);
	const [[fromLevel, from], [toLevel, to]] = [PACE.at(next < 0 ? -2 : next - 1) ?? PACE[0], PACE.at(next) ?? PACE[0]];
	return Math.round(from * (to / from) ** ((level - fromLevel) / (toLevel - fromLevel)));
}

function nameOf(n: number, serverId: string): string {
	const server = SERVERS.findIndex(({ id }) => id === serverId);
	return (serverId === HOME && NEIGHBOURS[n - 1]) || nameNumber((n - 1) * SERVERS.length + server);
}

const UID = /^npc(\d)-([1-9]\d{0,8})$/;

/** `n` counts from 1: the larger, the weaker. */
export function madeUp(n: number, serverId = HOME): Person {
	const name = nameOf(n, serverId);
	const level = Math.round(levelOf(n));
	// The same number on another server stands a step behind.
	const fight = usualFight(levelOf(n + (Number(serverId) - 1) / SERVERS.length));
	const { kind, sex, quality, uniform } = rivalLead(name, level);
	return {
		uid: `npc${serverId}-${n}`,
		name,
		serverId,
		serverName: serverNameOf(serverId),
		level,
		vipLevel: Math.round((seeded(`vip ${name}`)() * level) / LEVELS_PER_VIP),
		fight,
		sex,
		quality,
		fashionEquipId: uniform,
		leadKind: kind,
		team: () => withWorth(rivalTeam(name, level), fight),
		n,
		account: null,
	};
}

/** One row of the people of all servers, the strongest first. */
export const madeUpAnywhere = (n: number): Person =>
	madeUp(Math.ceil(n / SERVERS.length), SERVERS[(n - 1) % SERVERS.length]?.id);

const LAST_SOUGHT = 100_000;

function firstWho(holds: (level: number) => boolean): number {
	let [low, high] = [1, LAST_SOUGHT];
	while (low < high) {
		const middle = Math.floor((low + high) / 2);
		if (holds(levelOf(middle))) high = middle;
		else low = middle + 1;
	}
	return low;
}

/** The number of the first made-up person who has no more than this. */
export const numberAtLevel = (level: number): number => firstWho((own) => Math.round(own) <= level);
export const numberAtFight = (fight: number): number => firstWho((own) => usualFight(own) <= fight);

let numbers: Map<string, number> | undefined;

/** Among the first thousands of this server, however the name is capitalised. */
export function madeUpNamed(name: string): Person | null {
	numbers ??= new Map(
		Array.from({ length: NAMES / SERVERS.length }, (_, at) => [folded(nameOf(at + 1, HOME)), at + 1]),
	);
	const n = numbers.get(folded(name));
	return n ? madeUp(n) : null;
}

// ---- players and made-up people alike

export function asPerson(account: Account): Person {
	const { roleinfo, roletank } = account.role;
	const { rolename, level, vipLevel, fight, Sex, Quality, fashionEquipId, tankSeqid } = roleinfo;
	const serverId = playerOf(account.uid)?.serverId || HOME;
	return {
		uid: account.uid,
		name: rolename,
		serverId,
		serverName: serverNameOf(serverId),
		level,
		vipLevel,
		fight,
		sex: Sex,
		quality: Quality,
		fashionEquipId,
		leadKind: roletank.find(({ id }) => id === tankSeqid)?.tankID ?? 0,
		team: () => teamOf(account),
		n: 0,
		account,
	};
}

export const isMadeUp = (uid: string): boolean => UID.test(uid);

/** null: there is nobody of this uid. */
export function personOf(uid: string): Person | null {
	const [, serverId = "", n] = UID.exec(uid) ?? [];
	if (serverNameOf(serverId)) return madeUp(Number(n), serverId);
	return fromPlayer(uid, asPerson);
}

export function personNamed(name: string): Person | null {
	const isMeant = ({ role }: Account): boolean => folded(role.roleinfo.rolename) === folded(name);
	const [uid] = fromPlayers((account) => (isMeant(account) ? account.uid : null));
	return uid ? personOf(uid) : madeUpNamed(name);
}

/** Whoever wants to change a player's account asks for it by his uid: a ranking only looks. */
export interface Ranked extends Omit<Person, "account"> {
	/** From 1. */
	rank: number;
	score: number;
}

interface Rivals {
	/** How many made-up people take part. */
	count?: number;
	/** The one of each number from 1 on; without it, the strongest of this server. */
	who?: (n: number) => Person;
}

/** The places `from` to `to` among all players and some made-up people. Who has no score has no place; a tie goes to a player. */
export function ranking(
	scoreOf: (person: Person) => number,
	from = 1,
	to = Number.POSITIVE_INFINITY,
	{ count = 100, who = madeUp }: Rivals = {},
): Ranked[] {
	const scored = (person: Person) => ({ ...person, score: scoreOf(person) });
	const rivals = Array.from({ length: count }, (_, at) => scored(who(at + 1)));
	return [...fromPlayers((account) => scored(asPerson(account))), ...rivals]
		.filter(({ score }) => score > 0)
		.sort((one, other) => other.score - one.score)
		.map((person, at) => ({ ...person, rank: at + 1 }))
		.slice(Math.max(0, from - 1), to);
}

/**
 * A player's place of last night, 0 for none, as his morning pays it. Mornings come to one player after the other and clear the
 * scores away: so the first of a day ranks all of them.
 */
export function placeLastNight({ uid }: Account, contest: string, rank: () => Ranked[]): number {
	const known = shared("places of last night", () => ({
		day: "",
		places: {} as Record<string, Record<string, number>>,
	}));
	if (known.day !== clock.today()) Object.assign(known, { day: clock.today(), places: {} });
	known.places[contest] ??= Object.fromEntries(rank().map(({ uid, rank }) => [uid, rank]));
	return known.places[contest][uid] ?? 0;
}
