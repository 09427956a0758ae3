/*
 * Draws one guild of the list, with either a button to apply or a sign that says why there is
 * none. A press hands the guild to `onApply`; the row itself sends nothing.
 */
import type { jhGuidInfo } from "#cfg/messages.gen";
import { ui_juntuan_juntuanliebiao2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { APPLY_INFO } from "#model/guild/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showEmblem } from "#ui/widgets/guild-emblem";
import { LayoutRow } from "#ui/widgets/layout-row";

/** One guild of the list. */
export class UI_GroupCell extends LayoutRow<jhGuidInfo> {
	static readonly HEIGHT = 164;

	constructor(private readonly onApply: (guild: jhGuidInfo) => void) {
		super(ui_juntuan_juntuanliebiao2_json);
	}

	initData(guild: jhGuidInfo): void {
		// Fields missing from the message count as empty or 0. With both counts missing, 0 >= 0
		// makes the guild full.
		const { imageId, Level = 0, guidName = "", guidHead = "", guidMembers = 0, maxNum = 0, applyInfo = 0 } = guild;
		showEmblem(this.ui, "img_jtjtlb2_icon", imageId);
		this.write("lb_jtjtlb2_dengji", Level);
		this.write("lb_jtjtlb2_mingcheng", guidName);
		this.write("lb_jtjtlb2_juntuanzhang", guidHead);
		this.write("lb_jtjtlb2_chengyuanshu", `${guidMembers}/${maxNum}`);
		this.write("lb_jtjtlb2_neirong", guild.Notice || STRID.WGG);

		const [isFull, isOpen] = [guidMembers >= maxNum, applyInfo === APPLY_INFO.OPEN];
		const apply = this.onButton("btn_jtjtlb2_shenqing", () => this.onApply(guild));
		UI_Tools.setBtnEnabled(apply, isOpen);
		// Button and sign exclude each other. At 30/30 the sign says full. At 12/30 an `OPEN`
		// guild has a live button, an `APPLIED` one a disabled button, and any other state the
		// sign `SQYM`.
		apply.visible = !isFull && (isOpen || applyInfo === APPLY_INFO.APPLIED);
		this.write("lb_jtjtlb2_shenqing", isOpen ? STRID.SQ : STRID.YSHENQ);
		find(this.ui, "img_jtjtlb2_yimanyuan", Widget).visible = !apply.visible;
		this.write("lb_jtjtlb2_yimanyuan", isFull ? STRID.YMY : STRID.SQYM);
	}
}
