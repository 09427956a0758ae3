/*
 * Plays a story dialogue as a queue of pages: one for each line, then one for the reward if the
 * last line has it. `showDialogue` takes the next page, on a tap or by timer, and an empty queue
 * leads to `endStory`. Each page locks taps for a moment through `isLocked`. Bubbles pile up in
 * `stack`, which a drag scrolls inside `area`; `isScrolling` keeps the end of such a drag from
 * turning the page.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_juqing_duihua_json, ui_juqing_jiangli_json } from "#cfg/res.gen";
import { switches } from "#cfg/switches";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	call,
	clamp,
	delay,
	fadeIn,
	fadeOut,
	find,
	forever,
	hits,
	moveTo,
	Node,
	Panel,
	Picture,
	pt,
	sequence,
	Text,
	type Touch,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { getImageInfoById, getItemByIdAndType } from "#model/items";
import { shownQuality } from "#model/shown-quality";
import { type Story, StoryManager } from "#model/story/story-manager";
import { MSG_update_Story } from "#msg/role";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { frames } from "#utils/motion";
import { StoryLayer } from "./story-layer";
import { UI_StoryPanel } from "./story-panel";
import { StoryPortrait } from "./story-portrait";

type Line = ConfigRow<"DialogueStep">;

/** Seconds: a line stands at least so long, and so long without a tap; the closing takes so long. */
const LEAST = 0.5;
const LONGEST = 3;
const CLOSING = 1;
/** A finger that moves so far at once scrolls. */
const DRAG = 20;
const ON_THE_LEFT = "1";

/** Up to an empty entry, a "0" or the line with a reward. Steps that the table lacks are left out. */
function linesOf({ dialogue }: Story): Line[] {
	const lines: Line[] = [];
	for (const id of dialogue.split(";")) {
		// The reward test looks at the line kept last, so that line itself is included. "3;4;0;5"
		// gives steps 3 and 4, and so does "3;4;5" if step 4 has a reward.
		if (id === "" || id === "0" || lines.at(-1)?.reward) break;
		const line = StoryManager.getBaseDialogueStepById(id);
		if (line) lines.push(line);
	}
	return lines;
}

/** Plays a dialogue: the speakers on both sides, their lines below them, the newest on top. Only the older fights do. */
export class TopGameStoryLayer extends StoryLayer {
	static getLayer = (): TopGameStoryLayer | null => SceneManager.getTopLayer().gameStoryLayer;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_juqing_duihua_json));
	private readonly area = find(this.ui, "panel_lines", Panel);
	private readonly stack = this.area.addChild(new Node());
	private readonly arrow = find(this.ui, "img_arrow", Picture);
	private readonly left = this.addPortrait("panel_left");
	private readonly right = this.addPortrait("panel_right");
	private newest: UI_StoryPanel | null = null;
	/** What is still to be shown. */
	private readonly pages: (() => void)[];
	/**
	 * Starts locked, so a tap during the opening slide does nothing.
	 */
	private isLocked = true;
	private isScrolling = false;

	constructor(
		readonly info: Story,
		whenOver?: () => void,
	) {
		super("skin/shade", whenOver);
		if (switches.LOW_PHONE) find(this.ui, "img_ground", Picture).file = "skin/shade";
		const lines = linesOf(info);
		const reward = lines.at(-1)?.reward;
		// Each page is a function that runs when its turn comes, so no bubble is built ahead of
		// time.
		this.pages = lines.map((line) => () => this.showLine(line));
		if (reward) this.pages.push(() => this.showReward(reward));

		// The layout is drawn for the tallest window; its lower part stays below a shorter one.
		const home = this.height * 0.45 - this.area.height;
		// Puts the foot of the area at the foot of the window and its top at 45% of the height.
		// With a window of 1000 and an area of 600, `home` is -150: the area moves up by 150
		// inside the layout and shrinks to 450.
		this.area.y = -home;
		this.area.height += home;
		// Starts a whole window below its place, and the first page waits until the slide is over.
		this.ui.y = home - this.height;
		const begin = call(() => this.showDialogue());
		this.ui.run(sequence(moveTo(LEAST, 0, home), begin));
	}

	private addPortrait(place: string): StoryPortrait {
		// The drawn panel only lends its position. Order -1 keeps the portrait behind the rest of
		// the layout.
		return this.ui.addChild(new StoryPortrait(find(this.ui, place, Panel).position), -1);
	}

	// ---- pages

	private readonly showDialogue = (): void => {
		// Cancels the timer of the page before. After a tap it would still be pending and would
		// turn the new page too early. This needs the same function object each time, hence the
		// arrow field.
		this.unschedule(this.showDialogue);
		const page = this.pages.shift();
		if (!page) return this.endStory();
		page();
		this.isLocked = true;
		this.scheduleOnce(this.unlock, LEAST);
		// The last page gets no timer: it stands until a tap, which then finds the queue empty and
		// ends the story.
		if (this.pages.length > 0) this.scheduleOnce(this.showDialogue, LONGEST);
	};
	private readonly unlock = (): void => {
		this.isLocked = false;
	};

	private showLine({ dialogueRoleId, dialogueContent, rolePosition }: Line): void {
		const player = DataManager.roleBaseInfo;
		// A line without a role id is spoken by the player, with the main tank's picture and the
		// player's own name.
		const kind = dialogueRoleId ? DataManager.getBaseTankInfoById(dialogueRoleId) : player.getMainTank()?.getBaseInfo();
		const isLeft = rolePosition === ON_THE_LEFT;
		(isLeft ? this.left : this.right).speak(dialogueRoleId, getImageInfoById(kind?.TankId ?? "")?.image ?? "");
		(isLeft ? this.right : this.left).listen();
		const name = dialogueRoleId ? (kind?.Tankname ?? "") : player.rolename;
		this.addPanel(new UI_StoryPanel(dialogueContent, name, isLeft));
	}

	private addPanel(panel: UI_StoryPanel): void {
		this.newest?.setGray();
		this.newest = this.stack.addChild(panel);
		panel.y = this.stack.height;
		this.stack.height += panel.height;
		// Brings the top of the stack level with the top of the area, which also undoes any
		// scrolling. With an area of 450 and bubbles adding up to 500, y is -50 and the oldest 50
		// slip below the edge.
		this.stack.y = this.area.height - this.stack.height;
		// There is a single arrow, which moves from bubble to bubble. Its old blinking has to be
		// stopped before the new one starts.
		this.stack.addChild(this.arrow, 1).position = pt(panel.width - 70, panel.y + 16);
		this.arrow.stopActions();
		this.arrow.opacity = 0;
		this.arrow.run(sequence(delay(1), forever(sequence(fadeIn(0.5), fadeOut(0.5)))));
	}

	/** It is only shown: the server gives it. */
	private showReward(reward: string): void {
		for (const portrait of [this.left, this.right]) portrait.listen();
		this.newest?.setGray();
		const [id = "", count = ""] = reward.split(",");
		const item = getItemByIdAndType(ITEM_TYPE.ITEM, id);
		// An unknown item shows no scroll, yet the page still takes its turn and a tap goes on to
		// the end.
		if (!item) return;
		// A child of the layer and not of `ui`, so it stays in place while `endStory` slides the
		// dialogue down.
		const page = this.addChild(UI_Tools.getUI(ui_juqing_jiangli_json), 1);
		page.y = this.height * 0.5;
		const place = find(page, "panel_scroll", Panel);
		place.addChild(UI_Tools.createNewUIAnimation("sanguocanjuan1")).play(0);
		const scroll = place.addChild(UI_Tools.createNewUIAnimation("sanguocanjuan"));
		// The picture is swapped in before the animation starts, so the scroll does not open on
		// its own drawing.
		UI_Tools.changeBoneTexture(scroll, "Layer3", item.img);
		scroll.play(0);
		const name = find(page, "lb_name", Text);
		name.text = makeStr(STRID.GXHDNN, item.name, count);
		name.color = UI_Tools.getColorWithQuality(shownQuality(item));
		find(page, "lb_desc", Text).text = item.desc;
	}

	private endStory(): void {
		// The queue is already empty, so a tap let through now would end the story a second time.
		this.isLocked = true;
		for (const portrait of [this.left, this.right]) portrait.goAway();
		this.ui.run(sequence(delay(frames(10)), moveTo(frames(5), 0, this.ui.y - this.height)));
		this.scheduleOnce(() => {
			// Recorded before `close`, whose callback may open the next story and should find this
			// one played.
			StoryManager.playedIdList.push(this.info.ID);
			MSG_update_Story.send();
			this.close();
		}, CLOSING);
	}

	// ---- touches

	protected override onDrag({ start, point, previous }: Touch): void {
		// What counts is where the finger first came down; a drag begun outside the area never
		// scrolls.
		if (!hits(this.area, start)) return;
		// Measures a single move, not the whole way: 12 across and 16 up make 20 and start
		// scrolling. A slow drag of small steps remains a tap. Once set, the flag holds until
		// release.
		this.isScrolling ||= Math.hypot(point.x - previous.x, point.y - previous.y) >= DRAG;
		// Lower bound of the scroll. An area of 450 with a stack of 500 lets y run from -50 to 0;
		// with a stack of 300 both bounds are 150 and nothing moves.
		const newestOnTop = this.area.height - this.stack.height;
		if (this.isScrolling)
			this.stack.y = clamp(this.stack.y + point.y - previous.y, newestOnTop, Math.max(0, newestOnTop));
	}

	protected onRelease(): void {
		if (!this.isScrolling && !this.isLocked) this.showDialogue();
		this.isScrolling = false;
	}
}
