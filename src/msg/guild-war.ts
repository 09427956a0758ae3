/** The guild war. */
import { pending } from "#model/pending";

/** Hears of the answer to one message. */
type Hear<Reply> = (reply: Reply | undefined, stateCode: number, msgId: number) => void;

/** How far the war is, for this player. */
export const JTZ_STATE = {
	/** Not signed up, and too late. */
	CANT: 1,
	/** Signed up; heroes take their places. */
	LINEUP: 2,
	FIGHT: 3,
	/** Not signed up yet. */
	REGISTER: 4,
} as const;

export interface WarState {
	/** A value of `JTZ_STATE`. */
	whichState: number;
	/** Seconds that the battle has run. */
	battlePassSecond: number;
}

export const MSG_Get_ArmyGroup_Fight_State = {
	send: (_callback: Hear<WarState>): void => pending("MSG_Get_ArmyGroup_Fight_State.send", undefined),
};

/** The heroes that the player and others lend to the war team. */
export interface RentList {
	ownTankList?: object[];
}

export const MSG_ArmyGroup_Fight_Get_Rentlist = {
	serverInfo: {} as RentList,
	send: (_callback: Hear<RentList>): void => pending("MSG_ArmyGroup_Fight_Get_Rentlist.send", undefined),
	recv: (_reply: RentList): void => pending("MSG_ArmyGroup_Fight_Get_Rentlist.recv", undefined),
};
