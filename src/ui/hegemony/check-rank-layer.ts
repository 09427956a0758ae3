/*
 * Shows a paged ranking in one window for two stages of the contest. `open` fixes the stage and
 * starts the list, which then asks for pages through the matching request method. Each reply hands
 * its rows to the list and also rewrites the player's own standing. The stage flag is shared by
 * the title, the requests and the text of each row.
 */
import type { HeatsRaceRank } from "#cfg/messages.gen";
import { ui_tianzhan_kfzzr_zhanbao1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { STAGE_TYPE } from "#model/hegemony/kinds";
import {
	MSG_crossServerHegemony_finalsRankList as finals,
	MSG_crossServerHegemony_heatsRankList as heats,
} from "#msg/hegemony";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { type AskPage, type RankLine, RankList } from "#ui/widgets/rank-list";
import { Parts } from "#utils/parts";
import { heardBy, withServer } from "./replies";

/**
 * Taken off its object and called bare, so the function must not depend on `this`.
 */
const { getFinalsTitle } = CrossServerHegemonyManager;
const PAGE = 20;
const MOST = 5000;

/** The ranking of the heats, or that of the finals, over all servers. */
export class TopCrossServerHegemonyCheckRankLayer extends PopUpWindow {
	private isHeats = true;
	private readonly ranks = new RankList<HeatsRaceRank>(find(this.ui, "slv_kfzzrzb1_liebiao", Panel), (entry) =>
		this.lineOf(entry),
	);

	constructor() {
		super(ui_tianzhan_kfzzr_zhanbao1_json, ["btn_kfzzrzb1_guanbi"]);
		// The choice is made inside the callback, at each request, because `open` has not yet set
		// the stage when the constructor runs.
		this.ranks.pageBy(PAGE, (...page) => (this.isHeats ? this.askHeats : this.askFinals)(...page), MOST);
	}

	/** `type`: a value of `STAGE_TYPE`. */
	open(type: number): void {
		// This has to be set before `begin`, since page requests and row texts both read it.
		this.isHeats = type === STAGE_TYPE.HEATS;
		this.write("lb_kfzzrzb1_biaoti", this.isHeats ? STRID.QXZZPH : STRID.WZZZPH);
		// Clears the player's own line until the first reply brings it.
		this.showOwn("");
		this.ranks.begin();
	}

	private lineOf({ rank = 0, serverId, rolename, score = 0 }: HeatsRaceRank): RankLine {
		// The same column holds points in the heats and a title derived from the rank in the
		// finals.
		const detail = this.isHeats ? makeStr(STRID.QXJFKGN, score) : getFinalsTitle(rank);
		return { rank, name: withServer(serverId, rolename), detail };
	}

	private showOwn(rank: string, score = ""): void {
		Parts.writeOrHide(this.ui, "lb_kfzzrzb1_zonghui4", rank);
		Parts.writeOrHide(this.ui, "lb_kfzzrzb1_zonghui5", score);
	}

	private readonly askHeats: AskPage<HeatsRaceRank> = (from, to, take) => {
		const heard = ({ racerank, preprank, prepscore }: typeof heats.serverInfo): void => {
			take(racerank);
			// A rank of 0 or a missing one is replaced by the words of `STRID.WSB`.
			this.showOwn(makeStr(STRID.QXPMN, preprank || STRID.WSB), makeStr(STRID.QXJFKGN, prepscore));
		};
		heats.send(from, to, heardBy<"5209">(heats, heard));
	};

	private readonly askFinals: AskPage<HeatsRaceRank> = (from, to, take) => {
		const heard = ({ racerank, finalrank }: typeof finals.serverInfo): void => {
			take(racerank);
			// No score is passed here, so the default "" goes to the second label.
			this.showOwn(makeStr(STRID.WZZZTX, getFinalsTitle(finalrank)));
		};
		finals.send(from, to, heardBy<"5215">(finals, heard));
	};
}
