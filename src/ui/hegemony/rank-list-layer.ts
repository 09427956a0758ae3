/*
 * Draws one block for the heats and one for the finals, each with the rewards of the player's rank
 * and a button to claim them. Opening asks for a newer contest record and meanwhile draws the one
 * at hand; the reply draws again. A claim goes out with the stage's type, and its good reply hands
 * over the rewards and redraws.
 */
import { ui_tianzhan_kfz_paihang_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node } from "#kit";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { CONTEST_STATE, RECEIVE_STATE, STAGE_TYPE } from "#model/hegemony/kinds";
import { MSG_crossServerHegemony_rankReward } from "#msg/hegemony";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardCells } from "#ui/widgets/reward-cells";
import { Parts } from "#utils/parts";
import { HegemonyPage } from "./page";
import { askForContest, contest, heardBy } from "./replies";

const REWARD_CELLS = 4;
/** Where the contest record tells of each stage. */
const STAGES = [
	{ type: STAGE_TYPE.HEATS, rank: "preprank", claim: "prepreceive" },
	{ type: STAGE_TYPE.FINALS, rank: "finalrank", claim: "finalreceive" },
] as const;

/** What the player has reached in heats and finals, and what that earns. */
export class CrossServerHegemonyRankListLayer extends HegemonyPage {
	/**
	 * Field initialisers run after the base constructor, so the layout is there to be searched.
	 * The cells are made once per block and filled anew by each updateInfo.
	 */
	private readonly blocks = STAGES.map((stage) => {
		const block = find(this.ui, `img_kfzph_chengji${stage.type}`, Node);
		return { ...stage, block, cells: new RewardCells(block, REWARD_CELLS) };
	});
	private readonly ask = askForContest(this, this.redraw);

	constructor() {
		super(ui_tianzhan_kfz_paihang_json);
		const host = SceneManager.getTopLayer();
		for (const { type } of STAGES) {
			this.onButton(`btn_kfzphcj${type}_paihang`, () => host.showTopCrossServerHegemonyCheckRankLayer(type));
			this.onButton(`btn_kfzphcj${type}_chanka`, () => host.showTopCrossServerHegemonyCheckRewardLayer(type));
			this.onButton(`btn_kfzphcj${type}_lingqu`, () => this.onGetReward(type));
		}
	}

	open(): void {
		this.ask();
		this.updateInfo();
	}

	updateInfo(): void {
		const { state, prepscore, preprank, finalrank } = contest();
		this.write("lb_kfzphcj1_neirong1", prepscore);
		// A rank of 0, or none at all, is written as STRID.WSB.
		this.write("lb_kfzphcj1_neirong2", preprank || STRID.WSB);
		this.write("lb_kfzphcj2_neirong", makeStr(STRID.TOUXIANN, CrossServerHegemonyManager.getFinalsTitle(finalrank)));
		for (const { type, block, cells, ...fields } of this.blocks) {
			// Each stage names its own fields of the record: the heats read preprank and
			// prepreceive, the finals finalrank and finalreceive.
			const { [fields.rank]: rank, [fields.claim]: claim } = contest();
			const rewards = CrossServerHegemonyManager.getCrossServerHegemonyRankRewardByTypeAndRank(type, rank);
			cells.show(rewards);
			find(block, "lb_nothing", Node).visible = rewards.length === 0;
			const caption = claim === RECEIVE_STATE.CLAIMED ? STRID.YILINGJIANG : STRID.KELINGJIANG;
			// All three must hold: the contest is in REWARDS, the rank is not 0 and the claim is
			// OPEN. A preprank of 27 during HEATS therefore leaves the button off, though its
			// rewards are already looked up and shown.
			const isDue = state === CONTEST_STATE.REWARDS && rank !== 0 && claim === RECEIVE_STATE.OPEN;
			UI_Tools.setBtnEnabled(Parts.caption(block, `btn_kfzphcj${type}_lingqu`, caption), isDue);
		}
	}

	private onGetReward(type: number): void {
		const message = MSG_crossServerHegemony_rankReward;
		const claimed = ({ rewardstr }: typeof message.serverInfo): void => {
			receive(rewardstr);
			this.redraw();
		};
		message.send(type, heardBy<"5211">(message, claimed));
	}
}
