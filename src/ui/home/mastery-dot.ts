/** The dot of the tactics in the home's menu. */
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { MSG_tactical_info } from "#msg/tactics";
import { MSG_STATE_OK, NET } from "#net/net";

export const MasteryDot = {
	isOpen: (): boolean => isOpen(LEVELLIMIT_TYPE.EIGHTBATTLE),
	isDue: (): boolean => FormationStrengthenManager.isShowRed(MSG_tactical_info.serverInfo),

	/** Only while nothing is known of the mastery: later the replies to the player's own taps keep it up. */
	ask(answered: () => void): void {
		if (!MasteryDot.isOpen() || MSG_tactical_info.serverInfo.inTacticalInfos) return;
		NET.quietly(() =>
			MSG_tactical_info.send((reply, stateCode) => {
				if (stateCode !== MSG_STATE_OK) return;
				MSG_tactical_info.recv(reply ?? {});
				answered();
			}),
		);
	},
};
