/*
 * Lists the salary rewards in a pop-up and lets the player claim them. `open` sends no request: it
 * builds the rows from the last `MSG_ck_list` reply, so that reply must have come before. A claim
 * goes out with the row's id, and its reply leads to `onClaimed`, which hands out the reward and
 * draws the list again.
 */
import { ui_tiaozhan_kfjjc_lingqujiangli1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { announce, find, Panel } from "#kit";
import { type SalaryReward, salaryRewards } from "#model/cross-arena/salary";
import { getItemListByStr } from "#model/items";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { MSG_ck_list, MSG_ck_reward } from "#msg/cross-arena";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { claimList } from "#ui/widgets/claim-row";
import { SALARY_CLAIMED } from "./args";
import { heardBy } from "./csa-tips";

const { COMPLETED } = CELL_BTN_STATE;

/** What the week's exploits earn. It shows what the board has been told. */
export class TopChallengeKingReward extends PopUpWindow {
	/**
	 * For a row that asks 500 exploits, the bar gets the player's total and 500. Once claimed, the
	 * note reads 500/500, whatever the total is.
	 */
	private readonly list = claimList<SalaryReward>(find(this.ui, "slv_kfjjclqjl1_liebiao", Panel), (row) => ({
		title: row.name,
		// A claimed row has no bar for the figures.
		note: row.state === COMPLETED ? `${STRID.FLYQ} ${row.exploits}/${row.exploits}` : STRID.FLYQ,
		progress: [MSG_ck_list.serverInfo.allExploits, int(row.exploits)],
		rewards: getItemListByStr(row.reward),
		state: row.state,
		claim: () =>
			MSG_ck_reward.send(
				int(row.id),
				heardBy(MSG_ck_reward, () => this.onClaimed()),
			),
	}));

	constructor() {
		super(ui_tiaozhan_kfjjc_lingqujiangli1_json, ["btn_kfjjclqjl1_guanbi"]);
		this.closeWhenCaughtUp();
	}

	open(): void {
		this.list.present(salaryRewards(MSG_ck_list.serverInfo));
	}

	/**
	 * The reply may come after the window has closed. The reward and the announcement must still
	 * go through then, so only the redrawing depends on `alive`.
	 */
	private onClaimed(): void {
		receive(MSG_ck_reward.serverInfo.rewardList);
		announce(SALARY_CLAIMED);
		if (this.alive) this.open();
	}
}
