/** What screens ask of the pop-up host and the server in one call. */
import { MSG_user_roleInfo } from "#msg/role";
import { SceneManager } from "./scene-manager";

export const Shortcuts = {
	/** Shows or hides the floating chat button; gives what it was before, to be given back afterwards. */
	setChatIconVisible(visible: boolean): boolean {
		const button = SceneManager.getTopLayer().suspendChatWindow?.touchSuspend;
		if (!button) return false;
		const before = button.visible;
		button.visible = visible;
		return before;
	},
	closeTopGameReport: (): void => SceneManager.getTopLayer().removeGameReportLayer(),
	/** Asks for parts of the player record and leaves the answer alone. */
	requestRoleBaseInfo: (flag: string): void => MSG_user_roleInfo.send(flag, () => {}),
};
