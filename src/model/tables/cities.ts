/** The campaign as the tables tell it. */
import type { RowId } from "#cfg/table";
import { pending } from "#model/pending";

export interface StarBox {
	/** The stars that it takes. */
	starNum: string;
	boxId: string;
}
export interface DuplicateBox {
	/** The stage that earns it. */
	duplicateId: string;
	boxId: string;
}
export interface CityInfo {
	starBoxList: StarBox[];
	duplicateBoxList: DuplicateBox[];
}
/** A chapter of the famous generals has no stars. */
export type HeroCityInfo = Omit<CityInfo, "starBoxList">;

export const cities = {
	getCityInfoById: (_cityId: RowId): CityInfo | null => pending("CityManager.getCityInfoById", null),
	getHeroCityInfoById: (_cityId: RowId): HeroCityInfo | null => pending("CityManager.getHeroCityInfoById", null),
	getEliteCityInfoById: (_cityId: RowId): CityInfo | null => pending("CityManager.getEliteCityInfoById", null),
};
