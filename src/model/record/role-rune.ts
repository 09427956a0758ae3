import type { RuneChipEntry, RuneEntry } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { tableAccessors } from "#model/tables/table-accessors";
import { Pictured } from "./pictured";

/** A rune. */
export class RoleRune extends Pictured {
	/** Sequence id. */
	id = "";
	runeId = 0;
	runeNum = 0;

	read({ Id = "", runeId = 0, runeNum = 0 }: RuneEntry): void {
		this.id = Id;
		this.runeId = runeId;
		this.runeNum = runeNum;
	}
	getBaseInfo(): ConfigRow<"rune"> | null {
		return tableAccessors.getBaseRuneInfoById(this.runeId);
	}
	protected get image(): string | undefined {
		return this.getBaseInfo()?.img;
	}
	getPrice(): number {
		return int(this.getBaseInfo()?.splitget ?? 0);
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.quality ?? 0);
	}
}

/** A stack of fragments of one rune. */
export class RoleRuneChip extends Pictured {
	/** Sequence id. */
	id = "";
	runeChipId = 0;
	runeChipNum = 0;

	read({ Id = "", runeChipId = 0, runeChipNum = 0 }: RuneChipEntry): void {
		this.id = Id;
		this.runeChipId = runeChipId;
		this.runeChipNum = runeChipNum;
	}
	getBaseInfo(): ConfigRow<"rune_chip"> | null {
		return tableAccessors.getBaseRuneChipInfoById(this.runeChipId);
	}
	protected get image(): string | undefined {
		return this.getBaseInfo()?.img;
	}
	/** Of one fragment. */
	getPrice(): number {
		return int(this.getBaseInfo()?.splitget ?? 0);
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.quality ?? 0);
	}
	/** Whether there are enough of them for a rune. */
	getEnableCompound(): boolean {
		const base = this.getBaseInfo();
		return base !== null && this.runeChipNum >= int(base.needchip);
	}
}
