/*
 * Lists recommended players and lets the user apply to one or ask for another list. Requests go
 * through the optional owner; without one, a tap sends nothing. The wait between refreshes runs
 * from a static time, so it carries on in the pop-up that brings the new list.
 */
import { ui_haoyou_tuijianhaoyou1_json, ui_haoyou_tuijianhaoyou2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, size, Text } from "#kit";
import type { RoleFriendInfo } from "#model/friends/role-friend-info";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { listIn } from "#ui/widgets/row-list";
import { secondsLeft } from "#utils/seconds-left";
import { PlayerRow } from "./player-row";

/** Seconds from one refresh to the next. */
const REFRESH_PAUSE = 10;

/** Sends the pop-up's requests, and tells of their refusals. */
export interface RecommendOwner {
	/** The new list comes in a new pop-up. */
	recommend(): void;
	applyTo(player: RoleFriendInfo, granted: () => void): void;
}

/** Players who might become friends, those who are online first. */
export class RecommendFriends extends PopUpWindow {
	static readonly CELL_SIZE = size(560, 128);
	/** The device's clock at the last refresh, of whichever pop-up. */
	static LastRefresh = 0;

	/**
	 * Field initialisers run once super() has returned, so `ui` is there to search and the list is
	 * ready when the constructor fills it.
	 */
	private readonly list = listIn(
		find(this.ui, "slv_hytjhy1_tuijian", Panel),
		RecommendFriends.CELL_SIZE.height,
		() => new RecommendRow((player) => this.onAdd(player)),
	);
	private readonly refresh = this.onButton("btn_hytjhy1_shuaxin", () => this.onRefresh());

	constructor(
		players: RoleFriendInfo[],
		private readonly owner?: RecommendOwner,
	) {
		super(ui_haoyou_tuijianhaoyou1_json, ["btn_hytjhy1_guanbi"]);
		// The smallest lastLog comes first, and 0 means online. The sort works in place, so the
		// caller's array is reordered too.
		this.list.redraw(players.sort((one, other) => one.lastLog - other.lastLog));
		find(this.ui, "lb_empty", Text).visible = players.length === 0;
	}

	protected override onEnter(): void {
		super.onEnter();
		this.countDown();
	}

	private countDown(): void {
		// Scheduled before the first draw, so that this draw can stop the ticking at once when no
		// wait is left.
		this.schedule(this.drawWait);
		this.drawWait();
	}

	private readonly drawWait = (): void => {
		const left = secondsLeft(RecommendFriends.LastRefresh, REFRESH_PAUSE);
		this.write("lb_hytjhy1_shijian", left ? makeStr(STRID.LQSJM, left) : "");
		UI_Tools.setBtnEnabled(this.refresh, !left);
		if (!left) this.unschedule(this.drawWait);
	};

	private onRefresh(): void {
		// Set before countDown, which reads it: the button goes grey at once and the full ten
		// seconds begin.
		RecommendFriends.LastRefresh = Date.now();
		this.countDown();
		this.owner?.recommend();
	}

	private onAdd(player: RoleFriendInfo): void {
		// Runs when the application is granted, perhaps after the pop-up has closed. The player is
		// marked in any case, but the rows are redrawn only while the pop-up is alive; the redraw
		// then disables his button through isSendApply.
		this.owner?.applyTo(player, () => {
			UI_Tools.showTips(STRID.HYQQYF);
			player.isSendApply = true;
			if (this.alive) this.list.redraw();
		});
	}
}

class RecommendRow extends PlayerRow {
	constructor(private readonly onAdd: (player: RoleFriendInfo) => void) {
		super({ layout: ui_haoyou_tuijianhaoyou2_json, prefix: "hytjhy2", state: "lb_hytjhy2_zhantai" });
	}

	initData(player: RoleFriendInfo): void {
		this.showPlayer(player, player.guidName || STRID.ZWU);
		UI_Tools.onClick(this.head, () => SceneManager.getTopLayer().showFriendInfoLayer(player));
		const add = this.onButton("btn_hytjhy2_jiaweihy", () => this.onAdd(player));
		UI_Tools.setBtnEnabled(add, !player.isSendApply);
	}
}
