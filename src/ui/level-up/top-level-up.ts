/*
 * Announces a new level and leads on from it. `show` stores how the window was opened, writes both
 * levels and fills the panels from `featuresAround`. A tap on the background or on a panel's
 * button then ends it, and both ways leave the fight first if the window was opened over one. The
 * two flags set by `show` decide what closing does, so `show` has to run before taps mean
 * anything.
 */
import { ui_jueseshengji_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { fadeTo, find, forever, Panel, sequence, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { GameSdk } from "#model/host/game-sdk";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { FEATURES_TOLD, featuresAround } from "./features";
import { UI_LevelUpJumpPanel } from "./jump-panel";

const DOTS_EVERY = 2;

/** The player has risen: the new level, and three features that it brings or will bring. */
export class TopLevelUp extends PopUpWindow {
	/** The uppermost first. */
	private readonly panels = Array.from({ length: FEATURES_TOLD }, (_, i) => {
		const panel = new UI_LevelUpJumpPanel((jumpId) => this.onJump(jumpId));
		// Index 0 gets the greatest `y`, as `y` grows upwards: with a height of 100, the three
		// panels stand at 200, 100 and 0.
		panel.y = panel.height * (FEATURES_TOLD - 1 - i);
		return find(this.ui, "panel_features", Panel).addChild(panel);
	});
	private readonly light = this.addFigure("jueseshengji_2");
	private readonly title = this.addFigure("jueseshengji_1");
	private readonly dots = this.addFigure("jueseshengji_3");
	/** It was opened over the game scene: there is no fight to leave. */
	private notShowLastLayer = false;
	private isShowQiandao = false;

	constructor() {
		super(ui_jueseshengji_json, []);
		this.ground = "skin/deep-shade";
		UI_Tools.onClick(this, () => this.onBackground());
		find(this.ui, "lb_hint", Text).run(forever(sequence(fadeTo(1, 255), fadeTo(1, 100))));
		this.schedule(() => this.dots.play(0), DOTS_EVERY);
	}

	private addFigure(name: string) {
		return find(this.ui, "panel_title", Panel).addChild(UI_Tools.createNewUIAnimation(name));
	}

	show(notShowLastLayer = false, isShowQiandao = false): void {
		this.notShowLastLayer = notShowLastLayer;
		this.isShowQiandao = isShowQiandao;
		const { level, showPreLevel } = DataManager.roleBaseInfo;
		this.write("lb_level", level);
		this.write("lb_former", showPreLevel);
		const features = featuresAround(level, showPreLevel);
		// There may be fewer features than panels. The rest get 0 and are filled all the same, so
		// that nothing stays from an earlier showing.
		for (const [i, panel] of this.panels.entries()) panel.initData(features[i] ?? 0);
		for (const figure of [this.light, this.title, this.dots]) figure.play(0);
		GameSdk.SDKRoleLevelUp(level);
	}

	// ---- taps

	private onBackground(): void {
		if (!this.notShowLastLayer) SceneManager.BackGameScene();
		SceneManager.getTopLayer().removeLevelUpLayer(this.isShowQiandao);
	}

	private onJump(jumpId: RowId): void {
		// Worked out before anything else, because going back to the game scene changes what
		// `isFight` is read from.
		const leavesFight = !this.notShowLastLayer && SceneManager.isFight;
		// A running guide keeps the lead: the jump is dropped, and the tap only closes the window,
		// leaving the fight if there is one.
		if (GuideManager.isGuiding()) {
			if (leavesFight) SceneManager.BackGameScene();
		} else if (leavesFight) {
			// Has to be read before the scene changes; it is the screen to return to if the jump
			// shows none.
			const former = SceneManager.getCurLayerId();
			SceneManager.BackGameScene(undefined, true);
			GoToAnywhere.go(jumpId);
			// A jump that is refused, or opens a pop-up, shows no screen.
			if (!SceneManager.getCurLayer()) SceneManager.showLayer(former, true);
		} else GoToAnywhere.go(jumpId);
		// Called without the flag, so the sign-in is not offered after a tap on a feature, even if
		// `show` was asked for it. Only the background passes it on.
		SceneManager.getTopLayer().removeLevelUpLayer();
	}
}
