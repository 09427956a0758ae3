/** One way from any change of the lineup or its gear to the screens: the record read anew, and the news of it. */
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { type HeroStanding, standingsOfFormation } from "#model/lineup/standing";
import { MSG_RESULT_TANK } from "#msg/growth";
import { MSG_ADJUST_FORMATION, MSG_adjust_formation, MSG_ID_WEAR_EQUIPMENT } from "#msg/lineup";
import { isMsg, MSG_STATE_OK } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LINEUP_CHANGED } from "./args";

/** What comes with `LINEUP_CHANGED`. */
export interface LineupChange {
	/** Heroes have only changed their battle positions. */
	isMove: boolean;
	/** The player's fight value and the formation's heroes, by sequence id, as they were before. */
	fight: number;
	heroes: ReadonlyMap<string, HeroStanding>;
	/** Who has come into the formation, and for whom. */
	arrival: { id: string; replaced: string | null } | null;
}

export type LineupCallback = (reply: unknown, stateCode: number, msgId: number) => void;

const { ROLE, TANK, MATRIX, EQUIP, TREASURE, WEAPON } = ROLE_FLAG;

/** Whatever changes, fight values do: the heroes' and the player's. */
const PLACES = [ROLE, TANK, MATRIX];
/** A newcomer takes over the gear of the place. */
const PLACES_AND_GEAR = [ROLE, MATRIX, EQUIP, TREASURE, TANK, WEAPON];
const GEAR: Readonly<Record<number, readonly number[]>> = {
	2001: [TANK, EQUIP, ROLE],
	2004: [TANK, TREASURE, ROLE],
	2401: [TANK, WEAPON, ROLE],
};

const REFUSALS: Readonly<Record<number, Readonly<Record<number, string>>>> = {
	2004: { [MSG_RESULT_TANK.ERROR]: STRID.BWCDSB },
	2401: { [MSG_RESULT_TANK.LACKLEVEL]: STRID.DJIBZT },
};

/** Whatever happened while the line was down is shown as it stands, without gains. */
const asItStands = (): LineupChange => ({
	isMove: false,
	fight: DataManager.roleBaseInfo.fight,
	heroes: standingsOfFormation(),
	arrival: null,
});

/**
 * Hears the replies to 2001, 2004, 2025, 2028 and 2401, whoever has sent them. The record is read after a refusal too:
 * the player may have asked for what has happened already, on another phone.
 */
export const OnMsg: LineupCallback = (_reply, stateCode, msgId) => {
	const isDone = stateCode === MSG_STATE_OK;
	if (!isDone) UI_Tools.showRefusal(REFUSALS[msgId] ?? {}, msgId, stateCode);
	const { flag, tankId1, tankId2 } = MSG_adjust_formation.clientInfo;
	const isMove = isMsg(msgId, MSG_ADJUST_FORMATION) && flag === MSG_adjust_formation.FLAG.ADJUST;
	const arrives = isMsg(msgId, MSG_ADJUST_FORMATION) && !isMove;
	const change = { ...asItStands(), isMove, arrival: isDone && arrives ? { id: tankId1, replaced: tankId2 } : null };
	const flags = GEAR[msgId] ?? (arrives ? PLACES_AND_GEAR : PLACES);
	SceneManager.UpdateRoleBaseInfo(flags.join(","), (_record, refreshed) => {
		if (refreshed !== MSG_STATE_OK) return;
		announce(LINEUP_CHANGED, change);
		if (isDone && (arrives || isMsg(msgId, MSG_ID_WEAR_EQUIPMENT))) GuideManager.checkPlayGuide();
	});
};
