/*
 * Lists those who want to join the guild and sends the decision on each. `open` draws what is
 * already held and asks for fresh data, and every answer leads back to `draw`. A decision travels
 * from a row through `decide` to the server; `onDecided` reads the reply, tells the owner if the
 * members have changed and asks for the list again.
 */
import { ui_juntuan_zhihuibu_shenheshenqing1_json, ui_juntuan_zhihuibu_shenheshenqing2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { MSG_RESULT_ARMYGROUP as CODE, DECISION } from "#model/guild/kinds";
import { type Applicant, applications } from "#model/guild/members";
import { MSG_ArmyGroup_CheckApplyList } from "#msg/guild";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { onGuildReply } from "#utils/guild-replies";
import { addEmptyNote, showSomebody } from "./faces";
import { askingForApplications } from "./questions";

const ROW_HEIGHT = 164;
const REFUSALS = { [CODE.NO_RIGHT]: STRID.WCQX, [CODE.NO_ROOM]: STRID.LMCYYM, [CODE.GONE]: STRID.LMSQYCH };

/** The screen below, whose members and red dot follow the decisions. */
interface Owner {
	askGuild(): void;
	askApplications(): void;
}

/** The leader accepts or refuses those who have applied; the latest stands first. */
export class TopArmyGroupCheckApply extends PopUpWindow {
	private readonly area = find(this.ui, "slv_jtzhbshsq1_shenqing", Widget);
	private readonly list = listIn(
		this.area,
		ROW_HEIGHT,
		() => new UI_ArmyGroupCheckApplyCell((...decision) => this.decide(...decision)),
	);
	private readonly nobody = addEmptyNote(this.area, STRID.LMZWSQ);
	private owner: Owner | null = null;

	constructor() {
		super(ui_juntuan_zhihuibu_shenheshenqing1_json, []);
		// Bound here and not passed to `super`, since closing must also go through `close`, which
		// has the owner ask anew.
		for (const name of ["btn_jtzhbshsq1_guanbi", "btn_jtzhbshsq1_guanbi2"]) this.onButton(name, () => this.close());
	}

	open(owner: Owner | null): void {
		this.owner = owner;
		this.draw();
		this.ask();
	}

	private draw(): void {
		const { applyList, applyListSize, maxNum } = applications();
		this.write("lb_jtzhbshsq1_renshu", `${applyListSize}/${maxNum}`);
		// `toReversed` gives a copy, so the stored list keeps its order and repeated draws do not
		// flip it.
		this.list.redraw(applyList.toReversed());
		this.nobody.visible = applyListSize === 0;
	}

	private close(): void {
		const { owner } = this;
		this.remove();
		// Without an owner, as in the sample, closing only removes the window.
		owner?.askApplications();
	}

	private decide({ uid, Serverid }: Applicant, type: number): void {
		MSG_ArmyGroup_CheckApplyList.clientInfo = { applyUid: uid, type, applyServerid: Serverid };
		MSG_ArmyGroup_CheckApplyList.send(this.onDecided);
	}

	/**
	 * Must stand above `onDecided`, which reads `this.ask` while it is being initialised.
	 */
	private readonly ask = askingForApplications(this, () => this.draw());

	private readonly onDecided = onGuildReply<"6907">(
		(reply) => {
			MSG_ArmyGroup_CheckApplyList.recv(reply);
			const { type } = MSG_ArmyGroup_CheckApplyList.serverInfo;
			// The type in the reply is more than an echo of the decision: it may also be a result
			// code, here that the applicant already has a guild.
			if (type === CODE.HAVE_GUILD) UI_Tools.showTips(STRID.YJRQTJ);
			if (type === DECISION.ACCEPT) {
				UI_Tools.showTips(STRID.SQTG);
				// Only an acceptance changes the members, so a refusal spares the owner this
				// request.
				this.owner?.askGuild();
			}
			this.ask();
		},
		REFUSALS,
		this.ask,
	);
}

class UI_ArmyGroupCheckApplyCell extends LayoutRow<Applicant> {
	private readonly head = ItemCell.inBox(find(this.ui, "img_jtzhbshsq2_icon", Widget), true);

	constructor(private readonly decide: (applicant: Applicant, type: number) => void) {
		super(ui_juntuan_zhihuibu_shenheshenqing2_json);
	}

	initData(applicant: Applicant): void {
		showSomebody(this.ui, "jtzhbshsq2", this.head, applicant);
		this.write("lb_jtzhbshsq2_mingcheng", applicant.Rolename);
		// VIP level 0 writes an empty text, which also clears what an earlier applicant left in
		// the row.
		this.write("lb_jtzhbshsq2_vip", applicant.viplevel > 0 ? makeStr(STRID.HYN, applicant.viplevel) : "");
		this.write("lb_jtzhbshsq2_dengji", applicant.level);
		this.write("lb_jtzhbshsq2_zhanli", UI_Tools.getNumString(applicant.fighting));
		this.onButton("btn_jtzhbshsq2_tongyi", () => this.decide(applicant, DECISION.ACCEPT));
		this.onButton("btn_jtzhbshsq2_jujue", () => this.decide(applicant, DECISION.REFUSE));
	}
}
