/** The guild war: its state, the sign-up, the line-up, the battle and the reports. */
import type { WarHero } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { type RentList, warRecord } from "#model/guild-war/record";
import { NET, type ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { guildMessage, type Reply } from "./guild-request";
import { request, send } from "./player-request";

export const MSG_ID_GET_ARMYGROUP_FIGHT_STATE = "6931";
export const MSG_ID_ARMYGROUP_ENTER_REGISTER_LAYER = "6932";
export const MSG_ID_CAN_ARMYGROUP_FIGHT_REGISTER = "6933";
export const MSG_ID_ARMYGROUP_REGISTER = "6934";
export const MSG_ID_ARMYGROUP_FIGHT_GET_RENTLIST = "6935";
export const MSG_ID_ARMYGROUP_FIGHT_TANK_LOAD = "6936";
export const MSG_ID_ARMYGROUP_FIGHT_POSITION_INFO = "6937";
export const MSG_ID_ARMYGROUP_FIGHT_SET_POSITION = "6938";
export const MSG_ID_GET_ARMYGROUP_FIGHT_EXCHANGE_TANK_SITE = "6939";
export const MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO = "6940";
export const MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_SIMPLE = "6941";
export const MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_DETAIL = "6942";
export const MSG_ID_GET_ARMYGROUP_FIGHT_GET_ONE_FIGHT = "6943";
export const MSG_ID_GET_ARMYGROUP_FIGHT_SET_FIGHT = "6944";

/**
 * The empty object means that the request has no arguments of its own. Nothing is stored here
 * either: whoever needs the state takes it from the reply in the callback.
 */
export const MSG_Get_ArmyGroup_Fight_State = guildMessage(MSG_ID_GET_ARMYGROUP_FIGHT_STATE, {});

// ---- signing up

export const MSG_ArmyGroup_enter_Register_layer = guildMessage(MSG_ID_ARMYGROUP_ENTER_REGISTER_LAYER, {});
export const MSG_Can_ArmyGroup_Fight_Register = guildMessage(MSG_ID_CAN_ARMYGROUP_FIGHT_REGISTER, {});

/**
 * Takes its two heroes as arguments, in this order, unlike the `guildMessage` entries around it,
 * which send what stands in `clientInfo`.
 */
export const MSG_ArmyGroup_Register = {
	send: request(MSG_ID_ARMYGROUP_REGISTER, "tankSeqid1", "tankSeqid2"),
};

export const MSG_Get_ArmyGroup_Fight_Set_Fight = {
	/** The limit last sent, as it was typed. */
	fight: "",
	// Called as a method of this object, since the text is stored through `this`. It is noted
	// before the server answers, so `fight` tells what was asked for, not what was accepted.
	send(battleFight: string, callback: ReplyCallback<"6944">): void {
		this.fight = battleFight;
		send(MSG_ID_GET_ARMYGROUP_FIGHT_SET_FIGHT, { battleFight }, callback);
	},
};

// ---- the line-up

/** The player's heroes, and those that his mates lend. */
export const MSG_ArmyGroup_Fight_Get_Rentlist = {
	send: request(MSG_ID_ARMYGROUP_FIGHT_GET_RENTLIST),

	// Read from the war record at each access, so don't hold on to the list: every reply puts a
	// new one in its place.
	get serverInfo(): RentList {
		return warRecord().rentList;
	},
	recv(reply: Reply<"6935">): void {
		const { ownTankList, ...others } = whole(MSG_ID_ARMYGROUP_FIGHT_GET_RENTLIST, reply);
		// The lead is whoever `roleBaseInfo` names when the reply arrives. The ids are compared
		// strictly, so both must have the same type.
		const isLead = ({ tankSeqId }: WarHero): boolean => tankSeqId === DataManager.roleBaseInfo.tankSeqid;
		// Only the player's own heroes are filtered; the rest of the reply goes in as it came.
		// With own heroes "7" and "9" and "7" as the lead, the list keeps "9".
		warRecord().rentList = { ...others, ownTankList: ownTankList.filter((hero) => !isLead(hero)) };
	},
};

export const MSG_ArmyGroup_Fight_Tank_Load = {
	send: request(MSG_ID_ARMYGROUP_FIGHT_TANK_LOAD, "tankSeqid"),
};

/**
 * Asks for the positions without arguments; the two messages below change them and take their
 * values directly in `send`.
 */
export const MSG_ArmyGroup_Fight_Position_Info = guildMessage(MSG_ID_ARMYGROUP_FIGHT_POSITION_INFO, {});

export const MSG_ArmyGroup_Fight_Set_Position = {
	send: request(MSG_ID_ARMYGROUP_FIGHT_SET_POSITION, "positionX", "positionY"),
};

/**
 * Names two sites and no heroes, so it depends on who stands there when the server handles it.
 */
export const MSG_Get_ArmyGroup_Fight_Exchange_Tank_Site = {
	send: request(MSG_ID_GET_ARMYGROUP_FIGHT_EXCHANGE_TANK_SITE, "site1", "site2"),
};

// ---- the battle, and its reports

export const MSG_Get_ArmyGroup_Fight_Battle_Info = {
	send: request(MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO, "round"),
};

/**
 * Has no arguments, whereas the detailed report below needs the uid of one battle.
 */
export const MSG_Get_ArmyGroup_Fight_Battle_Info_Simple = guildMessage(
	MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_SIMPLE,
	{},
);

export const MSG_Get_ArmyGroup_Fight_Battle_Info_Detail = {
	battleUid: "",
	send(battleUid: string, callback: ReplyCallback<"6942">): void {
		// Kept for `MSG_Get_ArmyGroup_Fight_Get_One_Fight`, which has no battle argument. Without
		// this line a duel would be asked for under an earlier uid.
		this.battleUid = battleUid;
		// The function uses the argument and not the field, so it asks for this battle even if the
		// field has changed by the time it runs.
		NET.asQuestion(() => send(MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_DETAIL, { battleUid }, callback));
	},
};

/** A duel of the battle whose detail was last asked for. */
export const MSG_Get_ArmyGroup_Fight_Get_One_Fight = {
	// The detail of a battle must be asked for first, as its `send` sets the uid used here. The
	// uid is read at once, outside the function, so a later detail request doesn't change which
	// battle this one names.
	send(roundCount: number, callback: ReplyCallback<"6943">): void {
		const { battleUid } = MSG_Get_ArmyGroup_Fight_Battle_Info_Detail;
		NET.asQuestion(() => send(MSG_ID_GET_ARMYGROUP_FIGHT_GET_ONE_FIGHT, { battleUid, roundCount }, callback));
	},
	// Passes on the report alone: unlike the raid and the campaign, a replayed duel has no outcome
	// or reward to go with it. It doesn't use `this`, so it can be called detached.
	recv: ({ BattleReport }: Reply<"6943">): void => keepFight({ type: BATTLE_TYPE.ARMYFIGHT, report: BattleReport }),
};
