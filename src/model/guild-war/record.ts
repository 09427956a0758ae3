/** What the client knows of its guild's war. */
import type { WarHero, WarLead } from "#cfg/messages.gen";
import { perGuild } from "#model/guild/per-guild";
import { JTZ_STATE } from "./kinds";
import type { Picked } from "./pick";

export const WAR_STATE_CHANGED = "the state of the guild war is known anew";
/** The server has taken another war team. */
export const WAR_TEAM_CHANGED = "the war team has changed";

export interface RentList {
	/** Without the lead. Absent until the list has been received. */
	ownTankList?: Required<WarHero>[];
	rentTankList?: Required<WarHero>[];
	mainTank?: WarLead | undefined;
}

export const warRecord = perGuild(() => ({
	/** As the home screen last heard it. */
	whichState: JTZ_STATE.CANT as number,
	rentList: {} as RentList,
	/** The war team without its lead, and its power, as the line-up last drew them. */
	formationTankInfoList: [] as Picked[],
	battleFight: 0,
}));
