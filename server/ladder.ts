/**
 * A ladder of ranks that players share with made-up people. Each of those holds the rank of his number until somebody takes
 * it, so only the seats that have changed hands are kept.
 */

import { ITEM_TYPE } from "#cfg/item-type";
import type { LadderEntry } from "#cfg/messages.gen";
import { indexed, isOutOfReach, type Sections, TOP_TEN, VIGOR_PER_FIGHT } from "#model/arena/ladder";
import { FIGHTS } from "#model/arena/series";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARENA } from "#msg/arena";
import { type Account, shared } from "./accounts";
import { fight, type Outcome } from "./fights/fight";
import { teamOf } from "./fights/teams";
import { spend } from "./goods";
import { REFUSED } from "./handlers";
import { asPerson, type Person, personOf } from "./people";

interface Terms {
	/** Of its shared record. */
	key: string;
	/** How many made-up people stand on it, and who at first holds each rank. */
	crowd: number;
	who(rank: number): Person;
	/** Its name in a sentence. */
	name: string;
	/** Writes to a player. */
	tell(account: Account, words: string): void;
	/** A player has come to another rank, by his own doing or another's. */
	moved?(account: Account, rank: number): void;
}

interface Seat {
	uid: string;
	rank: number;
}

interface Kept {
	length: number;
	/** By uid: whoever is not where he began. */
	ranks: Record<string, number>;
	/** By a player's uid, then by index: the list that he was sent last. */
	lists: Record<string, Record<string, Seat>>;
}

interface Holder extends Person {
	rank: number;
}

export interface Challenge extends Outcome {
	oldrank: number;
	rank: number;
}

/** The better ranks that a player is offered, as shares of his own. */
const STRIDES = [0.5, 0.6, 0.7, 0.8, 0.88, 0.95];

const upTo = (last: number): number[] => Array.from({ length: last }, (_, at) => at + 1);
const vigorFor = (fights: number): string => `${ITEM_TYPE.JINGLI},0,${fights * VIGOR_PER_FIGHT};`;

/** What ranks earn each day. `brackets`: the worst rank of each; their rows of `gamereward` follow one another from `first`. */
export function rankRewards(brackets: readonly number[], first: number) {
	function idOf(rank: number): number {
		const bracket = brackets.findIndex((worst) => rank <= worst);
		return rank > 0 && bracket >= 0 ? first + bracket : 0;
	}
	const of = (rank: number): string => DataManager.getBaseGameRewardInfoById(idOf(rank))?.rewardinfo ?? "";
	/** What a ranking tells a player of his own rank, and of the next bracket. */
	function standing(roleRank: number) {
		const armRank = brackets.findLast((worst) => roleRank === 0 || worst < roleRank) ?? 0;
		const [rankReward, armRankReward] = [of(roleRank), of(armRank)];
		const flags = { isHaveRankReward: Number(rankReward !== ""), isHaveArmRank: Number(armRank > 0) };
		return { roleRank, rankReward, armRank, armRankReward, ...flags };
	}
	return { idOf, of, standing };
}

function entryOf({ uid, rank, name, leadKind, fight, quality, serverId }: Holder): LadderEntry {
	return { uid, rank, roleName: name, tankId: leadKind, fighting: fight, quality, serverid: serverId };
}

export class Ladder {
	constructor(private readonly terms: Terms) {}

	private get kept(): Kept {
		return shared(this.terms.key, () => ({ length: this.terms.crowd, ranks: {}, lists: {} }));
	}

	/** 0 for a player who has not joined. */
	rankOf({ uid }: Account): number {
		return Object.hasOwn(this.kept.ranks, uid) ? (this.kept.ranks[uid] ?? 0) : 0;
	}

	/** The made-up person whose rank he had taken gets it back, and leaves his own to the one whose that was. */
	private leave(uid: string): void {
		const { ranks } = this.kept;
		for (let one = uid, rank = ranks[one]; rank; rank = ranks[one]) {
			delete ranks[one];
			one = this.terms.who(rank).uid;
		}
	}

	holdersOf(ranks: readonly number[]): Holder[] {
		for (const [uid, rank] of Object.entries(this.kept.ranks))
			if (ranks.includes(rank) && !personOf(uid)) this.leave(uid);
		const uids = new Map(Object.entries(this.kept.ranks).map(([uid, rank]) => [rank, uid]));
		return ranks.map((rank) => ({ ...(personOf(uids.get(rank) ?? "") ?? this.terms.who(rank)), rank }));
	}
	best(count: number): Holder[] {
		return this.holdersOf(upTo(count));
	}

	/** His rank; a newcomer's is the last. */
	join(account: Account): number {
		if (!this.rankOf(account)) this.seat(asPerson(account), ++this.kept.length);
		return this.rankOf(account);
	}

	/** The player takes this rank, and its holder the player's. */
	swap(account: Account, rank: number): void {
		const own = this.join(account);
		for (const holder of this.holdersOf([rank])) this.seat(holder, own);
		this.seat(asPerson(account), rank);
	}

	private seat({ uid, account }: Person, rank: number): void {
		this.kept.ranks[uid] = rank;
		if (account) this.terms.moved?.(account, rank);
	}

	/** What a player sees of it. His next requests name their opponents by this list. */
	listFor(account: Account): Record<keyof Sections<LadderEntry>, LadderEntry[]> & { rank: number } {
		const rank = this.join(account);
		const belowTheTop = (ranks: number[]): Holder[] =>
			this.holdersOf([...new Set(ranks)].filter((one) => one > TOP_TEN && one <= this.kept.length));
		const beforeList = this.best(TOP_TEN);
		const arenaList = belowTheTop([...STRIDES.map((share) => Math.floor(rank * share)), rank - 1, rank]);
		const afterList = belowTheTop([rank + 1, rank + 2]);
		this.kept.lists[account.uid] = Object.fromEntries(
			indexed({ beforeList, arenaList, afterList }).map(([index, { uid, rank }]) => [index, { uid, rank }]),
		);
		return {
			beforeList: beforeList.map(entryOf),
			arenaList: arenaList.map(entryOf),
			afterList: afterList.map(entryOf),
			rank,
		};
	}

	/** Wherever he stands by now. */
	private opponentOf({ uid }: Account, index: string): Holder | undefined {
		const { lists, ranks } = this.kept;
		const [, seat] = Object.entries(lists[uid] ?? {}).find(([one]) => one === index) ?? [];
		return seat && seat.uid !== uid ? this.holdersOf([ranks[seat.uid] ?? seat.rank])[0] : undefined;
	}

	/** Takes the vigor and fights; the winner over a better rank swaps places. A number refuses. */
	challenge(account: Account, index: string): Challenge | number {
		const [foe, oldrank] = [this.opponentOf(account, index), this.rankOf(account)];
		if (!foe) return REFUSED;
		if (isOutOfReach(foe.rank, oldrank)) return MSG_RESULT_ARENA.OUT_OF_REACH;
		if (!spend(account, vigorFor(1))) return MSG_RESULT_ARENA.NO_VIGOR;
		const outcome = fight(teamOf(account), foe.team());
		const isBetter = outcome.won && foe.rank < oldrank;
		if (isBetter) this.swap(account, foe.rank);
		if (foe.account && (isBetter || !outcome.won)) {
			const ending = isBetter ? `and won. You have fallen to rank ${oldrank}` : "and was beaten. Your rank stands";
			this.terms.tell(
				foe.account,
				`[${account.role.roleinfo.rolename}] challenged you in ${this.terms.name} ${ending}.`,
			);
		}
		return { ...outcome, oldrank, rank: this.rankOf(account) };
	}

	/** The same many times, against a worse rank: whether each fight was won. */
	series(account: Account, index: string, count: number): boolean[] | number {
		const foe = this.opponentOf(account, index);
		if (!foe || foe.rank < this.rankOf(account) || count < FIGHTS.minValue || count > FIGHTS.maxValue) return REFUSED;
		if (!spend(account, vigorFor(count))) return MSG_RESULT_ARENA.NO_VIGOR;
		const [own, other] = [teamOf(account), foe.team()];
		return upTo(count).map(() => fight(own, other).won);
	}
}
