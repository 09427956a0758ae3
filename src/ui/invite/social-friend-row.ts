/*
 * Shows one friend in a list: portrait, nickname and an invite button. The button is enabled only
 * while the record of invited friends has no entry under that nickname.
 */
import { ui_haoyouyaoqing2_json } from "#cfg/res";
import { find, Picture } from "#kit";
import type { SocialFriend } from "#model/invite/social-friends";
import { VeshkaManager } from "#model/invite/veshka-manager";
import { Msg_get_fbfriends } from "#msg/invite";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";

/** A head is drawn so much larger than it comes, as far as its box allows. */
const ENLARGED = 1.6;
const BOX = 108;

/**
 * Friends are matched by nickname. Only own keys count, so a friend called "toString" does not
 * pass for invited through the object's prototype.
 */
export const isInvited = ({ nickname }: SocialFriend): boolean =>
	Object.hasOwn(Msg_get_fbfriends.serverInfo.friendsInfo, nickname);

export class UI_FBFriendPanel extends LayoutRow<SocialFriend> {
	static readonly HEIGHT = 170;

	constructor() {
		super(ui_haoyouyaoqing2_json);
	}

	initData(friend: SocialFriend): void {
		const head = find(this.ui, "img_hyyq2_icon", Picture);
		head.file = friend.picture ?? "";
		head.fit();
		// The longer side ends at 108 at most: a head of 50 by 50 grows by 1.6 to 80, one of 90 by
		// 90 only by 1.2 to 108.
		head.scale = Math.min(ENLARGED, BOX / Math.max(head.width, head.height));
		find(this.ui, "img_faceless", Picture).visible = !friend.picture;
		this.write("lb_hyyq2_mingcheng", friend.nickname);
		const invite = this.onButton("btn_hyyq2_yaoqing", () => VeshkaManager.inviteFriendById(friend));
		UI_Tools.setBtnEnabled(invite, !isInvited(friend));
	}
}
