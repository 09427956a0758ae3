/*
 * Shows which heroes a draw can give, one camp at a time and grouped by quality. The areas that
 * open reads from the draw's info must be stored before a camp is shown, as turnTo picks each
 * camp's heroes from them.
 */
import { CAMP_ID } from "#cfg/hero-kinds";
import { same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { CampHeroesWindow, type HeroGroup } from "#ui/widgets/camp-heroes-window";

const LISTED = [TANKQUALITY_ID.ORANGE, TANKQUALITY_ID.PURPLE, TANKQUALITY_ID.BLUE, TANKQUALITY_ID.GREEN];

/** The heroes that a kind of draw can give. */
export class ZhaoXianYuLanLayer extends CampHeroesWindow {
	private areas: readonly string[] = [];

	constructor() {
		super(false);
		this.write("lb_title", STRID.ZMYL);
	}

	/** `type`: a value of `MSG_YINYUAN_TYPE`. */
	open(type: number): void {
		this.areas = ZhaoXianManager.getZhaoXianInfoByType(type).parnterAreaArr ?? [];
		this.showCamp(CAMP_ID.CAMP_ONE);
	}

	protected turnTo(camp: number): HeroGroup[] {
		const pool = ZhaoXianManager.getTankListByCamp(this.areas, camp);
		// Groups keep the order of LISTED, and a quality without heroes is dropped: a pool of
		// purple and green heroes gives two groups, purple first.
		return LISTED.map((quality) => ({
			quality,
			tankList: pool
				.filter((id) => same(DataManager.getBaseTankInfoById(id)?.TankQuality, quality))
				.map((tankId) => ({ tankId, isHave: true })),
		})).filter(({ tankList }) => tankList.length > 0);
	}
}
