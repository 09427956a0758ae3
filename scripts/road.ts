/**
 * `npm run road`: lets a few sensible players, who pay nothing, play the local server evening after evening. Tells how far
 * they come, which daily tasks they leave undone, and how often each boss is beaten by their armies at its recommended
 * power. The first evening lasts an hour.
 */
import { parseArgs } from "node:util";
import { type ConfigRow, int } from "#cfg/table";
import { cities } from "#model/tables/cities";
import "../server/game";
import { clock, DAY } from "../server/clock";
import { bossTeam } from "../server/features/road-foes";
import { fight } from "../server/fight";
import { type Team, withWorth } from "../server/fight-teams";
import { EVENING, Wayfarer } from "./wayfarer";

const { values } = parseArgs({
	options: {
		players: { type: "string", default: "4" },
		evenings: { type: "string", default: "14" },
		minutes: { type: "string", default: "45" },
	},
});
const MILESTONE_DAYS = [1, 7];
const FIGHTS = 60;
const FAIR = 80;

const median = (list: number[]): number => list.toSorted((one, other) => one - other)[list.length >> 1] ?? 0;

type Standing = ReturnType<Wayfarer["measure"]>;

/** Each figure's median. */
function middle(standings: Standing[]): Record<string, number> {
	const figures = Object.keys(standings[0] ?? {}) as (keyof Standing)[];
	return Object.fromEntries(figures.map((name) => [name, median(standings.map((standing) => standing[name]))]));
}

const players = Array.from({ length: int(values.players) }, (_, i) => new Wayfarer(`beginner ${i}`));
const start = clock.midnight() + EVENING;
const milestones: Record<string, Standing[]> = {};
const evenings: Record<string, object> = {};

function passes(milestone: string, player: Wayfarer): void {
	milestones[milestone] = [...(milestones[milestone] ?? []), player.measure()];
}

function playFirstHour(player: Wayfarer): void {
	player.play(1, 15);
	passes("15 minutes", player);
	player.play(1, 45);
	passes("1 hour", player);
}

for (let day = 0; day < int(values.evenings); day++) {
	for (const player of players) {
		clock.set(start + day * DAY);
		player.arrive();
		if (MILESTONE_DAYS.includes(day)) passes(`${day} ${day > 1 ? "days" : "day"}`, player);
		if (day === 0) playFirstHour(player);
		else player.play(day + 1, int(values.minutes));
		player.leave();
	}
	const undone = [...new Set(players.flatMap((player) => player.undone))].join(", ");
	evenings[`evening ${day + 1}`] = { ...middle(players.map((player) => player.measure())), undone };
}
console.table(Object.fromEntries(Object.entries(milestones).map(([name, standings]) => [name, middle(standings)])));
console.table(evenings);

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
	cities.getCityList().map((city, i) => {
		const victories = players.flatMap((player) => player.victories[i] ?? []);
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
