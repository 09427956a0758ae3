import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huishouzhan_qianbao_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import {
	type Armature,
	Button,
	curves,
	delay,
	ease,
	find,
	moveBy,
	moveTo,
	Picture,
	type Point,
	parallel,
	pt,
	removeSelf,
	type Size,
	scaleTo,
	sequence,
	type Widget,
} from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { getItemByIdAndType, getItemListByStr, type ItemRecord } from "#model/items";
import { RoleTank } from "#model/record/role-tank";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { Suspense } from "#ui/widgets/suspense";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { Parts } from "#utils/parts";
import { YardPage } from "./scene";
import type { Thing } from "./stand";
import type { BinTab } from "./tabs";
import type { Granted } from "./ways";

/** From the page's upper edge to the lower one of the purse. */
const PURSE_DROP = 212;
const SLIDE = 0.2;

/**
 * What decomposing and rebirth share: the choice, its way to the server, and the result. A page lasts for as long as its
 * tab is shown: another tab ends the result, whose gains are told and don't fly.
 */
export abstract class BinPage<T extends Thing, Tab extends BinTab<T>> extends YardPage {
	private readonly purse: Widget = this.addChild(UI_Tools.getUI(ui_huishouzhan_qianbao_json));
	protected chosen: T[] = [];
	private readonly suspense = this.addChild(new Suspense());
	/** From the server's consent to the end of the result the page takes no taps. */
	private isBusy = false;
	private readonly redraw = followRecord(this, () => this.draw(), { isBusy: () => this.isBusy });

	/** Draws the choice. */
	protected abstract showHeads(): void;
	protected abstract openPicker(): void;
	/** Starts the result; its figure tells when that is over. */
	protected abstract playResult(): Armature;

	constructor(
		area: Size,
		footLayout: string,
		readonly tab: Tab,
	) {
		super(area, footLayout);
		const { purse } = tab;
		this.purse.visible = purse !== undefined;
		this.purse.y = area.height - PURSE_DROP;
		find(this.purse, "img_purse", Picture).file = (purse && getItemByIdAndType(purse.type, purse.id)?.img) ?? "";
		const shop = find(this.purse, "btn_shop", Button);
		shop.visible = purse?.shop !== undefined;
		Parts.write(shop, "lb_shop", purse?.shop?.name ?? "");
		UI_Tools.onGuidedClick(shop, purse?.shop?.guide ?? "", () => purse?.shop?.open());
		this.foot.x = area.width;
		this.foot.run(moveTo(SLIDE, 0, 0));
	}

	protected override onEnter(): void {
		this.redraw();
	}

	protected choose(chosen: readonly T[]): void {
		this.chosen = [...chosen];
		this.showHeads();
	}

	/** As the record has them now: without what is gone, or new again. */
	private stillChosen(): T[] {
		const candidates = this.tab.candidates();
		return this.chosen.flatMap(({ id }) => candidates.find((one) => one.id === id) ?? []);
	}

	private draw(): void {
		const { purse } = this.tab;
		if (purse) Parts.write(this.purse, "lb_purse", (purse.write ?? String)(heldOf(purse.type, purse.id)));
		const still = this.stillChosen();
		if (still.length < this.chosen.length) SceneManager.getTopLayer().removeRecycleRewardsLayer();
		this.choose(still);
	}

	// ---- taps

	protected unlessBusy(act: () => void): () => void {
		return () => {
			if (!this.isBusy) act();
		};
	}

	protected showListLayer(): void {
		if (this.tab.candidates().length > 0) this.openPicker();
		else UI_Tools.showTips(this.tab.ifNone());
	}

	protected send(button: Button): void {
		const heroes = this.chosen.flatMap((one) => (one instanceof RoleTank ? one.id : []));
		const endsBonus = heroes.length > 0 && HeroRosterManager.isBreakRosterTaskByCostHeros(heroes);
		askIf(endsBonus, STRID.GCZHMC, () => this.tab.send([...this.chosen], this.granted, UI_Tools.holdButton(button)));
	}

	// ---- the result

	private readonly granted: Granted = (kinds, gains) => {
		const { fight } = DataManager.roleBaseInfo;
		this.isBusy = true;
		afterRefresh(kinds, () => {
			SceneManager.getTopLayer().removeRecycleRewardsLayer();
			Gains.float([], fight);
			const list = typeof gains === "string" ? getItemListByStr(gains) : gains;
			const end = this.suspense.hold(() => this.endResult(list));
			if (!this.running) return;
			this.playResult().onMovement = (event) => {
				if (event === "complete") end();
			};
		});
	};

	private endResult(gains: readonly ItemRecord[]): void {
		this.isBusy = false;
		SceneManager.ShowRewardList(gains);
		if (!this.running) return;
		// Should the refresh have failed, the record still shows them as they were. Whoever stays appears anew.
		const kept = this.tab.keepsChoice ? this.chosen : [];
		this.choose([]);
		this.chosen = kept;
		this.redraw();
		gains.forEach((gain, i) => {
			this.fly(gain, i);
		});
	}

	/** Out of the middle, to where it is counted: the purse, the top bar, or the bag beyond the lower edge. */
	private fly({ type, img }: ItemRecord, turn: number): void {
		const icon = this.addChild(new Picture(img));
		const goal: Point =
			type === this.tab.purse?.type && type !== ITEM_TYPE.ITEM
				? pt(44, this.purse.y + 22)
				: type === ITEM_TYPE.COIN
					? pt(this.width - 150, this.height + 46)
					: pt(72, -62);
		icon.position = pt(this.ring.x, this.ring.y + this.middle.y + 150);
		icon.scale = 0;
		const rise = parallel(scaleTo(0.25, 1), ease(curves.out(2), moveBy(0.25, ((turn % 5) - 2) * 90, 70)));
		const arrive = ease(curves.in(2), parallel(moveTo(0.5, goal.x, goal.y), scaleTo(0.5, 0.4)));
		icon.run(sequence(delay(turn * 0.08), rise, delay(0.2), arrive, removeSelf()));
	}
}
