/*
 * Fills the success reveal for a hero whose stored level already counts the finished step, so the
 * former state is worked out by going one level back. An unknown hero shows nothing.
 */
import { makeStr, STRID } from "#cfg/texts";
import { TankManager } from "#model/tank/tank-manager";
import { attributeRows, SuccessReveal } from "#ui/widgets/success-reveal";

/** A whole star of the older awakening. No screen opens it. */
export class TankAwakeSuccessLayer extends SuccessReveal {
	open(tankId: string): void {
		const hero = TankManager.getTankInfo(tankId);
		if (!hero) return;
		const former = hero.tankwakeLevel - 1;
		const { star } = TankManager.getAwakenStarAndLevel(hero.tankwakeLevel);
		const talent = TankManager.getAwakenTalentByAwakeLevel(former);
		const name = hero.getBaseInfo()?.Tankname ?? "";
		// The two names differ in their stars alone: with `star` 3 they are built for 2 and 3,
		// with `star` 0 both for 0.
		const nameWith = (stars: number): string =>
			TankManager.getFullNameByAwakenLevel(name, hero.tankBreakthrough, stars, hero.isLead());
		this.reveal(hero, {
			title: STRID.JXCGT,
			caption: talent.name && makeStr(STRID.JSTF, talent.name),
			words: talent.desc,
			stars: star,
			names: [nameWith(Math.max(0, star - 1)), nameWith(star)],
			rows: attributeRows(hero.with({ tankwakeLevel: Math.max(0, former) }).getAllAtrr(), hero.getAllAtrr()),
		});
	}
}
