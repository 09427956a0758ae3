/** The fates of the formation's heroes, as the lineup and their gear light them. Vice heroes don't count here. */
import type { RoleTank } from "#model/record/role-tank";
import { formationByPlace } from "./order";
import type { Section } from "./sections";

export interface FateOfHero {
	tankName: string;
	name: string;
	desc: string;
	isFinished: boolean;
	/** The hero's place, 0 to 5. */
	index: number;
}

function getOneYuanfen(hero: RoleTank): FateOfHero[] {
	const lit = hero.getActivatedFateIdList();
	return hero.getFateInfoList().map(({ FateId, FateName, Fatedesc }) => ({
		tankName: hero.getFullName(),
		name: FateName,
		desc: Fatedesc,
		isFinished: lit.includes(FateId),
		index: hero.site - 1,
	}));
}

export const fatesOfFormation = (): FateOfHero[] =>
	formationByPlace().flatMap((hero) => (hero ? getOneYuanfen(hero) : []));

/** The lit ones first; within each half, the hero's last fate first. */
export const fatesSection = (hero: RoleTank): Section => ({
	title: "YKF",
	caption: { text: hero.getFullName(hero.isLead()), quality: hero.getQuality() },
	lines: getOneYuanfen(hero)
		.reverse()
		.sort((one, other) => Number(other.isFinished) - Number(one.isFinished))
		.map(({ name, desc, isFinished }) => ({ text: `[${name}] ${desc}`, lit: isFinished })),
});
