/**
 * One accessor for each configuration table and purpose, by the row's id. Each keeps its records: whoever asks for a
 * row gets the same one. `DataManager` offers them all.
 */
import { accessor, table, wholeTableAccessor } from "#cfg/table";

const getBaseDianJiangTaiInfoById = accessor("dianjiangtai");
const getBaseOfficerMedalInfoById = wholeTableAccessor("officer_medal");
const getBaseOfficerSalaryInfoById = wholeTableAccessor("officer_salary");

/** A list that is built on the first ask and kept; an empty one is tried again. */
function kept<T>(build: () => T[]): () => T[] {
	let list: T[] = [];
	return () => {
		if (list.length === 0) list = build();
		return list;
	};
}

export const tableAccessors = {
	// Player, VIP, unlocks, recharge and common pages
	/** Bag sizes and news of a player level. */
	getBaseLevelUpById: accessor("levelup"),
	/** Counts and switches of a VIP level; more of them in the second table. */
	getBaseVipLimitInfoById: accessor("zeph_vip"),
	getBaseVipLimitInfoExtendById: accessor("vip_ex"),
	getBaseFunctionOpenById: accessor("gongnengkaifang"),
	getBaseFunctionWeekInfoById: accessor("function_week"),
	/** How fast energy (8), vigor (9), rebel fights (20) and guild challenges (22) come back. */
	getBaseResumedateInfoById: accessor("resumedate"),
	/** Recharge products, by product id. */
	getBaseChongZhiInfoById: accessor("pay"),
	getRechargeItemById: wholeTableAccessor("iosmoney"),
	getRechargeItemByIdIOS: wholeTableAccessor("ios_iosmoney"),
	/** Daily caps of paid counts: row 1 alone. */
	getBaseLimitAuditInfoById: accessor("zeph_audit"),
	getBaseMainButtonInfoById: accessor("activeicon"),
	getBaseHelpDescriptionById: accessor("HelpDescription"),

	// Items, shops and rewards
	getBaseItemInfoById: accessor("item"),
	/** By item kind: what is no item of its own. From 201 on the chapters of the tech study. */
	getBaseIconInfoById: accessor("icon"),
	getBaseResourceTypeById: accessor("resource_type"),
	/** Ways to obtain something, and the screens they lead to. */
	getBaseJumpById: accessor("jump"),
	/** What gear is worth, by item kind and quality. */
	getBaseConvertInfoById: accessor("ConvertInfo"),
	/** Goods of the item page of the mall. */
	getBasePropsInfoById: accessor("item_shop"),
	/** Prices that rise with every purchase of the day: the row is the number of the purchase. */
	getBasePropsPriceInfoById: accessor("item_shop_value"),
	getBaseVipGiftBagInfoById: accessor("shop_gift"),
	getBaseVipShopInfoById: accessor("vipshop"),
	getBaseRecomlineupById: accessor("recomlineup"),
	getBaseGameRewardInfoById: accessor("gamereward"),
	getExchangeShopItemById: accessor("exchange_shop"),
	getExchangeShopCount: (): number => table("exchange_shop").rows.size,

	// Heroes, skills and hero growth
	getBaseTankInfoById: accessor("TankInfo"),
	getBaseTankChipById: accessor("tank_chip"),
	/** What a skill does, and how a fight shows it, are two tables: see `getBaseSkillConfigByIdAndType`. */
	getBaseTankSkillById: accessor("Tankskill"),
	/** Found by hero type, break level and quality. */
	getBaseTankAttributesById: accessor("tankattributes"),
	getBaseUpgradeInfoById: accessor("UpgradeInfo"),
	getBaseTankUpstarById: accessor("TankUpstar"),
	getBaseTankCultivateInfoById: accessor("tank_cultivate"),
	/** By destiny level. */
	getBaseTransformInfoByLevel: accessor("tank_transform"),
	getBaseAwakeInfoById: accessor("awake"),
	getBaseAwakeEquipById: accessor("awake_equip"),
	/** Fates. */
	getBaseRelationshipById: accessor("Relationship"),
	getBaseTalentById: accessor("Talent"),
	/** Fates and talents of the lead hero, by quality. */
	getBaseRoleFateInfoById: accessor("rolefate"),
	getBaseViceCountInfoById: accessor("vice_count"),
	getBaseViceAdditionInfoById: accessor("vice_addition"),
	getBaseTankChangeInfoById: accessor("TankChange"),
	/** Steps of the strengthen and refine masters. */
	getStrengthRewardInfoById: accessor("strengthreward"),
	getStrengthRewardCount: (): number => table("strengthreward").rows.size,
	getBaseHeroManorInfoById: accessor("heromanor"),
	/** The hero collection. */
	getBasePMPokedexInfoById: accessor("PMPokedex"),
	getBasePMRewardInfoById: accessor("PMReward"),
	/** By the `size_id` of a hero or a stage: whose figure it shows, and how large. */
	getBaseTankSizeById: accessor("tank_size"),

	// Equipment, treasures, war banners (weapons), uniforms and runes
	getBaseEquipInfoById: accessor("EquipInfo"),
	getBaseEquipChipById: accessor("equip_chip"),
	getBaseEquipRefineById: accessor("EquipRefine"),
	getBaseSuitEffectById: accessor("equip_suit"),
	/** Gold and legendary skills of equipment and treasures. */
	getRefiningEffeftById: accessor("refining_effect"),
	getBaseTreasureInfoById: accessor("TreasureInfo"),
	/** By treasure id times 10 plus the number of the piece. */
	getBaseTreasureChipInfoById: accessor("treasure_chip"),
	getBaseTreasureRefineById: accessor("TreasureRefine"),
	getTreasureMergeCostByLevel: accessor("TreasureRongJinCost"),
	/** War banners. */
	getBaseWeaponInfoById: accessor("weapon_production_info"),
	getBaseWeaponAttrbuteById: wholeTableAccessor("weapon_production_attribute_growth"),
	getWeaponIntensifyCostById: accessor("weapon_production_level_up_consume"),
	getBaseUniformInfoById: accessor("fashion_equip_value"),
	getBaseUniformSkillInfoById: accessor("fashion_equip_skill"),
	getBaseUniformComposeInfoById: accessor("fashion_equip_compose"),
	getBaseFashionEquioCostInfoById: accessor("fashion_equip_cost"),
	getBaseRuneInfoById: accessor("rune"),
	getBaseRuneChipInfoById: accessor("rune_chip"),
	getBaseRuneLockInfoById: accessor("rune_chip_lock"),

	// Formation tactics and tech study
	getBaseFormationTacticalInfoById: accessor("tacticalActivate"),
	getBaseFormationStrengthenCostInfoById: accessor("tactical_formation_level_up"),
	getBaseFormationStrengthenAttributeInfoById: accessor("position_attribute"),
	getBaseTacticalRewardInfoById: wholeTableAccessor("tactical_reward"),
	getBaseAttributeInfoById: accessor("tacticalresult"),
	getBaseTechRewardInfoById: accessor("technology_reward"),

	// Battle presentation
	/** How the full-screen fight shows a hero. */
	getBaseBarrageEffectById: accessor("barrage_effect"),
	getArmatureInfoById: accessor("role_ani"),
	getBaseMapInfoById: accessor("battle_map"),
	/** The soldiers of a corps. */
	getBaseArrayById: accessor("corps"),
	getBaseSceneEffectById: accessor("scene_effect"),
	getBaseSoundById: accessor("sound"),
	getBaseBattleScriptById: accessor("battlescript"),
	/** Advice after a defeat: row 1 names three entries of the next table. */
	getBaseLoseGuideById: accessor("lose_guide"),
	getBaseLoseGuideIndexById: accessor("lose_guide_index"),
	getBasePartCoordinateById: accessor("PartCoordinate"),

	// Idle map, campaign, territory contest and roll-call stand
	getBaseCityInfoById: accessor("CityInformation"),
	getBaseEventPointById: accessor("event_point"),
	/** Idle experience, by player level. */
	getBaseExpById: accessor("idle_exp"),
	getBaseTypeIconById: accessor("drop_icon"),
	getBasePatrolEventInfoById: accessor("patrolEvent"),
	getBaseDuplicateChallengeRewardById: accessor("passcity_reward"),
	/** Places of the territory contest, by territory id. */
	getBaseEarthInfoById: accessor("territory"),
	/** The roll-call stand. */
	getBaseDianJiangTaiInfoById,
	getBaseDianJiangTaiInfoList: kept(getBaseDianJiangTaiInfoById.series),

	// Guide, stories and tasks
	getBaseGuideInfoById: accessor("Guide"),
	getTaskGuideInfoById: accessor("Task_guide"),
	getTaskPoolInfoById: accessor("Task_pool"),
	getBaseTaskIcon: accessor("task_icon"),
	getBaseTaskInfoById: accessor("task_daily"),
	getBaseTaskJifenInfoById: accessor("task_jifen"),

	// Activities, welfare and festival events
	getBasezeph_activity_thirtydayById: accessor("zeph_activity_thirtyday"),
	getBaseKaiFuJiJinInfoById: accessor("zeph_activity_fresh"),
	getBaseAwardDanChongInfoById: accessor("zeph_activity_singlepay"),
	getBaseAwardLeiChongInfoById: accessor("zeph_activity_totalpay"),
	getBaseActivityAwardGongNengInfoById: accessor("zeph_activity_function_creat"),
	getBaseFunctionActivityInfoById: accessor("zeph_activity_function"),
	getBaseSevenDayLoginInfoById: accessor("zeph_activity_sevenday"),
	getBaseRedTankLoginInfoById: accessor("zeph_activity_redtank"),
	getBaseVipAwardGiftBagInfoById: accessor("zeph_activity_vipspree"),
	getBaseDrawTiLiInfoById: accessor("zeph_activity_energy"),
	getBaseDrawBanJiaZheKouInfoById: accessor("zeph_activity_discount"),
	getBaseZhaoCaiInfoById: accessor("zeph_activity_pray"),
	getBaseActivityGroupBuyById: accessor("activity_groupbuy"),
	getBaseActivityGroupBuyDescById: accessor("activity_groupbuydesc"),
	getBaseRewardBackInfoById: accessor("gameassist"),
	getBaseHolidayInfoById: accessor("zeph_activity_holiday"),
	getBaseHolidayCreatInfoById: accessor("zeph_activity_holiday_creat"),
	getBaseHolidayExchangeInfoById: accessor("zeph_activity_exchange"),
	getBaseActivityElevenPayInfoById: accessor("activity_elevenpay"),
	getBaseActivityElevenDescInfoById: accessor("shuangshiyihuodong"),
	getBaseActivityTwelveDescInfoById: accessor("shuangshierhuodong"),
	getBaseTwelveLoginInfoById: accessor("holiday_login"),
	getBaseTwelvePayInfoById: accessor("holiday_pay"),
	getBaseTwelveCostInfoById: accessor("holiday_cost"),
	getBaseTwelveExchangeInfoById: accessor("holiday_exchange"),
	/** The digging event. */
	getBaseBoxProInfoById: accessor("boxpro"),
	getBaseBoxRankInfoById: accessor("pitrank"),

	// Arena, four-direction campaign, rebel suppression and expedition tower
	getBaseZhengZhanTaskInfoById: accessor("zheng_zhan_task"),
	getBaseZhengZhanDupInfoById: accessor("zheng_zhan_duplicate"),
	getBaseZhengZhanShopInfoById: accessor("zheng_zhan_shop"),
	getExploitRewardById: accessor("exploitreward"),
	getBossRankRewardById: accessor("rebel_rank_reward"),
	getBossRankRewardCount: (): number => table("rebel_rank_reward").rows.size,
	getBaseTowerEnemyInfoById: accessor("towerenemy"),
	/** By difficulty plus 1. */
	getBaseTowerRewardInfoById: accessor("towerreward"),
	getBaseTowerLevelShopInfoById: accessor("towerlevelshop"),
	getBaseTowerStarRewardInfoById: accessor("towerstarreward"),

	// Guild, guild raid and guild war
	getBaseGuidDuplicateById: accessor("guidduplicate"),
	getBaseChapterBoxById: accessor("guidchapterbox"),
	getBaseChapterRewardById: accessor("guidchapterreward"),
	getBaseGuidHeavenById: accessor("guidheaven"),
	getBaseGuidHeavenRewardById: accessor("guidheavenreward"),
	getArmyGroupFightPrizeById: accessor("legionaward"),

	// Friends, cross-server arena, official posts and hegemony
	getFBTaskById: accessor("facebook_task"),
	/** Posts, with the robots that hold them: 10, 20 and so on. */
	getBaseOfficerInfoById: wholeTableAccessor("officer_info"),
	getBaseOfficerMedalInfoById,
	getBaseOfficerSalaryInfoById,
	getOfficerSalaryInfoList: kept(getBaseOfficerSalaryInfoById.series),
	getOfficerMedalInfoList: kept(getBaseOfficerMedalInfoById.series),
	getBaseServerBattleBuffInfoById: accessor("serverbattle_buff"),
	getBaseServerBattlePriceInfoById: accessor("serverbattle_price"),
	getBaseServerBattleExchangeInfoById: accessor("serverbattle_exchange"),
	getBaseServerBattleRankInfoById: accessor("serverbattle_rank"),
	getBaseServerBattleDescribeInfoById: accessor("serverbattle_describe"),

	// Dice board and smelting
	getBaseEightBattleInfoById: accessor("eightbattle_info"),
	getBaseEightBattleBuffById: accessor("eightbattle_buff"),
	getBaseEightBattleCircleReward: accessor("eightbattle_circlereward"),
	getBaseEightBattleRankReward: accessor("eightbattle_rankreward"),
	getBaseSmeltingById: accessor("smelting"),

	// World boss and Bronze Peacock Terrace
	getBaseBossBattleValueInfoById: accessor("bossbattle_value"),
	getBaseBossBattleRankInfoById: accessor("bossbattle_rank"),
	getBaseBossBattleBuffInfoById: accessor("bossbuff_effect"),
	getBaseTongqueFloorInfoById: accessor("tongque_floor"),
	getBaseTongqueHammerInfoById: accessor("tongque_hammer"),
	/** By camp. */
	getBaseTongqueRankInfoById: accessor("tongque_rank"),

	// Territory patrol and foreign exploration
	getBaseHouseInfoById: accessor("house"),
	getBaseHousePatrolWayInfoById: accessor("housepatrolway"),
	getBaseHouseRewardDescInfoById: accessor("xunluoduihua"),
	getBaseExploreInfoById: accessor("explore"),
	getBaseExploreEventInfoById: accessor("explore_event"),

	// Soul gathering and horse race
	getBaseSoulInfoById: accessor("soul"),
	getBaseSoulRewardInfoById: accessor("soul_reward"),
	getBaseSoulPayInfoById: accessor("soul_pay"),
	getBaseSoulCostInfoById: accessor("soul_cost"),
	getBaseSoulPointInfoById: accessor("soul_point"),
	getBaseSoulExchangeInfoById: accessor("soul_exchange"),
	getBaseRaceCostInfoById: accessor("race_cost"),
	getBaseRaceStableInfoById: accessor("race_stable"),
	getBaseRaceUpStableInfoById: accessor("race_upstable"),
	getBaseRaceRewardInfoById: accessor("race_reward"),
	getBaseRaceRankRewardInfoById: accessor("race_rankreward"),
	getBaseRaceTotalPayInfoById: accessor("race_totalpay"),
	getBaseRaceFindPreviewInfoById: accessor("race_yulan"),
};
