/*
 * Runs the world boss screen from one state, the last reply to the boss info request. It is asked
 * for on entering and every ten seconds after; take() stores it and checkStatus() draws it, as a
 * standing boss with life, buffs and rewards or as the wait for the next. Between replies a
 * one-second tick lowers the times inside the stored reply, redraws their labels and decides
 * whether the challenge button works. A countdown that reaches zero asks the server at once.
 * Buying a buff and challenging send requests of their own and leave the stored reply alone.
 */
import type { BossInfo, response1501 } from "#cfg/messages.gen";
import { ui_shijieboss_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { type ConfigRow, entries } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, find, Panel, Text } from "#kit";
import { getItemListByStr } from "#model/items";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { BossBattleManager, BUFF_PRICE } from "#model/world-boss/boss-battle-manager";
import { MSG_boss_buff, MSG_boss_fight, MSG_boss_info, MSG_RESULT_BOSS } from "#msg/world-boss";
import { NET } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { RewardCells } from "#ui/widgets/reward-cells";
import { keepAsking } from "#utils/keep-asking";
import { onReply, orElse } from "#utils/replies";
import { BossFigure } from "./boss-figure";
import { BossBuffItem } from "./buffs";

const { ERROR, DIAMONDNOTENOUGH, HAVEKILLED, LEVELLIMIT, LENGTHTIMES } = MSG_RESULT_BOSS;
/**
 * One table for each request, because the same code reads differently in each: ERROR has its own
 * text for the state, the purchase and the fight.
 */
const REFUSALS = {
	info: { [ERROR]: STRID.SJYC, [LEVELLIMIT]: STRID.DJBZ },
	buff: { [ERROR]: STRID.GMZYZT, [DIAMONDNOTENOUGH]: STRID.YBAOBT },
	fight: { [ERROR]: STRID.TZSB, [HAVEKILLED]: STRID.YXYBJS, [LENGTHTIMES]: STRID.TZCSYY },
};

const POLL_SECONDS = 10;
/**
 * Milliseconds, the unit in which the times of a reply are counted down. The scheduler takes
 * seconds, hence the division by 1000 where the tick is started.
 */
const TICK = 1000;
/** From this percentage down the life is not told in numbers. */
const NEAR_THE_END = 10;
const [KILL_REWARDS, BUFFS] = [3, 6];

const { convertTime } = ZhaoXianManager;
const refreshRole = (): void => NET.quietly(() => afterRefresh(String(ROLE_FLAG.ROLE)));

/** The boss whom all players wear down together, or the wait for the next one. */
export class BossBattleMainLayer extends PlaceScreen {
	private readonly ask = keepAsking(this, () =>
		MSG_boss_info.send(onReply((reply) => this.take(reply), REFUSALS.info)),
	);
	/**
	 * The field initialisers from here on look things up in `this.ui`, which works because they
	 * run only after super() has returned.
	 */
	private readonly goneFigure = new BossFigure(this.panel("panel_gone"), true);
	private readonly liveFigure = new BossFigure(this.panel("panel_boss"), false);
	private readonly killRewardsArr = new RewardCells(this.ui, KILL_REWARDS);
	private readonly buffArr = Array.from(
		{ length: BUFFS },
		(_, i) => new BossBuffItem(this.panel(`img_sjb2b3_icon2_${i + 1}`)),
	);
	private readonly buy = this.onButton("btn_sjb2b3_goumai", () => this.onBuyBuff());
	private readonly challenge = this.onButton("btn_sjb2b3_tiaozhan", () => this.onChallenge());
	/** The last reply. Its times are counted down in place, until the next one puts the server's back. */
	private msgInfo: response1501 | null = null;
	/** The countdown of this reply has run out, and the server was asked what follows. */
	private hasRunOut = false;

	constructor() {
		super({
			layout: ui_shijieboss_json,
			title: STRID.SHIJIEBOSS,
			topInfo: UI_TopInfoPanel.TYPE.Rank,
			helpId: HELP_ID.BOSSBATTLE,
		});
		this.onButton("btn_sjboss1_paihang", () => SceneManager.getTopLayer().showBossBattleRankListLayer());
		this.write("lb_sjb2b3_goumai", BUFF_PRICE);
		// Only a tick knows whether the cool-down is over.
		UI_Tools.setBtnEnabled(this.challenge, false);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
		refreshRole();
		// The first request of a visit is an ordinary one; the repeated ones go through `quietly`.
		this.schedule(() => this.ask.quietly(), POLL_SECONDS);
	}

	private panel(name: string): Panel {
		return find(this.ui, name, Panel);
	}

	// ---- the state

	protected take(reply: response1501): void {
		const former = this.msgInfo;
		this.msgInfo = reply;
		// A new reply brings a new countdown, which may again ask once when it runs out.
		this.hasRunOut = false;
		// Only the first reply starts the tick, so that there is one tick however many replies
		// follow. Later replies are compared by whether they hold a boss at all: going from none
		// to one, or back, is a change of phase.
		if (!former) this.schedule(() => this.onSecond(), TICK / 1000);
		else if (!former.bossinfo !== !reply.bossinfo) this.turnPhase();
		this.checkStatus(reply);
	}

	/** The buttons that lead here follow the record. */
	private turnPhase(): void {
		// Stays disabled through the whole wait, since only the tick of a standing boss enables
		// it. When a boss appears, the next tick decides by his fights and cool-down.
		UI_Tools.setBtnEnabled(this.challenge, false);
		refreshRole();
	}

	private checkStatus({ totaldamage, maxdamage, rank, bosslevel = 0, killername = "", bossinfo }: response1501): void {
		for (const [i, figure] of [totaldamage, maxdamage, rank].entries())
			this.write(`lb_sjboss1_shujue${i + 1}`, UI_Tools.getNumString(figure ?? 0));
		this.panel("pl_sjboss2_boss1").visible = !bossinfo;
		this.panel("pl_sjboss2_boss2").visible = this.panel("pl_sjboss2_boss3").visible = Boolean(bossinfo);
		// Without a boss there are two cases: no killer's name shows the first text, a name shows
		// the second along with the mark beside it. While a boss stands, both are hidden.
		this.panel("pl_sjb2b1_shuoming1").visible = !bossinfo && !killername;
		this.panel("pl_sjb2b1_shuoming2").visible = this.panel("img_sjb2b1_yijipo").visible =
			!bossinfo && killername !== "";
		this.write("lb_sjb2b1sm2_mingcheng", killername);

		// A level without a row leaves the name, the figure and the battle panel as they were; the
		// numbers and the visible panels above are already up to date.
		const row = BossBattleManager.getBossInfoByLevel(bosslevel);
		if (!row) return;
		this.write(bossinfo ? "lb_sjb2b2_mingcheng" : "lb_sjb2b1_mingcheng", makeStr(STRID.NJKN, bosslevel, row.name));
		(bossinfo ? this.liveFigure : this.goneFigure).show(row.image);
		if (bossinfo) this.showBattle(bossinfo, row);
	}

	private showBattle(bossinfo: BossInfo, row: ConfigRow<"bossbattle_value">): void {
		const { nowhp = 0, totalhp = 0, refreshbuff, battlecount = 0, buffstr } = bossinfo;
		// 30 left of 400 gives 7.5, so the bar stands at 7.5 and the numbers are hidden, as they
		// are at exactly 10. A total of zero counts as 0 percent instead of dividing by zero.
		const percent = totalhp > 0 ? (nowhp * 100) / totalhp : 0;
		const life = `${UI_Tools.getNumString(nowhp)}/${UI_Tools.getNumString(totalhp)}`;
		find(this.ui, "pb_sjb2b2_xuetiao", Bar).percent = percent;
		this.write("lb_sjb2b2_xuezhi", life).visible = percent > NEAR_THE_END;
		// Closed while `refreshbuff` is set, and also when no fights are left.
		UI_Tools.setBtnEnabled(this.buy, !refreshbuff && battlecount > 0);
		this.showRest(bossinfo);
		this.killRewardsArr.show(getItemListByStr(row.reward));
		this.updateBuffInfo(buffstr);
	}

	private updateBuffInfo(buffInfo = ""): void {
		const buffs = BossBattleManager.getBossBuffList();
		this.buffArr.forEach((cell, i) => {
			// Boxes beyond the end of the buff list are hidden. The others are grey unless the
			// player's own buff string names their id.
			const id = buffs[i]?.id;
			cell.box.visible = id !== undefined;
			if (id !== undefined) cell.initData(id, !entries(buffInfo).includes(id));
		});
	}

	// ---- the countdowns

	private onSecond(): void {
		const { msgInfo } = this;
		if (msgInfo?.bossinfo) {
			// The lowered time is written back into the stored reply, so the next tick goes on
			// from there.
			msgInfo.bossinfo.lefetime = this.countDown(msgInfo.bossinfo.lefetime, "lb_sjb2b3_shiji");
			this.updateBattleTime(msgInfo.bossinfo);
		} else if (msgInfo)
			msgInfo.nextbosstime = this.countDown(msgInfo.nextbosstime, "lb_sjb2b1sm1_shijian", "lb_sjb2b1sm2_shijian");
	}

	/** Shows what is left of a phase, and gives what the next tick finds. */
	private countDown(left = 0, ...labels: string[]): number {
		for (const label of labels) this.write(label, convertTime(left));
		// With 1000 left nothing is asked; the next tick finds 0 and asks; the one after finds
		// -1000, but `hasRunOut` is set by then and keeps it from asking every second. A missing
		// time counts as 0 and so asks on the first tick.
		if (left <= 0 && !this.hasRunOut) this.ask.quietly();
		this.hasRunOut = left <= 0;
		return left - TICK;
	}

	private updateBattleTime(bossinfo: BossInfo): void {
		const { battlecount = 0, battlecd = 0 } = bossinfo;
		// Label and button are both set from the same cool-down before it is lowered, so they
		// agree within a tick.
		this.showRest(bossinfo);
		UI_Tools.setBtnEnabled(this.challenge, battlecount > 0 && battlecd <= 0);
		bossinfo.battlecd = battlecd - TICK;
	}

	/** On the challenge button: the time until the next fight, or how many are left. */
	private showRest({ battlecount = 0, battlecd = 0 }: BossInfo): void {
		// A cool-down counts only while fights are left. With none left the button tells the
		// remaining number, 0, instead of a time.
		const isResting = battlecount > 0 && battlecd > 0;
		find(this.ui, "cap_rest", Text).visible = isResting;
		this.write("lb_sjb2b3_tiaozhan", isResting ? convertTime(battlecd) : makeStr(STRID.TZSY, battlecount));
	}

	// ---- taps

	private onBuyBuff(): void {
		const offerAgain = (): void => this.whileHere(() => UI_Tools.setBtnEnabled(this.buy, true));
		const bought = onReply<"1507">(({ buffstr }) => {
			// The reply can come after the player has left, and then nothing is drawn. The role is
			// refreshed in either case.
			this.whileHere(() => this.updateBuffInfo(buffstr));
			refreshRole();
		}, REFUSALS.buff);
		// Disabled before the request goes out, so that a second tap cannot buy twice while the
		// answer is pending. `offerAgain` enables it again; after a purchase the next boss info
		// decides.
		UI_Tools.setBtnEnabled(this.buy, false);
		MSG_boss_buff.send(...orElse(bought, offerAgain));
	}

	private onChallenge(): void {
		const fought = onReply<"1502">((reply) => {
			MSG_boss_fight.recv(reply);
			beginFight();
			refreshRole();
		}, REFUSALS.fight);
		MSG_boss_fight.send(fought);
	}

	private whileHere(act: () => void): void {
		if (this.running) act();
	}
}
