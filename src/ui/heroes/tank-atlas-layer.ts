/*
 * Supplies the shared camp window with its figures, beginning with the first camp. For a camp,
 * `turnTo` writes the overall count and bar itself and returns the quality groups, each with a
 * label such as "3/10", for the window to show.
 */
import { CAMP_ID, CAMP_NAME } from "#cfg/hero-kinds";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { Bar, find } from "#kit";
import { TankManager } from "#model/tank/tank-manager";
import { CampHeroesWindow, type HeroGroup } from "#ui/widgets/camp-heroes-window";

/** Every hero kind that can be collected, and which of them the player has. */
export class TankAtlasLayer extends CampHeroesWindow {
	constructor() {
		super(true);
		this.showCamp(CAMP_ID.CAMP_ONE);
	}

	protected turnTo(camp: number): HeroGroup[] {
		const { haveTank, allTank, qualityList } = TankManager.getTankAtlasInfoByCamp(camp);
		this.write("lb_tujian1_zyjindu", makeStr(STRID.NJD, textOf(CAMP_NAME[camp])));
		this.write("lb_tujian1_jiduzhi", `${haveTank}/${allTank}`);
		// The divisor is at least 1, so a camp without kinds shows an empty bar instead of NaN; 5
		// of 20 gives 25.
		find(this.ui, "pb_tujian1_zyjindu", Bar).percent = (100 * haveTank) / Math.max(1, allTank);
		return qualityList.map((group) => ({ ...group, count: `${group.haveTank}/${group.allTank}` }));
	}
}
