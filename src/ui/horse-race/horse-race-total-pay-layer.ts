/*
 * Lists the recharge tiers of the event, each with its progress, its rewards and a button to claim
 * them or to go and recharge. Each drawing takes the tiers from HorseRaceManager, and describe
 * turns one tier into what a claim row shows and does. A claim stores its reply, hands out the
 * rewards, and then draws the list again in its place, so that the row shows its new state.
 */
import { ui_saima_leijichongzhi_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { HorseRaceManager, type PayTier } from "#model/horse-race/horse-race-manager";
import { raceInfo } from "#model/horse-race/record";
import { getItemListByStr } from "#model/items";
import { MSG_horseRace_totalPay } from "#msg/horse-race";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Claim, ClaimRow } from "#ui/widgets/claim-row";
import { eventClaimRow, timeRange } from "#ui/widgets/event-screen";
import { listIn } from "#ui/widgets/row-list";
import { onReply } from "#utils/replies";
import { described, RaceScreen, REFUSALS } from "./race-screen";

const DESCRIPTION = 14;

/** Gifts for the ingots that were bought during the races. */
export class HorseRaceTotalPayLayer extends RaceScreen {
	/**
	 * A row calls describe whenever it needs the words for its tier, so nothing here remembers a
	 * tier between two drawings.
	 */
	private readonly list = listIn(find(this.ui, "slv_sm1gn2_liebiao", Panel), ClaimRow.HEIGHT, () =>
		eventClaimRow((tier: PayTier) => this.describe(tier)),
	);

	constructor() {
		super({ layout: ui_saima_leijichongzhi_json, title: STRID.SM_LEICHONG });
		this.write("lb_saima1_shuoming", described(DESCRIPTION));
	}

	protected override onEnter(): void {
		super.onEnter();
		// The hub has asked, but not for whoever comes back, and what is recharged elsewhere counts here.
		if (SceneManager.isLastLayer) this.ask.quietly();
	}

	protected updateInfo(keepsPlace = false): void {
		// Before any record has come, the range is made from an empty object.
		this.write("lb_time", timeRange(raceInfo() ?? {}));
		this.list.present(HorseRaceManager.getHorseRaceTotalPayList(), keepsPlace);
	}

	private describe({ money, reward, rechargeNum, buttonType }: PayTier): Claim {
		const rewards = getItemListByStr(reward);
		// The handler belongs to this one tier, so what is handed out is the very list that the
		// row displays. The screen may be gone by the time it is received, hence the check before
		// drawing.
		const heard = onReply<"5105">((reply) => {
			MSG_horseRace_totalPay.recv(reply);
			receive(rewards, () => this.alive && this.updateInfo(true));
		}, REFUSALS);
		return {
			title: makeStr(STRID.HDQJMR, money),
			note: makeStr(STRID.JDMNN, rechargeNum, money),
			rewards,
			state: buttonType,
			// A tier is claimed by its amount, the same one that stands in its title, turned into
			// a number for the request.
			claim: () => MSG_horseRace_totalPay.send(int(money), heard),
			go: () => SceneManager.getTopLayer().showVipRechargeLayer(),
			words: { go: STRID.QCZ },
		};
	}
}
