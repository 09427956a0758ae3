/*
 * Lists the gems that can be melted, shows what the chosen ones would yield and sends them off.
 * The rows write their counts into the entries of the list, and both the total and the request are
 * read from there. A good reply leads to a refresh of the items, then to the dice in the rows and
 * last to the reward. Until the reward is due, suspense serves followRecord as the sign that the
 * screen is busy. A failed request draws the list from the record again.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhenfayandu_ronglian1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { delay, find, Panel } from "#kit";
import { BROKEN_SPIRIT } from "#model/eight-battle/board";
import { EightBattleManager, spiritOf } from "#model/eight-battle/eight-battle-manager";
import { getItemsOf } from "#model/items";
import { MSG_eightBattle_smelt, MSG_RESULT_EIGHTBATTLE } from "#msg/eight-battle";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { listIn } from "#ui/widgets/row-list";
import { Suspense } from "#ui/widgets/suspense";
import { followRecord } from "#utils/follow-record";
import { onReply, usingUp } from "#utils/replies";
import { UI_TacticalSmeltCell } from "./tactical-smelt-cell";

/**
 * How long the dice roll before the reward is shown; it is handed to delay.
 */
const MELTING_TIME = 0.67;

/** Melts spare gems into broken spirit. */
export class TacticalSmeltLayer extends PlaceScreen {
	private readonly list = listIn(
		find(this.ui, "slv_zfydrl1_liebiao", Panel),
		UI_TacticalSmeltCell.HEIGHT,
		() => new UI_TacticalSmeltCell(() => this.updateItemNum()),
	);
	private readonly nothing = new NothingToShow();
	private readonly suspense = this.addChild(new Suspense());
	private readonly smelt = this.onButton("btn_zfydrl3_ronglian", () => this.onSmelt());

	constructor() {
		super({
			layout: ui_zhenfayandu_ronglian1_json,
			title: STRID.BAOSHIRL,
			topInfo: UI_TopInfoPanel.TYPE.BROKENSPIRIT,
			helpId: HELP_ID.TACTICALSMELT,
		});
		const box = find(this.ui, "slv_zfydrl1_liebiao", Panel);
		this.nothing.standIn(box);
		this.nothing.reloadData(NothingToShow.TYPE.EIGHTBATTLE);
		this.onButton("btn_zfydrl1_shuxingjiacheng", () => this.onTacticalRead());
		followRecord(this, () => this.updateInfo(true), { isBusy: () => this.suspense.isOn });
	}

	protected override onEnter(): void {
		super.onEnter();
		this.updateInfo(false);
	}

	private get canGetItemNum(): number {
		// Sums spirit times count over the entries: 3 gems worth 10 and 2 worth 25 give 80. A gem
		// for which spiritOf knows no value adds 0.
		return this.list.entries.reduce((sum, gem) => sum + (spiritOf(gem.itemInfo.itemId) ?? 0) * gem.haveChoosedNum, 0);
	}

	/** Nothing is chosen afterwards. */
	private updateInfo(isKeep: boolean): void {
		const gems = EightBattleManager.getCanSmeltTacticalItemList();
		// Only onEnter presents the list afresh; a change of the record and a failed request both
		// go through redraw.
		if (isKeep) this.list.redraw(gems);
		else this.list.present(gems);
		this.list.visible = gems.length > 0;
		this.nothing.visible = gems.length === 0;
		// Ends the lock that onSmelt puts on the button, so a redraw always leaves it ready for
		// the next request.
		this.smelt.touchEnabled = true;
		this.updateItemNum();
	}

	private updateItemNum(): void {
		this.write("lb_zfydrl3_huode", UI_Tools.getNumString(this.canGetItemNum));
	}

	/** Its button is hidden. */
	private onTacticalRead(): void {
		SceneManager.showLayer(LAYER_ID.MAGIC_STUDY_MAIN);
	}

	private onSmelt(): void {
		// Gems with a count of 0 are dropped and the rest go out by rising id. The sort works on
		// the new array made by map and filter, so the order of the rows on screen is untouched.
		const gems = this.list.entries
			.map(({ itemInfo, haveChoosedNum }) => ({ itemId: itemInfo.itemId, itemCount: haveChoosedNum }))
			.filter(({ itemCount }) => itemCount > 0)
			.sort((one, other) => one.itemId - other.itemId);
		if (gems.length === 0) return UI_Tools.showTips(STRID.QTJDAOJU);
		// The sliders may move while the gems melt.
		const [melted, gain] = [gems.map(({ itemId }) => itemId), this.canGetItemNum];
		// Keeps a second tap from sending the same gems again while the first request is under
		// way.
		this.smelt.touchEnabled = false;
		// The answer may come after the screen is gone, hence the look at alive before anything is
		// drawn.
		const beginAnew = (): void => void (this.alive && this.updateInfo(true));
		const heard = onReply<"6003">(
			() => afterRefresh(`${ROLE_FLAG.ITEM}`, () => this.runSmeltAnimation(melted, gain)),
			{ [MSG_RESULT_EIGHTBATTLE.ERROR]: STRID.SJYC },
			beginAnew,
		);
		const free = (): void => {
			this.smelt.touchEnabled = true;
		};
		usingUp(() => MSG_eightBattle_smelt.send(gems, heard, free), beginAnew);
	}

	private runSmeltAnimation(melted: readonly number[], gain: number): void {
		// The instanceof check tells the type of the cell, without which its runSmeltAnimation
		// could not be called. Each row decides for itself whether its gem is among the melted.
		for (const cell of this.list.cells) if (cell instanceof UI_TacticalSmeltCell) cell.runSmeltAnimation(melted);
		// Then the list is drawn anew, once no finger is on it, which would choose other gems.
		this.suspense.keep(delay(MELTING_TIME), () =>
			UI_Tools.showReward(getItemsOf({ type: ITEM_TYPE.ITEM, id: BROKEN_SPIRIT, num: gain })),
		);
	}
}
