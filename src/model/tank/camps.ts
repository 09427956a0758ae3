/** Heroes by camp: all kinds for the atlas, the player's own for the cross-server arena. */
import { CAMP_ID } from "#cfg/hero-kinds";
import { int, type RowId } from "#cfg/table";
import { csaFormations } from "#model/record/csa-formations";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { TANKQUALITY_ID, TANKTYPE_ID } from "./kinds";
import { TankLookups } from "./lookups";

export interface TankAtlasQualityGroup {
	quality: number;
	allTank: number;
	haveTank: number;
	tankList: { tankId: string; isHave: boolean }[];
}

export interface TankAtlasInfo {
	camp: number;
	/** Every kind of the camp, also those that the groups leave out. */
	allTank: number;
	haveTank: number;
	/** The best ones first. */
	qualityList: TankAtlasQualityGroup[];
}

const qualityOf = (kindId: string): number => int(session.getBaseTankInfoById(kindId)?.TankQuality);
const isCamp = (camp: number): boolean => camp >= CAMP_ID.CAMP_ONE && camp <= CAMP_ID.CAMP_FOUR;

/** White heroes, leads and experience heroes are nothing to collect. */
function isInAtlas(kindId: string): boolean {
	const kind = session.getBaseTankInfoById(kindId);
	const type = int(kind?.Tanktype);
	return (
		qualityOf(kindId) > TANKQUALITY_ID.WHITE &&
		type >= TANKTYPE_ID.PHYSICAL &&
		type <= TANKTYPE_ID.ASSIST &&
		isCamp(int(kind?.Camp))
	);
}

export const TankCamps = {
	/** Kind ids by camp less 1; a list is made on the first ask and never changes. */
	_tankCampArr: [] as (readonly string[])[],

	/** In the order of the table. */
	getTankListByCamp(camp: RowId): readonly string[] {
		const kinds = TankCamps._tankCampArr;
		kinds[int(camp) - 1] ??= session.getBaseTankInfoById
			.all()
			.filter((kind) => int(kind.Camp) === int(camp))
			.map((kind) => kind.TankId);
		return kinds[int(camp) - 1] as readonly string[];
	},

	getTankListByCampAndQuality: (camp: RowId, quality: RowId): string[] =>
		TankCamps.getTankListByCamp(camp).filter((kindId) => qualityOf(kindId) === int(quality)),

	/** What there is to collect, and what the player has: heroes of exactly the kind. */
	getTankAtlasInfoByCamp(camp: RowId): TankAtlasInfo {
		const kinds = TankCamps.getTankListByCamp(camp);
		const owned = new Set(session.roleBaseInfo.tankList.map((hero) => hero.tankID));
		const atlas = kinds.filter(isInAtlas);
		const qualities = [...new Set(atlas.map(qualityOf))].sort((one, other) => other - one);
		const qualityList = qualities.map((quality) => {
			const ids = atlas.filter((id) => qualityOf(id) === quality);
			const tankList = ids.map((tankId) => ({ tankId, isHave: owned.has(int(tankId)) }));
			return { quality, allTank: ids.length, haveTank: tankList.filter(({ isHave }) => isHave).length, tankList };
		});
		const haveTank = qualityList.reduce((sum, group) => sum + group.haveTank, 0);
		return { camp: int(camp), allTank: kinds.length, haveTank, qualityList };
	},

	// ---- the player's heroes

	/** Without the lead, which belongs to whatever camp its uniform says. */
	getHeroListByCamp: (camp: RowId): RoleTank[] =>
		isCamp(int(camp))
			? session.roleBaseInfo.tankList.filter((hero) => !hero.isLead() && int(hero.getBaseInfo()?.Camp) === int(camp))
			: [],

	/** Those in the camp's formation of the cross-server arena, in the order of their places. */
	getCSAHeroListByCamp(camp: RowId): RoleTank[] {
		const { site1, site2, site3, site4, site5, site6 } = csaFormations()[int(camp)] ?? {};
		return [site1, site2, site3, site4, site5, site6].flatMap((id) => TankLookups.getTankInfo(id ?? "") ?? []);
	},

	/** Those whose kind is not in that formation. */
	getUneuipHeroListByCamp(camp: RowId): RoleTank[] {
		const placed = new Set(TankCamps.getCSAHeroListByCamp(camp).map((hero) => hero.tankID));
		return TankCamps.getHeroListByCamp(camp).filter((hero) => !placed.has(hero.tankID));
	},
};
