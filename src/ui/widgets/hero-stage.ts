/** One hero, large, on the round altar of a painted backdrop. */
import { CAMP_TYPE_ICON, QUALITY_NAME, TANK_TYPE_ICON, TANK_TYPE_NAME } from "#cfg/hero-kinds";
import { ui_shangcheng_zx_choujiang1_json, ui_shangcheng_zx_choujiang2_json } from "#cfg/res";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { type Color, director, find, Node, Picture, type Point, parseColor, pt, size, Text, Widget } from "#kit";
import { imageOf } from "#model/tables/hero-image";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RoleAni } from "#utils/role-ani";

export type HeroKind = ConfigRow<"TankInfo">;

const BACKDROP_HEIGHT = 1600;
/** How far below their middle the backdrops have the top of their altar. */
const ALTAR = 130;

/** A layout with a painting, over the whole window. */
export function backdrop(layout: string): Widget {
	const made = UI_Tools.getUI(layout);
	UI_Tools.setUICenter(made);
	made.scale = Math.max(1, director.height / BACKDROP_HEIGHT);
	return made;
}
export const altarTop = (): Point => pt(director.width / 2, director.height / 2 - ALTAR);

/** Heroes look one quality better than their table says, but never better than gold. */
export const seenQuality = (quality: RowId): number => Math.min(int(quality) + 1, TANKQUALITY_ID.GOLD);
export const heroColor = (quality: RowId): Color => UI_Tools.getColorWithQuality(quality, true);
/** Paler than the names, or light would look like paint on a dark sky. */
const LIGHTS = ["", "#ffffff", "#b8ff8a", "#7fe0ff", "#e89aff", "#ffb860", "#ff7a58", "#ffe08a"];
export const heroLight = (quality: RowId): Color => parseColor(LIGHTS[seenQuality(quality)] || "#ffffff");

export function writeHeroName(label: Text, kind: HeroKind): void {
	label.text = kind.Tankname;
	label.color = heroColor(kind.TankQuality);
}
export function writeHeroQuality(label: Text, quality: RowId): void {
	label.text = makeStr(STRID.SWJ, textOf(QUALITY_NAME[seenQuality(quality)]));
	label.color = heroColor(quality);
}
/** Heroes of no camp have no emblem. */
export function showCamp(emblem: Picture, camp: RowId): void {
	emblem.file = CAMP_TYPE_ICON[int(camp)] ?? "";
	emblem.visible = emblem.file !== "";
}
export function standHero(figure: RoleAni, kind: HeroKind): void {
	figure.reload(imageOf(kind).armature);
	figure.playStandAni();
}

/** As high as the lowest window, and in the middle of any; layouts of that size are put into it. */
export class HeroStage extends Widget {
	static readonly FIGURE_SCALE = 1.7;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_choujiang2_json));
	readonly nameBar = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_choujiang1_json));
	/** Its origin is where the hero stands. */
	readonly altar = find(this.ui, "img_sczxcj_zheche", Node);
	readonly light = this.altar.addChild(UI_Tools.createNewUIAnimation("choujiang_texie"));
	readonly figure = this.altar.addChild(new RoleAni());
	readonly typeTag = find(this.ui, "panel_type", Node);

	constructor() {
		super();
		this.size = size(this.ui.width, this.ui.height);
		UI_Tools.setUICenter(this);
		this.figure.scale = HeroStage.FIGURE_SCALE;
		this.light.play(0);
	}

	showHero(kind: HeroKind): void {
		const type = int(kind.Tanktype);
		showCamp(find(this.nameBar, "img_sczxcj_zhenying", Picture), kind.Camp);
		writeHeroName(find(this.nameBar, "lb_sczxcj_mingcheng", Text), kind);
		find(this.typeTag, "img_sczxcj_juese", Picture).file = TANK_TYPE_ICON[type] ?? "";
		find(this.typeTag, "lb_sczxcj_leixing", Text).text = textOf(TANK_TYPE_NAME[type]);
		standHero(this.figure, kind);
		this.light.color = heroLight(kind.TankQuality);
	}

	/** It is not the hero that was gained, but so many of its fragments. */
	showFragments(count: RowId): void {
		find(this.ui, "img_sczxcj_sui", Node).visible = true;
		find(this.ui, "lb_sczxcj_suis", Text).text = `X${count}`;
	}
}
