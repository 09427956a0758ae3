import { ui_xingshu_paihang_hang_json, ui_xingshu_paihang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel, type Size, size, TableView, TableViewCell, type TableViewSource, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import {
	MSG_rank_heroDup,
	MSG_rank_storyDup,
	MSG_rank_towerStar,
	type StarRankId,
	type StarRanking,
} from "#msg/rankings";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";
import { STAR_RANK_TYPE } from "./args";

type Entry = StarRanking["rankList"][number];

const MESSAGES: Record<number, typeof MSG_rank_storyDup> = {
	[STAR_RANK_TYPE.STORY]: MSG_rank_storyDup,
	[STAR_RANK_TYPE.HERO]: MSG_rank_heroDup,
	[STAR_RANK_TYPE.TOWER]: MSG_rank_towerStar,
};
const ROW = size(582, 69);
/** The pop-up has popped in by then. */
const BEFORE_ASKING = 0.2;
/** Behind the numbers of the first three. */
const SEALS = ["skin/seal-gold", "skin/seal-blue", "skin/seal-red"];

/** Who has the most stars of the story, the elite chapters or the tower. */
export class TopStarRank extends PopUpWindow implements TableViewSource {
	static readonly TYPE = STAR_RANK_TYPE;

	private readonly table = find(this.ui, "list", TableView);
	private rankList: Entry[] = [];

	constructor() {
		super(ui_xingshu_paihang_json);
		this.table.dataSource = this;
	}

	/** `type`: a value of `STAR_RANK_TYPE`. */
	show(_info: unknown, type: number): void {
		this.write("lb_own_name", DataManager.roleBaseInfo.rolename);
		const message = MESSAGES[type];
		if (!message) return;
		const heard = onReply<StarRankId>((reply) => {
			message.recv(reply);
			if (this.alive) this.draw(message.serverInfo);
		});
		this.scheduleOnce(() => message.send(heard), BEFORE_ASKING);
	}

	private draw({ myRank, rankList, playerstar }: StarRanking): void {
		this.write("lb_own_rank", myRank > 0 ? myRank : STRID.WSB);
		this.write("lb_own_stars", playerstar);
		this.rankList = rankList;
		this.table.reloadData();
	}

	// ---- the list

	numberOfCellsInTableView(): number {
		return this.rankList.length;
	}
	tableCellSizeForIndex(): Size {
		return ROW;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		const cell = (table.dequeueCell() as StarRankCell | null) ?? new StarRankCell();
		cell.initData(this.rankList[index] as Entry, index);
		return cell;
	}
}

class StarRankCell extends TableViewCell {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_xingshu_paihang_hang_json));

	initData({ rolename, star }: Entry, index: number): void {
		const seal = SEALS[index];
		find(this.ui, "panel_row", Panel).ground = seal ? "skin/paper-on" : "skin/paper";
		find(this.ui, "panel_seal", Panel).ground = seal ?? "skin/tag";
		find(this.ui, "lb_rank", Text).text = String(index + 1);
		find(this.ui, "lb_name", Text).text = rolename;
		find(this.ui, "lb_stars", Text).text = String(star);
	}
}
