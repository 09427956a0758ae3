/*
 * Shows the boss of the current city with its power beside the player's own, and leads to the
 * formation or into the fight. Everything drawn comes from the player record at opening time. The
 * fight itself is handed to the road module after this pop-up has gone, so nothing here waits for
 * the reply.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_guanqia_tiaozhan_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { Button, find, ListView, Panel, rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { getImageInfoById, getItemListByStr } from "#model/items";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { RoleAni } from "#utils/role-ani";
import { challengeBoss } from "./road-fight";

const IN_A_ROW = 4;
const MOST_DROPS = 8;
const STRONG_ENOUGH = rgb(143, 224, 122);
const TOO_WEAK = rgb(255, 122, 96);

/** The boss of the city that the player patrols. */
export class TopLevelFight extends PopUpWindow {
	private readonly boss = find(this.ui, "panel_boss", Panel).addChild(new RoleAni());
	/**
	 * Kept from `open` for `onClose`; opening again without one clears it.
	 */
	private callback: (() => void) | undefined;

	constructor() {
		super(ui_guanqia_tiaozhan_json, []);
		find(this.ui, "panel_fires", Panel).addChild(UI_Tools.createNewUIAnimation("guanqia_huo")).play(0);
		// `guide` names the button for the guide; the two buttons without one pass an empty text.
		const onTap = (name: string, act: () => void, guide = "") =>
			UI_Tools.onGuidedClick(find(this.ui, name, Button), guide, act);
		onTap("btn_close", () => this.onClose());
		onTap("btn_formation", () => SceneManager.getTopLayer().showFormationLayer());
		onTap("btn_fight", () => this.onFight(), GUIDE_BTN_NAME.BTN_RORAD_START);
		this.closeWhenCaughtUp();
	}

	/** `callback` is called now, and again when the player closes the pop-up without a fight. */
	open(_cityId?: RowId, callback?: () => void): void {
		// The city id passed in is not used: the city is the one patrolled now. The callback runs
		// before the lookup, so it is called even if the city has no row.
		this.callback = callback;
		callback?.();
		const { guajicity, fight } = DataManager.roleBaseInfo;
		const city = DataManager.getBaseCityInfoById(guajicity);
		if (!city) return;
		this.write("lb_title", city.cityname);
		this.write("lb_boss", DataManager.getBaseTankInfoById(city.bossid)?.Tankname ?? "");
		this.write("lb_power", UI_Tools.getNumString(city.tjzhanli));
		// Equal power already counts as strong enough: 5000 against 5000 is green, 4999 is red.
		this.write("lb_own_power", UI_Tools.getNumString(fight)).color =
			fight >= int(city.tjzhanli) ? STRONG_ENOUGH : TOO_WEAK;
		this.boss.reload(getImageInfoById(city.bossid)?.armature);
		this.boss.playStandAni();
		// Eight drops at four in a row make two rows at most.
		const drops = getItemListByStr(city.probabilityitems).slice(0, MOST_DROPS);
		ItemRow.fill(find(this.ui, "list_drops", ListView), drops, IN_A_ROW);
	}

	private onClose(): void {
		this.callback?.();
		this.remove();
	}

	/**
	 * Leaves without the callback, unlike `onClose`. The city is read again at the tap, not
	 * remembered from `open`.
	 */
	private onFight(): void {
		this.remove();
		challengeBoss(DataManager.roleBaseInfo.guajicity);
	}
}
