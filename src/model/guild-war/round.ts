/** One round of the war as it is played back: who stands where, and with how much life. */
import type { response6940, WarMember } from "#cfg/messages.gen";
import { LINES, OWN_RESULT, PLACES, ROUND_RESULT } from "./kinds";

export interface Warrior extends Required<WarMember> {
	leftHp: number;
}

const NOBODY = { playerUUid: "", playerName: "", quality: 0, fashionEquipId: 0, sex: 0, totalHp: 0 };

/** One guild's array. Who has no place of his own in it is left out. */
export class Host {
	readonly lines = Array.from({ length: LINES }, () => Array<Warrior | null>(PLACES).fill(null));
	readonly members: Warrior[] = [];

	constructor(entries: readonly WarMember[] = []) {
		for (const entry of entries) {
			const member = { ...NOBODY, battlePositionX: 0, battlePositionY: 0, ...entry, leftHp: entry.totalHp ?? 0 };
			const line = this.lines[member.battlePositionX];
			if (line?.[member.battlePositionY] !== null) continue;
			line[member.battlePositionY] = member;
			this.members.push(member);
		}
	}

	get totalHp(): number {
		return this.members.reduce((sum, { totalHp }) => sum + totalHp, 0);
	}
	get leftHp(): number {
		return this.members.reduce((sum, { leftHp }) => sum + Math.trunc(leftHp), 0);
	}

	/** He changes places with whatever stands before him. */
	stepForward(member: Warrior): void {
		const place = member.battlePositionY;
		if (place > 0) this.rearrange(member, (line) => line.with(place, line[place - 1] ?? null).with(place - 1, member));
	}

	/**
	 * The `nth` of so many hits takes that part of the life that he has above `finalHp`. Gives the share of one. Who falls
	 * goes behind the others of his line.
	 */
	hit(member: Warrior, nth: number, hits: number, finalHp: number): number {
		const share = (member.leftHp - finalHp) / hits;
		member.leftHp = Math.max(0, nth === hits ? finalHp : member.leftHp - nth * share);
		if (member.leftHp === 0) this.rearrange(member, (line) => [...line.filter((one) => one && one !== member), member]);
		return Math.max(0, share);
	}

	private rearrange({ battlePositionX: x }: Warrior, order: (line: (Warrior | null)[]) => (Warrior | null)[]): void {
		const line = order(this.lines[x] ?? []);
		this.lines[x] = Array.from({ length: PLACES }, (_, place) => line[place] ?? null);
		for (const [place, member] of line.entries()) if (member) member.battlePositionY = place;
	}
}

export interface Duel {
	/** Of guild A and of guild B. */
	fighters: readonly { host: Host; member: Warrior; finalHp: number }[];
	/** How many exchanges show it. */
	totalRound: number;
}

/** In their order. Duels of unknown members, and waves without a duel, are dropped. */
export function wavesOf({ battleRecordList = [] }: Partial<response6940>, hostA: Host, hostB: Host): Duel[][] {
	const fighter = (host: Host, uid = "", finalHp = 0): Duel["fighters"] =>
		host.members
			.filter(({ playerUUid }) => playerUUid === uid)
			.slice(0, 1)
			.map((member) => ({ host, member, finalHp }));
	const waves = new Map<number, Duel[]>();
	for (const { wave = 0, round = 0, memberUidA, memberUidB, overHpA, overHpB } of battleRecordList) {
		const fighters = [...fighter(hostA, memberUidA, overHpA), ...fighter(hostB, memberUidB, overHpB)];
		const totalRound = Math.floor(Math.max(0, round) / 10) + 3;
		if (fighters.length === 2) waves.set(wave, [...(waves.get(wave) ?? []), { fighters, totalRound }]);
	}
	return [...waves].sort(([one], [other]) => one - other).map(([, duels]) => duels);
}

/** A value of `OWN_RESULT`, for the guild of this name. */
export function resultFor(
	guildName: string,
	{ newsPaperResult, guildNameA, guildNameB }: Partial<response6940>,
): number {
	if (newsPaperResult !== ROUND_RESULT.A_WON && newsPaperResult !== ROUND_RESULT.B_WON) return OWN_RESULT.BYE;
	const winner = newsPaperResult === ROUND_RESULT.A_WON ? guildNameA : guildNameB;
	return winner === guildName ? OWN_RESULT.WON : OWN_RESULT.LOST;
}
