/*
 * Offers a find for a whip or for ingots, while a strip of the horses to be found glides to and
 * fro above the buttons. Opening fills the strip once; counts, prices and buttons are redrawn
 * whenever the record changes or HORSE_RACE_CHANGED is announced. A find reads its horses from the
 * reply, stores the reply, waits for the items to be refreshed, and then shows what was found. The
 * announcement at its end brings the new counts to this window and to other listeners.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_saima_xunma1_json, ui_saima_xunma2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { announce, Button, clamp, find, listen, Panel, pt, rgb, WHITE } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { FIND_TYPE, HORSE_RACE_CHANGED, horseRace, raceInfo, WHIP } from "#model/horse-race/record";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { MSG_horseRace_findHorse, MSG_RESULT_HORSERACE } from "#msg/horse-race";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { Strip } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { REFUSALS } from "./race-screen";

const LACKING = rgb(230, 0, 18);
/** Of the full price that is shown beside it. */
const PRICE_SHARE = 0.8;
/** Points a second. */
const GLIDE = 300;
/**
 * The same answer has other words here, since it is the finds that have run out. The later key
 * wins over the one from REFUSALS.
 */
const FIND_REFUSALS = { ...REFUSALS, [MSG_RESULT_HORSERACE.NOTIMES]: STRID.XMCSBZ };

class UI_FindHorsePreviewCell extends LayoutRow<ItemRecord> {
	private readonly icon = ItemCell.inBox(find(this.ui, "img_smxm2_icon", Panel));

	constructor() {
		super(ui_saima_xunma2_json);
	}

	initData(horse: ItemRecord): void {
		// The cell shows neither name nor number, as the name stands in a label of its own.
		this.icon.showItem({ ...horse, name: "" }).setNumber(null);
		this.write("lb_name", horse.name).color = UI_Tools.getColorWithQuality(horse.quality);
	}
}

/** One horse for a whip, or ten for ingots. Those that can be found glide by. */
export class TopHorseRaceFindHorseLayer extends PopUpWindow {
	private readonly box = find(this.ui, "slv_smxm1_gundong", Panel);
	/**
	 * Each entry is as wide as the box, so one horse fills the view when the strip is at rest.
	 */
	private readonly strip = new Strip(this.box, this.box.width, () => new UI_FindHorsePreviewCell());
	/**
	 * The sign of the movement: -1 moves the strip to the left, towards later horses, and 1 moves
	 * it back.
	 */
	private direction = -1;

	constructor() {
		super(ui_saima_xunma1_json);
		for (const type of Object.values(FIND_TYPE)) this.onButton(`btn_smxm1_goumai${type}`, () => this.onFindHorse(type));
		// The strip is moved by glide alone, so the player's finger must not drag it.
		this.strip.touchEnabled = false;
		this.schedule((seconds) => this.glide(seconds));
		listen(this, HORSE_RACE_CHANGED, () => this.updateInfo());
		followRecord(this, () => this.updateInfo());
	}

	open(): void {
		this.updateInfo();
		this.strip.entries = HorseRaceManager.getFindHorsePreviewList();
		this.strip.reloadData();
	}

	private updateInfo(): void {
		const { ingot } = DataManager.roleBaseInfo;
		// Without a record no finds are left, which disables the button for ingots below.
		const [total, left] = [HorseRaceManager.findsAllowed(horseRace().vipLevel), raceInfo()?.horseleftnum ?? 0];
		// The price depends on the finds already made: with 10 allowed and 4 left, it is asked for
		// 6.
		const price = HorseRaceManager.findPrice(total - left);
		const hasWhip = heldItems(WHIP) > 0;
		this.write("lb_whips", heldItems(WHIP));
		this.write("lb_whip_price", 1).color = hasWhip ? WHITE : LACKING;
		// The whip button looks only at the whips held. The finds left limit just the one for
		// ingots.
		UI_Tools.setBtnEnabled(find(this.ui, "btn_smxm1_goumai1", Button), hasWhip);
		this.write("lb_ingots", UI_Tools.getNumString(ingot));
		// The full price is worked back from the real one, so 80 is shown beside 100. It is for
		// show and is never charged here.
		this.write("lb_full_price", Math.round(price / PRICE_SHARE));
		this.write("lb_price", price).color = UI_Tools.priceColor(ingot < price);
		const byIngots = Parts.caption(this.ui, "btn_smxm1_goumai2", makeStr(STRID.GJGM, left, total));
		UI_Tools.setBtnEnabled(byIngots, ingot >= price && left > 0);
	}

	private glide(seconds: number): void {
		// The offset at which the last horse fills the box: four entries in a box 500 wide give
		// -1500. With one entry or none it is 0, and the strip stands still.
		const end = Math.min(0, this.box.width * (1 - this.strip.entries.length));
		// The step follows the time passed, so the speed doesn't depend on the frame rate. The
		// clamp keeps a long frame from overshooting, and makes the comparisons with both ends
		// exact.
		const x = clamp(this.strip.offset.x + this.direction * GLIDE * seconds, end, 0);
		if (x === 0) this.direction = -1;
		else if (x === end) this.direction = 1;
		this.strip.offset = pt(x, 0);
	}

	private onFindHorse(type: number): void {
		const heard = onReply<"5106">((reply) => {
			// Read from the reply itself, so the horses are at hand when the refresh is over,
			// whatever happens to the record.
			const horses = getItemListByStr(reply.horsereward);
			MSG_horseRace_findHorse.recv(reply);
			afterRefresh([ITEM_TYPE.ITEM], () => {
				// The number of horses in the reply decides which window is shown, not the button
				// that was tapped.
				if (horses.length === 1) UI_Tools.showReward(horses);
				else SceneManager.getTopLayer().showTopHorseRaceGetHorsesLayer(horses);
				// Comes after the refresh, so that listeners count the whips and horses as they
				// now are.
				announce(HORSE_RACE_CHANGED);
			});
		}, FIND_REFUSALS);
		MSG_horseRace_findHorse.send(type, heard);
	}
}
