/** What the tests of the equipment share: a player who owns just what a test names, and what he sees. */
import { afterAll, afterEach, beforeAll, expect, vi } from "vitest";
import type { EquipEntry } from "#cfg/messages.gen";
import { director, find, isShown, log, type Node, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { emptyStage } from "#ui/exhibits";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import "#ui/equipment/index";
import { type Account, accountOf, newId } from "../../server/accounts";
import { weighHeroes } from "../../server/fights/fight";
import { grant } from "../../server/goods";
import type { Listening } from "../../server/listen";
import { newEquip } from "../../server/things";
import { answered, frames, logIn } from "./player";

/** Weapons, by their quality. */
export const [GREEN, BLUE, PURPLE, ORANGE, RED] = [110001, 110011, 110021, 110031, 110051];

const tips = vi.spyOn(UI_Tools, "showTips");
/** Since the last look. */
export const told = (): string[] => tips.mock.calls.splice(0).map(([text]) => text);

let server: Listening;
let players = 0;
beforeAll(async () => {
	server = await logIn("smith");
});
afterEach(() => expect(log.errors()).toEqual([]));
afterAll(() => server.close());

/** A kind, or a kind with what it has grown to; "lead" as its wearer puts it on him. */
export type Piece = number | (EquipEntry & { equipId: number });

/** A new player of level 80, without luck and without coins. `goods` is a reward string. */
export async function begin(pieces: Piece[], goods = "", more?: (account: Account) => void): Promise<Account> {
	log.clear();
	DataManager.uid = `smith${++players}`;
	const account = accountOf(DataManager.uid);
	const { role } = account;
	Object.assign(role.roleinfo, { level: 80, vipLevel: 0, coin: 0 });
	role.roleitem = [];
	role.roleequip = pieces.map((piece) => {
		const own = typeof piece === "number" ? { equipId: piece } : piece;
		const made = { ...newEquip(newId(account), own.equipId), ...own };
		return made.tankSeqId === "lead" ? { ...made, tankSeqId: role.roleinfo.tankSeqid } : made;
	});
	grant(account, goods);
	more?.(account);
	weighHeroes(account);
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	emptyStage();
	await answered();
	frames(0.5);
	told();
	return account;
}

export const player = () => DataManager.roleBaseInfo;
export const host = () => SceneManager.getTopLayer();
export const screen = (): Node => SceneManager.getCurLayer() as Node;

const all = (node: Node): Node[] => [node, ...node.children.flatMap(all)];
/** Of several widgets of one name, those in sight. */
export const inSight = (name: string, root: Node = director.scene as Node): Node[] =>
	all(root).filter((node) => node.name === name && isShown(node));
export const says = (name: string, root?: Node): string[] =>
	inSight(name, root).map((node) => find(node, name, Text).text);
/** All that can be read. */
export const words = (): string[] =>
	all(director.scene as Node).flatMap((node) => (node instanceof Text && isShown(node) ? node.text : []));
