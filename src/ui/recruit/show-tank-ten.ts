import { ui_shangcheng_zx_shilian1_json, ui_shangcheng_zx_shilian3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { delay, fadeIn, find, Picture, pt, rgb, sequence, Text, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { type DrawResult, heroOf, isFragments } from "#model/recruit/results";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import { PRECIOUSTANK_GETWAY } from "#ui/heroes/args";
import { heroLight, standHero, writeHeroName } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";
import { RevealLayer, summon } from "./reveal-layer";

const SLOTS = 12;
const IN_LINE = 4;
const FIRST_LINE = 590;
/** The courtyard steps back, so that many small heroes stand out. */
const DIMMED = rgb(84, 76, 96);

/** Several draws, one after the other; each orange hero has its own moment. At the end a tap closes. */
export class ZhaoXian_ShowTank_Ten extends RevealLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_shilian3_json));
	private readonly hint = find(this.ui, "lb_continue", Text);
	/** Those that are still to be revealed. */
	private readonly waiting: ZhaoXianTankItem[];

	constructor(tankArr: readonly DrawResult[]) {
		super();
		UI_Tools.setUICenter(this.ui);
		find(this.hall, "img_sczxcj_beijing", Picture).color = DIMMED;
		this.fires.remove();
		this.waiting = tankArr.slice(0, SLOTS).map((result, i, all) => this.addSlot(result, i, all.length));
		UI_Tools.onClick(this, () => this.hint.visible && this.remove());
		this.runAnimation();
	}

	/** A line that is not full stands in the middle. */
	private addSlot(result: DrawResult, index: number, count: number): ZhaoXianTankItem {
		const slot = this.ui.addChild(new ZhaoXianTankItem(result));
		const line = Math.floor(index / IN_LINE);
		const inLine = Math.min(IN_LINE, count - line * IN_LINE);
		slot.name = `slot${index}`;
		slot.position = pt(
			this.ui.width / 2 + ((index % IN_LINE) - inLine / 2) * slot.width,
			FIRST_LINE - line * slot.height,
		);
		return slot;
	}

	/** Reveals the next result. After a hero with a pop-up of its own, that pop-up calls it. */
	runAnimation(): void {
		const slot = this.waiting.shift();
		if (!slot) {
			this.hint.visible = true;
			this.hint.run(UI_Tools.blingAction());
			return;
		}
		slot.reveal(() => {
			if (slot.quality < TANKQUALITY_ID.ORANGE) return this.runAnimation();
			AudioManager.playEffectByID(SOUND_ID.STRENGTHEN);
			slot.glow();
			this.celebrate(PRECIOUSTANK_GETWAY.SHILIANCHOU, slot.result);
		});
	}
}

class ZhaoXianTankItem extends Widget {
	readonly quality: number;
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_shilian1_json));

	constructor(readonly result: DrawResult) {
		super();
		this.size = this.ui.size;
		const kind = heroOf(result);
		this.quality = int(kind?.TankQuality ?? 0);
		if (!kind) return;
		writeHeroName(find(this.ui, "lb_sczxsl_juese", Text), kind);
		standHero(this.part("img_sczxsl_zhanche").addChild(new RoleAni()), kind);
	}

	private part(name: string): Widget {
		return find(this.ui, name, Widget);
	}
	private addLight(name: string) {
		const light = this.part("img_sczxsl_donghua").addChild(UI_Tools.createNewUIAnimation(name));
		light.color = heroLight(this.quality);
		return light;
	}

	reveal(arrived: () => void): void {
		summon(this.addLight("zeru_zhaohuan_shilian"), arrived);
		this.part("pl_sczxsl_tanke").run(sequence(delay(0.5), fadeIn(0.5)));
		find(this.ui, "lb_sczxsl_suis", Text).text = `X${this.result[2]}`;
		this.scheduleOnce(() => {
			this.part("img_sczxsl_sui").visible = isFragments(this.result);
		}, 0.5);
	}

	/** It marks the slot for the rest of the reveal. */
	glow(): void {
		const light = this.addLight("shilianchou_zhuangtai");
		light.y = 60;
		light.play(0);
	}
}
