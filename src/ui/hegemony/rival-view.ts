/*
 * Fills the rival's part of the fight page from a reply, for the heats or for the finals. Both go
 * through showRival, which writes the two sides' numbers and the heroes, and then each sets what
 * belongs to its own stage. They share the same nodes, so the finals also clear lines that only
 * the heats fill. The player's side comes from DataManager and the contest record, which must be
 * filled beforehand.
 */
import type { response5204 } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Node, type Text, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { CrossServerHegemonyManager, powerLost } from "#model/hegemony/cross-server-hegemony-manager";
import { ACTION, priceOf, timesADay } from "#model/hegemony/kinds";
import { heroesOfRival } from "#model/hegemony/rivals";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { LACKING, setWarning } from "./colors";
import { UI_CrossServerHegemony_HeroPanel, UNKNOWN } from "./hero-panel";
import { contest, withServer } from "./replies";

type Rival = Omit<response5204, "isrefresh">;

/** The numbers of the information strip's texts. */
const LINE = { rival: 1, rank: 2, level: 4, fight: 6, own: 7, ownLevel: 9, ownFight: 11, lost: 12 };

/**
 * Holding exactly the price is enough.
 */
export const canAfford = (action: number): boolean => DataManager.roleBaseInfo.ingot >= priceOf(action);

/** The part of the fight page that shows a rival: his heroes, the two sides' numbers, and what can be done about him. */
export class RivalView {
	private readonly heroPanelList: UI_CrossServerHegemony_HeroPanel[];

	constructor(private readonly ui: Node) {
		this.heroPanelList = UI_CrossServerHegemony_HeroPanel.inBoxes(ui, "pl_kfzdz2_liebiao");
		this.line(LINE.rival, "").keepsToOneLine = true;
	}

	showHeats(rival: Rival): void {
		const { isview, enemyrank, battlecount = 0 } = rival;
		this.showRival(rival, Boolean(isview), true);
		// Three cases: a rival not yet scouted shows UNKNOWN, a scouted one shows his rank, such
		// as 41, and a scouted one with rank 0 shows STRID.WSB.
		this.line(LINE.rank, makeStr(STRID.PAIMINGN, isview ? enemyrank || STRID.WSB : UNKNOWN));
		this.line(LINE.lost, makeStr(STRID.SJBL, powerLost(contest())));

		// With no challenges left, all three buttons go off; scouting also goes off once isview is
		// set.
		const mayFight = battlecount > 0;
		const count = makeStr(STRID.TIAOZHANN, battlecount, timesADay(ACTION.CHALLENGE));
		const challenge = Parts.caption(this.ui, "btn_kfzdz2_tiaozhan", count);
		UI_Tools.setBtnEnabled(challenge, mayFight);
		if (challenge.caption) challenge.caption.color = mayFight ? WHITE : LACKING;
		this.showPaid("btn_kfzdz2_zhencha", "lb_kfzdz2_huafei2", ACTION.SCOUT, mayFight && !isview);
		this.showPaid("btn_kfzdz2_shuaxin", "lb_kfzdz2_huafei4", ACTION.REFRESH, mayFight);
	}

	showFinals(rival: Rival, standing: number): void {
		this.showRival(rival, true, false);
		// These two lines belong to the heats; left alone, they would keep what showHeats wrote.
		this.line(LINE.rank, "");
		this.line(LINE.lost, "");
		Parts.write(this.ui, "lb_kfzdz2_shuoming2", CrossServerHegemonyManager.getNextFinalsTime(standing));
	}

	private showRival(rival: Rival, isKnown: boolean, isHeats: boolean): void {
		const { enemyserverid, enemyname = "", enemylevel = 0, enemyfight = 0, enemyquality = 0, battlesite } = rival;
		const { rolename, level } = DataManager.roleBaseInfo;
		Parts.write(this.ui, "lb_tzkfz1lb_biaoti", isHeats ? STRID.QUNXZZ : STRID.WANGZZZ);
		this.line(LINE.rival, withServer(enemyserverid, enemyname));
		this.line(LINE.level, isKnown ? enemylevel : UNKNOWN);
		this.line(LINE.fight, isKnown ? UI_Tools.getNumString(enemyfight) : UNKNOWN);
		this.line(LINE.own, rolename);
		this.line(LINE.ownLevel, level);
		this.line(LINE.ownFight, UI_Tools.getNumString(contest().nowfight));
		find(this.ui, "pl_kfzdz2_anniu", Node).visible = isHeats;
		find(this.ui, "pl_kfzdz2_shuoming", Node).visible = !isHeats;

		const heroes = heroesOfRival(battlesite);
		for (const panel of this.heroPanelList) {
			// Sites count from 1 and heroes from 0, so site 1 takes heroes[0]. An unknown rival's
			// heroes are masked, even if battlesite names them.
			if (isKnown) panel.showRival(heroes[panel.site - 1], enemyname, enemyquality);
			else panel.showMasked();
		}
	}

	/**
	 * Lack of ingots leaves the button enabled: it only sets the warning and the colour of the
	 * price. Only isEnabled turns the button off.
	 */
	private showPaid(name: string, cost: string, action: number, isEnabled: boolean): void {
		const button = find(this.ui, name, Button);
		UI_Tools.setBtnEnabled(button, isEnabled);
		setWarning(button, !canAfford(action));
		Parts.write(this.ui, cost, priceOf(action)).color = UI_Tools.priceColor(!canAfford(action));
	}

	private line(number: number, words: string | number): Text {
		return Parts.writeOrHide(this.ui, `lb_tzkfz1lbgn2_neirong${number}`, words);
	}
}
