import { announce } from "#kit";
import { MSG_zhengzhan_info } from "#msg/four-directions";
import { onReply } from "#utils/replies";

/** The server has told anew how far the player has come. */
export const PROGRESS_HEARD = "the four directions' progress was heard";

export function askForProgress(): void {
	MSG_zhengzhan_info.send(
		onReply((reply) => {
			MSG_zhengzhan_info.recv(reply);
			announce(PROGRESS_HEARD);
		}),
	);
}
