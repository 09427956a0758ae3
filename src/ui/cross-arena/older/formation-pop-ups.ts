/** What the camp formation screen opens: the sites to drag, the heroes to place, a tactic's sites. */
import type { request5402 } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { find, listen, Node } from "#kit";
import { candidatesFor, heroesOn, SET_FORMATION } from "#model/cross-arena/formations";
import { DataManager } from "#model/data-manager";
import type { RoleTactical } from "#model/record/role-tactical";
import type { RoleTank } from "#model/record/role-tank";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { MSG_get_CSA_formation_info } from "#msg/cross-arena";
import { FormationWindow } from "#ui/widgets/formation-window";
import { PickOne } from "#ui/widgets/pick-one";
import { CAMP_FORMATION_CHANGED } from "../args";
import { BonusWindow } from "../bonus-window";
import { setFormation } from "./set-formation";

/**
 * Lets heroes be dragged between the sites of one camp. It draws what the message object holds,
 * not the outcome of the drag, so after each announcement the heads stand where the server has
 * them.
 */
export class TopChangeFormation extends FormationWindow {
	private camp = 0;

	constructor() {
		super();
		find(this.ui, "btn_tckbz_qianghua", Node).visible = false;
		// `open` doubles as the redraw, which is why the camp is kept.
		listen(this, CAMP_FORMATION_CHANGED, () => this.open(this.camp));
	}

	open(camp: number): void {
		this.camp = camp;
		this.draw(heroesOn(MSG_get_CSA_formation_info.serverInfo[camp]));
		// An empty site can be dragged onto a hero, too.
		for (const head of this.heads) head.visible = true;
	}

	/**
	 * The answer is the same for each place: here no site has to be unlocked by level.
	 */
	protected placeAt(): { isOpen: boolean; openLevel: number } {
		return { isOpen: true, openLevel: 0 };
	}

	/**
	 * The places count from 0 and the sites from 1: a drag from place 0 to place 4 is sent as
	 * `site` 1 and `site1` 5. A drag from an empty site has no hero to name and is sent all the
	 * same.
	 */
	protected move(from: number, to: number): void {
		const tankeSeqId = this.heroes[from]?.id ?? "";
		setFormation({ type: SET_FORMATION.SWAP, tankeSeqId, site: from + 1, site1: to + 1, camp: this.camp });
	}
}

/**
 * Offers the heroes who can take one site of a camp. It only builds the request; sending is left
 * to the function passed in.
 */
export class CrossServerArenaChangeHero extends PickOne {
	/** `join` sends the request. */
	open(camp: number, site: number, join: (info: request5402) => void): void {
		// A function and not a list, so that both the offer and the remarks work from the
		// candidates as they are at the time of the call.
		const candidates = () => candidatesFor(camp, site);
		const describe = (hero: RoleTank) => {
			// Finds the candidate by object identity, so `candidatesFor` has to hand out the same
			// hero objects each time. Without a match, or without partners, the remark stays
			// empty.
			const { partners } = candidates().find((one) => one.hero === hero) ?? {};
			const names = partners?.map((partner) => partner.getBaseInfo()?.Tankname) ?? [];
			return { remark: names.length > 0 ? STRID.YDCHJ + names.join(", ") : "" };
		};
		this.offer(
			{ title: STRID.ZRXZWJ, things: () => candidates().map(({ hero }) => hero), describe, ifNone: STRID.KFJJCZW },
			({ id }) => join({ type: SET_FORMATION.JOIN, tankeSeqId: id, site, camp }),
		);
	}
}

/**
 * Lists what a tactic gives at each of its sites.
 */
export class TopChallengeKingTactical extends BonusWindow {
	open(info: RoleTactical): void {
		// Runs parallel to `siteStrengthenList`: `gains[0]` belongs to the first listed site,
		// whatever its number. A site without gains gets an empty list.
		const gains = FormationStrengthenManager.getOneTacticalAttrDesc(info);
		this.write("lb_tzkfjjcbz1_biaoti", DataManager.getBaseFormationTacticalInfoById(info.type)?.name ?? "");
		this.list.present(
			info.siteStrengthenList.map(({ site, strengthenLevel }, at) => ({
				name: `${site}${STRID.HZW}: ${makeStr(STRID.NJ, strengthenLevel)}`,
				bonuses: gains[at]?.map(({ name, value }) => `${name}:${value}`) ?? [],
			})),
		);
	}
}
