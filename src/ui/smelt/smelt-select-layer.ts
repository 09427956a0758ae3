/*
 * Shows an owner's candidates in a list, hands the chosen one back through `OnSelectItem` and
 * removes itself. The layer keeps the owner rather than its candidates: when the record changes,
 * the list is redrawn from `owner.candidates`, which may be a new array by then. Until `show` has
 * run there is no owner, and such a redraw gets an empty list.
 */
import { ui_chushou1_json, ui_chushou2_2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { director, find, layOut, Panel, size, Text } from "#kit";
import type { Candidate } from "#model/smelt/crucible";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsRow } from "#ui/widgets/goods-page";
import { RowList } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";

const ROW_HEIGHT = 140;

interface Owner {
	readonly candidates: readonly Candidate[];
	OnSelectItem(candidate: Candidate): void;
}

class UI_SmeltSelectCell extends GoodsRow<Candidate> {
	constructor(private readonly choose: (candidate: Candidate) => void) {
		super(ui_chushou2_2_json);
	}

	initData(candidate: Candidate): void {
		this.showItem(candidate.item, `${STRID.RONGLIANSY} ${candidate.num}`);
		// The button does not keep the touch to itself, so a drag begun on it can still reach the
		// list.
		this.onButton("btn_zlbwjspcs_xuanze", () => this.choose(candidate)).swallows = false;
	}
}

/** Picks one fragment for the furnace. */
export class TopSmeltSelectLayer extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_chushou1_json));
	private readonly list = new RowList<Candidate>(() => new UI_SmeltSelectCell((candidate) => this.choose(candidate)));
	private owner: Owner | null = null;

	constructor() {
		super();
		this.ui.size = size(director.width, director.height);
		find(this.ui, "panel_foot", Panel).remove();
		// The window size and the removal of the foot come first, so that the layout reckons with
		// both before `box.size` is read.
		layOut(this.ui);
		const box = find(this.ui, "slv_cs1_gundongqu", Panel);
		box.addChild(this.list).name = "list";
		this.list.size = box.size;
		this.list.heightOf = () => ROW_HEIGHT;
		Parts.write(this.ui, "lb_cs1_biaoti", STRID.XZSC);
		Parts.onButton(this.ui, "btn_cs1_fanhui", () => this.remove());
		this.closeWhenCaughtUp();
		followRecord(this, () => this.list.redraw(this.owner?.candidates ?? []));
	}

	show(owner: Owner): void {
		this.owner = owner;
		this.list.present(owner.candidates);
		find(this.ui, "lb_cs1_kong", Text).visible = owner.candidates.length === 0;
	}

	private choose(candidate: Candidate): void {
		// A candidate can be listed with none left; the layer then stays open for another choice.
		if (candidate.num <= 0) return UI_Tools.showTips(STRID.ZYSLBZ);
		this.owner?.OnSelectItem(candidate);
		this.remove();
	}
}
