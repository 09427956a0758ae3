/** The rankings of stars: the player among his neighbours. */
import type { Account } from "../accounts";
import { handle } from "../handlers";
import { NEIGHBOURS } from "../neighbours";

/** Each neighbour has this share of the stars of the one before. */
const DESCENT = 0.93;

const starsOf = (list: readonly { star: number }[]): number => list.reduce((sum, { star }) => sum + star, 0);

const RANKINGS = [
	["2061", "mainstar", 300, ({ role }: Account) => starsOf(role.roleduplicate)],
	["2062", "elitestar", 120, ({ role }: Account) => starsOf(role.roleelitecity)],
	["2063", "towerstar", 267, ({ role }: Account) => role.roletower.maxStar],
] as const;

for (const [id, field, best, own] of RANKINGS)
	handle(id, (account) => {
		const playerstar = own(account);
		const role = NEIGHBOURS.map((rolename, i) => ({ uid: rolename, rolename, stars: Math.round(best * DESCENT ** i) }))
			.concat({ uid: account.uid, rolename: account.role.roleinfo.rolename, stars: playerstar })
			.sort((one, other) => other.stars - one.stars)
			.slice(0, NEIGHBOURS.length)
			.map(({ stars, ...player }) => ({ ...player, [field]: stars }));
		return { role, playerstar };
	});
