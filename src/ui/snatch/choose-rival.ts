/*
 * Lists the rivals who can be robbed of the wanted piece and carries out the robs. The piece id
 * and the rivals are read from `MSG_snatch_rival_list`, which must hold them before the screen is
 * built. `rob` checks the conditions, `send` fills the request and starts a single rob or a run of
 * five, and `failed` and `afterUnseenRobs` handle the outcomes reported back here.
 * `snatchTreasureArgs` and `chooseRivalArgs` carry the treasure and the success to the altar
 * screen.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { SnatchRival } from "#cfg/messages.gen";
import { ui_tiaozhan_jxld_xuanzeduishou1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { type Button, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType } from "#model/items";
import { RIVAL_TYPE, ROB_COST, robFiveInfo, truceLeft } from "#model/snatch/robbing";
import { TreasureManager, treasureOf } from "#model/treasure/treasure-manager";
import { MSG_RESULT_SNATCH, MSG_snatch_rival_list, MSG_snatch_treasure } from "#msg/snatch";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { listIn } from "#ui/widgets/row-list";
import { offerVigorPills } from "#ui/widgets/vigor-pills";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { chooseRivalArgs, snatchTreasureArgs } from "./args";
import { LIST_REFUSALS } from "./refusals";
import { type RivalRowOwner, UI_RivalPanel } from "./rival-row";
import { RobFiveRun, robOnce } from "./robs";

const ROW = 180;
/**
 * Counted from 0, so the guide points to the third rival.
 */
const GUIDED_RIVAL = 2;

const wanted = (): number => MSG_snatch_rival_list.clientInfo.treasureChipId;
const rivalArr = (): SnatchRival[] => MSG_snatch_rival_list.serverInfo.rivalList;

/** Those who have the piece that the player is after. */
export class ChooseRival extends FullScreen implements RivalRowOwner {
	private readonly list = listIn(find(this.ui, "slv_tzjxldxzds1_liebiao", Panel), ROW, () => new UI_RivalPanel(this));
	private fiveRun: RobFiveRun | null = null;

	constructor() {
		super(ui_tiaozhan_jxld_xuanzeduishou1_json);
		const piece = getItemByIdAndType(ITEM_TYPE.TREASURE_PIECE, wanted());
		if (piece)
			ItemCell.inBox(find(this.ui, "panel_wanted", Panel))
				.showItem({ ...piece, name: "" })
				.openDetailOnTap(piece);
		this.write("lb_wanted", piece?.name ?? "");
		this.write("lb_tzjxldxzds2_xiaohao", ROB_COST);
		this.onButton("btn_tzjxldxzds1_fanhui", () => this.backToAltar());
		this.onButton("btn_tzjxldxzds2_huanduishou", () => this.changeRivals());
		followRecord(this, () => this.setJingli());
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.Rank);
	}

	protected override onEnter(): void {
		// Set on entering, so that every way back opens the altar on the treasure this piece
		// belongs to. The success of an earlier rob is cleared along with it.
		snatchTreasureArgs.treasureId = treasureOf(wanted());
		chooseRivalArgs.haveChip = false;
		this.firstShowPanel();
	}
	protected override onExit(): void {
		this.fiveRun?.close();
		GuideManager.unregisterTarget(GUIDE_BTN_NAME.ROB_ROB_BTN);
	}

	// ---- drawing

	private setJingli(): void {
		const most = int(DataManager.getBaseResumedateInfoById(ITEM_TYPE.JINGLI)?.zuida);
		this.write("lb_tzjxldxzds2_jingli", `${DataManager.roleBaseInfo.vigor}/${most}`);
	}

	private firstShowPanel(): void {
		this.setJingli();
		this.list.present(rivalArr());
	}

	isGuided(rival: SnatchRival): boolean {
		// Compared by identity, so only an object from the present list matches. With fewer than
		// three rivals none is guided.
		return rival === rivalArr()[GUIDED_RIVAL];
	}

	// ---- taps

	private backToAltar(): void {
		SceneManager.showLayer(LAYER_ID.SNATCHTREASURE, true);
	}

	private changeRivals(): void {
		MSG_snatch_rival_list.send(
			onReply((reply) => {
				MSG_snatch_rival_list.recv(reply);
				if (!this.alive) return;
				this.firstShowPanel();
				UI_Tools.showTips(STRID.DSPPCG);
			}, LIST_REFUSALS),
		);
	}

	/**
	 * The checks run in order: a closed run of five, too little vigor, then the truce. The button
	 * is disabled only after all of them, so a tap that is turned down leaves it usable.
	 */
	rob(rival: SnatchRival, isFive: boolean, button: Button): void {
		GuideManager.onBtnPressed(button);
		const { isOpen, desc } = robFiveInfo();
		if (isFive && !isOpen) return UI_Tools.showTips(desc);
		if (DataManager.roleBaseInfo.vigor < ROB_COST) return offerVigorPills(true);
		// During a truce, robbing a player needs a confirmation first. The rob that follows is a
		// single one whatever `isFive` says, and the button stays enabled, as the player may
		// decline.
		if (rival.Type === RIVAL_TYPE.PLAYER && truceLeft() > 0)
			return SceneManager.getTopLayer().showSystemHintLayer(() => this.send(rival, false), null, STRID.ZGTZTR);
		UI_Tools.setBtnEnabled(button, false);
		this.send(rival, isFive);
	}

	// ---- robbing

	private send({ Type = 0, Uid = "", Level = 0, serverid = "" }: SnatchRival, isFive: boolean): void {
		MSG_snatch_treasure.clientInfo = {
			type: Type,
			id: Uid,
			level: Level,
			treasureChipId: wanted(),
			robServerid: serverid,
		};
		// The run is kept so that `onExit` can close it.
		if (isFive) this.fiveRun = new RobFiveRun(this, () => this.afterUnseenRobs());
		else robOnce((code) => this.alive && this.failed(code));
	}

	/** Without a code no answer came, and the rob may have been carried out. */
	private failed(code?: number): void {
		// Without a code the refreshed record has to decide. `ERROR` presents the stored list anew
		// and any other code redraws it; drawing a row also enables the button that `rob`
		// disabled.
		if (code === undefined) afterRefresh(`${ROLE_FLAG.TREASURE_CHIP}`, () => this.afterUnseenRobs());
		else if (code === MSG_RESULT_SNATCH.ERROR) this.firstShowPanel();
		else this.list.redraw();
	}

	/** Only the record knows of a piece whose reply was lost. */
	private afterUnseenRobs(): void {
		this.fiveRun = null;
		if (!this.alive) return;
		// A success already noted stays. Otherwise a count above 0 of the wanted piece counts as
		// one, and the player returns to the altar; with none the rivals are shown again.
		chooseRivalArgs.haveChip ||= TreasureManager.seekChipNum(wanted()) > 0;
		if (chooseRivalArgs.haveChip) this.backToAltar();
		else this.firstShowPanel();
	}
}
