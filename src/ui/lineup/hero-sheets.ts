/** Three small pop-ups that tell one thing about a hero each. */
import { ui_zhenrong_tanchukuang_xinxi_json } from "#cfg/res.gen";
import { STRID, type TextId } from "#cfg/texts";
import { find, ScrollView } from "#kit";
import { attributeSections, combinedSkillSections, fateLines } from "#model/lineup/hero-details";
import type { Section } from "#model/lineup/sections";
import type { RoleTank } from "#model/record/role-tank";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { fitSections } from "#ui/widgets/section-list";

abstract class HeroSheet extends PopUpWindow {
	constructor(
		title: TextId,
		private readonly sectionsOf: (hero: RoleTank) => Section[],
	) {
		super(ui_zhenrong_tanchukuang_xinxi_json);
		this.write("lb_title", STRID[title]);
	}

	open(hero: RoleTank): void {
		fitSections(this.ui, find(this.ui, "slv_list", ScrollView), this.sectionsOf(hero));
	}
}

export class TopTankAttributeInfoLayer extends HeroSheet {
	constructor() {
		super("ZRQBSX", attributeSections);
	}
}

export class TopTankFateInfoLayer extends HeroSheet {
	constructor() {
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
