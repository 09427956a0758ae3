/*
 * Turns one territory record into a tappable point, joining the live data with its config row.
 * Ownership decides nearly everything here: the name shown, whether a clock runs, and which pop-up
 * a tap opens on the top layer. The player's own territory can also carry a reward mark.
 */
import type { territoryInfo } from "#cfg/messages.gen";
import { getIconPath, ui_ditu_lingdi_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Picture, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { Territories } from "#model/territory/territories";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { TickingLabel } from "#utils/ticking-label";

/** A territory as a point of the campaign map. */
export function createEarth(info: territoryInfo): Widget {
	const { territoryid = 0, cityindex = 0, ownuid, ownname = "" } = info;
	const row = DataManager.getBaseEarthInfoById(territoryid);
	const point = UI_Tools.getUI(ui_ditu_lingdi_json);
	point.name = `territory${cityindex}`;
	// Without a config row the picture stays empty and the name falls back to an empty text.
	find(point, "img_land", Picture).file = row ? getIconPath(row.territorypicture) : "";
	Parts.write(point, "lb_name", ownuid ? ownname : (row?.territoryname ?? ""));
	const condition = Parts.write(point, "lb_condition", makeStr(STRID.SXZL, row?.npcregrouped ?? 0));
	// An owned point replaces the condition with a running time; a missing or unreadable `owntime`
	// counts from 0.
	if (ownuid) new TickingLabel(condition, (time) => makeStr(STRID.ZLSJ, time)).countUp(Number(info.owntime) || 0);
	const mark = find(point, "img_reward", Picture);
	mark.visible = Territories.isOwn(info) && Boolean(info.iscanreward);
	// Handed to the reward pop-up, so that the mark can go without the point being rebuilt.
	const claimed = (): void => {
		mark.visible = false;
	};
	return UI_Tools.onClick(point, () => {
		const host = SceneManager.getTopLayer();
		// Own territory is tested first, since it has an `ownuid` too and would otherwise match
		// the next branch.
		if (Territories.isOwn(info)) host.showEarthFightRewardLayer(info, claimed);
		else if (ownuid) host.showEarthFightQiangDuo(info, cityindex);
		else host.showEarthFightZhanLing(info, cityindex);
	});
}
