/** What screens and rules ask about the player. */
import { isCurrency, PURSES } from "#cfg/item-type";
import type { ConfigRow } from "#cfg/table";
import { entries, int, type RowId, same } from "#cfg/table";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { serverNow, session } from "#model/session";
import { type ChapterInfo, type CityInfo, cities } from "#model/tables/cities";
import { draws, MSG_YINYUAN_TYPE, RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { neededCopies, shieldHeroes } from "#model/tank/copies";
import { spareHeroes } from "#model/tank/partners";
import type { City, Duplicate, EliteCity, HeroCity, RoleEventCity } from "./campaign-records";
import type { RoleEquip, RoleEquipChip } from "./role-equip";
import { RoleFields } from "./role-fields";
import type { RoleItem } from "./role-item";
import type { RoleTank, RoleTankChip } from "./role-tank";
import type { RoleTreasureChip } from "./role-treasure";
import type { RoleUniform } from "./role-uniform";

/** The item that lights a red dot. */
const TECH_SCROLL = 70005;

const HIGHEST_TECH = 75;
const EXPERIENCE_HERO = 5;
/** So many green and blue things make it worth while to recycle them. */
const WORTH_RECYCLING = 5;
const BEFORE_FIRST_CITY = 50000;

const isRecyclable = (quality: string | undefined): boolean => int(quality) === 2 || int(quality) === 3;

export class RoleLookups extends RoleFields {
	// ---- what to look at

	/** Some fragments are enough for a whole piece, hero or rune. */
	get canAssembleEquip(): boolean {
		return this.equipChipList.some((chip) => chip.equipChipNum >= int(chip.getBaseInfo()?.neednum));
	}
	get canAssembleTank(): boolean {
		return this.tankChipList.some((chip) => chip.tankChipNum >= int(chip.getBaseInfo()?.neednum));
	}
	get canAssembleRune(): boolean {
		return this.runeChipList.some((chip) => chip.getEnableCompound());
	}

	/** A place of the formation is open and empty, and somebody is there to take it. */
	get isCanSiteForm(): boolean {
		const { FORM_POS2, FORM_POS3, FORM_POS4, FORM_POS5, FORM_POS6 } = LEVELLIMIT_TYPE;
		const places = 1 + [FORM_POS2, FORM_POS3, FORM_POS4, FORM_POS5, FORM_POS6].filter(isOpen).length;
		const taken = entries(this.matrix?.siteList.join(";")).length;
		return this.matrix !== null && places > taken && spareHeroes().length > 0;
	}

	/** Of those whom nobody needs. */
	get isRecycleTank(): boolean {
		const [needed, shielded] = [neededCopies(), shieldHeroes()];
		const spare = this.tankList.filter((hero) => {
			const { TankQuality, Tanktype } = hero.getBaseInfo() ?? {};
			if (int(Tanktype) === EXPERIENCE_HERO || !isRecyclable(TankQuality)) return false;
			return !needed.has(hero) && !shielded.has(hero) && !hero.isAway();
		});
		return spare.length >= WORTH_RECYCLING;
	}
	get isRecycleEquip(): boolean {
		const spare = this.equipList.filter((equip) => !equip.tankSeqId && isRecyclable(equip.getBaseInfo()?.EquipQuality));
		return spare.length >= WORTH_RECYCLING;
	}

	/** The next level of the tech study can be paid. */
	get isLightTech(): boolean {
		if (this.technologylevel >= HIGHEST_TECH || !isOpen(LEVELLIMIT_TYPE.KEJIYANFA)) return false;
		const next = session.getBaseTechRewardInfoById(this.technologylevel + 1);
		return next !== null && this.getItemNumByItemId(TECH_SCROLL) >= int(next.itemcost);
	}

	/** Free recruits: common ones, senior ones, those of a camp. */
	get isFreeZhanjiang(): boolean {
		const free = int(draws.getZhaoXianInfoByType(MSG_YINYUAN_TYPE.ZHANJIANG_ONE).freeTimes ?? 0);
		return free > this.Freezjnum && this.Leftfreezjtime <= serverNow();
	}
	get isFreeShenjiang(): boolean {
		return this.level > 0 && this.nextfreesjtime <= serverNow();
	}
	get isFreeJiangxing(): boolean {
		return this.Freezynum > 0 && isOpen(LEVELLIMIT_TYPE.KONGJIAZHAOMU);
	}
	/** Tokens for common and for senior recruits. */
	get isHaveZML1(): boolean {
		return this.getItemNumByItemId(RECRUIT_TOKEN) > 0;
	}
	get isHaveZML2(): boolean {
		return this.getItemNumByItemId(SENIOR_RECRUIT_TOKEN) > 0;
	}
	/** A VIP gift bag is there to be bought. */
	get isGiftBag(): boolean {
		return this.giftBagsUpTo(this.vipLevel).length > 0;
	}
	/** Those that the player has not bought yet. */
	giftBagsUpTo(vipLevel: number): ConfigRow<"shop_gift">[] {
		const bought = this.giftvipbuyinfo.split(";");
		return session.getBaseVipGiftBagInfoById
			.all()
			.filter((bag) => int(bag.viplimit) <= vipLevel && !bought.includes(bag.itemid));
	}

	// ---- looking things up

	getRuneChipNum(chipId: RowId): number {
		return this.runeChipList.find((chip) => chip.runeChipId === int(chipId))?.runeChipNum ?? 0;
	}

	addExp(exp: number): void {
		const need = int(session.getBaseUpgradeInfoById(this.level)?.Lead);
		const sum = this.exp + exp;
		this.exp = sum >= need ? sum - need : sum;
	}

	getDuplicateById(id: RowId): Duplicate | null {
		return this.duplicateList.find((stage) => same(stage.duplicateId, id)) ?? null;
	}
	getCityById(id: RowId): City | null {
		return this.cityList.find((city) => same(city.Id, id)) ?? null;
	}
	getEventCityById(id: RowId): RoleEventCity | null {
		return this.eventCityList.find((city) => same(city.cityId, id)) ?? null;
	}
	/** The furthest city of the idle map. */
	getMaxCity(): RoleEventCity | null {
		return this.getEventCityById(BEFORE_FIRST_CITY + this.eventCityList.length);
	}
	/** `type`: 1 a normal chapter, 2 one of the famous generals, 3 an elite one. */
	getCityByIdAndType(id: RowId, type: number): City | HeroCity | EliteCity | null {
		const lists: Record<number, (City | HeroCity | EliteCity)[]> = {
			1: this.cityList,
			2: this.heroCityList,
			3: this.eliteCityList,
		};
		return lists[type]?.find((city) => same(city.Id, id)) ?? null;
	}

	/** The lead. */
	getMainTank(): RoleTank | null {
		return this.getTankByTankId(this.tankSeqid);
	}
	getUniformById(id: RowId): RoleUniform | null {
		return this.uniformList.find((uniform) => same(uniform.uniformId, id)) ?? null;
	}
	/** The one that the lead wears. */
	getCurrentUniform(): RoleUniform | null {
		return this.getUniformById(this.roleUniformId);
	}
	/** By sequence id, whatever the name says. */
	getTankByTankId(id: RowId): RoleTank | null {
		return this.tankList.find((hero) => same(hero.id, id)) ?? null;
	}
	getFormationTankList(): RoleTank[] {
		return [...this._formTankList];
	}
	getHelpTankList(): RoleTank[] {
		return [...this._helpTankList];
	}
	/** The vice heroes of the formation. */
	getViceHeroList(): RoleTank[] {
		const placed = this._formTankList.flatMap((hero) => hero.getHaveViceHeroList());
		return placed.flatMap(({ tankId }) => this.heroList.get(tankId) ?? []);
	}
	getCSAHeroList(): void {}

	getBoughtCountByShopTypeAndPos(shopType: RowId, pos: RowId): number {
		for (const entry of this.shopItemBuyCountInfo) {
			const [place, count, shop] = entry.split(",");
			if (count && int(place) === int(pos) && int(shop) === int(shopType)) return int(count);
		}
		return 0;
	}

	getEquipInfoByEquipId(id: RowId): RoleEquip | null {
		return this.equipList.find((equip) => same(equip.id, id)) ?? null;
	}
	getItemInfoByItemId(id: RowId): RoleItem | null {
		return this.itemList.find((item) => same(item.itemId, id)) ?? null;
	}
	getItemNumByItemId(id: RowId): number {
		return this.getItemInfoByItemId(id)?.itemNum ?? 0;
	}
	removeItemByItemId(id: RowId): void {
		this.itemList = this.itemList.filter((item) => !same(item.itemId, id));
	}
	getTreasureChipById(id: RowId): RoleTreasureChip | null {
		return this.treasureChipList.find((chip) => same(chip.treasureChipId, id)) ?? null;
	}
	getEquipChipById(id: RowId): RoleEquipChip | null {
		return this.equipChipList.find((chip) => same(chip.equipChipId, id)) ?? null;
	}
	getTankChipInfoById(id: RowId): RoleTankChip | null {
		return this.tankChipList.find((chip) => same(chip.tankChipId, id)) ?? null;
	}

	/** Whether a box of the campaign was claimed. */
	isBoxRecieved(boxId: RowId): boolean {
		return (
			this.cityList.some((city) => isClaimed(boxId, city, cities.getCityInfoById(city.Id))) ||
			this.eliteCityList.some((city) => isClaimed(boxId, city, cities.getEliteCityInfoById(city.Id))) ||
			this.heroCityList.some((city) => isClaimed(boxId, city, cities.getHeroCityInfoById(city.Id)))
		);
	}

	/** The claimed rewards of a kind (`REWARD_TYPE`), as in "2,5,". */
	getShopRewardsGetInfo(type: RowId): string {
		const rewards = this.achievereward.split(";").map((entry) => entry.split(","));
		const claimed = rewards.filter((fields) => fields.length === 2 && int(fields[0]) === int(type));
		return claimed.map(([, index]) => `${index},`).join("");
	}

	/** The best quality of gear of a type that nobody wears; 0 when there is none. */
	haveEquipForType(type: number): number {
		return this._bestUnloadEquipQuality[type] ?? 0;
	}
	haveTreasureForType(type: number): number {
		return this._bestUnloadTreasureQuality[type] ?? 0;
	}

	/** How much the player has of a currency, a value of `ITEM_TYPE`. */
	getMoneyByType(type: number): number {
		return isCurrency(type) ? this[PURSES[type]] : 0;
	}
}

/** What a chapter remembers of its boxes, and where they stand. */
type Chapter = Pick<HeroCity, "duplicateBoxInfo"> & Partial<Pick<City, "starBoxInfo">>;
type ChapterBoxes = ChapterInfo & Partial<Pick<CityInfo, "starBoxList">>;

function isClaimed(boxId: RowId, chapter: Chapter, base: ChapterBoxes | null): boolean {
	const has = (claimed: string | undefined, boxOf: (id: string) => { boxId: string } | undefined): boolean =>
		entries(claimed, ",").some((id) => same(int(boxOf(id)?.boxId), int(boxId)));
	return (
		has(chapter.starBoxInfo, (stars) => base?.starBoxList?.find((box) => int(box.starNum) === int(stars))) ||
		has(chapter.duplicateBoxInfo, (id) => base?.duplicateBoxList.find((box) => int(box.duplicateId) === int(id)))
	);
}
