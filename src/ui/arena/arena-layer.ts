/*
 * Shows the list of opponents as a ladder and the player's figure in the ring. The base screen
 * asks for the list and calls `showOpponents` with each answer; a tap on the ladder leads to a
 * single fight or to a series.
 */
import { GUIDE_BTN_NAME, GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_jbjs_junbeijingsai1_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { type ArenaRole, VIGOR_PER_FIGHT } from "#model/arena/ladder";
import { seriesGate } from "#model/arena/series";
import { getItemsOf } from "#model/items";
import { type ArenaList, MSG_arena_fight } from "#msg/arena";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Ladder } from "#ui/widgets/ladder";
import { ArenaScreen } from "./arena-screen";
import { challenge } from "./fights";

const HERO_SCALE = 0.62;

/**
 * The gate is asked again at the tap, so a series that is offered but still closed answers with
 * its reason.
 */
function openSeries({ index }: ArenaRole): void {
	const { isOpen, desc } = seriesGate();
	if (isOpen) SceneManager.getTopLayer().showArenaAutoFight(index);
	else UI_Tools.showTips(desc);
}

/** The arena: the player in the ring, and below it the ladder around his rank. */
export class ArenaLayer extends ArenaScreen {
	readonly guideSceneName = GUIDE_SCENE_NAME.ARENA;

	private readonly ladder = new Ladder(find(this.ui, "slv_tzjbjs1_liebiao", Panel), {
		challenge,
		series: openSeries,
		// `isShow` decides whether the series is offered at all, `isOpen` whether it may start.
		offersSeries: () => seriesGate().isShow,
		guide: GUIDE_BTN_NAME.ARENA_CHALLENGE,
	});

	constructor() {
		super(ui_tiaozhan_jbjs_junbeijingsai1_json);
		this.write("lb_tzjbjs1_jingli", VIGOR_PER_FIGHT);
		find(this.ui, "panel_stand", Panel).addChild(UI_Tools.getMainRoleAni()).scale = HERO_SCALE;
	}

	protected showOpponents({ roleList, rank }: ArenaList): void {
		this.ladder.showAround(roleList, rank);
		// What a new best rank has brought is shown once, on the way back from its fight.
		const fight = MSG_arena_fight.serverInfo;
		// Leaves when no fight has been fought yet, or when the last one brought no ingots.
		if (!fight?.ingot) return;
		UI_Tools.showReward(getItemsOf({ type: ITEM_TYPE.YUANBAO, id: 0, num: fight.ingot }));
		// The result outlives this screen in the shared message. Without this reset, a reward of
		// 50 would be shown again with the next list.
		fight.ingot = 0;
	}
}
