/** The official posts: 66 in each camp, in seven grades of which 1 is the highest. */
import type { OfficerHolder } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { STRID, textOf } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";

export const CAMPS = [1, 2, 3, 4] as const;
/** In the choice of a camp: the lot decides. */
export const RANDOM_CAMP = 5;
export const GRADES = [1, 2, 3, 4, 5, 6, 7] as const;
/** Of the one post on which everybody stands who holds no other. */
export const BOTTOM_GRADE = 7;
export const PROTECTION_CHARM = 70390;

/** At a grade − 1: how many posts stand above it. */
const lenList = [0, 1, 5, 11, 23, 41, 65, 66];
const IDS_OF_CAMP = 660;
const ID_STEP = 10;

export const campName = (camp: number): string => [STRID.CAMP1, STRID.CAMP2, STRID.CAMP3, STRID.CAMP4][camp - 1] ?? "";
export const gradeName = (grade: number): string =>
	[STRID.KING1, STRID.KING2, STRID.KING3, STRID.KING4, STRID.KING5, STRID.KING6, STRID.KING7][grade - 1] ?? "";

export const bottomPost = (camp: number): number => IDS_OF_CAMP * camp;
export function postsOf(camp: number, grade: number): number[] {
	const [above = 0, upTo = 0] = lenList.slice(grade - 1);
	return Array.from({ length: upTo - above }, (_, at) => bottomPost(camp - 1) + ID_STEP * (above + at + 1));
}
/** 0 for an id that is no post. */
export const gradeOf = (gradeId: number): number => int(DataManager.getBaseOfficerInfoById(gradeId)?.order) || 0;
/** As "3rd rank Governor". */
export const postName = (gradeId: number): string =>
	`${gradeName(gradeOf(gradeId))} ${DataManager.getBaseOfficerInfoById(gradeId)?.officer ?? ""}`;

/** The worst arena rank that may challenge a grade. */
export const limitOf = (grade: number): number => int(DataManager.getBaseOfficerMedalInfoById(grade)?.limit);
export const reachableGrade = (rank: number): number => GRADES.find((grade) => rank <= limitOf(grade)) ?? BOTTOM_GRADE;

export const bonusOf = (grade: number): { name: string; value: string | number }[] =>
	DataManager.getPropertyInfoByStr(DataManager.getBaseOfficerMedalInfoById(grade)?.defenceaddtion ?? "").map(
		({ name, value }) => ({ name: textOf(name), value }),
	);

export const weakened = (fighting: number, weakenValue: number): number =>
	Math.trunc(((100 - weakenValue) * fighting) / 100);

export const challengesLeft = (vipLevel: number, used: number): number =>
	Math.max(0, (VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.CK_TIME) ?? 0) - used);

// ---- who stands on a post

/** Its robot, somebody who has won it, or the player on the bottom post: a uid alone. */
export type PostEntry = ConfigRow<"officer_info"> | OfficerHolder;

/** All three kinds alike. */
export interface Post {
	gradeId: number;
	grade: number;
	isOwn: boolean;
	/** "" for a robot. */
	serverid: string;
	name: string;
	/** The hero kind whose head stands for him. */
	kind: number;
	quality: number;
	/** What the weakening has left. */
	power: number;
	weakenValue: number;
	freeDared: number;
	freeWeakenTime: number;
}

const UNTOUCHED = { weakenValue: 0, freeDared: 0, freeWeakenTime: 0 };

export function postOf(entry: PostEntry, { camp, ownFigthing }: { camp: number; ownFigthing: number }): Post {
	const at = (gradeId: number) => ({ gradeId, grade: gradeOf(gradeId), ...UNTOUCHED });
	if ("robotid" in entry) {
		const quality = int(DataManager.getBaseTankInfoById(entry.robotid)?.TankQuality);
		const face = { name: entry.name, kind: int(entry.robotid), quality };
		return { ...at(int(entry.officerid)), ...face, isOwn: false, serverid: "", power: int(entry.fighting) };
	}
	const { uid, serverid = "", gradeId = 0, tankId, roleName = "", quality = 0, fighting = 0 } = entry;
	if (!tankId) {
		const player = DataManager.roleBaseInfo;
		const face = { name: player.rolename, kind: player.getMainTank()?.tankID ?? 0, quality: player.quality };
		return { ...at(bottomPost(camp)), ...face, isOwn: true, serverid: DataManager.serverId, power: ownFigthing };
	}
	const { weakenValue = 0, freeDared = 0, freeWeakenTime = 0 } = entry;
	return {
		...at(gradeId),
		...{ name: roleName, kind: tankId, quality, serverid, weakenValue, freeDared, freeWeakenTime },
		isOwn: uid === DataManager.uid && serverid === DataManager.serverId,
		power: weakened(fighting, weakenValue),
	};
}
