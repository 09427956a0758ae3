/*
 * Shows the defence report already stored in its message, as three lines of totals above a list of
 * fights; the contest record adds the finals title. Each row finds out which of the two team
 * strings is the player's, takes the other as the opponent, and judges the result by comparing the
 * winner with the player's string. Nothing is asked for here, so the reply must be in before open
 * runs.
 */
import type { defenseOrder } from "#cfg/messages.gen";
import { ui_tianzhan_kfzzr_zhanbao1_json, ui_tianzhan_kfzzr_zhanbao2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { type Color, find, Node, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { REPORT_TYPE } from "#model/hegemony/kinds";
import { readSide, sideOf, winRate } from "#model/hegemony/rivals";
import { momentOf } from "#model/moment";
import { MSG_crossServerHegemony_defenseReport } from "#msg/hegemony";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { Parts } from "#utils/parts";
import { GREEN, RED, YELLOW } from "./colors";
import { contest, withServer } from "./replies";

/** By `battletype`. */
const ROUNDS: Readonly<Record<number, string>> = { 0: STRID.FANGSHOU, 2: STRID.JUESAI, 4: STRID.BANJUESAI };

/** By the phone's clock. */
function getTimeStr(time: string): string {
	const { month, day, clock } = momentOf(time);
	// The parts of the clock between its colons become arguments of their own, after month and
	// day.
	return makeStr(STRID.YRSFM, month, day, ...clock.split(":"));
}

class UI_CrossServerHegemonyReportCell extends LayoutRow<defenseOrder> {
	static readonly HEIGHT = 96;

	constructor() {
		super(ui_tianzhan_kfzzr_zhanbao2_json);
	}

	initData({ redteam = "", blueteam = "", winteam, battletime = "0", battletype = 0 }: defenseOrder): void {
		// Teams are compared as whole strings, so the player's must be built in the same form as
		// those in the report.
		const own = sideOf(DataManager.serverId, DataManager.roleBaseInfo.rolename);
		const { serverId, name } = readSide(redteam === own ? blueteam : redteam);
		// Types 0, 2 and 4 have texts of their own; an 8 is not among them and is put as a number
		// into NQIANGZHAN.
		const round = ROUNDS[battletype] ?? makeStr(STRID.NQIANGZHAN, battletype);
		this.write("lb_kfzzrzb2_neirong1", `${round} ${getTimeStr(battletime)}`);
		this.write("lb_kfzzrzb2_neirong2", withServer(serverId, name));
		// A fight with no winteam shows as lost, since undefined doesn't equal the player's
		// string.
		find(this.ui, "img_kfzzrzb2_sheng", Node).visible = winteam === own;
		find(this.ui, "img_kfzzrzb2_fu", Node).visible = winteam !== own;
	}
}

/** The fights that the player did not begin, from the reply that its opener has asked for. */
export class TopCrossServerHegemonyReportLayer extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_kfzzrzb1_liebiao", Panel),
		UI_CrossServerHegemonyReportCell.HEIGHT,
		() => new UI_CrossServerHegemonyReportCell(),
	);

	constructor() {
		super(ui_tianzhan_kfzzr_zhanbao1_json, ["btn_kfzzrzb1_guanbi"]);
	}

	open(): void {
		const { type, battlecount, wincount, defenseorder } = MSG_crossServerHegemony_defenseReport.serverInfo;
		const isHeats = type === REPORT_TYPE.HEATS;
		const title = CrossServerHegemonyManager.getFinalsTitle(contest().finalrank);
		this.write("lb_kfzzrzb1_biaoti", isHeats ? STRID.FSZB : STRID.WZZB);
		this.sumUp(1, makeStr(STRID.ZSCN, wincount), isHeats ? GREEN : YELLOW);
		// In the heats, 9 fights with 7 won give 2 for this line. The finals put the player's
		// title here instead.
		if (isHeats) this.sumUp(2, makeStr(STRID.ZFCN, battlecount - wincount), RED);
		else this.sumUp(2, makeStr(STRID.DQTXN, title), YELLOW);
		this.sumUp(3, isHeats ? makeStr(STRID.SHENGLVN, winRate(wincount, battlecount)) : "", YELLOW);
		this.list.present(defenseorder);
		find(this.ui, "lb_nothing", Node).visible = defenseorder.length === 0;
	}

	private sumUp(line: number, words: string, color: Color): void {
		Parts.writeOrHide(this.ui, `lb_kfzzrzb1_zonghui${line}`, words).color = color;
	}
}
