/*
 * Shows the guild's own page in the command centre and opens the way to its officers' tasks. The
 * constructor binds the buttons once, two of them to callbacks from the owner; `draw` can then run
 * again and again to fit the panel, fill in the guild's data and show only what the player's
 * position permits. The page needs its height before `draw`.
 */
import { ui_juntuan_zhihuibu2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, layOut, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage, ArmyGroupType } from "#model/guild/army-group-manage";
import { NOTICE_TAG, POSITION } from "#model/guild/kinds";
import { isOfficer, ownPosition } from "#model/guild/members";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showEmblem } from "#ui/widgets/guild-emblem";
import { Parts } from "#utils/parts";
import { showExp } from "./faces";

const NOTICE_LABELS = [
	["lb_gonggao_change", NOTICE_TAG.GONGGAO],
	["lb_xuanyan_change", NOTICE_TAG.XUANYAN],
] as const;
const EDGE = 12;
const HIGHEST = 720;
const DOT = pt(230, 60);

/** The command centre's first tab: the guild in figures, its two notices, and what its officers may do. */
export class InfoPage extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_zhihuibu2_json));

	constructor(review: () => void, dissolve: () => void) {
		super();
		Parts.onButton(this.ui, "btn_jtzhb2_shenhesq", review);
		Parts.onButton(this.ui, "btn_jtzhb2_jiesan", dissolve);
		for (const [name, tag] of NOTICE_LABELS)
			UI_Tools.onClick(find(this.ui, name, Text), () => SceneManager.getTopLayer().showChangeNoticeLayer(tag));
	}

	draw(): void {
		const { guid } = DataManager.roleBaseInfo;
		// The panel's top stays level with the page's. A page 1000 high gives a panel of 720 at y
		// 280; one 600 high gives 588 at y 12.
		this.ui.height = Math.min(this.height - EDGE, HIGHEST);
		layOut(this.ui);
		this.ui.y = this.height - this.ui.height;
		// Without a guild the panel is still fitted, but its texts and buttons keep their former
		// state.
		if (!guid) return;
		showEmblem(this.ui, "img_jtzhb2_icon", guid.imageId);
		showExp(this.ui, "jtzhb2_jingyan", guid);
		// The keys are the ends of widget names, so `dengji` goes to `lb_jtzhb2_dengji`; renaming
		// one breaks the lookup.
		const facts = {
			juntuanming: guid.guidName,
			dengji: guid.Level,
			mingcheng: guid.guidHead,
			chengyuanshu: `${guid.Members}/${guid.maxNum}`,
			gonggao: guid.internalNotice || STRID.LMZWGG,
			xuanyan: guid.Notice || STRID.WGG,
		};
		for (const [name, words] of Object.entries(facts)) Parts.write(this.ui, `lb_jtzhb2_${name}`, words);

		const review = find(this.ui, "btn_jtzhb2_shenhesq", Widget);
		review.visible = isOfficer();
		for (const [name] of NOTICE_LABELS) find(this.ui, name, Widget).visible = isOfficer();
		find(this.ui, "btn_jtzhb2_jiesan", Widget).visible = ownPosition() === POSITION.LEADER;
		UI_Tools.showRedDotAction(review, ArmyGroupManage.isMainShowRedDot(ArmyGroupType.ARMYGROUPTYPE_ZHIHUIBU), DOT);
	}
}
