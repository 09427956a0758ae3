/*
 * Turns a hero into one of the kinds that the server offers for him. pickHero leads to a request
 * for offers, takeOffers puts hero and offers on the stands, and the player marks one, which shows
 * the buttons for preview and change. Hero, offers and marked kind belong together, so they are
 * replaced in one go by showOffers. A successful change ends in reveal, which clears the stands
 * and presents the new hero; catchUp restores the right state when the record has caught up.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huishouzhan_zhuanhua_json } from "#cfg/res";
import { entries, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, listen, Panel, pt, type Size, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import type { RoleTank } from "#model/record/role-tank";
import { getHeroChangeList } from "#model/recycle/candidates";
import { changePricesOf, OFFERING_CAMPS, refreshesLeft } from "#model/recycle/hero-change";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_heroChange_change, MSG_heroChange_get, MSG_heroChange_refresh, MSG_RESULT_HEROCHANGE } from "#msg/recycle";
import { NET } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { PRECIOUSTANK_GETWAY } from "#ui/heroes/args";
import { askIf } from "#ui/widgets/ask-if";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { Parts } from "#utils/parts";
import { freeing, onReply } from "#utils/replies";
import { OfferStand } from "./offer-stand";
import { writePrice } from "./price";
import { YardPage } from "./scene";
import { Stand } from "./stand";

const { ERROR, DIAMONDNOTENOUGH } = MSG_RESULT_HEROCHANGE;
const refusals = (failed: string) => ({ [ERROR]: failed, [DIAMONDNOTENOUGH]: STRID.YBAOBT });

/** The hero who shall become another stands in the middle, and the four offers around him. */
export class HeroChangeMainLayer extends YardPage {
	private readonly offers = OFFERING_CAMPS.map((camp, at) => {
		// The kind is read at the tap, as the stand gets another one with each set of offers.
		const stand: OfferStand = new OfferStand(this.placeOf(at), camp, () => this.choose(stand.kind));
		stand.name = `offer${camp}`;
		stand.scale = this.standScale;
		return this.ring.addChild(stand);
	});
	private readonly main = this.ring.addChild(
		new Stand(
			pt(0, this.middle.y * 0.55),
			() => this.pickHero(),
			() => this.initInfo(),
		),
	);
	/** Null while there are no offers. */
	private hero: RoleTank | null = null;
	/** The kind that is chosen among the offers; 0 for none. */
	private chooseHeroId = 0;

	constructor(area: Size) {
		super(area, ui_huishouzhan_zhuanhua_json);
		this.main.name = "stand";
		this.main.scale = 1.25 * this.standScale;
		find(this.foot, "lb_huishouzhan2tj3_shuoming", Text).run(UI_Tools.blingAction());
		this.onButton("yulan", (hero) => SceneManager.getTopLayer().showHeroChangePreviewLayer(hero.id, this.chooseHeroId));
		this.onButton("shuaxin", (hero, button) => this.refresh(hero, button));
		this.onButton("zhuanhua", (hero, button) => this.changeHero(hero, button));
		listen(this, RECORD_CAUGHT_UP, () => this.catchUp());
		followRecord(this, () => this.updateCostInfo());
	}

	private onButton(name: string, act: (hero: RoleTank, button: Button) => void): void {
		// Without a hero on the stand a tap does nothing, so the handlers can rely on having one.
		UI_Tools.onClick(find(this.foot, `btn_hsz3gn3_${name}`, Button), (button) => this.hero && act(this.hero, button));
	}

	open(): void {
		this.visible = true;
		for (const stand of [this.main, ...this.offers]) stand.flyOutOf(this.middle);
		this.initInfo();
	}
	close(): void {
		this.visible = false;
		this.initInfo();
	}

	// ---- drawing

	private initInfo(): void {
		// Clears the screen alone. The server is told nothing and keeps its offers for the hero.
		this.showOffers(null, []);
	}

	/**
	 * The hero is set first, because choose(0) at the end leads to updateCostInfo, which reads
	 * him. The mark has to go as well: the kind chosen before may not be among the new offers. A
	 * stand for which kinds has no entry gets undefined.
	 */
	private showOffers(hero: RoleTank | null, kinds: readonly number[]): void {
		this.hero = hero;
		this.main.show(hero);
		for (const [at, stand] of this.offers.entries()) stand.offer(kinds[at]);
		this.choose(0);
	}

	private choose(kind: number): void {
		this.chooseHeroId = kind;
		for (const stand of this.offers) stand.markIf(kind);
		this.updateCostInfo();
	}

	private updateCostInfo(): void {
		const { hero, foot } = this;
		const { ingot } = DataManager.roleBaseInfo;
		find(foot, "lb_intro", Text).visible = hero === null;
		find(foot, "lb_huishouzhan2tj3_shuoming", Text).visible = hero !== null;
		find(foot, "panel_refresh", Panel).visible = hero !== null;
		// Preview and change need a target, so their panels stay hidden until an offer is marked;
		// a refresh needs just the hero.
		for (const name of ["panel_preview", "panel_change"]) find(foot, name, Panel).visible = this.chooseHeroId !== 0;
		Parts.write(foot, "lb_hsz3gn3_tishi", makeStr(STRID.JRSYSX, refreshesLeft()));
		// The prices depend on the hero, so without one there is nothing to write.
		if (!hero) return;
		const { refreshCost, changeCost } = changePricesOf(hero);
		writePrice(foot, "lb_hsz3gn3_xiaohao1", refreshCost, ingot);
		writePrice(foot, "lb_hsz3gn3_xiaohao2", changeCost, ingot);
	}

	/** A change or a refresh may have been carried out unseen. The server keeps the offers, so asking costs nothing. */
	private catchUp(): void {
		// The hero's present kind tells what happened. If he is still another kind than the marked
		// one, the offers are fetched again, as a refresh may have replaced them. If he is the
		// marked kind, the change went through and is shown now. If he has left the list, or none
		// was chosen, the stands are cleared.
		const now = getHeroChangeList().find(({ id }) => id === this.hero?.id);
		if (now && now.tankID !== this.chooseHeroId) this.chooseCallback(now.id);
		else if (now) this.reveal(now.tankID);
		else this.initInfo();
	}

	// ---- taps, and their replies

	private pickHero(): void {
		// While a hero stands here, a tap doesn't open the list; he has to be taken off first.
		if (this.hero) return;
		if (getHeroChangeList().length === 0) UI_Tools.showTips(STRID.MYCSWJ);
		else SceneManager.getTopLayer().showHeroChangeListLayer((heroId) => this.chooseCallback(heroId));
	}

	private chooseCallback(heroId: string): void {
		const hear = onReply<"1303">(({ changeIds }) => this.takeOffers(heroId, changeIds), { [ERROR]: STRID.HQZHXX });
		NET.asQuestion(() => MSG_heroChange_get.send(heroId, ...freeing(hear, UI_Tools.holdButton(this.main.add))));
	}

	private takeOffers(heroId: string, changeIds: string | undefined): void {
		// The reply names the kinds in one string: "11,12,13,14" gives four numbers, for the
		// stands in that order. An empty list leaves the former offers standing, and a page that
		// is no longer running ignores the reply.
		const kinds = entries(changeIds, ",").map((kind) => int(kind));
		if (this.running && kinds.length > 0) this.showOffers(TankManager.getTankInfo(heroId), kinds);
	}

	private refresh(hero: RoleTank, button: Button): void {
		// The day's limit is tested before the price, so a player who lacks both hears about the
		// limit.
		if (refreshesLeft() <= 0) return UI_Tools.showTips(STRID.JRSXBZ);
		if (DataManager.roleBaseInfo.ingot < changePricesOf(hero).refreshCost) return UI_Tools.showTips(STRID.YBAOBT);
		const hear = onReply<"1304">(({ changeIds }) => {
			this.takeOffers(hero.id, changeIds);
			afterRefresh([]);
		}, refusals(STRID.SXZHWJ));
		MSG_heroChange_refresh.send(hero.id, ...freeing(hear, UI_Tools.holdButton(button)));
	}

	private changeHero(hero: RoleTank, button: Button): void {
		if (DataManager.roleBaseInfo.ingot < changePricesOf(hero).changeCost) return UI_Tools.showTips(STRID.YBAOBT);
		// Kept apart from the field, because another offer may be marked before the question is
		// answered or the reply arrives. Request and presentation must name the same kind.
		const kind = this.chooseHeroId;
		const hear = onReply<"1305">(() => this.reveal(kind), refusals(STRID.ZHWJSB));
		// The button is held inside the callback, and so only after consent; declining the
		// question leaves it usable.
		askIf(HeroRosterManager.isBreakRosterTaskByCostHeros([hero.id]), STRID.GCZHMC, () =>
			MSG_heroChange_change.send(hero.id, kind, ...freeing(hear, UI_Tools.holdButton(button))),
		);
	}

	private reveal(kind: number): void {
		// Read before the refresh, which brings the new strength into the record; afterwards there
		// would be no former value to compare with.
		const preFight = DataManager.roleBaseInfo.fight;
		afterRefresh([ITEM_TYPE.TANK], () => {
			const host = SceneManager.getTopLayer();
			// The stands are cleared only if the page is still running, but the new hero is
			// presented in either case. From purple upwards he gets the festive layer as well as
			// the details, below that just the details.
			if (this.running) this.initInfo();
			if (int(DataManager.getBaseTankInfoById(kind)?.TankQuality) >= TANKQUALITY_ID.PURPLE)
				host.showGetPreciousTankLayer(PRECIOUSTANK_GETWAY.HECHENG, kind);
			host.showDetailByIdAndType(kind, ITEM_TYPE.TANK);
			Gains.float([], preFight);
		});
	}
}
