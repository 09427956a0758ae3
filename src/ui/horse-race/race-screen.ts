/** What the screens of the horse race share: their frame, the state request, and the words for refusals. */
import { ITEM_TYPE } from "#cfg/item-type";
import { STRID } from "#cfg/texts";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { HORSE_RACE_CHANGED, horseRace, raceInfo } from "#model/horse-race/record";
import { MSG_horseRace_info, MSG_RESULT_HORSERACE } from "#msg/horse-race";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

const { ERROR, LACKITEM, DIAMONDNOTENOUGH, NOTIMES, HAVEREWARD, NOTOPEN, LEVELLIMIT, NOTREWARDTIME } =
	MSG_RESULT_HORSERACE;

export const REFUSALS = {
	[ERROR]: STRID.SJYC,
	[LACKITEM]: STRID.CLBZ,
	[DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[NOTIMES]: STRID.BSCSBZ,
	[HAVEREWARD]: STRID.YJLQT,
	[NOTOPEN]: STRID.HDWKQT,
	[LEVELLIMIT]: STRID.WDDKFD,
	[NOTREWARDTIME]: STRID.DQBSLJ,
};

const HEAD_PAINTING = 300;

export const described = (row: number): string => DataManager.getBaseActivityTwelveDescInfoById(row)?.description ?? "";
type Place = ConstructorParameters<typeof PlaceScreen>[0];

/** It draws from the record that the hub has asked for, and asks for itself only after a lost reply. */
export abstract class RaceScreen extends PlaceScreen {
	protected readonly ask = keepAsking(this, () => this.sendInfo());

	constructor(place: Place) {
		super({ topInfo: UI_TopInfoPanel.TYPE.VIP, headUpTo: HEAD_PAINTING, ...place });
		if (raceInfo()) this.ask.whenCaughtUp();
		followRecord(this, () => this.updateInfo(true));
		// Gifts count what was paid, and a higher VIP level allows more races and finds.
	}

	/** `keepsPlace`: it is drawn again before the player's eyes, and lists, bets and choices stay. */
	protected abstract updateInfo(keepsPlace?: boolean): void;

	/** A new record has come, and the screen is still the player's. */
	protected heardInfo(): void {
		this.updateInfo(true);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.updateInfo();
	}

	private sendInfo(): void {
		// Only the first reply tells of the free horses, and it may be the one that was lost.
		const isRepeated = horseRace().isUnanswered;
		horseRace().isUnanswered = true;
		const show = (): void => {
			announce(HORSE_RACE_CHANGED);
			if (this.running) this.heardInfo();
		};
		const heard = onReply<"5101">((reply) => {
			MSG_horseRace_info.recv(reply);
			horseRace().isUnanswered = false;
			if (isRepeated || raceInfo()?.isfreehorse === 0) afterRefresh([ITEM_TYPE.ITEM], show);
			else show();
		}, REFUSALS);
		MSG_horseRace_info.send(heard);
	}
}
