/*
 * Holds what sets the two rankings apart, keyed by type, and sends the request for either. Screens
 * take captions and scores from the table, so they need no code of their own for each ranking.
 */
import { STRID } from "#cfg/texts";
import { MSG_rank_fight, MSG_rank_level, type PlayerRankId, type RankedPlayer } from "#msg/fame-hall";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

export const RANKLISTTYPE = { FIGHTING: 1, LEVEL: 2 } as const;
export type RankListType = (typeof RANKLISTTYPE)[keyof typeof RANKLISTTYPE];

interface Ranking {
	message: typeof MSG_rank_fight | typeof MSG_rank_level;
	caption: string;
	scoreOf(player: RankedPlayer): string;
	/** The player's own, as the last reply has it. */
	ownScore(): string;
}

export const RANKINGS: Record<RankListType, Ranking> = {
	[RANKLISTTYPE.FIGHTING]: {
		message: MSG_rank_fight,
		caption: STRID.ZL,
		scoreOf: ({ rolefighting }) => UI_Tools.getNumString(rolefighting),
		// Read at the time of the call, so it is meaningful only once a reply has been stored.
		ownScore: () => UI_Tools.getNumString(MSG_rank_fight.serverInfo.playerfight),
	},
	[RANKLISTTYPE.LEVEL]: {
		message: MSG_rank_level,
		caption: STRID.DJ,
		scoreOf: ({ rolelevel }) => String(rolelevel),
		ownScore: () => String(MSG_rank_level.serverInfo.playerlevel),
	},
};

export function askRanking(type: RankListType, take: (players: RankedPlayer[], type: RankListType) => void): void {
	const { message } = RANKINGS[type];
	message.send(
		onReply<PlayerRankId>((reply) => {
			// Stored first, because the list on the next line and `ownScore` are both read from
			// `serverInfo`. The type is handed back so that a caller can match a late reply to its
			// tab.
			message.recv(reply);
			take(message.serverInfo.rankList, type);
		}),
	);
}
