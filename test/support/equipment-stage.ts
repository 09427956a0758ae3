/** The newcomer as an owner of just the equipment that a test names, and what he sees of it. */
import type { EquipEntry } from "#cfg/messages.gen";
import { director, find, isShown, type Node, Text } from "#kit";
import { emptyStage } from "#ui/exhibits";
import { type Account, newId } from "../../server/accounts";
import { weighHeroes } from "../../server/fights/fight";
import { newEquip } from "../../server/things";
import { account, has, player as newcomer, shownIn, tips, host as topLayer } from "./newcomer";

/** Weapons, by their quality. */
export const [GREEN, BLUE, PURPLE, ORANGE, RED] = [110001, 110011, 110021, 110031, 110051];

/** Since the last look. */
export const told = (): string[] => tips.splice(0);

/** A kind, or a kind with what it has grown to; "lead" as its wearer puts it on him. */
export type Piece = number | (EquipEntry & { equipId: number });

/** At level 80, without luck and without coins. `goods` is a reward string. */
export async function begin(pieces: Piece[], goods = "", more?: (account: Account) => void): Promise<Account> {
	const smith = account();
	const { role } = smith;
	Object.assign(role.roleinfo, { level: 80, vipLevel: 0, coin: 0 });
	role.roleitem = [];
	role.roleequip = pieces.map((piece) => {
		const own = typeof piece === "number" ? { equipId: piece } : piece;
		const made = { ...newEquip(newId(smith), own.equipId), ...own };
		return made.tankSeqId === "lead" ? { ...made, tankSeqId: role.roleinfo.tankSeqid } : made;
	});
	emptyStage();
	await has(goods, () => {
		more?.(smith);
		weighHeroes(smith);
	});
	return smith;
}

export const player = () => newcomer;
export const host = () => topLayer;
export { screen, texts as words } from "./newcomer";

/** Of several widgets of one name, those in sight. */
export const inSight = (name: string, root: Node = director.scene as Node): Node[] =>
	shownIn(root).filter((node) => node.name === name && isShown(node));
export const says = (name: string, root?: Node): string[] =>
	inSight(name, root).map((node) => find(node, name, Text).text);
