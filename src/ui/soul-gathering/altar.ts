/** The altar: the orb of a quality, the ladder before it, and the four heroes who stand for its pools. */
import { DIR_ICON, ui_huodong_juhun2_2_json } from "#cfg/res";
import { same } from "#cfg/table";
import {
	call,
	delay,
	fadeOut,
	find,
	forever,
	moveBy,
	moveTo,
	type Node,
	Panel,
	Picture,
	pt,
	removeSelf,
	rgb,
	rotateBy,
	sequence,
	size,
	Text,
	WHITE,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { getImageInfoById } from "#model/items";
import { SOUL_QUALITIES, SoulDraws, type SoulPool } from "#model/soul-gathering/soul-draws";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";

/** Seconds for which a pool that has paid glows, and for which its glow then flies. */
export const [GLOW, FLIGHT] = [0.4, 0.3];
const FLOAT_LOOP = 3;
/** The steps up and down of each hero's loop. */
const FLOATS = [
	[-3, 3, 3, -3],
	[6, -6],
	[3, -3, -3, 3],
	[-6, 6],
];
const UNLIT = rgb(135, 135, 155);
/** The names under the heroes never get smaller than this share of their size. */
const LEGIBLE = 0.85;

export const soulEffect = () => UI_Tools.createNewUIAnimation("juhundonghua");

class UI_juHunHeroPanel extends Widget {
	info: SoulPool | undefined;
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong_juhun2_2_json));
	private readonly figure = find(this.ui, "img_hdjh22_wujiang", Panel).addChild(new RoleAni());

	constructor(steps: readonly number[]) {
		super();
		this.size = size(this.ui.width, this.ui.height);
		this.anchor = pt(0.5, 0);
		this.run(forever(sequence(...steps.map((step) => moveBy(FLOAT_LOOP / steps.length, 0, step)))));
		UI_Tools.onClick(this, () => this.info && SceneManager.getTopLayer().showTopJuHunRewardsPreviewLayer(this.info.id));
	}

	initData(pool: SoulPool): void {
		const color = UI_Tools.getColorWithQuality(pool.soulquality);
		this.info = pool;
		this.figure.reload(getImageInfoById(pool.xingxiang)?.armature);
		Parts.write(this.ui, "lb_name", DataManager.getBaseTankInfoById(pool.xingxiang)?.Tankname ?? "").color = color;
		find(this.ui, "img_ring", Picture).color = color;
	}
}

export class Altar {
	private readonly heroes: UI_juHunHeroPanel[];
	private readonly light = soulEffect();

	constructor(private readonly ui: Node) {
		this.heroes = FLOATS.map((steps, i) => {
			const hero = find(ui, `img_hdjh21gn1_wujiang${i + 1}`, Panel).addChild(new UI_juHunHeroPanel(steps));
			hero.name = `pool${i + 1}`;
			return hero;
		});
		ui.addChild(this.light).name = "light";
		this.light.onMovement = (event, movement) => {
			if (event === "complete" && movement === "juhundan1") this.light.play("juhundan2");
		};
		find(ui, "img_rays", Picture).run(forever(rotateBy(60, 360)));
	}

	shrinkTo(scale: number): void {
		this.ui.scale = scale;
		for (const hero of this.heroes) find(hero, "lb_name", Text).scale = Math.max(1, LEGIBLE / scale);
	}

	/** `arrives`: the quality is news. */
	show(quality: number, arrives: boolean): void {
		for (const [i, pool] of SoulDraws.getSoulRewardList(quality).entries()) this.heroes[i]?.initData(pool);
		for (const name of ["img_rays", "img_glow"])
			find(this.ui, name, Picture).color = UI_Tools.getColorWithQuality(quality);
		SOUL_QUALITIES.forEach((step, i) => {
			const orb = find(find(this.ui, `img_hdjh21gn3_juhundan${i + 1}`, Panel), "img_orb", Picture);
			orb.color = step === quality ? WHITE : UNLIT;
			if (step !== quality) return;
			find(this.ui, "img_hdjh21gn2_juhundan", Picture).file = `${DIR_ICON}icon_juhun_juhundan${i + 1}.png`;
			this.light.position = Parts.middleOf(orb, this.ui);
			this.light.play(arrives ? "juhundan1" : "juhundan2");
		});
	}

	/** The pools of these types glow, and their light flies to the target. It is shown in `sky`. */
	payOut(types: readonly string[], target: Node, sky: Node): void {
		const { x, y } = Parts.middleOf(target, sky);
		for (const hero of this.heroes.filter(({ info }) => types.some((type) => same(type, info?.soultype)))) {
			const glow = sky.addChild(soulEffect());
			const takeOff = call(() => glow.play("juhunwujiang2"));
			glow.position = Parts.middleOf(hero, sky);
			glow.play("juhunwujiang1");
			glow.run(sequence(delay(GLOW), takeOff, moveTo(FLIGHT, x, y), fadeOut(0.1), removeSelf()));
		}
	}
}
