/** A guild's war from day to day, by the hours of this machine; its points, its rank, and the weekly prize. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { WAR_ROUNDS } from "#model/guild-war/kinds";
import { OWN_WORDS } from "#model/rewards/waiting-rewards";
import { beforeRecord, complete } from "../accounts";
import { seeded } from "../chance";
import { clock, DAY, hourOf, MINUTE, weekHere } from "../clock";
import { type Guild, memberOf } from "./guild-record";
import { RIVAL_NAMES } from "./guild-rivals";
import { type Campaign, campaignOf } from "./guild-war-battle";
import { matesSignUp, type Soldier } from "./guild-war-muster";
import { guilds } from "./guilds";
import { sendReward } from "./rewards";

export interface WarDay {
	/** When its sign-up ends and its battle begins. */
	closesAt: number;
	soldiers: Soldier[];
	/** From then on. Without battles, nobody had signed up. */
	campaign?: Campaign;
}

interface War {
	/** The close of the guild's first day. */
	began: number;
	/** The power that a sign-up needs. */
	limit: number;
	/** The newest first. A day on which no player came is missing. */
	days: WarDay[];
	/** By the number of the week. */
	points: Record<number, number>;
}

declare module "./guild-record" {
	interface Guild {
		war?: War;
	}
}
declare module "../accounts" {
	interface Account {
		/** The weeks whose prize he is still to get, each with the id of the guild that he last signed up for. */
		warWeeks: Record<number, string>;
	}
}

export const [OPENING_HOUR, CLOSING_HOUR] = [8, 20];
export const BATTLE_LENGTH = 30 * MINUTE;
export const LOWEST_LEVEL = 2;
export const DAYS_KEPT = 7;
export const POINTS = { won: 30, lost: 5 };

function catchUp(guild: Guild, war: War, day: WarDay): void {
	if (day.campaign) return;
	day.soldiers = day.soldiers.filter(({ uid }) => memberOf(guild, uid));
	const hours = [hourOf(day.closesAt, OPENING_HOUR), day.closesAt] as const;
	if (guild.level >= LOWEST_LEVEL) matesSignUp(guild, day.soldiers, war.limit, hours, clock.now());
	if (clock.now() < day.closesAt) return;
	day.campaign = campaignOf(guild, day.soldiers, day.closesAt);
	const week = weekHere(day.closesAt);
	for (const { won } of day.campaign.battles)
		war.points[week] = (war.points[week] ?? 0) + (won ? POINTS.won : POINTS.lost);
}

/** As it stands now. */
export function warOf(guild: Guild): { war: War; today: WarDay } {
	const closesAt = hourOf(clock.now(), CLOSING_HOUR);
	guild.war ??= { began: closesAt, limit: 0, days: [], points: {} };
	const { war } = guild;
	const today = war.days.find((day) => day.closesAt === closesAt) ?? { closesAt, soldiers: [] };
	if (!war.days.includes(today)) war.days.unshift(today);
	for (const day of war.days) catchUp(guild, war, day);
	war.days = war.days.filter((day) => day.closesAt > closesAt - DAYS_KEPT * DAY);
	return { war, today };
}

// ---- rank and prize

/** How often the best and the worst of the made-up guilds win. */
const [BEST_ODDS, WORST_ODDS] = [0.72, 0.2];
const DAYS_A_WEEK = 7;

/** Made-up guilds fight every day, among themselves. */
function madeUpPoints(place: number, week: number): number {
	const odds = BEST_ODDS - ((BEST_ODDS - WORST_ODDS) * place) / RIVAL_NAMES.length;
	const fought = Array.from({ length: DAYS_A_WEEK + 1 }, (_, back) => hourOf(clock.now(), CLOSING_HOUR, -back)).filter(
		(close) => close <= clock.now() && weekHere(close) === week,
	);
	const days = week < weekHere(clock.now()) ? DAYS_A_WEEK : fought.length;
	const chance = seeded(`points ${place} ${week}`);
	const wins = Array.from({ length: days * WAR_ROUNDS }, chance).filter((luck) => luck < odds).length;
	return wins * POINTS.won + (days * WAR_ROUNDS - wins) * POINTS.lost;
}

export function rankOf(guild: Guild, week: number): number {
	const pointsOf = (one: Guild): number => {
		const place = RIVAL_NAMES.indexOf(one.name);
		const isMadeUp = place >= 0 && (!one.war || week < weekHere(one.war.began));
		return isMadeUp ? madeUpPoints(place, week) : (one.war?.points[week] ?? 0);
	};
	return 1 + guilds().filter((other) => pointsOf(other) > pointsOf(guild)).length;
}

complete((account) => {
	account.warWeeks ??= {};
});

beforeRecord((account) => {
	for (const week of Object.keys(account.warWeeks).map(Number)) {
		if (week >= weekHere(clock.now())) continue;
		const guild = guilds().find(({ id }) => id === account.warWeeks[week]);
		delete account.warWeeks[week];
		if (!guild) continue;
		// Some guilds' last battles may not have been fought yet.
		for (const one of guilds()) {
			if (!one.war) continue;
			for (const day of one.war.days) if (weekHere(day.closesAt) === week) catchUp(one, one.war, day);
		}
		const rank = rankOf(guild, week);
		const band = DataManager.getArmyGroupFightPrizeById.all().find(({ lastnumber }) => rank <= int(lastnumber));
		const des = `${guild.name} ended the week at rank ${rank} of the guild war.`;
		if (band) sendReward(account, { type: OWN_WORDS, title: "Guild war", des, info: band.reward });
	}
});
