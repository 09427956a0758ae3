import { ui_zhujiemian_zhong_json } from "#cfg/res";
import { curves, DESIGN_HEIGHT, director, ease, find, forever, moveBy, Node, Panel, Picture, pt, sequence } from "#kit";
import { isOpen } from "#model/function-open-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { MID, MID_BTN_TYPE } from "./buttons";

/** Of the painting, from its lower edge: the far wall, and the clouds. */
const WALL = 990;
const CLOUDS = 1330;
const CHIMNEY = pt(177, 266);
const DOT = pt(216, 44);

/**
 * The palace yard: four houses, and the lead between them. On a short phone the rows stand closer and smaller, so the back
 * row lies above the front one: a name that hangs over a roof still belongs to its own house.
 */
export class Yard extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhujiemian_zhong_json));
	private readonly lead = UI_Tools.getMainRoleAni(true);
	private readonly houses = Object.entries(MID).map(([type, place]) => ({
		place,
		type: Number(type),
		picture: find(this.ui, place.widget, Panel),
	}));

	constructor(tapped: (type: number) => void) {
		super();
		const extra = director.height - DESIGN_HEIGHT;
		const scale = UI_Tools.getLerpScale(0.76);
		const [back, front] = [640 + extra * (extra < 0 ? 0.5 : 0.55), 310 + extra * 0.09];
		const ground = find(this.ui, "img_tingyuan", Picture);
		ground.y = back + 110 * scale - WALL;

		for (const { place, type, picture } of this.houses) {
			const isBack = type === MID_BTN_TYPE.SANGUOZHI || type === MID_BTN_TYPE.JUNTUAN;
			picture.y = isBack ? back : front;
			picture.scale = scale * (isBack ? 0.92 : 1);
			if (place.guide) UI_Tools.onGuidedClick(picture, place.guide, () => tapped(type));
			else UI_Tools.onClick(picture, () => tapped(type));
			if (type === MID_BTN_TYPE.HUISHOUZHAN)
				picture.addChild(UI_Tools.createParticle("zhujiemian_yan")).position = CHIMNEY;
		}
		this.lead.position = pt(director.width / 2, front + 70 * scale);
		this.lead.scale = scale;
		this.addChild(this.lead);

		const clouds = find(this.ui, "img_yun", Picture);
		const drift = (by: number) => ease(curves.sineInOut, moveBy(24, by, 0));
		clouds.position = pt(240, ground.y + CLOUDS);
		clouds.run(forever(sequence(drift(240), drift(-240))));
		this.addChild(UI_Tools.createParticle("zhujiemian_huaban")).position = pt(440, back + 240);
	}

	draw(): void {
		for (const { place, picture } of this.houses) {
			const open = isOpen(place.feature);
			find(picture, "img_lock", Picture).visible = !open;
			UI_Tools.showRedDotAction(picture, open && place.dot(), DOT);
		}
	}
}
