/** One day of a guild's raid, from one close to the next: its camps, its boxes, and what made-up mates do to them. */
import { ATTRI_TYPE } from "#cfg/attributes";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { NEWS_TYPE } from "#model/guild/kinds";
import { CAMPS, type Camp, gradesOf, nextClose, RAID_WINDOW } from "#model/guild-raid/rules";
import { draw, seeded } from "../chance";
import { clock, HOUR } from "../clock";
import { type Team, teamOfRow, withWorth } from "../fights/teams";
import { lifeIn, survivors } from "../fights/wounds";
import { usualFight } from "../people";
import { activeMates, type Guild, gainExp, nameOf, tell } from "./guild-record";
import { asTimePasses } from "./guilds";

interface Stronghold {
	/** The life that each of its defenders has left. */
	hp: number[];
	fall?: { time: number; by: string };
	/** The uid of whoever opened a box, by its site. */
	openers: Record<number, string>;
}

interface Raid {
	closesAt: number;
	/** When a made-up mate last fought. */
	playedUntil: number;
	camps: Record<Camp, Stronghold>;
	scores: Record<string, { fights: number; damage: number }>;
}

declare module "./guild-record" {
	interface Guild {
		/** Only a guild that a player has belonged to has one. */
		raid?: Raid;
		/** The last chapter that was passed in a raid, and when. */
		passed?: { chapterId: number; time: number };
	}
}

/** Of the fight value that is usual at the defenders' level. */
const DEFENDERS = 0.7;
/** What all mates together take of a chapter's life, at the most so many of them: the players decide. */
const MATES_SHARE = 0.55;
const FULL_CREW = 12;
const FIGHTS_A_MATE = 2;
/** A mate has opened his box so long after the fall. */
const LONGEST_WAIT = 4 * HOUR;

export function chapterOf({ chapterId }: Guild): ConfigRow<"guidduplicate"> {
	const chapter = DataManager.getBaseGuidDuplicateById(chapterId);
	if (!chapter) throw new Error(`the raid has no chapter ${chapterId}`);
	return chapter;
}

/** The last chapter is passed like any other, though the guild stays there. */
export const chaptersPassed = ({ chapterId, passed }: Guild): number => Math.max(chapterId - 1, passed?.chapterId ?? 0);

/** A camp's whole life is the chapter's `basichurt`, in equal parts for its defenders. */
function unhurt(guild: Guild, camp: Camp): number[] {
	const chapter = chapterOf(guild);
	const defenders = entries(chapter[`e${camp}`]);
	return defenders.map(() => Math.ceil(int(chapter.basichurt) / defenders.length));
}
export const wholeLife = (guild: Guild, camp: Camp): number => lifeIn(unhurt(guild, camp));
export const lifeLeft = ({ camps }: Raid, camp: Camp): number => lifeIn(camps[camp].hp);

/** Those who still stand. */
export function defendersOf(guild: Guild, { camps }: Raid, camp: Camp): Team {
	const chapter = chapterOf(guild);
	const level = int(chapter[`e${camp}`].split(",")[1]);
	const team = withWorth(teamOfRow(chapter[`n${camp}`], chapter[`e${camp}`]), usualFight(level) * DEFENDERS);
	const whole = unhurt(guild, camp);
	const fighters = team.fighters.map((fighter, at) => ({
		...fighter,
		attributes: { ...fighter.attributes, [ATTRI_TYPE.HP]: whole[at] ?? 0 },
	}));
	return survivors({ ...team, fighters }, camps[camp].hp);
}

/** Somebody's fight has left the defenders with this life. Gives the damage. */
export function strike(guild: Guild, raid: Raid, camp: Camp, uid: string, hp: number[], time: number): number {
	const damage = lifeLeft(raid, camp) - lifeIn(hp);
	const { fights = 0, damage: before = 0 } = raid.scores[uid] ?? {};
	raid.scores[uid] = { fights: fights + 1, damage: before + damage };
	raid.camps[camp].hp = hp;
	if (lifeIn(hp) === 0) {
		const exp = int(chapterOf(guild).exp);
		raid.camps[camp].fall = { time, by: nameOf(uid) };
		gainExp(guild, exp);
		tell(guild, NEWS_TYPE.CAMP_FELL, [camp, exp], time);
	}
	return damage;
}

/** What the boxes of a camp hold today, by site. */
export function amountsOf(guild: Guild, raid: Raid, camp: Camp): number[] {
	const amounts = gradesOf(guild.chapterId, camp).flatMap(({ amount, count }) => Array<number>(count).fill(amount));
	return draw(amounts, amounts.length, seeded(`boxes ${guild.id} ${raid.closesAt} ${camp}`));
}

// ---- made-up mates

function matesFight(guild: Guild, raid: Raid, until: number): void {
	const mates = activeMates(guild);
	const chapterLife = lifeIn(CAMPS.map((camp) => wholeLife(guild, camp)));
	const usual = (chapterLife * MATES_SHARE) / Math.max(mates.length, FULL_CREW) / FIGHTS_A_MATE;
	const blows = mates.flatMap(({ uid, joined }) => {
		const chance = seeded(`raid ${uid} ${raid.closesAt}`);
		return Array.from({ length: FIGHTS_A_MATE }, () => ({
			uid,
			time: Math.floor(raid.closesAt - chance() * RAID_WINDOW),
			force: Math.round(usual * (0.6 + chance() * 0.8)),
			aim: chance(),
		})).filter(({ time }) => time > Math.max(joined, raid.playedUntil) && time <= until);
	});
	for (const { uid, time, force, aim } of blows.sort((one, other) => one.time - other.time)) {
		const standing = CAMPS.filter((camp) => !raid.camps[camp].fall);
		const camp = standing[Math.floor(aim * standing.length)];
		if (!camp) return;
		// The front falls first.
		const hp = raid.camps[camp].hp.map((life, at, all) =>
			Math.max(0, Math.min(life, lifeIn(all.slice(0, at + 1)) - force)),
		);
		strike(guild, raid, camp, uid, hp, time);
		raid.playedUntil = time;
	}
}

function matesOpenBoxes(guild: Guild, raid: Raid, camp: Camp, until: number): void {
	const { fall, openers } = raid.camps[camp];
	if (!fall) return;
	for (const { uid } of activeMates(guild)) {
		const chance = seeded(`box ${uid} ${raid.closesAt} ${camp}`);
		if (fall.time + chance() * LONGEST_WAIT > until || Object.values(openers).includes(uid)) continue;
		const closed = [...amountsOf(guild, raid, camp).keys()].filter((site) => !openers[site]);
		for (const site of draw(closed, 1, chance)) openers[site] = uid;
	}
}

function play(guild: Guild, raid: Raid, until: number): void {
	matesFight(guild, raid, until);
	for (const camp of CAMPS) matesOpenBoxes(guild, raid, camp, until);
}

// ---- from day to day

function newRaid(guild: Guild): Raid {
	const fresh = (camp: Camp): Stronghold => ({ hp: unhurt(guild, camp), openers: {} });
	const camps = { 1: fresh(1), 2: fresh(2), 3: fresh(3), 4: fresh(4) };
	return { closesAt: nextClose(clock.now()), playedUntil: 0, camps, scores: {} };
}

function close(guild: Guild, raid: Raid): void {
	play(guild, raid, raid.closesAt);
	if (CAMPS.some((camp) => !raid.camps[camp].fall)) return;
	guild.passed = { chapterId: guild.chapterId, time: raid.closesAt };
	guild.chapterId = int(chapterOf(guild).nextcid) || guild.chapterId;
}

/** Today's, as it stands now. Days on which no player came are skipped: mates alone pass no chapter. */
export function raidOf(guild: Guild): Raid {
	if (guild.raid && guild.raid.closesAt <= clock.now()) {
		close(guild, guild.raid);
		guild.raid = newRaid(guild);
	}
	guild.raid ??= newRaid(guild);
	play(guild, guild.raid, clock.now());
	return guild.raid;
}

asTimePasses((guild) => void (guild.raid && raidOf(guild)));
