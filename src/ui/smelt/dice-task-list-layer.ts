/*
 * Fetches the lap rewards, draws them as claimable rows and sends the claim for a tapped one.
 * `open` starts the request, its reply fills the list, and each row made by `describe` carries a
 * callback into `claim`. A granted claim marks its row at once and then asks again, so the
 * server's answer replaces the local mark.
 */
import type { kxAchieveInfo } from "#cfg/messages.gen";
import { ui_choujiang_quanshujiangli1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { getItemListByStr } from "#model/items";
import { claimState } from "#model/rewards/claim-state";
import { BTN_STATE } from "#model/smelt/prize-ring";
import { MSG_smelt_dice_revReward, MSG_smelt_dice_taskList } from "#msg/smelt";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { keepAsking } from "#utils/keep-asking";
import { onBoardReply } from "./replies";

/** The rewards for laps on the prize board. They keep the server's order, as a claim names a task by its place. */
export class TopDiceTaskListLayer extends PopUpWindow {
	private readonly list = claimList<kxAchieveInfo>(find(this.ui, "slv_cjqsjl1_neirong", Panel), (task) =>
		this.describe(task),
	);
	private readonly ask = keepAsking(this, () =>
		MSG_smelt_dice_taskList.send(onBoardReply(({ achieveList = [] }) => this.list.present(achieveList, true))),
	);

	constructor() {
		super(ui_choujiang_quanshujiangli1_json, ["btn_cjqsjl1_guanbi", "btn_cjqsjl1_guanbi2"]);
	}

	open(): void {
		this.ask();
	}

	private describe(task: kxAchieveInfo): Claim {
		const { achieveState = "0", finishNum = 0, totalNum = 0 } = task;
		const state = int(achieveState);
		return {
			title: makeStr(STRID.ZWQKLQ, totalNum),
			progress: [finishNum, totalNum],
			rewards: getItemListByStr(task.rewardStr).slice(0, 1),
			state: claimState(state !== BTN_STATE.NO, state === BTN_STATE.RECIEVED),
			claim: () => this.claim(task),
		};
	}

	private claim(task: kxAchieveInfo): void {
		// The search is by identity and gives a zero-based place, so `task` has to be the very
		// object that the list holds.
		MSG_smelt_dice_revReward.send(
			this.list.entries.indexOf(task),
			onBoardReply(({ rewardStr = "" }) => {
				receive(rewardStr);
				// The reward is shown even if the window has closed meanwhile; only the redraw and
				// the new request need it open.
				if (!this.alive) return;
				task.achieveState = `${BTN_STATE.RECIEVED}`;
				this.list.redraw();
				this.ask();
			}),
		);
	}
}
