/*
 * Lets the player pick a horse, either for a new race or in place of the one already chosen.
 * `horseRaceArgs.chooseType` decides which, and with it the list, the captions and the way back. A
 * pick is written to the race record; a new race then waits for the server's reply before the
 * start screen opens, while a change goes there at once.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_saima_saima1_json } from "#cfg/res";
import { int, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { type Horse, HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { CHOOSE_TYPE, horseRace, raceInfo } from "#model/horse-race/record";
import { MSG_horseRace_chooseRace } from "#msg/horse-race";
import { SceneManager } from "#ui/framework/scene-manager";
import { listIn } from "#ui/widgets/row-list";
import { onReply } from "#utils/replies";
import { horseRaceArgs } from "./args";
import { type HorseButton, HorseRow } from "./horse-row";
import { RaceScreen, REFUSALS } from "./race-screen";

const isChange = (): boolean => horseRaceArgs.chooseType === CHOOSE_TYPE.CHANGE;
/**
 * Without race info this is 0, which disables the button of every horse.
 */
const racesLeft = (): number => raceInfo()?.raceleftnum ?? 0;
const toTheStart = (): void => SceneManager.showLayer(LAYER_ID.HORSERACESTARTGAMELAYER);

/** The horse for a race. The first choice asks for the rivals; a change keeps them. */
export class HorseRaceChooseHorseLayer extends RaceScreen {
	private readonly list = listIn(
		find(this.ui, "slv_smsm1_gundongqu", Panel),
		HorseRow.HEIGHT,
		() => new HorseRow((horse) => this.buttonOf(horse)),
	);

	constructor() {
		super({ layout: ui_saima_saima1_json, title: STRID.SM_XUANMA });
	}

	protected updateInfo(keepsPlace = false): void {
		const horseList = HorseRaceManager.getChooseHorseList(horseRaceArgs.chooseType);
		this.write("lb_smsm1_shuoming1", STRID.JRSYBS + racesLeft());
		this.write("lb_smsm1_shuoming2", horseList.length > 0 ? STRID.BSCSWL : STRID.SM_WUMA);
		this.list.present(horseList, keepsPlace);
	}

	/**
	 * With a change under way and horse 7 in the record, row 7 is marked as chosen and disabled,
	 * while the others offer the change. In a first choice no row is marked, whatever the record
	 * still holds.
	 */
	private buttonOf({ horseid }: Horse): HorseButton {
		const isAtStart = isChange() && same(horseid, horseRace().horseId);
		const verb = isChange() ? STRID.GH : STRID.CSAI;
		return {
			caption: isAtStart ? STRID.YCS : verb,
			isEnabled: !isAtStart && racesLeft() > 0,
			act: () => this.pick(int(horseid)),
		};
	}

	private pick(horseId: number): void {
		// Set before the two ways part: a change sends nothing, so the record alone carries the
		// new horse to the start screen.
		horseRace().horseId = horseId;
		if (isChange()) return toTheStart();
		// `recv` comes first, so that the reply has been taken in by the time the start screen
		// opens.
		const heard = onReply<"5103">((reply) => {
			MSG_horseRace_chooseRace.recv(reply);
			toTheStart();
		}, REFUSALS);
		MSG_horseRace_chooseRace.send(horseId, heard);
	}

	/**
	 * The main screen leads here for a first choice, so that is where it returns.
	 */
	protected override onBack(): void {
		if (isChange()) toTheStart();
		else SceneManager.showLayer(LAYER_ID.HORSERACEMAINLAYER);
	}
}
