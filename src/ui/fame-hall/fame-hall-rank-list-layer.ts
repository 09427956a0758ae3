/*
 * Lists a whole ranking and shows the player's own place with it. A tap on a tab runs `showTab`,
 * which notes the wanted ranking and asks for it; the reply reaches `draw`, which fills the rows
 * through `lineOf`. Between the two the old rows remain, so the wanted ranking and the listed one
 * are kept in separate fields. Entering the screen starts with fight power.
 */
import { ui_mingrentang_paihangbang1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import type { RankedPlayer } from "#msg/fame-hall";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { lightTab } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { askRanking, RANKINGS, RANKLISTTYPE, type RankListType } from "./rankings";

const TABS = [
	[RANKLISTTYPE.FIGHTING, "btn_mrtphb1_zhanli"],
	[RANKLISTTYPE.LEVEL, "btn_mrtphb1_dengji"],
] as const;

/** The ranking is the player's own server's. */
const summaryOf = (player: RankedPlayer): RoleFriendInfo =>
	RoleFriendInfo.of({
		uid: player.uid,
		serverId: DataManager.serverId,
		name: player.rolename,
		level: player.rolelevel,
		vip: player.viplevel,
		sex: player.sex,
		uniformId: player.fashionID,
		zhanli: player.rolefighting,
		guidName: player.unionname || STRID.WJT,
		quality: player.quality,
	});

/** The whole ranking of fight power or of level, asked for with every change of the tab. */
export class FameHallRankListLayer extends FullScreen {
	/**
	 * `lineOf` receives the player alone and takes the kind of ranking from `listed`.
	 */
	private readonly ranks = new RankList<RankedPlayer>(find(this.ui, "slv_mrtphb1_liebiao", Panel), (player) =>
		this.lineOf(player),
	);
	/**
	 * The tab that is lit and asked for; it runs ahead of `listed` until the reply is drawn.
	 */
	private tab: RankListType = RANKLISTTYPE.FIGHTING;
	/** What the list holds: the former tab's, until the reply is there. */
	private listed = this.tab;
	/**
	 * Reads `tab` when the request goes out, so one asker serves both rankings. The reply brings
	 * its own type along, as the tab may have changed meanwhile.
	 */
	private readonly ask = keepAsking(this, () => askRanking(this.tab, (players, type) => this.draw(players, type)));

	constructor() {
		super(ui_mingrentang_paihangbang1_json);
		this.onButton("btn_mrtphb1_fanhui", () => SceneManager.showLastLayer());
		for (const [type, button] of TABS) this.onButton(button, () => type !== this.tab && this.showTab(type));
		this.ranks.list.onRowTap = (player) => SceneManager.getTopLayer().showFriendInfoLayer(summaryOf(player));
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		this.showTab(RANKLISTTYPE.FIGHTING);
	}

	/**
	 * Nothing is kept from earlier visits to a tab: coming back to it asks the server again.
	 */
	private showTab(type: RankListType): void {
		this.tab = type;
		for (const [one, button] of TABS) lightTab(this.button(button), one === type);
		this.ask();
	}

	private draw(players: readonly RankedPlayer[], type: RankListType): void {
		const { message, caption, ownScore } = RANKINGS[type];
		// Rows of the other ranking are cleared first; a new reply for the same ranking goes
		// straight to `show`.
		if (type !== this.listed) this.ranks.list.present([]);
		// Has to be set before `show`, or the new rows would get the captions and scores of the
		// former ranking.
		this.listed = type;
		this.ranks.show(players);
		const name = DataManager.roleBaseInfo.rolename;
		// Rank and score both come from the message, where `askRanking` has stored the reply
		// before calling `draw`.
		this.ranks.showOwn({ rank: message.serverInfo.myRank, name, score: `${caption} ${ownScore()}` });
	}

	private lineOf(player: RankedPlayer): RankLine {
		const ranked = RANKINGS[this.listed];
		// The ranking that is not listed supplies the detail: in the level ranking a row has the
		// level as its score and the fight power beside the union's name, and in the other the two
		// change places.
		const other = RANKINGS[this.listed === RANKLISTTYPE.LEVEL ? RANKLISTTYPE.FIGHTING : RANKLISTTYPE.LEVEL];
		const summary = summaryOf(player);
		return {
			rank: player.rank,
			name: summary.name,
			detail: `${other.caption} ${other.scoreOf(player)} · ${summary.guidName}`,
			score: `${ranked.caption} ${ranked.scoreOf(player)}`,
			head: { icon: summary.getIconSrc(), quality: summary.quality },
			isOwn: player.uid === DataManager.uid,
		};
	}
}
