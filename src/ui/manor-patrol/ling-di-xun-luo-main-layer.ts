/*
 * Draws the map of manors and leads from each to the screen that fits its state. The constructor
 * sets the places to suit the window's height, puts a cell in each and stretches the road between
 * the first and the last. Each entry asks the server for all manors, and a granted reply is taken
 * in before the cells are redrawn.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_ldxl_lingdixunluo2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { director, find, Node, Panel } from "#kit";
import { MANORSTATUS, type Manor, ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { MSG_ID_MANORPATROL_UPDATEALL, MSG_manorPatrol_updateAll } from "#msg/manor-patrol";
import type { Net_Client } from "#net/net-client";
import { TAB_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { manorPatrolArgs } from "./args";
import { ManorCell } from "./manor-cell";
import { PatrolScreen } from "./patrol-screen";

/**
 * The window heights to which the two columns of HEIGHTS belong; for other heights the places are
 * worked out along the line between them.
 */
const TALL = 1280;
const SHORT = 960;
/** How high each manor lies on a tall and on a short phone, on a map of the tall one's height in the window's middle. */
const HEIGHTS = [
	[241, 285],
	[366, 410],
	[454, 460],
	[580, 580],
	[771, 687],
	[845, 723],
] as const;

/**
 * NOTOPEN has no entry, so onManor must turn it away before it looks a screen up.
 */
const SCREEN_OF = {
	[MANORSTATUS.CANATTACK]: LAYER_ID.LINGDI_TIAOZHAN,
	[MANORSTATUS.CANPATROL]: LAYER_ID.LINGDI_TIANJIAWUJIANG,
	[MANORSTATUS.PATROLING]: LAYER_ID.LINGDI_XUNLUOZHONG,
	[MANORSTATUS.CANGAIN]: LAYER_ID.LINGDI_XUNLUOZHONG,
};

/** The map: six manors along one road. */
export class LingDiXunLuoMainLayer extends PatrolScreen {
	private readonly cells: ManorCell[];

	constructor() {
		super(ui_tiaozhan_ldxl_lingdixunluo2_json, STRID.LDXLBT);
		// It is 0 on a window 1280 high and 320 on one of 960.
		const lack = TALL - director.height;
		find(this.ui, "panel_map", Panel).y = -lack / 2 - TAB_BAR;
		const places = HEIGHTS.map(([tall, short], at) => {
			const place = find(this.ui, `pl_tzldxl2_lingdi${at + 1}`, Panel);
			// For the first manor in a window 1120 high, the lack is 160, half of the 320 between
			// the two phones, so the place lies halfway between 241 and 285, at 263.
			place.y = tall - ((tall - short) / (TALL - SHORT)) * lack;
			return place;
		});
		const manors = ManorPatrolManager.getManorInfoList();
		// Places and manors are matched by position; a place without a manor adds an empty array,
		// which flatMap drops.
		this.cells = places.flatMap((place, at) => {
			const manor = manors[at];
			return manor ? place.addChild(new ManorCell(manor, () => this.onManor(manor))) : [];
		});
		// Only now, since the road is measured by the heights just given to the places.
		this.layRoad(places[0] as Panel, places[5] as Panel);
		find(this.ui, "panel_sky", Panel).addChild(UI_Tools.createNewUIAnimation("yizu_yun")).play(0);
		// Friends have no manors to visit yet.
		this.onButton("btn_tzldxl3_baifang", () => UI_Tools.showTips(STRID.GNZWKQ));
	}

	/** It is painted for the tall phone. */
	private layRoad(first: Node, last: Node): void {
		const road = find(this.ui, "panel_road", Node);
		road.y = first.y;
		// The divisor is the distance at which the road was painted, 845 - 241 = 604. A window
		// 1280 high gives a scale of 1, one of 960 gives 438 / 604, about 0.73.
		road.scaleY = (last.y - first.y) / (HEIGHTS[5][0] - HEIGHTS[0][0]);
	}

	protected override onEnter(): void {
		super.onEnter();
		MSG_manorPatrol_updateAll.send();
	}

	protected updateInfo(): void {
		for (const cell of this.cells) cell.redraw();
	}

	private onManor({ id }: Manor): void {
		// Asked anew at the tap, since the state may have changed after the cell was made.
		const status = ManorPatrolManager.getManorStatus(id);
		if (status === MANORSTATUS.NOTOPEN) return UI_Tools.showTips(STRID.TGSYGK);
		// The screen that opens next finds its manor here, so this comes before showLayer.
		manorPatrolArgs.manorId = id;
		SceneManager.showLayer(SCREEN_OF[status]);
	}

	override onmessage(reply: Net_Client): void {
		if (!this.isGranted(reply, MSG_ID_MANORPATROL_UPDATEALL)) return;
		MSG_manorPatrol_updateAll.recv(reply);
		this.updateInfo();
	}
}
