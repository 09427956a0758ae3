/** The daily offering, the chests that the guild's progress opens, and the order in which the keeper tells of offerings. */
import type { guidDynamic } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { CityManager } from "#model/campaign/city-manager";
import { NEWS_TYPE } from "./kinds";

type Chest = ConfigRow<"guidheavenreward">;

export const OFFERING_KINDS = [1, 2, 3] as const;
export const GREATEST_OFFERING = 3;
const VIP_FOR_GREATEST = 2;
const CHESTS = 4;

export const mayOffer = (kind: number, vipLevel: number): boolean =>
	kind !== GREATEST_OFFERING || vipLevel >= VIP_FOR_GREATEST;

export const chestsOf = (guildLevel: number): Chest[] =>
	(CityManager.getHeavenBoxByLevel(guildLevel) ?? []).slice(0, CHESTS);

interface Told {
	kind: number;
	name: string;
	/** It is the first of its kind. */
	opensKind: boolean;
}

/** Goes through the offerings in the news: the greatest kind first, then round and round. */
export class OfferingTicker {
	private names: Record<number, string[]> = {};
	private kind: number = GREATEST_OFFERING;
	private place = 0;

	read(news: readonly guidDynamic[]): void {
		this.names = {};
		for (const { Type, Desc = "" } of news) {
			const [kind, name = ""] = Desc.split(",");
			if (Type === NEWS_TYPE.OFFERED) this.names[int(kind)] = [...(this.names[int(kind)] ?? []), name];
		}
	}

	/** It looks at three places, so with offerings of one kind alone it comes to an end: null. */
	next(): Told | null {
		for (const _ of OFFERING_KINDS) {
			const name = this.names[this.kind]?.[this.place];
			if (name !== undefined) return { kind: this.kind, name, opensKind: this.place++ === 0 };
			this.kind = this.kind - 1 || GREATEST_OFFERING;
			this.place = 0;
		}
		return null;
	}
}
