/** What the flash sale and the group buy have in common: tiers of goods that open as the player recharges. */
export interface SaleGood {
	id: number;
	/** A reward string, whose first entry is shown. */
	item: string;
	price: number;
	formerPrice: number;
	/** A few words of the seller's. */
	remark: string;
	viplimit: number;
	leftCount: number;
}

export interface SaleTier {
	/** The points that open it, as the server wrote them. */
	limit: string;
	/** Told while it is closed. */
	condition: string;
	goods: SaleGood[];
}

export interface TieredSale {
	points: number;
	/** The points of a full bar. */
	top: number;
	tiers: SaleTier[];
	/** Where it is shown. */
	startTime?: number;
	endTime: number;
	describe: string;
}

export const isTierOpen = ({ points }: TieredSale, tier: SaleTier | undefined): boolean =>
	tier !== undefined && points >= Number(tier.limit);

/** How far along the bar so many points are, from 0 to 1. A bar without a top stays empty. */
export const shareOf = ({ top }: TieredSale, points: number): number => (top > 0 ? Math.min(points / top, 1) : 0);

/** Each part keeps its order. */
export const boughtOutLast = <Good extends { leftCount: number }>(goods: readonly Good[]): Good[] =>
	[...goods].sort((one, other) => Number(one.leftCount <= 0) - Number(other.leftCount <= 0));
