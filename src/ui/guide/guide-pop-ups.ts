/** The steps of a guide that only tell: a tap anywhere goes on. */
import { ui_yindao_duihua_json } from "#cfg/res.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { BLACK, curves, director, ease, Fill, fadeIn, fadeTo, find, moveTo, Node, Panel, Text } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import type { GuideStep } from "#model/guide/lessons";
import { getImageInfoById } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RoleAni } from "#utils/role-ani";
import { InstructionBox } from "./instruction-box";
import { isInSight } from "./sight";
import { Spotlight } from "./spotlight";

/** Ahead of the overlay. */
const PRIORITY = -1010;
const DARKNESS = 0.7;

abstract class TellingLayer extends Node {
	constructor() {
		super();
		this.touch = { swallows: true, priority: PRIORITY, began: () => true, ended: () => this.goOn() };
	}

	private goOn(): void {
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		this.remove();
		GuideManager.nextGuide();
	}
}

/** Somebody says one line. */
export class TopGuideDialogueLayer extends TellingLayer {
	private readonly veil = this.addChild(new Fill());
	private readonly ui = this.addChild(UI_Tools.getUI(ui_yindao_duihua_json));
	private readonly hero = find(this.ui, "panel_hero", Panel).addChild(new RoleAni());
	private readonly master = find(this.ui, "panel_master", Panel).addChild(
		UI_Tools.createNewUIAnimation("yindao_xiansheng"),
	);

	constructor() {
		super();
		this.veil.size = { width: director.width, height: director.height };
		this.veil.color = BLACK;
		this.veil.opacity = this.ui.opacity = 0;
		this.veil.run(fadeTo(0.25, 255 * DARKNESS));
		const y = director.height * 0.2;
		this.ui.y = y - 50;
		this.ui.run(fadeIn(0.25));
		this.ui.run(ease(curves.backOut, moveTo(0.4, 0, y)));
		find(this.ui, "lb_guide_tap", Text).run(UI_Tools.blingAction());
	}

	/** `content`: "speaker;line". The speaker is a hero kind, or 0 for the player; anybody else is the master. */
	open(content: string): void {
		const [speaker = "", line = ""] = content.split(";");
		const player = DataManager.roleBaseInfo;
		const isPlayer = speaker === "" || int(speaker) === 0;
		const kind = isPlayer ? player.getMainTank()?.getBaseInfo() : DataManager.getBaseTankInfoById(speaker);
		this.hero.reload(kind ? getImageInfoById(kind.TankId)?.armature : "");
		this.hero.playStandAni();
		this.master.visible = !kind;
		this.master.play(0);
		find(this.ui, "lb_speaker", Text).text = isPlayer ? player.rolename : (kind?.Tankname ?? STRID.YDXS);
		find(this.ui, "lb_line", Text).text = line;
	}
}

/** The light closes in on something, and the master says what it is. */
export class TopGuideHighlightLayer extends TellingLayer {
	private readonly light = this.addChild(new Spotlight(DARKNESS));
	private readonly box = this.addChild(new InstructionBox());
	private blockPos = "";

	open({ blockPos, instruction }: Pick<GuideStep, "blockPos" | "instruction">): void {
		this.blockPos = blockPos;
		this.box.y = director.height / 3;
		this.box.say(instruction);
		const tap = find(this.box, "lb_tap", Text);
		tap.name = "lb_guide_tap";
		tap.visible = true;
		tap.run(UI_Tools.blingAction());
		this.updating = true;
	}

	protected override update(): void {
		const target = GuideManager.getTarget(this.blockPos);
		const area = isInSight(target) ? target.worldRect : null;
		this.light.shineOn(area);
		if (area) this.box.standBy(area);
	}
}
