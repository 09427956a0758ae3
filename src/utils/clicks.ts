import { Node, type Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { NET } from "#net/net";

export const Clicks = {
	/** Acts on a full tap; the click is heard as the finger comes down. */
	onClick<W extends Widget>(widget: W, act: (widget: W) => void): W {
		return widget.onTouch((phase) => {
			if (phase === "began") AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
			// A second finger may have been down before the overlay came.
			if (phase === "ended" && !NET.mustWait()) act(widget);
		});
	},

	/** The same for a widget that a guide may point at: it is the target of this name while it is on the scene. */
	onGuidedClick<W extends Widget>(widget: W, name: string, act: (widget: W) => void): W {
		widget.addChild(new GuideMark(name));
		return Clicks.onClick(widget, () => {
			GuideManager.onBtnPressed(widget);
			act(widget);
		});
	},
};

/** Makes its parent a guide's target, from entering to leaving. */
export class GuideMark extends Node {
	constructor(
		private readonly target = "",
		private readonly parameter?: string | number,
	) {
		super();
	}
	protected override onEnter(): void {
		if (this.target) GuideManager.registerTarget(this.parent, this.target, this.parameter);
	}
	protected override onExit(): void {
		if (GuideManager.getTarget(this.target, this.parameter) === this.parent) GuideManager.unregisterTarget(this.target);
	}
}
