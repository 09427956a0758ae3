/** The pages of the lineup: how their tabs look, and which hero may open which. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { STRID, type TextId } from "#cfg/texts";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import type { StrengthenLimitInfo } from "#model/tank/limits";
import { TankManager } from "#model/tank/tank-manager";
import { TANKOPENWINDOW_ID } from "./args";

export interface Tab {
	label: TextId;
	icon: string;
	feature?: number;
	/** The tab is not there until the player may see its feature. */
	hides?: boolean;
	guide?: string;
	dot?: (seqId: string) => boolean;
	/** Which heroes have the page, and what the player reads of the others. */
	only?: [has: (hero: RoleTank) => boolean, otherwise: TextId];
}

const hasLegend = TankManager.risesByLegendaryRanks;

/** Common soldiers and experience heroes don't grow. */
const whoMay = (way: keyof StrengthenLimitInfo, otherwise: TextId): Tab["only"] => [
	(hero) => TankManager.getTankStrengthenLimit(hero.id)?.[way].isOpen ?? false,
	otherwise,
];

const { LEVELUP, BREAK, CULTIVATE, DESTINY, AWAKEN, EQUIPMENT, LEGENDARY, WEAPON, VICEHERO } = TANKOPENWINDOW_ID;

const levelUp: Tab = {
	label: "ZRBQSJ",
	icon: "shengji",
	feature: LEVELLIMIT_TYPE.TANKLEVELUP,
	dot: TankManager.isShowRedDotOfLevelUp,
	only: whoMay("levelUp", "WJBKSJ"),
};
const breakThrough: Tab = {
	label: "ZRBQTP",
	icon: "tupo",
	feature: LEVELLIMIT_TYPE.TANKBREAK,
	dot: TankManager.isShowRedDotOfBreak,
	only: whoMay("break", "WJBKJJ"),
};
const destiny: Tab = {
	label: "ZRBQTM",
	icon: "tianming",
	feature: LEVELLIMIT_TYPE.TANKDESTINY,
	only: whoMay("destiny", "WJBKGZ"),
};
const legendary: Tab = {
	label: "ZRBQCQ",
	icon: "chuanqi",
	feature: LEVELLIMIT_TYPE.LEGENDARY,
	hides: true,
	dot: TankManager.isShowRedDotOfLegendary,
};

/** By page id, from the left. */
export type Tabs = ReadonlyMap<number, Tab>;

export const HUB_TABS: Tabs = new Map<number, Tab>([
	[LEVELUP, { ...levelUp, guide: GUIDE_BTN_NAME.LEVELUP_PAGEBTN }],
	[BREAK, { ...breakThrough, guide: GUIDE_BTN_NAME.BREAK_PAGEBTN }],
	[
		EQUIPMENT,
		{
			label: "ZRBQZB",
			icon: "zhuangbei",
			feature: LEVELLIMIT_TYPE.TANKEQUIP,
			guide: GUIDE_BTN_NAME.EQUIP_PAGEBTN,
			dot: TankManager.isShowRedDotOfEquip,
		},
	],
	[
		CULTIVATE,
		{
			label: "ZRBQPY",
			icon: "peiyang",
			feature: LEVELLIMIT_TYPE.TANKCULTIVATE,
			guide: GUIDE_BTN_NAME.CULTIVATE_PAGEBTN,
			only: whoMay("cultivate", "WJBKPY"),
		},
	],
	[DESTINY, { ...destiny, guide: GUIDE_BTN_NAME.DESTINY_PAGEBTN }],
	[
		AWAKEN,
		{
			label: "ZRBQJX",
			icon: "juexing",
			feature: LEVELLIMIT_TYPE.TANKAWAKEN,
			guide: GUIDE_BTN_NAME.AWAKE_PAGEBTN,
			only: whoMay("awaken", "WJBKJX"),
		},
	],
	[LEGENDARY, { ...legendary, only: [hasLegend, "CYBBNJ"] }],
	[WEAPON, { label: "ZRBQZQ", icon: "zhanqi", feature: LEVELLIMIT_TYPE.WEAPON, dot: TankManager.isShowRedDotOfWeapon }],
	[
		VICEHERO,
		{
			label: "ZRBQFJ",
			icon: "fujiang",
			only: [(hero) => TankManager.getHeroPersonFateList(hero.id).length > 0, "GWJBNSZFJ"],
		},
	],
]);

export const SINGLE_HERO_TABS: Tabs = new Map<number, Tab>([
	[LEVELUP, levelUp],
	[BREAK, breakThrough],
	[DESTINY, destiny],
	[LEGENDARY, { ...legendary, only: [hasLegend, "CWJBNC"] }],
]);

/** Awakening and legendary ranks count in one level of a hero, so a kind that has the ranks takes them for both. */
export const pageFor = (id: number, hero: RoleTank): number => (id === AWAKEN && hasLegend(hero) ? LEGENDARY : id);

export const isShown = ({ hides, feature = 0 }: Tab): boolean =>
	!hides || FunctionOpenManager.getFunctionOpenInfo(feature).isShow;

/** Why this hero cannot open the tab; null when it can. */
export function lockOf(tabs: Tabs, id: number, hero: RoleTank): string | null {
	const tab = tabs.get(pageFor(id, hero));
	if (!tab) return STRID.GNWKQ;
	const feature = tab.feature ? FunctionOpenManager.getFunctionOpenInfo(tab.feature) : null;
	if (feature && !feature.isOpen) return feature.desc;
	return tab.only && !tab.only[0](hero) ? STRID[tab.only[1]] : null;
}
