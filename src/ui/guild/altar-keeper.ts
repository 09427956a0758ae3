/*
 * Animates the altar's keeper, who shows either a message about a recent offering or the
 * description of one kind. News goes into the ticker, and a timer takes one message from it every
 * few seconds. When the ticker has nothing, the keeper presents a kind and the timer stops until
 * new news or a tap on him. During a rite he walks round the altar, and `isInRite` keeps title and
 * bubble hidden meanwhile.
 */
import type { guidDynamic } from "#cfg/messages.gen";
import { ui_juntuan_kantanchang4_json } from "#cfg/res";
import {
	bezierTo,
	call,
	curves,
	ease,
	find,
	Node,
	type Point,
	pt,
	RichText,
	scaleTo,
	sequence,
	Text,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { GREATEST_OFFERING, OfferingTicker } from "#model/guild/offerings";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";
import { offeringLine } from "./news-lines";

/** Seconds. */
const ONE_MESSAGE = 4;
/**
 * Seconds in which the bubble springs up.
 */
const POP = 0.4;
/**
 * Seconds for the whole walk, both rounds and the ways from and to his place.
 */
const RITE = 2;
/** Round the altar, which he walks twice. */
const ROUND = [pt(215, 100), pt(346, 150), pt(491, 90), pt(369, 24)];
/** Where the bubble stands on a phone with room for it. */
const HIGHEST_BUBBLE = 250;

/** Through the points, without corners. */
function walk(points: readonly Point[], seconds: number) {
	// An index beyond either end gives the nearest end point, so the first and last legs need no
	// special case.
	const at = (index: number): Point => points[index] ?? points[index < 0 ? 0 : points.length - 1] ?? pt(0, 0);
	// A sixth of the way between the two neighbours, added to the point or taken from it. For (0,
	// 0), (6, 0), (12, 6) the handles of the middle point are (8, 1) and (4, -1). They lie on one
	// line through it, so the legs join without a corner.
	const handle = (index: number, way: number): Point =>
		pt(
			at(index).x + (way * (at(index + 1).x - at(index - 1).x)) / 6,
			at(index).y + (way * (at(index + 1).y - at(index - 1).y)) / 6,
		);
	const legs = points.slice(1);
	// Each leg takes the same time, whatever its length. The rite's ten points make nine legs of
	// about 0.22 seconds.
	return sequence(...legs.map((end, leg) => bezierTo(seconds / legs.length, handle(leg, 1), handle(leg + 1, -1), end)));
}

/** The keeper of the altar presents the offerings, and in between tells who has made which. */
export class AltarKeeper extends Node {
	/** What he presents when he has nothing to tell. */
	fallback: number = GREATEST_OFFERING;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_kantanchang4_json));
	private readonly figure = find(this.ui, "ig_juese", Widget);
	private readonly title = find(this.ui, "panel_title", Widget);
	private readonly bubble = find(this.ui, "pl_jtktc2dj_gonggao", Widget);
	private readonly line = find(this.ui, "lb_jtktc2djgg_gonggao", Text);
	private readonly message = find(this.ui, "rt_news", RichText);
	private readonly ticker = new OfferingTicker();
	/**
	 * While true, `moveKanTanGuan` and `speak` return at once, though the message timer goes on.
	 */
	private isInRite = false;

	/** `room`: the height of the scene. */
	constructor(room: number) {
		super();
		const keeper = this.figure.addChild(new RoleAni("taoist", true));
		keeper.position = pt(this.figure.width / 2, 0);
		keeper.scale = 0.85;
		keeper.playStandAni();
		// Keeps the bubble 6 below the scene's top, but no higher than 250. With a bubble of 100,
		// a room of 400 gives 250 and a room of 300 gives 194.
		this.bubble.y = Math.min(HIGHEST_BUBBLE, room - this.bubble.height - 6);
		this.message.wrapWidth = this.line.width;
		// Nothing is shown until there is something to say; `moveKanTanGuan` and `speak` make the
		// parts visible.
		this.figure.visible = this.title.visible = this.bubble.visible = false;
		UI_Tools.onClick(this.figure, () => this.tell());
	}

	initNewsPanel(news: readonly guidDynamic[]): void {
		this.ticker.read(news);
		this.tell();
	}

	/** He stops telling, and says what this kind is. */
	present(kind: number): void {
		// `nextMessage` ends here too when it has nothing to tell, so the timer does not run on
		// idly.
		this.unschedule(this.nextMessage);
		// The message and the plain line share one bubble, so one is emptied as the other is
		// shown.
		this.message.elements = [];
		this.line.visible = true;
		this.moveKanTanGuan(kind);
	}

	/**
	 * Call it only while he stands at his place: the position at the start is where the walk ends.
	 */
	playJianshe(): void {
		const home = this.figure.position;
		// The flag falls only when the walk is over, and then title and bubble come back together.
		const ended = (): void => {
			this.isInRite = false;
			this.title.visible = this.bubble.visible = true;
		};
		this.isInRite = true;
		this.title.visible = this.bubble.visible = false;
		this.figure.run(sequence(walk([home, ...ROUND, ...ROUND, home], RITE), call(ended)));
	}

	private tell(): void {
		// A tap or new news restarts the timer, so the message shown now gets its full time.
		this.unschedule(this.nextMessage);
		this.schedule(this.nextMessage, ONE_MESSAGE);
		this.nextMessage();
	}

	private readonly nextMessage = (): void => {
		// Without a guild, or with no progress at the altar, he presents the greatest offering and
		// ignores `fallback`.
		if (!DataManager.roleBaseInfo.guid?.heavenProgress) return this.present(GREATEST_OFFERING);
		const told = this.ticker.next();
		if (!told) return this.present(this.fallback);
		this.line.visible = false;
		this.message.elements = offeringLine(told.kind, told.name);
		// A message that opens its kind changes the title as well, which also makes the bubble
		// spring up. Any other leaves the title alone.
		if (told.opensKind) this.moveKanTanGuan(told.kind);
		else this.speak();
	};

	private moveKanTanGuan(kind: number): void {
		if (this.isInRite) return;
		const offering = DataManager.getBaseGuidHeavenById(kind);
		this.figure.visible = this.title.visible = true;
		// Quality colours are taken one step above the kind: kind 1 gets the colour of quality 2.
		Parts.write(this.ui, "lb_jtktc2dj_mingcheng", offering?.position ?? "").color = UI_Tools.getColorWithQuality(
			kind + 1,
		);
		this.line.text = offering?.desicription ?? "";
		this.speak();
	}

	private speak(): void {
		if (this.isInRite) return;
		this.bubble.visible = true;
		// Stops a spring still under way, so that two of them do not pull at the scale together.
		this.bubble.stopActions();
		this.bubble.scale = 0;
		this.bubble.run(ease(curves.backOut, scaleTo(POP, 1)));
	}
}
