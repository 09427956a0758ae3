/** What each of the guild's buildings has for the player, and what happens when he has no guild any more. */
import { REWARD_TYPE } from "#cfg/item-type";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { entries, int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { hasOpenedBox, hasTreasure, RECEIVE, raidRecord } from "#model/guild-raid/record";
import { CAMPS, isRaidTime } from "#model/guild-raid/rules";
import { WAR_STATE_CHANGED } from "#model/guild-war/record";
import { perAccount } from "#model/per-account";
import { ports } from "#model/ports";
import { ShopManager } from "#model/shops/shop-manager";
import { MSG_RESULT_ARMYGROUP, REFRESH_HOURS } from "./kinds";
import { applications, isOfficer } from "./members";
import { chestsOf } from "./offerings";
import { forgetGuild } from "./per-guild";

export const ArmyGroupType = {
	ARMYGROUPTYPE_JIANSHE: 1,
	ARMYGROUPTYPE_FUBEN: 2,
	ARMYGROUPTYPE_SHANGDIAN: 3,
	ARMYGROUPTYPE_ZHIHUIBU: 4,
	ARMYGROUPTYPE_JINENG: 5,
	ARMYGROUPTYPE_JUNTUANZHAN: 6,
} as const;

/** By `ArmyGroupType`. */
type BadgeFlags = [
	none: 0,
	altar: { youbaoxiang: boolean; weijianshe: boolean },
	raid: { youtgjiangli: boolean; youbossjiangli: boolean; youcishu: boolean },
	shop: { yousdjiangli: boolean; isShuaXin: boolean },
	commandCentre: { youshenqing: boolean },
	skills: { jnweishengji: boolean },
	war: { juntuanzhan: boolean },
];

const player = () => DataManager.roleBaseInfo;
const shop = perAccount(() => ({ isRenewed: true, hasReward: true, slot: null as number | null }));

function hasChest(): boolean {
	const { Level = 0, heavenProgress = 0 } = player().guid ?? {};
	return chestsOf(Level).some(
		({ ID, progress }) => int(progress) <= heavenProgress && ArmyGroupManage.canRecieveBox(ID) === true,
	);
}

export const ArmyGroupManage = {
	timeLimitRefreshTiming: REFRESH_HOURS,

	/** The timed goods were renewed since the player saw them. */
	get showTimeLimitShop(): boolean {
		return shop().isRenewed;
	},
	set showTimeLimitShop(isRenewed: boolean) {
		shop().isRenewed = isRenewed;
	},
	/** The guild's level has opened a reward that he has not bought. */
	get showRewardShop(): boolean {
		return shop().hasReward;
	},
	/** The next refresh hour, as the last check found it. */
	get clickedTimeLimitShopTiming(): number | null {
		return shop().slot;
	},

	// ---- badges

	/** With a building, the flags of the others stay false. */
	initArmyGroupData(building?: number): BadgeFlags {
		const [altar, wantsRaid, store, centre] = Object.values(ArmyGroupType).map((one) => (building ?? one) === one);
		const raid = Boolean(wantsRaid);
		return [
			0,
			{ youbaoxiang: Boolean(altar) && hasChest(), weijianshe: Boolean(altar) && player().roleGuid?.heaven === 0 },
			{
				youtgjiangli: raid && raidRecord().passChapterList.some(({ receive }) => receive === RECEIVE.WAITING),
				youbossjiangli: raid && CAMPS.some((camp) => hasTreasure(camp) && !hasOpenedBox(camp)),
				youcishu: raid && isRaidTime(Date.now()) && player().guiddare > 0,
			},
			{ yousdjiangli: Boolean(store) && shop().hasReward, isShuaXin: Boolean(store) && shop().isRenewed },
			{ youshenqing: Boolean(centre) && isOfficer() && applications().applyListSize > 0 },
			{ jnweishengji: false },
			{ juntuanzhan: false },
		];
	},

	/** One of the guild's buildings has something to look at. */
	isMainShowRedDot: (building?: number): boolean =>
		player().guid !== null &&
		ArmyGroupManage.initArmyGroupData(building).some((flags) => Object.values(flags).includes(true)),

	/** -1: it was claimed. */
	canRecieveBox: (boxId: RowId): true | -1 => (player().roleGuid?.heavenBoxList.includes(int(boxId)) ? -1 : true),

	// ---- the shop

	checkIfRefreshTimeLimitShop(): void {
		const former = shop().slot;
		ArmyGroupManage.checkWhichTiming(new Date().getHours());
		if (shop().slot !== former) shop().isRenewed = true;
	},
	/** Within a refresh hour the slot stays what it was. */
	checkWhichTiming(hour: number): void {
		if (REFRESH_HOURS.includes(hour)) return;
		shop().slot = REFRESH_HOURS.find((next) => hour < next) ?? Math.min(...REFRESH_HOURS);
	},

	checkCanGetRewards(): void {
		const { guid } = player();
		const rewards = ShopManager.getRewardInfoByType(REWARD_TYPE.ARMYGROUP_REWARD);
		const opened = rewards.filter(({ limit }) => guid !== null && int(limit) <= guid.Level);
		shop().hasReward =
			opened.length > entries(player().getShopRewardsGetInfo(REWARD_TYPE.ARMYGROUP_REWARD), ",").length;
	},

	// ---- losing the guild

	/** However it came about: nothing of the guild stays, in the record or on the screen. */
	loseGuild(next: LayerId): void {
		forgetGuild();
		// The home screen may be the one that stands.
		announce(WAR_STATE_CHANGED);
		ports.closePopUps();
		ports.showLayer(next);
		player().showRedPoint();
	},

	/** Every reply that reaches a screen of the guild passes this first. */
	removedFromTheArmy(stateCode: number): void {
		if (stateCode === MSG_RESULT_ARMYGROUP.ERROR) ports.showTips(STRID.WLCW);
		if (stateCode !== MSG_RESULT_ARMYGROUP.NO_GUILD) return;
		ArmyGroupManage.loseGuild(LAYER_ID.MAIN);
		ports.showTips(STRID.NYBYCL);
	},
};
