/*
 * Draws one box and moves it between rest, strike and shuffle. The last settled status is kept in
 * localStatus; a strike compares it with the new one to choose a movement and a tip, and settles
 * on the new status only when the movement is over. A shuffle changes the status halfway, while
 * the box is in the middle. Both show and shuffle send the platform home first, so a new order
 * cuts off a flight that is still running.
 */
import {
	icon_tongquetai_boss_png,
	icon_tongquetai_shangcheng_png,
	icon_tongquetai_wupin_png,
	icon_tongquetai_xiaobing_png,
	icon_tongquetai_yaoshi_png,
	icon_tongquetai_zuiyou_png,
} from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, call, find, moveTo, type Node, Panel, Picture, type Point, pt, sequence } from "#kit";
import { BOX_STATUS, isClosed } from "#model/terrace/terrace";
import { UI_Tools } from "#ui/framework/ui-tools";

const { BOX_NOOPEN, BOX_BROKEN, BOX_GOODS, BOX_SHOP, BOX_KEY, BOX_BOSS, BOX_MONSTER, BOX_BESTGOODS } = BOX_STATUS;

/**
 * A status without an entry, such as a closed or cracked box, has no picture, tip or sparkles.
 */
const FINDS: Partial<Record<number, { image: string; tip?: string; sparkles?: true }>> = {
	[BOX_GOODS]: { image: icon_tongquetai_wupin_png },
	[BOX_SHOP]: { image: icon_tongquetai_shangcheng_png },
	[BOX_KEY]: { image: icon_tongquetai_yaoshi_png, tip: STRID.GXNCGW, sparkles: true },
	[BOX_BOSS]: { image: icon_tongquetai_boss_png, tip: STRID.GXNCGN },
	[BOX_MONSTER]: { image: icon_tongquetai_xiaobing_png, tip: STRID.GXNCGY },
	[BOX_BESTGOODS]: { image: icon_tongquetai_zuiyou_png, sparkles: true },
};

/** The figure's movements, in their order. */
const MOVEMENT = { whole: 0, holds: 1, cracks: 2, bursts: 3, cracked: 4, cracksMore: 5, breaks: 6, open: 7 };
const RAISED = 20;
const PRESSED_ZOOM = 0.1;
const SHUFFLE_SECONDS = 0.3;

/**
 * With one argument it gives the movement at rest, with two that of a strike. The short arrays are
 * indexed by the status itself, and a status beyond them takes the fallback: at rest 0 gives 0, 1
 * gives 4 and 2 gives 7. A strike on an uncracked box gives 1, 2 or 3 in the same way.
 */
function getBoxAnimationIdx(old: number, now?: number): number {
	if (now === undefined) return [MOVEMENT.whole, MOVEMENT.cracked][old] ?? MOVEMENT.open;
	if (old === BOX_BROKEN) return now === BOX_BROKEN ? MOVEMENT.cracksMore : MOVEMENT.breaks;
	return [MOVEMENT.holds, MOVEMENT.cracks][now] ?? MOVEMENT.bursts;
}

/**
 * Finds without a tip of their own, such as goods, give undefined, and strike then shows none.
 */
function getOpenBoxTips(old: number, now: number): string | undefined {
	if (now === BOX_NOOPEN) return old === BOX_NOOPEN ? STRID.HYHNWN : undefined;
	if (now === BOX_BROKEN) return old === BOX_NOOPEN ? STRID.JYJYKL : STRID.ZJBJY;
	return FINDS[now]?.tip;
}

/** One of the nine boxes on its platform. */
export class BoxPanel {
	readonly button: Button;
	readonly localPos: Point;
	private readonly platform: Panel;
	private readonly itemImg: Picture;
	private readonly boxAnimation = UI_Tools.createNewUIAnimation("tongquetai");
	private readonly starParticle = UI_Tools.createParticle("tongquetai_daoju");
	private localStatus: number = BOX_NOOPEN;

	constructor(
		ui: Node,
		readonly boxId: number,
	) {
		this.platform = find(ui, `img_tqt2_pingtai${boxId}`, Panel);
		// The layout's place, read before any flight; goHome and the second half of a shuffle lead
		// back here.
		this.localPos = this.platform.position;
		this.button = find(ui, `btn_tqt2bx_baoxiang${boxId}`, Button);
		this.button.zoom = PRESSED_ZOOM;
		this.button.addChild(this.boxAnimation).position = pt(this.button.width / 2, this.button.height / 2 + RAISED);
		this.itemImg = find(ui, `img_tqt2bx_baoxiang${boxId}`, Picture);
		// One depth above the find's picture, so that the sparkles are drawn over it.
		this.platform.addChild(this.starParticle, this.itemImg.depth + 1).position = this.itemImg.position;
	}

	/** At home and at rest, whatever it was doing. */
	show(status: number): void {
		this.goHome();
		this.setBoxStatus(status);
	}

	/** Plays the strike, tells what came of it, and goes on. */
	strike(status: number, then: () => void): void {
		// Tip and movement both depend on the status before the strike, so they are chosen before
		// show overwrites localStatus.
		const tip = getOpenBoxTips(this.localStatus, status);
		// Over its neighbours, or they would hide the hammer.
		this.platform.depth = 1;
		this.boxAnimation.play(getBoxAnimationIdx(this.localStatus, status));
		this.boxAnimation.onMovement = (event) => {
			if (event === "start") return;
			if (tip) UI_Tools.showTips(tip);
			// This clears onMovement before then is called, so one strike calls it once. A show
			// from outside during the movement clears it too, and then is not called at all.
			this.show(status);
			then();
		};
	}

	/** To the middle, and back as a new box. */
	shuffle(middle: Point, status: number): void {
		const fly = ({ x, y }: Point) => moveTo(SHUFFLE_SECONDS, x, y);
		this.goHome();
		// Touches come back when setBoxStatus runs in the middle, after 0.3 of the 0.6 seconds, if
		// the new status is a closed one.
		this.button.touchEnabled = false;
		this.platform.run(
			sequence(
				fly(middle),
				call(() => this.setBoxStatus(status)),
				fly(this.localPos),
			),
		);
	}

	private goHome(): void {
		this.platform.stopActions();
		this.platform.position = this.localPos;
		this.platform.depth = 0;
	}

	private setBoxStatus(status: number): void {
		const found = FINDS[status];
		this.localStatus = status;
		// Cleared before the resting movement plays, or its events would reach the handler of the
		// last strike.
		this.boxAnimation.onMovement = null;
		this.boxAnimation.play(getBoxAnimationIdx(status));
		this.button.touchEnabled = isClosed(status);
		this.starParticle.visible = found?.sparkles ?? false;
		this.itemImg.visible = found !== undefined;
		if (found) this.itemImg.file = found.image;
	}
}
