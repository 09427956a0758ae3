/*
 * Shows the chronicle as a strip of chapter cells above a book of pages, and lets the player light
 * the next point. The level in the role's record decides everything: which chapter is reached,
 * which points are lit and what the next one costs. A tap on the light button sends the request,
 * and only after the record has been refreshed does the screen compare levels and celebrate. Strip
 * and book are kept in step by `turnTo` and `pageViewEvent`, and `draw` can be called at any time
 * to match the present level.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { DIR_ICON, getIconPath, ui_kejiyanjiu2_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { fadeIn, find, ListView, listen, moveBy, PageView, Panel, Picture, pt, rgb, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType, getItemListByStr } from "#model/items";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { chapterAfter, countBonus, countChapters, giftOf, STUDY_SCROLL } from "#model/tech-study/chronicle";
import { MSG_RESULT_TECH_STUDY as CODE, MSG_Tech_study } from "#msg/tech-study";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { MORE_BUFF_TYPE } from "#ui/tower/args";
import { CellStrip } from "#ui/widgets/cell-strip";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { burst, ChapterPage } from "./chapter-page";

/** The row of the table `icon` that names the first chapter. */
const FIRST_CHAPTER_ICON = 201;
const PITCH = 140;
const NAME_Y = -22;
/** A chapter's painting is made for the tallest scroll; a lower one shows the middle of it. */
const PAINTING = { width: 620, height: 1040 };
const SLIDE = { way: 400, seconds: 0.3 };
const TURN = 0.2;
const [ENOUGH, TOO_FEW] = [rgb(255, 207, 90), rgb(255, 104, 84)];

const REFUSALS = { [CODE.ERROR]: STRID.DLISB, [CODE.LESSITEM]: STRID.DJUBZ, [CODE.MAXLEVEL]: STRID.DJYM };

/**
 * Chapters count from 0 in this code, so chapter 0 has row 201 and chapter 3 row 204.
 */
const iconOf = (chapter: number) => DataManager.getBaseIconInfoById(FIRST_CHAPTER_ICON + chapter);
/**
 * Read afresh at every call, as the level changes while the screen is open.
 */
const techLevel = (): number => DataManager.roleBaseInfo.technologylevel;

/** The chronicle: an unrolled scroll whose points are lit one after the other, and strengthen every hero. */
export class TechStudy extends PlaceScreen {
	private readonly tabs = find(this.ui, "slv_kjyj1_kejiyanjiu", ListView);
	private readonly strip = new CellStrip(this.tabs, PITCH);
	private readonly paper = find(this.ui, "slv_kjyj2_dianliang", Panel);
	private readonly painting = this.paper.addChild(new Picture());
	private readonly book = this.paper.addChild(new PageView());
	/**
	 * One page for each chapter, all empty at first; `draw` fills them as the player comes near.
	 */
	private readonly pages = Array.from({ length: countChapters() }, (_, chapter) => new ChapterPage(chapter));
	private readonly light = this.button("btn_kjyj2_weidianliang");

	constructor() {
		super({ layout: ui_kejiyanjiu2_json, title: STRID.KJ_BIAOTI, topInfo: UI_TopInfoPanel.TYPE.Rank });
		this.hideChatButton();
		const { paper, painting, book } = this;
		painting.stretch(PAINTING.width, PAINTING.height);
		painting.position = pt(paper.width / 2, paper.height / 2);
		book.name = "pages";
		book.size = paper.size;
		for (const page of this.pages) {
			// Must come before the page's first `draw`, which places the points by this size.
			page.size = paper.size;
			book.addChild(page);
		}
		book.onTurn((chapter) => this.pageViewEvent(chapter));
		this.fillStrip();
		const scroll = getItemByIdAndType(ITEM_TYPE.ITEM, STUDY_SCROLL);
		if (scroll)
			ItemCell.inBox(find(this.ui, "panel_scrolls", Panel))
				.showItem({ ...scroll, name: "" })
				.openDetailOnTap(scroll);

		this.light.addChild(new GuideMark(GUIDE_BTN_NAME.SANGUOZHI_LIGHT));
		// The sound answers the finger at once, but the request waits until the touch ends on the
		// button.
		this.light.onTouch((phase) => {
			if (phase === "began") AudioManager.playEffectByID(SOUND_ID.STRENGTHEN);
			if (phase === "ended") this.dianliang();
		});
		this.onButton("btn_kjyj2_shuxingjiacheng", () =>
			SceneManager.getTopLayer().showTowerMoreBuffLayer(countBonus(techLevel()), MORE_BUFF_TYPE.TECH),
		);
		// Once the record has caught up, the chapter reached may be another than the one on view.
		listen(this, RECORD_CAUGHT_UP, () => this.turnTo(chapterAfter(techLevel())));
		followRecord(this, () => this.draw());
	}

	private fillStrip(): void {
		this.strip.fill(this.pages.length, (chapter) => this.turnTo(chapter));
		this.strip.cells.forEach((cell, chapter) => {
			const row = iconOf(chapter);
			cell.name = `chapter${chapter + 1}`;
			cell.setIcon(getIconPath(row?.img ?? ""));
			const name = cell.createLabel(20);
			name.text = row?.name ?? "";
			cell.setProps(name, 0, pt(cell.width / 2, NAME_Y));
		});
	}

	protected override onEnter(): void {
		super.onEnter();
		// Without a turning time, so that the screen opens at the reached chapter instead of
		// leafing to it.
		this.book.turnTo(chapterAfter(techLevel()), 0);
		this.strip.choose(this.book.current, 0);
		for (const panel of [this.tabs, this.book]) {
			// Both are set 400 to the right and run back by the same way, so they end where the
			// layout put them.
			panel.x += SLIDE.way;
			panel.run(moveBy(SLIDE.seconds, -SLIDE.way, 0));
		}
	}

	// ---- draw

	/** The next chapter slides in; a further one is there at once. */
	private turnTo(chapter: number): void {
		this.book.turnTo(chapter, Math.abs(chapter - this.book.current) === 1 ? TURN : 0);
	}

	private pageViewEvent(chapter: number): void {
		this.draw();
		this.strip.choose(chapter, TURN);
		// The chapter's number gets two digits behind a fixed 0: chapter 0 takes
		// `xunzhang_001.png`, chapter 11 `xunzhang_012.png`.
		const file = `${DIR_ICON}xunzhang_0${String(chapter + 1).padStart(2, "0")}.png`;
		// With the same painting there is nothing to fade in, and a fade would only make it
		// flicker.
		if (file === this.painting.file) return;
		this.painting.file = file;
		// When pages turn quickly, an earlier fade may still be running and would work on the same
		// opacity.
		this.painting.stopActions();
		this.painting.opacity = 0;
		this.painting.run(fadeIn(0.5));
	}

	private draw(): void {
		const level = techLevel();
		const [shown, reached] = [this.book.current, chapterAfter(level)];
		// The neighbours are drawn too, so that a swipe does not uncover an empty page. At chapter
		// 4 these are 3, 4 and 5. At chapter 0 the `Math.max` matters, as `slice` would count a
		// start of -1 from the end.
		for (const page of this.pages.slice(Math.max(0, shown - 1), shown + 2)) page.draw(level);
		this.strip.cells.forEach((cell, chapter) => {
			// Chapters beyond the reached one are gray and without quality, whatever their table
			// row says.
			cell.setQuality(chapter > reached ? 0 : (iconOf(chapter)?.pinzhi ?? 0));
			cell.setIconGray(chapter > reached);
		});

		// Only the reached chapter has a point to light, the one right after the level: at level
		// 7, row 8. On other chapters, the line about being open or not takes the place of the
		// panel with the cost.
		const next = shown === reached ? DataManager.getBaseTechRewardInfoById(level + 1) : null;
		find(this.ui, "pl_kjyj2_yanjiu", Widget).visible = next !== null;
		this.write("lb_kjyj2_wkq_ydl", shown > reached ? STRID.WKQ : STRID.YKQ).visible = next === null;
		if (!next) return;
		const itemNum = heldItems(STUDY_SCROLL);
		this.write("lb_kjyj2_qdshuxing", makeStr(STRID.DLH, next.desc)).keepsToOneLine = true;
		// With 3 scrolls held and 5 needed it reads 3/5 in the warning colour. The colour is all
		// that changes; the button can still be tapped.
		this.write("lb_kjyj2_xiaohao", `${itemNum}/${next.itemcost}`).color =
			itemNum < int(next.itemcost) ? TOO_FEW : ENOUGH;
	}

	// ---- lighting

	/** Whether the scrolls are enough, the server says. */
	private dianliang(): void {
		GuideManager.onBtnPressed(this.light);
		const free = UI_Tools.holdButton(this.light);
		// Kept from before the request, as the only measure of whether the refresh has brought a
		// new point.
		const before = techLevel();
		const lit = (): void => {
			GuideManager.checkPlayGuide();
			// The new level is read from the record, not from the reply, so everything that needs
			// it waits for role and items to be refreshed. The button is freed only then as well.
			afterRefresh(`${ROLE_FLAG.ROLE},${ROLE_FLAG.ITEM}`, () => {
				free();
				if (techLevel() > before) this.showLit(techLevel());
			});
		};
		MSG_Tech_study.send(onReply(lit, REFUSALS));
	}

	/**
	 * Tells the player what the point brought, its gift or else its description, even if the
	 * screen has been closed meanwhile. The rest concerns the screen alone and is left out when it
	 * no longer runs.
	 */
	private showLit(level: number): void {
		const point = DataManager.getBaseTechRewardInfoById(level);
		if (!point) return;
		const gift = getItemListByStr(giftOf(point));
		if (gift.length > 0) UI_Tools.showReward(gift);
		else UI_Tools.showTips(point.desc);
		if (!this.running) return;
		// The chapter before and after this point. If `chapterAfter` gives 0 for level 4 and 1 for
		// level 5, then lighting point 5 opens chapter 1, while the burst over the point belongs
		// on page 0.
		const [chapter, next] = [chapterAfter(level - 1), chapterAfter(level)];
		// Comes before the burst, because it builds the page if need be and shows the point as
		// lit.
		this.draw();
		this.pages[chapter]?.setLevelUp(level);
		// False within a chapter, and undefined if the strip has no cell for the next one; either
		// way the book stays where it is.
		const opened = next > chapter && this.strip.cells[next];
		if (!opened) return;
		this.turnTo(next);
		burst(opened);
	}
}
