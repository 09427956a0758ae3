import type { Node } from "#kit";
import { defineExhibit } from "./exhibit";
import { SceneManager } from "./scene-manager";
import type { ScreenClass } from "./screens";

/** For a full screen that no id leads to. */
export function exhibitScreen(name: string, screen: ScreenClass): void {
	let shown: Node | undefined;
	defineExhibit({
		name,
		open() {
			shown = SceneManager.gameLayer?.addChild(new screen());
		},
		close: () => shown?.remove(),
	});
}
