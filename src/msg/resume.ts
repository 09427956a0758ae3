/** How far vigor, the guild challenges and the pause after a boss fight are. */
import type { response1104 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { NET, type ReplyCallback } from "#net/net";

export const MSG_ID_RESUME = "1104";

export const MSG_resume = {
	clientInfo: { Type: 0 },
	serverInfo: {
		Guiddare: 0,
		/** When the next guild challenge arrives, in milliseconds of the server's clock. */
		Guiddare_resume: 0,
		/** 0: the boss may be challenged; else the fight is cooling down. */
		battletype: 0,
		/** Milliseconds left of the pause; the pop-up host counts them down. */
		battlecdtime: 0,
		/** The whole pause, in seconds. */
		limitcdtime: 0,
	},

	send(type: number, callback: ReplyCallback<"1104">): void {
		MSG_resume.clientInfo.Type = type;
		const { uid, serverId } = DataManager;
		NET.send({ uid, serverid: serverId, type }, MSG_ID_RESUME, callback, undefined, true);
	},

	recv(reply: response1104): void {
		const { Vigor = 0, Guiddare = 0, Vigorresume = 0, Guiddareresume = 0 } = reply;
		const { battletype = 0, battlecdtime = 0, limitcdtime = 0 } = reply;
		const { roleBaseInfo } = DataManager;
		roleBaseInfo.vigor = Vigor;
		roleBaseInfo.guiddare = Guiddare;
		roleBaseInfo.Vigor_resume = Vigorresume;
		MSG_resume.serverInfo = {
			Guiddare,
			Guiddare_resume: Guiddareresume,
			battletype,
			battlecdtime,
			limitcdtime: limitcdtime / 1000,
		};
	},
};
