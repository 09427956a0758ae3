/*
 * Shows the formations of the camps behind a row of tabs, with a single
 * `ChallengeKingFormationCamp` reused for all of them. Entering chooses the first tab from
 * `csaFormationArgs` and asks the server. The reply and each `CAMP_FORMATION_CHANGED` lead to
 * `changeTab` with the current tab, which redraws from the info kept in the message object.
 */
import { ui_tiaozhan_kfjjc_guanweitiaozhan1_jiu_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, listen, Panel } from "#kit";
import { CAMPS } from "#model/cross-arena/posts";
import { MSG_get_CSA_formation_info } from "#msg/cross-arena";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { keepAsking } from "#utils/keep-asking";
import { CAMP_FORMATION_CHANGED, csaFormationArgs } from "../args";
import { heardBy } from "../csa-tips";
import { ChallengeKingFormationCamp } from "./challenge-king-formation-camp";

/** The player's four camp formations, one at a time. */
export class ChallengeKingFormationLayer extends PlaceScreen {
	private readonly formation = new ChallengeKingFormationCamp(find(this.ui, "panel_camp", Panel));
	private readonly tabList = CAMPS.map((camp) =>
		this.onButton(`btn_kfjjcgwtz1_gongneng${camp}`, () => this.changeTab(camp)),
	);
	private readonly ask = keepAsking(this, () =>
		MSG_get_CSA_formation_info.send(heardBy(MSG_get_CSA_formation_info, () => this.changeTab(this.curTabId))),
	);
	private curTabId = 1;

	constructor() {
		super({
			layout: ui_tiaozhan_kfjjc_guanweitiaozhan1_jiu_json,
			title: STRID.KFJJCBZ,
			topInfo: UI_TopInfoPanel.TYPE.CORSSSERVERARENA,
		});
		this.hideChatButton();
		listen(this, CAMP_FORMATION_CHANGED, () => this.changeTab(this.curTabId));
	}

	protected override onEnter(): void {
		super.onEnter();
		// A type of 0 means that no camp was asked for, so camp 1 opens.
		this.curTabId = csaFormationArgs.type || 1;
		this.ask();
	}
	protected override onExit(): void {
		// Forgotten on leaving, so that the next visit starts at camp 1 unless its caller sets a
		// camp.
		csaFormationArgs.type = 0;
	}

	private changeTab(camp: number): void {
		this.curTabId = camp;
		for (const [at, tab] of this.tabList.entries()) {
			// Index 0 is camp 1. For camp 2 the tab at index 1 gives 1 + 1 = 2, so it alone
			// ignores touches and looks pressed.
			tab.touchEnabled = at + 1 !== camp;
			tab.ground = tab.touchEnabled ? "skin/tab" : "skin/tab-on";
		}
		// Spreading a missing entry adds nothing, so a camp without info still arrives with its
		// number.
		this.formation.loadUI({ ...MSG_get_CSA_formation_info.serverInfo[camp], camp });
	}
}
