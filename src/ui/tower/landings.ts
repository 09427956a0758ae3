/** The tower as a place: three storeys, each with its guard, as far apart as the window allows. */
import { bigImage_yuanzheng_ceng_webp, bigImage_yuanzheng_ding_webp, ui_tiaozhan_yzgq_diren_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { clamp, find, forever, Node, Panel, Picture, pt, scaleTo, sequence, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { type Floor, firstOfGroup, GROUP } from "#model/tower/floors";
import { TowerManager } from "#model/tower/tower-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Filter } from "#utils/filter";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";

const MIDDLE = 360;
/** Of a storey's painting: its height, and how high above its lower edge the guard stands. */
const STOREY = { height: 400, floor: 116 };
const ROOF_HEIGHT = 300;
/** Each storey is so much narrower than the one below. */
const TAPER = 0.06;
/** The guards stand like steps, so that none hides another where the storeys are low. */
const ACROSS = [180, 360, 540];
const LOWEST = 76;
/** What the screen's title takes of the scene. */
const TITLE = 84;
/** A figure's height at full size, with the swords over it. */
const GUARD = 262;

class Landing extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_yzgq_diren_json));
	readonly figure = find(this.ui, "panel_figure", Panel).addChild(new RoleAni());
	private readonly swords = find(this.ui, "img_swords", Picture);

	constructor(scale: number) {
		super();
		this.figure.name = "guard";
		this.figure.scale = scale;
		this.swords.y = GUARD * scale - this.swords.height / 4;
		this.swords.run(forever(sequence(scaleTo(1, 1.2), scaleTo(1, 0.8))));
	}

	/** `stars`: what it was won with; null while it is not. */
	show({ chapterId, chapterName, chapterImage }: Floor, isNext: boolean, stars: number | null): void {
		const { figure } = this;
		Parts.write(this.ui, "lb_floor", makeStr(STRID.YZDNC, chapterId));
		Parts.write(this.ui, "lb_name", chapterName);
		find(this.ui, "panel_passed", Panel).visible = stars !== null;
		for (const star of [1, 2, 3]) find(this.ui, `img_star${star}`, Picture).visible = star <= (stars ?? 0);
		this.swords.visible = find(this.ui, "img_light", Picture).visible = figure.touchEnabled = isNext;
		figure.visible = stars === null;
		figure.reload(chapterImage?.armature);
		figure.playStandAni();
		const armature = figure.getArmature();
		if (!isNext) figure.pause();
		if (armature) (isNext ? Filter.defaultShader : Filter.grayScale)(armature);
	}
}

export class Landings extends Node {
	readonly all: Landing[];
	private readonly guards = this.addChild(new Widget(), 1);

	/** `height`: of the scene. */
	constructor(height: number) {
		super();
		const scale = clamp(height / 1000, 0.56, 0.85);
		const pitch = Math.min((height - TITLE - LOWEST - GUARD * scale) / 2, 270);
		const paint = (file: string, level: number, paintingHeight: number, foot: number): void => {
			const piece = this.addChild(new Picture(file));
			piece.stretch(2 * MIDDLE * (1 - TAPER * level), paintingHeight);
			piece.anchor = pt(0.5, 0);
			piece.position = pt(MIDDLE, foot);
		};
		const levelOf = (place: number): number => LOWEST + place * pitch;
		for (const place of [-1, 0, 1, 2])
			paint(
				bigImage_yuanzheng_ceng_webp,
				place,
				STOREY.height,
				levelOf(place) - STOREY.floor - (place < 0 ? 270 - pitch : 0),
			);
		paint(bigImage_yuanzheng_ding_webp, 2, ROOF_HEIGHT, levelOf(2) + 200);
		this.guards.size = size(0, 0);
		this.all = ACROSS.map((x, place) => {
			// The lower ones stand in front.
			const landing = this.guards.addChild(new Landing(scale), -place);
			landing.name = `pl_tzyzgqyz2_diren${place + 1}`;
			landing.position = pt(x, levelOf(place));
			return landing;
		});
	}

	/** An ended run leaves the landings empty. */
	show(isRunning: boolean): void {
		this.guards.visible = isRunning;
		if (!isRunning) return;
		const { towerId, rewardStar1, rewardStar2 } = DataManager.roleBaseInfo;
		const next = towerId % GROUP;
		this.all.forEach((landing, place) => {
			const stars = place < next ? ([rewardStar1, rewardStar2][place] ?? 0) : null;
			landing.show(TowerManager.getChapterInfo(firstOfGroup(towerId) + place), place === next, stars);
		});
	}
}
