import { Node, type Text } from "#kit";
import { nextClose } from "#model/guild-raid/rules";
import { serverNow } from "#model/session";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Seconds after the close, by when the server has seen it too. */
const GRACE = 2;

/** Makes a text count down to the next close, day after day. `turned` is heard after each. */
export class RaidClock extends Node {
	private closesAt = nextClose(serverNow());

	constructor(
		private readonly text: Text,
		private readonly turned: () => void,
		private readonly words: (time: string) => string = (time) => time,
	) {
		super();
		text.addChild(this);
	}

	protected override onEnter(): void {
		this.schedule(this.draw, 1);
		this.draw();
	}

	readonly draw = (): void => {
		const now = serverNow();
		if (now >= this.closesAt) this.scheduleOnce(this.turned, GRACE);
		this.closesAt = nextClose(now);
		this.text.text = this.words(UI_Tools.getTimeString(this.closesAt - now));
	};
}
