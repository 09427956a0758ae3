/*
 * Builds one dungeon's page: backdrop, animated keeper, his words and the challenge button. The
 * constructor fits all this to the room it is given, and the layout isn't measured again
 * afterwards. `updateInfo` then switches the page between open and done, as often as it is called.
 */
import { DIR_BIGIMAGE, ui_richangfuben_ye_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { Button, clamp, find, Node, Panel, Picture, type Size, Text } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { getImageInfoById } from "#model/items";
import type { DailyKind } from "#model/tables/cities";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Filter } from "#utils/filter";
import { RoleAni } from "#utils/role-ani";

/** What the page needs above the keeper's feet, beside his figure: his words and the screen's title. */
const HEAD_ROOM = 210;
/**
 * The keeper's height at scale 1.
 */
const FIGURE_HEIGHT = 236;

/** One dungeon: its place, its keeper, and the way in. */
export class UI_DailyDupPageView extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_richangfuben_ye_json));
	readonly challenge = find(this.ui, "btn_challenge", Button);
	private readonly keeper: RoleAni;

	constructor({ type, bossrx, bossdh, backdrop }: ConfigRow<"daily_duplicate">, kind: DailyKind, room: Size) {
		super();
		this.name = `page${type}`;
		this.size = room;
		const ground = find(this.ui, "img_backdrop", Picture);
		ground.file = `${DIR_BIGIMAGE}${backdrop}.webp`;
		// The backdrop is stretched upwards but never shrunk: 750 high in a room of 900 gives 1.2,
		// in a room of 700 it stays at 1.
		ground.scaleY = Math.max(1, room.height / ground.height);

		const feet = find(this.ui, "panel_keeper", Panel);
		this.keeper = feet.addChild(new RoleAni(getImageInfoById(bossrx)?.armature));
		// With a room of 800 and feet at 300, 290 remain and the scale is 290 / 236, about 1.23;
		// the words then stand at 300 + 290 + 14 = 604. A room of 900 would give 1.65 and is held
		// at 1.3.
		this.keeper.scale = clamp((room.height - feet.y - HEAD_ROOM) / FIGURE_HEIGHT, 1, 1.3);
		this.keeper.playStandAni();
		feet.addChild(UI_Tools.createParticle("richangfuben"));
		find(this.ui, "panel_words", Panel).y = feet.y + this.keeper.scale * FIGURE_HEIGHT + 14;
		find(this.ui, "lb_words", Text).text = bossdh;

		// The pop-up gets the whole kind, since the page itself was built from the first row only.
		UI_Tools.onClick(this.challenge, () => {
			GuideManager.onBtnPressed(this.challenge);
			SceneManager.getTopLayer().showDailyChoiceDiffInfo(kind);
		});
	}

	updateInfo(isDone: boolean): void {
		UI_Tools.setBtnEnabled(this.challenge, !isDone);
		find(this.ui, "lb_open", Text).visible = !isDone;
		find(this.ui, "lb_done", Text).visible = isDone;
		find(this.ui, "panel_words", Panel).visible = !isDone;
		const figure = this.keeper.getArmature();
		if (isDone) Filter.grayScaleArmature(figure);
		else if (figure) Filter.defaultShader(figure);
	}
}
