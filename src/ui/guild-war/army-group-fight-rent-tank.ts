/*
 * Lets the player put together his war team from his own heroes and those on loan. `open` starts
 * from the recorded team, draws at once, and `ask` then fetches both lists of heroes. `confirm`
 * checks the choice and sends it if it differs from the record. On success the window closes and
 * announces `WAR_TEAM_CHANGED`, on which the line-up screen asks for its data again.
 */
import type { WarHero } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { announce } from "#kit";
import { NOT_ON_LOAN, TEAM_LIMITS } from "#model/guild-war/kinds";
import { isOnList, isSameTeam, type Picked, whyNotAdd, whyNotConfirm, whyNotRemove } from "#model/guild-war/pick";
import { WAR_TEAM_CHANGED, warRecord } from "#model/guild-war/record";
import { MSG_ArmyGroup_Fight_Get_Rentlist, MSG_ArmyGroup_Fight_Tank_Load } from "#msg/guild-war";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onGuildReply } from "#utils/guild-replies";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { HeroTicks, type OfferedHero } from "./hero-ticks";

/**
 * The first call settles whose heroes they are, so that the result can be passed to `map`. For a
 * mate's hero with `canRentNum` 3 and `beRentNum` 1 the loans left read "2/3"; the player's own
 * heroes get none.
 */
const offered =
	(isMyTank: boolean) =>
	({ tankSeqId, hostName, hostQuality, canRentNum, beRentNum, ...hero }: Required<WarHero>): OfferedHero => ({
		...hero,
		id: tankSeqId,
		isMyTank,
		owner: { name: hostName, quality: hostQuality },
		loansLeft: isMyTank ? undefined : `${canRentNum - beRentNum}/${canRentNum}`,
	});

/** The war team is picked from the player's heroes and from those that his mates lend. Confirming is the way out. */
export class ArmyGroupFightRentTank extends HeroTicks {
	constructor() {
		super(TEAM_LIMITS.heroes);
		this.back.visible = false;
		// The team may have been taken: the line-up asks for it again.
		this.closeWhenCaughtUp();
	}

	open(): void {
		const { formationTankInfoList, battleFight } = warRecord();
		// A copy, because `confirm` compares the choice with the recorded team, and ticking must
		// not change that one.
		this.chosen = [...formationTankInfoList];
		Parts.write(this.ui, "lb_jtjtzxzwj1_zhanli", makeStr(STRID.ZZL, UI_Tools.getNumString(battleFight)));
		this.draw();
		this.ask();
	}

	isVeiled(hero: Picked): boolean {
		return isOnList(this.chosen, hero);
	}

	protected whyNotToggle(hero: Picked): string {
		// The reasons differ for taking out and putting in, and both are judged against the team
		// as chosen so far.
		return (this.isChosen(hero) ? whyNotRemove : whyNotAdd)(this.chosen, hero);
	}

	protected confirm(): void {
		const team = warRecord().formationTankInfoList;
		const refusal = whyNotConfirm(this.chosen, team);
		if (refusal) return UI_Tools.showTips(refusal);
		// An unchanged team closes the window without a request. The refusals come first, so even
		// an unchanged team must pass them.
		if (isSameTeam(this.chosen, team)) return this.remove();
		MSG_ArmyGroup_Fight_Tank_Load.send(
			this.chosen.map(({ id }) => id),
			(reply, stateCode, msgId) => {
				this.onLoaded(reply, stateCode, msgId);
				// The chosen hero is no longer to be had: starting over drops the choice and
				// fetches a fresh list. `onLoaded` comes first and deals with the refusal's
				// message.
				if (stateCode === NOT_ON_LOAN && this.running) this.open();
			},
		);
	}

	private readonly onLoaded = onGuildReply<"6936">(
		() => {
			this.remove();
			announce(WAR_TEAM_CHANGED);
		},
		{ [NOT_ON_LOAN]: STRID.MWJDQB },
	);

	private readonly ask = keepAsking(this, () =>
		MSG_ArmyGroup_Fight_Get_Rentlist.send(
			onGuildReply<"6935">((reply) => {
				MSG_ArmyGroup_Fight_Get_Rentlist.recv(reply);
				const { ownTankList = [], rentTankList = [] } = MSG_ArmyGroup_Fight_Get_Rentlist.serverInfo;
				// The player's own heroes are handed over before the borrowed ones, each list
				// marked with its origin.
				this.draw([...ownTankList.map(offered(true)), ...rentTankList.map(offered(false))]);
			}),
		),
	);
}
