/** The scripted tutorial. Screens tell it where their buttons are and which was pressed. */
import type { Node } from "#kit";
import { pending } from "#model/pending";

export const GuideManager = {
	isGuiding: (): boolean => pending("GuideManager.isGuiding", false),
	/** Starts a guide whose time has come. */
	checkPlayGuide: (): void => pending("GuideManager.checkPlayGuide", undefined),
	registerTarget: (_node: Node | null, _name: string): void => pending("GuideManager.registerTarget", undefined),
	unregisterTarget: (_name: string): void => pending("GuideManager.unregisterTarget", undefined),
	/** Advances the running guide when the pressed widget is the one it points at. */
	onBtnPressed: (_pressed: Node): void => pending("GuideManager.onBtnPressed", undefined),
};
