import { FunctionOpenManager } from "#model/function-open-manager";
import { Tips } from "#utils/tips";

/** The result code of a feature whose time is over. */
export const EVENT_OVER = 62;

/** A feature that is still locked tells when it opens. */
export function ifOpen(feature: number, act: () => void): void {
	const { isOpen, desc } = FunctionOpenManager.getFunctionOpenInfo(feature);
	if (isOpen) act();
	else Tips.showTips(desc);
}
