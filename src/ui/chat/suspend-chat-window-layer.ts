import { Aguaji_zhenrong_anniu_liaotian_fuyou1_png } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { clamp, director, Node, Picture, pt, type Touch } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const FIRST_X = 60;
const AT_REST = 0.8;
const HELD = 1.2;
/** A finger that stays so near to where it came down taps. */
const SLACK = 30;
/** Seconds after a tap in which the next one is too soon. */
const GUARD = 0.5;

/** The button that floats over the game: a tap opens or closes the private chat, a drag puts it out of the way. */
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
	}

	/** It comes along into every scene, and shows in the game's alone. */
	protected override onEnter(): void {
		this.visible = SceneManager.isGame;
	}

	private onPress(touch: Touch): boolean {
		// What a guide points at may lie below it.
		if (this.finger || SceneManager.getTopLayer().gameGuideLayer?.running) return false;
		this.finger = touch;
		this.isMove = false;
		this.picture.scale = AT_REST * HELD;
		return true;
	}

	private onDrag({ start, point }: Touch): void {
		const { width, height } = this.touchSuspend;
		const x = clamp(point.x, width / 2, director.width - width / 2);
		const y = clamp(point.y, height / 2, director.height - height / 2);
		if (Math.abs(x - start.x) <= SLACK && Math.abs(y - start.y) <= SLACK) return;
		this.touchSuspend.position = pt(x, y);
		this.isMove = true;
	}

	private letGo(): void {
		this.finger = null;
		this.picture.scale = AT_REST;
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
