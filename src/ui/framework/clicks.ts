import type { Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";

export const Clicks = {
	/** Acts on a full tap; the click is heard as the finger comes down. */
	onClick<W extends Widget>(widget: W, act: (widget: W) => void): W {
		return widget.onTouch((phase) => {
			if (phase === "began") AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
			if (phase === "ended") act(widget);
		});
	},
};
