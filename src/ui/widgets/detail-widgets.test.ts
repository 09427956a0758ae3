/*
 * Pins down three widgets by what can be read off them afterwards: sizes, positions, faces and
 * figures. Each test drives one widget through a run of calls in which a later call must undo or
 * survive an earlier one.
 */
import { expect, test } from "vitest";
import { director, Node, Scene } from "#kit";
import { GameButton } from "#ui/framework/game-button";
import { RoleAni } from "#utils/role-ani";
import { InfoCell } from "./info-cell";

function box(width: number, height: number): Node {
	const node = new Node();
	node.size = { width, height };
	return node;
}

// Going from margin 15 to 20 adds 10 to the height, while the content's y stays 15. Content only
// 30 high still gets a section of 180.
test.each([
	{ content: box(600, 300), margin: 15, height: 370, at: { x: 30, y: 15 } },
	{ content: box(600, 300), margin: 20, height: 380, at: { x: 30, y: 15 } },
	{ content: box(600, 30), margin: 15, height: 180, at: { x: 30, y: 80 } },
])("a section around $content.height, margin $margin, is $height high", ({ content, margin, height, at }) => {
	const section = new InfoCell();
	// The 900 high box must leave no trace once other content replaces it.
	section.setContent(box(10, 900));
	section.setContent(content);
	section.setMargin(margin);
	expect([section.size, content.position]).toEqual([{ width: 660, height }, at]);
	section.setContent(null);
	expect([section.height, content.parent]).toEqual([height, null]);
});

test("a lit button looks held, and gets its own face back", () => {
	const tab = new GameButton("skin/tab", "skin/tab-on");
	const [title, off] = [new Node(), new Node()];
	tab.setTitle(title);
	tab.setTitleDisabled(off);
	tab.setHighlight(true);
	expect([tab.ground, title.visible]).toEqual(["skin/tab-on", true]);
	// The face is changed while lit, so going dark must show the new one, not "skin/tab".
	tab.loadTextureNormal("skin/tag");
	tab.setHighlight(false);
	expect(tab.ground).toBe("skin/tag");
	tab.size = { width: 200, height: 80 };
	tab.setEnabled(false);
	expect([title.visible, off.visible, off.position]).toEqual([false, true, { x: 100, y: 40 }]);
});

test("a hero goes on with what it does when it is asked for again; another one stands still", () => {
	const scene = new Scene();
	director.run(scene);
	const hero = scene.addChild(new RoleAni("guanyu", true));
	hero.playStandAni();
	const figure = hero.getArmature();
	hero.reload("guanyu");
	expect([hero.getArmature(), figure?.playing]).toEqual([figure, "daiji"]);
	hero.reload("zhangfei");
	expect([figure?.alive, hero.getArmature()?.playing, hero.children.length]).toEqual([false, "", 2]);
	hero.reload();
	// Without a figure this must simply do nothing.
	hero.playAttackAni();
	expect(hero.getArmature()).toBeNull();
});
