/** Fates and talents: every hero has those of its kind, the lead those of the player's quality. */
import { type ConfigRow, entries, type TableName } from "#cfg/table";
import { log } from "#kit";
import { GameSdk } from "#model/host/game-sdk";
import { ports } from "#model/ports";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";

interface Source<T extends TableName> {
	/** The column of the hero kind, and that of the player's quality. */
	ofKind: "Fate" | "Talent";
	ofLead: "fatestrs" | "talentstrs";
	ask(id: string): ConfigRow<T> | null;
	/** The rows of the kinds that were asked for before. */
	kept(): Map<number, ConfigRow<T>[]>;
	/** How whoever writes tables is told of a gap in them. */
	gap: string;
}

/** Gives a hero's list, each time a new one. */
export function kindList<T extends TableName>({ ofKind, ofLead, ask, kept, gap }: Source<T>) {
	const lookUp = (hero: RoleTank, ids: string | undefined): ConfigRow<T>[] =>
		entries(ids).flatMap((id) => {
			if (id === "0") return [];
			const row = ask(id);
			if (!row) tellOfGap(`tank id:${hero.tankID}${gap}${id}`);
			return row ?? [];
		});

	return (hero: RoleTank): ConfigRow<T>[] => {
		if (hero.isLead()) {
			const { quality } = session.roleBaseInfo;
			return lookUp(hero, session.getBaseRoleFateInfoById(quality)?.[ofLead]);
		}
		const rows = kept().get(hero.tankID) ?? lookUp(hero, hero.getBaseInfo()?.[ofKind]);
		kept().set(hero.tankID, rows);
		return [...rows];
	};
}

/** Players never read it. */
function tellOfGap(text: string): void {
	if (!GameSdk.isLocalChannel()) return;
	log.warn(text);
	ports.showTips(text);
}
