/*
 * Shows a strip of treasure cells and a book with one page for each of them, and keeps the two on
 * the same index. `rebuild` makes both from the list of `updateChipsData`; `draw` follows the
 * record and rebuilds when that list has changed. Each turn ends in `turned`, which stores the
 * treasure in the shared `args`, where `rebuild` looks for the page to open. From a page the
 * player goes on to a piece's details, to the rivals who may hold it, or to composing, during
 * which `draw` leaves the pages alone.
 */
import { GUIDE_BTN_NAME, GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_jxld_junxielueduo1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { find, ListView, Node, PageView, Panel, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType } from "#model/items";
import { FIRST_TREASURE, truceLeft } from "#model/snatch/robbing";
import { TreasureManager, treasureOf } from "#model/treasure/treasure-manager";
import { MSG_snatch_rival_list, MSG_treasure_combine } from "#msg/snatch";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CellStrip } from "#ui/widgets/cell-strip";
import { Suspense } from "#ui/widgets/suspense";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { AltarPage, circleOn } from "./altar-page";
import { snatchTreasureArgs as args, chooseRivalArgs } from "./args";
import { COMPOSE_REFUSALS, LIST_REFUSALS } from "./refusals";

const { TREASURE_CHIP, TREASURE } = ROLE_FLAG;
/** How far below the treasure the painting has the top of its altar. */
const ALTAR = 105;

/** A page for each treasure whose pieces can be robbed: it floats over the altar, and there it is put together. */
export class SnatchTreasure extends PlaceScreen {
	readonly guideSceneName = GUIDE_SCENE_NAME.SNATCH_TREASURE;

	private readonly strip = new CellStrip(find(this.ui, "slv_tzjxldjxld1_baowu", ListView), 100);
	private readonly book = find(this.ui, "slv_tzjxldjxld2_1_hecheng", PageView);
	private readonly composeButton = this.button("btn_tzjxldjxld2_1_hecheng");
	private readonly truceButton = this.onButton("btn_tzjxldjxld1_mianzhan", () =>
		SceneManager.getTopLayer().showWarFreeLayer(),
	);
	private readonly truceTime = new TickingLabel(find(this.ui, "lb_truce_time", Text));
	/** Takes every touch while a treasure comes together. */
	private readonly cover = find(this.ui, "panel_cover", Panel);
	private readonly suspense = this.addChild(new Suspense());
	/**
	 * In the order of the strip's cells, so one index serves both. `rebuild` replaces the array as
	 * a whole.
	 */
	private pages: AltarPage[] = [];

	constructor() {
		super({ layout: ui_tiaozhan_jxld_junxielueduo1_json, title: STRID.DUOBAO });
		const { middle, scale } = circleOn(this.book.size);
		const altar = find(this.ui, "panel_altar", Node);
		// The offset grows and shrinks with the page's circle: at a scale of 0.8 the altar stands
		// 105 × 0.8 = 84 below the circle's middle. `toWorld` gives a world height, and
		// subtracting `this.ui.y` makes it one within the layout.
		altar.y = this.book.toWorld(pt(0, middle.y - ALTAR * scale)).y - this.ui.y;
		altar.addChild(UI_Tools.createNewUIAnimation("baowu_huopen")).play(0);
		this.write("lb_truce", STRID.SYMZSJ);
		this.book.threshold = 10;
		this.book.onTurn((index) => this.turned(index));
		UI_Tools.onGuidedClick(this.composeButton, GUIDE_BTN_NAME.ROB_COMPOSE, () => this.compose());
		this.hideChatButton();
		followRecord(this, () => this.draw());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.rebuild();
		this.drawTruce();
		// This needs the pages that `rebuild` has just made. The flag is set by a rob that found
		// the wanted piece and cleared right after its use, so a later entry does not make the
		// piece shine again.
		if (chooseRivalArgs.haveChip) this.page?.shine(MSG_snatch_rival_list.clientInfo.treasureChipId);
		chooseRivalArgs.haveChip = false;
		// Somebody may have robbed the player meanwhile.
		afterRefresh(`${TREASURE_CHIP}`, () => this.alive && GuideManager.isGuiding() && this.open(FIRST_TREASURE));
	}
	protected override onExit(): void {
		// 0 stands for no treasure. Unless something sets it before the next entry, `rebuild` then
		// falls back to the first complete treasure.
		args.treasureId = 0;
		GuideManager.unregisterTarget(GUIDE_BTN_NAME.ROB_PIECE_BTN);
	}

	private get page(): AltarPage | undefined {
		return this.pages[this.book.current];
	}

	// ---- drawing

	private rebuild(): void {
		const showListArr = TreasureManager.updateChipsData();
		// Read before `open`, because `turned` overwrites `args.treasureId`. During the guide the
		// first treasure wins over the one last looked at.
		const wanted = GuideManager.isGuiding() ? FIRST_TREASURE : args.treasureId;
		this.strip.fill(showListArr.length, (index) => this.select(index));
		this.book.removeChildren();
		this.pages = showListArr.map((id) =>
			this.book.addChild(new AltarPage(id, this.book.size, (chipId) => this.onChip(chipId))),
		);
		this.drawStrip();
		// The wanted treasure if it is still listed, else the first complete one. If there is none
		// either, `find` gives undefined and `open` takes page 0.
		this.open(showListArr.includes(wanted) ? wanted : showListArr.find(TreasureManager.isComplete));
		this.page?.spread();
	}

	/** The pages stay, unless the player has other treasures' pieces now. */
	private draw(): void {
		this.drawTruce();
		// A change of the record must not replace the page whose animation is running. `composed`
		// rebuilds afterwards and so catches up on what is skipped here.
		if (this.cover.visible) return;
		if (TreasureManager.updateChipsData().join() !== this.pages.map(({ treasureId }) => treasureId).join())
			return this.rebuild();
		this.drawStrip();
		for (const page of this.pages) page.draw();
		// The page has not moved, but its treasure may have become complete or incomplete, and
		// `turned` sets the button's brightness by that.
		this.turned(this.book.current);
	}

	private drawStrip(): void {
		this.pages.forEach(({ treasureId }, index) => {
			const [cell, item] = [this.strip.cells[index], getItemByIdAndType(ITEM_TYPE.TREASURE, treasureId)];
			if (!cell || !item) return;
			cell.name = `treasure${treasureId}`;
			cell.showItem({ ...item, name: "" });
			UI_Tools.showRedDotAction(cell, TreasureManager.isComplete(treasureId));
		});
	}

	private drawTruce(): void {
		const left = truceLeft();
		const show = (isAtPeace: boolean): void => {
			this.truceButton.visible = !isAtPeace;
			find(this.ui, "panel_truce", Panel).visible = isAtPeace;
		};
		// Peace is shown before the countdown starts. In the other order, an end reported during
		// the call to `countDown` would be painted over.
		show(true);
		this.truceTime.countDown(left, () => show(false));
	}

	// ---- turning

	/** At once; without a treasure, the first page. */
	private open(treasureId?: number): void {
		// `findIndex` gives -1 for an unknown or missing treasure, which `Math.max` turns into the
		// first page.
		const index = Math.max(
			0,
			this.pages.findIndex((page) => page.treasureId === treasureId),
		);
		this.strip.choose(index, 0);
		this.book.turnTo(index, 0);
	}

	private select(index: number): void {
		// The page is built before the book moves, so that it is not empty on arrival. From page
		// 2, a tap on cell 3 turns with the default time, while a tap on cell 5 jumps at once
		// instead of running past the pages between.
		this.pages[index]?.build();
		this.book.turnTo(index, Math.abs(index - this.book.current) > 1 ? 0 : undefined);
	}

	private turned(index: number): void {
		// Builds the page and its neighbours: index 3 gives pages 2 to 4, index 0 gives pages 0
		// and 1. Without `Math.max`, index 0 would pass -1 to `slice`, which counts from the end.
		for (const page of this.pages.slice(Math.max(0, index - 1), index + 2)) page.build();
		this.strip.choose(index);
		args.treasureId = this.page?.treasureId ?? 0;
		this.composeButton.bright = TreasureManager.isComplete(args.treasureId);
	}

	// ---- robbing and composing

	private onChip(chipId: number): void {
		// A piece the player holds shows its details; a missing one leads to the rivals.
		if (TreasureManager.seekChipNum(chipId) > 0)
			return SceneManager.getTopLayer().showDetailInfo(ITEM_TYPE.TREASURE_PIECE, chipId);
		args.treasureId = treasureOf(chipId);
		// The choice stays in the message object after sending: `onEnter` reads it to make the
		// piece shine, and a rob's result is compared with it.
		MSG_snatch_rival_list.clientInfo.treasureChipId = chipId;
		MSG_snatch_rival_list.send(
			onReply(
				(reply) => {
					MSG_snatch_rival_list.recv(reply);
					// The list is stored in any case, but an answer that comes after this screen
					// has gone must not open the next one.
					if (this.alive) SceneManager.showLayer(LAYER_ID.CHOOSERIVAL);
				},
				LIST_REFUSALS,
				// Somebody has robbed the player meanwhile.
				() => afterRefresh(`${TREASURE_CHIP}`),
			),
		);
	}

	private compose(): void {
		const { page } = this;
		if (!page || !TreasureManager.isComplete(page.treasureId)) return UI_Tools.showTips(STRID.QCQSYS);
		// `page` was taken at the tap, so the animation and the tip concern the same treasure even
		// if the book has turned meanwhile. The cover goes up before the refresh because `draw`
		// returns early while it is visible; otherwise the spent pieces could remove the page
		// before its animation.
		const granted = (): void => {
			if (this.alive) this.cover.visible = true;
			afterRefresh(`${TREASURE_CHIP},${TREASURE}`, () => {
				const tell = this.suspense.hold(() => this.composed(page.treasureId));
				if (this.running) page.compose(tell);
			});
		};
		MSG_treasure_combine.clientInfo.treasureId = page.treasureId;
		MSG_treasure_combine.send(onReply(granted, COMPOSE_REFUSALS));
	}

	private composed(treasureId: number): void {
		// The screen may have stopped running by now. The cover, the pages and the details are
		// then left alone, but the tip below still tells of the success.
		if (this.running) {
			this.cover.visible = false;
			this.rebuild();
			SceneManager.getTopLayer().showDetailInfo(ITEM_TYPE.TREASURE, treasureId);
		}
		UI_Tools.showTips(makeStr(STRID.BWHCCG, DataManager.getBaseTreasureInfoById(treasureId)?.TreasureName ?? ""));
	}
}
