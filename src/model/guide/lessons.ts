/** What the player's state says about a guide: that its lesson is learnt, or that a step cannot be taken. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import { type ConfigRow, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { formationPlace, lineupHeroes, PLACES } from "#model/lineup/order";
import { playedLists } from "#model/record/played-lists";
import type { RoleBaseInfo } from "#model/record/role-base-info";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import { getDoubles, getNeedlessHeroes, isCheap } from "#model/recycle/candidates";
import { ShopManager } from "#model/shops/shop-manager";
import { FIRST_TREASURE } from "#model/snatch/robbing";
import { cities } from "#model/tables/cities";
import { spareHeroes } from "#model/tank/partners";
import { TankManager } from "#model/tank/tank-manager";
import { isRunning } from "#model/tower/tower-manager";

export type Guide = ConfigRow<"Guide">;
export type GuideStep = ConfigRow<"GuideStep">;
/** The tables say "nothing" in three ways. */
export const isSet = (value: string | undefined): value is string => !["", "0", "null"].includes(value ?? "");

type Rule = (player: RoleBaseInfo) => boolean;

const FIRST_FRAGMENTS = [400041, 400042, 400043];
const DEFENSIVE = 2;
const WEAPON = 1;

const hasFirstFragments = (): boolean => FIRST_FRAGMENTS.every((id) => heldOf(ITEM_TYPE.TREASURE_PIECE, id) > 0);
const hasSpareTreasure: Rule = ({ treasureList }) =>
	treasureList.some((one) => !one.tankSeqId && int(one.getBaseInfo()?.TreasureT) === DEFENSIVE);
const followersOf = (player: RoleBaseInfo) => player.getFormationTankList().filter((hero) => !hero.isLead());
/** Not so a dragon cub. */
const canRise = (hero: RoleTank | undefined): hero is RoleTank =>
	hero !== undefined && (TankManager.getTankStrengthenLimit(hero.id)?.levelUp.isOpen ?? false);
const gearOfLead = (player: RoleBaseInfo) => player.getMainTank()?.getEquipList() ?? [];
const isWeapon = (piece: RoleEquip): boolean => int(piece.getBaseInfo()?.EquipType) === WEAPON;
const isLeadArmed: Rule = (player) => gearOfLead(player).some(isWeapon);
/** Whether a guide may have this row of the heroes to decompose ticked. */
const isCheapRow = (row: number): boolean =>
	getNeedlessHeroes()
		.slice(row, row + 1)
		.some(isCheap);

/** A first fight that never reached the server has paid nothing. */
function canBuyFirstRankReward(): boolean {
	const [first] = ShopManager.getRewardInfoByType(REWARD_TYPE.ARENA_REWARD);
	return first !== undefined && ShopManager.isEnoughForRewardsStr(first.price);
}

/** While a bonus is to be chosen, the tower's shop is out of reach too. */
const canBuyFirstStarReward: Rule = ({ maxStar, starAddtion, onekeyaddtion }) => {
	const [first] = ShopManager.getRewardInfoByType(REWARD_TYPE.TOWER_REWARD);
	if (!first || starAddtion || onekeyaddtion) return false;
	return int(first.limit) <= maxStar && ShopManager.isEnoughForRewardsStr(first.price);
};

/** By guide id. */
const LEARNT: Readonly<Record<string, Rule>> = {
	2: (player) => (player.getMainTank()?.tankLevel ?? 0) > 1,
	3: (player) => player.nextfreesjtime !== 0,
	// Or the deed of the guide before never reached the server, and there is no hero to learn it with.
	4: (player) => followersOf(player).length > 0 || spareHeroes().length === 0,
	5: (player) => !canRise(lineupHeroes()[1]) || followersOf(player).some((hero) => hero.tankLevel > 3),
	6: (player) => (player.getMainTank()?.tankBreakthrough ?? 0) > 0,
	8: (player) => player.getFormationTankList().length > 2,
	10: (player) => player.getShopRewardsGetInfo(REWARD_TYPE.ARENA_REWARD) !== "",
	11: (player) => player.towerId > 0,
	12: (player) => player.getShopRewardsGetInfo(REWARD_TYPE.TOWER_REWARD) !== "",
	15: hasFirstFragments,
	16: ({ treasureList }) => treasureList.some(({ treasureId }) => treasureId === FIRST_TREASURE),
	17: (player) => (player.getMainTank()?.getTreasureList().length ?? 0) > 0,
	18: (player) => player.dailyDuplicateInfo !== "",
	19: () => true,
	21: (player) => player.technologylevel > 0,
	22: (player) => gearOfLead(player).some((piece) => piece.equipStrengthLevel > 1),
};

export const isLearnt = ({ guideId }: Guide): boolean => LEARNT[guideId]?.(DataManager.roleBaseInfo) ?? false;

/** The guide of the drill, and how many levels its one stroke brings. */
const DRILL = "20";
const STROKE = 5;
/** Of this level a player knows what coins are for. */
const SEASONED = 25;
const LEAST_DOUBLES = 3;

/** Whether this hero of the lineup has fallen far behind the player, and can be helped. */
function needsDrill(index: number): boolean {
	const { level, coin } = DataManager.roleBaseInfo;
	const hero = lineupHeroes()[index];
	if (!canRise(hero) || hero.tankLevel * 2 >= level) return false;
	const { tankLevel, tankExp } = hero;
	const stroke = TankManager.getLevelUpInfoByExp(hero.isLead(), hero.getQuality(), tankLevel, tankExp, coin, STROKE);
	return stroke.levelNum === STROKE;
}
const isDrillDue: Rule = ({ level }) => level < SEASONED && needsDrill(0);
/** Heroes who have fallen behind come first. */
const isDrilled: Rule = (player) => playedLists.GuideManager.includes(DRILL) || !isDrillDue(player);

const isLineupFull: Rule = (player) =>
	player.getFormationTankList().length >= PLACES.filter((index) => formationPlace(index).isOpen).length;
/** Nobody burns a hero of whom he has only one, as long as a place waits for him. */
const hasHeroesToBurn: Rule = (player) =>
	getDoubles().filter(isCheap).length >= LEAST_DOUBLES || (isLineupFull(player) && isCheapRow(0));
const canWinDungeon: Rule = ({ fight }) =>
	cities.getBaseDailyDuplicateById.all().some(({ power }) => fight >= int(power));

/** By guide id: until then it waits. */
const TIMELY: Readonly<Record<string, Rule>> = {
	9: isDrilled,
	10: canBuyFirstRankReward,
	11: (player) => isDrilled(player) && isRunning(player),
	12: canBuyFirstStarReward,
	14: (player) => isDrilled(player) && hasHeroesToBurn(player),
	15: isDrilled,
	16: hasFirstFragments,
	18: (player) => isDrilled(player) && canWinDungeon(player),
	21: (player) => player.isLightTech,
	[DRILL]: isDrillDue,
};

/** What is learnt already waits for nothing: the next guide may follow it. */
export const isTimely = (guide: Guide): boolean =>
	isLearnt(guide) || (TIMELY[guide.guideId]?.(DataManager.roleBaseInfo) ?? true);

const WAYS: readonly string[] = [
	GUIDE_BTN_NAME.MAIN_ICON,
	GUIDE_BTN_NAME.TEAM_ICON,
	GUIDE_BTN_NAME.CHALLENGE_BTN,
	GUIDE_BTN_NAME.ARENA_BTN,
	GUIDE_BTN_NAME.WUSHUANG_BTN,
	GUIDE_BTN_NAME.ROB_BTN,
	GUIDE_BTN_NAME.DAILY_DUPLICATE,
	GUIDE_BTN_NAME.SANGUOZHI_ICON,
];
/** Whoever has come to the guide's place by himself needs no such step. */
export const leadsThere = ({ guideSignPos }: GuideStep): boolean => WAYS.includes(guideSignPos);

const lacksSpareHero = ({ guideName }: Guide, row: number): boolean => guideName === STRID.HSZ && !isCheapRow(row);

/** By step id: the guide goes on without this step. */
const NEEDLESS: Readonly<Record<string, (guide: Guide, player: RoleBaseInfo) => boolean>> = {
	75: (guide) => lacksSpareHero(guide, 0),
	76: (guide) => lacksSpareHero(guide, 1),
	77: (guide) => lacksSpareHero(guide, 2),
	2004: () => !needsDrill(1),
	2005: () => !needsDrill(1),
	// The guide was broken off after the weapon was put on.
	221: (_guide, player) => isLeadArmed(player),
	222: (_guide, player) => isLeadArmed(player),
};

export const isNeedless = (guide: Guide, { guideStepId }: GuideStep): boolean =>
	NEEDLESS[guideStepId]?.(guide, DataManager.roleBaseInfo) ?? false;

/** By guide id and step id: the guide ends here, and counts as played. */
const HOPELESS: Readonly<Record<string, Rule>> = {
	"16/92": () => !hasFirstFragments(),
	"17/96": (player) => !hasSpareTreasure(player),
	"22/221": ({ equipList }) => !equipList.some((piece) => !piece.tankSeqId && isWeapon(piece)),
};

export const isHopeless = ({ guideId }: Guide, { guideStepId }: GuideStep): boolean =>
	HOPELESS[`${guideId}/${guideStepId}`]?.(DataManager.roleBaseInfo) ?? false;

/** A guide that ends at such a step has begun a fight: the next one waits for its own moment. */
export const endsInFight = ({ guideId }: Guide, step: GuideStep | null): boolean =>
	["1/14", "9/59", "11/103", "15/90", "18/185"].includes(`${guideId}/${step?.guideStepId}`);
