/*
 * Lists the duels of one guild battle and starts the replay of the one that is tapped. `open`
 * prepares the full list and the player's own duels, and the check box switches between them. A
 * row hands its duel back to the window, which asks the server for the fight. The reply is loaded
 * into the message, the duel's result goes into two statics, and then the fight begins.
 */
import type { response6942, WarDuelLine } from "#cfg/messages.gen";
import { ui_juntuan_juntuanzhan_zhanbaoxiangqing1_json, ui_juntuan_juntuanzhan_zhanbaoxiangqing2_json } from "#cfg/res";
import { CheckBox, find, Text, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { DUEL_RESULT } from "#model/guild-war/kinds";
import { MSG_Get_ArmyGroup_Fight_Get_One_Fight } from "#msg/guild-war";
import { beginFight } from "#ui/framework/begin-fight";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { onGuildReply } from "#utils/guild-replies";

/**
 * Draws one duel with a mark for winner and loser on each side, and passes a tap on its replay
 * label to the window.
 */
class UI_ReportDetail extends LayoutRow<WarDuelLine> {
	static readonly HEIGHT = 72;

	constructor(private readonly replay: (duel: WarDuelLine) => void) {
		super(ui_juntuan_juntuanzhan_zhanbaoxiangqing2_json);
	}

	initData(duel: WarDuelLine): void {
		// A duel without a `result` field counts as undecided.
		const { memberNameA = "", memberNameB = "", qualityA = 0, qualityB = 0, result = DUEL_RESULT.NONE } = duel;
		const isDecided = result !== DUEL_RESULT.NONE;
		// The second side counts as winner whenever the first has not won, even in an undecided
		// duel. `isDecided` has to be checked with it before a mark is shown.
		const sides = [
			[1, memberNameA, qualityA, result === DUEL_RESULT.A_WON],
			[2, memberNameB, qualityB, result !== DUEL_RESULT.A_WON],
		] as const;
		for (const [n, name, quality, hasWon] of sides) {
			const label = this.write(`lb_jtjtzzbxq2_mingcheng${n}`, `[${name}]`);
			label.keepsToOneLine = true;
			label.color = UI_Tools.getColorWithQuality(quality);
			// With `A_WON`, side 1 shows its first mark and side 2 its second; with `NONE` all
			// four stay hidden.
			find(this.ui, `img_jtjtzzbxq2_sheng${n}`, Widget).visible = isDecided && hasWon;
			find(this.ui, `img_jtjtzzbxq2_fu${n}`, Widget).visible = isDecided && !hasWon;
		}
		UI_Tools.onClick(find(this.ui, "lb_jtjtzzbxq2_chakan", Text), () => this.replay(duel));
	}
}

/** The duels of one battle, all or the player's own. Each can be replayed. */
export class TopArmyGroupFightReportDetail extends PopUpWindow {
	/** Of the duel last replayed, for its result: guild A's member, and a value of `DUEL_RESULT`. */
	static playerName = "";
	/**
	 * null until a replay has been started.
	 */
	static playResult: number | null = null;

	private readonly list = listIn<WarDuelLine>(
		find(this.ui, "slv_jtjtzzbxq1_neirong", Widget),
		UI_ReportDetail.HEIGHT,
		() => new UI_ReportDetail((duel) => this.replay(duel)),
	);

	constructor() {
		super(ui_juntuan_juntuanzhan_zhanbaoxiangqing1_json, ["btn_jtjtzzbxq1_guanbi"]);
	}

	open({ guidNameA = "", guidNameB = "", all }: Partial<response6942>): void {
		const { rolename } = DataManager.roleBaseInfo;
		const allList = all?.newspaperList ?? [];
		// The player may stand on either side, so both names are compared with his. The match is
		// by name, as this code reads no player id from a duel.
		const myList = allList.filter(({ memberNameA, memberNameB }) => [memberNameA, memberNameB].includes(rolename));
		this.write("lb_jtjtzzbxq1_mingcheng1", guidNameA);
		this.write("lb_jtjtzzbxq1_mingcheng2", guidNameB);
		const filter = find(this.ui, "cb_jtjtzzbxq1_guolv", CheckBox).withWords(find(this.ui, "cap_filter", Text));
		filter.onChange((isOwnOnly) => {
			AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
			// Both lists are made once on opening, so switching sends nothing to the server.
			this.list.present(isOwnOnly ? myList : allList);
		}).selected = false;
		// Presents the full list directly, to match the unticked box.
		this.list.present(allList);
	}

	/**
	 * The duel is asked for by its `roundCount`. Nothing changes before a good reply, so after a
	 * refusal the statics still describe the duel replayed before.
	 */
	private replay({ roundCount = 0, memberNameA = "", result = DUEL_RESULT.NONE }: WarDuelLine): void {
		const onReport = onGuildReply<"6943">((reply) => {
			// A reply that comes after the window has closed must not start a fight over whatever
			// is on screen by then.
			if (!this.running) return;
			// The fight's data and both statics are set before `beginFight`, so they are in place
			// when the fight starts.
			MSG_Get_ArmyGroup_Fight_Get_One_Fight.recv(reply);
			TopArmyGroupFightReportDetail.playerName = memberNameA;
			TopArmyGroupFightReportDetail.playResult = result;
			beginFight();
		});
		MSG_Get_ArmyGroup_Fight_Get_One_Fight.send(roundCount, onReport);
	}
}
