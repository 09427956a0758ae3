/** Three small pop-ups that tell one thing about a hero each. */
import { ui_zhenrong_tanchukuang_xinxi_json } from "#cfg/res.gen";
import { STRID, type TextId } from "#cfg/texts";
import { director, find, layOut, ScrollView } from "#kit";
import { attributeSections, combinedSkillSections, fateLines } from "#model/lineup/hero-details";
import type { Section } from "#model/lineup/sections";
import type { RoleTank } from "#model/record/role-tank";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { showSections } from "./section-list";

/** What the window has beside its boxes, and what it leaves free of the screen. */
const FRAME = 97;
const AIR = 80;

abstract class HeroSheet extends PopUpWindow {
	constructor(
		title: TextId,
		private readonly sectionsOf: (hero: RoleTank) => Section[],
	) {
		super(ui_zhenrong_tanchukuang_xinxi_json);
		this.write("lb_title", STRID[title]);
	}

	/** The window is as high as its boxes, if the screen allows. */
	open(hero: RoleTank): void {
		const view = find(this.ui, "slv_list", ScrollView);
		this.fit(FRAME);
		showSections(view, this.sectionsOf(hero));
		this.fit(Math.min(view.innerSize.height + FRAME, director.height - AIR));
		view.scrollTo({ vertical: 0 });
	}

	private fit(height: number): void {
		this.ui.height = height;
		layOut(this.ui);
	}
}

export class TopTankAttributeInfoLayer extends HeroSheet {
	constructor() {
		super("ZRQBSX", attributeSections);
	}
}

export class TopTankFateInfoLayer extends HeroSheet {
	constructor() {
		super("YKF", (hero) => [{ title: "YKF", caption: hero.getFullName(), lines: fateLines(hero) }]);
	}
}

export class TopViceHeroCooperationSkillLayer extends HeroSheet {
	constructor() {
		super("ZRHJJN", combinedSkillSections);
	}
}
