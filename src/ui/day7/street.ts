/*
 * Runs the head of the carnival on a layout that the caller owns: day buttons, hero figures and
 * two clocks. The constructor finds the nodes and wires each tap to onDay. After that showDays
 * repaints the lanterns from the model, while countDown and stopCounting act on both clocks
 * together.
 */
import { STRID } from "#cfg/texts";
import { Button, find, type Node, Panel, Picture, pt, rgb, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { Carnival, carnival } from "#model/day7/carnival";
import { CLAIM_DAYS, Day7Manager } from "#model/day7/day7-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";
import { TickingLabel } from "#utils/ticking-label";

const DAY_SECONDS = 86_400;
const HERO_SCALE = 0.56;
const LANTERN = { lit: rgb(255, 255, 255), dark: rgb(110, 96, 110) };
const CHOSEN_SCALE = 1.08;

/** Tells the days, hours, minutes and seconds that are left, and then that it is over. */
class Countdown {
	private readonly ticks: TickingLabel;

	constructor(private readonly label: Text) {
		label.keepsToOneLine = true;
		// The arrow looks up this.ticks when it is called, so it may name the field that is still
		// being assigned here.
		this.ticks = new TickingLabel(label, () => UI_Tools.getTimeStringWithoutColon(this.ticks.seconds));
	}

	start(seconds: number, ended?: () => void): void {
		// The label counts in milliseconds: 90 seconds go in as 90000.
		this.ticks.countDown(seconds * 1000, () => {
			this.label.text = STRID.YJSU;
			ended?.();
		});
	}
	stop(): void {
		this.ticks.stop();
	}
}

/** The carnival's head: a lantern for each day, lit when the day has come, on the way to the stage of the four heroes. */
export class Street {
	private readonly lanterns: Button[];
	private readonly untilEnd: Countdown;
	private readonly untilLastClaim: Countdown;

	constructor(ui: Node, onDay: (day: number) => void) {
		// showDays takes the lantern at index i for day i + 1, so these must stay in day order
		// from 1.
		this.lanterns = Carnival.DAYS.map((day) =>
			UI_Tools.onClick(find(ui, `btn_kfkh1_tianshu${day}`, Button), () => onDay(day)),
		);
		this.untilEnd = new Countdown(find(ui, "lb_kfkh1_huodong", Text));
		this.untilLastClaim = new Countdown(find(ui, "lb_kfkh1_lingjiang", Text));
		// Panels are numbered from 1, so the first hero stands in panel_hero1.
		Day7Manager.heroesOffered().forEach(({ id }, i) => {
			const figure = find(ui, `panel_hero${i + 1}`, Panel).addChild(new RoleAni("", true));
			const kind = DataManager.getBaseTankInfoById(id);
			figure.scale = HERO_SCALE;
			if (kind) standHero(figure, kind);
		});
	}

	showDays(chosen: number): void {
		this.lanterns.forEach((lantern, i) => {
			const day = i + 1;
			// With curDay 3, lanterns 1 to 3 are lit and later ones dark.
			lantern.color = day <= carnival().curDay ? LANTERN.lit : LANTERN.dark;
			lantern.scale = day === chosen ? CHOSEN_SCALE : 1;
			find(lantern, "img_glow", Picture).visible = day === chosen;
			UI_Tools.showRedDotAction(lantern, Carnival.isDayRedDot(day), pt(lantern.width - 10, lantern.height - 18));
		});
	}

	/** From a reply that has just come. */
	countDown(): void {
		const { timeLeft } = carnival();
		this.untilEnd.start(timeLeft);
		// Claims stay open CLAIM_DAYS longer. If that were 2, 3600 seconds left would give 3600 +
		// 172800 = 176400.
		this.untilLastClaim.start(timeLeft + CLAIM_DAYS * DAY_SECONDS, () => UI_Tools.showTips(STRID.YJSU));
	}
	stopCounting(): void {
		this.untilEnd.stop();
		this.untilLastClaim.stop();
	}
}
