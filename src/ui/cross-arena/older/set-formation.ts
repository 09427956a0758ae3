import type { request5402 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { announce } from "#kit";
import { MSG_CSA_set_formation } from "#msg/cross-arena";
import { afterRefresh } from "#ui/framework/after-refresh";
import { CAMP_FORMATION_CHANGED } from "../args";
import { heardBy } from "../csa-tips";

/** The record learns who is placed, so that he cannot be sold. */
const onSet = heardBy<"5402">(MSG_CSA_set_formation, () => afterRefresh(String(ROLE_FLAG.CROSSSERVERARENA)));

/** Places or swaps. Whatever comes of it is drawn: a dragged head goes home after a refusal, too. */
export function setFormation(info: request5402): void {
	const redraw = (): void => announce(CAMP_FORMATION_CHANGED);
	MSG_CSA_set_formation.send(
		info,
		(...answer) => {
			onSet(...answer);
			redraw();
		},
		redraw,
	);
}
