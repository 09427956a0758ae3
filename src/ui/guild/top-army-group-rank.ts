/*
 * Shows two rankings of guilds in one pop-up, by level and by raid progress. Both tabs share a
 * single list: a change of tab empties it and calls `ask`, which picks the message for the current
 * tab and draws the reply through `lineOf`. Replies may come late, so each is checked against the
 * tab that is open by then.
 */
import { ui_juntuan_juntuanpaihang1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getArmyIconByType } from "#model/items";
import { type GuildRankId, MSG_rank_groupDup, MSG_rank_groupLevel, type RankedGuild } from "#msg/guild";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { TabFrame } from "#ui/widgets/tab-frame";
import { onGuildReply } from "#utils/guild-replies";
import { keepAsking } from "#utils/keep-asking";

const BTN_TYPE = { CLOSE: 1, LEVEL: 2, DUP: 3 } as const;
/** The pop-up has popped in by then. */
const BEFORE_ASKING = 0.2;
const EMBLEM_FRAME = 7;

function lineOf(guild: RankedGuild, rank: number): RankLine {
	const { guidname = "", guidhead = "", imageId, level = 0, member = 0, membernum = 0, chapterid } = guild;
	// A chapter marks an entry of the raid ranking. With `chapterid` 3 the score is chapter 3 and
	// its name, and the level moves into the detail; with none or 0 the level is the score. An
	// unknown chapter leaves a trailing space, which `trim` removes below.
	const chapter =
		chapterid && `${makeStr(STRID.DNZ, chapterid)} ${DataManager.getBaseGuidDuplicateById(chapterid)?.name ?? ""}`;
	const standing = makeStr(STRID.LMPHDJ, level);
	const people = makeStr(STRID.LMPHMZ, guidhead, member, membernum);
	return {
		rank,
		name: guidname,
		detail: chapter ? `${standing} · ${people}` : people,
		score: chapter ? chapter.trim() : standing,
		isScoreLong: Boolean(chapter),
		head: { icon: getArmyIconByType(imageId), quality: EMBLEM_FRAME, isHero: false },
		isOwn: guidname === DataManager.roleBaseInfo.guid?.guidName,
	};
}

/** The server's guilds by level, and by how far they have come in the raid. */
export class TopArmyGroupRank extends PopUpWindow {
	static readonly BTN_TYPE = BTN_TYPE;

	private readonly ranks = new RankList<RankedGuild>(find(this.ui, "slv_jtjtph1_paihang", Widget), lineOf);
	private readonly tabs = this.addChild(
		new TabFrame([
			{ id: BTN_TYPE.LEVEL, button: find(this.ui, "btn_jtjtph1_dengjipaihang", Button), page: () => null },
			{ id: BTN_TYPE.DUP, button: find(this.ui, "btn_jtjtph1_fubenpaihang", Button), page: () => null },
		]),
	);

	constructor() {
		super(ui_juntuan_juntuanpaihang1_json, ["btn_jtjtph1_guanbi", "btn_jtjtph1_guanbi2"]);
		// The tabs have no pages of their own, so the old ranking has to be cleared here, or it
		// would stand under the new tab until the reply comes.
		this.tabs.onChange = () => {
			this.ranks.list.present([]);
			this.write("lb_jtjtph1_paihang", "");
			this.ask();
		};
	}

	open(): void {
		// The level tab is chosen only if no tab has been picked by then, so an early press by the
		// player holds.
		this.scheduleOnce(() => this.tabs.current ?? this.tabs.show(BTN_TYPE.LEVEL), BEFORE_ASKING);
	}

	private readonly ask = keepAsking(this, () => {
		const tab = this.tabs.current;
		const message = tab === BTN_TYPE.DUP ? MSG_rank_groupDup : MSG_rank_groupLevel;
		message.send(
			onGuildReply<GuildRankId>((reply) => {
				message.recv(reply);
				// The reply is stored in its own message either way, but drawn only if the player
				// is still on the tab that asked.
				if (tab !== this.tabs.current) return;
				const { rankList, myRank } = message.serverInfo;
				this.ranks.show(rankList);
				// A rank of -1 means the guild is not on the list, and words take the place of the
				// number.
				this.write("lb_jtjtph1_paihang", myRank === -1 ? STRID.WSB : myRank);
			}),
		);
	});
}
