/*
 * Draws one player as a row whose buttons depend on the list that it was built for. The row sends
 * nothing itself: it hands the player to its owner, which carries out the deed.
 */
import { ui_haoyou2_json } from "#cfg/res";
import { find, Panel, Widget } from "#kit";
import { ID_APPLY_LIST, ID_BLACKLIST, ID_FRIENDS_LIST, ID_GET_LIST, type ListId } from "#model/friends/friend-lists";
import type { RoleFriendInfo } from "#model/friends/role-friend-info";
import { PlayerRow } from "./player-row";

type Deed = "give" | "collect" | "unblock" | "accept" | "refuse";
export type RowActions = Record<Deed | "meet", (player: RoleFriendInfo) => void>;

/** Each button, and the list in which it stands. */
const BUTTONS: readonly [name: string, deed: Deed, list: ListId][] = [
	["btn_haoyou2_zsjingli", "give", ID_FRIENDS_LIST],
	["btn_haoyou2_lqjingli", "collect", ID_GET_LIST],
	["btn_haoyou2_jichu", "unblock", ID_BLACKLIST],
	["btn_haoyou2_tongyi", "accept", ID_APPLY_LIST],
	["btn_haoyou2_jujue", "refuse", ID_APPLY_LIST],
];

/** A row of one of the friends screen's four lists. */
export class FriendRow extends PlayerRow {
	constructor(
		private readonly listId: ListId,
		private readonly owner: RowActions,
	) {
		super({ layout: ui_haoyou2_json, prefix: "haoyou2", state: "lb_haoyou2_zhuangtai" });
		if (listId === ID_GET_LIST) find(this.ui, "panel_row", Panel).ground = "skin/paper-on";
	}

	/** The lowest row has its spare room below it. */
	protected override reshaped(): void {
		// A row of 185 with a layout 170 high puts the layout at 15, so the spare room lies under
		// it.
		this.ui.y = this.height - this.ui.height;
	}

	/**
	 * Binds the head and the buttons to this player, so a row given another player has to come
	 * through here again.
	 */
	initData(player: RoleFriendInfo): void {
		this.showPlayer(player);
		this.head.onTap(() => this.owner.meet(player));
		// Outside the friends list this is false whatever the player's flag says, so the buttons
		// there stay visible.
		const isGiven = this.listId === ID_FRIENDS_LIST && player.isSendVigor;
		find(this.ui, "lb_haoyou2_yilingqu", Widget).visible = isGiven;
		for (const [name, deed, list] of BUTTONS)
			this.onButton(name, () => this.owner[deed](player)).visible = list === this.listId && !isGiven;
	}
}
