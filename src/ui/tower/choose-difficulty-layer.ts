/*
 * Presents the guard of one floor and starts the fight at the difficulty that is tapped. `open`
 * stores the floor and the callback, then fills the guard, the pass condition, and the gains and
 * enemy strength of each difficulty. A tap puts the choice into the battle message, sends it and
 * closes the layer. Meanwhile a scheduled check compares the stored floor with the player's record
 * and closes the layer once they disagree.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_tiaozhan_yzgq_tiaozhan_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { DIFFICULTY_TYPE } from "#model/tower/floors";
import { isRunning, TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_battle } from "#msg/tower";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RoleAni } from "#utils/role-ani";

const DIFFICULTIES = Object.values(DIFFICULTY_TYPE);

/** A floor's guard, and the three ways to fight him. */
export class YZGQChooseDifficultyLayer extends PopUpWindow {
	private readonly figure = find(this.ui, "panel_figure", Panel).addChild(new RoleAni("", true));
	private chapter = 1;
	private callback?: ReplyCallback<"1701">;

	constructor() {
		super(ui_tiaozhan_yzgq_tiaozhan_json);
		this.figure.scale = 0.9;
		this.onButton("btn_tzyzgqtz_buzhen", () => SceneManager.getTopLayer().showFormationLayer());
		for (const difficulty of DIFFICULTIES) {
			// Layout names count one higher than the values: difficulty 0 belongs to the button
			// ending in `jb1_tiaozhan`.
			const button = find(this.ui, `btn_tzyzgqtzjb${difficulty + 1}_tiaozhan`, Button);
			const target = difficulty === DIFFICULTY_TYPE.HARD ? GUIDE_BTN_NAME.WUSHUANG_HARD : "";
			UI_Tools.onGuidedClick(button, target, () => this.onChallenge(difficulty));
		}
		// The request names no floor: once another is next, not even a finger that is down already may choose.
		this.schedule(() => {
			// Opened for floor 8, the layer stays while the run goes on and `towerId` is 7. As
			// soon as `towerId` becomes 8, the sum is 9 and the layer goes.
			const player = DataManager.roleBaseInfo;
			if (!isRunning(player) || player.towerId + 1 !== this.chapter) this.remove();
		});
	}

	open(chapter: number, callback?: ReplyCallback<"1701">): void {
		this.chapter = chapter;
		this.callback = callback;
		const { chapterName, chapterImage, passCondition, desc, battleArr } = TowerManager.getChapterInfo(chapter);
		this.write("lb_title", makeStr(STRID.YZDNC, chapter));
		this.write("lb_name", chapterName);
		this.write("lb_condition", makeStr(STRID.TGTJ, passCondition));
		this.write("lb_desc", desc);
		this.figure.reload(chapterImage?.armature);
		this.figure.playStandAni();
		for (const difficulty of DIFFICULTIES) {
			// A difficulty without an entry shows 0 for both gains instead of failing.
			const { coin = 0, walmart = 0 } = TowerManager.getDifficultyInfo(difficulty) ?? {};
			this.write(`lb_coin${difficulty + 1}`, coin);
			this.write(`lb_fame${difficulty + 1}`, walmart);
			this.write(`lb_power${difficulty + 1}`, UI_Tools.getNumString(battleArr[difficulty] ?? 0));
		}
	}

	private onChallenge(difficulty: number): void {
		const { chapter } = this;
		// Replaces the whole object, so nothing from an earlier fight's request is left in it.
		MSG_tower_battle.clientInfo = {
			difficulty,
			chapter,
			conditionInfo: TowerManager.getChapterInfo(chapter).conditionInfo,
		};
		MSG_tower_battle.send(this.callback);
		// Closes without waiting for the reply, so a second tap cannot send another fight. The
		// callback has already been handed to the message.
		this.remove();
	}
}
