/** The rest of a group on Hard, floor after floor, without replays. */
import type { response1701 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { getTypeListByStr } from "#model/items";
import { DIFFICULTY_TYPE, GROUP } from "#model/tower/floors";
import { type QuickFloor, THREESTARRESULT_TYPE, TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_battle } from "#msg/tower";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { onReply } from "#utils/replies";
import { REFUSALS } from "./refusals";

const { VICTORY, DEFEATED, REWARD } = THREESTARRESULT_TYPE;

/** Of a fight's chest; fame and coins come with every refresh. */
export const kindsWon = ({ reward = "" }: response1701): number[] => getTypeListByStr(reward);

/**
 * Reads the message's `serverInfo`, so the reply must have been taken in before. Any result other
 * than a win becomes a defeat with zero gains and the failure text in both places.
 */
function entryOf(chapter: number): QuickFloor {
	const { result, walmartNum, walmartType, moneyNum, moneyType } = MSG_tower_battle.serverInfo;
	if (result !== BATTLE_RESULT.WON)
		return { result: DEFEATED, chapter, walmartNum: 0, walmartType: STRID.ZDSB, moneyNum: 0, moneyType: STRID.ZDSB };
	// Called without its object from here on, so `getCriticalTypeText` must not depend on `this`.
	const inWords = TowerManager.getCriticalTypeText;
	return {
		result: VICTORY,
		chapter,
		walmartNum,
		walmartType: inWords(walmartType),
		moneyNum,
		moneyType: inWords(moneyType),
	};
}

/** `watched` lets the screen hear of each reply too. However the run ends, its pop-up shows the way out. */
export function runQuickly(watched: (heard: ReplyCallback<"1701">) => ReplyCallback<"1701">): void {
	const host = SceneManager.getTopLayer();
	// If the pop-up is not there, the update is dropped without an error.
	const show = (isFinished: boolean): void => host.towerQuickThreeStarLayer?.updateInfo(isFinished);

	// Takes the floor from the player's record each time, so `towerId` must have moved on before
	// the next round. A refusal and a failed sending both end in `show(true)`, since otherwise the
	// pop-up would offer no way to close it.
	function fightNext(): void {
		const chapter = DataManager.roleBaseInfo.towerId + 1;
		const heard = onReply<"1701">(
			(reply) => goOn(chapter, reply),
			REFUSALS.climb,
			() => show(true),
		);
		Object.assign(MSG_tower_battle.clientInfo, { difficulty: DIFFICULTY_TYPE.HARD, chapter });
		MSG_tower_battle.send(watched(heard), () => show(true));
	}

	function goOn(chapter: number, reply: response1701): void {
		// Comes first, because `entryOf` below reads what this stores.
		MSG_tower_battle.recv(reply);
		afterRefresh(kindsWon(reply));
		const entry = entryOf(chapter);
		// With groups of three, a win on floor 5 goes on, as 5 % 3 is 2, while a win on floor 6
		// adds the chest and ends the run. A defeat ends it on any floor, without a chest.
		const hasChest = entry.result === VICTORY && chapter % GROUP === 0;
		const isFinished = hasChest || entry.result === DEFEATED;
		TowerManager.quickThreeStarInfo.push(entry, ...(hasChest ? [{ result: REWARD }] : []));
		show(isFinished);
		if (!isFinished) fightNext();
	}

	// Emptied before the pop-up opens, because opening draws the entries at once. The pop-up in
	// turn comes before the first fight, so that it is there for the updates.
	TowerManager.quickThreeStarInfo = [];
	host.showTowerQuickThreeStarLayer();
	fightNext();
}
