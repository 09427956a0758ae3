/*
 * Shows the ranking of guild members in the raid, with the player's own result apart from the
 * list. open() first puts placeholders in the player's line and then asks the server; the reply
 * fills the list and that line together. lineOf() turns a raider into a row, whose head opens the
 * member's details.
 */
import { ui_juntuan_yanlianying_chengyuanzhanji1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import { roster } from "#model/guild/members";
import { MSG_ArmyGroup_RoleDamageRank, type Raider } from "#msg/guild-raid";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { onGuildReply } from "#utils/guild-replies";
import { keepAsking } from "#utils/keep-asking";

function lineOf(raider: Raider): RankLine {
	const { rank, Uid: uid, roleName: name, playerQuality: quality, serverId, vipLevel, Sex, fashionEquipId } = raider;
	const known = { uid, name, quality, serverId, vip: vipLevel, sex: Sex, uniformId: fashionEquipId };
	// The ranking tells no more of him, but the hall's list of members does.
	const mate = roster().groupRoleList.find(({ roleGuidUid }) => roleGuidUid === uid);
	// A player without guild data gets an empty guild name, not an error.
	const guidName = DataManager.roleBaseInfo.guid?.guidName ?? "";
	// A raider who is missing from the roster, or whose roster has not been read, is summed up
	// without level, fighting strength and guild name.
	const summary = RoleFriendInfo.of(mate ? { ...known, level: mate.Level, zhanli: mate.Fighting, guidName } : known);
	// The summary is made along with the row, so the details show what was known when the ranking
	// was drawn.
	const tap = (): void => SceneManager.getTopLayer().showFriendInfoLayer(summary, false, false);
	return {
		rank,
		name,
		quality,
		detail: makeStr(STRID.LMFBCS, raider.dareCount),
		score: UI_Tools.getNumString(raider.maxHurt),
		head: { icon: summary.getIconSrc(), quality, tap },
		isOwn: uid === DataManager.uid,
	};
}

/** The members by the damage that they have done today. */
export class TopArmyGroupDamageRank extends PopUpWindow {
	private readonly ranks = new RankList<Raider>(find(this.ui, "slv_jtylycyzj1_paihang", Widget), lineOf);

	constructor() {
		super(ui_juntuan_yanlianying_chengyuanzhanji1_json, ["btn_jtylycyzj1_guanbi1", "btn_jtylycyzj1_guanbi2"]);
	}

	open(): void {
		// The reply takes a while; until then the line shows the same as for a member who has not
		// fought.
		this.updateMyInfo(undefined);
		this.ask();
	}

	private updateMyInfo(own: Raider | undefined): void {
		// Without an entry of their own the player sees a fixed text for the rank, and 0 for both
		// the attempts and the damage.
		this.write("lb_jtylycyzj1_paihang", own?.rank ?? STRID.KWSBK.trim());
		this.write("lb_jtylycyzj1_cishu", own?.dareCount ?? 0);
		this.write("lb_jtylycyzj1_shanghai", UI_Tools.getNumString(own?.maxHurt ?? 0));
	}

	private readonly ask = keepAsking(this, () =>
		MSG_ArmyGroup_RoleDamageRank.send(
			onGuildReply<"6923">((reply) => {
				MSG_ArmyGroup_RoleDamageRank.recv(reply);
				const { roleList } = MSG_ArmyGroup_RoleDamageRank.serverInfo;
				this.ranks.show(roleList);
				// find() yields undefined when the player is not in the ranking, which brings the
				// placeholders back.
				this.updateMyInfo(roleList.find(({ Uid }) => Uid === DataManager.uid));
			}),
		),
	);
}
