/** The guild that the filled account leads. */
import { NEWS_TYPE } from "#model/guild/kinds";
import { complete, FILLED } from "../accounts";
import { clock, DAY, HOUR, hourOf } from "../clock";
import { callerOf } from "./guild-joining";
import "./guild-raid";
import { HEROES_LENT } from "#model/guild-war/kinds";
import { raidOf, strike } from "./guild-raid-day";
import { nameOf, tell } from "./guild-record";
import { veteran } from "./guild-rivals";
import { enlist } from "./guild-war";
import { CLOSING_HOUR, type WarDay } from "./guild-war-days";
import { found, guilds, mirror } from "./guilds";

/**
 * Founds a guild for the filled account when that account is completed, and gives it a past.
 * Members and applicants come first, then news, raid and war, which draw on the member list.
 * `mirror` runs last, when the guild is whole.
 */
const NAME = "Peach Garden";
const MATES = 23;
const APPLICANTS = 3;

// Not with `fill`: an account from the time when each had a copy of its guild gets it back, too.
complete((account) => {
	// The name is the sign that the work is done, so completing the account again founds no second
	// guild.
	if (account.uid !== FILLED || guilds().some(({ name }) => name === NAME)) return;
	const guild = Object.assign(found(NAME, 2, FILLED), {
		level: 6,
		exp: 12_400,
		chapterId: 3,
		progress: 40,
		Notice: "All under heaven are brothers.",
		internalNotice: "Guild war tonight! Sign up, and lend your best heroes.",
	});
	guild.members = [veteran(FILLED, guild)];
	for (let count = 0; count < MATES; count++) guild.members.push(veteran(callerOf(guild, count), guild));
	// The count goes on from the members, so the search starts elsewhere: 23 * 37 % 200 begins 51
	// places further on.
	for (let count = 0; count < APPLICANTS; count++)
		guild.applications.push({ uid: callerOf(guild, MATES + count), time: clock.now() });

	const [first = "", second = "", third = ""] = guild.members.slice(1).map(({ uid }) => nameOf(uid));
	tell(guild, NEWS_TYPE.IMPEACHED, [FILLED, "", nameOf(FILLED), "Yuan Shu"], clock.now() - 3 * DAY);
	tell(guild, NEWS_TYPE.LEFT, ["Yuan Shu"], clock.now() - 2 * DAY);
	tell(guild, NEWS_TYPE.JOINED, [first], clock.now() - 5 * HOUR);
	for (const [at, name] of [first, second, third].entries())
		tell(guild, NEWS_TYPE.OFFERED, [at + 1, name], clock.now() - (at + 1) * HOUR);

	const raid = raidOf(guild);
	// Five members strike camp 2 and three strike camp 3. A blow leaves 80% of each life, 1000
	// becoming 800, but the fifth leaves nothing.
	for (const [at, { uid }] of guild.members.slice(0, 8).entries()) {
		const camp = at < 5 ? 2 : 3;
		const hp = raid.camps[camp].hp.map((life) => (at === 4 ? 0 : Math.ceil(life * 0.8)));
		strike(guild, raid, camp, uid, hp, clock.now() - 2 * HOUR);
	}
	account.raid.claimed = [1];

	const dayOfWar = (days: number): WarDay => ({ closesAt: hourOf(clock.now(), CLOSING_HOUR, days), soldiers: [] });
	const days = [0, -1].map(dayOfWar);
	const lent = account.role.roletank.slice(1, 1 + HEROES_LENT).map(({ id }) => id);
	// The war began two days ago and holds today and the day before. `enlist` below fills these
	// same day objects.
	guild.war = { began: dayOfWar(-2).closesAt, limit: 20_000, days, points: {} };
	for (const day of days) enlist(account, guild, day, lent);
	mirror(account, guild);
});
