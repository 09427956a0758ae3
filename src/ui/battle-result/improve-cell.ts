/*
 * Fills three shortcuts from a configuration record and sends a touch on an icon or its name to
 * the screen that its `IconIndex` leads to. When the cell is revealed, `startAnim` may point a
 * guide at one of them, chosen by the player's level, unless its counter shows that this has
 * happened. The counters are held in `markers` and stored under the account's id.
 */
import { ResultCell } from "#battle/result-frame";
import { LAYER_ID } from "#cfg/layer-id";
import { getIconPath, icon_hei_1_png, icon_hei_2_png, ui_fuben_jiesuan_shibai_tigao_json } from "#cfg/res";
import { markers } from "#cfg/switches";
import { int } from "#cfg/table";
import { find, Picture, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";

/** The `IconIndex` of a shortcut; any other leads to the mall. */
const WAY = { IDLE: 1, LEVEL_UP: 15 };
const SHORTCUTS = [1, 2, 3] as const;

/** Each is pointed at once for an account: the first below this level, the other from there on. */
const SECOND_ADVICE_FROM = 13;
const ADVICE = [
	{ shortcut: 1, count: "g_LoseGuide1", followed: "g_LoseGuide1_1", key: "LoseGuide1" },
	{ shortcut: 3, count: "g_LoseGuide2", followed: "g_LoseGuide2_1", key: "LoseGuide2" },
] as const;

/** After a defeat: three ways to grow stronger. */
export class BRC_Improve extends ResultCell {
	/**
	 * `TopBattleResult` reads this list to have the pictures drawn ahead of the reveal.
	 */
	override readonly toCome = [icon_hei_1_png, icon_hei_2_png];
	private isGuiding = false;

	constructor() {
		super(ui_fuben_jiesuan_shibai_tigao_json);
		const ways = DataManager.getBaseLoseGuideById(1);
		for (const shortcut of SHORTCUTS) {
			const way = DataManager.getBaseLoseGuideIndexById(ways?.[`Icon${shortcut}`] ?? "");
			// A shortcut without a record is skipped: it gets no picture, no name and no touch.
			if (!way) continue;
			const icon = this.iconOf(shortcut);
			icon.file = getIconPath(way.IconSource);
			const name = this.write(`lb_fbjssb_mingcheng${shortcut}`, way.name);
			for (const part of [icon, name])
				part.onTouch((phase) => phase === "began" && this.OnBtnClick(shortcut, int(way.IconIndex)));
		}
	}

	private iconOf(shortcut: number): Picture {
		return find(this, `img_fbjssb_icon${shortcut}`, Picture);
	}

	override startAnim(): void {
		super.startAnim();
		// Level 12 is pointed to shortcut 1, level 13 to shortcut 3.
		const { shortcut, count, key } = ADVICE[DataManager.roleBaseInfo.level < SECOND_ADVICE_FROM ? 0 : 1];
		if (markers[count] >= 1) return;
		this.isGuiding = true;
		UI_Tools.showGuide(this.iconOf(shortcut));
		// The count goes up before it is stored, so 0 is saved as "1", and the check above holds
		// at once in this session too.
		storage.set(DataManager.uid + key, String(++markers[count]));
	}

	private OnBtnClick(shortcut: number, way: number): void {
		const advice = ADVICE.find((one) => one.shortcut === shortcut);
		// Shortcut 2 has no advice, so pressing it marks nothing.
		if (this.isGuiding && advice) markers[advice.followed] = true;
		if (way !== WAY.LEVEL_UP) return SceneManager.BackGameScene(way === WAY.IDLE ? LAYER_ID.FUBEN : LAYER_ID.MALL);
		// Set before the change of scene, so that the lineup finds its page and hero when it
		// opens.
		lineupArgs.pageId = TANKOPENWINDOW_ID.LEVELUP;
		lineupArgs.heroIdx = 0;
		SceneManager.BackGameScene(LAYER_ID.ZHENRONG);
	}
}
