/*
 * Runs the altar where a player makes one offering a day, and takes the replies to claims of the
 * guild's chests. A tap on a card sets `chosen` and slides in the confirm button, which sends the
 * offering; the reply clears the choice and starts the animations. All drawing goes through
 * `initData`, which derives cards, button, header and chests from `chosen` and the player's
 * record. It runs on entry, after a tap and as the record is followed, so it has to stay
 * repeatable.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_juntuan_kantanchang2_json, ui_juntuan_kantanchang3_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { curves, director, ease, find, moveTo, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { mayOffer } from "#model/guild/offerings";
import { getItemListByStr } from "#model/items";
import { MSG_ArmyGroup_Fete, MSG_ArmyGroup_ReceiveFete } from "#msg/guild";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { followRecord } from "#utils/follow-record";
import { onGuildReply } from "#utils/guild-replies";
import { Parts } from "#utils/parts";
import { AltarKeeper } from "./altar-keeper";
import { ChestBar, OfferingCards } from "./altar-panels";
import { newHeader, showHeader } from "./faces";
import { askingForNews } from "./questions";

const { ROLE, ITEM, ARMYGROUP } = ROLE_FLAG;
const SLIDE = 0.3;

/**
 * Serves both requests, the offering and the claim of a chest.
 */
const REFUSALS = {
	[CODE.VIP_TOO_LOW]: STRID.HYDJBT,
	[CODE.HAVE_OFFERED]: STRID.YJJZ,
	[CODE.NO_INGOTS]: STRID.YBAOBZ,
	[CODE.NO_PROGRESS]: STRID.JTJDBZ,
	[CODE.HAVE_CLAIMED]: STRID.GJTBXL,
};

/**
 * The kind offered today, or 0 if there is none or the player has no guild record. Callers use it
 * both as a kind and as a yes or no.
 */
const offeredToday = (): number => DataManager.roleBaseInfo.roleGuid?.heaven ?? 0;

/** The construction hall: an altar for the day's offering, and the chests that all offerings open together. */
export class ArmyGroupExplorationLayer extends FullScreen {
	private readonly header = find(this.ui, "panel_header", Widget).addChild(newHeader(HELP_ID.JTJS));
	private readonly chests = find(this.ui, "panel_progress", Widget).addChild(new ChestBar());
	private readonly cards = find(this.ui, "panel_cards", Widget).addChild(
		new OfferingCards((kind) => this.onCard(kind)),
	);
	private readonly place = find(this.ui, "panel_scene", Widget);
	private readonly fire = find(this.ui, "panel_altar", Widget).addChild(UI_Tools.createNewUIAnimation("dz_jitian"));
	private readonly keeper = this.place.addChild(new AltarKeeper(this.place.height));
	private readonly confirm = this.place.addChild(UI_Tools.getUI(ui_juntuan_kantanchang3_json));
	/** A kind of offering, or 0. */
	private chosen = 0;

	constructor() {
		super(ui_juntuan_kantanchang2_json);
		Parts.onButton(this.header, "btn_jtjt1_fanhui", () => SceneManager.showLayer(LAYER_ID.ARMYGROUP));
		Parts.onButton(this.confirm, "btn_jtktc2_queren", () => this.onOffer());
		followRecord(this, () => this.initData());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		// Draws from the records at hand first, so that the screen is not blank until the refresh
		// below is answered.
		this.initData();
		// A jump leads here past the hall, and the records may be yesterday's.
		SceneManager.UpdateRoleBaseInfo(String(ARMYGROUP), undefined, undefined, true);
		this.askNews();
	}

	private initData(): void {
		const { guid } = DataManager.roleBaseInfo;
		// An offering that is on record ends any choice: with kind 2 offered, `chosen` becomes 0,
		// card 2 is marked, the confirm button is hidden and the keeper falls back to 2.
		if (offeredToday()) {
			this.chosen = 0;
			this.keeper.fallback = offeredToday();
		}
		this.cards.draw(this.chosen, offeredToday());
		this.confirm.visible = this.chosen !== 0;
		// Without a guild the cards are still drawn, but header and chests need its record and
		// stay as they were.
		if (!guid) return;
		showHeader(this.header, guid);
		this.chests.draw(guid);
	}

	// ---- taps

	private onCard(kind: number): void {
		// This comes before the VIP check, so a player who has already offered is told that,
		// whichever card he taps.
		if (offeredToday()) return UI_Tools.showTips(STRID.NJRYJS);
		if (!mayOffer(kind, DataManager.roleBaseInfo.vipLevel)) return UI_Tools.showTips(STRID.HYDJBT);
		this.chosen = this.keeper.fallback = kind;
		this.keeper.present(kind);
		// Must follow the setting of `chosen`, from which it makes the confirm button visible
		// before the slide starts.
		this.initData();
		// A second card may be tapped while the button is still sliding; the old movement is
		// stopped before the button is put back at the right edge.
		this.confirm.stopActions();
		this.confirm.x = director.width;
		this.confirm.run(ease(curves.backOut, moveTo(SLIDE, 0, 0)));
	}

	private onOffer(): void {
		MSG_ArmyGroup_Fete.clientInfo = { type: this.chosen };
		MSG_ArmyGroup_Fete.send(this.onOffered);
	}

	// ---- replies

	private readonly askNews = askingForNews(this, (news) => this.keeper.initNewsPanel(news));

	private readonly onOffered = onGuildReply<"6916">(() => {
		// Stands before the check for `alive` because the records have to be refreshed even if the
		// player has left the screen; what follows touches its nodes.
		afterRefresh(`${ROLE},${ARMYGROUP}`, this.askNews);
		if (!this.alive) return;
		// Cleared by hand, as the refreshed record that would clear it in `initData` arrives
		// later.
		this.chosen = 0;
		this.confirm.visible = false;
		this.keeper.playJianshe();
		this.fire.play(0);
	}, REFUSALS);

	/** The preview of a chest hands the reply to its claim here. */
	readonly OnMsg = onGuildReply(() => {
		// The claimed chest is known from the request that was sent, as the reply is not looked
		// at.
		const chest = DataManager.getBaseGuidHeavenRewardById(MSG_ArmyGroup_ReceiveFete.clientInfo.heavenRewardId);
		SceneManager.getTopLayer().removePreviewBoxInfo();
		UI_Tools.showTips(STRID.LQCG);
		// The reward is shown after the items and records are refreshed. A chest that the table
		// lacks gives an empty reward list text instead of failing on null.
		afterRefresh(`${ITEM},${ROLE},${ARMYGROUP}`, () => UI_Tools.showReward(getItemListByStr(chest?.reward ?? "")));
	}, REFUSALS);
}
