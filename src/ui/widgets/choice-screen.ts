import { ui_tihuanliebiao_json } from "#cfg/res.gen";
import { Button, CheckBox, director, find, layOut, Panel, Text } from "#kit";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { type Offer, OfferRow } from "./offer-row";
import { RowList } from "./row-list";

/** A list of offers over the whole window, with a title, a way back and perhaps a check box. */
export class ChoiceScreen extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tihuanliebiao_json));
	private readonly box = find(this.ui, "panel_list", Panel);
	private readonly nothing = find(this.ui, "lb_nothing", Text);
	protected readonly list = this.box.addChild(new RowList<Offer>(() => new OfferRow()));
	protected readonly checkBox = find(this.ui, "cb_thlb_yincang", CheckBox);
	private read = (): readonly Offer[] => [];
	private ifNone = "";

	constructor() {
		super();
		this.list.name = "list";
		this.ui.height = director.height;
		UI_Tools.onClick(find(this.ui, "btn_thlb_fanhui", Button), () => this.remove());
		followRecord(this, () => {
			this.list.redraw(this.read());
			this.tellIfNone();
		});
	}

	/** `filter`: the words beside the check box; without them there is none. */
	protected setUp(title: string, filter = ""): void {
		find(this.ui, "lb_title", Text).text = title;
		find(this.ui, "lb_thlb_biaoti", Text).text = filter;
		find(this.ui, "panel_filter", Panel).visible = filter !== "";
		layOut(this.ui);
		this.list.size = this.box.size;
	}

	/** `read`: the offers as they are now; it is asked again when the record has changed. `ifNone`: in an empty list. */
	protected present(read: () => readonly Offer[], ifNone: string): void {
		Object.assign(this, { read, ifNone });
		this.list.present(read());
		this.tellIfNone();
	}

	private tellIfNone(): void {
		this.nothing.text = this.list.entries.length === 0 ? this.ifNone : "";
	}
}
