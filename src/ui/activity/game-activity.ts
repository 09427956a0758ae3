import type { ConfigRow } from "#cfg/table";
import { type Button, find, layOut, Node, type Size, type Text, Widget } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import type { ItemRecord } from "#model/items";
import { NET, type ReplyCallback } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** What the hub gives a page. */
export interface Setting {
	/** The activity's row in the list. */
	entry: ConfigRow<"huodongliebiao">;
	/** All the room between the hub's tabs and the tab bar. */
	room: Size;
	/** The hub hears the replies to all claims. */
	messageCallback: ReplyCallback;
}

/** The page of one activity. It lives while its tab is the chosen one. */
export abstract class GameActivity extends Node {
	readonly id: number;
	protected readonly ui: Widget;

	constructor(
		protected readonly setting: Setting,
		layout: string,
	) {
		super();
		this.id = Number(setting.entry.id);
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.ui.size = setting.room;
		layOut(this.ui);
	}

	/** Its tab was chosen. */
	myOnEnter(): void {
		this.updateInfo();
	}

	/** Draws it from the records as they are now. */
	abstract updateInfo(): void;

	/** Sends a claim. `rewards` are shown if it is granted. */
	protected claim(rewards: ItemRecord[], send: (callback: ReplyCallback) => void): void {
		ActivityManage.rewardArr = rewards;
		send(this.setting.messageCallback);
	}

	/** The same for a button that is off until the request has ended, in whichever way. */
	protected claimOnce(button: Button, send: (callback: ReplyCallback) => void): void {
		const ended = (): void => {
			if (!this.alive) return;
			UI_Tools.setBtnEnabled(button, true);
			this.updateInfo();
		};
		UI_Tools.setBtnEnabled(button, false);
		NET.inManner({ ended }, () => this.claim([], send));
	}

	/** What the list says of it. */
	protected get about(): string {
		return UI_Tools.inLocalTime(this.setting.entry.shuoming);
	}

	protected part(name: string): Widget {
		return find(this.ui, name, Widget);
	}
	protected write(name: string, words: string | number): Text {
		return Parts.writeOrHide(this.ui, name, words);
	}
	protected onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}
}
