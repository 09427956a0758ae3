/*
 * Drives the sign-up screen of the guild war from one server reply. Entering the screen sends the
 * question, and the reply is kept in `terms`, fills the labels and starts a tick of one second.
 * Each tick passes `terms` to the sign-up clock, which yields the time line and whether sign-up is
 * open; the button follows from that and from the free places. When the clock yields nothing, the
 * terms are dropped and the question is sent again. Callbacks that may come late check `running`
 * before they touch the screen.
 */
import type { response6932 } from "#cfg/messages.gen";
import { ui_juntuan_juntuanzhan_baoming2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Picture, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { POSITION } from "#model/guild/kinds";
import { SIGN_UP } from "#model/guild-war/kinds";
import { type SignUpTimes, tickSignUp } from "#model/guild-war/sign-up-clock";
import {
	MSG_ArmyGroup_enter_Register_layer,
	MSG_Can_ArmyGroup_Fight_Register,
	MSG_Get_ArmyGroup_Fight_Battle_Info_Simple,
} from "#msg/guild-war";
import { NET } from "#net/net";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID, helpText } from "#ui/help/args";
import { onGuildReply } from "#utils/guild-replies";
import { keepAsking } from "#utils/keep-asking";

/**
 * The tip for each refusal code of a sign-up, handed to `onGuildReply` in `onSignUp`.
 */
const REFUSALS = {
	[SIGN_UP.Fail]: STRID.BMSB,
	[SIGN_UP.ArmyLevelNotEnough]: STRID.LMPMDJ,
	[SIGN_UP.FightNotEnough]: STRID.ZLWDYQ,
	[SIGN_UP.Enough]: STRID.RSYM,
};
/**
 * Spread beneath the reply, so a time that the reply leaves out counts as 0 and the clock has
 * numbers to work with.
 */
const NO_TIMES = { currentTime: 0, signUpBeginTime: 0, signUpEndTime: 0, signUpNeedDayCount: 0 };

/**
 * Looked up at each call, so a callback that runs late gets the top layer of that moment.
 */
const host = () => SceneManager.getTopLayer();

/** Where a member signs up for the war, under his guild's banner. */
export class ArmyGroupFight extends FullScreen {
	static readonly state = SIGN_UP;

	private readonly signUp = this.onButton("btn_jtjtzbm2_baoming", () => this.onSignUp());
	/** null while the server is to tell them. */
	private terms: (response6932 & SignUpTimes) | null = null;
	/**
	 * The limit as text, the way the label shows it. It is also what the leader's limit window
	 * opens with, and that window's callback replaces it.
	 */
	private limit = "";

	constructor() {
		super(ui_juntuan_juntuanzhan_baoming2_json);
		const { guid, roleGuid } = DataManager.roleBaseInfo;
		const banner = find(this.ui, "panel_banner", Widget).addChild(UI_Tools.createNewUIAnimation("juntuan_qizhi"));
		// A player without guild data, or a guild without an image, gets emblem 1.
		banner.bone("emblem").replace(new Picture(UI_Tools.getArmyIconByType(guid?.imageId ?? 1)));
		banner.play(0);
		this.hideChatButton();
		this.write("lb_jtjtzbm2_mingcheng", guid?.guidName ?? "");
		this.write("lb_jtjtzbm2_dengji", guid?.Level ?? "");
		this.write("lb_jtjtzbm2_shuoming", helpText(HELP_ID.JTZSM));
		this.onButton("btn_jtjtzbm1_fanhui", () => SceneManager.showLastLayer());
		this.onButton("btn_jtjtzbm2_jiangli", () => host().showArmyGroupFightPrizeLayer());
		this.onButton("btn_jtjtzbm2_zhanbao", () => this.askReports());
		// Visible to the guild's leader alone. The window can report a new limit after this screen
		// has stopped running, hence the check in the callback.
		this.onButton("btn_jtjtzbm2_xianzhi", () =>
			host().showTopArmyGroupFightRegisterLimit(this.limit, (limit) => this.running && this.showLimit(limit)),
		).visible = roleGuid?.position === POSITION.LEADER;
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		// Stays off until a reply has brought the terms; from then on `everySecond` alone decides.
		UI_Tools.setBtnEnabled(this.signUp, false);
		this.ask();
	}

	// ---- draw

	private showLimit(limit: string): void {
		this.limit = limit;
		this.write("lb_jtjtzbm2_paiming", limit).keepsToOneLine = true;
	}

	private readonly everySecond = (): void => {
		// The tick goes on after the terms are dropped, so it has to pass idly until the next
		// reply.
		if (!this.terms) return;
		const { signUpCount = 0, signUpMax = 0 } = this.terms;
		const now = tickSignUp(this.terms);
		// Needs both an open period and a free place: 12 of 50 enables the button, 50 of 50 does
		// not. Missing counts give 0 < 0, which keeps it off.
		UI_Tools.setBtnEnabled(this.signUp, Boolean(now?.isOpen) && signUpCount < signUpMax);
		if (now) return void this.write("lb_jtjtzbm2_shijian", now.line);
		// Dropping the terms first makes the following ticks return at the guard. Otherwise each
		// of them would schedule one more question.
		this.terms = null;
		this.scheduleOnce(this.ask.quietly, 1);
	};

	// ---- taps and replies

	private readonly ask = keepAsking(this, () =>
		MSG_ArmyGroup_enter_Register_layer.send(
			onGuildReply<"6932">((reply) => {
				const { battleFightLimit = 0, gbZongPaiMing = 0, gbJiFen = 0, signUpCount = 0, signUpMax = 0 } = reply;
				this.terms = { ...NO_TIMES, ...reply };
				this.showLimit(String(battleFightLimit));
				this.write("lb_jtjtzbm2_zongpaiming", gbZongPaiMing);
				this.write("lb_jtjtzbm2_jifen", gbJiFen);
				this.write("lb_jtjtzbm2_renshu", `${signUpCount}/${signUpMax}`);
				// Replies come repeatedly, so the old tick is removed before a new one starts. The
				// direct call then draws the time at once, not a second later.
				this.unschedule(this.everySecond);
				this.schedule(this.everySecond, 1);
				this.everySecond();
			}),
		),
	);

	/**
	 * Success leads on to lending out heroes. A refusal may mean that the screen is out of date.
	 */
	private onSignUp(): void {
		const rentOut = (): void => void (this.running && host().showArmyGroupFightRentOut());
		const refused = (code: number): void => {
			// With these two codes the server disagrees with the limit or the head count on
			// display, so both are fetched anew.
			if (this.running && (code === SIGN_UP.FightNotEnough || code === SIGN_UP.Enough)) this.ask();
		};
		NET.asQuestion(() => MSG_Can_ArmyGroup_Fight_Register.send(onGuildReply(rentOut, REFUSALS, refused)));
	}

	private askReports(): void {
		const heard = onGuildReply<"6941">((reply) => {
			if (!this.running) return;
			// Without any day of war there is a tip in place of an empty window.
			if ((reply.daysCount ?? 0) > 0) host().showTopArmyGroupFightReport(reply);
			else UI_Tools.showTips(STRID.SWZB);
		});
		NET.asQuestion(() => MSG_Get_ArmyGroup_Fight_Battle_Info_Simple.send(heard));
	}
}
