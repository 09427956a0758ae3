import type { response1101 } from "#cfg/messages.gen";
import { announce } from "#kit";

/** News after every load of the player record. */
export const ROLE_INFO_LOADED = "role info loaded";

/** The one record of the logged-in player. Only replies change it; screens draw it. */
export class RoleBaseInfo {
	rolename = "";
	level = 0;
	/** Ingots, the currency that is bought. */
	ingot = 0;
	vipLevel = 0;
	/** Best star total in the expedition tower. */
	maxStar = 0;
	/** Goods bought today: "id,count;" for each. */
	ItembuyInfo = "";

	/** Copies what a role-info reply carries; parts that it lacks stay. */
	LoadRoleBaseInfo(reply: response1101): void {
		const { roleinfo, rolevipinfo, roletower } = reply;
		this.take(roleinfo, ["rolename", "level", "ingot", "vipLevel"]);
		this.take(rolevipinfo, ["ItembuyInfo"]);
		this.take(roletower, ["maxStar"]);
		announce(ROLE_INFO_LOADED);
	}

	private take<K extends keyof this>(from: { [P in K]?: this[P] } | undefined, fields: K[]): void {
		for (const field of fields) if (from?.[field] !== undefined) this[field] = from[field] as this[K];
	}
}
