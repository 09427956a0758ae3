/*
 * Keeps runes and rune fragments as the server's entries give them: an id and a count. Everything
 * else is looked up in the config tables by that id at each call, so `read` has to come first;
 * without a row the price and quality are 0.
 */
import type { RuneChipEntry, RuneEntry } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { Picture } from "#kit";
import { tableAccessors } from "./table-accessors";

/** A rune. */
export class RoleRune {
	/** Sequence id. */
	id = "";
	runeId = 0;
	runeNum = 0;

	/**
	 * What the entry lacks falls back to empty or 0, so nothing of an earlier `read` stays.
	 */
	read({ Id = "", runeId = 0, runeNum = 0 }: RuneEntry): void {
		this.id = Id;
		this.runeId = runeId;
		this.runeNum = runeNum;
	}
	getBaseInfo(): ConfigRow<"rune"> | null {
		return tableAccessors.getBaseRuneInfoById(this.runeId);
	}
	getIconSrc(): string {
		return getIconPath(this.getBaseInfo()?.img ?? "");
	}
	getIcon(): Picture {
		return new Picture(this.getIconSrc());
	}
	getPrice(): number {
		return int(this.getBaseInfo()?.splitget ?? 0);
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.quality ?? 0);
	}
}

/** A stack of fragments of one rune. */
export class RoleRuneChip {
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
	getIconSrc(): string {
		return getIconPath(this.getBaseInfo()?.img ?? "");
	}
	getIcon(): Picture {
		return new Picture(this.getIconSrc());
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
		// Exactly `needchip` is enough: with 10 needed, 10 will do and 9 won't. Without a row it
		// is false, however many there are.
		return base !== null && this.runeChipNum >= int(base.needchip);
	}
}
