import { cities } from "#model/tables/cities";

export const CityManager = { ...cities };
