/** Cultivation raises four of a hero's attributes, up to caps that grow with its level. */
import { int, type RowId } from "#cfg/table";
import { session } from "#model/session";
import { TankLookups } from "./lookups";

export interface CultivateAttr {
	blood: number;
	attack: number;
	def: number;
	Mdef: number;
}

export const CULTIVATION_PILL = 70017;
export const CULTIVATE_TYPE_ID = { PILL: 1, GOLD: 2, DIAMOND: 3 } as const;

/** Of one cultivation, by its type. */
export const CULTIVATE_PRICES: Readonly<Record<number, { pills: number; coin: number; ingot: number }>> = {
	[CULTIVATE_TYPE_ID.PILL]: { pills: 5, coin: 0, ingot: 0 },
	[CULTIVATE_TYPE_ID.GOLD]: { pills: 4, coin: 3000, ingot: 0 },
	[CULTIVATE_TYPE_ID.DIAMOND]: { pills: 3, coin: 0, ingot: 5 },
};

/** The hero levels from which each column counts. */
const BANDS = [
	[141, "v141"],
	[126, "v126"],
	[111, "v111"],
	[96, "v96"],
	[81, "v81"],
	[66, "v66"],
	[51, "v51"],
	[36, "v36"],
	[21, "v21"],
] as const;

/** The four values of a text such as "200;20;10;10". What is missing is 0. */
export function readCultivation(text: string | undefined): CultivateAttr {
	const [blood = 0, attack = 0, def = 0, Mdef = 0] = (text ?? "").split(";").map((value) => Number(value) || 0);
	return { blood, attack, def, Mdef };
}

export const TankCultivation = {
	/** The caps of one of the player's heroes. */
	getCultivateInfoByTankId(seqId: string): CultivateAttr {
		const hero = TankLookups.getTankInfo(seqId);
		return TankCultivation.getCultivateInfo(hero?.getBaseInfo()?.Attributetype ?? "", hero?.tankLevel ?? 0);
	},

	/** `cultivateId`: the `Attributetype` of a hero kind. */
	getCultivateInfo(cultivateId: RowId, level: number): CultivateAttr {
		const [, column] = BANDS.find(([from]) => level >= from) ?? [1, "v1"];
		return readCultivation(session.getBaseTankCultivateInfoById(int(cultivateId))?.[column]);
	},
};
