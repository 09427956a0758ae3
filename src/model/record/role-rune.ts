/*
 * Copies runes and rune fragments out of server entries and answers for their picture, quality and
 * price from the config tables. The shared base class asks its subclass for the table row through
 * `getBaseInfo`, which looks it up by the kind id that `read` has stored. An unknown kind has no
 * picture and counts as quality 0 and price 0.
 */
import type { RuneChipEntry, RuneEntry } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { tableAccessors } from "#model/tables/table-accessors";
import { Pictured } from "./pictured";

abstract class RuneThing extends Pictured {
	/** Sequence id. */
	id = "";

	abstract getBaseInfo(): ConfigRow<"rune"> | ConfigRow<"rune_chip"> | null;
	protected get image(): string | undefined {
		return this.getBaseInfo()?.img;
	}
	/** Of one. */
	getPrice(): number {
		return int(this.getBaseInfo()?.splitget ?? 0);
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.quality ?? 0);
	}
}

/** A rune. */
export class RoleRune extends RuneThing {
	runeId = 0;
	runeNum = 0;

	read({ Id = "", runeId = 0, runeNum = 0 }: RuneEntry): void {
		// The entry spells its sequence id `Id`; without the renaming here `id` would stay "".
		Object.assign(this, { id: Id, runeId, runeNum });
	}
	getBaseInfo(): ConfigRow<"rune"> | null {
		return tableAccessors.getBaseRuneInfoById(this.runeId);
	}
}

/** A stack of fragments of one rune. */
export class RoleRuneChip extends RuneThing {
	runeChipId = 0;
	runeChipNum = 0;

	read({ Id = "", runeChipId = 0, runeChipNum = 0 }: RuneChipEntry): void {
		Object.assign(this, { id: Id, runeChipId, runeChipNum });
	}
	getBaseInfo(): ConfigRow<"rune_chip"> | null {
		return tableAccessors.getBaseRuneChipInfoById(this.runeChipId);
	}
	/** Whether there are enough of them for a rune. */
	getEnableCompound(): boolean {
		const base = this.getBaseInfo();
		// With a `needchip` of 20, 20 fragments are enough and 19 are not.
		return base !== null && this.runeChipNum >= int(base.needchip);
	}
}
