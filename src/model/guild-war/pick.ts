/** The rules by which a war team is picked. Each gives the words of its refusal, or "" for none. */
import { STRID } from "#cfg/texts";
import { TEAM_LIMITS } from "./kinds";

export interface Picked {
	id: string;
	tankId: number;
	isMyTank: boolean;
}

const isPicked = (pick: readonly Picked[], { id }: Picked): boolean => pick.some((one) => one.id === id);

/** Another hero of his kind is in the pick. */
export const isOnList = (pick: readonly Picked[], hero: Picked): boolean =>
	!isPicked(pick, hero) && pick.some(({ tankId }) => tankId === hero.tankId);

export function whyNotAdd(pick: readonly Picked[], hero: Picked): string {
	if (pick.length >= TEAM_LIMITS.heroes) return STRID.SLYDSX;
	if (isOnList(pick, hero)) return STRID.BKSZXT;
	return [...pick, hero].filter(({ isMyTank }) => !isMyTank).length > TEAM_LIMITS.rented ? STRID.ZJWJYD : "";
}

export const whyNotRemove = (pick: readonly Picked[], hero: Picked): string =>
	hero.isMyTank && pick.filter(({ isMyTank }) => isMyTank).length <= TEAM_LIMITS.own ? STRID.BXBLSG : "";

export const whyNotConfirm = (pick: readonly Picked[], team: readonly Picked[]): string =>
	pick.length < team.length ? STRID.SXWJGS : "";

export const isSameTeam = (pick: readonly Picked[], team: readonly Picked[]): boolean =>
	pick.length === team.length && team.every((hero) => isPicked(pick, hero));
