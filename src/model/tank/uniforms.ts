/** The player's uniforms, and the suits that two of them make in the handbook. */
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import { Lists } from "#model/lists";
import type { RoleUniform } from "#model/record/role-uniform";
import { session } from "#model/session";
import { attributePairs } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TANKQUALITY_ID } from "./kinds";
import { sortBy } from "./orders";

type Suit = ConfigRow<"fashion_equip_compose">;

export interface UniformStrengthenCost {
	costCoin: number;
	/** Uniform essences; red uniforms take the high ones. */
	costItem: number;
}

/** By the uniform's quality. The table names the red pair the other way round. */
const COST_COLUMNS = {
	[TANKQUALITY_ID.PURPLE]: { coin: "pur", item: "purcoin" },
	[TANKQUALITY_ID.ORANGE]: { coin: "orang", item: "orangcoin" },
	[TANKQUALITY_ID.RED]: { coin: "redcoin", item: "red" },
} as const;

/** Puts active suits first, then those that lack least. */
const ACTIVE = -99_999_999;
const FOR_EACH_MISSING = 10_000;
const FOR_EACH_OWNED = -1000;

/** Sums keep four decimals. */
const UNITS = 10_000;
const exactSum = (one: number, other: number): number => (Math.round(one * UNITS) + Math.round(other * UNITS)) / UNITS;

const skillPairs = (skillId: string): [string, number][] =>
	attributePairs(session.getBaseUniformSkillInfoById(skillId)?.value);

function placeInHandbook(suit: Suit): number {
	if (TankUniforms.isActiveUniformSuit(suit.id)) return int(suit.id) + ACTIVE;
	const uniforms = entries(suit.compose);
	const owned = uniforms.filter(TankUniforms.isHaveUniform).length;
	return int(suit.id) + (uniforms.length - owned) * FOR_EACH_MISSING + owned * FOR_EACH_OWNED;
}

export const TankUniforms = {
	getUniformInfoById: (uniformId: RowId): RoleUniform | null =>
		session.roleBaseInfo.uniformList.find((uniform) => uniform.uniformId === int(uniformId)) ?? null,

	isHaveUniform: (uniformId: RowId): boolean =>
		session.roleBaseInfo.uniformList.some((uniform) => int(uniform.getBaseInfo()?.id) === int(uniformId)),

	/** The one that the lead wears. */
	getCurUniformInfo: (): RoleUniform | null => session.roleBaseInfo.getCurrentUniform(),

	/** The player has all of its uniforms. */
	isActiveUniformSuit(suitId: RowId): boolean {
		const suit = session.getBaseUniformComposeInfoById(suitId);
		return suit !== null && entries(suit.compose).every((id) => TankUniforms.isHaveUniform(id));
	},

	/** What the active suits give every hero. They grow with the uniform that is strengthened least. */
	getUniformHandbookEffect(): AttributeMap {
		const sum: AttributeMap = {};
		for (const suit of session.getBaseUniformComposeInfoById.all()) {
			if (!TankUniforms.isActiveUniformSuit(suit.id)) continue;
			const levels = entries(suit.compose).map((id) => TankUniforms.getUniformInfoById(id)?.strengthLevel ?? 1);
			const steps = Math.min(...levels) - 1;
			for (const [id, value] of skillPairs(suit.basicceffect)) sum[id] = (sum[id] ?? 0) + value;
			if (steps > 0)
				for (const [id, value] of skillPairs(suit.growingeffect)) sum[id] = exactSum(sum[id] ?? 0, value * steps);
		}
		return sum;
	},

	/** All suits in the order in which the handbook shows them, two in a row. */
	getUnifromHandbookList: (): Suit[][] =>
		Lists.getNewArray(
			sortBy(session.getBaseUniformComposeInfoById.all(), (suit) => [placeInHandbook(suit), int(suit.id)]),
		),

	/** For some steps from this level on. */
	getCostInfoOfUniformStrengthen(quality: RowId, level: number, steps: number): UniformStrengthenCost {
		const cost = { costCoin: 0, costItem: 0 };
		const columns = COST_COLUMNS[int(quality) as keyof typeof COST_COLUMNS];
		for (let step = level; columns && step < level + steps; step++) {
			const row = session.getBaseFashionEquioCostInfoById(step);
			cost.costCoin += int(row?.[columns.coin] ?? 0);
			cost.costItem += int(row?.[columns.item] ?? 0);
		}
		return cost;
	},
};
