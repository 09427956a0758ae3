/** The guilds of made-up people with which a server begins, the strongest first. */
import { EMBLEMS, HIGHEST_GUILD_LEVEL } from "#model/guild/kinds";
import { seeded } from "../chance";
import { clock, DAY, HOUR, WEEK } from "../clock";
import { madeUp } from "../people";
import { expNeeded, type Guild, type Member, newGuild, newMember, placesOf } from "./guild-record";

// biome-ignore format: a list
export const RIVAL_NAMES = [
	"Tiger Guard", "Red Sails", "Iron Oath", "Wolf Banner", "Jade Court", "White Horse", "Bamboo Seven", "Night Raid", "River Lords",
	"Old Guard", "Plum Society", "Flying Bears", "Silk Road", "Black Tortoise", "Dragon Gate", "Five Pecks", "Autumn Moon", "Stone Maze",
	"Wooden Oxen", "Green Peaks", "Fire Arrows", "Tea House", "Wild Geese", "Straw Sandals", "First Light",
];
const DECLARATIONS = [
	"Offer every day, and you are welcome.",
	"We raid together and we rest together.",
	"New lords welcome. No oath too small.",
	"",
	"One banner, one heart.",
];

/** Places in the row of those that are special. */
const FULL = 0;
const CLOSED = 2;
const LEADERLESS = 6;
/** Every so many of the made-up people are in one of these guilds. */
const STEP = 2;
const MOST_EARNED_A_LEVEL = 6_000;

/** Somebody who has been in a guild for a while. */
export function veteran(uid: string, { level }: Guild): Member {
	const earned = Math.round((seeded(`earned ${uid}`)() * level * MOST_EARNED_A_LEVEL) / 10) * 10;
	return { ...newMember(uid, clock.now() - 30 * DAY), earned, offered: Math.round(earned / 200) * 100 };
}

export function rivalGuilds(): Guild[] {
	let taken = 0;
	const nextUid = (): string => madeUp(1 + STEP * taken++).uid;
	return RIVAL_NAMES.map((name, place) => {
		const chance = seeded(name);
		const guild = newGuild(String(place + 1), name, EMBLEMS[place % EMBLEMS.length] ?? 1, nextUid());
		guild.level = Math.ceil(HIGHEST_GUILD_LEVEL * (1 - place / RIVAL_NAMES.length) ** 1.4);
		guild.exp = Math.floor(expNeeded(guild) * chance() * 0.5);
		guild.chapterId = Math.max(1, guild.level - Math.floor(chance() * 3));
		guild.Notice = DECLARATIONS[place % DECLARATIONS.length] ?? "";
		guild.internalNotice = "Welcome! Make your offering at the altar each day.";
		guild.isClosed = place === CLOSED;
		const size = Math.floor(placesOf(guild) * (place === FULL ? 1 : 0.55 + chance() * 0.3));
		const leader = veteran(guild.leader, guild);
		if (place === LEADERLESS) leader.awaySince = clock.now() - WEEK - HOUR;
		guild.members = [leader, ...Array.from({ length: size - 1 }, () => veteran(nextUid(), guild))];
		// So that whoever joins on the server's first day finds news.
		guild.caughtUp -= DAY;
		return guild;
	});
}
