/** What the pictures of the idle screen and its pop-ups are taken with. */
import type { roadInfo, roradRecord } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { CHAT_TYPE, ChatMsg } from "#msg/chat-msg";

/**
 * The city is read at each call, not when the module loads. The report divides offtime by 1000, so
 * this one tells of 27,900 seconds, or 7 hours 45 minutes.
 */
export const sampleReport = (guajitype: number, eventreward: string): { guajirecord: roradRecord } => ({
	guajirecord: {
		guajitype,
		offtime: "27900000",
		cityid: DataManager.roleBaseInfo.guajicity,
		totalevent: 465,
		speevent: 27,
		rewardcoin: 382_400,
		rewardexp: 96_720,
		eventreward,
	},
});

/**
 * The walk is given in seconds and the event ends 20 seconds after it: 40 gives "40000" and
 * "60000".
 */
export const sampleRoad = (eventid = 1, walk = 40): roadInfo => ({
	roadid: 1,
	cityid: DataManager.roleBaseInfo.guajicity,
	tankSeqId: DataManager.roleBaseInfo.tankSeqid,
	eventtype: 1,
	eventid,
	systemtime: "0",
	walkendtime: String(walk * 1000),
	eventendtime: String((walk + 20) * 1000),
	guajicoin: 5_200,
	guajiexp: 1_480,
	eventrewardy: "4,70018,3;4,70014,2;16,280037,1;",
	eventrewardn: "6,0,200;4,70018,1;",
});

/**
 * "as const" keeps each line a tuple, so taking it apart below yields a name and a number instead
 * of a mixture.
 */
const TALK = [
	["Lu Meng", 3, "Anyone for the guild raid?"],
	["Sleeping Dragon the Younger", 5, "Save your ingots for the senior draws, and sweep while the army rests."],
	["Da Qiao", 4, "Thanks!"],
] as const;

export const sampleChat = (): ChatMsg[] =>
	TALK.map(([name, quality, fmsg]) => Object.assign(new ChatMsg(), { name, quality, fmsg, chatType: CHAT_TYPE.WORLD }));
