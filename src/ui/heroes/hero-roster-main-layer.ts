/*
 * Lists the camps of the hero collection in rows of one fixed height, each with its progress as
 * numbers and as a bar. The records are read from `HeroRosterManager` on every entry. A tap on a
 * row stores its camp in the shared `rosterPageArgs` and then shows the page view, which takes the
 * camp from there.
 */
import { CAMP_NAME } from "#cfg/hero-kinds";
import { LAYER_ID } from "#cfg/layer-id";
import {
	bigImage_zhaomu_gongdian_webp,
	bigImage_zhaomu_jiuguan_webp,
	bigImage_zhaomu_junying_webp,
	ui_huamingce2_json,
} from "#cfg/res";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { Bar, find, Picture, pt, Text } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { HeroRosterManager, type RosterCamp } from "#model/heroes/hero-roster-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { showCamp } from "#ui/widgets/hero-stage";
import { ListRow, RowList } from "#ui/widgets/row-list";
import { rosterPageArgs } from "./args";
import { percentOf, RosterFrame } from "./roster-frame";

const ROW_HEIGHT = 246;
const GROUNDS = [bigImage_zhaomu_junying_webp, bigImage_zhaomu_jiuguan_webp, bigImage_zhaomu_gongdian_webp];

/** The camps of the hero collection, and how far the tasks of each are. */
export class HeroRosterMainLayer extends RosterFrame {
	private readonly list = this.area.addChild(new RowList<RosterCamp>(() => new UI_RosterCampCell()));

	constructor() {
		super();
		this.list.name = "camps";
		this.list.size = this.area.size;
		this.list.heightOf = () => ROW_HEIGHT;
		this.list.onRowTap = ({ camp }) => {
			AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
			// Has to be set before the layer is shown: the page view gets no argument and reads
			// the camp when it is entered.
			rosterPageArgs.camp = camp;
			SceneManager.showLayer(LAYER_ID.ROSTERPAGEVIEWLAYER);
		};
		const host = SceneManager.getTopLayer();
		this.onButton("btn_hmc1_jiacheng", () => host.showTopHeroRosterAttributeLayer());
		this.onButton("btn_hmc1_bangzhu", () => host.showTopHelp(HELP_ID.HEROROSTER));
	}

	protected override onEnter(): void {
		// Read on entry rather than in the constructor, and the empty notice is judged from the
		// entries just presented, so the two agree.
		this.list.present(HeroRosterManager.getAllCampRosterList());
		this.show("panel_empty", this.list.entries.length === 0);
	}
}

class UI_RosterCampCell extends ListRow<RosterCamp> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huamingce2_json));

	initData(record: RosterCamp): void {
		const { camp, reachedNum, allNum, isRedDot } = record;
		// Camps count from 1 and the pictures from 0: camp 1 takes the first, camp 3 the third,
		// and camp 4 would begin again with the first.
		find(this.ui, "img_hmc2_ditu", Picture).file = GROUNDS[(camp - 1) % GROUNDS.length] ?? "";
		showCamp(find(this.ui, "img_camp", Picture), camp);
		find(this.ui, "lb_camp", Text).text = makeStr(STRID.NGWJ, textOf(CAMP_NAME[camp]));
		find(this.ui, "lb_hmc2_shuzhi", Text).text = `${reachedNum}/${allNum}`;
		// 3 of 12 gives 25, and a camp with nothing to reach gives 0 instead of a division by
		// zero.
		find(this.ui, "pb_hmc2_wanchng", Bar).percent = percentOf(record);
		UI_Tools.showRedDotAction(this.ui, isRedDot, pt(688, 226));
	}
}
