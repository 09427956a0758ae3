/*
 * Lists heroes and hero fragments under two tabs and keeps the player's place in the shared
 * tankListArgs. Taps, tab drawing and composing write the tab, the marked hero and the fragment
 * there, and entering reads them to restore the view. Selling and the result of composing are
 * handed to the top layer.
 */
import { MSG_STATE_ERROR } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getSortTankChipList, getSortTankList, neededOf } from "#model/heroes/hero-lists";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_Synthesis_tank } from "#msg/heroes";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { AmountAndAdd } from "#ui/widgets/amount-and-add";
import { SELL_TYPE } from "#ui/widgets/choice-list";
import type { FragmentStack } from "#ui/widgets/fragment-row";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { TwoTabList } from "#ui/widgets/two-tab-list";
import { Gains } from "#utils/gains";
import { onReply } from "#utils/replies";
import { FLAG, PRECIOUSTANK_GETWAY, type TankList, tankListArgs } from "./args";
import { UI_TankPanel } from "./hero-row";

/** The room that a tapped row gets below it. */
const DIST = 96;

/** The player's heroes on one tab, their fragments on the other. */
export class TankListLayer extends TwoTabList<RoleTank> implements TankList {
	constructor() {
		super({
			topInfo: UI_TopInfoPanel.TYPE.Rank,
			things: { caption: STRID.WJLIEB },
			fragments: { caption: STRID.SPIAN, nothing: NothingToShow.TYPE.TANKCHIP },
			bag: AmountAndAdd.TYPE.TANK,
		});
		this.things.onRowTap = (hero, index) => {
			// The hero is marked first, so that the height noted is the one before revealRow can
			// move the list.
			this.mark(hero);
			this.things.revealRow(index, DIST);
		};
	}

	protected override onEnter(): void {
		// The remembered place is used only if isLastLayer was set before the entry; otherwise the
		// screen starts on the heroes with nothing marked. An old fixedHeight may stay, as it is
		// read only together with a mark.
		if (!SceneManager.isLastLayer) Object.assign(tankListArgs, { type: FLAG.TANK, markTankId: "", chipId: 0 });
		SceneManager.isLastLayer = false;
		// The tab has to be chosen first, since the next step goes by this.tab.
		this.showWhichList(tankListArgs.type);
		if (this.tab === "things") this.scrollToPosition();
		else this.pointAtFragment(tankListArgs.chipId);
	}

	showWhichList(page: number): void {
		this.showTab(page === FLAG.CHIP ? "fragments" : "things");
	}

	protected override drawn(): void {
		tankListArgs.type = this.tab === "things" ? FLAG.TANK : FLAG.CHIP;
	}

	protected sell(): void {
		SceneManager.getTopLayer().showTankSellLayer(this.tab === "things" ? SELL_TYPE.TANK : SELL_TYPE.TANKCHIP);
	}

	// ---- heroes

	protected readThings(): RoleTank[] {
		return getSortTankList();
	}
	protected newRow(): UI_TankPanel {
		const mark = (hero: RoleTank): void => this.mark(hero);
		return new UI_TankPanel({ looksAt: mark, cultivates: mark });
	}

	private mark(hero: RoleTank): void {
		tankListArgs.markTankId = hero.id;
		// indexOf compares objects, so the hero must be the very one held in entries.
		tankListArgs.fixedHeight = this.things.topOf(this.things.entries.indexOf(hero));
	}

	/** The marked hero's row stands where it stood, wherever it is in the order now. One that is gone was the last. */
	private scrollToPosition(): void {
		const { markTankId, fixedHeight } = tankListArgs;
		if (!markTankId) return;
		const { entries } = this.things;
		// A hero no longer listed gives -1. With 8 entries left the redraw then uses index 8, one
		// past the last.
		const index = entries.findIndex(({ id }) => id === markTankId);
		// The rows don't fly in: the list is as it was left.
		this.things.redrawAt(index < 0 ? entries.length : index, fixedHeight);
		// The mark serves one return; left in place it would move the list again at a later one.
		tankListArgs.markTankId = "";
	}

	// ---- fragments

	protected readFragments(): FragmentStack[] {
		return getSortTankChipList().map((stack) => ({
			type: ITEM_TYPE.TANK_PIECE,
			id: stack.tankChipId,
			owned: stack.tankChipNum,
			needed: neededOf(stack),
		}));
	}
	protected override lookedAt({ id }: FragmentStack): void {
		tankListArgs.chipId = id;
	}

	protected compose(stack: FragmentStack): void {
		this.lookedAt(stack);
		// The fragment's id travels in clientInfo, as send takes only the reply handler, so it
		// must be set before sending.
		MSG_Synthesis_tank.clientInfo.tankchipid = stack.id;
		const composed = (): void => {
			// The fight value is read before the refresh; inside the callback it would already be
			// the new one.
			const preFight = DataManager.roleBaseInfo.fight;
			afterRefresh([ROLE_FLAG.ROLE, ROLE_FLAG.TANK, ROLE_FLAG.TANK_CHIP].join(), () => Gains.float([], preFight));
			// A fragment that leads to no hero id passes 0 on.
			const kind = TankManager.getTankIdByTankChipId(stack.id) ?? 0;
			SceneManager.getTopLayer().showGetPreciousTankLayer(PRECIOUSTANK_GETWAY.HECHENG, kind);
		};
		MSG_Synthesis_tank.send(onReply(composed, { [MSG_STATE_ERROR]: STRID.HCWJSB }));
	}
}
