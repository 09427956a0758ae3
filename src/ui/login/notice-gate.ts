import { STRID } from "#cfg/texts";
import { storage } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";

/** The text that was closed last on this device. */
const READ = "notice";

/** The notice on the way to the login. It opens by itself once for each text; whoever has read it goes on at once. */
export class NoticeGate {
	/** What the login service tells; "" until it has. */
	private text = "";
	private isAhead = false;

	/** `opens`: the notice is about to cover the screen. `passed`: it was closed, or there is nothing new. */
	constructor(
		private readonly opens: () => void,
		private readonly passed: () => void,
	) {}

	/** A device that has never shown one shows it before the service has answered. */
	begin(): void {
		this.isAhead = true;
		if (storage.get(READ) === null) this.show();
	}

	show(): void {
		this.opens();
		SceneManager.getTopLayer().showLoginNoticeLayer(this.text);
	}

	hear(text: string): void {
		this.take(text, text !== "" && text !== storage.get(READ));
	}
	/** The service can't be reached. */
	lose(): void {
		this.take(STRID.WLCW, false);
	}
	private take(text: string, isNew: boolean): void {
		const { loginNoticeLayer } = SceneManager.getTopLayer();
		this.text = text;
		if (loginNoticeLayer) loginNoticeLayer.take(text);
		else if (this.isAhead && isNew) this.show();
		else this.pass();
	}

	closed(text: string): void {
		storage.set(READ, text);
		this.pass();
	}
	private pass(): void {
		if (this.isAhead) this.passed();
		this.isAhead = false;
	}
}
