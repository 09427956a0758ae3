/*
 * Runs a chain of raids that drives itself. `open` clears the list and sends the first request;
 * the owner's `OnMsg` hears the reply and must call `pushData`, which adds a row and schedules the
 * next request. A null or the last row ends the chain, and only then is the finish button enabled.
 * What the raids brought in levels is shown once, on closing.
 */
import { ui_tiaozhan_jbjs_zhan5ci1_json, ui_tiaozhan_jbjs_zhan5ci2_json } from "#cfg/res";
import { STRS } from "#cfg/texts";
import { Button, find, Panel, pt } from "#kit";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { getItemByIdAndType, itemType } from "#model/items";
import { type ArenaResult, MSG_arena_fight } from "#msg/arena";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";

const ROW_HEIGHT = 188;
/** Seconds from one result to the next request. */
const PAUSE = 0.5;

/**
 * `place` is not part of the reply; it is counted here as the results come in.
 */
type Fought = ArenaResult & { place: number };
/** Hears the replies, and hands them on by `pushData`. */
type Owner = { OnMsg: ReplyCallback<"1402"> };

/** Raids against one opponent, one after the other, each with its result. */
export class TopFightFiveLayer extends PopUpWindow {
	private readonly results = listIn(
		find(this.ui, "slv_tzjbjsz5c1_liebiao", Panel),
		ROW_HEIGHT,
		() => new UI_FightFiveCell(),
	);
	private readonly done = find(this.ui, "btn_tzjbjsz5c3_wancheng", Button);
	private owner: Owner | null = null;
	private maxNum = 0;

	constructor() {
		super(ui_tiaozhan_jbjs_zhan5ci1_json, ["btn_tzjbjsz5c1_fanhui", "btn_tzjbjsz5c3_wancheng"]);
	}

	open(roleIdx: string, maxNum: number | undefined, owner: Owner): void {
		this.owner = owner;
		// Ten fights unless the caller names a number.
		this.maxNum = maxNum ?? 10;
		this.results.redraw([]);
		UI_Tools.setBtnEnabled(this.done, false);
		// Set once for the whole run. Each later request reads the same shared index, so nothing
		// else may change it in between.
		MSG_arena_fight.clientInfo.index = roleIdx;
		this.sendOneBattle();
	}

	/**
	 * An arrow kept in a field, so that `this` still holds when the scheduler calls it.
	 */
	private readonly sendOneBattle = (): void => {
		// The pop-up may have been closed while the request was out, hence the test of `alive`
		// before its widgets are touched.
		if (this.owner) MSG_arena_fight.send(true, this.owner.OnMsg, () => this.alive && this.pushData(null));
	};

	/** Null: a fight has failed, and ends the run. */
	pushData(result: ArenaResult | null): void {
		const { results } = this;
		if (result) {
			// A new array with the result at its end: after two rows, the next one gets place 3.
			results.redraw([...results.entries, { ...result, place: results.entries.length + 1 }]);
			results.glideTo(pt(0, 0), PAUSE);
		}
		// With a `maxNum` of 5 the fourth row schedules another fight, while the fifth fails 5 < 5
		// and enables the button.
		if (result && results.entries.length < this.maxNum) this.scheduleOnce(this.sendOneBattle, PAUSE);
		else UI_Tools.setBtnEnabled(this.done, true);
	}

	protected override onEnter(): void {
		super.onEnter();
		SceneManager.getTopLayer().showingFightFiveLayer = true;
	}
	protected override onExit(): void {
		SceneManager.getTopLayer().showingFightFiveLayer = false;
		// Several raids may have raised the level, yet the level-up pop-up is asked for just once,
		// after the run.
		if (this.results.entries.some(({ isUpgrade }) => isUpgrade === 1))
			SceneManager.getTopLayer().showLevelUpLayer(true);
	}
}

class UI_FightFiveCell extends LayoutRow<Fought> {
	private readonly icon = ItemCell.inBox(find(this.ui, "img_tzjbjsz5c2_icon", Panel));

	constructor() {
		super(ui_tiaozhan_jbjs_zhan5ci2_json);
	}

	initData({ place, result, prestige, coin, rewardList: [won] = [] }: Fought): void {
		const isWon = result === BATTLE_RESULT.WON;
		// Only the first reward is shown, and only for a won fight. A missing list counts as
		// empty, so `item` is null then.
		const item = isWon && won ? getItemByIdAndType(itemType(won.type ?? 0), won.id ?? 0, won.num) : null;
		this.write("lb_tzjbjsz5c2_cishu", STRS["3008"].replace("#", String(place)));
		this.write("lb_tzjbjsz5c2_shengwang", prestige);
		this.write("lb_tzjbjsz5c2_jinbi", coin);
		// Both are set for each fight, so a row that is filled again keeps nothing of the last
		// result.
		find(this.ui, "pl_tzjbjsz5c2_huode", Panel).visible = item !== null;
		find(this.ui, "img_tzjbjsz5c2_shibai", Panel).visible = !isWon;
		if (item) this.icon.showItem(item);
	}
}
