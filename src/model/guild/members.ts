/** Who is in the guild, who wants to be, and what each may do. */
import type { GuildApplicant, GuildMate } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { POSITION } from "./kinds";
import { perGuild } from "./per-guild";

/** `Postion`: a value of `POSITION`. */
export type Mate = Required<GuildMate> & { Postion: number };
export type Applicant = Omit<Required<GuildApplicant>, "Uid"> & { uid: string };

export const roster = perGuild(() => ({ showImpeach: 0, roleGuidSize: 0, groupRoleList: [] as Mate[] }));
export const applications = perGuild(() => ({ maxNum: 0, applyListSize: 0, applyList: [] as Applicant[] }));

export const ownPosition = (): number => DataManager.roleBaseInfo.roleGuid?.position ?? POSITION.MEMBER;

/** He reviews applications and writes the notices. */
export const isOfficer = (): boolean => ownPosition() === POSITION.LEADER || ownPosition() === POSITION.VICE;

const WEIGHT_OF_RANK = 500_000_000;
const weightOf = ({ Postion, Contribution }: Mate): number =>
	Contribution + (Postion === POSITION.MEMBER ? 0 : (3 - Postion) * WEIGHT_OF_RANK);

/** The leader, the vice leaders, the members; of equals, who has contributed more. */
export const byRank = (mates: readonly Mate[]): Mate[] =>
	mates.toSorted((one, other) => weightOf(other) - weightOf(one));

export type Right = "view" | "manage" | "kick" | "leave";

/** What a player of position `own` may do with a member, or with himself. */
export function rightsOver({ Postion, roleGuidUid }: Pick<Mate, "Postion" | "roleGuidUid">, own: number): Right[] {
	if (roleGuidUid === DataManager.uid) return own === POSITION.LEADER ? [] : ["leave"];
	if (own === POSITION.LEADER) return ["view", "manage"];
	return own !== POSITION.MEMBER && Postion === POSITION.MEMBER ? ["view", "kick"] : ["view"];
}

/** From which VIP level on a leader can be impeached, and for how many ingots; null when from none. */
export function impeachmentTerms(): { vipLevel: number; price: number } | null {
	const vipLevel = VIPLimitManager.getFuncOpenVipLevel(VIPLIMIT_TYPE.IMPEACH);
	if (vipLevel === undefined) return null;
	return { vipLevel, price: int(DataManager.getBaseVipLimitInfoExtendById(vipLevel)?.istmpeachCost) };
}
