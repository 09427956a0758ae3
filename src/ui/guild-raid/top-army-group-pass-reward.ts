/*
 * Lists every chapter's reward with its claim state and sends the claim when a row's button is
 * tapped. `initData` joins the config table with the raid record, and runs on opening and whenever
 * `RAID_CHANGED` is announced. A claim marks its row first, then writes the outcome to the record
 * and announces the change, so the final drawing rests on the record and not on the mark.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_juntuan_yanlianying_tongguanjiangli1_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID, STRS } from "#cfg/texts";
import { announce, find, listen, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { passOf, RAID_CHANGED, RECEIVE, raidRecord } from "#model/guild-raid/record";
import { MSG_RESULT_RAID as CODE } from "#model/guild-raid/rules";
import { getItemListByStr } from "#model/items";
import { CELL_BTN_STATE, type ClaimState, claimState, sortedByState } from "#model/rewards/claim-state";
import { MSG_ArmyGroup_ReceiveChapter } from "#msg/guild-raid";
import { MSG_STATE_OK } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { claimList } from "#ui/widgets/claim-row";
import { onGuildReply } from "#utils/guild-replies";

interface Pass {
	row: ConfigRow<"guidchapterreward">;
	state: ClaimState;
}

/**
 * A row shows at most this many rewards, whereas a claim passes the full reward string to
 * `receive`.
 */
const PLACES = 3;
const REFUSALS = { [CODE.FAILED]: STRS["220700"], [CODE.HAVE_CLAIMED]: STRS["220754"] };

/** Every chapter's reward: what can be claimed first, what was claimed last. */
export class TopArmyGroupPassReward extends PopUpWindow {
	private readonly list = claimList<Pass>(find(this.ui, "slv_jtylytgjl1_jiangli", Widget), (pass) => ({
		title: makeStr(STRID.TGDZ, pass.row.cid, pass.row.name),
		rewards: getItemListByStr(pass.row.reward).slice(0, PLACES),
		state: pass.state,
		claim: () => this.claim(pass),
	}));

	constructor() {
		super(ui_juntuan_yanlianying_tongguanjiangli1_json, ["btn_jtylytgjl1_guanbi", "btn_jtylytgjl1_guanbi2"]);
		listen(this, RAID_CHANGED, () => this.initData());
	}

	open(): void {
		this.initData();
	}

	initData(): void {
		// A request's callback may come after the window is gone, and then there is nothing to
		// draw on.
		if (!this.alive) return;
		const passes = DataManager.getBaseChapterRewardById.all().map((row) => {
			const pass = passOf(int(row.cid));
			// A chapter without an entry in the record gives `claimState(false, false)`; one with
			// an entry not yet claimed gives `(true, false)`.
			return { row, state: claimState(pass !== undefined, pass?.receive === RECEIVE.CLAIMED) };
		});
		this.write("lb_jtylytgjl1_guanqia", raidRecord().chapterId);
		this.list.redraw(sortedByState(passes));
	}

	/** The row shows as claimed at once; however the request ends, the list is drawn anew from the record. */
	private claim(pass: Pass): void {
		const chapterID = int(pass.row.cid);
		const heard = onGuildReply<"6926">(() => receive(pass.row.reward, undefined, [ITEM_TYPE.ITEM]), REFUSALS);
		// Only the object behind the row changes, with no new sorting. `initData` builds new
		// objects, which drops this mark again if the claim was refused.
		pass.state = CELL_BTN_STATE.COMPLETED;
		this.list.redraw();
		MSG_ArmyGroup_ReceiveChapter.clientInfo.chapterID = chapterID;
		MSG_ArmyGroup_ReceiveChapter.send(
			(reply, stateCode, msgId) => {
				const entry = passOf(chapterID);
				// `HAVE_CLAIMED` is written down like a success: the record was behind, and the
				// row would otherwise be offered for claiming again.
				if (entry && (stateCode === MSG_STATE_OK || stateCode === CODE.HAVE_CLAIMED)) entry.receive = RECEIVE.CLAIMED;
				// Must follow the write above, since the listener redraws from the record at once.
				// After a refusal this same call brings the old state back.
				announce(RAID_CHANGED);
				heard(reply, stateCode, msgId);
			},
			() => this.initData(),
		);
	}
}
