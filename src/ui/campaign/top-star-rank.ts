/*
 * Asks for one of three star rankings and draws it, with the player's own line apart from the
 * list. The type picks the message, the reply is stored in that message, and the drawing reads it
 * from there. All three share one reply shape, so one list and one line format serve them.
 */
import { icon_xingji_xing_png, ui_xingshu_paihang_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import {
	MSG_rank_heroDup,
	MSG_rank_storyDup,
	MSG_rank_towerStar,
	type StarRankId,
	type StarRanking,
} from "#msg/rankings";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { STAR_RANK_TYPE } from "./args";

type Entry = StarRanking["rankList"][number];

const MESSAGES: Record<number, typeof MSG_rank_storyDup> = {
	[STAR_RANK_TYPE.STORY]: MSG_rank_storyDup,
	[STAR_RANK_TYPE.HERO]: MSG_rank_heroDup,
	[STAR_RANK_TYPE.TOWER]: MSG_rank_towerStar,
};
/** The pop-up has popped in by then. */
const BEFORE_ASKING = 0.2;

const lineOf = (rank: number, name: string, stars: number): RankLine => ({
	rank,
	name,
	score: stars,
	scoreIcon: icon_xingji_xing_png,
});

/** Who has the most stars of the story, the elite chapters or the tower. */
export class TopStarRank extends PopUpWindow {
	static readonly TYPE = STAR_RANK_TYPE;

	/**
	 * The rank shown is the place in the list, not a field of the entry.
	 */
	private readonly ranks = new RankList<Entry>(find(this.ui, "panel_list", Panel), ({ rolename, star }, place) =>
		lineOf(place, rolename, star),
	);

	constructor() {
		super(ui_xingshu_paihang_json);
	}

	/** `type`: a value of `STAR_RANK_TYPE`. */
	show(_info: unknown, type: number): void {
		// An unknown type sends nothing and leaves the list undrawn.
		const message = MESSAGES[type];
		if (!message) return;
		const heard = onReply<StarRankId>((reply) => {
			// The reply is stored even if the pop-up has closed meanwhile; drawing needs its
			// widgets, hence the check below.
			message.recv(reply);
			if (this.alive) this.draw(message.serverInfo);
		});
		this.scheduleOnce(
			keepAsking(this, () => message.send(heard)),
			BEFORE_ASKING,
		);
	}

	private draw({ myRank, rankList, playerstar }: StarRanking): void {
		// The own line takes the name from the player record, as the reply gives just rank and
		// stars for it.
		this.ranks.showOwn(lineOf(myRank, DataManager.roleBaseInfo.rolename, playerstar));
		this.ranks.show(rankList);
	}
}
