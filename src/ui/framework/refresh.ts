/** Asks the server for what it knows better. Screens call these as operations of `SceneManager`. */
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { MSG_resume } from "#msg/resume";
import { MSG_user_roleInfo } from "#msg/role";
import { type ErrorCallback, MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";

/** A refresh of the player record was answered, however. */
export const RECORD_REFRESHED = "the player record was refreshed";

export const Refresh = {
	/** Re-reads parts of the player record; `flag` names them. The callback hears of every answer. */
	UpdateRoleBaseInfo(
		flag: string,
		callback?: ReplyCallback<"1101">,
		errCallback?: ErrorCallback,
		notShowTip?: boolean,
	): void {
		const heard: ReplyCallback<"1101"> = (reply, stateCode, msgId) => {
			if (stateCode === MSG_STATE_OK && reply) MSG_user_roleInfo.recv(reply);
			else ports.doubtRecord();
			announce(RECORD_REFRESHED);
			callback?.(reply, stateCode, msgId);
		};
		const failed: ErrorCallback = (why, msgId) => {
			if (why !== "abort") ports.doubtRecord();
			errCallback?.(why, msgId);
		};
		NET.asQuestion(() => MSG_user_roleInfo.send(flag, heard, failed, notShowTip));
	},

	/** The same for the parts that hold these kinds of items. */
	UpdateRoleBaseInfoByTypelist(
		types: number[],
		callback?: ReplyCallback<"1101">,
		extraFlag?: string,
		errCallback?: ErrorCallback,
		notShowTip?: boolean,
	): void {
		const flag = DataManager.updateInfoByList(types, extraFlag);
		Refresh.UpdateRoleBaseInfo(flag, callback, errCallback, notShowTip);
	},

	/** Asks how far vigor and the boss fight's pause are. */
	SendResume(type: number, callback?: ReplyCallback<"1104">, errCallback?: ErrorCallback): void {
		MSG_resume.send(
			type,
			(reply, stateCode, msgId) => {
				if (stateCode === MSG_STATE_OK && reply) MSG_resume.recv(reply);
				callback?.(reply, stateCode, msgId);
			},
			errCallback,
		);
	},
};
