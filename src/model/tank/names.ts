/** How heroes are called. From break-through level 4 on a name carries a title. */
import { TANK_TYPE_NAME } from "#cfg/hero-kinds";
import { entries, int, type RowId } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { session } from "#model/session";

const TITLES = [
	{ from: 10, titled: "SHEN", withStars: "SHENX", prefix: "SHEND" },
	{ from: 7, titled: "SHENG", withStars: "SHENGX", prefix: "SHENGD" },
	{ from: 4, titled: "HUAN", withStars: "HUANX", prefix: "HUAND" },
] as const;

const titleOf = (breakLevel: number) => TITLES.find((title) => breakLevel >= title.from);
const plus = (breakLevel: number): string => (breakLevel > 0 ? `+${breakLevel}` : "");

export const TankNames = {
	/** "Epic Guan Yu+7". The lead is called by the player's name. */
	getFullNameByBreakthrough(name: string, breakLevel: number, isLead: boolean, isHideBreak = false): string {
		const title = titleOf(breakLevel);
		const titled = title ? makeStr(STRID[title.titled], name) : name;
		const called = isLead ? session.roleBaseInfo.rolename : titled;
		return isHideBreak ? called : called + plus(breakLevel);
	},

	/** The same with the stars of the older awakening. */
	getFullNameByAwakenLevel(name: string, breakLevel: number, stars: number, isLead: boolean): string {
		if (isLead) return makeStr(STRID.NNX, session.roleBaseInfo.rolename, stars);
		return makeStr(STRID[titleOf(breakLevel)?.withStars ?? "NNX"], name, stars);
	},

	/** For heads in a fight: whoever is the lead there has its name handed in. */
	getHeroFullName(name: string, breakLevel: number, isLead: boolean): string {
		const prefix = isLead ? "" : textOf(titleOf(breakLevel)?.prefix);
		return prefix + name + plus(breakLevel);
	},

	/** Whether a kind stands for a player, in one uniform or another. */
	isLeadByTankId: (kindId: RowId): boolean =>
		session.getBaseUniformInfoById
			.all()
			.some((uniform) => entries(uniform.rolefashionid).some((form) => int(form) === int(kindId))),

	getTankTypeText: (type: number): string => textOf(TANK_TYPE_NAME[type]),
};
