/** The horse race. Every message keeps its last reply; the state's is the record, into which the others write. */
import type { Replies } from "#cfg/messages.gen";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { HORSE_RACE_CHANGED, horseRace, RANK_REWARD, type RaceInfo, raceInfo } from "#model/horse-race/record";
import { type WholeReply, whole } from "#net/schema";
import { type FieldsOf, request } from "./player-request";

/**
 * Builds the race's messages with one factory, so that all of them share the same path. `recv`
 * completes a reply, keeps it under its message id in the shared race record, and then runs the
 * message's own follow-up. Follow-ups copy fresh values into the race state or announce that the
 * screens have something new to show.
 */
export const MSG_ID_HORSERACE_INFO = "5101";
export const MSG_ID_HORSERACE_UPSTABLE = "5102";
export const MSG_ID_HORSERACE_CHOOSEHORSE = "5103";
export const MSG_ID_HORSERACE_STARTRACE = "5104";
export const MSG_ID_HORSERACE_TOTALPAY = "5105";
export const MSG_ID_HORSERACE_FINDHORSE = "5106";
export const MSG_ID_HORSERACE_RACERANKLIST = "5107";
export const MSG_ID_HORSERACE_RANKREWARDS = "5108";

export const MSG_RESULT_HORSERACE = {
	ERROR: 0,
	OK: 1,
	LACKITEM: 4,
	DIAMONDNOTENOUGH: 5,
	NOTIMES: 14,
	HAVEREWARD: 54,
	NOTOPEN: 62,
	LEVELLIMIT: 80,
	NOTREWARDTIME: 116,
} as const;

type Kept = ReturnType<typeof horseRace>["replies"];

/** `send` takes a value for each of `fields`. `then` runs when a reply has been kept. */
const message = <Id extends keyof Kept, const Fields extends FieldsOf<Id>>(
	id: Id,
	fields: Fields,
	then?: (reply: WholeReply<Id>) => void,
) => ({
	// Looked up at each read, so it follows whatever record `horseRace()` returns at that moment.
	get serverInfo(): Kept[Id] {
		return horseRace().replies[id];
	},
	send: request(id, ...fields),
	recv(reply: Partial<Replies[Id]>): void {
		const told = whole(id, reply);
		// Replaces the entry of this id as a whole, so no field of an earlier reply lingers; the
		// other ids keep theirs.
		Object.assign(horseRace().replies, { [id]: told });
		then?.(told);
	},
});

/** Without a record there is nothing to write into. */
const note = (fields: Partial<RaceInfo>): void => void Object.assign(raceInfo() ?? {}, fields);

export const MSG_horseRace_info = message(MSG_ID_HORSERACE_INFO, [], () => {
	horseRace().vipLevel = DataManager.roleBaseInfo.vipLevel;
});
/**
 * `note` is the follow-up itself here, so every field of the reply is written into the state.
 */
export const MSG_horseRace_upStable = message(MSG_ID_HORSERACE_UPSTABLE, ["upgradetype"], note);
export const MSG_horseRace_chooseRace = message(MSG_ID_HORSERACE_CHOOSEHORSE, ["horseid"]);
/**
 * Just these two fields reach the state; anything else in the reply stays in this message's
 * `serverInfo`.
 */
export const MSG_horseRace_startRace = message(
	MSG_ID_HORSERACE_STARTRACE,
	["horseid", "choosestr"],
	({ raceleftnum, horsepoint }) => note({ raceleftnum, horsepoint }),
);
export const MSG_horseRace_totalPay = message(MSG_ID_HORSERACE_TOTALPAY, ["totalpay"], note);
export const MSG_horseRace_findHorse = message(MSG_ID_HORSERACE_FINDHORSE, ["horsetype"], ({ horseleftnum }) =>
	note({ horseleftnum }),
);
export const MSG_horseRace_raceRankList = message(MSG_ID_HORSERACE_RACERANKLIST, ["startRank", "endRank"], () =>
	announce(HORSE_RACE_CHANGED),
);
export const MSG_horseRace_rankRewards = message(MSG_ID_HORSERACE_RANKREWARDS, [], ({ receivestate }) => {
	// This changes the kept ranking, not this message's own reply. A `receivestate` of 0 is stored
	// as `CLAIMED`, any other value as it is. Before a ranking has come, the write lands in a
	// throwaway object. It precedes the announcement, so listeners already read the new state.
	Object.assign(MSG_horseRace_raceRankList.serverInfo ?? {}, { isreceive: receivestate || RANK_REWARD.CLAIMED });
	announce(HORSE_RACE_CHANGED);
});
