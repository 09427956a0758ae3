/** Fights of the story, with both sides laid down in a table. */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { playedLists } from "#model/record/played-lists";
import { tableAccessors } from "#model/tables/table-accessors";

/** Up to here an id names a fight of the opening; a higher one is that of the stage which the fight follows. */
const OPENING = 10;

export const ScriptBattleManager = {
	playedIdList: playedLists.ScriptBattleManager,

	/** false: it has been fought. null: the stage has none. */
	getScriptBattleForId(stageId: RowId): ConfigRow<"battlescript"> | false | null {
		const key = int(stageId) <= OPENING ? String(stageId) : `1${stageId}`;
		return !playedLists.ScriptBattleManager.includes(key) && tableAccessors.getBaseBattleScriptById(key);
	},
};
