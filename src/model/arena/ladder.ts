/** The rules of a ladder of ranks: this server's arena, and the one between the servers. */
import type { LadderEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";

export const VIGOR_PER_FIGHT = 2;
export const TOP_TEN = 10;
/** The worst rank from which the top ten can be challenged. */
const NEAR_THE_TOP = 19;

/** One opponent. */
export class ArenaRole {
	/** "" for a robot. */
	uid = "";
	rank = 0;
	rolename = "";
	/** The hero kind whose head stands for him. */
	tankid = 0;
	fighting = 0;
	quality = 0;
	/** By which a request names him; it holds for the list that he came with. */
	index = "";
	serverid = "";

	read({ uid = "", rank = 0, roleName = "", tankId = 0, fighting = 0, quality = 0, serverid = "" }: LadderEntry): this {
		return Object.assign(this, { uid, rank, rolename: roleName, tankid: tankId, fighting, quality, serverid });
	}

	get isOwn(): boolean {
		return this.uid === DataManager.uid && this.serverid === DataManager.serverId;
	}
}

/** As replies list a ladder. */
export interface Sections<Entry> {
	beforeList?: readonly Entry[];
	arenaList?: readonly Entry[];
	afterList?: readonly Entry[];
}

/** Down to the player the indexes count up from 1; below him they tell how far below. */
export function indexed<Entry extends { rank?: number }>(sections: Sections<Entry>): [index: string, entry: Entry][] {
	const { beforeList = [], arenaList = [], afterList = [] } = sections;
	// Whoever is ninth finds the next one among the top ten.
	const first = afterList.length === 1 && afterList[0]?.rank === TOP_TEN + 1 ? 2 : 1;
	return [
		...[...beforeList, ...arenaList].map((entry, at): [string, Entry] => [String(at + 1), entry]),
		...afterList.map((entry, at): [string, Entry] => [String(-first - at), entry]),
	];
}

/** The worst rank first. */
export const opponentsOf = (sections: Sections<LadderEntry>): ArenaRole[] =>
	indexed(sections)
		.map(([index, entry]) => Object.assign(new ArenaRole().read(entry), { index }))
		.sort((one, other) => other.rank - one.rank);

export const isOutOfReach = (rank: number, ownRank: number): boolean => rank <= TOP_TEN && ownRank > NEAR_THE_TOP;
