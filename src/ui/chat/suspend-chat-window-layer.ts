import { Aguaji_zhenrong_anniu_liaotian_fuyou1_png } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { clamp, curves, director, ease, fadeTo, moveTo, Node, Picture, pt, type Touch } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";

const FIRST_X = 60;
const AT_REST = 0.8;
const HELD = 1.2;
/** A finger that stays so near to where it came down taps. */
const SLACK = 30;
/** Seconds after a tap in which the next one is too soon. */
const GUARD = 0.5;
/** Seconds without a touch until it withdraws, and how long that takes. */
const LINGERS = 1;
const WITHDRAWS = 0.25;
const FAINT = 190;

/**
 * The button that floats over the game: a tap opens or closes the private chat, a drag puts it out of the way. Left alone
 * it turns faint, and beside an edge it slides half behind it, where no screen has anything to read.
 */
export class SuspendChatWindowLayer extends Node {
	/** Above the pop-ups, below a guide. */
	static readonly DEPTH = 2;

	/** Takes the touches, in the picture's whole size. Stories hide it. */
	readonly touchSuspend = this.addChild(new Node());
	private readonly picture = this.touchSuspend.addChild(new Picture(Aguaji_zhenrong_anniu_liaotian_fuyou1_png));
	/** The finger that holds it. */
	private finger: Touch | null = null;
	private isMove = false;
	/** A tap may open or close the chat now. */
	private isTouch = true;

	constructor() {
		super();
		const { touchSuspend: button, picture } = this;
		button.size = picture.size;
		button.anchor = pt(0.5, 0.5);
		button.position = pt(FIRST_X, director.height / 2);
		picture.position = pt(button.width / 2, button.height / 2);
		picture.scale = AT_REST;
		button.touch = {
			swallows: true,
			began: (touch) => this.onPress(touch),
			moved: (touch) => this.onDrag(touch),
			ended: () => this.onRelease(),
			cancelled: () => this.letGo(),
		};
		this.updating = true;
	}

	/** It comes along into every scene, and shows in the game's alone. */
	protected override onEnter(): void {
		this.update();
		// The window may have become lower.
		this.touchSuspend.y = Math.min(this.touchSuspend.y, director.height - this.touchSuspend.height / 2);
		if (SceneManager.isGame) this.scheduleOnce(this.withdraw, LINGERS);
	}

	/** It gives way to a pop-up, but not to the chat and what that has opened, nor to the menu that its tap closes. */
	protected override update(): void {
		const host = SceneManager.getTopLayer();
		const isModal = (layer: Node): boolean => layer instanceof TopBaseLayer && layer !== host.moreLayer;
		this.visible = SceneManager.isGame && (Boolean(host.chatLayer?.isShow) || !host.children.some(isModal));
	}

	private readonly withdraw = (): void => {
		const { x, y } = this.touchSuspend;
		const edge = [0, director.width].find((side) => Math.abs(x - side) <= FIRST_X);
		this.touchSuspend.run(ease(curves.sineOut, moveTo(WITHDRAWS, edge ?? x, y)));
		this.picture.run(fadeTo(WITHDRAWS, FAINT));
	};

	private onPress(touch: Touch): boolean {
		// What a guide points at may lie below it.
		if (this.finger || SceneManager.getTopLayer().gameGuideLayer?.running) return false;
		this.finger = touch;
		this.isMove = false;
		this.unschedule(this.withdraw);
		for (const node of [this.touchSuspend, this.picture]) node.stopActions();
		this.picture.opacity = 255;
		this.picture.scale = AT_REST * HELD;
		return true;
	}

	private onDrag({ start, point }: Touch): void {
		const { width, height } = this.touchSuspend;
		const x = clamp(point.x, width / 2, director.width - width / 2);
		const y = clamp(point.y, height / 2, director.height - height / 2);
		if (Math.abs(point.x - start.x) <= SLACK && Math.abs(point.y - start.y) <= SLACK) return;
		this.touchSuspend.position = pt(x, y);
		this.isMove = true;
	}

	private letGo(): void {
		this.finger = null;
		this.picture.scale = AT_REST;
		this.scheduleOnce(this.withdraw, LINGERS);
	}

	private onRelease(): void {
		this.letGo();
		if (this.isMove) return;
		if (!this.isTouch) return UI_Tools.showTips(STRID.QNDTKL);
		this.isTouch = false;
		this.scheduleOnce(() => {
			this.isTouch = true;
		}, GUARD);
		this.showChatWindow();
	}

	private showChatWindow(): void {
		const host = SceneManager.getTopLayer();
		if (host.chatLayer?.isShow) {
			host.removeChatLayer();
			host.removeFriendInfoLayer();
			host.removeUserFormationLayer();
		} else {
			host.showChatLayer();
			host.removeMoreLayer();
		}
	}
}
