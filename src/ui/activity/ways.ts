import { LAYER_ID } from "#cfg/layer-id";
import type { RowId } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** No jump ends in the arena itself. */
const OF_ARENA: readonly number[] = [
	ActivityType.ACTIVITY_JINGJICHANG1,
	ActivityType.ACTIVITY_JINGJICHANG2,
	ActivityType.ACTIVITY_JINGJISHUANGBEI,
];

/** Leads to where an activity is played, or tells from which level on. */
export function goToWhere(activity: number, jump: RowId): void {
	if (!OF_ARENA.includes(activity)) return GoToAnywhere.go(jump);
	const { isOpen, desc } = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.ARENA);
	if (isOpen) SceneManager.showLayer(LAYER_ID.JUNBEIJINGSAI);
	else UI_Tools.showTips(desc);
}
