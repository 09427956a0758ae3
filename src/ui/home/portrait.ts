/** What the header and the role's pop-up both show of the player. */
import { makeStr, STRID } from "#cfg/texts";
import type { Bar, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { TankManager } from "#model/tank/tank-manager";
import type { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/**
 * Keeps no link to the player's record, so it has to be called again whenever the record changes.
 */
export function drawPortrait(head: ItemCell, name: Text, level: Text, experience: Bar): void {
	const player = DataManager.roleBaseInfo;
	const needed = TankManager.getLevelUpExpOfLead(player.level);
	head.setIcon(player.getMainTank()?.getIconSrc() ?? "");
	head.setQuality(player.quality);
	name.text = player.rolename;
	name.color = UI_Tools.getColorWithQuality(player.quality, true);
	level.text = makeStr(STRID.NJ, player.level);
	// 150 of 200 needed gives 75. Surplus experience stops at 100, and a need of 0 leaves the bar
	// empty instead of dividing by zero.
	experience.percent = needed > 0 ? Math.min(100, (player.teamexp * 100) / needed) : 0;
}
