import { type Armature, type Color, Node, rgb, Text, WHITE } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** By eighths of a turn, counter-clockwise from the right. */
const FACINGS = [
	["zhujuecemian", 1, "front"],
	["zhujuebeimian", -1, "back"],
	["zhujuehou", 1, "back"],
	["zhujuebeimian", 1, "back"],
	["zhujuecemian", -1, "front"],
	["zhujue", -1, "front"],
	["zhujuezheng", 1, "front"],
	["zhujue", 1, "front"],
] as const;
const DOWN = (3 * Math.PI) / 2;
/** Seconds. */
const LOADING = 1;
const [RUN, STAND] = [0, 1];

/** The player as he walks the map; he stands on the node's origin. */
export class PatrolHead extends Node {
	private readonly _anis = FACINGS.map(([name, mirror, side]) => this.addFacing(name, mirror, side));
	private readonly LabelName = this.addChild(new Text("", 25), 1);
	private readonly heroShowAnim = this.addChild(UI_Tools.createNewUIAnimation("Chuansong"), 2);
	/** Only the facing in sight moves. */
	private shown: Armature | undefined;
	private _isRunAni = false;
	private heroOpacity = 255;

	constructor() {
		super();
		this.scale = 0.6;
		this.LabelName.scale = 1 / 0.7;
		this.LabelName.y = 200;
		this.LabelName.font = { ...this.LabelName.font, bold: true };
		this.LabelName.setOutline(rgb(10, 10, 10), 2);
		this.heroShowAnim.visible = false;
		this.heroShowAnim.onMovement = (event) => {
			this.heroShowAnim.visible = event === "start";
		};
		this.updateDirection(DOWN);
	}

	private addFacing(name: string, mirror: number, side: "front" | "back"): Armature {
		const figure = this.addChild(UI_Tools.createWalkingLead(name, side));
		figure.scaleX = mirror;
		figure.speed = 1.5;
		// At first clear and not hidden: only then do its pictures load, and are there when he turns.
		figure.opacity = 0;
		figure.scheduleOnce(() => {
			figure.visible = figure === this.shown;
		}, LOADING);
		return figure;
	}

	setHeroName(heroName: string, textColor: Color = WHITE): void {
		this.LabelName.text = heroName;
		this.LabelName.color = textColor;
	}

	setHeroOpacity(opacity: number): void {
		this.heroOpacity = opacity;
		if (this.shown) this.shown.opacity = opacity;
	}

	/** `radian`: counter-clockwise from the right. An angle on a sector's edge belongs to the one before. */
	updateDirection(radian: number): void {
		const former = this.shown;
		const next = this._anis.at(Math.ceil(radian / (Math.PI / 4) - 0.5) % FACINGS.length);
		if (!next || next === former) return;
		this.shown = next;
		next.opacity = this.heroOpacity;
		next.visible = true;
		this.play();
		if (!former) return;
		next.frame = former.frame;
		former.visible = false;
		former.stop();
	}

	playRunAni(): void {
		if (this._isRunAni) return;
		this._isRunAni = true;
		this.play();
	}
	playStandAni(): void {
		if (!this._isRunAni) return;
		this._isRunAni = false;
		this.play();
	}
	private play(): void {
		this.shown?.play(this._isRunAni ? RUN : STAND);
	}

	/** He has come through a portal. */
	playShowAnim(): void {
		this.heroShowAnim.play(0);
	}
}
