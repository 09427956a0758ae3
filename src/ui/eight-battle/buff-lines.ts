import { attributeName, attributeValue } from "#cfg/attribute-words";
import { STRID } from "#cfg/texts";
import type { Node } from "#kit";
import { EightBattleManager } from "#model/eight-battle/eight-battle-manager";
import { Parts } from "#utils/parts";

/** The first three of the buffs that the player holds, in the texts whose names begin with `prefix`. */
export function showBuffs(ui: Node, prefix: string, afterName = ""): void {
	const buffs = EightBattleManager.getAllHaveBuffInfo();
	for (const line of [1, 2, 3]) {
		const buff = buffs[line - 1];
		const none = line === 1 ? STRID.ZANWUJC : "";
		Parts.write(ui, `${prefix}_shuxing${line}`, buff ? attributeName(buff.name) + afterName : none);
		Parts.write(ui, `${prefix}_shuxingzhi${line}`, buff ? `+${attributeValue(buff.name, buff.value)}` : "");
	}
}
