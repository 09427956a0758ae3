import { ROLE_SEX } from "#cfg/hero-kinds";
import type { UniformEntry } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { accessor, type ConfigRow, entries, int, num } from "#cfg/table";
import { Picture } from "#kit";
import { session } from "#model/session";
import { attributeMap, attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import { getImageInfoById } from "#model/tables/hero-image";
import type { AttributeMap } from "#model/tables/table-lookups";

/** What a remake costs or gives back. */
interface RemakeCost {
	coin: number;
	/** Uniform essence. */
	stone: number;
}

/** A uniform of type 0 is looks alone; the others' type is their quality. */
const PLAIN = 0;
const COST_COLUMNS = {
	4: { coin: "pur", stone: "purcoin" },
	5: { coin: "orang", stone: "orangcoin" },
	6: { coin: "redcoin", stone: "red" },
} as const;

const growth = accessor("fashion_equip_strength");

/** A uniform: it gives the lead another hero's figure, and mostly attributes and talents, too. */
export class RoleUniform {
	uniformId = 0;
	/** The hero kind whose figure it shows; men and women have one each. */
	tankId = 0;
	/** Counts from 1. */
	strengthLevel = 0;

	read({ fashionEquipId = 0, EquipStrengthLevel = 0 }: UniformEntry): void {
		this.uniformId = fashionEquipId;
		this.strengthLevel = EquipStrengthLevel;
		const [male, female] = this.getBaseInfo()?.rolefashionid.split(";") ?? [];
		this.tankId = int((session.roleBaseInfo.sex === ROLE_SEX.MALE ? male : female) ?? 0);
	}

	getBaseInfo(): ConfigRow<"fashion_equip_value"> | null {
		return session.getBaseUniformInfoById(this.uniformId);
	}
	getBaseTankInfo(): ConfigRow<"TankInfo"> | null {
		return session.getBaseTankInfoById(this.tankId);
	}
	getIconSrc(): string {
		return getIconPath(this.getBaseTankInfo()?.TankHeadportrait ?? "");
	}
	getFigureSrc(): string {
		return getIconPath(this.getBaseTankInfo()?.TankImage ?? "");
	}
	getFigure(): Picture {
		return new Picture(this.getFigureSrc());
	}
	getArmatureName(): string {
		return getImageInfoById(this.tankId)?.armature ?? "";
	}
	getOperatorFigureSrc(): string {
		return this.getArmatureName();
	}
	getOperatorFigure(): Picture {
		const image = getImageInfoById(this.tankId);
		const figure = new Picture(image?.image);
		if (image) figure.anchor = image.anchor;
		return figure;
	}

	// ---- what it gives the lead

	getBaseAttr(): AttributeMap {
		return this.type === PLAIN ? {} : attributeMap(this.getBaseInfo()?.basevalue);
	}
	getUpgradeAttr(): AttributeMap {
		return this.grown(Math.max(0, this.strengthLevel - 1));
	}
	/** The same, one level higher. */
	getNextUpgradeAttr(): AttributeMap {
		return this.grown(this.strengthLevel);
	}
	getTalentInfoList(): ConfigRow<"fashion_equip_skill">[] {
		if (this.type === PLAIN) return [];
		return entries(this.getBaseInfo()?.htart).flatMap((id) => session.getBaseUniformSkillInfoById(id) ?? []);
	}
	getActivatedTalentAttr(): AttributeMap {
		const talents = this.getTalentInfoList().filter((talent) => int(talent.level) <= this.strengthLevel);
		return sumAttributes(...talents.map((talent) => attributePairs(talent.value)));
	}
	/** What the player's complete pairs of uniforms give together. */
	getHandbookEffect(): AttributeMap {
		const pairs = new Map<string, number>();
		for (const uniform of session.roleBaseInfo.uniformList) {
			const pair = uniform.getBaseInfo()?.activateid ?? "0";
			pairs.set(pair, (pairs.get(pair) ?? 0) + 1);
		}
		const complete = [...pairs].filter(([, count]) => count === 2);
		return sumAttributes(...complete.map(([pair]) => attributePairs(session.getBaseUniformSkillInfoById(pair)?.value)));
	}

	// ---- remaking it

	/** Null for a uniform that cannot be strengthened. */
	getRemakeCost(): RemakeCost | null {
		return this.costOf(this.strengthLevel);
	}
	/** What strengthening has cost so far. */
	getRemakeReturn(): RemakeCost {
		const sum = { coin: 0, stone: 0 };
		for (let level = 1; level < this.strengthLevel; level++) {
			const cost = this.costOf(level);
			if (!cost) break;
			sum.coin += cost.coin;
			sum.stone += cost.stone;
		}
		return sum;
	}

	private get type(): number {
		return int(this.getBaseInfo()?.type ?? PLAIN);
	}
	private grown(steps: number): AttributeMap {
		if (this.type === PLAIN) return {};
		return attributeMap(growth(this.type)?.streng, steps);
	}
	private costOf(level: number): RemakeCost | null {
		const columns = COST_COLUMNS[this.type as keyof typeof COST_COLUMNS];
		const row = session.getBaseFashionEquioCostInfoById(level);
		return columns && row ? { coin: num(row[columns.coin]), stone: num(row[columns.stone]) } : null;
	}
}
