import type { response4501 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import type { Node } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { groupOf } from "#model/tasks/tasks";
import { MSG_Get_taiping_list, MSG_Get_taiping_reward } from "#msg/tasks";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";
import { receive } from "./page";

export type Book = Partial<response4501>;

/** The guide that leads to the first group's reward. */
const BOOK_GUIDE = 7;

/** Asks for the book and claims its reward, for whatever shows it. */
export class BookReader {
	private info: Book = {};

	constructor(private readonly view: Node & { loadUI(info: Book): void }) {}

	/** `hasClaimed`: a running guide has waited for this. */
	ask(hasClaimed = false): void {
		if (this.view.alive) MSG_Get_taiping_list.send(onReply((info) => this.open(info, hasClaimed)));
	}

	open(info: Book, hasClaimed = false): void {
		if (!this.view.alive) return;
		this.info = info;
		this.view.loadUI(info);
		if (hasClaimed) GuideManager.nextGuide();
		else if (info.isAllFinish || !info.isCanGetReward) endGuide();
	}

	lingqu(): void {
		const { isAllFinish, isCanGetReward, groupId } = this.info;
		if (isAllFinish) return UI_Tools.showTips(STRID.YLQ);
		if (!isCanGetReward) return UI_Tools.showTips(STRID.SWWC);
		MSG_Get_taiping_reward.send(onReply(() => receive(groupOf(groupId)?.task_reward ?? "", () => this.ask(true))));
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
