/*
 * Fits the arena's series of fights into the general auto-fight window by giving it a request and
 * a way to read the gains.
 */
import { STRID } from "#cfg/texts";
import { announce } from "#kit";
import { MSG_arena_auto_fight } from "#msg/arena";
import { AutoFightWindow } from "#ui/widgets/auto-fight-window";
import { LADDER_MOVED } from "#ui/widgets/ladder";
import { onReply } from "#utils/replies";

export class ArenaAutoFight extends AutoFightWindow {
	constructor() {
		super({
			send: (index, count, summed) =>
				MSG_arena_auto_fight.send(
					index,
					count,
					onReply(
						(reply) => {
							// Stored before `summed` is called, so that `gains` reads this reply
							// and not an earlier one.
							MSG_arena_auto_fight.recv(reply);
							summed();
						},
						{},
						() => announce(LADDER_MOVED),
					),
				),
			gains: () => MSG_arena_auto_fight.serverInfo,
			tooTired: STRID.JLBZQX,
		});
	}
}
