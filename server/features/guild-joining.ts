/** How a player comes into a guild: by the list and an application, or by founding one. Made-up people do their part. */
import type { jhGuidInfo } from "#cfg/messages.gen";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import {
	APPLY_INFO,
	MSG_RESULT_ARMYGROUP as CODE,
	EMBLEMS,
	FOUNDING_PRICE,
	LONGEST_GUILD_NAME,
} from "#model/guild/kinds";
import {
	MSG_ID_ARMYGROUP_APPLYJOIN,
	MSG_ID_ARMYGROUP_CREATE,
	MSG_ID_ARMYGROUP_GETGROUPLIST,
	MSG_ID_ARMYGROUP_SEARCH,
} from "#msg/guild";
import { type Account, whyNobody } from "../accounts";
import { clock, HOUR, MINUTE, SECOND } from "../clock";
import { payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isMadeUp, madeUp, numberAtLevel, personOf } from "../people";
import { folded } from "../registry";
import { HOME } from "../servers";
import { lineOf } from "../typed";
import { isOpenTo } from "../unlocks";
import {
	admit,
	dropApplication,
	type Guild,
	hasApplied,
	hasRoom,
	MOST_APPLICATIONS,
	nameOf,
	placesOf,
} from "./guild-record";
import { asTimePasses, found, guildOf, guilds, isInGuild, mirror } from "./guilds";
import { WORDS } from "./role";

declare module "./guild-record" {
	interface Guild {
		/** How many made-up people have thought of applying, and when the next one does. */
		callers?: { count: number; next: number };
	}
}

const PAGE = 10;
const COOL_DOWN = HOUR;

// ---- made-up people

const THINKING_IT_OVER = 40 * SECOND;
/** The first few come soon after the founding, the others now and then. */
const FIRST_CALLERS = { count: 4, pause: MINUTE };
const CALLERS_PAUSE = 2 * HOUR;
/** They leave the other applications, and the guild's last places, to players. */
const MOST_CALLERS = 5;
const PLACES_FOR_PLAYERS = 2;
/** They are so many levels above the leader, at most. */
const HEAD_START = 6;

function acceptApplicants(guild: Guild, until: number): void {
	for (const { uid, time } of guild.applications.filter((one) => one.time + THINKING_IT_OVER <= until))
		if (hasRoom(guild) && !isInGuild(uid)) admit(guild, uid, time + THINKING_IT_OVER);
		else dropApplication(guild, uid);
}

/** Somebody near the leader's level who is in no guild. */
export function callerOf(guild: Guild, count: number): string {
	const best = numberAtLevel((personOf(guild.leader)?.level ?? 0) + HEAD_START);
	for (let n = best + ((count * 37) % 200); ; n++) {
		const { uid } = madeUp(n);
		if (!isInGuild(uid) && !hasApplied(guild, uid)) return uid;
	}
}

function sendCallers(guild: Guild, from: number, until: number): void {
	guild.callers ??= { count: 0, next: from + FIRST_CALLERS.pause };
	const { callers, applications, members } = guild;
	const room = Math.min(MOST_CALLERS, placesOf(guild) - members.length - PLACES_FOR_PLAYERS);
	while (callers.next <= until) {
		if (applications.length < room) applications.push({ uid: callerOf(guild, callers.count), time: callers.next });
		callers.next += ++callers.count < FIRST_CALLERS.count ? FIRST_CALLERS.pause : CALLERS_PAUSE;
	}
}

asTimePasses((guild, from, until) => {
	// Nobody can answer those who are gone.
	guild.applications = guild.applications.filter(({ uid }) => personOf(uid));
	// One who is gone can't answer: whoever comes in may take his place.
	if (isMadeUp(guild.leader) || whyNobody(guild.leader)) acceptApplicants(guild, until);
	else sendCallers(guild, from, until);
});

// ---- the list

const isClosed = (guild: Guild): boolean => guild.isClosed || guild.applications.length >= MOST_APPLICATIONS;
const waitOf = ({ guild }: Account): number => Math.max(0, guild.leftAt + COOL_DOWN - clock.now());
const byLevel = (): Guild[] => guilds().sort((one, other) => other.level - one.level);

function entryOf(guild: Guild, { uid }: Account): jhGuidInfo {
	const toOthers = isClosed(guild) ? APPLY_INFO.CLOSED : APPLY_INFO.OPEN;
	return {
		imageId: guild.emblem,
		id: guild.id,
		guidServerId: HOME,
		guidName: guild.name,
		guidHead: nameOf(guild.leader),
		guidMembers: guild.members.length,
		Notice: guild.Notice,
		Level: guild.level,
		maxNum: placesOf(guild),
		applyInfo: hasApplied(guild, uid) ? APPLY_INFO.APPLIED : toOthers,
	};
}

handle(MSG_ID_ARMYGROUP_GETGROUPLIST, (account, { size = 0 }) => {
	const page = byLevel().slice(Math.max(0, size)).slice(0, PAGE);
	return { guidList: page.map((guild) => entryOf(guild, account)), applycd: waitOf(account) };
});

handle(MSG_ID_ARMYGROUP_SEARCH, (account, { groupname }) => {
	const part = folded(lineOf(groupname));
	const matches = byLevel().filter(({ name }) => part !== "" && folded(name).includes(part));
	return matches.length > 0 ? { groupList: matches.map((guild) => entryOf(guild, account)) } : REFUSED;
});

// ---- coming in

/** 0: nothing keeps the player from a guild. */
function hindranceOf(account: Account): number {
	if (guildOf(account.uid)) return CODE.HAVE_GUILD;
	return isOpenTo(account, LEVELLIMIT_TYPE.JUNTUAN) ? 0 : CODE.LEVEL_TOO_LOW;
}

handle(MSG_ID_ARMYGROUP_CREATE, (account, { imagerId, guidName }) => {
	const [hindrance, emblem] = [hindranceOf(account), EMBLEMS.find((one) => one === imagerId)];
	const name = lineOf(guidName);
	if (hindrance || !emblem) return hindrance || REFUSED;
	if ([...name].length > LONGEST_GUILD_NAME) return CODE.TOO_LONG;
	if (!WORDS.test(name)) return CODE.FORBIDDEN;
	if (guilds().some((guild) => folded(guild.name) === folded(name))) return CODE.NAME_TAKEN;
	if (!payIngots(account, FOUNDING_PRICE)) return CODE.NO_INGOTS;
	mirror(account, found(name, emblem, account.uid));
	return {};
});

handle(MSG_ID_ARMYGROUP_APPLYJOIN, (account, { guidId }) => {
	const [hindrance, guild] = [hindranceOf(account), guilds().find(({ id }) => id === guidId)];
	if (hindrance || !guild) return hindrance || CODE.GONE;
	if (waitOf(account) > 0) return CODE.COOLING_DOWN;
	if (hasApplied(guild, account.uid)) return CODE.HAVE_APPLIED;
	if (isClosed(guild) || !hasRoom(guild)) return CODE.CLOSED;
	guild.applications.push({ uid: account.uid, time: clock.now() });
	return {};
});
