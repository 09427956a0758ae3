/*
 * Lists a hero's fates with the heroes placed on them, and lets the player place or change a vice
 * hero. `UpdateInfo` draws the page and then fills the list with rows, which report taps back to
 * `choose`. `choose` opens the picker with a reply handler, and that handler closes the picker and
 * leaves the result to the base class. Whether a place is free is worked out from the hero's level
 * at each question, so rows and taps agree.
 */
import { ui_zhenrong_fujiang_hang_json, ui_zhenrong_xia3_fujiang_json } from "#cfg/res.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel } from "#kit";
import { partnerNames } from "#model/lineup/hero-details";
import type { RoleTank } from "#model/record/role-tank";
import { VICEHERO_ACTIVETYPE } from "#model/tank/kinds";
import { TankManager } from "#model/tank/tank-manager";
import type { ViceHeroFateInfo } from "#model/tank/vice-heroes";
import { MSG_RESULT_TANK } from "#msg/growth";
import { MSG_RESULT_VICEHERO, MSG_tank_viceHero } from "#msg/lineup";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { GrowthPage } from "#ui/widgets/growth-page";
import { LayoutRow } from "#ui/widgets/layout-row";
import { showHead } from "#ui/widgets/owned-cells";
import { ROW_HEIGHT, RowList } from "#ui/widgets/row-list";
import { LIT, UNLIT } from "#ui/widgets/section-list";
import { VICEHERO_TYPE } from "./args";

const REFUSALS = {
	[MSG_RESULT_TANK.ERROR]: STRID.FUJIANGSZSB,
	[MSG_RESULT_VICEHERO.WRONGFATE]: STRID.YFSJCW,
	[MSG_RESULT_VICEHERO.FULL]: STRID.SZFJDDSX,
};
/** By `VICEHERO_ACTIVETYPE`. */
const STATES = [STRID.ZRWJH, STRID.ZRZRJH, STRID.ZRFJJH] as const;

/** Of the page, at most. */
const LIST_SHARE = 0.44;

const host = () => SceneManager.getTopLayer();
/**
 * Null means that nobody is placed on the fate. The rows and `choose` both branch on this.
 */
const viceHeroOf = ({ viceHeroId }: ViceHeroFateInfo): RoleTank | null => TankManager.getTankInfo(viceHeroId ?? "");

/** A row for each of the hero's fates with other heroes, one of whom can light it as his vice hero. */
export class TankViceHeroLayer extends GrowthPage {
	private readonly box = find(this.ui, "panel_list", Panel);
	/**
	 * The rows get functions rather than values, so they ask about the hero of the moment and not
	 * the one for whom they were built.
	 */
	private readonly list = this.box.addChild(
		new RowList(
			() =>
				new FateRow(
					(fate) => this.choose(fate),
					() => this.hasPlace,
				),
		),
	);
	private readonly skill = find(this.ui, "btn_skill", Button);
	/** Whose rows the list holds. */
	private listed = "";

	constructor() {
		super(ui_zhenrong_xia3_fujiang_json);
		this.list.name = "list";
		// Does nothing until the page has been given a hero.
		UI_Tools.onClick(this.skill, () => this.tankInfo && host().showTopViceHeroCooperationSkillLayer(this.tankInfo));
		UI_Tools.onClick(find(this.ui, "btn_stages", Button), () => host().showTopHelp(HELP_ID.VICEHEROSTAGE, STRID.JDCK));
		UI_Tools.onClick(find(this.ui, "btn_help", Button), () => host().showTopHelp(HELP_ID.VICEHEROHELP));
	}

	// ---- draw

	protected draw(hero: RoleTank): void {
		const places = makeStr(STRID.ZRFJWZ, hero.getHaveViceHeroList().length, placesOf(hero));
		// The level at which one more place opens. When there is none, the text shows the count of
		// places alone.
		const next = TankManager.getAchieveLevelForAddNextViceHero(hero.tankLevel);
		this.write("lb_score", makeStr(STRID.FJZPFN, TankManager.getAllViceHeroScore(hero)));
		this.write("lb_places", next ? `${places} · ${makeStr(STRID.ZRFJXG, next)}` : places);
		UI_Tools.showButtonLight(this.skill, hero.isActivatedCooperationSkill());
		// What few rows leave goes to the hero.
		const rows = TankManager.getHeroPersonFateList(hero.id).length * ROW_HEIGHT;
		// The box is as high as its rows, up to the cap. On a page 1000 high the cap is 440: rows
		// of 300 in total get 300, rows of 600 get 440. The spec is replaced by a copy with a new
		// size, keeping its other settings.
		this.box.spec = { ...this.box.spec, size: [null, Math.min(rows, this.height * LIST_SHARE)] };
	}

	/** The list learns its size when the page is laid out. */
	override UpdateInfo(): void {
		super.UpdateInfo();
		const hero = this.tankInfo;
		if (!hero) return;
		// Has to follow `super.UpdateInfo()`, since the box has its new size only after that.
		this.list.size = this.box.size;
		const fates = TankManager.getViceHeroListInfo(hero);
		// The same hero has his rows refreshed in place; another hero gets the list presented
		// afresh.
		if (hero.id === this.listed) this.list.redraw(fates);
		else this.list.present(fates);
		// Set after the comparison above, which would otherwise take every hero for the one
		// already listed.
		this.listed = hero.id;
	}

	// ---- taps

	private get hasPlace(): boolean {
		// False without a hero. With two places, one vice hero leaves room and two don't.
		const hero = this.tankInfo;
		return hero !== null && hero.getHaveViceHeroList().length < placesOf(hero);
	}

	private choose(fate: ViceHeroFateInfo): void {
		const hero = this.tankInfo;
		if (!hero) return;
		const placed = viceHeroOf(fate);
		// A full hero is stopped only at fates that are still empty. With both of two places
		// taken, a tap on a third fate gives a tip, while a tap on a filled one still opens the
		// picker to change it.
		if (!placed && !this.hasPlace) {
			const next = TankManager.getAchieveLevelForAddNextViceHero(hero.tankLevel);
			// Names the level that brings the next place, or says that the limit is reached when
			// no further level does.
			return UI_Tools.showTips(next ? makeStr(STRID.DDNJKZJYGFJ, next) : STRID.SZFJDDSX);
		}
		const type = placed ? VICEHERO_TYPE.CHANGE : VICEHERO_TYPE.ADD;
		// The picker gets the handler along with the fate, so it needs to know nothing of this
		// page. `placed` is null when a vice hero is being added.
		host().showTopChooseViceHeroListLayer(hero.id, type, fate.baseFate.FateId, this.replyHandler(), placed);
	}

	// ---- replies

	private replyHandler(): ReplyCallback<"2030"> {
		// Called at each tap, so every opening of the picker has its own handler.
		const heard = this.hear<"2030">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.ROLE],
			accepted: MSG_tank_viceHero.recv,
			// The base class shows the gains; the empty list adds nothing to them.
			grown: (before) => this.showGains(before, []),
		});
		return (reply, stateCode, msgId) => {
			// The picker goes before the reply is handled, and whatever the state code is, so it
			// closes after a refusal as well.
			host().removeTopChooseViceHeroListLayer();
			heard(reply, stateCode, msgId);
		};
	}
}

/**
 * Defined below the class that uses it. That works because it is called only from methods, after
 * the whole module has run.
 */
const placesOf = (hero: RoleTank): number => TankManager.getViceHeroNumByHeroLevel(hero.tankLevel);

class FateRow extends LayoutRow<ViceHeroFateInfo> {
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly button = find(this.ui, "btn_choose", Button);
	/**
	 * Null until `initData`. The tap handlers are bound once and read this field at the tap, so
	 * they act on the fate last given to the row.
	 */
	private fate: ViceHeroFateInfo | null = null;

	/** `hasPlace`: for one more vice hero. Until then the button is dim, and tells when there will be one. */
	constructor(
		choose: (fate: ViceHeroFateInfo) => void,
		private readonly hasPlace: () => boolean,
	) {
		super(ui_zhenrong_fujiang_hang_json);
		UI_Tools.onClick(this.button, () => this.fate && choose(this.fate));
		// The icon opens the details of a vice hero who is placed, and otherwise does the same as
		// the button.
		UI_Tools.onClick(this.icon, () => {
			const vice = this.fate && viceHeroOf(this.fate);
			if (vice) host().showTankInfo(vice);
			else if (this.fate) choose(this.fate);
		});
	}

	/**
	 * Sets each part whether or not a vice hero is there, so nothing of an earlier fate is left
	 * when the row is given another.
	 */
	initData(fate: ViceHeroFateInfo): void {
		this.fate = fate;
		const { baseFate, activeType, stage } = fate;
		const vice = viceHeroOf(fate);
		const atStage = (one: number): string => TankManager.getViceHeroFateDescByFateIdAndStage(baseFate.FateId, one);
		this.icon.setShowPlusIcon(!vice);
		showHead(this.icon, vice);
		this.icon.setLevel(vice?.tankLevel);
		this.write("lb_name", baseFate.FateName);
		// The name of the vice hero placed, or else the partners who belong to the fate.
		this.write("lb_who", vice?.getFullName() ?? partnerNames(baseFate));
		// Lit only when a vice hero has activated the fate. The state text below is lit for any
		// kind of activation.
		this.write("lb_stage", atStage(stage)).color = activeType === VICEHERO_ACTIVETYPE.VICEHERO ? LIT : UNLIT;
		// The stage after the present one: at stage 2 this line describes stage 3.
		this.write("lb_next", atStage(stage + 1));
		this.write("lb_state", STATES[activeType]).color = activeType === VICEHERO_ACTIVETYPE.NOTACTIVE ? UNLIT : LIT;
		// A filled row stays bright when the places are full, as its vice hero can still be
		// changed. A dim button can still be tapped, and `choose` answers with the tip.
		this.button.bright = vice !== null || this.hasPlace();
		if (this.button.caption) this.button.caption.text = vice ? STRID.ZRGH : STRID.ZRSZ;
	}
}
