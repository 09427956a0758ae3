/*
 * Runs the screen on which gems are inlaid into the points of a tactic and rewards are claimed by
 * the total inlaid. Entering selects a tactic, draws from the stored server record and asks for a
 * new one where that is missing or may be old. Selecting rebuilds the pages and the flat list of
 * their points, and drawing sets the state of those points. The pop-up for a point sends with this
 * screen's messageCallback, which parts refusals, inlays and claims. The static TAG carries the
 * chosen tactic over a change of screen.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { response6002, response6004 } from "#cfg/messages.gen";
import { ui_zhenfayandu2_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, find, PageView, Panel, pt, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { FIGURE_SIZE, ON_A_PAGE } from "#model/tactics/figures";
import { FormationStrengthenManager as Rules } from "#model/tactics/formation-strengthen-manager";
import { MSG_RESULT_TACTICAL as CODE, type Mastery, TACTIC_TYPES } from "#model/tactics/kinds";
import { bonusOf, takenOf } from "#model/tactics/mastery";
import { MSG_ID_TACTICAL_INLAY, MSG_tactical_info, MSG_tactical_inlay, MSG_tactical_reward } from "#msg/tactics";
import { afterRefresh, receive } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { BOX_TYPE } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { MORE_BUFF_TYPE } from "#ui/tower/args";
import { askIf } from "#ui/widgets/ask-if";
import { Gains } from "#utils/gains";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { type magicItem, magicListItem, magicPage } from "./magic-page";

const PAGES = 4;
const HEAD_PITCH = 104;
/** Of the room that a tall phone has to spare, so much lies below the figure; above it comes the horizon. */
const BELOW = 0.3;
/** The movement of the dice board's figure that sets a gem. */
const INLAY_MOVEMENT = 6;

/**
 * Looked up at each use and not kept in a field, so the screen reads whatever record is current
 * after a reply.
 */
const mastery = (): Mastery => MSG_tactical_info.serverInfo;
const host = () => SceneManager.getTopLayer();

/** The mastery of the five tactics: gems are inlaid point by point, and fill a bar of rewards. */
export class MagicStudyMainLayer extends PlaceScreen {
	/** The index of the tactic to show when the way back leads here. */
	static TAG = 0;

	/** Of the tactic that is shown. */
	lastPageIndex = -1;
	/**
	 * The points of all pages in level order. As long as no level lacks its row, level n lies at
	 * index n - 1, and onInlaid counts on that.
	 */
	private allMagicList: magicItem[] = [];
	private readonly heads = TACTIC_TYPES.map((type) => new magicListItem(type));
	private readonly pages = new PageView();
	private readonly chest = this.onButton("btn_zfyd5_jiangli", () => this.onChest());

	private readonly ask = keepAsking(this, () =>
		MSG_tactical_info.send(
			onReply((reply) => {
				// Taken before recv, which may overwrite the count; afterwards there would be
				// nothing left to compare with.
				const { sumInlayStoneCount } = mastery();
				MSG_tactical_info.recv(reply);
				// Another phone has inlaid, and the next gem has another price than the window shows.
				if (mastery().sumInlayStoneCount !== sumInlayStoneCount) host().removeTopActiveMagic();
				this.draw();
				this.turnToNextPoint(0);
			}),
		),
	);

	constructor() {
		const [helpId, topInfo] = [HELP_ID.TACTICAL_STUDY, UI_TopInfoPanel.TYPE.Rank];
		super({ layout: ui_zhenfayandu2_json, title: STRID.ZF_YANDU, helpId, topInfo });
		this.hideChatButton();
		// Heads stand side by side in the order of TACTIC_TYPES, the third one at x = 208. Their
		// index is also what select and lastPageIndex mean.
		this.heads.forEach(({ ui }, index) => {
			find(this.ui, "slv_zfyd1_zhenxing", Panel).addChild(ui).position = pt(index * HEAD_PITCH, 0);
			UI_Tools.onClick(ui, () => this.select(index));
		});
		const field = find(this.ui, "img_zfyd2_zhenxing", Panel);
		field.addChild(this.pages);
		this.pages.name = "pages";
		this.pages.size = size(FIGURE_SIZE.width, FIGURE_SIZE.height);
		// A field 200 higher than the figure leaves 60 below it; a field lower than the figure
		// gives 0, not a negative place.
		this.pages.position = pt(0, Math.max(0, field.height - FIGURE_SIZE.height) * BELOW);
		// Pages are turned by turnToNextPoint, not by the player's finger.
		this.pages.touchEnabled = false;
		this.onButton("btn_zfyd1_shuxingjiacheng", () => this.onBonuses());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.select(SceneManager.isLastLayer ? MagicStudyMainLayer.TAG : 0);
		// TAG serves one return only. It is cleared after select has read it, so a later return
		// starts at the first tactic unless TAG is set again.
		if (SceneManager.isLastLayer) MagicStudyMainLayer.TAG = 0;
		this.draw();
		// Without tactic infos the reply has to come first; its handler draws again and turns to
		// the right page.
		if (!mastery().inTacticalInfos) return this.ask();
		this.ask.whenCaughtUp();
		// Nobody has asked for whoever comes back, and another phone may have inlaid.
		if (SceneManager.isLastLayer) this.ask.quietly();
	}

	// ---- draw

	private draw(): void {
		this.heads.forEach((head, index) => {
			head.draw(index === this.lastPageIndex, Rules.canInlay(mastery(), head.type));
		});
		for (const item of this.allMagicList) item.setState(Rules.stateOf(mastery(), item.point));
		this.changeBottom();
	}

	private changeBottom(): void {
		const { sumInlayStoneCount, tacticalRewardReceive } = mastery();
		const next = DataManager.getBaseTacticalRewardInfoById(tacticalRewardReceive);
		// tacticalRewardReceive is the id of the reward to claim next. When all are claimed it has
		// no row, and the row before it gives the goal: with 8 rewards and id 9, the bar keeps the
		// condition of reward 8.
		const goal = int((next ?? DataManager.getBaseTacticalRewardInfoById(tacticalRewardReceive - 1))?.conditions);
		const isDue = Rules.isRewardDue(mastery());
		this.chest.visible = next !== null;
		find(this.ui, "img_zfyd5_yilingqu", Widget).visible = next === null;
		find(this.ui, "img_zfyd5_jiangli", Widget).visible = isDue;
		UI_Tools.showRedDotAction(this.chest, isDue, pt(92, 76));
		// 45 inlaid towards a goal of 60 fill 75 percent.
		find(this.ui, "pb_zfyd5_jindu", Bar).percent = (sumInlayStoneCount / goal) * 100;
		this.write("lb_zfyd5_jindu", `${sumInlayStoneCount}/${goal}`);
	}

	private turnToNextPoint(seconds?: number): void {
		// Taken points divided by the points on a page, rounded down, give the page of the next
		// one: with six to a page, 13 taken lead to index 2. The tactic's type is its index plus
		// 1.
		this.pages.turnTo(Math.floor(takenOf(mastery(), this.lastPageIndex + 1) / ON_A_PAGE), seconds);
	}

	// ---- taps

	private select(index: number): void {
		const type = index + 1;
		// A tactic that is not owned only brings a tip; the shown one stays, or none if nothing
		// was selected yet.
		if (!Rules.getTacticalInfoBytype(type)) return UI_Tools.showTips(STRID.SWYY);
		if (index === this.lastPageIndex) return;
		// Has to be set before draw, which frames the head at this index, and before
		// turnToNextPoint, which derives the type from it.
		this.lastPageIndex = index;
		const pages = Array.from({ length: PAGES }, (_, page) => new magicPage(type, page));
		this.pages.removeChildren();
		for (const { ui } of pages) this.pages.addChild(ui);
		// Replaced together with the pages, so that draw and onInlaid don't work on points of the
		// tactic shown before.
		this.allMagicList = pages.flatMap(({ points }) => points);
		this.draw();
		this.turnToNextPoint(0);
	}

	private onBonuses(): void {
		const bonuses = Rules.getPropList(mastery());
		if (bonuses.length === 0) UI_Tools.showTips(STRID.DQMYSX);
		else host().showTowerMoreBuffLayer(bonuses, MORE_BUFF_TYPE.MAGIC);
	}

	private onChest(): void {
		const id = mastery().tacticalRewardReceive;
		const reward = DataManager.getBaseTacticalRewardInfoById(id);
		if (!reward) UI_Tools.showTips(STRID.YLW);
		else host().showPreviewBoxInfo(reward.rewards, Rules.isRewardDue(mastery()), BOX_TYPE.MAGIC_INLAY_BOX, id);
	}

	/**
	 * Leaves for the battle screen once the player agrees to the question that a refusal can
	 * raise. TAG keeps the shown tactic, so that onEnter finds it on the way back.
	 */
	private onClick2(): void {
		host().removeAllLayers();
		MagicStudyMainLayer.TAG = this.lastPageIndex;
		SceneManager.showLayer(LAYER_ID.EIGHTBATTLEMAINLAYER);
	}

	// ---- replies

	/** Of the inlay and of the claim, which their pop-ups send. */
	readonly messageCallback = (reply: response6002 | response6004 | undefined, code: number, msgId: number): void => {
		if (code !== CODE.OK) Rules.showTipsByCode(code, (question) => askIf(true, question, () => this.onClick2()));
		else if (msgId === int(MSG_ID_TACTICAL_INLAY)) this.onInlaid(reply ?? {});
		else this.onClaimed(reply ?? {});
	};

	private onInlaid(reply: response6004): void {
		MSG_tactical_inlay.recv(reply);
		UI_Tools.showTips(STRID.JHCG);
		host().removeTopActiveMagic();
		// The id of the inlaid point counts from 1, the list from 0.
		const item = this.allMagicList[MSG_tactical_inlay.clientInfo.id - 1];
		// Read before the refresh below brings the new value, so that the float can start from the
		// old one.
		const oldZhanLi = DataManager.roleBaseInfo.fight;
		if (item && this.running) {
			const flash = item.ui.addChild(UI_Tools.createNewUIAnimation("shaizi"));
			flash.position = pt(item.ui.width / 2, item.ui.height / 2);
			flash.play(INLAY_MOVEMENT);
		}
		// Points, page and gains wait until role and items are refreshed. The player may have left
		// by then, hence the second look at `running`.
		afterRefresh(`${ROLE_FLAG.ROLE},${ROLE_FLAG.ITEM}`, () => {
			if (!item || !this.running) return;
			this.draw();
			this.turnToNextPoint();
			Gains.float(Gains.risen(bonusOf([item.point])), oldZhanLi);
		});
	}

	private onClaimed(reply: response6002): void {
		// Looked up before recv, since the reply may move tacticalRewardReceive on to the next
		// reward.
		const rewards = DataManager.getBaseTacticalRewardInfoById(mastery().tacticalRewardReceive)?.rewards ?? "";
		MSG_tactical_reward.recv(reply);
		receive(rewards, () => this.running && this.draw());
	}
}
