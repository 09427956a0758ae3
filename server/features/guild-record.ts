/**
 * One guild, as all its members share it. Other features hang their own parts on it, as they do on an account:
 *
 *     declare module "./guild-record" {
 *         interface Guild { raid?: Raid }
 *     }
 */
import { HIGHEST_GUILD_LEVEL, NEWS_TYPE } from "#model/guild/kinds";
import { clock } from "../clock";
import { isMadeUp, type Person, personOf } from "../people";

export interface Member {
	uid: string;
	joined: number;
	/** The contribution that he has earned here, and the part of it that came from offerings. */
	earned: number;
	offered: number;
	/** Of a made-up person who does not come back. */
	awaySince?: number;
}

export interface Guild {
	id: string;
	name: string;
	emblem: number;
	/** A uid. */
	leader: string;
	level: number;
	/** Since the last level. */
	exp: number;
	/** The declaration, and the notice for members. */
	Notice: string;
	internalNotice: string;
	members: Member[];
	applications: { uid: string; time: number }[];
	/** It takes no applications. */
	isClosed: boolean;
	/** Of the day's offerings. */
	progress: number;
	/** The raid's chapter. */
	chapterId: number;
	/** The newest first. */
	news: { type: number; values: string; time: number }[];
	/** What follows from the clock has happened up to this time. */
	caughtUp: number;
}

/** For the level after the first, the second… */
const EXP_NEEDED = [600, 2_000, 5_000, 10_000, 18_000, 30_000, 45_000, 65_000, 90_000];
const FIRST_PLACES = 20;
const PLACES_PER_LEVEL = 3;
const MOST_NEWS = 50;
export const MOST_APPLICATIONS = 10;

export const newMember = (uid: string, joined = clock.now()): Member => ({ uid, joined, earned: 0, offered: 0 });

export const newGuild = (id: string, name: string, emblem: number, leader: string): Guild => ({
	id,
	name,
	emblem,
	leader,
	level: 1,
	exp: 0,
	Notice: "",
	internalNotice: "",
	members: [newMember(leader)],
	applications: [],
	isClosed: false,
	progress: 0,
	chapterId: 1,
	news: [],
	caughtUp: clock.now(),
});

/** 0 at the highest level. */
export const expNeeded = ({ level }: Guild): number => EXP_NEEDED[level - 1] ?? 0;
export const placesOf = ({ level }: Guild): number => FIRST_PLACES + PLACES_PER_LEVEL * (level - 1);
export const hasRoom = (guild: Guild): boolean => guild.members.length < placesOf(guild);

export const memberOf = ({ members }: Guild, uid: string): Member | undefined => members.find((one) => one.uid === uid);
export const hasApplied = ({ applications }: Guild, uid: string): boolean =>
	applications.some((one) => one.uid === uid);
export const nameOf = (uid: string): string => personOf(uid)?.name ?? "";

/** The members with who they are; made-up ones have no `account`. */
export const matesOf = ({ members }: Guild): (Member & { person: Person })[] =>
	members.flatMap((member) => {
		const person = personOf(member.uid);
		return person ? { ...member, person } : [];
	});

/** The made-up members who still come. */
export const activeMates = ({ members }: Guild): Member[] =>
	members.filter(({ uid, awaySince }) => isMadeUp(uid) && !awaySince);

export function gainExp(guild: Guild, exp: number): void {
	guild.exp += exp;
	while (guild.level < HIGHEST_GUILD_LEVEL && guild.exp >= expNeeded(guild)) {
		guild.exp -= expNeeded(guild);
		guild.level++;
	}
}

/** `type`: a value of `NEWS_TYPE`. */
export function tell(guild: Guild, type: number, values: readonly (string | number)[], time = clock.now()): void {
	const news = [{ type, values: values.join(), time }, ...guild.news];
	guild.news = news.sort((one, other) => other.time - one.time).slice(0, MOST_NEWS);
}

export function dropApplication(guild: Guild, uid: string): void {
	guild.applications = guild.applications.filter((one) => one.uid !== uid);
}

export function admit(guild: Guild, uid: string, time = clock.now()): void {
	dropApplication(guild, uid);
	guild.members.push(newMember(uid, time));
	tell(guild, NEWS_TYPE.JOINED, [nameOf(uid)], time);
}
