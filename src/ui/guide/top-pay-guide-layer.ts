import { LAYER_ID } from "#cfg/layer-id";
import { ui_yindao_fufei_json } from "#cfg/res.gen";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Picture, Text } from "#kit";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { openWelfare } from "#ui/widgets/event-ways";

const { GUIDE_ID, GUIDE_TYPE } = PayGuideManager;

interface Action {
	caption: string;
	go(): void;
}

const RECHARGE: Action = { caption: STRID.QWCZ, go: () => SceneManager.getTopLayer().showVipRechargeLayer() };

interface Prompt {
	picture: string;
	title: string;
	promise: string;
	/** For a player who need not recharge first. */
	buy?: Action;
}

const PROMPTS: Readonly<Record<number, Prompt>> = {
	[GUIDE_ID.KAIFUJIJIN]: {
		picture: "res/img/fufei/jijin.webp",
		title: STRID.YDJJ,
		promise: STRID.YDJJSM,
		buy: { caption: STRID.LJGM, go: openFund },
	},
	[GUIDE_ID.UPGRADEVIP]: { picture: "res/img/fufei/vip.webp", title: STRID.YDVIP, promise: STRID.YDVIPSM },
	[GUIDE_ID.SHENJIANGFULI]: {
		picture: "res/img/fufei/shenjiang.webp",
		title: STRID.YDSJ,
		promise: STRID.YDSJSM,
		buy: { caption: STRID.LJGM, go: () => SceneManager.showLayer(LAYER_ID.TANK_UPGRADE_REWARDS) },
	},
	[GUIDE_ID.WEALACTIVITY]: {
		picture: "res/img/fufei/fuli.webp",
		title: STRID.YDFL,
		promise: STRID.YDFLSM,
		buy: { caption: STRID.QWHUODONG, go: openWelfare },
	},
};

function openFund(): void {
	ActivityManage.openActivity = ActivityType.ACTIVITY_KAIFUJIJIN;
	SceneManager.showLayer(LAYER_ID.ACTIVITY);
}

/** One offer with one button. A tap anywhere else closes it. */
export class TopPayGuideLayer extends PopUpWindow {
	private readonly button = find(this.ui, "btn_go", Button);
	private readonly hand = this.ui.addChild(UI_Tools.createNewUIAnimation("zhiyin"), 1);
	private action = RECHARGE;

	constructor() {
		super(ui_yindao_fufei_json, []);
		UI_Tools.onClick(this, () => this.remove());
		UI_Tools.onClick(this.button, () => {
			this.action.go();
			this.remove();
		});
		find(this.ui, "panel_light", Panel).addChild(UI_Tools.createNewUIAnimation("jueseshengji_2")).play(0);
		find(this.ui, "lb_hint", Text).run(UI_Tools.blingAction());
		this.hand.position = { x: this.button.x + this.button.width / 3, y: this.button.y };
		this.hand.play(1);
	}

	/** `showId`: a `GUIDE_ID`. `showType`: a `GUIDE_TYPE`. */
	open(showId: number, showType?: number): void {
		const prompt = PROMPTS[showId];
		if (!prompt) return;
		const isWelfare = showId === GUIDE_ID.WEALACTIVITY;
		this.action = ((isWelfare || showType === GUIDE_TYPE.BUY) && prompt.buy) || RECHARGE;
		this.hand.visible = isWelfare;
		find(this.ui, "img_offer", Picture).file = prompt.picture;
		this.write("lb_title", prompt.title);
		this.write("lb_promise", prompt.promise);
		if (this.button.caption) this.button.caption.text = this.action.caption;
	}
}
