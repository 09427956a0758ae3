/** A lineup in the hegemony: each hero is as strong as his morale, and the banquets' buffs come on top. */
import { bonusOfBuffs } from "#model/hegemony/cross-server-hegemony-manager";
import { FULL_MORALE } from "#model/hegemony/kinds";
import { type Account, complete, everyWeek, type PlayerRecord } from "../accounts";
import { stronger, type Team, teamOf, withBonus, worthOfTeam } from "../fights/teams";
import type { Entry } from "./hegemony-season";
import { PLACES } from "./lineup";

type Hero = PlayerRecord["roletank"][number];

/**
 * However many fights are lost, no hero falls below this: at 71, a defeat's -2 leaves him at 70.
 */
const LEAST_MORALE = 70;

// Fills in a missing morale. A 0 is replaced as well, which loses nothing, as `changeMorale` does
// not go below the least.
complete(({ role }) => {
	for (const hero of role.roletank) hero.tankdamping ||= FULL_MORALE;
});
// All heroes of the player recover, not only those in the lineup.
everyWeek(({ role }) => {
	for (const hero of role.roletank) hero.tankdamping = FULL_MORALE;
});

/**
 * `site` counts from 1 and `PLACES` from 0. Site 0 or an empty place finds no hero.
 */
export const heroAt = ({ role }: Account, site: number): Hero | undefined =>
	role.roletank.find(({ id }) => id === role.rolematrix[PLACES[site - 1] as (typeof PLACES)[number]]);

/**
 * In the order of the places; empty ones are left out.
 */
export const lineupOf = (account: Account): Hero[] => PLACES.flatMap((_, place) => heroAt(account, place + 1) ?? []);

/**
 * Writes into the player's own hero records, so the change lasts beyond the request.
 */
export function changeMorale(account: Account, by: number): void {
	for (const hero of lineupOf(account))
		hero.tankdamping = Math.max(LEAST_MORALE, Math.min(FULL_MORALE, hero.tankdamping + by));
}

/**
 * `stronger` works on a whole team, but each hero has his own morale, so each fighter goes through
 * it as a team of one. The buffs then apply to the reassembled team.
 */
export function contestTeam(account: Account, { buffs }: Entry, plain = teamOf(account)): Team {
	const fighters = plain.fighters.flatMap((fighter) => {
		const morale = heroAt(account, fighter.site)?.tankdamping ?? FULL_MORALE;
		return stronger({ ...plain, fighters: [fighter] }, morale / FULL_MORALE).fighters;
	});
	return withBonus({ ...plain, fighters }, bonusOfBuffs(buffs.join(",")));
}

/** The player's fight value, as morale and buffs change it. */
export function contestPower(account: Account, entry: Entry): number {
	// The share that morale and buffs leave is carried over to the displayed fight value: a plain
	// worth of 2000, a contest worth of 1800 and a fight value of 5000 give 4500. The `Math.max`
	// keeps an empty lineup from dividing by 0.
	const plain = teamOf(account);
	const share = worthOfTeam(contestTeam(account, entry, plain)) / Math.max(1, worthOfTeam(plain));
	return Math.round(account.role.roleinfo.fight * share);
}
