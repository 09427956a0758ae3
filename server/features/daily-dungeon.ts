/** The daily dungeons. A defeat costs nothing; a win ends its kind for the day. */
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { BagSizes } from "#model/bag/bag-sizes";
import { DataManager } from "#model/data-manager";
import { cities } from "#model/tables/cities";
import { MSG_ID_DAILY_BATTLE, MSG_RESULT_DAILY } from "#msg/daily-dungeon";
import { everyDay, withPlayer } from "../accounts";
import { did } from "../deeds";
import { dropFactor } from "../double-drop";
import { fight } from "../fights/fight";
import { teamOf, teamOfRow, withWorth } from "../fights/teams";
import { goodsOf, grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { regrow } from "../regrowth";

// Fights one dungeon battle per request and rewards a win. `dailyDuplicateInfo` holds the types
// already won today as `type;` entries: a win adds to it, the daily step empties it. Level, type,
// energy and room for heroes are checked before the fight, but energy is spent only after a win.
everyDay(({ role }) => {
	role.roleinfo.dailyDuplicateInfo = "";
});

handle(MSG_ID_DAILY_BATTLE, (account, { duplicateId = 0 }) => {
	const { roleinfo } = account.role;
	const dungeon = cities.getBaseDailyDuplicateById(duplicateId);
	if (!dungeon) return REFUSED;
	if (roleinfo.level < int(dungeon.level)) return MSG_RESULT_DAILY.LEVEL_TOO_LOW;
	// Goes by type and not by id, so one win closes all dungeons of that type until the next day.
	if (entries(roleinfo.dailyDuplicateInfo).includes(dungeon.type)) return MSG_RESULT_DAILY.NOT_OPEN;
	// Must come before the energy is compared, or energy that has grown back since would not
	// count.
	regrow(account);
	if (roleinfo.energy < int(dungeon.energy)) return MSG_RESULT_DAILY.NO_ENERGY;
	// Asked before the fight, so that nobody wins without room for a hero.
	if (withPlayer(account, () => BagSizes.isFull("heroes"))) return MSG_RESULT_DAILY.HEROES_FULL;

	const keeper = DataManager.getBaseTankInfoById(dungeon.bossrx)?.Tankname ?? dungeon.name;
	// The guards come from the dungeon's row, and their worth is then set to its `power`.
	const guards = withWorth(teamOfRow(keeper, dungeon.enemy), int(dungeon.power));
	const { report, won } = fight(teamOf(account), guards);
	const outcome = { battleOrderTower: report, result: report.result };
	const reward = rewardString(goodsOf(dungeon.reward), dropFactor(account, ActivityType.ACTIVITY_FUBENSHUANGBEI2));
	// The reply names only the last of the goods, although all of them are granted.
	const prize = goodsOf(reward).at(-1);
	if (!won || !prize) return outcome;
	spend(account, `${ITEM_TYPE.TILI},0,${dungeon.energy};`);
	grant(account, reward);
	roleinfo.dailyDuplicateInfo += `${dungeon.type};`;
	did(account, "dailyDungeon");
	return { ...outcome, winStr0: prize.kind, winStr1: prize.id, winStr2: prize.count };
});
