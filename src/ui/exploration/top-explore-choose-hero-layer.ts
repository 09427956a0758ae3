/*
 * Offers the free heroes of a camp as a list to tick and sends the chosen ones to one point.
 * `open` turns the manager's heroes into candidates and hands them to the inherited list. It also
 * keeps the position and the callback, which `confirm` needs for the dispatch, so `open` has to
 * come first.
 */
import { CAMP_NAME } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { type Explorer, ForeignExploreManager, MAXHERO } from "#model/exploration/foreign-explore-manager";
import { MSG_foreignExplore_dispatch } from "#msg/exploration";
import type { ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ChoiceList } from "#ui/widgets/choice-list";
import type { Candidate } from "#ui/widgets/choice-row";

function candidateOf(hero: Explorer): Candidate {
	// An empty camp name leaves its fact out below, so the row then tells only the exploration
	// value.
	const camp = textOf(CAMP_NAME[hero.getCamp()]);
	const look = { name: hero.getFullName(), img: hero.getIconSrc(), quality: hero.getQuality() };
	return {
		id: hero.id,
		item: { ...look, type: ITEM_TYPE.TANK, isChip: false },
		note: makeStr(STRID.NJ, hero.tankLevel),
		facts: [[STRID.TXZHI, hero.exploreNum], ...(camp ? [[STRID.TXZHY, camp] as const] : [])],
		worth: hero.exploreNum,
		price: hero.isRecommend ? STRID.TXTUIJ : "",
		inspect: () => SceneManager.getTopLayer().showTankInfo(hero),
	};
}

/** Up to six of the free heroes are ticked and sent to a point. */
export class TopExploreChooseHeroLayer extends ChoiceList {
	private cityPos = 0;
	private callback: ReplyCallback<"5302"> | undefined;

	constructor() {
		super();
		this.closeAtMidnight();
	}

	open(camp: number, cityPos: number, callback: ReplyCallback<"5302">): void {
		this.cityPos = cityPos;
		this.callback = callback;
		const look = {
			title: STRID.PQSJ,
			action: STRID.QD,
			terms: `${makeStr(STRID.ZDPQ, MAXHERO)}\n${STRID.ZKPQYC}`,
			totalCaption: STRID.TXZDUAN,
			// Puts the number of events that a total brings beside the total itself.
			totalInWords: (value: number) =>
				makeStr(STRID.TXZSJS, value, ForeignExploreManager.getEventNumByExploreNum(value)),
		};
		this.present(look, ForeignExploreManager.getExploreDispatchHeroLsit(camp).map(candidateOf));
	}

	/**
	 * The limit is tested before the tick: with MAXHERO - 1 chosen one more is accepted, with
	 * MAXHERO the player gets a tip and the choice stays as it is.
	 */
	protected override pick(candidate: Candidate): void {
		if (this.chosen.length < MAXHERO) super.pick(candidate);
		else UI_Tools.showTips(makeStr(STRID.ZDPQ, MAXHERO));
	}

	protected confirm(chosen: readonly Candidate[]): void {
		this.close();
		// The ids travel as one string with a comma after each, the last included: 12 and 15
		// become "12,15,". The reply goes to the opener's callback, as this layer is closed by
		// then.
		MSG_foreignExplore_dispatch.send(this.cityPos, chosen.map(({ id }) => `${id},`).join(""), this.callback);
	}

	protected close(): void {
		this.remove();
	}
}
