/** A city's five stages: who stands in the way to its boss, where, and what the first win there gives. */
import type { ConfigRow } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { Row } from "./rule";

/** Where they are fought, by the city's picture. */
const PLACES: Record<string, readonly string[]> = {
	"city/fort": ["Foothills", "Spring", "Palisade", "Upper Gate", "Summit"],
	"city/garden": ["Orchard", "Lotus Pond", "Library", "Moon Gate", "Pavilion"],
	"city/harbour": ["Reeds", "Quay", "Ropewalk", "Water Gate", "Flagship"],
	"city/hermitage": ["Footpath", "Bamboo Grove", "Herb Garden", "Wicket Gate", "Hut"],
	"city/jungle": ["Riverbank", "Rope Bridge", "Clearing", "Thorn Gate", "Longhouse"],
	"city/flood": ["Dyke", "Drowned Fields", "Rooftops", "Water Gate", "Tower"],
};
/**
 * For a city whose picture has no entry above. Each list needs one name per entry of GUARDS.
 */
const USUAL_PLACES = ["Outskirts", "Mill", "Camp", "Gate", "Hall"];

/**
 * Ids of the kinds as they are written into a stage's `enemyArray1`.
 */
const [SPEARMAN, ARCHER, SHIELD_BEARER, DRUMMER, CAPTAIN, TAOIST] = [80078, 80079, 80080, 80088, 80089, 80090];
/** One for each site; 0 leaves it empty. The strongest shows himself on the stage. */
const GUARDS = [
	{ team: [SPEARMAN, SPEARMAN, 0, ARCHER, ARCHER], leader: SPEARMAN, words: "Who goes there?" },
	{ team: [SHIELD_BEARER, ARCHER, SPEARMAN, SPEARMAN, TAOIST], leader: ARCHER, words: "Not another step!" },
	{ team: [SPEARMAN, SHIELD_BEARER, SPEARMAN, DRUMMER, ARCHER], leader: SHIELD_BEARER, words: "To arms!" },
	{ team: [SHIELD_BEARER, CAPTAIN, SPEARMAN, TAOIST, ARCHER, ARCHER], leader: CAPTAIN, words: "The gate stays shut." },
	{ team: [SHIELD_BEARER, CAPTAIN, SHIELD_BEARER, DRUMMER, TAOIST, ARCHER], leader: CAPTAIN, words: "" },
];
/**
 * Each stage takes the next one, and each city starts one further than the last. City 21 starts at
 * index 20 % 8 = 4, with 70005, and its fifth stage is back at 70018.
 */
const DROPS = [70018, 70013, 70025, 70014, 70005, 70017, 70012, 70015];

/**
 * City 21 has 602101 to 602105. The ids stay below the rule's STAGES_END of 650,000 up to place
 * 499.
 */
export const stageId = (place: number, at: number): number => 600_001 + 100 * place + at;
/**
 * In the order of GUARDS, as `stagesOf` makes its rows, so that a city's list and the table's rows
 * agree.
 */
export const stageIds = (place: number): number[] => GUARDS.map((_, at) => stageId(place, at));

/**
 * Makes one row per entry of GUARDS, chained by `nextDuplicateid`. For place 21 the third stage,
 * `at` 2, has a `beforeTime` of 50, a `killcount` of 212, and drops 1050, 4200 and two of 70012.
 */
export function stagesOf(
	{ cityid, cityname, citydescribe, citypicture, bossid }: ConfigRow<"CityInformation">,
	place: number,
	level: number,
	isLast: boolean,
): Row<"duplicate">[] {
	const boss = DataManager.getBaseTankInfoById(bossid)?.Tankname;
	return GUARDS.map(({ team, leader, words }, at) => {
		const name = (PLACES[citypicture] ?? USUAL_PLACES)[at];
		// The last stage is the boss's: it costs twice the energy, and his line replaces the
		// guards' empty words.
		const isHall = at === GUARDS.length - 1;
		// The hall leads to the next city's first stage, as 602105 to 602201. Behind the last city
		// there is none, so its row gets 0 instead.
		const next = isHall ? stageId(place + 1, 0) : stageId(place, at + 1);
		return {
			duplicateid: stageId(place, at),
			duplicateName: `${cityname}, ${name}`,
			enemyArray1: team.map((kind, site) => (kind ? `${kind},${level},${site + 1};` : "")).join(""),
			enemyArray2: 0,
			enemyArray3: 0,
			beforeTime: 30 + 10 * at,
			nextDuplicateid: isHall && isLast ? 0 : next,
			cityId: cityid,
			energy: isHall ? 10 : 5,
			debuff: 0,
			ndrop: 0,
			sdrop: 0,
			drop: `26,0,${50 * place};6,0,${200 * place};4,${DROPS[(place - 1 + at) % DROPS.length]},${1 + Math.floor(at / 2)};`,
			killcount: 10 * place + at,
			mapID: 1 + ((place - 1) % 4),
			pinzhi: 6,
			size_id: leader,
			animation: 0,
			duihua: isHall ? `${boss} is waiting for you.` : words,
			effect: 0,
			typ: isHall ? 2 : 1,
			miaos: isHall ? citydescribe : `${name} of ${cityname}`,
		};
	});
}
