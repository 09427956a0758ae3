/** Wounds that last from one fight to the next: the life that each fighter of a team has left, in their order. */
import { ATTRI_TYPE } from "#cfg/attributes";
import type { Losses } from "./fight";
import type { Team } from "./teams";

export type Lives = readonly number[];

export const livesOf = ({ fighters }: Team): number[] =>
	fighters.map(({ attributes }) => Math.max(1, Math.round(attributes[ATTRI_TYPE.HP] ?? 0)));

export const lifeIn = (lives: Lives): number => lives.reduce((sum, life) => sum + life, 0);

/** Those who still stand, as they enter the next fight. */
export const survivors = (team: Team, lives: Lives): Team => ({
	...team,
	fighters: team.fighters.map((fighter, at) => ({ ...fighter, hp: lives[at] ?? 0 })).filter(({ hp }) => hp > 0),
});

/** After a fight of the survivors. No healing undoes the wounds of former fights. */
export function livesAfter(lives: Lives, { hp }: Losses): number[] {
	const left = [...hp];
	return lives.map((life) => (life > 0 ? Math.min(life, left.shift() ?? 0) : 0));
}
