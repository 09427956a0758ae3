/** What no server sends yet. */
import { DataManager } from "#model/data-manager";
import { POSITION } from "#model/guild/kinds";
import { type Mate, roster } from "#model/guild/members";

const HOUR = 3_600_000;

/** The player as a vice leader, between his leader and a member. */
export function asViceLeader(): void {
	const { roleGuid, rolename, level, fight, sex, quality } = DataManager.roleBaseInfo;
	const mate = (roleGuidUid: string, roleName: string, Postion: number, onlinetime = 0): Mate => ({
		...{ roleGuidUid, roleGuidServerId: DataManager.serverId, roleName, Postion, onlinetime, sex, fashionEquipId: 1 },
		...{
			Level: level,
			Fighting: fight,
			Contribution: 12_400,
			curContribution: 5_200,
			playerQuality: quality,
			vipLevel: 2,
		},
	});
	if (roleGuid) roleGuid.position = POSITION.VICE;
	roster().groupRoleList = [
		mate("member", "Zhuge Kongming", POSITION.MEMBER, DataManager.getServerTime().getTime() - 3 * HOUR),
		mate(DataManager.uid, rolename, POSITION.VICE),
		mate("leader", "Liu Xuande", POSITION.LEADER),
	];
}
