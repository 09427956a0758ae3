/*
 * Draws one guild member as a list row and offers just the buttons that the player's rights over
 * that member allow. The constructor sets up the impeachment hint and hides its button; `initData`
 * then fills in a mate, marks the position badge and binds the other buttons to that mate. A press
 * goes out through `act` with the right, the mate and the middle of the button, so the row's owner
 * decides what happens.
 */
import { ui_juntuan_zhihuibu3_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, type Point, Widget } from "#kit";
import { POSITION } from "#model/guild/kinds";
import { type Mate, ownPosition, type Right, rightsOver } from "#model/guild/members";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { Parts } from "#utils/parts";
import { showSomebody } from "./faces";

const BUTTONS: [Right, string][] = [
	["view", "btn_jtzhb3_chakan"],
	["manage", "btn_jtzhb3_gongneng"],
	["leave", "btn_jtzhb3_tuichu"],
	["kick", "btn_jtzhb3_tichu1"],
];
/** The leader's, the vice leader's, a member's. */
const BADGES = [1, 2, 3];
/**
 * Whatever is neither member nor leader gets badge 2, so a position unknown here shows the vice
 * leader's badge.
 */
const badgeOf = (position: number): number => (position === POSITION.MEMBER ? 3 : position === POSITION.LEADER ? 1 : 2);

/** One member, with the buttons that the player's own position allows. */
export class UI_ArmyGroupRoleCell extends LayoutRow<Mate> {
	static readonly HEIGHT = 168;

	private readonly head = ItemCell.inBox(find(this.ui, "img_jtzhb3_icon", Widget), true);

	/** `at`: the middle of the button in the window. */
	constructor(private readonly act: (right: Right, mate: Mate, at: Point) => void) {
		super(ui_juntuan_zhihuibu3_json);
		// A leader is impeached from the hall.
		this.onButton("btn_jtzhb3_tanhe", () => UI_Tools.showTips(STRID.LMZLXQ)).visible = false;
	}

	initData(mate: Mate): void {
		showSomebody(this.ui, "jtzhb3", this.head, mate);
		this.head.setVip(mate.vipLevel > 0);
		this.write("lb_jtzhb3_mingcheng", mate.roleName);
		this.write("lb_jtzhb3_dengji", mate.Level);
		this.write("lb_jtzhb3_zhandouli", UI_Tools.getNumString(mate.Fighting));
		this.write("lb_jtzhb3_leijigongxian", UI_Tools.getNumString(mate.Contribution));
		this.write("lb_jtzhb3_kantangongxian", UI_Tools.getNumString(mate.curContribution));
		for (const badge of BADGES)
			find(this.ui, `img_jtzhb3_zhiwei${badge}`, Widget).visible = badge === badgeOf(mate.Postion);
		const rights = rightsOver(mate, ownPosition());
		// Bound on each call, because the handler holds this mate and this right. It reads
		// `button` when pressed, by which time the constant is set.
		for (const [right, name] of BUTTONS) {
			const button = this.onButton(name, () => this.act(right, mate, Parts.middleOf(button)));
			button.visible = rights.includes(right);
		}
	}
}
