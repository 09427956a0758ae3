import type { RoleTank } from "#model/record/role-tank";
import { MSG_tank_encourage } from "#msg/lineup";
import { lineupArgs } from "./args";
import { OnMsg } from "./replies";

export const REINFORCE = { PUT_ON: 0, TAKE_OFF: 1 } as const;

/** For the place that the player last tapped on the reinforcement page. */
export function sendReinforcement(hero: RoleTank, type: number): void {
	MSG_tank_encourage.clientInfo = { tankId: hero.id, site: lineupArgs.site, type };
	MSG_tank_encourage.send(OnMsg);
}
