/*
 * Shows a hero's gear slots together with his attributes and fates, and strengthens his equipment
 * with one tap. `draw` hands the hero to the slots and the overview. A tap on the one-key button
 * notes the hero's standing, sends the request, and on success floats the difference towards the
 * labels named by `targets`. The hub uses the same `targets` for changes of gear that come from
 * elsewhere.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_zhenrong_xia3_zhuangbei_json } from "#cfg/res.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { heroStanding } from "#model/lineup/standing";
import type { RoleTank } from "#model/record/role-tank";
import { MSG_equip_quickIntensify, MSG_RESULT_QUICKINTENSIFY } from "#msg/lineup";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GrowthPage } from "#ui/widgets/growth-page";
import { type ChangeTargets, floatGains } from "./change-lines";
import { EQUIPMENT_SLOTS, GearSlots } from "./gear-slots";
import { HeroOverview } from "./hero-overview";
import { showUpgradeMaster } from "./upgrade-master";

const REFUSALS = {
	[MSG_RESULT_QUICKINTENSIFY.ERROR]: STRID.YJQHSB,
	[MSG_RESULT_QUICKINTENSIFY.GOLDNOTENOUGH]: STRID.YBIBZT,
	[MSG_RESULT_QUICKINTENSIFY.FULLLEVEL]: STRID.QHDJYM,
};

/** The hero between his four pieces of equipment and two treasures. The hub redraws it when they change. */
export class TankEquipLayer extends GrowthPage {
	/**
	 * The fields are filled once `super` has returned, since they need `this.ui`, and before the
	 * rest of the constructor uses them.
	 */
	private readonly slots = new GearSlots(this.ui, EQUIPMENT_SLOTS);
	private readonly overview = new HeroOverview(this.ui);
	private readonly masters = find(this.ui, "btn_master", Button);
	private readonly oneKey = find(this.ui, "btn_onekey", Button);

	constructor() {
		super(ui_zhenrong_xia3_zhuangbei_json, { inset: 128, foot: 70 });
		// The same slot is offered to the guide under two names, so a guide step can point at it
		// by either.
		this.slots.offerToGuide(1, GUIDE_BTN_NAME.EQUIP_WUQI_NULL);
		this.slots.offerToGuide(1, GUIDE_BTN_NAME.EQUIP_WUQI_ICON);
		this.slots.offerToGuide(6, GUIDE_BTN_NAME.EQUIP_TREASURE_NULL);
		UI_Tools.onClick(this.masters, () => this.tankInfo && showUpgradeMaster(this.tankInfo));
		UI_Tools.onGuidedClick(this.oneKey, GUIDE_BTN_NAME.BTN_ONEKEYSTRENGTH, () => this.strengthenAll());
	}

	/**
	 * Where floating gains land. The fight label belongs to the host, not to this page, so it is
	 * looked up at each call.
	 */
	get targets(): ChangeTargets {
		const { attributes, fates } = this.overview;
		return { attributes, fates, masters: this.masters, fight: this.host.lb_zrs2zr_zhanli };
	}

	/**
	 * Numbers still counting in the overview keep the page busy too, even when the base class has
	 * finished.
	 */
	override get isBusy(): boolean {
		return super.isBusy || this.overview.isCounting;
	}

	protected draw(hero: RoleTank): void {
		this.slots.draw(hero);
		this.overview.draw(hero);
	}

	override stopLabelAnimation(): void {
		super.stopLabelAnimation();
		this.overview.stop();
	}

	private strengthenAll(): void {
		if (!this.tankInfo) return;
		// Must be taken before the request is sent: `floatGains` compares it with the hero as he
		// is after the reply.
		const before = heroStanding(this.tankInfo);
		// Prepares the handler and sends nothing yet. The flags name the parts of the record that
		// strengthening touches: the hero, his equipment and the player.
		const heard = this.hear<"2010">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.TANK, ROLE_FLAG.EQUIP, ROLE_FLAG.ROLE],
			accepted: MSG_equip_quickIntensify.recv,
			// The `hero` given here is the one after the change; `before` is still the standing
			// noted at the tap.
			grown: ({ fight }, hero) => {
				AudioManager.playEffectByID(SOUND_ID.STRENGTHEN);
				this.heroPanel.shine();
				floatGains(hero, before, fight, this.targets);
			},
		});
		// The button is locked before the request goes out, so the lock is in place whenever the
		// answer comes.
		this.lock(this.oneKey);
		MSG_equip_quickIntensify.send(this.tankInfo.id, heard, this.errorCallback);
	}
}
