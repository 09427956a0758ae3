/*
 * Shows the player's exploits and ranks, and the rebel he has found, if there is one. Entering the
 * screen asks the server, and `loadInfo` stores the day's figures in the player record, writes the
 * labels and swaps between the rebel panel and the empty one. The record's own changes redraw just
 * the exploits and the red dot through `showRecord`. The buttons lead on to the shop, the ranking,
 * the rewards, recommended friends and the rebel's popup.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { RebelInfo } from "#cfg/messages.gen";
import { ui_tiaozhan_wjlj_weijiaoluanjun1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, find, Panel, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import { RebelRole } from "#model/rebels/rebel-role";
import { Rebels } from "#model/rebels/rebels";
import { MSG_rebel_friend, Msg_friends_add_friend_with_uid } from "#msg/friends";
import { MSG_rebel_info } from "#msg/rebels";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { rebelArgs } from "./args";
import { isStillThere, RebelFigure } from "./rebel-figure";

const TO_THE_ROAD = 1;

/**
 * The getter itself, so each use asks for the top layer at that moment and not when the module
 * loads.
 */
const host = SceneManager.getTopLayer;
/**
 * A rank of 0, or none in the reply, means unranked: rank 3 is put into `DNM`, rank 0 gives
 * `KWSBK`.
 */
const withRank = (value = 0, rank = 0): string =>
	UI_Tools.getNumString(value) + (rank > 0 ? makeStr(STRID.DNM, rank) : STRID.KWSBK);

const allies = {
	recommend(): void {
		// `allies` hands itself to the popup, which can thus ask for recommendations again or
		// apply to someone through the same object.
		MSG_rebel_friend.send(
			onReply<"1506">(({ pushfriends }) => host().showRecommendFriends(RoleFriendInfo.readAll(pushfriends), allies)),
		);
	},
	applyTo({ uid, serverId }: RoleFriendInfo, granted: () => void): void {
		Msg_friends_add_friend_with_uid.send(uid, serverId, onReply(granted));
	},
};

/** The player's day against the rebels, and the one whom he knows of. Nothing leads here. */
export class RebelForcesLayer extends PlaceScreen {
	private readonly ask = keepAsking(this, () =>
		MSG_rebel_info.send(onReply(({ rebelinfo = {} }) => this.loadInfo(rebelinfo))),
	);
	/**
	 * Field initialisers run once the parent constructor has returned, so `ui` is already there
	 * for this and the next field.
	 */
	private readonly figure = new RebelFigure(find(this.ui, "panel_figure", Panel));
	private readonly rewards = this.onButton("btn_tzwjljwjlj1_gongxunjiangli", () => host().showExploitReward());
	private enemy: RebelRole | null = null;

	constructor() {
		super({ layout: ui_tiaozhan_wjlj_weijiaoluanjun1_json, title: STRID.WJLUANJUN, helpId: HELP_ID.PJJL });
		this.onButton("btn_tzwjljwjlj1_zhangongshangdian", () => SceneManager.showLayer(LAYER_ID.EXPLOITSHOP));
		this.onButton("btn_tzwjljwjlj3_paihang", () => host().showExploitRank());
		this.onButton("btn_tzwjljwjlj3_haoyou", allies.recommend);
		this.onButton("lb_tzwjljwjlj3_dianjiqianwang", () => GoToAnywhere.go(TO_THE_ROAD));
		// `isStillThere` shows a tip and ends the chain when the rebel has fallen or fled, so his
		// popup opens only while he can be fought.
		this.onButton("btn_rebel", () => this.enemy && isStillThere(this.enemy) && host().showRebelInfoLayer(this.enemy));
		followRecord(this, () => this.showRecord());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}
	protected override onBack(): void {
		SceneManager.showLayer(LAYER_ID.CHALLENGELIST);
	}

	private loadInfo(info: RebelInfo): void {
		const { totalexploit = 0, rewardstr = "", zhangong = 0, rebel } = info;
		// Must come before `showRecord`, which reads `exploits` back from the record.
		Object.assign(DataManager.roleBaseInfo, {
			exploitOfTheDay: totalexploit,
			Exploitrewardstr: rewardstr,
			exploits: zhangong,
		});
		this.write("lb_tzwjljwjlj1_gongxun", withRank(totalexploit, info.exploitrank));
		this.write("lb_tzwjljwjlj1_zigaoshanghai", withRank(info.maxhurt, info.damagerank));
		this.showRecord();
		// A reply without a rebel clears the former one, so the button above does nothing and the
		// empty panel shows.
		this.enemy = rebel ? new RebelRole(rebel) : null;
		find(this.ui, "panel_rebel", Panel).visible = this.enemy !== null;
		find(this.ui, "pl_tzwjljwjlj3_shibeiding", Panel).visible = this.enemy === null;
		if (this.enemy) this.showRebel(this.enemy);
		if (rebelArgs.JUMP_REWARD) host().showExploitReward();
	}

	private showRecord(): void {
		this.write("lb_tzwjljwjlj1_zhangong", DataManager.roleBaseInfo.exploits);
		// The dot sits just inside the far corner: on a button of 100 by 80 it is at 92, 74.
		UI_Tools.showRedDotAction(this.rewards, Rebels.checkRedDot(), pt(this.rewards.width - 8, this.rewards.height - 6));
	}

	private showRebel(enemy: RebelRole): void {
		this.figure.show(enemy);
		Parts.write(this.ui, "lb_tzwjljwjlj2_2_mingcheng", enemy.name).color = UI_Tools.getColorWithQuality(enemy.quality);
		this.write("lb_tzwjljwjlj2_2_faxianzhe", makeStr(STRID.FXZ, enemy.finder));
		find(this.ui, "pb_tzwjljwjlj2_2_xueliang", Bar).percent = enemy.percentLeft;
	}
}
