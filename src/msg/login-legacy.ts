/** The signed queue's own account messages, and two others of its time. The older login screens send `MSG_Login`. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LOGIN_URL } from "#net/addresses";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";

/**
 * Sends account, sign-in and VIP messages as plain lists of values, in which the position alone
 * tells what a value is. Messages with a `LOGIN_URL` go to that address without a message number;
 * the others put their number first and name no address. Replies are read value by value, so each
 * `recv` has to read in the order in which the server wrote.
 */
export const MSG_ID_LOGIN = "1001";
export const MSG_ACTIVITY_SIGNIN = "3019";
export const MSG_ID_GET_VIP_EXP = "3103";

export const MSG_Automatic_Log_On = {
	clientInfo: { channel: "" },
	serverInfo: { id: 0, password: "" },

	send(): void {
		NetManager.send([MSG_Automatic_Log_On.clientInfo.channel], LOGIN_URL.AUTOMATIC_LOG_ON);
	},
	recv(reply: Net_Client): void {
		// The members are evaluated from left to right, so the id is read before the password.
		// Swapping them would read the wrong values.
		MSG_Automatic_Log_On.serverInfo = { id: reply.readInt(), password: reply.readString() };
	},
};

export const Bind_On_Account = {
	serverInfo: { id: 0, username: "", password: "" },

	send(): void {
		const { uid, username, password } = DataManager;
		// The password fills two places of the list, both with the same value.
		NetManager.send([uid, username, password, password], LOGIN_URL.BIND_ON_ACCOUNT);
	},
	recv(reply: Net_Client): void {
		const id = reply.readInt();
		Bind_On_Account.serverInfo = { id, username: reply.readString(), password: reply.readString() };
	},
};

export const Change_Pwd = {
	clientInfo: { newuserPwd: "", NewUserPwd1: "" },
	serverInfo: { password: "" },

	send(): void {
		const { id, password } = DataManager;
		const { newuserPwd, NewUserPwd1 } = Change_Pwd.clientInfo;
		NetManager.send([id, password, newuserPwd, NewUserPwd1], LOGIN_URL.CHANGE_PWD);
	},
	recv(reply: Net_Client): void {
		// Kept here alone; `DataManager.password`, which `send` uses as the current one, is not
		// touched.
		Change_Pwd.serverInfo.password = reply.readString();
	},
};

export const MSG_Login = {
	serverInfo: { id: 0, username: "", password: "", isCreaterole: 0 },

	send(): void {
		const { id, password, serverId } = DataManager;
		NetManager.send([int(MSG_ID_LOGIN), id, password, serverId]);
	},
	recv(reply: Net_Client): void {
		// Three values are read first because the uid comes fourth, ahead of `isCreaterole`.
		// Merging these steps must keep that order.
		const account = { id: reply.readInt(), username: reply.readString(), password: reply.readString() };
		DataManager.uid = reply.readString();
		MSG_Login.serverInfo = { ...account, isCreaterole: reply.readInt() };
	},
};

export const MSG_activity_sign_in = {
	serverInfo: { drawCase: 0, thirtyreward: "" },

	send(): void {
		const { uid, serverId } = DataManager;
		// The id is a text constant, and `int` turns "3019" into the number 3019 for the list.
		NetManager.send([int(MSG_ACTIVITY_SIGNIN), uid, serverId]);
	},
	recv(reply: Net_Client): void {
		MSG_activity_sign_in.serverInfo = { drawCase: reply.readInt(), thirtyreward: reply.readString() };
	},
};

/**
 * Has no `recv`: nothing here keeps a reply.
 */
export const MSG_get_vip_exp = {
	send(): void {
		const { uid, serverId } = DataManager;
		NetManager.send([int(MSG_ID_GET_VIP_EXP), uid, serverId]);
	},
};
