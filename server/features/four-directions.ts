/** The four-direction campaign. Fights cost nothing; camps, tasks and exchanges begin anew each day. */
import { type ConfigRow, entries, int } from "#cfg/table";
import { CAMPS, type Counts, FourDirections, TASK_STATE } from "#model/four-directions/four-directions";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { cities } from "#model/tables/cities";
import {
	MSG_ID_ZHENGZHAN_FIGHT,
	MSG_ID_ZHENGZHAN_INFO,
	MSG_ID_ZHENGZHAN_SHOP,
	MSG_ID_ZHENGZHAN_TASK,
	MSG_RESULT_ZHENGZHAN,
} from "#msg/four-directions";
import { complete, everyDay, fill } from "../accounts";
import { fight } from "../fights/fight";
import { type Team, teamOf, teamOfRow, withWorth } from "../fights/teams";
import { grant, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { usualFight } from "../people";
import { isOpenTo } from "../unlocks";

/**
 * Keeps one day's progress in the four camps and answers fights, tasks and the shop from it. A
 * camp's current stage isn't stored: stageOf follows the chain from the first stage by the number
 * of wins, so a victory only raises a counter. The same counters decide the tasks. Each new day
 * replaces the whole record, which resets wins, claims and exchanges together.
 */
interface Day {
	/** Stages won, by camp. */
	cleared: Counts;
	/**
	 * Task ids as text, just as the table has them, since stateOf compares them unconverted.
	 */
	claimed: string[];
	exchanged: Counts;
}

declare module "../accounts" {
	interface Account {
		fourDirections: Day;
	}
}

/**
 * Also decides which camps exist: a fight for a number without an entry here is refused.
 */
const FIRST_STAGES: Counts = { 1: 650101, 2: 650201, 3: 650301, 4: 650401 };
/** In a task's `target`, in place of a camp. */
const ALL_CAMPS = 0;

/**
 * Builds new objects on each call, so that no two accounts share their counters.
 */
const morning = (): Day => ({ cleared: {}, claimed: [], exchanged: {} });

complete((account) => {
	account.fourDirections ??= morning();
});
everyDay((account) => {
	account.fourDirections = morning();
});
fill((account) => {
	account.fourDirections = { cleared: { 1: 2, 2: 5, 3: 1 }, claimed: ["1"], exchanged: { 1: 2, 2: 5 } };
});

/** Null for a camp that is cleared. */
function stageOf({ cleared }: Day, camp: number): ConfigRow<"duplicate"> | null {
	// With 2 wins in camp 1, the walk starts at 650101 and takes two steps along nextDuplicateid.
	// Once the chain has ended there is no stage, and the loop stops with null.
	let stage = cities.getBaseDuplicateById(FIRST_STAGES[camp] ?? 0);
	for (let won = 0; stage && won < (cleared[camp] ?? 0); won++)
		stage = cities.getBaseDuplicateById(stage.nextDuplicateid);
	return stage;
}

/** As strong as a player of their level. */
function guardsOf({ duplicateName, enemyArray1 }: ConfigRow<"duplicate">): Team {
	// The level is the second field of the first enemy, and it sets the strength of the whole
	// team.
	const level = int(entries(enemyArray1)[0]?.split(",")[1]);
	return withWorth(teamOfRow(duplicateName, enemyArray1), usualFight(level));
}

function stateOf({ cleared, claimed }: Day, { id, target }: ConfigRow<"zheng_zhan_task">): number {
	if (claimed.includes(id)) return TASK_STATE.CLAIMED;
	// A target holds a camp and a goal. With 2, 5 and 1 wins, "2,5" is reached, but "0,10" is not,
	// because all camps together make 8.
	const [camp, goal = 0] = target.split(",").map(int);
	const won = CAMPS.reduce((sum, one) => sum + (camp === ALL_CAMPS || camp === one ? (cleared[one] ?? 0) : 0), 0);
	return won >= goal ? TASK_STATE.CLAIMABLE : TASK_STATE.UNFINISHED;
}

handle(MSG_ID_ZHENGZHAN_INFO, ({ fourDirections: day }) => {
	// A cleared camp is sent with stage 0 but keeps its number of wins.
	const camp = (id: number): string =>
		JSON.stringify({ duplicateId: int(stageOf(day, id)?.duplicateid ?? 0), diJiGuan: day.cleared[id] ?? 0 });
	return {
		duplicateInfo1: camp(1),
		duplicateInfo2: camp(2),
		duplicateInfo3: camp(3),
		duplicateInfo4: camp(4),
		taskInfo: JSON.stringify(Object.fromEntries(FourDirections.tasks().map((task) => [task.id, stateOf(day, task)]))),
		shopInfo: JSON.stringify(day.exchanged),
	};
});

handle(MSG_ID_ZHENGZHAN_FIGHT, (account, { shiliId = 0 }) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.ZHENGZHAN) || !FIRST_STAGES[shiliId]) return MSG_RESULT_ZHENGZHAN.NO_STAGE;
	const day = account.fourDirections;
	const stage = stageOf(day, shiliId);
	if (!stage) return MSG_RESULT_ZHENGZHAN.CLEARED;
	const { report, won } = fight(teamOf(account), guardsOf(stage));
	// A lost fight changes nothing, so the same stage can be tried again at once.
	if (!won) return { battleOrderTower: report };
	day.cleared[shiliId] = (day.cleared[shiliId] ?? 0) + 1;
	grant(account, stage.drop);
	return { battleOrderTower: report, reward: stage.drop };
});

handle(MSG_ID_ZHENGZHAN_TASK, (account, { taskID }) => {
	const task = FourDirections.tasks().find(({ id }) => int(id) === taskID);
	// A claimed task is in another state than CLAIMABLE, so this one check also stops a second
	// claim.
	if (!task || stateOf(account.fourDirections, task) !== TASK_STATE.CLAIMABLE) return REFUSED;
	account.fourDirections.claimed.push(task.id);
	grant(account, task.award);
	return {};
});

handle(MSG_ID_ZHENGZHAN_SHOP, (account, { shopId }) => {
	const { exchanged } = account.fourDirections;
	const good = FourDirections.goods().find(({ id }) => int(id) === shopId);
	if (!good || !isOpenTo(account, LEVELLIMIT_TYPE.ZHENGZHAN)) return REFUSED;
	// The limit is checked before spend takes the price, so nobody pays for an exchange he can't
	// have.
	if (FourDirections.leftOf(good, exchanged) <= 0) return MSG_RESULT_ZHENGZHAN.NO_TIMES;
	if (!spend(account, good.item)) return MSG_RESULT_ZHENGZHAN.TOO_POOR;
	grant(account, good.award);
	// The answer carries the exchanges made today, this one included, and not how many are left.
	const surplusTime = (exchanged[good.id] ?? 0) + 1;
	exchanged[good.id] = surplusTime;
	return { surplusTime };
});
