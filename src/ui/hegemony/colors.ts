import { type Button, rgb } from "#kit";

export const GREEN = rgb(156, 255, 49);
export const YELLOW = rgb(255, 227, 16);
export const RED = rgb(255, 40, 16);
/** For what a button cannot pay or has run out of. */
export const LACKING = rgb(230, 0, 18);

/** Red words cannot be read on green, so a button that warns turns dark. */
export function setWarning(button: Button, warns: boolean): void {
	button.ground = warns ? "skin/tab" : "skin/button-grow";
}
