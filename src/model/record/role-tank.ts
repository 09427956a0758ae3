import type { TankChipEntry, TankEntry } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, entries, int, num, type RowId } from "#cfg/table";
import { Picture } from "#kit";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { session } from "#model/session";
import { getImageInfoById } from "#model/tables/hero-image";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { TankNames } from "#model/tank/names";
import { RoleTankTotals } from "#model/tank/totals";
import type { RoleEquip } from "./role-equip";
import type { RoleTreasure } from "./role-treasure";
import type { RoleWeapon } from "./role-weapon";

/**
 * A hero. Tables and messages call heroes tanks. Talents, gear, fates, combined skills and attributes stand in the
 * classes that it extends one after the other; nobody but this file imports them.
 */
export class RoleTank extends RoleTankTotals {
	/** Sequence id. */
	id = "";
	/** The hero kind. */
	tankID = 0;
	tankLevel = 0;
	/** In all, since level 1; 0 stands for the beginning of the level. */
	tankExp = 0;
	tankBreakthrough = 0;
	/** Destiny level, and the experience within it. */
	tankReformLevel = 0;
	tankReformInfo = 0;
	/** Cultivated life, attack and defences, joined by ";". */
	cultureInfo = "";
	/** The last cultivation, while the player has neither kept nor dropped it. */
	cultureaddInfo = "";
	/** Legendary rank, 0 to 25. */
	tankwakeLevel = 0;
	/** The runes of the rank: "slot,rune;" for each. */
	tankWakeInfo = "";
	/** Fight value, as the server computes it. */
	tankfight = 0;
	/** The place of the foreign exploration where the hero is. */
	tankExplorestr = "";
	/** Damping in the cross-server fights, in percent. */
	tankdamping = 0;
	/** Vice heroes: "fate,hero;" for each, the hero by sequence id. */
	tankvicestr = "";
	/** A note of the screen that lists the hero. */
	userData: unknown = null;
	/** What the hero wears. Only heroes of the formation have it linked. */
	equipList: RoleEquip[] = [];
	treasureList: RoleTreasure[] = [];
	/** By the type of the banner, less 1; places may be empty. */
	weaponList: (RoleWeapon | undefined)[] = [];
	isAwakeable = false;
	/** The place in the formation, 1 to 6; 0 outside it. */
	site = 0;

	read(entry: TankEntry): void {
		const { id = "", tankID = 0, tankLevel = 0, tankExp = 0, tankBreakthrough = 0 } = entry;
		const { tankReformLevel = 0, tankReformInfo = 0, cultureInfo = "", cultureaddInfo = "" } = entry;
		const { tankwakeLevel = 0, tankWakeInfo = "", tankfight = 0 } = entry;
		const { tankExplorestr = "", tankdamping = 0, tankvicestr = "" } = entry;
		this.id = id;
		this.tankID = tankID;
		this.tankLevel = tankLevel;
		this.tankExp = tankExp;
		this.tankBreakthrough = tankBreakthrough;
		this.tankReformLevel = tankReformLevel || 1;
		this.tankReformInfo = tankReformInfo;
		this.cultureInfo = cultureInfo;
		this.cultureaddInfo = cultureaddInfo;
		this.tankwakeLevel = tankwakeLevel;
		this.tankWakeInfo = tankWakeInfo;
		this.tankfight = tankfight;
		this.tankExplorestr = tankExplorestr;
		this.tankdamping = tankdamping;
		this.tankvicestr = tankvicestr;
		this.equipList = [];
		this.treasureList = [];
		this.weaponList = [];
	}

	// ---- its kind

	getBaseInfo(): ConfigRow<"TankInfo"> | null {
		return session.getBaseTankInfoById(this.tankID);
	}
	/** `isHideBreak` leaves out the "+3" of the break-through level. */
	getFullName(isHideBreak = false): string {
		const name = this.getBaseInfo()?.Tankname ?? "";
		return TankNames.getFullNameByBreakthrough(name, this.tankBreakthrough, this.isLead(), isHideBreak);
	}
	/** The lead's is the player's own. */
	getQuality(): number {
		return this.isLead() ? session.roleBaseInfo.quality : int(this.getBaseInfo()?.TankQuality ?? 0);
	}
	/** The lead belongs to the camp of the hero whose uniform it wears. */
	getCamp(): number {
		return int((this.wornKind() ?? this.getBaseInfo())?.Camp ?? 0);
	}
	private wornKind(): ConfigRow<"TankInfo"> | null {
		const uniform = this.isLead() ? session.getBaseUniformInfoById(session.roleBaseInfo.roleUniformId) : null;
		return uniform && session.getBaseTankInfoById(uniform.tankid);
	}

	// ---- how it looks

	getIconSrc(): string {
		return getIconPath(this.getBaseInfo()?.TankHeadportrait ?? "");
	}
	getIcon(): Picture {
		return new Picture(this.getIconSrc());
	}
	getFigureSrc(): string {
		return getIconPath(this.getBaseInfo()?.TankImage ?? "");
	}
	getFigure(): Picture {
		return new Picture(this.getFigureSrc());
	}
	getOperatorFigureSrc(): string {
		return getImageInfoById(this.tankID)?.image ?? "";
	}
	getOperatorFigure(): Picture {
		return new Picture(this.getOperatorFigureSrc());
	}
	getArmatureName(): string {
		return getImageInfoById(this.tankID)?.armature ?? "";
	}

	// ---- its part in the lineup

	/** The player's own hero. */
	isLead(): boolean {
		return this.isOneOf([session.roleBaseInfo.tankSeqid]);
	}
	isInTeam(): boolean {
		return this.isOneOf(session.roleBaseInfo.matrix?.siteList);
	}
	isSite(): boolean {
		return this.isInTeam();
	}
	/** A reinforcement. */
	isHelper(): boolean {
		return this.isOneOf(session.roleBaseInfo.matrix?.helpSiteList);
	}
	/** Placed on a hero of the formation. */
	isViceHero(): boolean {
		return session.roleBaseInfo.getViceHeroList().some((hero) => hero.id === this.id);
	}
	/** In a formation of the cross-server arena. */
	isCSAHero(): boolean {
		return this.isOneOf(session.roleBaseInfo.campsitelist);
	}
	/** The lineup needs it: nobody may sell, feed or change it. */
	isShieldHero(): boolean {
		return this.isSite() || this.isHelper() || this.isViceHero() || this.isCSAHero();
	}
	/** It was sent abroad today. Servers write "" or "0" for one who was not. */
	isExploring(): boolean {
		return this.tankExplorestr !== "" && this.tankExplorestr !== "0";
	}
	/** Exploring or on patrol: nobody may sell, feed or change it. */
	isAway(): boolean {
		return this.isExploring() || this.isOneOf(session.roleBaseInfo.houseList.map(({ tankId }) => tankId));
	}
	/** "" stands for an empty place, and for nobody. */
	private isOneOf(ids: readonly string[] | undefined): boolean {
		return this.id !== "" && (ids?.includes(this.id) ?? false);
	}

	// ---- growth

	/** Whether its legendary growth is open. */
	isAwakeOpened(): boolean {
		if (!this.isLead() && this.getQuality() < TANKQUALITY_ID.ORANGE) return false;
		return this.tankLevel >= int(session.getBaseFunctionOpenById(LEVELLIMIT_TYPE.TANKAWAKEN)?.lv);
	}
	/** The vice heroes placed on this one: a fate, and the sequence id of the hero on it. */
	getHaveViceHeroList(): { fateId: string; tankId: string }[] {
		return entries(this.tankvicestr).map((entry) => {
			const [fateId = "", tankId = ""] = entry.split(",");
			return { fateId, tankId };
		});
	}
	getViceHeroIdByFateId(fateId: RowId): string | null {
		return this.getHaveViceHeroList().find((vice) => num(vice.fateId) === num(fateId))?.tankId ?? null;
	}

	// ---- what it wears

	/** Copies, for callers to sort. */
	getEquipList(): RoleEquip[] {
		return [...this.equipList];
	}
	getTreasureList(): RoleTreasure[] {
		return [...this.treasureList];
	}
	/** The places themselves. */
	getWeaponList(): (RoleWeapon | undefined)[] {
		return this.weaponList;
	}
}

/** A stack of fragments of one hero. */
export class RoleTankChip {
	/** Sequence id. */
	id = "";
	tankChipId = 0;
	tankChipNum = 0;

	read({ id = "", tankChipId = 0, tankChipNum = 0 }: TankChipEntry): void {
		this.id = id;
		this.tankChipId = tankChipId;
		this.tankChipNum = tankChipNum;
	}
	getBaseInfo(): ConfigRow<"tank_chip"> | null {
		return session.getBaseTankChipById(this.tankChipId);
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.quality ?? 0);
	}
}
