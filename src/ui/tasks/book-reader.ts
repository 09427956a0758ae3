import type { response4501 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import type { Node } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { groupOf } from "#model/tasks/tasks";
import { MSG_Get_taiping_list, MSG_Get_taiping_reward } from "#msg/tasks";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Ask, keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

export type Book = Partial<response4501>;

/** The guide that leads to the first group's reward. */
const BOOK_GUIDE = 7;

/** Asks for the book and claims its reward, for whatever shows it. */
export class BookReader {
	readonly ask: Ask;
	private info: Book = {};
	/** A guide that led to the claim goes on to its last step, though nothing is left to claim. */
	private hasClaimed = false;

	constructor(private readonly view: Node & { loadUI(info: Book): void }) {
		this.ask = keepAsking(view, () => MSG_Get_taiping_list.send(onReply((info) => this.open(info))));
	}

	open(info: Book): void {
		this.info = info;
		this.view.loadUI(info);
		if (!this.hasClaimed && (info.isAllFinish || !info.isCanGetReward)) endGuide();
	}

	lingqu(): void {
		const { isAllFinish, isCanGetReward, groupId } = this.info;
		if (isAllFinish) return UI_Tools.showTips(STRID.YLQ);
		if (!isCanGetReward) return UI_Tools.showTips(STRID.SWWC);
		const claimed = (): void => this.claimed(groupOf(groupId)?.task_reward ?? "");
		MSG_Get_taiping_reward.send(onReply(claimed, {}, this.ask));
	}

	private claimed(rewards: string): void {
		this.hasClaimed = true;
		// Until the book is read again, a further claim would be the next group's under this one's name.
		this.info = { ...this.info, isCanGetReward: false };
		receive(rewards, () => {
			if (this.view.running) GuideManager.nextGuide();
			this.ask();
		});
	}
}

/** With nothing to claim, a guide would point at a dead button. The book's own would do so again at every chance. */
function endGuide(): void {
	const guide = GuideManager.running();
	if (!guide) return;
	if (guide.guideId !== BOOK_GUIDE) return SceneManager.getTopLayer().removeGameGuideInfo();
	GuideManager.markPlayed(BOOK_GUIDE);
	guide.guideFinish();
}
