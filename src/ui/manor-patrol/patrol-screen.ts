import { listen } from "#kit";
import { ports } from "#model/ports";
import { MANOR_PATROL, MSG_RESULT_MANORPATROL as RESULT } from "#msg/manor-patrol";
import { isMsg } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager, REQUEST_LOST } from "#net/net-manager";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";

/** The queue repeats a request whose reply was lost; when the first was carried out, these refuse the second. */
const DONE_ALREADY: readonly number[] = [
	RESULT.HAVECHALLENGE,
	RESULT.UNFINISHED,
	RESULT.TANKHAVEPATROL,
	RESULT.UNPATROL,
];

/** A screen that hears the signed queue. Whenever it can't know what the server has done, the record is read anew. */
export abstract class PatrolScreen extends PlaceScreen {
	/** Draws all of it from the record. */
	protected abstract updateInfo(): void;

	constructor(layout: string, title: string) {
		super({ layout, title });
		this.hideChatButton();
		followRecord(this, () => this.updateInfo());
		listen(this, REQUEST_LOST, (sender) => sender === MANOR_PATROL && ports.doubtRecord());
	}

	protected override onEnter(): void {
		super.onEnter();
		NetManager.Register(this);
		this.updateInfo();
	}

	protected override onExit(): void {
		NetManager.UnRegister(this);
		// Between two attempts the player can leave, and then nobody hears the reply.
		if (NetManager.sending) ports.doubtRecord();
	}

	onmessage(_reply: Net_Client): void {}

	/** Whether this is the good reply to a message. A refusal is told if it has a text among `refusals`. */
	protected isGranted(reply: Net_Client, msgId: string, refusals: Readonly<Record<number, string>> = {}): boolean {
		if (!isMsg(reply.getMsgID(), msgId)) return false;
		const code = Number(reply.getMsgState());
		const tip = refusals[code];
		if (tip) UI_Tools.showTips(tip);
		if (DONE_ALREADY.includes(code)) ports.doubtRecord();
		return code === RESULT.OK;
	}
}
