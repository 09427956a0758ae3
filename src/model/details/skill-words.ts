import type { RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** A skill's name and what it does, with room between them. */
export const skillWords = (id: RowId, reformLevel?: number): string =>
	DataManager.getTankSkillDescByIdAndReformLevel(id, reformLevel).replace(/^\[.*?\](?=\S)/, "$& ");
