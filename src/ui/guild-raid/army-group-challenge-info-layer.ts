/*
 * Shows the player's raid attempts with the countdown to the next one, and asks the server for it
 * when the countdown runs out. A one-second timer redraws the figures from the shared role data
 * and the last resume reply, then calls ask() if the wait is over and isupdate permits. ask()
 * lowers that flag and its reply raises it again, so the timer does not repeat a question that is
 * still open.
 */
import { ui_juntuan_yanlianying3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { find, listen, Node, pt, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage, ArmyGroupType } from "#model/guild/army-group-manage";
import { RAID_CHANGED } from "#model/guild-raid/record";
import { RAID_ATTEMPTS } from "#model/guild-raid/rules";
import { serverNow } from "#model/session";
import { MSG_resume } from "#msg/resume";
import { MSG_STATE_OK } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { offerAttempt } from "./attempts";

/** Seconds after a question that came to nothing. */
const PAUSE = 5;

const isStockFull = (): boolean =>
	DataManager.roleBaseInfo.guiddare >= int(DataManager.getBaseResumedateInfoById(RAID_ATTEMPTS)?.zuida);

/** The bar below the chapter list and the map: the attempts, the wait for the next, and three buttons. */
export class ArmyGroupChallengeInfoLayer extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_yanlianying3_json));
	private readonly rewards = Parts.onButton(this.ui, "btn_jtyly3_jiangli", () =>
		SceneManager.getTopLayer().showArmyGroupPassReward(),
	);
	/** The bar may ask for the next attempt. */
	private isupdate = true;

	constructor() {
		super();
		Parts.onButton(this.ui, "btn_jtyly3_chengji", () => SceneManager.getTopLayer().showArmyGroupDamageRankInfo());
		Parts.onButton(this.ui, "btn_jtyly3_goumai", () => offerAttempt());
		followRecord(this, () => this.initData());
		listen(this, RAID_CHANGED, () => this.updataprize());
	}

	protected override onEnter(): void {
		this.schedule(this.updateTime, 1);
		this.initData();
		this.updataprize();
		this.ask();
	}

	initData(): void {
		Parts.write(this.ui, "lb_jtyly3_cishuo", DataManager.roleBaseInfo.guiddare);
		Parts.write(this.ui, "lb_jtyly3_shijian", UI_Tools.getTimeString(Math.max(0, this.wait)));
		find(this.ui, "panel_next", Widget).visible = !isStockFull();
	}

	updataprize(): void {
		const [, , raid] = ArmyGroupManage.initArmyGroupData(ArmyGroupType.ARMYGROUPTYPE_FUBEN);
		UI_Tools.showRedDotAction(this.rewards, raid.youtgjiangli, pt(142, 58));
	}

	private get wait(): number {
		// Negative once the moment has passed: with a resume time of 1000 and a clock at 1003 it
		// is -3, which initData() shows as 0 and updateTime() takes as due.
		return MSG_resume.serverInfo.Guiddare_resume - serverNow();
	}

	private readonly updateTime = (): void => {
		this.initData();
		if (this.wait <= 0 && this.isupdate) this.ask();
	};

	private ask(): void {
		// With a full stock nothing is sent, and isupdate stays as it was.
		if (isStockFull()) return;
		const allowAfter = (seconds: number): void => {
			// The bar may have left the screen before the reply came; then neither the texts nor
			// the timers are touched.
			if (!this.running) return;
			this.initData();
			// The delay is 0 after a good reply. After a failure the flag stays down for 5
			// seconds, or the next tick would ask again, as the wait is still over.
			this.scheduleOnce(() => (this.isupdate = true), seconds);
		};
		this.isupdate = false;
		SceneManager.SendResume(
			RAID_ATTEMPTS,
			(_reply, stateCode) => allowAfter(stateCode === MSG_STATE_OK ? 0 : PAUSE),
			() => allowAfter(PAUSE),
		);
	}
}
