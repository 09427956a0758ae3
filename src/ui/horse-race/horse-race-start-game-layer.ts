/*
 * Lines up the riders, takes bets on the place where the player will finish, and runs the race. A
 * fresh entry builds the line-up and drops the bets, while a changed record redraws only prices
 * and buttons. Starting sends the horse and the places; the reply is combined with the line-up on
 * display, played out on the lanes, and followed by the results pop-up. While the suspense is on,
 * redrawing and going back do nothing, so the race can't be disturbed.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { response5104 } from "#cfg/messages.gen";
import { ui_saima_saima3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { delay, find, Panel } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { HorseRaceManager, type RacePlayer } from "#model/horse-race/horse-race-manager";
import { CHOOSE_TYPE, horseRace, PLACES } from "#model/horse-race/record";
import { getItemByIdAndType, getTypeListByStr } from "#model/items";
import { MSG_horseRace_startRace } from "#msg/horse-race";
import { getServerNameByServerId } from "#msg/server-names";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Suspense } from "#ui/widgets/suspense";
import { onReply, usingUp } from "#utils/replies";
import { horseRaceArgs } from "./args";
import { Lanes, RACE_TIME } from "./lanes";
import { RaceScreen, REFUSALS } from "./race-screen";

/**
 * All that must not be tapped during a race. Each place has two buttons, one to bet and one to
 * take the bet back.
 */
const BUTTONS = [
	"btn_smsm3_genghuan",
	"btn_smsm3_saima",
	...PLACES.flatMap((place) => [`btn_smsm3gn2_xiazhu${place}`, `btn_smsm3gn2_yixia${place}`]),
];

/** The start: four lanes, bets on the player's place, and the race. */
export class HorseRaceStartGameLayer extends RaceScreen {
	private readonly horse = ItemCell.inBox(find(this.ui, "img_smsm1_icon", Panel));
	private readonly lanes = new Lanes(find(this.ui, "img_smsm3_gongneng1", Panel));
	private readonly suspense = this.addChild(new Suspense());
	/**
	 * Kept from the line-up until the reply, so that the result speaks of the same riders in the
	 * same lanes as those on display.
	 */
	private playerList: RacePlayer[] = [];
	/** The places that are bet on, in rising order. */
	private bets: number[] = [];

	constructor() {
		super({ layout: ui_saima_saima3_json, title: STRID.SM_SAIDAO });
		this.hideChatButton();
		for (const place of PLACES) {
			this.onButton(`btn_smsm3gn2_xiazhu${place}`, () => this.bet(place));
			this.onButton(`btn_smsm3gn2_yixia${place}`, () => this.updateBetWidget(this.bets.filter((one) => one !== place)));
		}
		this.onButton("btn_smsm3_genghuan", () => this.onChangeHorse());
		this.onButton("btn_smsm3_saima", () => this.onStartGame());
	}

	// ---- drawing

	protected updateInfo(keepsPlace = false): void {
		// A record that changes in mid-race must not draw over the lanes or unlock the buttons.
		if (this.suspense.isOn) return;
		// Only a fresh entry, or a start that came to nothing, draws new lanes and forgets the
		// bets.
		if (!keepsPlace) this.lineUp();
		this.updateBetWidget(this.bets);
		// A race whose reply was lost may have used up the last one of its kind.
		UI_Tools.setBtnEnabled(this.button("btn_smsm3_saima"), heldItems(horseRace().horseId) > 0);
	}

	/** All begins anew: no race has been run, and no bet made. */
	private lineUp(): void {
		const { horseId } = horseRace();
		const horse = getItemByIdAndType(ITEM_TYPE.ITEM, horseId);
		if (horse) {
			this.horse
				.showItem({ ...horse, name: "" })
				.openDetailOnTap(horse)
				.setNumber(null);
			this.write("lb_smsm1_mingcheng2", horse.name).color = UI_Tools.getColorWithQuality(horse.quality);
		}
		this.playerList = HorseRaceManager.getRacePlayerList(getServerNameByServerId);
		this.lanes.lineUp(this.playerList);
		this.bets = [];
		// Lifts the lock that startRace sets. Nothing else in this class does so.
		this.setButtonsTouchedEnable(true);
	}

	/**
	 * Takes the new bets as a whole and redraws all that depends on them, since one bet changes
	 * what can be afforded for the other places.
	 */
	private updateBetWidget(bets: number[]): void {
		this.bets = bets;
		// The places are joined by commas, such as 1,3. The words after them depend on whether
		// there is more than one.
		const places = bets.join() + (bets.length > 1 ? STRID.MZDMC : STRID.MMM1);
		this.write(
			"lb_smsm3gn2_shuoming",
			bets.length > 0 ? makeStr(STRID.XZYBRH, HorseRaceManager.betPrice(bets), places) : STRID.DQWXZ,
		);
		for (const place of PLACES) {
			this.button(`btn_smsm3gn2_xiazhu${place}`).visible = !bets.includes(place);
			this.button(`btn_smsm3gn2_yixia${place}`).visible = bets.includes(place);
			// The label shows the price of this place alone, but its colour tells whether the
			// place can be paid on top of the bets already made.
			const price = this.write(`lb_smsm3gn2_xiazhu${place}`, UI_Tools.getNumString(HorseRaceManager.betPrice([place])));
			price.color = UI_Tools.priceColor(!this.canAfford(place));
		}
	}

	private setButtonsTouchedEnable(isEnabled: boolean): void {
		for (const name of BUTTONS) this.button(name).touchEnabled = isEnabled;
	}

	// ---- taps

	private canAfford(place: number): boolean {
		// The whole bill is checked, not just the new bet: with a bet on 1, a tap on 3 asks for
		// the price of 1 and 3 together. Ingots are not taken here, so the bets made so far must
		// be counted again each time.
		return DataManager.roleBaseInfo.ingot >= HorseRaceManager.betPrice([...this.bets, place]);
	}

	private bet(place: number): void {
		// Without a comparer, sort() compares as text. That is the rising order as long as the
		// places have one digit.
		if (this.canAfford(place)) this.updateBetWidget([...this.bets, place].sort());
		else UI_Tools.showTips(STRID.YBAOBT);
	}

	private onChangeHorse(): void {
		// Set before the layer is shown, so that it is there when the choice of a horse opens.
		horseRaceArgs.chooseType = CHOOSE_TYPE.CHANGE;
		SceneManager.showLayer(LAYER_ID.HORSERACECHOOSEHORSELAYER);
	}

	protected override onBack(): void {
		if (!this.suspense.isOn) SceneManager.showLayer(LAYER_ID.HORSERACEMAINLAYER);
	}

	private onStartGame(): void {
		// Each place is followed by a comma, the last one too: bets on 1 and 3 are sent as "1,3,".
		// Without bets the text is empty, and the race can still be run.
		const places = this.bets.map((place) => `${place},`).join("");
		usingUp(
			() => MSG_horseRace_startRace.send(horseRace().horseId, places, this.OnMsg),
			() => this.updateInfo(),
		);
	}

	// ---- the race

	private readonly OnMsg = onReply<"5104">(
		(reply) => this.startRace(reply),
		REFUSALS,
		() => this.updateInfo(),
	);

	private startRace(reply: response5104): void {
		// Worked out before the reply is stored, from the line-up that the player has been looking
		// at.
		const result = HorseRaceManager.getHorseRaceResultInfo(reply, this.playerList);
		MSG_horseRace_startRace.recv(reply);
		// Besides the types of the rewards, the items are refreshed, because the race uses up a
		// horse.
		afterRefresh([...getTypeListByStr(reply.racereward ?? ""), ITEM_TYPE.ITEM]);
		this.setButtonsTouchedEnable(false);
		this.lanes.race(result.playerList);
		// The results wait for RACE_TIME, by when the last rider is in. With four places that is
		// 2.75 seconds.
		this.suspense.keep(delay(RACE_TIME), () => SceneManager.getTopLayer().showTopHorseRaceGameResultsLayer(result));
	}
}
