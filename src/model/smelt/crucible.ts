/** Five slots for hero fragments, and what may come of them. */
import { ITEM_TYPE } from "#cfg/item-type";
import { num } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";

export const SLOTS = 5;
/** Better fragments are never melted. */
export const BEST_TO_MELT = 5;
export const RESULT_QUALITIES = [3, 4, 5, 6] as const;

/** One of the player's stacks of fragments. */
export interface Candidate {
	/** The stack's sequence id. */
	id: string;
	item: ItemRecord;
	/** How many of it lie in no slot. */
	num: number;
}

/** In percent, for each of `RESULT_QUALITIES`, when fragments of these qualities are melted. */
export const chancesOf = (qualities: readonly number[]): number[] =>
	RESULT_QUALITIES.map((result) =>
		qualities.reduce(
			(sum, quality) => sum + num(DataManager.getBaseSmeltingById(quality)?.[`successratio${result}`] ?? 0),
			0,
		),
	);

/** It knows the fragments that the player has at that moment. */
export class Crucible {
	/** The plainest first. */
	readonly itemList: readonly Candidate[] = DataManager.roleBaseInfo.tankChipList
		.flatMap(({ id, tankChipId, tankChipNum }) => {
			const item = getItemByIdAndType(ITEM_TYPE.TANK_PIECE, tankChipId);
			return item && item.quality <= BEST_TO_MELT ? [{ id, item, num: tankChipNum }] : [];
		})
		.sort((one, other) => one.item.quality - other.item.quality);
	readonly slots = Array.from({ length: SLOTS }, (): Candidate | null => null);

	/** It begins empty, or with what lay in a former one, as far as the player still has it. */
	constructor(former?: Crucible) {
		for (const [slot, before] of former?.slots.entries() ?? []) {
			const candidate = this.itemList.find(({ id }) => id === before?.id);
			if (!candidate || candidate.num <= 0) continue;
			this.slots[slot] = candidate;
			candidate.num--;
		}
	}

	get isFull(): boolean {
		return !this.slots.includes(null);
	}
	/** In the order of the slots. */
	get filling(): Candidate[] {
		return this.slots.filter((slot) => slot !== null);
	}

	/** One fragment into the first empty slot, if there are both. */
	add(candidate: Candidate): boolean {
		if (this.isFull || candidate.num <= 0) return false;
		this.slots[this.slots.indexOf(null)] = candidate;
		candidate.num--;
		return true;
	}
	fillUp(): void {
		for (const candidate of this.itemList) while (this.add(candidate));
	}
	takeOut(slot: number): void {
		const candidate = this.slots[slot];
		if (candidate) candidate.num++;
		this.slots[slot] = null;
	}
}
