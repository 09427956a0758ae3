/** The player record comes in parts, which are values of `ROLE_FLAG`. */
import type { response1101 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";

/** What brings each part. */
export const FIELDS_OF: Partial<Record<number, (keyof response1101)[]>> = {
	[ROLE_FLAG.ROLE]: ["roleinfo", "rolevipinfo"],
	[ROLE_FLAG.TANK]: ["roletank"],
	[ROLE_FLAG.ITEM]: ["roleitem"],
	[ROLE_FLAG.EQUIP]: ["roleequip"],
	[ROLE_FLAG.TREASURE]: ["roletreasure"],
	[ROLE_FLAG.MATRIX]: ["rolematrix"],
	[ROLE_FLAG.CITY]: ["roleduplicate", "rolecity", "roleherocity", "roleelitecity"],
	[ROLE_FLAG.TREASURE_CHIP]: ["roletreasurechip"],
	[ROLE_FLAG.EQUIP_CHIP]: ["roleequipchip"],
	[ROLE_FLAG.TANK_CHIP]: ["roletankchip"],
	[ROLE_FLAG.RESET]: ["rolevipinfo"],
	[ROLE_FLAG.TOWER]: ["roletower"],
	[ROLE_FLAG.ARMYGROUP]: ["roleguid", "guidinfo"],
	[ROLE_FLAG.AWAKEEQUIP]: ["roleawake"],
	[ROLE_FLAG.ZHUDI]: ["rolehouse"],
	[ROLE_FLAG.FASHION]: ["rolefashionequip"],
	[ROLE_FLAG.FRIEND]: ["rolefriends"],
	[ROLE_FLAG.MESSAGE]: ["rolenote"],
	[ROLE_FLAG.EVENTCITY]: ["roleeventcity"],
	[ROLE_FLAG.RUNE]: ["rolerune"],
	[ROLE_FLAG.RUNE_CHIP]: ["rolerunechip"],
	[ROLE_FLAG.TACTICAL]: ["roletactical"],
	[ROLE_FLAG.WEAPON]: ["roleweaponproduction"],
	[ROLE_FLAG.CROSSSERVERARENA]: ["campsitelist"],
};

/** The parts that a request's or a reply's `flag` names. */
export const partsOf = (flag: string): number[] =>
	flag === String(ROLE_FLAG.ALL) ? Object.keys(FIELDS_OF).map(Number) : flag.split(",").map(Number);

/** The same reply as if these parts had not been asked for. */
export function without(reply: response1101, parts: readonly number[]): response1101 {
	if (parts.length === 0) return reply;
	const rest = {
		...reply,
		flag: partsOf(reply.flag ?? "")
			.filter((part) => !parts.includes(part))
			.join(","),
	};
	for (const part of parts) for (const field of FIELDS_OF[part] ?? []) delete rest[field];
	return rest;
}
