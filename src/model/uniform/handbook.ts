/** What the handbook tells about one suit. */
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import { TankManager } from "#model/tank/tank-manager";

export type Suit = ConfigRow<"fashion_equip_compose">;
export type Effect = [attribute: string, value: number];

/** A card has room for so many of each kind of effect. */
const LINES = 2;

const effectsOf = (id: string): Effect[] =>
	attributePairs(DataManager.getBaseUniformSkillInfoById(id)?.value).slice(0, LINES);

/** That of its weakest uniform; 0 while one is missing. */
export const suitLevel = ({ compose }: Suit): number =>
	Math.min(...entries(compose).map((id) => int(TankManager.getUniformInfoById(id)?.strengthLevel ?? 0)));

/** `growth`: for each level. `total`: what it gives now. */
export function suitEffects(suit: Suit): Record<"basic" | "growth" | "total", Effect[]> {
	const [basic, growth, level] = [effectsOf(suit.basicceffect), effectsOf(suit.growingeffect), suitLevel(suit)];
	const sum = sumAttributes(
		basic,
		growth.map(([id, value]): Effect => [id, value * (level - 1)]),
	);
	const total = Object.entries(sum).map(([id, value]): Effect => [id, level > 0 ? value : 0]);
	return { basic, growth, total: total.slice(0, LINES) };
}
