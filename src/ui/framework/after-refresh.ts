/** What follows a request that the server has granted. Should the refresh fail, the record catches up by itself. */
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { MSG_STATE_OK } from "#net/net";
import { Refresh } from "./refresh";
import { Rewards } from "./rewards";

/**
 * Re-reads parts of the record, and goes on whatever becomes of that, unless another player has logged in.
 * `parts`: values of `ROLE_FLAG` joined by ",", or a list of item kinds, with which the currencies come too.
 */
export function afterRefresh(parts: string | readonly number[], then: (isRefused: boolean) => void = () => {}): void {
	const flag = typeof parts === "string" ? parts : DataManager.updateInfoByList(parts);
	Refresh.UpdateRoleBaseInfo(
		flag,
		(_reply, stateCode) => then(stateCode !== MSG_STATE_OK),
		(why) => why !== "abort" && then(false),
	);
}

/** Brings what was gained into the record and shows it, whatever is on the screen by then. `alsoKinds`: what was paid. */
export function receive(
	rewards: string | readonly ItemRecord[],
	then?: () => void,
	alsoKinds: readonly number[] = [],
): void {
	const gain = typeof rewards === "string" ? getItemListByStr(rewards) : rewards;
	afterRefresh([...new Set([...gain.map(({ type }) => type), ...alsoKinds])], () => {
		if (gain.length > 0) Rewards.showReward(gain);
		then?.();
	});
}
