/** What no server sends yet. */
import { director, find, pt, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { POSITION } from "#model/guild/kinds";
import { type Mate, roster } from "#model/guild/members";
import { serverNow } from "#model/session";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_ArmyGroupRoleCell } from "./army-group-role-cell";

const HOUR = 3_600_000;

/**
 * Borrows level, strength, sex and quality from the player, so these must be loaded first. An
 * `onlinetime` of 0 makes `showSomebody` draw the mate as present.
 */
function mate(roleGuidUid: string, roleName: string, Postion: number, onlinetime = 0): Mate {
	const { level, fight, sex, quality } = DataManager.roleBaseInfo;
	return {
		roleGuidUid,
		roleGuidServerId: DataManager.serverId,
		roleName,
		Postion,
		onlinetime,
		sex,
		fashionEquipId: 1,
		Level: level,
		Fighting: fight,
		Contribution: 12_400,
		curContribution: 5_200,
		playerQuality: quality,
		vipLevel: 2,
	};
}

/**
 * Counted in milliseconds: 3 hours ago is `serverNow()` less 10,800,000.
 */
const hoursAgo = (hours: number): number => serverNow() - hours * HOUR;

/** The player as a vice leader, between his leader and a member. */
export function asViceLeader(): void {
	const { roleGuid, rolename } = DataManager.roleBaseInfo;
	// The rank is set both in the player's own record and in his roster entry below, so that the
	// two agree. The roster is replaced outright, not added to.
	if (roleGuid) roleGuid.position = POSITION.VICE;
	roster().groupRoleList = [
		mate("member", "Zhuge Kongming", POSITION.MEMBER, hoursAgo(3)),
		mate(DataManager.uid, rolename, POSITION.VICE),
		mate("leader", "Liu Xuande", POSITION.LEADER),
	];
}

let absentLeader: UI_ArmyGroupRoleCell | undefined;
defineExhibit({
	name: "ArmyGroupRoleCell:impeach",
	open() {
		absentLeader = SceneManager.getTopLayer().addChild(new UI_ArmyGroupRoleCell(() => {}));
		absentLeader.position = pt(0, director.height * 0.6);
		absentLeader.initData(mate("leader", "Yuan Benchu", POSITION.LEADER, hoursAgo(200)));
		// Must follow `initData`, which sets this button by the player's rights. The impeachment
		// button is hidden by the cell's constructor, and nothing else in the cell shows it.
		find(absentLeader, "btn_jtzhb3_gongneng", Widget).visible = false;
		find(absentLeader, "btn_jtzhb3_tanhe", Widget).visible = true;
	},
	close: () => absentLeader?.remove(),
});
