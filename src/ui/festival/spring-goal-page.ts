/*
 * Lists one ladder of goals as claim rows. The constructor settles the order, by day for the
 * logins and by the manager's sorting for the rest, and describe turns each row into its title,
 * state, buttons and counts. A full draw also moves the login list to the row that matters, while
 * a draw that keeps places only refreshes the rows already shown.
 */
import { STRID } from "#cfg/texts";
import {
	ACHIEVE_TYPE,
	SPRINGACTIVITY_ID,
	SpringActivityManager,
	type SpringGoalRow,
} from "#model/festival/spring-activity-manager";
import { momentOf } from "#model/moment";
import { claimState } from "#model/rewards/claim-state";
import { GoToAnywhere } from "#ui/framework/jump-table";
import type { Claim } from "#ui/widgets/claim-row";
import { EventList, eventClaimRow } from "#ui/widgets/event-screen";

const DAY = 86_400_000;
const { LOGIN, SINGLEPAY, FUNCTION } = SPRINGACTIVITY_ID;

/** The eighth of February is "2.8". */
function dateOf(day: number): string {
	// Day 1 is the start itself. With a start on the first of February, day 8 adds seven days and
	// gives "2.8".
	const date = momentOf(Number(SpringActivityManager.serverData.starttime) + (day - 1) * DAY);
	return `${date.month}.${date.day}`;
}

function describe(row: SpringGoalRow, claim: () => void): Claim {
	const { activityType, limit, achieveType, showInfo, allCanGetNum } = row;
	const shown: Claim = {
		title: showInfo?.miaoshu.replace("#", activityType === LOGIN ? dateOf(limit) : String(limit)) ?? "",
		rewards: row.rewardsArr,
		state: claimState(achieveType === ACHIEVE_TYPE.CANREWARD, achieveType === ACHIEVE_TYPE.HAVEREWARD),
		claim,
	};
	// A login can only be claimed or waited for, so it gets neither a way to go nor a count.
	if (activityType === LOGIN) return shown;
	shown.go = () => showInfo && GoToAnywhere.go(showInfo.tiaozhuan);
	if (activityType !== FUNCTION) shown.words = { go: STRID.QCZ };
	// Counts down the claims left: 3 in all with 1 taken reads 2/3. The other ladders count up
	// towards their limit.
	if (activityType === SINGLEPAY) shown.note = `${allCanGetNum - row.haveGetNum}/${allCanGetNum}`;
	else shown.progress = [row.progress, limit];
	return shown;
}

/** One ladder of the spring festival. The logins stay in the order of their days, and open at the one that matters. */
export class SpringGoalPage extends EventList<SpringGoalRow> {
	constructor(
		private readonly isLogin: boolean,
		private readonly rows: () => SpringGoalRow[],
		onGet: (row: SpringGoalRow) => void,
	) {
		// The closures use the parameters, since this does not exist before super returns.
		super(
			() => (isLogin ? rows() : SpringActivityManager.sortActivityList(rows())),
			() => eventClaimRow((row) => describe(row, () => onGet(row))),
		);
	}

	/** A row that was just claimed stays where the player tapped it. */
	override draw(keepsPlace: boolean): void {
		if (keepsPlace) {
			const now = this.rows();
			// Walks the old order and looks up the fresh row with the same limit, so limits must
			// be unique within a ladder. A row that is gone yields an empty array, which flatMap
			// drops.
			this.list.redraw(this.list.entries.flatMap((row) => now.find(({ limit }) => limit === row.limit) ?? []));
			return;
		}
		super.draw(false);
		if (!this.isLogin) return;
		const { openday } = SpringActivityManager.serverData;
		const due = this.list.entries.findIndex(
			(row) => row.achieveType === ACHIEVE_TYPE.CANREWARD || row.limit === openday,
		);
		// 0 is already at the top and -1 means no row matches, so neither needs a move.
		if (due > 0) this.list.placeRow(due, this.list.height);
	}
}
