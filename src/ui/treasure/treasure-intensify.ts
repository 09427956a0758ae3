/*
 * Grows one treasure: the tab in front sends a request, and the reply becomes redrawn figures, a
 * struck showpiece and floating gains. The treasure arrives through the shared `args`, whose
 * `info` and `type` follow the record and the chosen tab from then on. `expect` snapshots the
 * treasure, the masters and the fight value, so it has to run before the server's changes reach
 * the record. Its callback tells the tab of the success, waits for the refresh and lets `grown`
 * compare the snapshot with the fresh treasure. The tab is then locked until a timer or a change
 * of tab calls `unlock`.
 */
import { bigImage_baowu_baoku_webp, ui_baowu_qianghua_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, layOut, Panel, Picture, Text } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { RoleTreasure } from "#model/record/role-treasure";
import type { GearMasterInfo } from "#model/tank/gear";
import { isRed, mergeTabGate, type TreasureGrowth } from "#model/treasure/growth";
import { TreasureManager } from "#model/treasure/treasure-manager";
import { SKILL_LINE } from "#ui/equipment/args";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Showpiece } from "#ui/widgets/showpiece";
import { TabFrame } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { type GainLine, Gains, masterBlock } from "#utils/gains";
import { onReply } from "#utils/replies";
import { treasureIntensifyArgs as args, FLAG } from "./args";
import { GROWTH_NAMES } from "./growth-names";
import { MergeTab, RefineTab } from "./step-tabs";
import { StrengthenTab } from "./strengthen-tab";
import type { GrowthReply, TreasureTab, Treasury } from "./treasure-tab";

/** Seconds that the gains take to arrive. */
const SHOW_TIME = 2.5;

/**
 * The middle entry is a key of GearMasterInfo; `as const` keeps it a literal, so `after?.[which]`
 * stays typed.
 */
const MASTERS = [
	[FLAG.INTENSIFY, "curUpgradeMaster", STRID.BWQHDS],
	[FLAG.REFINE, "curRefineMaster", STRID.BWJLDS],
] as const;

/** The masters that the wearer's two treasures have just reached together. */
const masterLines = (before: GearMasterInfo | null, after: GearMasterInfo | null): GainLine[] =>
	MASTERS.flatMap(([kind, which, title]) => {
		const level = TreasureManager.getMasterLevelByType(after, kind);
		// Strictly greater: going from 4 to 5 gives a block titled with 5, while 5 to 5, or a
		// fall, gives an empty array that flatMap drops.
		const hasRisen = level > TreasureManager.getMasterLevelByType(before, kind);
		return hasRisen ? masterBlock(title + level, after?.[which]?.effect) : [];
	});

/** How things stood before a request. */
interface Standing {
	treasure: RoleTreasure;
	masters: GearMasterInfo | null;
	fight: number;
}

/** One treasure grows: the treasury, a tab for each way of growing, and the way from a request to its gains. */
export class TreasureIntensify extends FullScreen implements Treasury {
	/**
	 * A blank treasure stands in until `onEnter`. It and `stage` are declared ahead of the tabs
	 * because initialisers run in order and each tab is handed `this`.
	 */
	info = new RoleTreasure();
	readonly stage = find(this.ui, "panel_stage", Panel);

	private readonly room = this.stage.addChild(
		new Showpiece({ painting: bigImage_baowu_baoku_webp, life: "baowu_huopen" }),
		-1,
	);
	private readonly skills = this.onButton("btn_sflqh_jineng", () => this.showSkills());
	private readonly strengthen = new StrengthenTab(this);
	private readonly pages: Record<TreasureGrowth, TreasureTab> = {
		[FLAG.INTENSIFY]: this.strengthen,
		[FLAG.REFINE]: new RefineTab(this),
		[FLAG.MERGE]: new MergeTab(this),
	};
	private readonly tabs = new TabFrame<TreasureTab>(
		GROWTH_NAMES.map(([id, name]) => ({
			id,
			button: this.button(`btn_sflqh_${name}`),
			page: () => this.pages[id],
			// Merging alone is tested at the moment of the tap; refining is locked beforehand in
			// `onEnter`.
			allows: () => id !== FLAG.MERGE || this.allowsMerge(),
		})),
	);

	private readonly redraw = followRecord(this, () => this.draw(), {
		// One counting preview makes the whole screen busy, since `draw` shows the previews of all
		// pages afresh, hidden ones included.
		isBusy: () => Object.values(this.pages).some(({ preview }) => preview.isCounting),
	});

	constructor() {
		super(ui_baowu_qianghua_json);
		find(this.ui, "panel_page", Panel).addChild(this.tabs);
		for (const [id] of GROWTH_NAMES) this.tabs.page(id);
		// Set before `onEnter` shows a tab, because `onEnter` has no draw of its own.
		this.tabs.onChange = (id) => this.tabChanged(id);
		for (const back of [this.button("btn_sflqh_fanhui"), this.room.picture])
			UI_Tools.onClick(back, () => SceneManager.showLastLayer());
		this.hideChatButton();
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.EQUIP);
	}

	protected override onEnter(): void {
		// Looked up again by id, so the screen works on the record's current treasure and not on
		// the object the caller held.
		const treasure = TreasureManager.getTreasureInfoById(args.info?.id ?? "");
		if (!treasure) return this.turnBack();
		this.info = treasure;
		const isRefineOpen = isOpen(LEVELLIMIT_TYPE.TREASURE_JINLIAN);
		this.tabs.setLocked(FLAG.REFINE, !isRefineOpen);
		find(this.ui, "img_sflqh_suo", Picture).visible = !isRefineOpen;
		this.button("btn_sflqh_rongjin").visible = isRed(treasure);
		layOut(this.ui);
		// Both fits read the stage's size, so they follow the layout.
		this.room.fit(this.stage.size);
		this.strengthen.slots.fit(this.stage.size);
		// With `||` a type of 0 falls back to strengthening just as a missing one does.
		this.tabs.show(args.type || FLAG.INTENSIFY);
	}

	// ---- drawing

	private draw(): void {
		const treasure = TreasureManager.getTreasureInfoById(this.info.id);
		if (!treasure) return;
		// Keeping `args.info` current also serves the treasure list, which reads its id to find
		// the drawer to return to.
		this.info = args.info = treasure;
		const name = find(this.ui, "lb_tanke_mingcheng", Text);
		name.text = treasure.getBaseInfo()?.TreasureName ?? "";
		name.color = UI_Tools.getColorWithQuality(treasure.getQuality());
		this.room.present(treasure.getFigureSrc(), treasure.getQuality(), treasure.treasureMergeLevel > 0);
		for (const page of Object.values(this.pages)) page.draw(treasure);
	}

	// ---- taps

	private allowsMerge(): boolean {
		// A null gate means that merging is allowed; otherwise the tip is shown here, as a side
		// effect of the question.
		const gate = mergeTabGate(this.info);
		if (gate) UI_Tools.showTips(gate.tip);
		return !gate;
	}

	/** What floats and counts ends, and the labels say what they were to come to. */
	private tabChanged(id: number): void {
		args.type = id;
		this.skills.visible = isRed(this.info) && id !== FLAG.INTENSIFY;
		this.strengthen.slots.visible = id === FLAG.INTENSIFY;
		if (id === FLAG.REFINE) this.strengthen.showHeads([]);
		Gains.stop(Object.values(this.pages).flatMap(({ preview }) => preview.labels.flat()));
		this.room.stop();
		// Without this, a tab left in the middle of its gains would stay disabled until the timer
		// ran out.
		this.unlock();
		this.draw();
	}

	private showSkills(): void {
		const { treasureId, treasureRefiningLevel, treasureMergeLevel } = this.info;
		const host = SceneManager.getTopLayer();
		// The button is hidden on the strengthening tab, so what is left for the other branch is
		// refining.
		if (args.type === FLAG.MERGE) host.showGodClothingSkill(SKILL_LINE.TREASURE_MERGE, treasureId, treasureMergeLevel);
		else host.showGodClothingSkill(SKILL_LINE.TREASURE_REFINE, treasureId, treasureRefiningLevel);
	}

	// ---- requests

	expect(tab: TreasureTab): GrowthReply {
		const player = DataManager.roleBaseInfo;
		// A copy, because the levels from before the request must outlast a record that is updated
		// in place.
		const treasure = Object.assign(new RoleTreasure(), this.info);
		const before = { treasure, masters: treasure.getMasterInfo(), fight: player.fight };
		return onReply<"2005">(({ tankfight }) => {
			const wearer = player.heroList.get(treasure.tankSeqId);
			// Written before the `alive` test: the wearer's fight value belongs to the record and
			// must be right even if the screen has closed.
			if (wearer && tankfight !== undefined) wearer.tankfight = tankfight;
			if (this.alive) tab.granted();
			// `alive` is asked again here, as the player may leave between the reply and the
			// refresh.
			afterRefresh(tab.flags.join(","), () => this.alive && this.grown(tab, before));
		}, tab.refusals);
	}

	private grown(tab: TreasureTab, { treasure, masters, fight }: Standing): void {
		// Comes first because `draw` is what puts the refreshed treasure into `this.info`, which
		// is compared below.
		this.redraw();
		const former = tab.linesOf(treasure);
		// The first line is the level. If it stands still but experience goes from 300 to 380, the
		// outcome is a tip of 80 and no lock; if neither moves, nothing is shown.
		const hasRisen = tab.linesOf(this.info)[0]?.now !== former[0]?.now;
		const exp = this.info.treasureexp - treasure.treasureexp;
		if (!hasRisen && exp === 0) return;
		AudioManager.playEffectByID(SOUND_ID.STRENGTHEN);
		this.room.strike();
		if (!hasRisen) return UI_Tools.showTips(makeStr(STRID.BWJYZJ, exp));
		const gains = tab.preview.countFrom(former, tab.headlines(this.info));
		Gains.float([...masterLines(masters, this.info.getMasterInfo()), ...gains], fight, this.room.foot);
		tab.setEnabled(false);
		this.scheduleOnce(this.unlock, SHOW_TIME);
	}

	/**
	 * An arrow field, so that scheduling and unscheduling name the same bound function. Cancelling
	 * first keeps an old timer from ending a later lock too soon.
	 */
	private readonly unlock = (): void => {
		this.unschedule(this.unlock);
		for (const page of Object.values(this.pages)) page.setEnabled(true);
	};
}
