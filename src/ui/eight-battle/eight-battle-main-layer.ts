/** The ring of standing stones. The server decides every throw; this shows where the player stands and what he holds. */
import { LAYER_ID } from "#cfg/layer-id";
import type { response5501, response5502 } from "#cfg/messages.gen";
import { ui_tiaozhan_bzt_bazhentu3_1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, pt } from "#kit";
import { EVENT_TYPE, NORMALDICE_NUM, PLACES } from "#model/eight-battle/board";
import { EightBattleManager } from "#model/eight-battle/eight-battle-manager";
import { getTypeListByStr } from "#model/items";
import { MSG_eightBattle_info, MSG_eightBattle_useDice, MSG_RESULT_EIGHTBATTLE } from "#msg/eight-battle";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { BoardScreen } from "#ui/widgets/board-screen";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply, orElse } from "#utils/replies";
import { showBuffs } from "./buff-lines";
import { DicePanel } from "./dice-panel";
import { EventChain } from "./event-chain";
import { EightBattle_PlaceItem } from "./pieces";

const REFUSALS = {
	[MSG_RESULT_EIGHTBATTLE.ERROR]: STRID.SJYC,
	[MSG_RESULT_EIGHTBATTLE.LEVEL_TOO_LOW]: STRID.DJIBZT,
	[MSG_RESULT_EIGHTBATTLE.NO_DICE]: STRID.SJTZSLBZ,
	[MSG_RESULT_EIGHTBATTLE.NO_INGOTS]: STRID.YBAOBT,
};
/** The sign of yin and yang in the painting. */
const MIDDLE = pt(360, 392);

const host = () => SceneManager.getTopLayer();

export class EightBattleMainLayer extends BoardScreen {
	static readonly EVENT_TYPE = EVENT_TYPE;
	static readonly NORMALDICE_NUM = NORMALDICE_NUM;

	/** The board, while it is the screen: its pop-ups put out its dots. */
	static get current(): EightBattleMainLayer | null {
		// Asked afresh each time, since a stored board could outlive its screen. Callers must be
		// ready for null.
		const screen = SceneManager.getCurLayer();
		return screen instanceof EightBattleMainLayer ? screen : null;
	}

	readonly btn_tzbzt3gn2_pozhenjl = this.onButton("btn_tzbzt3gn2_pozhenjl", () =>
		host().showTopEightBattleCircleRewardsLayer(),
	);
	readonly btn_tzbzt3gn2_paihangjl = this.onButton("btn_tzbzt3gn2_paihangjl", () =>
		host().showTopEightBattleRankRewardsLayer(),
	);

	/**
	 * Places count from 1 and the array from 0: place 1 is `stones[0]`.
	 */
	private readonly stones = Array.from({ length: PLACES }, (_, i) =>
		find(this.ui, `img_tzbzt3gn1_weizhi${i + 1}`, Panel),
	);
	private readonly placeItemArr = this.stones.map((stone) => new EightBattle_PlaceItem(stone));
	private readonly dice = new DicePanel(this.ui, (diceType, point) => this.sendThrow(diceType, point));
	/**
	 * The chain knows nothing of the server or the dice; it reports through these callbacks, which
	 * run only after construction and may therefore use fields declared further down, such as
	 * `ask`.
	 */
	private readonly chain: EventChain = new EventChain({
		// A place without a stone, such as 0, falls back to the middle of the painting.
		spotOf: (grid) => this.stones[grid - 1]?.position ?? MIDDLE,
		middle: MIDDLE,
		played: () => this.updateStanding(),
		ended: () => this.release(),
		strayed: () => this.ask(),
	});
	/**
	 * One request serves both the entry and a head that has strayed; its reply puts everything
	 * back to the server's state.
	 */
	private readonly ask = keepAsking(this, () =>
		MSG_eightBattle_info.send(onReply((reply) => this.updateInfo(reply), REFUSALS)),
	);

	constructor() {
		super({
			layout: ui_tiaozhan_bzt_bazhentu3_1_json,
			title: STRID.BAZHENTU,
			topInfo: UI_TopInfoPanel.TYPE.Rank,
			helpId: HELP_ID.EIGHTBATTLE,
		});
		// The chain moves the head by the stones' own positions without converting them, so it
		// needs the same origin as their parent.
		this.frame.addChild(this.chain);
		this.onButton("btn_tzbzt1_ronglian", () => SceneManager.showLayer(LAYER_ID.TACTICALSMELT));
		this.onButton("btn_tzbzt1_zhenfashangdian", () => SceneManager.showLayer(LAYER_ID.TACTICALSHOP));
		showBuffs(this.ui, "lb_tzbzt3gn1", ":");
		// Prices and counts of the dice hang on the player's ingots and VIP level too, not only on
		// the board's replies.
		followRecord(this, () => this.updateDiceInfo());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}

	// ---- drawing

	private updateInfo(reply: response5501): void {
		// The record is kept even while a throw plays; only the drawing is skipped, so that the
		// head does not jump out of its walk.
		MSG_eightBattle_info.recv(reply);
		// A throw that is being played ends at the same place by itself.
		if (this.chain.isPlaying) return;
		const { jackpotid = 0, grid = 1 } = reply;
		const placeList = EightBattleManager.getPlaceListInfoById(jackpotid);
		// Places beyond the stones of the layout are passed over.
		for (const [i, place] of placeList.entries()) this.placeItemArr[i]?.initData(place);
		// The list and the head's place must be set before `release`, which looks up the event
		// under the head to decide whether the next throw is free. With `grid` 3 it reads the
		// third entry of `placeList`.
		this.chain.placeList = placeList;
		this.chain.standAt(grid);
		this.updateStanding();
		this.release();
	}

	private updateDiceInfo(): void {
		// Until the first reply there is no board, and the dice keep what the layout shows.
		const board = MSG_eightBattle_info.serverInfo;
		if (board) this.dice.updateDiceInfo(board);
	}

	private updateStanding(): void {
		// The defaults stand for a board that has not been heard of yet: single rewards and no
		// laps.
		const { multiple = 1, circleid = 0, isreceiveeight } = MSG_eightBattle_info.serverInfo ?? {};
		this.updateDiceInfo();
		this.write("lb_tzbzt3gn1_beishuzhi", makeStr(STRID.NBEI, multiple));
		this.write("lb_tzbzt3gn1_cishuzhi", makeStr(STRID.NCI, circleid));
		showBuffs(this.ui, "lb_tzbzt3gn1", ":");
		UI_Tools.showRedDotAction(this.btn_tzbzt3gn2_pozhenjl, EightBattleManager.isEightBattleCircleRewardShowRedDot());
		UI_Tools.showRedDotAction(this.btn_tzbzt3gn2_paihangjl, isreceiveeight === 1);
	}

	// ---- throwing

	private release(): void {
		// The chain or a late reply may call this after the screen has gone. A head that rests on
		// `SPECIALDICE` gets the choice of points without a price.
		if (this.alive) this.dice.release(this.chain.standsOn === EVENT_TYPE.SPECIALDICE);
	}

	/**
	 * The panel has locked itself before this runs. A played throw unlocks it through the chain's
	 * `ended`; the second function given to `orElse` is the other way back to `release`.
	 */
	private sendThrow(diceType: number, point: number): void {
		const heard = onReply<"5502">((reply) => this.onThrown(reply), REFUSALS);
		MSG_eightBattle_useDice.send(diceType, point, ...orElse(heard, () => this.release()));
	}

	private onThrown(reply: Partial<response5502>): void {
		const { eightbattle = [] } = reply;
		// The record has to be new before the chain plays, because `played` draws multiple, laps
		// and buffs from it as each move ends. A reply without moves still goes to the chain,
		// which finds nothing to walk and ends the throw, so the dice come free again.
		MSG_eightBattle_useDice.recv(reply);
		afterRefresh(
			eightbattle.flatMap(({ battlereward = "", eventreward = "" }) =>
				[battlereward, eventreward].flatMap(getTypeListByStr),
			),
		);
		this.chain.play(eightbattle);
	}
}
