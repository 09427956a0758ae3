/**
 * `npm run road`: lets a few sensible players, who pay nothing, play the local server evening after evening. Tells how far
 * they come, and how often each boss is beaten by their armies at its recommended power.
 */
import { parseArgs } from "node:util";
import { type ConfigRow, int } from "#cfg/table";
import { cities } from "#model/tables/cities";
import "../server/game";
import { clock, DAY } from "../server/clock";
import { fight } from "../server/fight";
import { type Team, withWorth } from "../server/fight-teams";
import { bossTeam } from "../server/road-foes";
import { Wayfarer } from "./wayfarer";

const { values } = parseArgs({
	options: {
		players: { type: "string", default: "4" },
		evenings: { type: "string", default: "14" },
		minutes: { type: "string", default: "45" },
	},
});
const FIGHTS = 60;
const FAIR = 80;

const median = (list: number[]): number => list.toSorted((one, other) => one - other)[list.length >> 1] ?? 0;

const players = Array.from({ length: int(values.players) }, (_, i) => new Wayfarer(`beginner ${i}`));
const start = clock.midnight();
const evenings = Array.from({ length: int(values.evenings) }, (_, day) => {
	for (const player of players) {
		clock.set(start + day * DAY);
		player.playEvening(day + 1, int(values.minutes));
	}
	const of = (value: (player: Wayfarer) => number): number => median(players.map(value));
	return {
		evening: day + 1,
		level: of(({ info }) => info.level),
		power: of(({ info }) => info.fight),
		"cities passed": of(({ victories }) => victories.length),
	};
});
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
			level: median(victories.map(({ level }) => level)),
			power: median(victories.map(({ power }) => power)),
			recommended: int(city.tjzhanli),
			"wins with that, %": wins(armies, bossTeam(city)),
			might: int(city.might),
			"fair might": fairMight(armies, city),
		};
	}),
);
