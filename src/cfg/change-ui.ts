/** Colours of the re-skinned look. */
import { rgb } from "#kit";

/** 0 goes back to the screens' own colours. */
export const IS_CHANGEUI = 10 as number;

export const ChangeUIConfig = {
	/** Names in the server list: of new and busy servers, and of those in maintenance. */
	labelColor_serverName_normal: rgb(208, 184, 136),
	labelColor_serverName_close: rgb(172, 172, 172),
	/** Places of the red dots on the mall's common and senior recruit. */
	redPos_zhanjiang: { x: 560, y: 155 },
	redPos_shenjiang: { x: 560, y: 165 },
};
