/** A day's three battles. Each is fought once; what is kept of it is enough to make any duel's report again. */
import type { WarMember } from "#cfg/messages.gen";
import { EMBLEMS } from "#model/guild/kinds";
import { LINES, WAR_ROUNDS } from "#model/guild-war/kinds";
import { draw, seeded } from "../chance";
import { fight, type Outcome } from "../fights/fight";
import { matchedTo, type Team, worthOfTeam } from "../fights/teams";
import { type Lives, lifeIn, livesAfter, livesOf, survivors } from "../fights/wounds";
import { madeUp, numberAtLevel, type Person, personOf } from "../people";
import { SERVERS } from "../servers";
import type { Guild } from "./guild-record";
import { RIVAL_NAMES } from "./guild-rivals";
import { freePlaces, lineUpOf, type Place, type Soldier } from "./guild-war-muster";

/** One place of the array: a member of the guild. In each battle a rival of his measure stands opposite. */
interface Post {
	uid: string;
	place: Place;
	level: number;
	/** Of a player; a made-up mate's is always the same. */
	team?: Team;
}

interface Duel {
	wave: number;
	/** Posts, by their numbers: the guild's own fighter, and the rival who stands opposite that one. */
	own: number;
	rival: number;
	/** As the two have entered it. */
	lives: readonly [own: Lives, rival: Lives];
	left: readonly [own: number, rival: number];
	rounds: number;
}

export interface Battle {
	id: string;
	rivalName: string;
	rivalEmblem: number;
	members: readonly [own: WarMember[], rival: WarMember[]];
	duels: Duel[];
	won: boolean;
}

export interface Campaign {
	posts: Post[];
	battles: Battle[];
}

/** A rival guild has so much of the own one's strength, and each of its members so much of that. */
const [WEAKEST, STRONGEST] = [0.9, 1.08];
const SPREAD = 0.24;
/** Rivals are taken from among so many people of about a member's level. */
const CROWD = 7;

const ownTeam = ({ uid, team }: Post): Team => team ?? personOf(uid)?.team() ?? { name: "", fighters: [] };

function rivalOf(post: Post, number: number, battleId: string): { person: Person; team: Team } {
	const [ofGuild, chance] = [seeded(battleId), seeded(`${battleId} ${number}`)];
	const share = (WEAKEST + ofGuild() * (STRONGEST - WEAKEST)) * (1 + (chance() - 0.5) * SPREAD);
	const away = SERVERS[1 + Math.floor(ofGuild() * (SERVERS.length - 1))]?.id;
	const person = madeUp(numberAtLevel(post.level) + number * CROWD + Math.floor(chance() * CROWD), away);
	const [own, { fighters, ...team }] = [ownTeam(post), person.team()];
	// As many heroes, the lead among them.
	const others = fighters.filter(({ name }) => name !== person.name).slice(Math.max(0, own.fighters.length - 1));
	const met = { ...team, fighters: fighters.filter((one) => !others.includes(one)) };
	return { person, team: worthOfTeam(own) > 0 ? matchedTo(own, met, share) : met };
}

const clash = (teams: readonly [Team, Team], lives: Duel["lives"], battleId: string, number: number): Outcome =>
	fight(survivors(teams[0], lives[0]), survivors(teams[1], lives[1]), { seed: `${battleId} duel ${number}` });

/** The duel of this number, from 0, as it was fought. */
export function replay({ posts }: Campaign, { id, duels }: Battle, number: number): Outcome | null {
	const duel = duels[number];
	const [own, opposite] = [posts[duel?.own ?? -1], posts[duel?.rival ?? -1]];
	return duel && own && opposite
		? clash([ownTeam(own), rivalOf(opposite, duel.rival, id).team], duel.lives, id, number)
		: null;
}

interface Warrior {
	number: number;
	team: Team;
	lives: Lives;
	entry: WarMember;
}

function warrior(number: number, [x, y]: Place, person: Person | null, team: Team, playerUUid: string): Warrior {
	const { name: playerName = "", quality = 0, fashionEquipId = 0, sex = 0 } = person ?? {};
	const lives = livesOf(team);
	const place = { battlePositionX: x, battlePositionY: y };
	const entry = { playerUUid, playerName, quality, fashionEquipId, sex, totalHp: lifeIn(lives), ...place };
	return { number, team, lives, entry };
}

/** In each line the two in front fight until one guild has nobody left there. The guild with more lines wins. */
function battle(posts: readonly Post[], id: string, rivalName: string): Battle {
	const ours = posts.map((post, at) => warrior(at, post.place, personOf(post.uid), ownTeam(post), post.uid));
	const theirs = posts.map((post, at) => {
		const { person, team } = rivalOf(post, at, id);
		return warrior(at, post.place, person, team, `rival ${at}`);
	});
	const front = (side: readonly Warrior[], line: number): Warrior | undefined =>
		side.find(({ entry, lives }) => entry.battlePositionX === line && lifeIn(lives) > 0);
	const lines = Array.from({ length: LINES }, (_, line) => line);

	const duels: Duel[] = [];
	for (let wave = 1; lines.some((line) => front(ours, line) && front(theirs, line)); wave++)
		for (const line of lines) {
			const [own, rival] = [front(ours, line), front(theirs, line)];
			if (!own || !rival) continue;
			const lives = [own.lives, rival.lives] as const;
			const { won, rounds, red, blue } = clash([own.team, rival.team], lives, id, duels.length);
			own.lives = won ? livesAfter(own.lives, red) : [];
			rival.lives = won ? [] : livesAfter(rival.lives, blue);
			duels.push({
				wave,
				own: own.number,
				rival: rival.number,
				lives,
				left: [lifeIn(own.lives), lifeIn(rival.lives)],
				rounds,
			});
		}

	const held = (side: readonly Warrior[]): number => lines.filter((line) => front(side, line)).length;
	const life = (side: readonly Warrior[]): number => lifeIn(side.flatMap(({ lives }) => lives));
	return {
		id,
		rivalName,
		rivalEmblem: EMBLEMS[RIVAL_NAMES.indexOf(rivalName) % EMBLEMS.length] ?? 1,
		members: [ours.map(({ entry }) => entry), theirs.map(({ entry }) => entry)],
		duels,
		won: (held(ours) - held(theirs) || life(ours) - life(theirs)) > 0,
	};
}

/** Who has taken no place gets the foremost that is free. */
export function campaignOf(guild: Guild, soldiers: readonly Soldier[], time: number): Campaign {
	const free = freePlaces(soldiers);
	const posts = soldiers
		.flatMap(({ uid, place = free.shift() }): Post[] => {
			const person = personOf(uid);
			if (!person || !place) return [];
			return [
				{ uid, place, level: person.level, ...(person.account && { team: lineUpOf(person.account, soldiers).team }) },
			];
		})
		.sort((one, other) => one.place[1] - other.place[1]);
	const others = RIVAL_NAMES.filter((name) => name !== guild.name);
	const rivals = posts.length > 0 ? draw(others, WAR_ROUNDS, seeded(`rivals ${guild.id} ${time}`)) : [];
	return { posts, battles: rivals.map((name, round) => battle(posts, `${guild.id}-${time}-${round + 1}`, name)) };
}
