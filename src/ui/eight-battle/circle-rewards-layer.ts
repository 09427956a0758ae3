/*
 * Lists the rewards for laps walked on the board and lets the player claim them row by row.
 * Opening fills the list from the manager; a claim sends the lap's id, and its reply goes into the
 * shared message state before the reward is received and the rows are drawn again from the
 * manager. Each of these passes also sets the red dot on the board's own button.
 */
import { ui_tiaozhan_bzt_pozhenjiangli1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { EightBattleManager, type LapReward } from "#model/eight-battle/eight-battle-manager";
import { getItemListByStr } from "#model/items";
import { claimState } from "#model/rewards/claim-state";
import { MSG_eightBattle_circleReward, MSG_eightBattle_info, MSG_RESULT_EIGHTBATTLE } from "#msg/eight-battle";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { onReply } from "#utils/replies";
import { EightBattleMainLayer } from "./eight-battle-main-layer";

const REFUSALS = { [MSG_RESULT_EIGHTBATTLE.ERROR]: STRID.SJYC, [MSG_RESULT_EIGHTBATTLE.CLAIMED]: STRID.YJLQT };
const SHOWN = 3;

export class TopEightBattleCircleRewardsLayer extends PopUpWindow {
	private readonly list = claimList<LapReward>(find(this.ui, "slv_tzbztpzjl1_liebiao", Panel), (lap) =>
		this.describe(lap),
	);

	constructor() {
		super(ui_tiaozhan_bzt_pozhenjiangli1_json, ["btn_tzbztpzjl1_guanbi"]);
		this.closeWhenCaughtUp();
	}

	open(): void {
		this.updateInfo(false);
	}

	/**
	 * `isKeep` is false on opening and true after a claim, when the rows already stand there.
	 */
	private updateInfo(isKeep: boolean): void {
		const laps = EightBattleManager.getEightBattleCircleRewardsList();
		if (isKeep) this.list.redraw(laps);
		else this.list.present(laps);
		this.write("lb_tzbztpzjl1_tishi3", MSG_eightBattle_info.serverInfo?.circleid ?? "");
		// Undefined when the board is not the current screen, so the pop-up also works without it.
		const button = EightBattleMainLayer.current?.btn_tzbzt3gn2_pozhenjl;
		UI_Tools.showRedDotAction(button, EightBattleManager.isEightBattleCircleRewardShowRedDot());
	}

	/**
	 * `isGet` counts only together with `isReach`, so a lap that has not been reached never shows
	 * as claimed. The row shows at most three rewards, while a claim hands on the whole string.
	 */
	private describe({ baseInfo, isReach, isGet }: LapReward): Claim {
		return {
			title: makeStr(STRID.LJTGZDNC, baseInfo.circle),
			rewards: getItemListByStr(baseInfo.rewardstr).slice(0, SHOWN),
			state: claimState(isReach, isReach && isGet),
			claim: () => this.onGet(baseInfo),
		};
	}

	private onGet({ id, rewardstr }: LapReward["baseInfo"]): void {
		MSG_eightBattle_circleReward.send(
			id,
			onReply((reply) => {
				// The reply is taken in first, because `updateInfo` reads the manager again; the
				// window may be gone by then, hence the `alive` test.
				MSG_eightBattle_circleReward.recv(reply);
				receive(rewardstr, () => this.alive && this.updateInfo(true));
			}, REFUSALS),
		);
	}
}
