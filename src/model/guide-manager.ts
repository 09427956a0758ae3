/** The scripted tutorial. Screens tell it where their buttons are and which was pressed. */
import type { Node } from "#kit";
import { pending } from "./pending";

export const GuideManager = {
	isGuiding: (): boolean => pending("GuideManager.isGuiding", false),
	/** Starts a guide whose time has come. */
	checkPlayGuide: (): void => pending("GuideManager.checkPlayGuide", undefined),
	registerTarget: (_node: Node | null, _name: string): void => pending("GuideManager.registerTarget", undefined),
	unregisterTarget: (_name: string): void => pending("GuideManager.unregisterTarget", undefined),
	onBtnPressed: (_name: string): void => pending("GuideManager.onBtnPressed", undefined),
};
