/** The road's cities: their bosses, the sweep, and which of them the player patrols. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import { hourlyExp, sweepMultiple } from "#model/campaign/yields";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { cities } from "#model/tables/cities";
import {
	MSG_ID_FIGHT,
	MSG_ID_LEVEL_CHANGE_CITY,
	MSG_ID_LEVEL_ENTERCITY,
	MSG_ID_SWEEP,
	MSG_RESULT_CAMPAIGN,
} from "#msg/campaign";
import { whole } from "#net/schema";
import { type Account, complete } from "../accounts";
import { beginPause, pauseOf } from "../boss-pause";
import { draw } from "../chance";
import { HOUR, MINUTE, SECOND } from "../clock";
import { did } from "../deeds";
import { fight } from "../fights/fight";
import { teamOf } from "../fights/teams";
import { goodsOf, grant, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { bossTeam, stageTeam } from "./road-foes";

type City = ConfigRow<"CityInformation">;

/** The pause after a boss fight grows with every city that the player has reached. */
const PAUSE_PER_CITY = 20 * SECOND;
/**
 * With 4 cities reached the pause is 80 seconds; from the ninth on it stays at 180.
 */
const LONGEST_PAUSE = 3 * MINUTE;
/** A sweep brings what so long a patrol would, and the army rests as long. */
const SWEEP_TIME = 10 * MINUTE;

/**
 * Undefined for a city that he has not reached; the handlers refuse then.
 */
const reached = ({ role }: Account, cityId: number) => role.roleeventcity.find((city) => city.cityId === cityId);

for (const id of [MSG_ID_LEVEL_ENTERCITY, MSG_ID_LEVEL_CHANGE_CITY] as const)
	handle(id, (account, { cityid = 0 }) => {
		const city = reached(account, cityid);
		if (!city) return REFUSED;
		city.isfirstopen = 0;
		account.role.roleinfo.guajicity = cityid;
		return {};
	});

/** The player patrols the next city from now on; after the last one he stays. */
function moveOn({ role }: Account, passed: number): void {
	// Cities are found by counting up: after 4 comes id 5. The new entry goes to the end, and
	// `complete` below relies on the last one being the furthest.
	const next = DataManager.getBaseCityInfoById(passed + 1);
	if (!next) return;
	const cityId = int(next.cityid);
	const duplicateid = int(entries(next.enemyid)[0]);
	role.roleeventcity.push(whole("EventCityEntry", { cityId, duplicateid }));
	role.roleinfo.guajicity = cityId;
}

/** The road may have grown since he came to its end. */
complete((account) => {
	// Only a beaten last city leads on; if the table still has none behind it, moveOn changes
	// nothing.
	const furthest = account.role.roleeventcity.at(-1);
	if (furthest?.isCross) moveOn(account, furthest.cityId);
});

handle(MSG_ID_FIGHT, (account, { cityid = 0 }) => {
	const record = reached(account, cityid);
	const city = DataManager.getBaseCityInfoById(cityid);
	if (!record || !city) return REFUSED;
	// A beaten boss cannot be fought again, so its reward is paid once.
	if (record.isCross) return MSG_RESULT_CAMPAIGN.BOSS_BEATEN;
	if (pauseOf(account).battletype) return MSG_RESULT_CAMPAIGN.TOO_EARLY;
	const { report, won } = fight(teamOf(account), bossTeam(city));
	// Begins whether he wins or loses, and before moveOn adds a city, so the length counts those
	// reached before this fight.
	const pause = beginPause(account, Math.min(LONGEST_PAUSE, PAUSE_PER_CITY * account.role.roleeventcity.length));
	did(account, "bossFight");
	if (!won) return { battleOrderTower: report, reward: "", ...pause };
	did(account, "bossWin");
	record.isCross = 1;
	moveOn(account, cityid);
	grant(account, city.bossreward);
	return { battleOrderTower: report, reward: city.bossreward, ...pause };
});

function sweepLoot({ role: { roleinfo } }: Account, city: City): string {
	// Ten minutes are a sixth of an hour: 1000 an hour give 166. The fraction is dropped before
	// the VIP multiple, so a double sweep brings 332, not 333.
	const share = (hourly: number): number => Math.trunc((hourly * SWEEP_TIME) / HOUR);
	const goods = [
		{ kind: ITEM_TYPE.EXP, id: 0, count: share(hourlyExp(city, roleinfo.level)) },
		{ kind: ITEM_TYPE.COIN, id: 0, count: share(int(city.goldrate)) },
		...draw(goodsOf(city.probabilityitems), 1, Math.random),
	];
	return rewardString(goods, sweepMultiple(roleinfo.vipLevel));
}

handle(MSG_ID_SWEEP, (account) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.SWEEP)) return MSG_RESULT_CAMPAIGN.SWEEP_LOCKED;
	// Sweeps and boss fights share one pause, so each holds up the other.
	if (pauseOf(account).battletype) return MSG_RESULT_CAMPAIGN.TOO_EARLY;
	const city = DataManager.getBaseCityInfoById(account.role.roleinfo.guajicity);
	// The team fights the first stage of the city that he patrols, not its boss.
	const outskirts = cities.getBaseDuplicateById(entries(city?.enemyid)[0] ?? "");
	if (!city || !outskirts) return REFUSED;
	const { report, won } = fight(teamOf(account), stageTeam(outskirts));
	// A lost sweep has an empty reward, but still counts as a deed and starts the full pause.
	const reward = won ? sweepLoot(account, city) : "";
	grant(account, reward);
	did(account, "sweep");
	return { battleOrderTower: report, reward, ...beginPause(account, SWEEP_TIME) };
});
