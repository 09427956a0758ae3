/** The draws of the soul gathering: what one costs, and from which pools it pays. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { Thing } from "#model/items";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import type { SoulInfo } from "./record";

export const SOUL_STONE = 70233;
export const SOUL_CHARM = 70234;
/** The smaller discount first. */
export const DISCOUNT_TOKENS = [70243, 70235] as const;

/** From blue to red. */
export const SOUL_QUALITIES = [3, 4, 5, 6] as const;
export const [LOWEST_QUALITY] = SOUL_QUALITIES;
/** To which a charm lifts a draw. */
export const SOUL_QUALITY = 5;
/** Per cent. */
export const FULL_PRICE = 100;

export type SoulPool = ConfigRow<"soul_reward">;
type Discount = Pick<SoulInfo, "discount" | "discounttime">;

export const SoulDraws = {
	stepOf: (quality: number | undefined): ConfigRow<"soul"> | undefined =>
		DataManager.getBaseSoulInfoById.all().find(({ soulquality }) => same(soulquality, quality)),

	getSoulRewardList: (quality: number): SoulPool[] =>
		DataManager.getBaseSoulRewardInfoById.all().filter(({ soulquality }) => same(soulquality, quality)),

	qualityWith: (quality: number, hasCharm: boolean): number => (hasCharm ? Math.max(quality, SOUL_QUALITY) : quality),

	/** The price in per cent: a discount whose time is up is none. */
	discountAt: ({ discount = FULL_PRICE, discounttime = 0 }: Discount, now: number): number =>
		discounttime > now ? discount : FULL_PRICE,

	/** Stones pay before ingots do. */
	priceOf({ itempro, costrmb }: ConfigRow<"soul">, stones: number, discount: number): Thing {
		if (stones >= int(itempro)) return { type: ITEM_TYPE.ITEM, id: SOUL_STONE, num: int(itempro) };
		return { type: ITEM_TYPE.YUANBAO, id: 0, num: (int(costrmb) * discount) / FULL_PRICE };
	},

	/** Of those that ingots pay. */
	drawsLeft: (vipLevel: number, used = 0): number =>
		Math.max(0, (VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.JUHUNTIME) ?? 0) - used),
};
