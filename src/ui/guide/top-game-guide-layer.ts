import { int } from "#cfg/table";
import { director, inRect, Node, type Point, pt, type Rect, rect } from "#kit";
import { GuideManager, type GuideOverlay } from "#model/guide/guide-manager";
import {
	endsInFight,
	type Guide,
	type GuideStep,
	isHopeless,
	isNeedless,
	isSet,
	leadsThere,
} from "#model/guide/lessons";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { floating } from "#utils/floating";
import { ARROW_DIREC, heartOf } from "#utils/guide-highlight";
import { InstructionBox } from "./instruction-box";
import { isInReach, middleOf } from "./sight";
import { Spotlight } from "./spotlight";

/** Ahead of the busy overlay and of every widget; only the guide's own pop-ups come earlier. */
const PRIORITY = -1001;
/** Seconds with nothing to show: until touches pass again, and until the guide is given up. */
const PATIENCE = 5;
const ENDURANCE = 30;
/** A touch counts from this far within the target's left and lower edge. */
const EDGE = 5;

/**
 * Plays one guide, step by step, and lets no touch through but the one that it asks for. It never locks the game: when a
 * step has nothing to show, the player soon gets his hands back.
 */
export class TopGameGuideLayer extends Node implements GuideOverlay {
	static readonly STEP_DIALOG = "1";
	static readonly STEP_TAP_TOP = "2";
	static readonly STEP_TAP_BOTTOM = "3";
	/** Shows nothing, as any unknown kind: somebody else moves the guide on. */
	static readonly STEP_SLIDE = "4";
	static readonly STEP_LIGHT = "5";
	/** The same, while the player has the screens to himself. */
	static readonly STEP_SPECIAL = "6";

	static getLayer = (): TopGameGuideLayer | null => SceneManager.getTopLayer().gameGuideLayer;

	private readonly light = this.addChild(new Spotlight(0.5));
	private readonly box = this.addChild(new InstructionBox());
	private readonly hand = this.addChild(UI_Tools.createNewUIAnimation("zhiyin"));
	private readonly stepIds: string[];
	_curStep: GuideStep | null = null;
	/** What the hand points at. */
	target: Node | null = null;
	/** The step's delay is over. */
	private isDue = false;
	/** Seconds for which the step has had nothing to show. */
	private idle = 0;

	/** `isThere`: the player stands at the guide's place, and needs no way to it. */
	constructor(
		readonly _info: Guide,
		private readonly isThere = false,
	) {
		super();
		this.stepIds = _info.guideStep.split(",");
		this.hand.name = "guide_hand";
		this.hand.visible = false;
		this.touch = { swallows: true, priority: PRIORITY, began: ({ point }) => !this.letsPass(point) };
		this.updating = true;
	}

	get guideId(): number {
		return int(this._info.guideId);
	}

	get targetName(): string | undefined {
		return this._curStep?.guideSignPos;
	}

	protected override onEnter(): void {
		if (!isSet(this._info.mainStep)) GuideManager.markPlayed(this.guideId);
		this.nextGuide();
	}
	protected override onExit(): void {
		this.endStep();
		GuideManager.beginRest();
	}

	// ---- from step to step

	nextGuide(): void {
		this.endStep();
		UI_Tools.closeTopGameReport();
		if (this._curStep?.guideStepId === this._info.mainStep) GuideManager.markPlayed(this.guideId);
		const id = this.stepIds.shift();
		if (!id) return this.guideFinish();
		this._curStep = GuideManager.getBaseGuideStepById(id);
		if (!this._curStep || isNeedless(this._info, this._curStep)) return this.nextGuide();
		if (this.isThere && leadsThere(this._curStep)) return this.nextGuide();
		if (isHopeless(this._info, this._curStep)) {
			GuideManager.markPlayed(this.guideId);
			return this.guideFinish();
		}
		this.scheduleOnce(this.showStep, (int(this._curStep.delay) || 0) / 1000);
	}

	private readonly showStep = (): void => {
		if (floating.left() > 0) return this.scheduleOnce(this.showStep, floating.left());
		const step = this._curStep as GuideStep;
		const host = SceneManager.getTopLayer();
		this.isDue = true;
		if (step.guideStepType === TopGameGuideLayer.STEP_DIALOG) host.showGuideDialogueLayer(step.dialogueContent);
		if (step.guideStepType === TopGameGuideLayer.STEP_LIGHT) host.showGuideHighlightLayer(step);
		GuideManager.isSpecial = step.guideStepType === TopGameGuideLayer.STEP_SPECIAL;
	};

	private endStep(): void {
		const host = SceneManager.getTopLayer();
		host.removeGuideDialogueLayer();
		host.removeGuideHighlightLayer();
		GuideManager.isSpecial = false;
		this.unschedule(this.showStep);
		this.isDue = false;
		this.idle = 0;
		this.pointAt(null);
	}

	guideFinish(): void {
		this.remove();
		if (!endsInFight(this._info, this._curStep) && !SceneManager.getTopLayer().showsRise())
			GuideManager.checkPlayGuide();
	}

	/** Ends the guide for good, and chooses no other. */
	skipGuide(): void {
		GuideManager.markPlayed(this.guideId);
		this.remove();
	}

	// ---- every frame

	protected override update(dt: number): void {
		if (!this.isDue) return;
		const host = SceneManager.getTopLayer();
		this.pointAt(this.findTarget());
		if (this.target || host.guideDialogueLayer || host.guideHighlightLayer) this.idle = 0;
		else this.idle += dt;
		if (this.idle > ENDURANCE && host.popUps.every((layer) => layer === this)) this.giveUp();
	}

	/** The player has gone his own way. What he has not learnt comes again at its next moment, not at once. */
	private giveUp(): void {
		this.remove();
		if (!SceneManager.getTopLayer().showsRise() && GuideManager.isPlayed(this.guideId)) GuideManager.checkPlayGuide();
	}

	private findTarget(): Node | null {
		const { guideStepType, guideSignPos, extParam } = this._curStep as GuideStep;
		if (guideStepType !== TopGameGuideLayer.STEP_TAP_TOP && guideStepType !== TopGameGuideLayer.STEP_TAP_BOTTOM)
			return null;
		const node = GuideManager.getTarget(guideSignPos, isSet(extParam) ? extParam : undefined);
		return isInReach(node) ? node : null;
	}

	private pointAt(target: Node | null): void {
		const isNew = target !== this.target;
		const area = target?.worldRect ?? null;
		this.target = target;
		this.light.shineOn(area);
		this.hand.visible = area !== null;
		if (!area) {
			this.box.visible = false;
			return;
		}
		this.hand.position = spotOf(area);
		this.box.standBy(area);
		if (!isNew) return;
		this.hand.play(this.hand.x < director.width / 2 ? ARROW_DIREC.BOTTOM : ARROW_DIREC.TOP);
		this.box.say(this._curStep?.instruction ?? "");
	}

	// ---- touches

	private letsPass(point: Point): boolean {
		if (!this.target) return GuideManager.isSpecial || this.idle >= PATIENCE;
		const area = this.target.worldRect;
		if (fillsWindow(area)) return true;
		const { x, y, width, height } = area;
		return inRect(heartOf(rect(x + EDGE, y + EDGE, width - EDGE, height - EDGE)), point);
	}
}

/** The target is a screen that says "Tap anywhere". */
const fillsWindow = ({ height }: Rect): boolean => height >= director.height;

/** There the hand keeps clear of what is written, on short windows between two columns. */
const ASIDE = pt(235, 30);
const spotOf = (area: Rect): Point => (fillsWindow(area) ? ASIDE : middleOf(area));
