/** Three small pop-ups that tell one thing about a hero each. */
import { ui_zhenrong_tanchukuang_xinxi_json } from "#cfg/res.gen";
import { STRID, type TextId } from "#cfg/texts";
import { find, ScrollView } from "#kit";
import { attributeSections, combinedSkillSections, fateLines } from "#model/lineup/hero-details";
import type { Section } from "#model/lineup/sections";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { fitSections } from "#ui/widgets/section-list";
import { followRecord } from "#utils/follow-record";

/**
 * Holds what the sheets share. A subclass gives a title and a function from hero to sections,
 * which is called again at each draw, so it must read the hero and not remember him.
 */
abstract class HeroSheet extends PopUpWindow {
	private id = "";

	constructor(
		title: TextId,
		private readonly sectionsOf: (hero: RoleTank) => Section[],
	) {
		super(ui_zhenrong_tanchukuang_xinxi_json);
		this.write("lb_title", STRID[title]);
		// Looks the hero up by id when the record changes, so the sheet does not go on showing an
		// old object. If he is no longer found, the last drawing stays. The scroll position is
		// kept here, but not in `open`.
		followRecord(this, () => {
			const hero = TankManager.getTankInfo(this.id);
			if (hero) this.draw(hero, true);
		});
	}

	open(hero: RoleTank): void {
		this.id = hero.id;
		this.draw(hero, false);
	}

	private draw(hero: RoleTank, keepsPlace: boolean): void {
		fitSections(this.ui, find(this.ui, "slv_list", ScrollView), this.sectionsOf(hero), undefined, keepsPlace);
	}
}

export class TopTankAttributeInfoLayer extends HeroSheet {
	constructor() {
		super("ZRQBSX", attributeSections);
	}
}

export class TopTankFateInfoLayer extends HeroSheet {
	constructor() {
		// A single section, with the hero's name and quality as its caption above the fate lines.
		super("YKF", (hero) => [
			{ title: "YKF", caption: { text: hero.getFullName(), quality: hero.getQuality() }, lines: fateLines(hero) },
		]);
	}
}

export class TopViceHeroCooperationSkillLayer extends HeroSheet {
	constructor() {
		super("ZRHJJN", combinedSkillSections);
	}
}
