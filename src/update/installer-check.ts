/** Asks whether there is a newer Android installer. No service answers that at present, so the start does not ask. */
import { HOST_CLASS } from "#host/host";
import { Node } from "#kit";
import { ports } from "#model/ports";
import { type Answer, exchange } from "#net/exchange";
import { settings } from "#net/settings";

/** Seconds. */
const PATIENCE = 5;
/** What the host answers when the player wants the new installer. */
const AGREED = 1;

/** The two ways in which the start goes on. */
interface Start {
	loadGame(): void;
	sendUpdateMsg(): void;
}

function replyOf({ status, body }: Answer): { status?: unknown; apkUrl?: unknown } | null {
	try {
		return status === 200 && body ? Object(JSON.parse(new TextDecoder().decode(body))) : null;
	} catch {
		return null;
	}
}

export class InstallerCheck extends Node {
	updateApkUrl = "";
	private apkUrl = "";
	private isWaiting = false;

	constructor(private readonly start: Start) {
		super();
	}

	sendApkUpdate(): void {
		const query = new URLSearchParams({
			gameId: settings.GAME_ID,
			channelname: ports.askHost(HOST_CLASS.NATIVE, "getCurChannel"),
			version: ports.askHost(HOST_CLASS.NATIVE, "getVersionCode") || "1",
		});
		this.isWaiting = true;
		this.scheduleOnce(this.updateApkTimeOut, PATIENCE);
		exchange(
			{
				what: "the installer's version",
				method: "POST",
				url: `${this.updateApkUrl}?${query}`,
				timeout: PATIENCE * 1000,
			},
			(answer) => this.handleApkUpdate(answer),
			this.updateApkTimeOut,
		);
	}

	private readonly updateApkTimeOut = (): void => {
		if (this.isWaiting) this.start.loadGame();
		this.isWaiting = false;
	};

	private handleApkUpdate(answer: Answer): void {
		const reply = replyOf(answer);
		if (!reply || !this.isWaiting) return this.updateApkTimeOut();
		this.isWaiting = false;
		this.apkUrl = String(reply.apkUrl);
		// What is installed from there runs as the game.
		if (reply.status === "success" && this.apkUrl.startsWith("https://"))
			ports.callHost(HOST_CLASS.NATIVE, "showUpdateApkDialog");
		else this.start.sendUpdateMsg();
	}

	/** The player's answer to the host's dialog. */
	updateApkCallback(result: number): void {
		if (result !== AGREED) return this.start.sendUpdateMsg();
		ports.callHost(HOST_CLASS.NATIVE, "downloadApk", this.apkUrl);
		this.start.loadGame();
	}
}
