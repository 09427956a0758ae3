import { STRID } from "#cfg/texts";
import { MSG_RESULT_VIPSHOP } from "#msg/shops";
import { UI_Tools } from "#ui/framework/ui-tools";

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_VIPSHOP.ERROR]: STRID.SJYC,
	[MSG_RESULT_VIPSHOP.LEVELNOTENOUGH]: STRID.WDDKFD,
	[MSG_RESULT_VIPSHOP.NOTIMES]: STRID.DHCSBZ,
	[MSG_RESULT_VIPSHOP.COSTNOTENOUGH]: STRID.DHCLBZ,
	[MSG_RESULT_VIPSHOP.VIPNOTENOUGH]: STRID.HYDJBT,
	[MSG_RESULT_VIPSHOP.HAVEGOT]: STRID.DQYLQ,
};

/** Whether the member shop has said yes; where it has not, the player is told why. */
export function isGranted(stateCode: number, msgId: number): boolean {
	if (stateCode !== MSG_RESULT_VIPSHOP.OK) UI_Tools.showRefusal(REFUSALS, msgId, stateCode);
	return stateCode === MSG_RESULT_VIPSHOP.OK;
}
