/** The orders of a report, as `BatttleOrder` reads them. Buffs are written "type:value", with ":" between them. */
import { type BattleAction, type BattleTarget, SECTION } from "./order";

type Buffs = { [site: number]: string };

interface Hit extends Partial<Omit<BattleTarget, "newStateList" | "existStateList">> {
	site: number;
	gained?: string;
	held?: string;
}
interface Deed extends Partial<Omit<BattleAction, "hurtRoleNum" | "hurtRoleList">> {
	hits: readonly Hit[];
}

export function actionText({ hits, ...action }: Deed): string {
	const { roundNum = 0, attackTeamType = 0, attackSite = 0, skillId = 0, hurtTeamType = 0 } = action;
	const { attackHpChange = [], allDamage = 0, attackAngel = 0, suckBlood = 0, antiDamage = 0 } = action;
	const targets = hits.map(({ site, state = "", damage = 0, gained = "", held = "", angel = 0, hurtResume = 0 }) =>
		[site, state, damage, gained, held, angel, hurtResume].join(),
	);
	return [
		...[SECTION.ACTION, roundNum, attackTeamType, attackSite, skillId, hurtTeamType, hits.length, ...targets],
		...[attackHpChange.join(":"), allDamage, attackAngel, suckBlood, antiDamage],
	].join();
}

/** What heroes gain before or after an action, and all that the named ones still hold. */
export function buffsText(
	section: typeof SECTION.BEFORE | typeof SECTION.AFTER,
	side: number,
	gained: Buffs,
	held: Buffs,
): string {
	const listed = (buffs: Buffs) => [Object.keys(buffs).length, ...Object.entries(buffs).flat()];
	return [section, side, ...listed(gained), ...listed(held)].join();
}
