/** What a change of a hero or of his gear has brought, floating to where it is shown. */
import { STRID } from "#cfg/texts";
import { type Node, rgb, type Text } from "#kit";
import { type HeroStanding, heroStanding, NOBODY } from "#model/lineup/standing";
import type { RoleTank } from "#model/record/role-tank";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type AttributeLabels, type GainLine, Gains } from "#utils/gains";
import type { LineupChange } from "./replies";

const NEWS = rgb(202, 247, 254);
export const FATE = rgb(252, 255, 37);

/** A line whose widget a page lacks just rises. */
export interface ChangeTargets {
	/** The lit ones first. */
	fates?: readonly Text[];
	masters?: Node;
	attributes?: AttributeLabels;
	fight?: Text;
}

/** The page is drawn anew before. `fight`: the player's former fight value. */
export function floatGains(
	hero: RoleTank,
	before: HeroStanding,
	fight: number,
	{ fates, masters, attributes, fight: fightLabel }: ChangeTargets,
	headlines: readonly GainLine[] = [],
): void {
	const now = heroStanding(hero);
	const lines = [...headlines];
	now.fates.forEach(({ FateId, FateName }, i) => {
		if (before.fates.some((fate) => fate.FateId === FateId)) return;
		const to = fates?.[i];
		lines.push({ text: `[${hero.getFullName(true)}]${STRID.DYF}[${FateName}]${STRID.JHT}`, color: FATE, to });
		if (to) UI_Tools.lableChangeAni(to);
	});
	for (const [master, level] of now.masters)
		if (level > (before.masters.get(master) ?? 0))
			lines.push({ text: STRID[master.texts.reached] + level + STRID.JDC, color: FATE, to: masters });
	const changed = Gains.changed(before.totals, now.totals);
	Gains.float([...lines, ...Gains.attributeLines(before.totals, now.totals, attributes)], fight);
	if (attributes) for (const id of changed) Gains.count(attributes[id], before.totals[id] ?? 0, now.totals[id] ?? 0);
	if (fightLabel && before.tankfight !== now.tankfight) Gains.count(fightLabel, before.tankfight, now.tankfight);
}

/** A newcomer is compared with the hero who has left, or with nobody. */
export function floatChange(hero: RoleTank, { arrival, heroes, fight }: LineupChange, targets: ChangeTargets): void {
	const before = heroes.get(arrival?.replaced ?? hero.id) ?? NOBODY;
	const headlines = arrival ? [{ text: arrival.replaced ? STRID.WJTHCG : STRID.WJSZCG, color: NEWS }] : [];
	floatGains(hero, before, fight, targets, headlines);
}
