import { SceneManager } from "#ui/framework/scene-manager";

/** Goes on at once, or, when there is a reason to ask, after the player has agreed. */
export function askIf(hasReason: boolean, question: string, goOn: () => void): void {
	if (!hasReason) return goOn();
	const host = SceneManager.getTopLayer();
	const agreed = (): void => {
		host.removeSystemHintLayer();
		goOn();
	};
	host.showSystemHintLayer(agreed, null, question);
}
