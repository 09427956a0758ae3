/** The rankings of stars: the server's players among their neighbours. */
import { MSG_ID_RANK_HERODUP, MSG_ID_RANK_STORYDUP, MSG_ID_RANK_TOWERSTAR } from "#msg/rankings";
import type { Account } from "../accounts";
import { handle } from "../handlers";
import { type Person, ranking } from "../people";

const PLACES = 20;
/** Each neighbour has this share of the stars of the one before. */
const DESCENT = 0.93;

const starsOf = (list: readonly { star: number }[]): number => list.reduce((sum, { star }) => sum + star, 0);

const RANKINGS = [
	[MSG_ID_RANK_STORYDUP, "mainstar", 300, ({ role }: Account) => starsOf(role.roleduplicate)],
	[MSG_ID_RANK_HERODUP, "elitestar", 120, ({ role }: Account) => starsOf(role.roleelitecity)],
	[MSG_ID_RANK_TOWERSTAR, "towerstar", 267, ({ role }: Account) => role.roletower.maxStar],
] as const;

for (const [id, field, best, own] of RANKINGS) {
	const scoreOf = ({ account, n }: Person): number => (account ? own(account) : Math.round(best * DESCENT ** (n - 1)));
	handle(id, (account) => ({
		role: ranking(scoreOf, 1, PLACES).map(({ uid, name, score }) => ({ uid, rolename: name, [field]: score })),
		playerstar: own(account),
	}));
}
