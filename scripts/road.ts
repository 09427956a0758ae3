/**
 * `npm run road`: lets a few sensible players, who pay nothing, play the local server evening after evening. Tells how far
 * they come, how each fares by the marks of a good pace, what piles up in their purses, which daily tasks they leave undone,
 * and how often each boss is beaten by their armies at its recommended power. The first evening lasts an hour. One in three
 * lives in Europe, where another part of the server's day is evening. `--diary` lists all that they met; `--wait 5` begins
 * five days later, when the calendar has other events.
 */
import { parseArgs } from "node:util";
import { type ConfigRow, int } from "#cfg/table";
import { cities } from "#model/tables/cities";
import "../server/game";
import { clock, DAY, HOUR, hourOf } from "../server/clock";
import { bossTeam } from "../server/features/road-foes";
import { fight } from "../server/fights/fight";
import { type Team, withWorth } from "../server/fights/teams";
import { FIRST_HOUR, LULL, marksOf } from "./road-marks";
import { hoards } from "./road-purse";
import { EVENING, UNLOCKS, Wayfarer } from "./wayfarer";

const { values } = parseArgs({
	options: {
		players: { type: "string", default: "3" },
		evenings: { type: "string", default: "30" },
		minutes: { type: "string", default: "45" },
		wait: { type: "string", default: "0" },
		diary: { type: "boolean", default: false },
	},
});
/** Of the features that a stretch has opened. */
const NAMED = 3;
const FIGHTS = 60;
const FAIR = 80;

const median = (list: number[]): number => list.toSorted((one, other) => one - other)[list.length >> 1] ?? 0;

type Standing = ReturnType<Wayfarer["measure"]>;

/** Each figure's median. */
function middle(standings: Standing[]): Record<string, number> {
	const figures = Object.keys(standings[0] ?? {}) as (keyof Standing)[];
	return Object.fromEntries(figures.map((name) => [name, median(standings.map((standing) => standing[name]))]));
}

/** Whose evening comes first in the server's day plays first. */
const HOMES = ["Europe/Berlin", "Asia/Shanghai", "Asia/Shanghai"];
const firstDay = clock.midnight() + int(values.wait) * DAY;

/** The hours that players live by are the machine's. */
function beginEvening(evening: number, i: number): void {
	process.env["TZ"] = HOMES[i % HOMES.length];
	clock.set(hourOf(firstDay, EVENING / HOUR, evening - 1));
}

// Their roles are made on the first evening: the carnival counts from then.
const players = Array.from({ length: int(values.players) }, (_, i) => {
	beginEvening(1, i);
	return new Wayfarer(`beginner ${i}`);
});
/** Of the guild's altar, in all. */
const chests = players.map(() => 0);
const standings: Record<string, Standing[]> = {};
const undone = new Set<string>();
const stretches: Record<string, object> = {};

function passes(stretch: string, player: Wayfarer): void {
	standings[stretch] = [...(standings[stretch] ?? []), player.measure()];
}

function playFirstHour(player: Wayfarer): void {
	for (let minute = LULL; minute <= FIRST_HOUR; minute += LULL) {
		player.play(LULL);
		passes(`minute ${minute}`, player);
	}
}

for (let evening = 1; evening <= int(values.evenings); evening++)
	for (const [i, player] of players.entries()) {
		beginEvening(evening, i);
		player.arrive();
		if (evening === 1) playFirstHour(player);
		else player.play(int(values.minutes));
		player.leave();
		chests[i] = (chests[i] ?? 0) + player.account.guild.chests.length;
		passes(`evening ${evening}`, player);
		for (const task of player.undone) undone.add(task);
	}

let reached = 1;
for (const [stretch, all] of Object.entries(standings)) {
	const figures = middle(all);
	const [from, to = from] = [reached, figures["level"]];
	const opened = UNLOCKS.filter(({ onLv }) => int(onLv) > from && int(onLv) <= to);
	const names = opened.slice(-NAMED).map(({ name }) => name);
	stretches[stretch] = {
		...figures,
		opened: names.join(", ") + (opened.length > NAMED ? ` +${opened.length - NAMED}` : ""),
	};
	reached = to;
}
console.table(stretches);
console.table(
	players.map((player, i) => ({
		home: HOMES[i % HOMES.length],
		...marksOf(player.news, int(values.evenings)),
		"guild chests an evening": Math.round((10 * (chests[i] ?? 0)) / int(values.evenings)) / 10,
	})),
);
const { table, piledUp } = hoards(players.map(({ purse }) => purse));
console.table(table);
console.log(`Grows beyond ten weeks' spending: ${piledUp.join(", ") || "nothing"}`);
console.log(`Daily tasks left undone on some evening: ${[...undone].join(", ") || "none"}`);
if (values.diary)
	for (const { news } of players)
		console.log(news.map(({ minute, kind, what }) => `${minute} ${kind}: ${what}`).join("\n"));

/** In percent. */
function wins(armies: Team[], boss: Team): number {
	const fights = armies.flatMap((army) => Array.from({ length: FIGHTS }, () => fight(army, boss).won));
	return Math.round((100 * fights.filter(Boolean).length) / fights.length);
}

/** The `might` with which a city's boss would lose four fights in five. */
function fairMight(armies: Team[], city: ConfigRow<"CityInformation">): number {
	let [easy, hard] = [50, 250];
	while (hard - easy > 1) {
		const might = (easy + hard) >> 1;
		if (wins(armies, bossTeam({ ...city, might: String(might) })) >= FAIR) easy = might;
		else hard = might;
	}
	return easy;
}

console.table(
	cities.getCityList().flatMap((city, i) => {
		const victories = players.flatMap((player) => player.victories[i] ?? []);
		if (victories.length === 0) return [];
		const armies = victories.map(({ army }) => withWorth(army, int(city.tjzhanli)));
		return {
			city: city.cityname,
			"passed by": victories.length,
			evening: median(victories.map(({ evening }) => evening)),
			"minutes played": median(victories.map(({ minute }) => minute)),
			level: median(victories.map(({ level }) => level)),
			power: median(victories.map(({ power }) => power)),
			recommended: int(city.tjzhanli),
			"wins with that, %": wins(armies, bossTeam(city)),
			might: int(city.might),
			"fair might": fairMight(armies, city),
		};
	}),
);
