/*
 * Shows a city's hourly yields and drops, and can move the player's patrol there. The confirm
 * button either closes the pop-up or starts the move, depending on how it was opened. A move
 * collects the old road's reward first, then sends the request for the new city, and opens the
 * stage screen after the refresh. The city and the mode are kept so that a change of the role
 * record can redraw the same view.
 */
import { MSG_STATE_OK } from "#cfg/constants";
import { LAYER_ID } from "#cfg/layer-id";
import { getIconPath, ui_chengchi_xinxi_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel, Picture } from "#kit";
import { hourlyExp } from "#model/campaign/yields";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getTypeListByStr } from "#model/items";
import { MSG_level_change_city, MSG_level_enterCity } from "#msg/campaign";
import { MSG_level_onekey_rev } from "#msg/idle";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";

const DROPS = 4;

/** What patrolling a city gives. From the map, it also takes the player there. */
export class TopCityInfo extends PopUpWindow {
	private readonly drops = ItemRow.inBox(find(this.ui, "panel_drops", Panel), DROPS, { counts: false });
	private cityId = 0;
	private offersSwitch = false;

	constructor() {
		super(ui_chengchi_xinxi_json);
		// The mode is read at the tap, so a later `open` can change what the button does.
		this.onButton("btn_ok", () => (this.offersSwitch ? this.onSwitch() : this.remove()));
		this.closeWhenCaughtUp();
		followRecord(this, () => this.open(this.cityId, this.offersSwitch), { parts: [ROLE_FLAG.ROLE] });
	}

	open(cityId: RowId, showSwitch = false): void {
		const city = DataManager.getBaseCityInfoById(cityId);
		// For an unknown city the fields and the labels stay as they were.
		if (!city) return;
		this.cityId = int(cityId);
		this.offersSwitch = showSwitch;
		const player = DataManager.roleBaseInfo;
		find(this.ui, "img_city", Picture).file = getIconPath(city.citypicture);
		this.write("lb_title", city.cityname);
		this.write("lb_words", city.citydescribe);
		// `startTime` is divided by 1000 to get seconds; a city without an event record shows the
		// time for 0.
		this.write("lb_time", UI_Tools.getTimeStringWithoutColon((player.getEventCityById(cityId)?.startTime ?? 0) / 1000));
		const hourly = {
			exp: hourlyExp(city, player.level),
			coin: city.goldrate,
			gear: city.equipmentrate,
			goods: city.itemrate,
		};
		// The keys double as label names: `exp` fills `lb_exp`.
		for (const [name, rate] of Object.entries(hourly)) this.write(`lb_${name}`, `${UI_Tools.getNumString(rate)}/h`);
		this.drops.show(getItemListByStr(city.probabilityitems));
		this.write("lb_ok", showSwitch ? STRID.GUAJ : STRID.QD);
	}

	// ---- the switch: one request after the other, so that the old road is settled before the new one begins

	private onSwitch(): void {
		// The player is here already, so nothing is sent and the pop-up stays open.
		if (this.cityId === DataManager.roleBaseInfo.guajicity) return;
		MSG_level_onekey_rev.send((reply, stateCode) => {
			if (stateCode === MSG_STATE_OK) UI_Tools.showTips(STRID.ZDSH);
			// Kept until the second reply, because the refresh has to cover these kinds as well.
			// Without a reply the list is empty and the move still goes on.
			const collected = reply?.roadreward.flatMap(({ rewarditem = "" }) => getTypeListByStr(rewarditem)) ?? [];
			// Looked up after the first reply. A city flagged 1 is entered for the first time and
			// needs the other message; both take the same `cityid`.
			const isFirst = DataManager.roleBaseInfo.getEventCityById(this.cityId)?.isfirstopen === 1;
			const message = isFirst ? MSG_level_enterCity : MSG_level_change_city;
			message.clientInfo.cityid = this.cityId;
			message.send(onReply<"4001" | "4006">(() => this.onSwitched(collected)));
		});
	}

	/** `collected`: the kinds of things that the old road gave. */
	private onSwitched(collected: number[]): void {
		// The old road's gains and the event cities go into one refresh, and the screen changes in
		// its callback.
		afterRefresh(`${ROLE_FLAG.EVENTCITY},${DataManager.updateInfoByList(collected)}`, () => {
			this.remove();
			SceneManager.showLayer(LAYER_ID.FUBEN);
		});
	}
}
