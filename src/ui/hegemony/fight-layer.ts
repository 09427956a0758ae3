/*
 * Runs the page on which a player draws a rival, scouts and challenges him, or follows a match of
 * the finals. `open` asks for the contest, whose state decides whether the heats or the finals are
 * asked for, and each answer leads to a redraw of one of three views. During a fight in the finals
 * the page keeps asking once a minute. Purchases and fights end in a refresh followed by a redraw
 * or a new question.
 */
import { ui_tianzhan_kfz_duizhan_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { find, forever, Node, rotateBy, scaleTo, sequence } from "#kit";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { ACTION, CONTEST_STATE, FINAL_TYPE } from "#model/hegemony/kinds";
import { getItemListByStr } from "#model/items";
import {
	MSG_crossServerHegemony_challengeRival as challenge,
	MSG_crossServerHegemony_detectRival as detect,
	MSG_crossServerHegemony_finalsBattleInfo as finals,
	MSG_crossServerHegemony_battleInfo as heats,
	MSG_RESULT_HEGEMONY,
	MSG_crossServerHegemony_refreshRival as refresh,
} from "#msg/hegemony";
import { afterRefresh } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { HegemonyPage } from "./page";
import { askForContest, contest, heardBy, openReports } from "./replies";
import { canAfford, RivalView } from "./rival-view";

/** Seconds between two looks at a match of the finals that is being fought. */
const POLL = 60;
/**
 * `showView` goes through this list, so a view missing from it would never be hidden.
 */
const VIEWS = ["panel_start", "panel_rival", "panel_end"] as const;

/** Where the heats are fought and the finals followed. It is blank until the server has told which. */
export class CrossServerHegemonyFightLayer extends HegemonyPage {
	private readonly rival = new RivalView(this.ui);
	private readonly start = this.onButton("btn_kfzdz1_kaisai", () => this.drawRival());
	private readonly rays = find(this.ui, "img_rays", Node);
	private readonly ask = askForContest(this, () => this.askForMatch());
	private readonly askHeats = keepAsking(this, () => heats.send(heardBy<"5204">(heats, this.redraw)), { again: 3 });
	/** A match begins with an hour. */
	private readonly askFinals = keepAsking(this, () => finals.send(heardBy<"5214">(finals, () => this.onFinals())), {
		again: 3,
		isHourly: true,
	});
	/**
	 * Its callback is empty because `onFinals` redraws by itself; what is wanted is the newer
	 * contest record.
	 */
	private readonly askStanding = askForContest(this, () => {});
	/**
	 * Whether the previous answer said that a fight was on. It prevents a second timer and lets
	 * `onFinals` notice the end of a fight.
	 */
	private isPolling = false;

	constructor() {
		super(ui_tianzhan_kfz_duizhan_json);
		this.onButton("btn_kfzdz2_zhencha", () => this.ifAffordable(ACTION.SCOUT, () => this.onDetect()));
		this.onButton("btn_kfzdz2_shuaxin", () => this.ifAffordable(ACTION.REFRESH, () => this.drawRival()));
		this.onButton("btn_kfzdz2_tiaozhan", () => this.onChallenge());
		this.onButton("btn_kfzdz3_zhanbao", openReports);
		// All views stay hidden until an answer calls for a draw.
		this.showView(null);
		followRecord(this, this.redraw);
	}

	open(): void {
		this.ask();
	}

	private askForMatch(): void {
		const { state } = contest();
		// The state is compared by order, so everything after the heats counts as finals here.
		// Earlier states ask for nothing.
		if (state === CONTEST_STATE.HEATS) this.askHeats();
		else if (state > CONTEST_STATE.HEATS) this.askFinals();
	}

	/** It goes on behind the other pages, so it must not cover them. */
	private readonly updateSendFinalsBattleInfo = (): void => this.askFinals.quietly();

	private onFinals(): void {
		const isFighting = finals.serverInfo.finaltype === FINAL_TYPE.FIGHTING;
		// A run of answers shows the rule: the first `FIGHTING` starts the timer, a second one
		// leaves it alone, and the next different type stops it. Without the check on `isPolling`
		// each answer would schedule again.
		if (!isFighting) this.unschedule(this.updateSendFinalsBattleInfo);
		else if (!this.isPolling) this.schedule(this.updateSendFinalsBattleInfo, POLL);
		// The reports take the title from the contest record, which dates from before the match.
		if (this.isPolling && !isFighting) this.askStanding.quietly();
		// Set after the tests above, which compare the new answer with the one before.
		this.isPolling = isFighting;
		this.updateInfo();
	}

	// ---- draw

	updateInfo(): void {
		const { state } = contest();
		if (state === CONTEST_STATE.HEATS) this.showHeats();
		else if (state > CONTEST_STATE.HEATS) this.showFinals();
	}

	private showView(view: (typeof VIEWS)[number] | null): void {
		for (const name of VIEWS) this.show(name, name === view);
		// The heats view starts endless actions at every draw. Stopping them first keeps them from
		// piling up, and the scale is reset because a stopped pulse may have left the button
		// anywhere between 1 and 1.1.
		this.start.stopActions();
		this.start.scale = 1;
		this.rays.stopActions();
	}

	private showHeats(): void {
		const { isrefresh, battlecount } = heats.serverInfo;
		this.showView(isrefresh ? "panel_rival" : "panel_start");
		// A rival already drawn is shown whatever `battlecount` says; the count matters just for
		// the start view.
		if (isrefresh) return this.rival.showHeats(heats.serverInfo);
		const mayFight = battlecount > 0;
		this.write("lb_kfzdz1_shuoming", mayFight ? makeStr(STRID.DJKSBS, battlecount) : STRID.JRTZCSYYW);
		UI_Tools.setBtnEnabled(this.start, mayFight);
		this.rays.visible = mayFight;
		if (!mayFight) return;
		// One pulse takes two seconds, up to 1.1 and back to 1.
		this.start.run(forever(sequence(scaleTo(1, 1.1), scaleTo(1, 1))));
		this.rays.run(forever(rotateBy(40, 360)));
	}

	private showFinals(): void {
		const { finaltype, finalrank } = finals.serverInfo;
		// `IN` is the one type with a rival to show. The others share the end panel, where
		// `FIGHTING` shows the waiting part, `OVER` the title with the report button, and the rest
		// a rank.
		this.showView(finaltype === FINAL_TYPE.IN ? "panel_rival" : "panel_end");
		if (finaltype === FINAL_TYPE.IN) return this.rival.showFinals(finals.serverInfo, finalrank);
		const hasTitle = finaltype === FINAL_TYPE.OVER;
		this.show("panel_waiting", finaltype === FINAL_TYPE.FIGHTING);
		this.show("pl_kfzdz3_zhanbao", finaltype !== FINAL_TYPE.FIGHTING);
		this.show("btn_kfzdz3_zhanbao", hasTitle);
		this.write("lb_kfzdz3_shuoming2", hasTitle ? STRID.WZZZZZMC : STRID.QXZZZZMC);
		// `finalrank` is read in two ways: as a key to a title once the finals are over, otherwise
		// as a plain number, with 0 replaced by the words of `STRID.WSB`.
		this.write(
			"alb_kfzdz3_mingci1",
			hasTitle ? CrossServerHegemonyManager.getFinalsTitle(finalrank) : finalrank || STRID.WSB,
		);
	}

	// ---- taps

	private ifAffordable(action: number, buy: () => void): void {
		if (canAfford(action)) buy();
		else UI_Tools.showTips(STRID.YBAOBT);
	}

	private readonly afterPaying = (): void => afterRefresh([], this.redraw);

	private drawRival(): void {
		// The start button and the refresh button both end here, but just the refresh button
		// passes through `ifAffordable` first.
		refresh.send(heardBy<"5205">(refresh, this.afterPaying));
	}

	private onDetect(): void {
		detect.send(heardBy<"5206">(detect, this.afterPaying, { [MSG_RESULT_HEGEMONY.NOT_FIGHTING_TIME]: STRID.BKZCDS }));
	}

	private onChallenge(): void {
		// With a report, the item types of the reward are handed to `beginFight` to be refreshed.
		// Without one, everything is refreshed and the contest is asked for again, which leads
		// back to `askForMatch`.
		const fought = ({ battleOrderTower, battlereward }: typeof challenge.serverInfo): void => {
			// Without a report, a replay would show the fight before this one.
			if (battleOrderTower) beginFight({ refresh: getItemListByStr(battlereward).map(({ type }) => type) });
			else afterRefresh(String(ROLE_FLAG.ALL), this.ask);
		};
		challenge.send(heardBy<"5207">(challenge, fought));
	}
}
