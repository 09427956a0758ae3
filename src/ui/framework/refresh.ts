/** Asks the server for what it knows better. Screens call these as operations of `SceneManager`. */

import { MSG_STATE_NO_USER } from "#cfg/constants";
import type { response1101 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { ports } from "#model/ports";
import { partsOf } from "#model/record/reply-parts";
import { MSG_resume } from "#msg/resume";
import { leavesOpen, MSG_user_roleInfo } from "#msg/role";
import { type ErrorCallback, MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";

/**
 * Answers may overtake one another: what a later refresh has brought, an earlier question leaves alone. By part of the
 * record, the number of the refresh that has brought it.
 */
const broughtBy = perAccount(() => new Map<number, number>());
let asked = 0;

/**
 * What follows from one of the player's values: should that have changed without this part, it is read anew. Tactics,
 * studies and whatever comes after them strengthen the heroes; a guild counts what its members earn and spend, and names
 * its leader.
 */
const FOLLOWS = [
	["fight", ROLE_FLAG.TANK],
	["contribution", ROLE_FLAG.ARMYGROUP],
	["rolename", ROLE_FLAG.ARMYGROUP],
] as const;

class Turn {
	private number = ++asked;

	readonly isLateFor = (part: number): boolean => (broughtBy().get(part) ?? 0) > this.number;
	/** The question goes out again. */
	readonly renew = (): boolean => {
		this.number = ++asked;
		return true;
	};
	bring(part: number): void {
		broughtBy().set(part, this.number);
	}
}

/** Most refreshes follow a deed that was granted: doing it again would cost again. */
const unheard = (): string => STRID.QQWHD;

export const Refresh = {
	/** Re-reads parts of the player record; `flag` names them. The callback hears of every answer. */
	UpdateRoleBaseInfo(
		flag: string,
		callback?: ReplyCallback<"1101">,
		errCallback?: ErrorCallback,
		notShowTip?: boolean,
	): void {
		const turn = new Turn();
		const goesAgain = (): boolean => !partsOf(flag).every(turn.isLateFor) && turn.renew();
		const load = (reply: response1101): void => {
			const parts = partsOf(reply.flag ?? "");
			const late = parts.filter(turn.isLateFor);
			for (const part of parts) if (!late.includes(part)) turn.bring(part);
			const { roleBaseInfo: player } = DataManager;
			const before = { ...player };
			MSG_user_roleInfo.recv(reply, late);
			const behind = FOLLOWS.filter(([value, part]) => before[value] !== player[value] && !parts.includes(part));
			// The whole record says all that there is to say: after it nothing more is asked.
			const isUnsure = Number(flag) !== ROLE_FLAG.ALL && leavesOpen(reply);
			const missing = isUnsure ? [ROLE_FLAG.ALL] : behind.map(([, part]) => part);
			if (before.level > 0 && missing.length > 0)
				Refresh.UpdateRoleBaseInfo(missing.join(), undefined, undefined, true);
		};
		const heard: ReplyCallback<"1101"> = (reply, stateCode, msgId) => {
			if (stateCode === MSG_STATE_OK && reply) load(reply);
			else if (stateCode === MSG_STATE_NO_USER) ports.logInAnew();
			else ports.doubtRecord();
			callback?.(reply, stateCode, msgId);
		};
		const failed: ErrorCallback = (why, msgId) => {
			if (why !== "abort") ports.doubtRecord();
			errCallback?.(why, msgId);
		};
		NET.asQuestion(() => MSG_user_roleInfo.send(flag, heard, failed, notShowTip), { goesAgain, unheard });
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
		const turn = new Turn();
		const heard: ReplyCallback<"1104"> = (reply, stateCode, msgId) => {
			if (stateCode === MSG_STATE_OK && reply) MSG_resume.recv(reply, turn.isLateFor(ROLE_FLAG.ROLE));
			callback?.(reply, stateCode, msgId);
		};
		NET.asQuestion(() => MSG_resume.send(type, heard, errCallback), { goesAgain: turn.renew });
	},
};
