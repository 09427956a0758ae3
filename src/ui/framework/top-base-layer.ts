import { director, listen, Panel } from "#kit";
import { DAY_TURNED, RECORD_CAUGHT_UP } from "#model/record/role-news";
import { serverDay } from "#model/server-day";
import { serverNow } from "#model/session";

/** Half-dark over the whole window: touches that the pop-up's own widgets leave end here. */
export class TopBaseLayer extends Panel {
	constructor() {
		super();
		this.coverWindow();
		this.ground = "skin/shade";
		this.cascadeOpacity = false;
		this.touchEnabled = true;
	}

	protected coverWindow(): void {
		this.size = { width: director.width, height: director.height };
	}

	/** For a pop-up that is one offer: after a lost reply it may have been taken, or have another price. */
	protected closeWhenCaughtUp(): void {
		listen(this, RECORD_CAUGHT_UP, () => this.remove());
	}

	/** For what is offered for one day: at the servers' midnight there is another in its place. */
	protected closeAtMidnight(): void {
		const today = serverDay(serverNow());
		this.schedule(() => serverDay(serverNow()) !== today && this.remove(), 1);
		// The screen below shows yesterday's until it has heard of today's, and may have opened it since.
		listen(this, DAY_TURNED, () => this.remove());
	}
}
