/** How far the player has come in the campaign. */
import type { CityEntry, DuplicateEntry, EliteCityEntry, EventCityEntry, HeroCityEntry } from "#cfg/messages.gen";
import type { ConfigRow } from "#cfg/table";
import { session } from "#model/session";
import { type ChapterInfo, type CityInfo, cities } from "#model/tables/cities";
import { tableAccessors } from "#model/tables/table-accessors";

/** A city of the idle map. They are numbered in the order in which they open. */
export class RoleEventCity {
	cityId = 0;
	/** 1: it is open, and the player has not been there. */
	isfirstopen = 0;
	finishevent = 0;
	/** The idle time in this city, in milliseconds. */
	startTime = 0;
	/** 1: its boss is beaten. */
	isCross = 0;
	/** The stage that the player fights next. */
	duplicateid = 0;
	battleTime = 0;
	/** Without columns when the table lacks the city. */
	baseInfo = {} as ConfigRow<"CityInformation">;

	read(entry: EventCityEntry): void {
		const { cityId = 0, isfirstopen = 0, finishevent = 0, startTime = 0, isCross = 0 } = entry;
		const { duplicateid = 0, battleTime = 0 } = entry;
		this.cityId = cityId;
		this.isfirstopen = isfirstopen;
		this.finishevent = finishevent;
		this.startTime = startTime;
		this.isCross = isCross;
		this.duplicateid = duplicateid;
		this.battleTime = battleTime;
		this.baseInfo = tableAccessors.getBaseCityInfoById(cityId) ?? ({} as ConfigRow<"CityInformation">);
	}
}

/** A stage. */
export class Duplicate {
	duplicateId = 0;
	killCount = 0;
	resetCount = 0;
	/** 0: not passed. */
	star = 0;

	read({ duplicateId = 0, killCount = 0, resetCount = 0, star = 0 }: DuplicateEntry): void {
		this.duplicateId = duplicateId;
		this.killCount = killCount;
		this.resetCount = resetCount;
		this.star = star;
	}
}

/** Whether a passed stage has a box that is not among the claimed ones. */
function hasStageBox(base: ChapterInfo | null, claimed: string): boolean {
	const isPassed = (stage: string): boolean => (session.roleBaseInfo.getDuplicateById(stage)?.star ?? 0) > 0;
	const boxes = base?.duplicateBoxList ?? [];
	return boxes.some(({ duplicateId }) => isPassed(duplicateId) && !claimed.split(",").includes(duplicateId));
}
function hasStarBox(base: Pick<CityInfo, "starBoxList"> | null, stars: number, claimed: string): boolean {
	const boxes = base?.starBoxList ?? [];
	return boxes.some(({ starNum }) => Number(starNum) <= stars && !claimed.split(",").includes(starNum));
}

/** A chapter. */
export class City {
	Id = 0;
	star = 0;
	/** The star counts whose boxes were claimed, joined by ",". */
	starBoxInfo = "";
	/** The stages whose boxes were claimed, joined by ",". */
	duplicateBoxInfo = "";
	/** 1: passed. */
	isCross = 0;

	read({ cityId = 0, star = 0, starBoxInfo = "", duplicateBoxInfo = "", isCross = 0 }: CityEntry): void {
		this.Id = cityId;
		this.star = star;
		this.starBoxInfo = starBoxInfo;
		this.duplicateBoxInfo = duplicateBoxInfo;
		this.isCross = isCross;
	}

	checkHaveDupBox(): boolean {
		return hasStageBox(cities.getCityInfoById(this.Id), this.duplicateBoxInfo);
	}
	checkHaveStarBox(): boolean {
		return hasStarBox(cities.getCityInfoById(this.Id), this.star, this.starBoxInfo);
	}
	checkRedDot(): boolean {
		return this.checkHaveDupBox() || this.checkHaveStarBox();
	}
}

/** A chapter of the famous generals; it has no stars. */
export class HeroCity {
	Id = 0;
	duplicateBoxInfo = "";
	isCross = 0;

	read({ heroCityId = 0, duplicateBoxInfo = "", isCross = 0 }: HeroCityEntry): void {
		this.Id = heroCityId;
		this.duplicateBoxInfo = duplicateBoxInfo;
		this.isCross = isCross;
	}

	checkHaveDupBox(): boolean {
		return hasStageBox(cities.getHeroCityInfoById(this.Id), this.duplicateBoxInfo);
	}
	checkRedDot(): boolean {
		return this.checkHaveDupBox();
	}
}

/** An elite chapter, which may be invaded. */
export class EliteCity {
	Id = 0;
	star = 0;
	starBoxInfo = "";
	duplicateBoxInfo = "";
	isCross = 0;
	/** The stage of the invaders; 0 for none. */
	InvadeDuplicateId = 0;
	/** 1: they are beaten. */
	killInvadeDuplicateId = 0;

	read(entry: EliteCityEntry): void {
		const { elitecityId = 0, star = 0, starBoxInfo = "", duplicateBoxInfo = "", isCross = 0 } = entry;
		this.Id = elitecityId;
		this.star = star;
		this.starBoxInfo = starBoxInfo;
		this.duplicateBoxInfo = duplicateBoxInfo;
		this.isCross = isCross;
		this.InvadeDuplicateId = entry.InvadeDuplicateId ?? 0;
		this.killInvadeDuplicateId = entry.killInvadeDuplicateId ?? 0;
	}

	checkHaveDupBox(): boolean {
		return hasStageBox(cities.getEliteCityInfoById(this.Id), this.duplicateBoxInfo);
	}
	checkHaveStarBox(): boolean {
		return hasStarBox(cities.getEliteCityInfoById(this.Id), this.star, this.starBoxInfo);
	}
	checkRedDot(): boolean {
		const isInvaded = this.InvadeDuplicateId !== 0 && this.killInvadeDuplicateId === 0;
		return isInvaded || this.checkHaveDupBox() || this.checkHaveStarBox();
	}
}
