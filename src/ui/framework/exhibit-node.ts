import type { Node } from "#kit";
import { defineExhibit } from "./exhibit";
import { SceneManager } from "./scene-manager";

/** For a pop-up or a widget that no operation of the host opens. */
export function exhibitNode(name: string, make: () => Node): void {
	let shown: Node | undefined;
	defineExhibit({
		name,
		open() {
			shown = SceneManager.getTopLayer().addChild(make());
		},
		close: () => shown?.remove(),
	});
}
