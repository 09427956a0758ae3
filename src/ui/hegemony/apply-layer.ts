/*
 * Shows whether the contest can be joined and sends the player's application. Entering the page
 * draws at once from the contest record at hand, and an answer from the server draws again, both
 * through `updateStatus`. The apply button sends the message, whose reply leads to the same
 * method, so the words, the button and the power line come from one place.
 */
import { ui_tianzhan_kfz_baoming_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, layOut, Panel } from "#kit";
import { CONTEST_STATE } from "#model/hegemony/kinds";
import { MSG_crossServerHegemony_apply } from "#msg/hegemony";
import { TAB_BAR } from "#ui/framework/place-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { helpText } from "#ui/help/args";
import { Parts } from "#utils/parts";
import { askForContest, contest, heardBy } from "./replies";
import { roomBelowHead, TourneyGround } from "./tourney-ground";

/** A row of `HelpDescription`. */
const RULES = 26;
/** The player's figure stands this far below the middle of the free ground. */
const HALF_A_FIGURE = 130;

/** Signing up; also where a player lands who cannot take part now. */
export class CrossServerHegemonyApplyLayer extends TourneyGround {
	static readonly needApplyNum = 256;

	private readonly notice = this.addChild(UI_Tools.getUI(ui_tianzhan_kfz_baoming_json));
	private readonly ask = askForContest(this, () => this.updateStatus());

	constructor() {
		super();
		this.notice.size = roomBelowHead();
		this.notice.y = TAB_BAR;
		layOut(this.notice);
		find(this.notice, "panel_stand", Panel).addChild(UI_Tools.getMainRoleAni(true)).y = -HALF_A_FIGURE;
		Parts.write(this.notice, "lb_kfzbm_guize", helpText(RULES));
		Parts.onButton(this.notice, "btn_kfzbm_baoming", () => this.onApply());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask.whenCaughtUp();
		this.updateStatus();
	}

	private updateStatus(): void {
		const { state, issignup, joinnum, joinfight } = contest();
		const say = (words: string): void => void Parts.write(this.notice, "lb_kfzbm_shuoming", words);
		const isOpen = state === CONTEST_STATE.SIGN_UP;
		// A sign-up flag does not count while no contest runs. With `issignup` set and the state
		// `NOT_RUNNING`, `hasJoined` is false, so the sign-up panel is hidden and the player is
		// told that state's words.
		const hasJoined = Boolean(issignup) && state !== CONTEST_STATE.NOT_RUNNING;
		// The threshold itself is enough: 255 entrants give false, 256 give true.
		const isEnough = int(joinnum) >= CrossServerHegemonyApplyLayer.needApplyNum;
		if (isOpen) say(makeStr(STRID.DQNRBM, joinnum || 0) + (isEnough ? STRID.YMZKSTJ : STRID.WMZKSTJ));
		else if (!hasJoined) say(state === CONTEST_STATE.NOT_RUNNING ? STRID.BQKFWFKQ : STRID.BQKFWBM);

		// A player who missed the sign-up sees no button, because neither condition holds for him.
		// One who has joined keeps the panel after sign-up ends, with the button disabled.
		find(this.notice, "pl_kfzbm_baoming", Panel).visible = isOpen || hasJoined;
		UI_Tools.setBtnEnabled(
			Parts.caption(this.notice, "btn_kfzbm_baoming", hasJoined ? STRID.YBM : STRID.BM),
			!hasJoined,
		);
		const power = hasJoined ? makeStr(STRID.BMZRZL, UI_Tools.getNumString(joinfight)) : STRID.DQWBM;
		Parts.write(this.notice, "lb_kfzbm_zhanli", power);
	}

	private onApply(): void {
		const message = MSG_crossServerHegemony_apply;
		// The reply may arrive after the page has been removed, so `alive` is checked before its
		// nodes are written to.
		message.send(heardBy<"5202">(message, () => this.alive && this.updateStatus()));
	}
}
