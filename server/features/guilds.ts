/** All guilds of the server, who is in which, and the two records by which a player knows his own. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { GuildEntry, GuildMemberEntry, Replies, Requests } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { MSG_RESULT_ARMYGROUP, POSITION } from "#model/guild/kinds";
import { chestsOf } from "#model/guild/offerings";
import { type Account, beforeRecord, complete, everyDay, shared } from "../accounts";
import { clock } from "../clock";
import { grant } from "../goods";
import { type Answer, handle } from "../handlers";
import { expNeeded, type Guild, hasApplied, memberOf, nameOf, newGuild, placesOf } from "./guild-record";
import { rivalGuilds } from "./guild-rivals";

declare module "../accounts" {
	interface Account {
		/** What goes with the player, whichever guild he is in. */
		guild: {
			/** The kind of today's offering; 0 for none. */
			heaven: number;
			/** The places of today's claimed chests, from 0: a new level brings other chests, but no second claim. */
			chests: number[];
			leftAt: number;
		};
	}
}

complete((account) => {
	account.guild ??= { heaven: 0, chests: [], leftAt: 0 };
});
everyDay(({ guild }) => {
	guild.heaven = 0;
	guild.chests = [];
});

// ---- what other features hang on a guild

/** What has happened by itself between two times. */
type Passing = (guild: Guild, from: number, until: number) => void;
/** Changes the two records before they go out. */
type Telling = (records: { guid: GuildEntry; roleGuid: GuildMemberEntry }, guild: Guild, account: Account) => void;

const passings: Passing[] = [];
const tellings: Telling[] = [];

/** Runs before anybody looks at a guild. */
export const asTimePasses = (passing: Passing): void => void passings.push(passing);
export const inGuildRecords = (telling: Telling): void => void tellings.push(telling);

// ---- the guilds

const world = (): { lastId: number; list: Guild[] } =>
	shared("guilds", () => {
		const list = rivalGuilds();
		return { lastId: list.length, list };
	});

function caughtUp(guild: Guild): Guild {
	const [from, until] = [guild.caughtUp, clock.now()];
	guild.caughtUp = until;
	for (const passing of passings) passing(guild, from, until);
	return guild;
}

export const guilds = (): Guild[] => world().list.map(caughtUp);

/** "" without a guild. */
export const guildNameOf = ({ uid }: { uid: string }): string =>
	world().list.find((guild) => memberOf(guild, uid))?.name ?? "";
export const isInGuild = (uid: string): boolean => guildNameOf({ uid }) !== "";

/** An application may have been accepted since anybody looked. */
export function guildOf(uid: string): Guild | undefined {
	const his = world().list.filter((guild) => memberOf(guild, uid) || hasApplied(guild, uid));
	return his.map(caughtUp).find((guild) => memberOf(guild, uid));
}

export function found(name: string, emblem: number, leader: string): Guild {
	const guild = newGuild(String(++world().lastId), name, emblem, leader);
	world().list.push(guild);
	return guild;
}

export function dissolve(guild: Guild): void {
	world().list = world().list.filter((one) => one !== guild);
}

/** Pays a member contribution, and counts it for him in the guild. */
export function contribute(account: Account, guild: Guild, amount: number): void {
	grant(account, `${ITEM_TYPE.LEGION_PRESTIGE},0,${amount};`);
	const member = memberOf(guild, account.uid);
	if (member) member.earned += amount;
}

// ---- the player's own

export function recordsOf(account: Account, guild: Guild): Parameters<Telling>[0] {
	const { heaven, chests } = account.guild;
	const records = {
		guid: {
			imageId: guild.emblem,
			guidName: guild.name,
			guidHead: nameOf(guild.leader),
			Exp: guild.exp,
			Upgrade: expNeeded(guild),
			Level: guild.level,
			Members: guild.members.length,
			maxNum: placesOf(guild),
			chapterId: guild.chapterId,
			guidBox: "0,0,0,0",
			Notice: guild.Notice,
			internalNotice: guild.internalNotice,
			heavenProgress: guild.progress,
		},
		roleGuid: {
			position: guild.leader === account.uid ? POSITION.LEADER : POSITION.MEMBER,
			contribution: account.role.roleinfo.contribution,
			heaven,
			heavenBoxList: chestsOf(guild.level).flatMap(({ ID }, place) => (chests.includes(place) ? int(ID) : [])),
			boxReward: "",
		},
	};
	for (const telling of tellings) telling(records, guild, account);
	return records;
}

/** Writes the guild as it is now into the player record, where the shops and the chat read it too. */
export function mirror(account: Account, guild = guildOf(account.uid)): void {
	const { guid, roleGuid } = guild ? recordsOf(account, guild) : {};
	Object.assign(account.role, { guidinfo: guid, roleguid: roleGuid });
}

beforeRecord(mirror);

/** `handle` for what only members may ask. */
export function handleInGuild<Id extends keyof Requests & keyof Replies>(
	id: Id,
	answer: (account: Account, guild: Guild, request: Requests[Id]) => Answer<Id>,
): void {
	handle(id, (account, request) => {
		const guild = guildOf(account.uid);
		mirror(account, guild);
		return guild ? answer(account, guild, request) : MSG_RESULT_ARMYGROUP.NO_GUILD;
	});
}
