/** Which of the five ways of growth a hero may take. */
import { int } from "#cfg/table";
import { STRID, type TextId } from "#cfg/texts";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { TANKQUALITY_ID, TANKTYPE_ID } from "./kinds";
import { TankLookups } from "./lookups";

export interface StrengthenLimitEntry {
	/** The levels from which the player sees the way, and may take it. Callers check them. */
	showUILevel: number;
	openLevel: number;
	/** What a player reads who may not take it. */
	desc: string;
	isShowUI: boolean;
	isOpen: boolean;
}

const WAYS = {
	levelUp: { feature: LEVELLIMIT_TYPE.TANKLEVELUP, refusal: "WJBKSJ" },
	break: { feature: LEVELLIMIT_TYPE.TANKBREAK, refusal: "WJBKJJ" },
	cultivate: { feature: LEVELLIMIT_TYPE.TANKCULTIVATE, refusal: "WJBKPY" },
	destiny: { feature: LEVELLIMIT_TYPE.TANKDESTINY, refusal: "WJBKGZ" },
	awaken: { feature: LEVELLIMIT_TYPE.TANKAWAKEN, refusal: "WJBKJX" },
} as const satisfies Record<string, { feature: number; refusal: TextId }>;

type Way = keyof typeof WAYS;
export type StrengthenLimitInfo = Record<Way, StrengthenLimitEntry>;

const ALL: readonly Way[] = ["levelUp", "break", "cultivate", "destiny", "awaken"];

/** The ways that are open to a hero by its kind; null when none of them is even shown. */
function openWays(hero: RoleTank): readonly Way[] | null {
	if (hero.isLead()) return ALL;
	const { WHITE, PURPLE, RED } = TANKQUALITY_ID;
	const kind = hero.getBaseInfo();
	const quality = int(kind?.TankQuality);
	if (int(kind?.Tanktype) === TANKTYPE_ID.EXPTANK || quality === WHITE) return [];
	if (quality > WHITE && quality <= PURPLE) return ALL.filter((way) => way !== "awaken");
	return quality > PURPLE && quality <= RED ? ALL : null;
}

function limitOf(way: Way, ways: readonly Way[] | null): StrengthenLimitEntry {
	const { feature, refusal } = WAYS[way];
	const unlock = session.getBaseFunctionOpenById(feature);
	const isOpen = ways?.includes(way) ?? false;
	return {
		showUILevel: int(unlock?.xianshiLV ?? 0),
		openLevel: int(unlock?.lv ?? 0),
		desc: isOpen || !ways ? (unlock?.desc ?? "") : STRID[refusal],
		isShowUI: ways !== null,
		isOpen,
	};
}

export const TankLimits = {
	getTankStrengthenLimit(seqId: string): StrengthenLimitInfo | null {
		const hero = TankLookups.getTankInfo(seqId);
		if (!hero) return null;
		const ways = openWays(hero);
		return Object.fromEntries(ALL.map((way) => [way, limitOf(way, ways)])) as StrengthenLimitInfo;
	},
};
