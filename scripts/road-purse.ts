/** What one player earns and spends of each currency and of everything that piles up in his bag, evening by evening. */
import { ITEM_TYPE } from "#cfg/item-type";
import { getItemByIdAndType } from "#model/items";
import type { PlayerRecord } from "../server/accounts";
import { PURSES } from "../server/goods";

interface Evening {
	earned: number;
	spent: number;
	held: number;
}

const WEEK = 7;
const nothing = (held: number): Evening => ({ earned: 0, spent: 0, held });
const sum = (list: number[]): number => list.reduce((all, one) => all + one, 0);

export class Purse {
	/** By the thing's name. */
	private readonly evenings = new Map<string, Evening[]>();
	private evening = 0;

	/** A new evening. */
	begin(): void {
		this.evening++;
	}

	/** After whatever may have changed what he holds. */
	count({ roleinfo, roleitem }: PlayerRecord): void {
		for (const [kind, purse] of PURSES) this.note(`${kind}`, roleinfo[purse]);
		for (const { itemId, itemNum } of roleitem) this.note(`${ITEM_TYPE.ITEM},${itemId}`, itemNum);
	}
	private note(what: string, held: number): void {
		const evenings = this.evenings.get(what) ?? [];
		this.evenings.set(what, evenings);
		const before = evenings.at(-1)?.held ?? 0;
		while (evenings.length <= this.evening) evenings.push(nothing(before));
		const today = evenings.at(-1);
		if (!today || held === before) return;
		if (held > before) today.earned += held - before;
		else today.spent += before - held;
		today.held = held;
	}

	report() {
		return [...this.evenings].map(([what, evenings]) => {
			const [kind, id = 0] = what.split(",").map(Number);
			const week = evenings.slice(-WEEK);
			const spent = sum(week.map((one) => one.spent));
			const held = evenings.at(-1)?.held ?? 0;
			return {
				what: getItemByIdAndType(kind as never, id)?.name ?? what,
				...Object.fromEntries([3, 6, 10, 15, 20, 25, 30].map((e) => [e, evenings[e]?.held ?? ""])),
				earned: sum(week.map((one) => one.earned)),
				spent,
				weeks: Math.round((10 * held) / (spent || 0.1)) / 10,
			};
		});
	}
}
