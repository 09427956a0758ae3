/*
 * Signs the player up for the war with two heroes picked from his formation. `open` offers the
 * heroes, the inherited list consults `isVeiled` and `whyNotToggle`, and `confirm` sends the two
 * that were chosen. Once the sign-up has succeeded, `goOn` leads to the line-up, and `hasSignedUp`
 * lets that step be repeated without registering twice.
 */
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { HEROES_LENT, SIGN_UP } from "#model/guild-war/kinds";
import type { Picked } from "#model/guild-war/pick";
import { MSG_ArmyGroup_Register } from "#msg/guild-war";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showWarLineup } from "#ui/framework/war-ways";
import { onGuildReply } from "#utils/guild-replies";
import { Parts } from "#utils/parts";
import { HeroTicks } from "./hero-ticks";

const REFUSALS: Readonly<Record<number, string>> = {
	[SIGN_UP.ArmyLevelNotEnough]: STRID.LMDJBG,
	[SIGN_UP.FightNotEnough]: STRID.DQZLBG,
	[SIGN_UP.Enough]: STRID.RSYM,
};

/** To sign up is to lend two heroes of the formation. */
export class ArmyGroupFightRentOut extends HeroTicks {
	/** The rent list may have failed afterwards: then only that is asked again. */
	private hasSignedUp = false;

	constructor() {
		super(HEROES_LENT);
		Parts.write(this.ui, "lb_jtjtzxzwj1_biaoti", STRID.XZCJWJ);
		Parts.write(this.ui, "lb_jtjtzxzwj1_zhanli", STRID.XZLMWJ);
	}

	open(): void {
		// The hero whose id equals the player's `tankSeqid` is not offered for lending.
		const player = DataManager.roleBaseInfo;
		const heroes = player
			.getFormationTankList()
			.filter(({ id }) => id !== player.tankSeqid)
			.map(({ id, tankID, tankfight, tankBreakthrough }) => ({
				id,
				tankId: tankID,
				isMyTank: true,
				fight: tankfight,
				tankBreak: tankBreakthrough,
			}));
		// Emptied before drawing, because `isVeiled` judges the heroes by what is chosen.
		this.chosen = [];
		this.draw(heroes.sort((one, other) => other.fight - one.fight));
	}

	isVeiled(hero: Picked): boolean {
		// Once two are chosen all others are veiled. The chosen ones stay free, so that a choice
		// can be taken back.
		return this.chosen.length >= HEROES_LENT && !this.isChosen(hero);
	}

	protected whyNotToggle(hero: Picked): string {
		return this.isVeiled(hero) ? STRID.ZNCJLG : "";
	}

	protected confirm(): void {
		const [first, second] = this.chosen;
		// Checked first: after a successful sign-up, confirming goes on even if the choice has
		// changed since, and no second registration is sent.
		if (this.hasSignedUp) this.goOn();
		else if (!first || !second) UI_Tools.showTips(STRID.QXZLMW);
		else MSG_ArmyGroup_Register.send(first.id, second.id, this.onRegistered);
	}

	/**
	 * A reply without a state counts as a failure, and a state not listed in `REFUSALS` gets the
	 * general failure text.
	 */
	private readonly onRegistered = onGuildReply<"6934">(({ state = SIGN_UP.Fail }) => {
		this.hasSignedUp = state === SIGN_UP.Succeed;
		UI_Tools.showTips(this.hasSignedUp ? STRID.BMCG : (REFUSALS[state] ?? STRID.BMSB));
		// Success is noted even when the window no longer runs, but only a running one leads on to
		// the line-up.
		if (this.hasSignedUp && this.running) this.goOn();
	});

	private goOn(): void {
		// The window is removed only when `showWarLineup` calls back; until then it stays and can
		// be confirmed again.
		showWarLineup(() => this.remove());
	}
}
