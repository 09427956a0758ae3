/*
 * Places a small menu of three actions beside a tapped member row and closes on any tap. `open`
 * sets the position, looks up the member's name and binds the buttons through `offer`. Two actions
 * ask first and then go to the command center layer, while the third just shows a tip.
 */
import { ui_juntuan_zhihuibu3_2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { clamp, director, type Point, pt, size, Widget } from "#kit";
import { roster } from "#model/guild/members";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { Parts } from "#utils/parts";
import { commandCenterLayer } from "./army-group-command-center";

/** From the middle of the button that opened it. */
const LEFT = 310;
const EDGE = 130;

/** What the leader can do with a member. It stands beside his row, and any tap closes it. */
export class TopArmyGroupRoleManager extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_zhihuibu3_2_json));

	constructor() {
		super();
		this.anchor = pt(0, 0);
		this.size = size(director.width, director.height);
		this.touchEnabled = true;
		this.onTouch((phase) => phase === "ended" && this.remove());
	}

	open(uid: string, serverId: string, at: Point): void {
		const { height } = this.ui;
		// The clamp keeps the whole panel `EDGE` away from both screen ends. For a panel 300 high
		// on a screen of 1000 the bounds are 130 and 570, so a row at y = 800 gives 650 and ends
		// at 570.
		this.ui.position = pt(at.x - LEFT, clamp(at.y - height / 2, EDGE, director.height - EDGE - height));
		const { roleName = "" } = roster().groupRoleList.find(({ roleGuidUid }) => roleGuidUid === uid) ?? {};
		this.offer("shanrang", () => {
			askIf(true, makeStr(STRID.SFYJLM, roleName), () => commandCenterLayer()?.handOver(uid, serverId));
		});
		this.offer("renmian", () => UI_Tools.showTips(STRID.GGNZWK));
		this.offer("tichu2", () => {
			askIf(true, makeStr(STRID.SFTICL, roleName), () => commandCenterLayer()?.expel(uid, serverId));
		});
	}

	private offer(name: string, act: () => void): void {
		Parts.onButton(this.ui, `btn_jtzhb3_2_${name}`, () => {
			// The menu goes first, so the question or tip does not share the screen with it; `act`
			// needs nothing from the menu, since `uid` and `serverId` are captured.
			this.remove();
			act();
		});
	}
}
