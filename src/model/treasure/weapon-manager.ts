/** War banners. */
import { bannerRules } from "#model/record/banner-rules";

export const WeaponManager = { ...bannerRules };
