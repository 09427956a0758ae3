import { Node, type Text } from "#kit";
import { Formats } from "#model/formats";
import { serverNow } from "#model/session";

/**
 * Makes a text tell a time that runs, as "01:59:07". It goes by the server's clock, so it is right after a pause too,
 * and it ends with its text.
 *
 *     const left = new TickingLabel(label, (time) => makeStr(STRID.SYSJ, time));
 *     left.countDown(milliseconds, () => this.draw());
 */
export class TickingLabel extends Node {
	/** As last shown. */
	seconds = 0;
	private tickOn = (): void => {};

	constructor(
		private readonly text: Text,
		private readonly words: (time: string) => string = (time) => time,
	) {
		super();
		text.addChild(this);
	}

	/** `ended` is heard at 0; at once when no whole second is left. */
	countDown(milliseconds: number, ended?: () => void): void {
		this.start(milliseconds, -1, ended);
	}
	countUp(milliseconds: number): void {
		this.start(milliseconds, 1);
	}
	stop(): void {
		this.unschedule(this.tickOn);
	}

	private start(milliseconds: number, direction: 1 | -1, ended?: () => void): void {
		this.stop();
		const began = serverNow();
		this.tickOn = () => {
			const passed = Math.round((serverNow() - began) / 1000);
			this.seconds = Math.max(0, Math.trunc(milliseconds / 1000) + direction * passed);
			this.text.text = this.words(Formats.getTimeStringForSecond(this.seconds));
			if (direction > 0 || this.seconds > 0) return;
			this.stop();
			ended?.();
		};
		this.schedule(this.tickOn, 1);
		this.tickOn();
	}
}
