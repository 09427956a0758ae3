/*
 * Runs the dig for chests, following the player's record through three stages: an empty pit, a
 * closed chest, an opened chest with its rewards. A tap checks the tries left, the price or the
 * VIP level, then starts an action that hides the offers, moves the pit and sends a message. An
 * accepted action ends with a redraw once its reply and its minimum time have both come, whichever
 * is later. A refusal redraws sooner, and that also cancels the waiting action.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_shenmibaoxiang_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { fadeOut, find, forever, layOut, listen, Panel, pt, scaleTo, sequence, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { BOX_ID, chestOf, Digs, STATUS_ID, type Status } from "#model/digging/digs";
import { getItemListByStr, type Thing } from "#model/items";
import { highestVip } from "#model/vip-limit-manager";
import {
	MSG_mysticalTreasures_excavate,
	MSG_mysticalTreasures_info,
	MSG_mysticalTreasures_open,
	MSG_mysticalTreasures_rewards,
	MSG_RESULT_MYSTICALTREASURES,
} from "#msg/digging";
import type { MsgId, ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { RANK_REWARD_TAKEN } from "./news";
import { isCovered, showOffers } from "./offers";
import { Pit } from "./pit";

/** Seconds that digging and opening take at least, and that the empty chest stays. */
const DELAY_TIME = 1;
const OPENING_TIME = 0.2;
const COLLECTING_TIME = 0.3;
/** What the top bar, the title and the week's line take. */
const HEAD = 228;
/** The pit's height in the lowest window, and its share of what a taller one has more. */
const PIT = { lowest: 380, window: 960, share: 0.45 };

const { OK, ERROR, NOTREWARDS, DIAMONDNOTENOUGH, NOTIMES, NOPRESTIGE, VIPLIMIT } = MSG_RESULT_MYSTICALTREASURES;
/**
 * The tips that digging, opening and collecting share; onAction adds the one for ERROR, which
 * differs by action.
 */
const REFUSALS = {
	[NOTREWARDS]: STRID.BXJLWL,
	[DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[NOTIMES]: STRID.CSBZ,
	[NOPRESTIGE]: STRID.SWBZT,
	[VIPLIMIT]: STRID.HYDJBT,
};

const FOUND: Record<number, string> = {
	[BOX_ID.COPPER]: STRID.GXNFXT,
	[BOX_ID.SILVER]: STRID.GXNFXY,
	[BOX_ID.GOLD]: STRID.GXNFXJ,
};

const player = () => DataManager.roleBaseInfo;
const refreshRole = (then?: () => void): void => afterRefresh(String(ROLE_FLAG.ROLE), then);

/** Says whether the player has a price; if not, he is told. */
function affords(price: Thing, ingotTip: string, prestigeTip: string): boolean {
	if (isCovered(price)) return true;
	UI_Tools.showTips(price.type === ITEM_TYPE.YUANBAO ? ingotTip : prestigeTip);
	return false;
}

/** The digging ground: dig for a chest, open it or dig again, collect what was in it. */
export class MysticalTreasuresMainLayer extends FullScreen {
	static readonly STATUS_ID = STATUS_ID;

	private readonly host = SceneManager.getTopLayer();
	private readonly pit: Pit;
	private readonly score = find(this.ui, "lb_smbx1_shujue2", Text);
	private readonly gain = find(this.ui, "lb_smbx1_shujue2jc", Text);
	private readonly ask = keepAsking(this, () => MSG_mysticalTreasures_info.send(this.onInfo));
	/** An action is under way. It ends when its reply has come and its time has passed. */
	private gate: { isMsgOK: boolean; isTimeOK: boolean } | null = null;
	/**
	 * The stage drawn last, kept so that updateStatusInfo can notice the step from a closed chest
	 * to its rewards.
	 */
	private status: Status | null = null;

	constructor() {
		super(ui_shenmibaoxiang_json);
		const ground = find(this.ui, "panel_ground", Panel);
		// A window 1160 high puts the ground at 380 + 200 * 0.45 = 470, which leaves the pit 1160
		// - 228 - 470 = 462 of headroom. At 960 the ground is at 380 and the headroom is 352.
		ground.y = PIT.lowest + (this.ui.height - PIT.window) * PIT.share;
		this.pit = find(ground, "panel_pit", Panel).addChild(new Pit(this.ui.height - HEAD - ground.y));
		this.write("lb_smbx1_shujuebiaoti1", STRID.WDPM);
		this.onButton("btn_smbx1_paihang", () => this.host.showMysticalTreasuresRankListLayer());
		this.onButton("btn_smbx1_bangzhu", () => this.host.showTopHelp(HELP_ID.MYSTICALTREASURES));
		this.onButton("btn_smbx2_wajue", () => this.onExcavate()).run(forever(sequence(scaleTo(1, 1.1), scaleTo(1, 1))));
		this.onButton("btn_smbx2ts3_wajue", () => this.onExcavate());
		this.onButton("btn_smbx2ts3_kaiqi", () => this.onOpen());
		this.onButton("btn_smbx2ts4_lingqu", () => this.collect(1));
		this.onButton("btn_smbx2ts4_shuangbei", () => this.onDoubleRewards());
		// A redraw in the middle of an action would clear its gate, and the action's own ending
		// would then be skipped; hence the busy test.
		followRecord(this, () => this.updateStatusInfo(), { isBusy: () => this.gate !== null });
		listen(this, RANK_REWARD_TAKEN, () => this.updateInfo());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.Rank);
		// The request goes out first, but the screen is drawn at once from what is already known.
		// The answer redraws rank, score and red dot, not the pit.
		this.ask();
		this.initInfo();
	}

	// ---- drawing

	/** Draws everything from the record; whatever was under way is over. */
	readonly initInfo = (): void => {
		// This is handed on as a callback to messages and refreshes, which may finish after the
		// screen is gone.
		if (!this.alive) return;
		this.updateInfo();
		this.updateStatusInfo();
	};

	private updateInfo(): void {
		const { rank = 0, score = 0, isReceive } = MSG_mysticalTreasures_info.serverInfo;
		// A missing rank counts as 0, and 0 means not ranked: a text stands in place of the
		// number.
		this.write("lb_smbx1_shujue1", rank > 0 ? rank : STRID.WSB);
		this.score.text = UI_Tools.getNumString(score);
		this.gain.visible = false;
		const button = this.button("btn_smbx1_paihang");
		UI_Tools.showRedDotAction(button, isReceive === 1, pt(button.width - 6, button.height - 6));
	}

	/**
	 * Lets the score count up from its former value. The final score is written and laid out
	 * first, because the gain is placed 20 beyond its right edge; the former score is put back
	 * only afterwards. With x 100, width 80 and anchorX 0.5 the gain stands at 100 + 40 + 20 =
	 * 160.
	 */
	private showGain(former: number, gained: number): void {
		this.updateInfo();
		layOut(this.ui);
		this.gain.text = `+${gained}`;
		this.gain.x = this.score.x + this.score.width * (1 - this.score.anchorX) + 20;
		this.gain.visible = true;
		this.gain.opacity = 255;
		this.gain.stopActions();
		this.gain.run(fadeOut(0.8));
		this.score.text = UI_Tools.getNumString(former);
		UI_Tools.lableChangeAni(this.score, former, MSG_mysticalTreasures_info.serverInfo.score, false, "#", 0.01);
	}

	private updateStatusInfo(): void {
		const { boxId, lastBoxId, boxReward } = player();
		const status = Digs.status();
		// Whoever goes on tapping "Open" has it under his finger, at a price: also when no answer has told of the opening.
		if (this.status === STATUS_ID.OPEN && status === STATUS_ID.REWARDS)
			UI_Tools.holdButton(this.button("btn_smbx2ts4_shuangbei"));
		this.status = status;
		// Callbacks from begin compare their gate with this field, so clearing it turns late ones
		// into no-ops.
		this.gate = null;
		showOffers(this.ui, status);
		// Rewards have one text for all chests; otherwise the chest in the ground decides, and a
		// boxId without an entry leaves the line empty.
		this.write("lb_smbx2_huodetishi", status === STATUS_ID.REWARDS ? STRID.GXNFXX : (FOUND[boxId] ?? ""));
		if (status === STATUS_ID.EXCAVATE) this.pit.showEmpty();
		else if (status === STATUS_ID.OPEN) this.pit.showClosed(boxId);
		else this.pit.showOpened(lastBoxId, getItemListByStr(boxReward));
	}

	// ---- taps

	private onExcavate(): void {
		// The price is tested before the count, and only when no free dig is left. A player who
		// lacks both the price and further digs is therefore told about the price; one who can pay
		// but has no digs left gets the VIP hint, or a plain tip at the highest level.
		const { freeLeft, paidLeft, price } = Digs.nextDig();
		if (freeLeft === 0 && !affords(price, STRID.YBAOBZ, STRID.SWBZ)) return;
		if (freeLeft + paidLeft > 0) this.dig();
		else if (player().vipLevel >= highestVip()) UI_Tools.showTips(STRID.BRWBCS);
		else this.host.showSystemHintLayer(() => this.onJumpToVip(), null, STRID.WBCSYY);
	}

	private onJumpToVip(): void {
		this.host.removeSystemHintLayer();
		this.host.showVipRechargeLayer();
	}

	private onOpen(): void {
		// Here the count comes first: without any opening left, the price is not looked at.
		const { freeLeft, paidLeft, price } = Digs.nextOpening();
		if (freeLeft + paidLeft === 0) UI_Tools.showTips(STRID.KQCSBZ);
		else if (freeLeft > 0 || affords(price, STRID.YBAOBZ, STRID.SWBZ)) this.openBox();
	}

	private onDoubleRewards(): void {
		// Too low a VIP level leads straight to the recharge page, before the price is tested.
		const { price, vipLevel } = Digs.doubling();
		if (player().vipLevel < vipLevel) this.host.showVipRechargeLayer();
		else if (affords(price, STRID.YBAOBT, STRID.MTBBZ)) this.collect(2);
	}

	// ---- actions

	private dig(): void {
		// The gate must stand before the message is sent, since the reply calls what begin
		// returned. The flash comes at the very end, just before the pit is redrawn.
		const replied = this.begin(DELAY_TIME, () => this.pit.spark());
		this.pit.showDigging();
		const heard = this.onAction<"4801">(STRID.WBSB, (reply) => {
			MSG_mysticalTreasures_excavate.recv(reply);
			refreshRole();
			replied();
		});
		MSG_mysticalTreasures_excavate.send(heard, this.initInfo);
	}

	private openBox(): void {
		// Taken before the reply, which may change the record: the gain shown must be that of the
		// chest being opened.
		const { boxId } = player();
		const replied = this.begin(OPENING_TIME);
		this.pit.showOpening(boxId);
		const heard = this.onAction<"4802">(STRID.KQBXSB, (reply) => {
			// The former score has to be read before recv handles the reply, or the count would
			// have no starting point.
			const { score: former = 0 } = MSG_mysticalTreasures_info.serverInfo;
			MSG_mysticalTreasures_open.recv(reply);
			this.showGain(former, int(chestOf(boxId).scro));
			refreshRole();
			replied();
		});
		MSG_mysticalTreasures_open.send(heard, this.initInfo);
	}

	private collect(times: number): void {
		// Worked out from the record before sending, as the reply may empty it. Taken twice, 6 of
		// an item are shown as 12; an item without a number counts as 0.
		const gain = getItemListByStr(player().boxReward).map((item) => ({ ...item, num: (item.num ?? 0) * times }));
		// No minimum time is needed here. Instead the reply's half of the gate is passed
		// COLLECTING_TIME after the reply, so the emptied chest stays for 0.3 seconds before the
		// redraw.
		const replied = this.begin(0);
		const heard = this.onAction<"4803">(STRID.LQJLSB, (reply) => {
			UI_Tools.showReward(gain);
			MSG_mysticalTreasures_rewards.recv(reply);
			afterRefresh(gain.map(({ type }) => type));
			this.pit.giveAway();
			this.scheduleOnce(replied, COLLECTING_TIME);
		});
		MSG_mysticalTreasures_rewards.send(times, heard, this.initInfo);
	}

	/** Takes the buttons away until the action has lasted so long, and what this returns has been called for its reply. */
	private begin(seconds: number, atEnd = (): void => {}): () => void {
		// Two flags, and whichever is set last ends the action. For a dig of 1 second, a reply
		// after 0.4 seconds waits for the timer; one after 1.5 seconds ends it itself. Each action
		// has a gate object of its own, so a late timer or reply of a cancelled action cannot end
		// a newer one.
		const gate = { isMsgOK: false, isTimeOK: false };
		const pass = (flag: keyof typeof gate) => (): void => {
			gate[flag] = true;
			if (!gate.isMsgOK || !gate.isTimeOK || this.gate !== gate) return;
			atEnd();
			this.updateStatusInfo();
		};
		this.gate = gate;
		showOffers(this.ui, null);
		this.write("lb_smbx2_huodetishi", "");
		this.scheduleOnce(pass("isTimeOK"), seconds);
		return pass("isMsgOK");
	}

	// ---- replies

	/** A refusal brings the buttons back; if it says that the client was wrong about the chest, after a new look. */
	private onAction<Id extends MsgId>(failure: string, go: Parameters<typeof onReply<Id>>[0]): ReplyCallback<Id> {
		// ERROR gets the action's own tip, the other refusals the shared ones.
		const heard = onReply<Id>(go, { ...REFUSALS, [ERROR]: failure });
		return (reply, code, msgId) => {
			heard(reply, code, msgId);
			// After ERROR or NOTREWARDS the role is refreshed before drawing, as the record may be
			// out of date. With OK nothing is drawn here: that is left to the gate.
			if (code === ERROR || code === NOTREWARDS) refreshRole(this.initInfo);
			else if (code !== OK) this.initInfo();
		};
	}

	/**
	 * Any other code leaves the former rank and score in place.
	 */
	private readonly onInfo: ReplyCallback<"4806"> = (reply, code) => {
		if (code !== OK) return;
		MSG_mysticalTreasures_info.recv(reply ?? {});
		this.updateInfo();
	};
}
