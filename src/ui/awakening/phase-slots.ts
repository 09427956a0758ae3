import { ui_zhenrong_zhong3_jieduan_json } from "#cfg/res";
import { int } from "#cfg/table";
import { find, Node, Picture, type Point, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { LEVELS_OF_A_PHASE, PHASES } from "#model/tank/legendary";
import { TankManager } from "#model/tank/tank-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const BURST = 2;
const UNLIT = 60;

/** Five orbs, one for each phase of the legend. An orb grows with its phase's levels. */
export class PhaseSlots {
	private readonly slots: Widget[];
	private readonly lightAnimation = UI_Tools.createNewUIAnimation("shenmibaozang2");

	constructor(private readonly box: Node) {
		this.slots = Array.from({ length: PHASES }, (_, i) => {
			const slot = box.addChild(UI_Tools.getUI(ui_zhenrong_zhong3_jieduan_json));
			slot.name = `phase${i + 1}`;
			slot.x = i * slot.width;
			return slot;
		});
		box.addChild(this.lightAnimation, 1).visible = false;
	}

	show(hero: RoleTank): void {
		const { phase, level } = TankManager.getLegendaryPhaseAndLevel(hero.tankwakeLevel);
		this.slots.forEach((slot, i) => {
			const levels = i < phase ? LEVELS_OF_A_PHASE : i === phase ? level : 0;
			const lock = DataManager.getBaseRuneLockInfoById(i + 1);
			// What has been gained stays in sight, whatever has become of the hero since.
			const isOpen =
				levels > 0 ||
				(hero.tankLevel >= int(lock?.levellimt) &&
					hero.tankBreakthrough >= int(lock?.breaklimt) &&
					hero.tankwakeLevel >= int(lock?.ruen));
			const orb = find(slot, "img_zrz3gni_icon", Picture);
			orb.file = TankManager.getSlotImgByPhaseLevel(i, Math.min(levels, LEVELS_OF_A_PHASE - 1));
			orb.visible = orb.file !== "";
			orb.scale = 0.6 + (0.4 * levels) / LEVELS_OF_A_PHASE;
			const condition = find(slot, "lb_zrz3gni_tiaojian", Text);
			// Two lines, broken at the last comma.
			condition.text = lock?.desc.replace(/, (?=[^,]*$)/, "\n") ?? "";
			for (const name of ["img_plate", "img_zrz3gni_suo", condition.name]) find(slot, name, Node).visible = !isOpen;
			find(slot, "img_socket", Node).visible = isOpen;
			const pips = find(slot, "panel_pips", Node);
			pips.visible = isOpen;
			pips.children.forEach((pip, n) => {
				pip.opacity = n < levels ? 255 : UNLIT;
			});
		});
	}

	/** Where in the window the orb is that the rise to this rank has lit. */
	getPosOfLightSlot(rank: number): Point {
		const { phase } = TankManager.getLegendaryPhaseAndLevel(rank - 1);
		const socket = find(this.slots[phase] ?? this.box, "img_socket", Node);
		return Parts.middleOf(socket);
	}

	burst(rank: number): void {
		this.lightAnimation.position = this.box.toLocal(this.getPosOfLightSlot(rank));
		this.lightAnimation.visible = true;
		this.lightAnimation.play(BURST);
	}
}
