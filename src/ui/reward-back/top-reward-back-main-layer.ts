/*
 * Lists what can be found back, one row per task, and leads from a row's button to the preview,
 * which sends the claim. Opening asks for the info message; its reply, a successful claim and
 * changes of the record all end in `updateInfo`, which redraws the rows from RewardBackManager.
 * The preview is handed a callback, so the answer to a claim is dealt with here, after the preview
 * has closed.
 */
import { ui_rorad_youxizhushou1_json, ui_rorad_youxizhushou2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, listen, Panel } from "#kit";
import { getTypeListByItemList } from "#model/items";
import { LEVEL_RISEN } from "#model/record/role-news";
import { hasRetrievalsLeft, RewardBackManager, type RewardBackTaskInfo } from "#model/reward-back/reward-back-manager";
import { MSG_RESULT_REWARDBACK, MSG_RewardBack_getReward, MSG_RewardBack_info } from "#msg/reward-back";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

const ROW_HEIGHT = 143;

/**
 * Keyed by state code, and shared by the info request and the claim.
 */
const REFUSALS = {
	[MSG_RESULT_REWARDBACK.ERROR]: STRID.SJYC,
	[MSG_RESULT_REWARDBACK.LOCKED]: STRID.WDDKFD,
	[MSG_RESULT_REWARDBACK.NO_INGOTS]: STRID.YBAOBT,
	[MSG_RESULT_REWARDBACK.NONE_LEFT]: STRID.ZHAOHUICSBZ,
};

class UI_RewardBackCell extends LayoutRow<RewardBackTaskInfo> {
	constructor(private readonly onFindBack: (entry: RewardBackTaskInfo) => void) {
		super(ui_rorad_youxizhushou2_json);
	}

	/**
	 * With `allNum` 3 and `haveGetNum` 1 the text is made from 2 and 3. An `allNum` of 0 leaves
	 * the button in sight but disabled, with the text BKZHAOHUI; once no retrievals are left, the
	 * picture takes the button's place.
	 */
	initData(entry: RewardBackTaskInfo): void {
		const { baseInfo, allNum, haveGetNum, desc } = entry;
		const isDone = allNum > 0 && !hasRetrievalsLeft(entry);
		this.write("lb_name", baseInfo.name);
		this.write("lb_gjyxzs2_neirong", desc);
		this.write(
			"lb_gjyxzs2_yiwancheng",
			allNum > 0 ? makeStr(STRID.ZHAOHUINN, allNum - haveGetNum, allNum) : STRID.BKZHAOHUI,
		);
		const button = this.onButton("btn_gjyxzs2_zhaohui", () => this.onFindBack(entry));
		UI_Tools.setBtnEnabled(button, allNum > 0);
		button.visible = !isDone;
		find(this.ui, "img_gjyxzs2_yizhaohui", Panel).visible = isDone;
	}
}

/** What was missed yesterday, feature by feature. */
export class TopRewardBackMainLayer extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_gjyxzs1_liebiao", Panel),
		ROW_HEIGHT,
		() => new UI_RewardBackCell((entry) => this.onFindBack(entry)),
	);
	/**
	 * `onInfo` has to be read inside the arrow: that field is initialised further down and is
	 * still undefined when this line runs.
	 */
	private readonly ask = keepAsking(this, () => MSG_RewardBack_info.send(this.onInfo), { again: 3 });

	constructor() {
		super(ui_rorad_youxizhushou1_json, ["btn_gjyxzs1_guanbi"]);
		// Before the first reply there are no rows to bring up to date, so an empty list is left
		// alone.
		followRecord(this, () => this.list.entries.length > 0 && this.updateInfo());
		listen(this, LEVEL_RISEN, () => this.ask.quietly());
		this.onButton("btn_gjyxzs1_bangzhu", () => SceneManager.getTopLayer().showTopHelp(HELP_ID.REWARDBACK));
	}

	open(): void {
		this.ask();
	}

	/**
	 * A reply may come when the pop-up has already gone, hence the test of `alive`.
	 */
	private updateInfo(): void {
		if (this.alive) this.list.redraw(RewardBackManager.getRewardBackTaskList());
	}

	/**
	 * Sends nothing itself: it prepares the handler and opens the preview with it. On success the
	 * message takes in the reply first, because the redraw that follows reads the list anew.
	 */
	private onFindBack(entry: RewardBackTaskInfo): void {
		const heard = onReply<"5315">((reply) => {
			MSG_RewardBack_getReward.recv(reply);
			this.updateInfo();
			afterRefresh(getTypeListByItemList(entry.rewardArr), () => UI_Tools.showReward(entry.rewardArr, true));
		}, REFUSALS);
		SceneManager.getTopLayer().showTopRewardBackPreviewLayer(entry, heard);
	}

	/** After a refusal the list shows what was known before. */
	private readonly onInfo: ReplyCallback<"5314"> = (reply, stateCode, msgId) => {
		if (stateCode === MSG_STATE_OK) MSG_RewardBack_info.recv(reply ?? {});
		else UI_Tools.showRefusal(REFUSALS, msgId, stateCode);
		this.updateInfo();
	};
}
