/*
 * Draws one post of the board and keeps its time-dependent parts current. `show` joins the entry
 * with the stored server info into a `Post` and keeps both: the post is what gets drawn and
 * tested, the entry is what the fight pop-up is opened with. `updateTime` needs no new data and
 * can be called again and again, since it works from what `show` kept.
 */
import { ui_tiaozhan_kfjjc_guanweitiaozhan3_2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Node, Panel, Text } from "#kit";
import { type Post, type PostEntry, postOf, reachableGrade } from "#model/cross-arena/posts";
import { isOfficeHour, nextPayday } from "#model/cross-arena/salary";
import { serverNow } from "#model/session";
import { MSG_ck_list } from "#msg/cross-arena";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { CSATips, secondsUntil, serverTag } from "./csa-tips";
import { showHolder } from "./heads";

/**
 * Grade 1 is the highest, so a larger number is a lower post. If the player's rank reaches grade
 * 3, posts of grade 3 and 4 are within reach and one of grade 2 is not.
 */
const isWithinReach = ({ grade }: Post): boolean => grade >= reachableGrade(MSG_ck_list.serverInfo.rank);

/** One post of the board, with whoever holds it. */
export class oneOfficer extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_kfjjc_guanweitiaozhan3_2_json));
	private readonly head = ItemCell.inBox(find(this.ui, "img_kfjjcgwtz32_icon", Panel), true);
	/**
	 * Null while there is no post to show; the clock and the button then do nothing.
	 */
	private shown: { entry: PostEntry; post: Post } | null = null;

	constructor() {
		super();
		// Moves the view left by half its width, so that this node's own position marks the
		// middle.
		this.ui.x = -this.ui.width / 2;
		Parts.onButton(this.ui, "btn_kfjjcgwtz32_tiaozhan", () => this.onClick());
		for (const name of ["mingcheng", "shijian", "fuwuqi"])
			find(this.ui, `lb_kfjjcgwtz32_${name}`, Text).keepsToOneLine = true;
	}

	/**
	 * `undefined` hides the node, which can be filled again by a later call.
	 */
	show(entry: PostEntry | undefined): void {
		this.shown = entry ? { entry, post: postOf(entry, MSG_ck_list.serverInfo) } : null;
		this.visible = this.shown !== null;
		if (!this.shown) return;
		const { post } = this.shown;
		this.name = `post${post.gradeId}`;
		showHolder(this.head, find(this.ui, "lb_kfjjcgwtz32_mingcheng", Text), post);
		Parts.write(this.ui, "lb_kfjjcgwtz32_zhanli", UI_Tools.getNumString(post.power));
		this.head.setHighlight(post.isOwn);
		this.reveal("img_halo", post.isOwn);
		this.reveal("img_kfjjcgwtz32_tishi2", post.isOwn);
		// Run here as well, so that a node given another post does not keep the old one's times
		// until the next tick.
		this.updateTime();
	}

	/** All that follows the clock. */
	updateTime(): void {
		if (!this.shown) return;
		const { post } = this.shown;
		const peace = secondsUntil(post.freeDared);
		// Less than a second left counts as over, the same limit as in `onClick`: 0.4 seconds is
		// free, 1.2 is not.
		const isFree = peace < 1;
		// There are two separate end times: `freeDared` holds off challenges, while
		// `freeWeakenTime` only drives the mark on the head here.
		this.head.showIsProtected(post.freeWeakenTime > serverNow());
		this.reveal("img_kfjjcgwtz32_zhanli", !post.isOwn && isFree);
		// The throne beckons even while it is protected.
		this.reveal("img_kfjjcgwtz32_tishi", !post.isOwn && isWithinReach(post) && (isFree || post.grade === 1));
		// With 700 seconds left, 700 / 600 rounds down to 1, so the second of the rough wordings
		// is shown. The player's own post and a free one get no text, which hides the label.
		Parts.writeOrHide(this.ui, "lb_kfjjcgwtz32_shijian", post.isOwn || isFree ? "" : CSATips.showTimeTips(peace));
		Parts.writeOrHide(this.ui, "lb_kfjjcgwtz32_fuwuqi", this.salaryOrServer(post));
	}

	/**
	 * During office hours the player's own post counts down to its next payday; otherwise the
	 * label names the holder's server.
	 */
	private salaryOrServer({ isOwn, grade, serverid }: Post): string {
		if (!isOwn || !isOfficeHour(serverNow())) return serverTag(serverid);
		const payday = nextPayday(grade, MSG_ck_list.serverInfo.holdtime, serverNow());
		// The added second keeps the countdown from reaching zero before payday: with 0.2 seconds
		// to go, 1.2 is formatted.
		return STRID.JHDFL + UI_Tools.getTimeStringForSecond2(secondsUntil(payday) + 1);
	}

	private reveal(name: string, isShown: boolean): void {
		find(this.ui, name, Node).visible = isShown;
	}

	/** One's own post always opens: who has fallen below its rank can still protect it. */
	private onClick(): void {
		if (!this.shown) return;
		const { entry, post } = this.shown;
		// Rank is tested before protection, so a post that is both out of reach and protected
		// gives the message about rank.
		if (!post.isOwn && !isWithinReach(post)) UI_Tools.showTips(STRID.PMWDYQ);
		else if (!post.isOwn && secondsUntil(post.freeDared) >= 1) UI_Tools.showTips(STRID.BHSJBKTZ);
		else SceneManager.getTopLayer().showTopChallengeKingFight(entry);
	}
}
