/*
 * Shows the red envelope, how many were released and how many this player may take. Each draw
 * works these out from the VIP level and the last server info, then switches the envelope, its
 * button and its glow together. A tap on the envelope or the button goes to the take function of
 * the owner, and the flash plays only when that calls back.
 */
import { ui_huodong_shuangshiyi2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import {
	Button,
	curves,
	delay,
	ease,
	find,
	forever,
	layOut,
	Panel,
	Picture,
	pt,
	rotateTo,
	sequence,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { redBagQuota } from "#model/festival/double-eleven";
import { MSG_elevenActivity_info } from "#msg/festival";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { EventPage } from "#ui/widgets/event-screen";
import { Parts } from "#utils/parts";

/** From this VIP level on a player may take as many as were released. */
const VIPLIMIT = 6;
const LARGEST = 1.25;

/**
 * Four short turns, then a rest of 1.6. The last angle is 0, so the envelope rests upright and the
 * next round starts from there.
 */
const wobble = () =>
	forever(sequence(...[-4, 4, -2, 0].map((angle) => ease(curves.sineInOut, rotateTo(0.14, angle))), delay(1.6)));

/** The red envelope, which shakes and shines while one can be had. */
export class RedBagPage extends Widget implements EventPage {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong_shuangshiyi2_json));
	private readonly stand = find(this.ui, "panel_envelope", Panel);
	private readonly envelope = find(this.ui, "img_envelope", Picture);
	private readonly glow = this.stand.addChild(UI_Tools.createNewUIAnimation("shenmibaozang3"));
	private readonly flash = this.stand.addChild(UI_Tools.createNewUIAnimation("shenmibaozang2"), 2);

	/** `take` asks for an envelope, and calls `burst` when it is granted. */
	constructor(take: (burst: () => void) => void) {
		super();
		this.glow.scale = 1.7;
		this.flash.scale = 2;
		// Shared by the button and the envelope, which is why offer has to enable or disable both.
		const onTake = (): void => take(() => this.flash.play("burst"));
		Parts.onButton(this.ui, "btn_hdssy2_linghongbao", onTake);
		UI_Tools.onClick(this.envelope, onTake);
		Parts.onButton(this.ui, "btn_hdssy2_tidengji", () => SceneManager.getTopLayer().showVipRechargeLayer());
	}

	draw(): void {
		const { vipLevel } = DataManager.roleBaseInfo;
		// The released number stays undefined until the server has told it, and the texts below
		// depend on that; a missing taken count simply means 0.
		const { hongbaonum: released, receivenum: taken = 0 } = MSG_elevenActivity_info.serverInfo;
		const isUnlimited = vipLevel >= VIPLIMIT;
		// From level 6 on the released number is the limit, below it the quota of the level.
		const most = (isUnlimited ? released : redBagQuota(vipLevel)) ?? 0;
		// At level 5 the next level is already the unlimited one, so the text needs no count.
		// Below that it names the quota of the next level, and level 6.
		const next =
			vipLevel === VIPLIMIT - 1 ? STRID.XJHYKQ : makeStr(STRID.XJHYKL, redBagQuota(vipLevel + 1) ?? 0, VIPLIMIT);
		Parts.write(this.ui, "lb_hdssy2_shuliang", released ?? "");
		find(this.ui, "pl_hdssy2_shuliang", Panel).visible = released !== undefined;
		Parts.write(
			this.ui,
			"lb_hdssy2_tiaojian1",
			released === undefined ? "" : makeStr(STRID.DQHYDY, vipLevel, taken, most),
		);
		Parts.writeOrHide(this.ui, "lb_hdssy2_tiaojian2", isUnlimited ? "" : next);
		find(this.ui, "btn_hdssy2_tidengji", Button).visible = !isUnlimited;
		// Both limits hold. With a quota of 5, 3 released and 3 taken, nothing is due. While the
		// released number is unknown the limit is 0 and the offer stays off.
		this.offer(taken < Math.min(most, released ?? 0));
		this.fit();
	}

	private offer(isDue: boolean): void {
		UI_Tools.setBtnEnabled(find(this.ui, "btn_hdssy2_linghongbao", Button), isDue);
		this.envelope.touchEnabled = this.glow.visible = isDue;
		this.envelope.stopActions();
		// Stopping in the middle of a shake would leave the envelope tilted, so it is set upright
		// again.
		this.envelope.rotation = 0;
		if (!isDue) return this.glow.stop();
		this.glow.play(0);
		this.envelope.run(wobble());
	}

	/** The envelope takes all the room that the words leave. */
	private fit(): void {
		this.ui.size = this.size;
		layOut(this.ui);
		const { width, height } = find(this.ui, "panel_stage", Panel);
		this.stand.position = pt(width / 2, height / 2);
		// Read after layOut, which settles the size of the stage. A stage 300 high scales an
		// envelope of 400 to 0.75; one of 600 would give 1.5 and is held to 1.25.
		this.stand.scale = Math.min(height / this.envelope.height, LARGEST);
	}
}
