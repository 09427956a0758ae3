/**
 * The campaign's road from the 21st city on. A city's row in `CityInformation` says what it is called, how it looks, who
 * defends it, and his `might`, as `npm run road` measures it. What else makes it hard or worth having follows from this
 * rule, and so do its stages and the boxes on the way.
 */
import type { TableColumns } from "#cfg/columns.gen";
import { type ConfigRow, int, type TableName } from "#cfg/table";
import { files } from "#kit";
import { DataManager } from "#model/data-manager";
import { SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { AWAKENED_FORM } from "#model/tank/kinds";
import { linkedKind } from "#model/tank/partners";
import { stageId, stageIds, stagesOf } from "./stages";

const RULED_FROM = 21;
const [CULTIVATION_PILL, DESTINY_STONE, GOOD_WHETSTONE, AWAKENING_PILL] = [70017, 70012, 70015, 70009];

// ---- what whoever tunes the road turns

/**
 * A city asks for so much more power than the one before it, with every further city for a little more still; and the first
 * of them for much more, since armies awaken by then.
 */
const STEP = 5_100;
const STEP_GROWTH = 90;
const AWAKENING = 8_000;
/** What an hour's patrol finds. `place`: of the city, on the road. */
const hourlyCoins = (place: number): number => 56_000 + 2_000 * place;
const hourlyGoods = (place: number): number => place - 6;
const HOURLY_GEAR = 4;
/** Two of these are found around a city. */
const GOODS = [CULTIVATION_PILL, DESTINY_STONE, GOOD_WHETSTONE];
/** So is a piece of the tortoise's set, and later of the phoenix's. */
const setAt = (place: number): number => (place < 36 ? 4 : 5);
/** Beside a whole piece of that set, and fragments of himself, a beaten boss leaves this. */
const bossPrize = (place: number): string => `6,0,${100_000 + 2_000 * place};7,0,100;4,${CULTIVATION_PILL},${place};`;
/** A box waits behind each so many cities. */
const BOX_EVERY = 5;
const boxPrize = (place: number): string => `7,0,600;4,${SENIOR_RECRUIT_TOKEN},2;4,${AWAKENING_PILL},${place};`;

// ---- the tables' rows

export type Row<T extends TableName> = Record<TableColumns[T], string | number>;
type City = ConfigRow<"CityInformation">;

const FIRST_CITY = 50_001;
/** The stages of the road end before this one. */
const STAGES_END = 650_000;
const FIRST_BOX = 7;
const [DRUMMER, TAOIST] = [80088, 80090];

const thousands = (amount: number): number => Math.round(amount / 1_000) * 1_000;
const turnOf = <T>(list: readonly T[], at: number): T => list[at % list.length] as T;
const placeOf = ({ cityid }: City): number => int(cityid) - FIRST_CITY + 1;
const levelAt = (place: number): number => Math.round(50 + 0.8 * place);

/** Who has awakened is a legend; the fragments that he leaves are those of the hero that he was. */
const isLegend = (kind: string): boolean => int(DataManager.getBaseTankInfoById(kind)?.isawke) === AWAKENED_FORM;
const heroOf = (kind: string): number => (isLegend(kind) && linkedKind(kind)) || int(kind);
const fragmentOf = (kind: string): number => 200_000 + heroOf(kind);

/** Three of his own camp stand by the boss, with a drummer and a Taoist. */
function bossTeam(boss: string, level: number): string {
	const camp = DataManager.getBaseTankInfoById(boss)?.Camp;
	const known = DataManager.getBaseTankInfoById.all().filter(({ Camp, TankId }) => Camp === camp && !isLegend(TankId));
	const own = known.findIndex(({ TankId }) => int(TankId) === heroOf(boss));
	const [first, second, third] = [1, 2, 3].map((step) => turnOf(known, own + step).TankId);
	return [first, boss, second, DRUMMER, third, TAOIST].map((kind, i) => `${kind},${level},${i + 1};`).join("");
}

/** How much more so many cities ask for. */
const powerAfter = (count: number): number => AWAKENING + STEP * count + (STEP_GROWTH * count * (count + 1)) / 2;

function cityRow(city: City, power: number): Row<"CityInformation"> {
	const place = placeOf(city);
	const coins = hourlyCoins(place);
	const byTheMinute = Math.trunc(coins / 60);
	const gear = 10 * setAt(place) + 1 + (place % 4);
	const [first, second] = [turnOf(GOODS, place), turnOf(GOODS, place + 1)];
	const finds = [`4,${first},2;`, `4,${second},2;`, `17,${111_000 + gear},1;`, `16,${fragmentOf(city.bossid)},1;`];
	return {
		...city,
		time: 60,
		goldrate: coins,
		gold: `${byTheMinute};${Math.trunc(byTheMinute * 2.5)}`,
		placerate: 60,
		equipmentrate: HOURLY_GEAR,
		itemrate: hourlyGoods(place),
		probabilitygoods: finds.join(""),
		probabilityitems: finds.toReversed().join(""),
		enemyid: stageIds(place).join(";"),
		tjzhanli: power,
		bossArray: bossTeam(city.bossid, levelAt(place)),
		bossreward: `${bossPrize(place)}2,${110_000 + gear},1;16,${fragmentOf(city.bossid)},10;`,
	};
}

/** A table's file, with these rows in place of those from one id up to another. */
function fileWith<T extends TableName>(
	name: T,
	from: number,
	to: number,
	rows: Row<T>[],
): [file: string, text: string] {
	const file = `src/cfg/tables/${name}.tsv`;
	const [head = "", ...lines] = (files.read(file) ?? "").trimEnd().split("\n");
	const written = rows.map((row) => {
		const values = head.split("\t").map((column) => row[column as TableColumns[T]]);
		return [values[0], ...values].join("\t");
	});
	const idOf = (line: string): number => int(line.split("\t", 1)[0]);
	const [before, after] = [lines.filter((line) => idOf(line) < from), lines.filter((line) => idOf(line) >= to)];
	return [file, `${[head, ...before, ...written, ...after].join("\n")}\n`];
}

/** The tables' files, as they have to be. */
export function ruledTables(): ReturnType<typeof fileWith>[] {
	const road = DataManager.getBaseCityInfoById.all();
	const ruled = road.slice(RULED_FROM - 1);
	const start = int(road[RULED_FROM - 2]?.tjzhanli);
	const stages = ruled.flatMap((city) => stagesOf(city, placeOf(city), levelAt(placeOf(city)), city === road.at(-1)));
	const boxes = road.slice(RULED_FROM - 2, -1).filter((city) => placeOf(city) % BOX_EVERY === 0);
	return [
		fileWith(
			"CityInformation",
			FIRST_CITY + RULED_FROM - 1,
			Number.POSITIVE_INFINITY,
			ruled.map((city, i) => cityRow(city, thousands(start + powerAfter(i + 1)))),
		),
		fileWith("duplicate", stageId(RULED_FROM, 0), STAGES_END, stages),
		fileWith(
			"passcity_reward",
			FIRST_BOX,
			Number.POSITIVE_INFINITY,
			boxes.map((city, i) => ({
				id: FIRST_BOX + i,
				name: `Beyond ${city.cityname}`,
				numtotal: city.cityid,
				reward: boxPrize(placeOf(city)),
			})),
		),
	];
}
