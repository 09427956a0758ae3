/** Rebel suppression. Every few hours a player finds a rebel who is a match for him, and who keeps his wounds. */
import { ATTRI_TYPE } from "#cfg/attributes";
import { ITEM_TYPE } from "#cfg/item-type";
import type { RebelRankEntry, request1502 } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { ALL_OUT_FIGHT, NORMAL_FIGHT, type Ranking, Rebels } from "#model/rebels/rebels";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { cities } from "#model/tables/cities";
import { MSG_GET_EXPLOIT_REWARD, MSG_RESULT_REBEL } from "#msg/rebels";
import { type Account, complete, everyDay, fill, withPlayer } from "../accounts";
import { draw } from "../chance";
import { clock, HOUR } from "../clock";
import { fight } from "../fights/fight";
import { matchedTo, stronger, type Team, teamOf, teamOfRow } from "../fights/teams";
import { grant, spend } from "../goods";
import { addGreatFoe } from "../great-foes";
import { type Answer, handle, REFUSED } from "../handlers";
import { type Person, placeLastNight, type Ranked, ranking } from "../people";
import { regrow } from "../regrowth";
import { isOpenTo } from "../unlocks";
import { sendDaily } from "./rewards";

/**
 * Kept in the account from one fight to the next. totalHp stays as it was when the rebel was
 * found, while the band loses fighters and life, so the two together tell how far he is beaten.
 */
interface Rebel {
	stageId: number;
	level: number;
	foundAt: number;
	totalHp: number;
	/** Those who still stand. */
	band: Team;
}

declare module "../accounts" {
	interface Account {
		rebels: {
			last: Rebel | null;
			/** Of one fight, today. */
			bestDamage: number;
		};
	}
}

/**
 * Both spans run from foundAt, so an hour without a rebel follows his leaving: one found at 12:00
 * is gone at 15:00, and the next can come from 16:00. Beating him early brings no new one sooner.
 */
const STAYS = 3 * HOUR;
const ONE_EVERY = 4 * HOUR;
/** Beside the player's own team: he strikes less hard, and lasts several fights. */
const STRENGTH = { blows: 0.6, life: 10 };
const ROUNDS = 5;
const ALL_OUT = 2.5;
/** Of a whole rebel, by the damage dealt. */
const EXPLOIT = 1000;
/**
 * The last blow's merit comes on top of what the fight itself brings.
 */
const MERIT = { perToken: 40, lastBlow: 200 };
const LISTED = 20;
const RIVALS = 30;

complete((account) => {
	account.rebels ??= { last: null, bestDamage: 0 };
});
fill((account) => {
	account.rebels.bestDamage = 184_000;
	Object.assign(account.role.rolevipinfo, { totalexploit: 640, Exploitrewardstr: "1" });
});

// ---- ranks

const SCORES: Record<Ranking, (person: Person) => number> = {
	// Neighbours without an account get a made-up score that falls with their number n: 4000 for
	// the first, 4000 / 2 ** 0.8, about 2297, for the second.
	exploitreward: ({ account, n }) => account?.role.rolevipinfo.totalexploit ?? Math.round((4 * EXPLOIT) / n ** 0.8),
	// An account that is only just being made has no record of rebels yet.
	damagereward: ({ account, n, fight }) =>
		account ? (account.rebels?.bestDamage ?? 0) : Math.round((4 * fight) / n ** 0.8),
};
const rankingOf = (by: Ranking): Ranked[] => ranking(SCORES[by], 1, undefined, { count: RIVALS });
/**
 * 0 stands for a player who is not in the ranking.
 */
const placeIn = (ranked: readonly Ranked[], { uid }: Account): number =>
	ranked.find((one) => one.uid === uid)?.rank ?? 0;
/**
 * Both rankings are worked out anew at each call, so after a fight the answer already holds the
 * places its result earned.
 */
const ownRanks = (account: Account) => ({
	damagerank: placeIn(rankingOf("damagereward"), account),
	exploitrank: placeIn(rankingOf("exploitreward"), account),
});

const listOf = (by: Ranking): RebelRankEntry[] =>
	rankingOf(by)
		.slice(0, LISTED)
		.map(({ uid, name, level, sex, quality, fashionEquipId, score, fight }) => ({
			...{ uid, name, level, sex, quality },
			...{ suitId: fashionEquipId, injureOrExploit: score, zhanli: fight },
		}));

// The prizes go out before the scores are cleared. Who earned no exploit gets neither prize, not
// even the one for damage.
everyDay((account) => {
	const { rebels } = account;
	const { rolevipinfo } = account.role;
	if (rolevipinfo.totalexploit > 0)
		for (const by of ["exploitreward", "damagereward"] as const) {
			// Each ranking has its own key, so that the two places are not mixed up.
			const rank = placeLastNight(account, `rebels ${by}`, () => rankingOf(by));
			const bracket = Rebels.bracketOf(rank);
			if (bracket) sendDaily(account, int(bracket[by]), rank);
		}
	rebels.bestDamage = 0;
	Object.assign(rolevipinfo, { totalexploit: 0, Exploitrewardstr: "" });
});

// ---- the rebel

const lifeOf = ({ fighters }: Team): number => fighters.reduce((sum, { hp = 0 }) => sum + hp, 0);

/**
 * Draws one stage with a city and a typ above 1, fits its first enemies to the player's team, then
 * weakens their blows to 0.6 and multiplies their life by 10. Gives null when no stage qualifies.
 */
function findRebel(account: Account): Rebel | null {
	const halls = cities.getBaseDuplicateById.all().filter(({ cityId, typ }) => int(cityId) > 0 && int(typ) > 1);
	const [stage] = draw(halls, 1, Math.random);
	if (!stage) return null;
	const even = matchedTo(teamOf(account), teamOfRow(stage.duplicateName, stage.enemyArray1));
	const band = stronger(even, STRENGTH.blows, STRENGTH.life);
	// lifeOf reads hp and takes a missing one for 0. Without this step totalHp would not show the
	// full life, and a fresh rebel could pass for a fallen one.
	for (const fighter of band.fighters) fighter.hp = Math.floor(fighter.attributes[ATTRI_TYPE.HP] ?? 0);
	return {
		stageId: int(stage.duplicateid),
		level: account.role.roleinfo.level,
		foundAt: clock.now(),
		totalHp: lifeOf(band),
		band,
	};
}

/** Alive or fallen, until his time is over. */
const rebelOf = ({ rebels: { last } }: Account): Rebel | null =>
	last && clock.now() < last.foundAt + STAYS ? last : null;

function info(account: Account): Answer<"1501"> {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.WEIJIAOLUANJUN)) return REFUSED;
	const { rebels, role } = account;
	// Looking is what finds a rebel; attack only fights the one that is there. A search that gave
	// null is tried again at the next look.
	if (!rebels.last || clock.now() >= rebels.last.foundAt + ONE_EVERY) rebels.last = findRebel(account);
	// Must come before the values below are read, so that the answer shows what has regrown.
	regrow(account);
	const { exploits: zhangong, crusade, rolename: finder } = role.roleinfo;
	const { totalexploit, Exploitrewardstr: rewardstr } = role.rolevipinfo;
	const rebelinfo = { totalexploit, maxhurt: rebels.bestDamage, zhangong, rewardstr, crusade, ...ownRanks(account) };
	const found = rebelOf(account);
	// A beaten rebel is still shown here, with nowhp 0, until his three hours are over.
	if (!found) return { rebelinfo };
	const { stageId: duplicateid, level, totalHp: totalhp, band, foundAt } = found;
	const rebel = {
		duplicateid,
		level,
		finder,
		nowhp: lifeOf(band),
		totalhp,
		runawaytime: foundAt + STAYS - clock.now(),
	};
	return { rebelinfo: { ...rebelinfo, rebel } };
}

function attack(account: Account, { battletype = NORMAL_FIGHT }: request1502): Answer<"1502"> {
	const rebel = rebelOf(account);
	if (battletype !== NORMAL_FIGHT && battletype !== ALL_OUT_FIGHT) return REFUSED;
	// An empty band has a life of 0, so a beaten rebel gets the same answer as one who left. This
	// stands before the tokens are spent, so a fight that can't happen costs none.
	if (!rebel || lifeOf(rebel.band) === 0) return MSG_RESULT_REBEL.GONE;
	const tokens = Rebels.costOf(battletype, clock.now());
	if (!spend(account, `${ITEM_TYPE.REBEL_COUNT},0,${tokens};`)) return MSG_RESULT_REBEL.NO_TOKENS;

	const own = stronger(teamOf(account), battletype === ALL_OUT_FIGHT ? ALL_OUT : 1, 1);
	const { report, won, blue } = fight(own, rebel.band, { rounds: ROUNDS });
	// blue.hp goes by place in the band, so the wounds are written before the fallen are removed;
	// the other way round, they would land on the wrong fighters. The next fight meets only the
	// survivors.
	rebel.band.fighters = rebel.band.fighters
		.map((one, at) => ({ ...one, hp: blue.hp[at] ?? 0 }))
		.filter(({ hp }) => hp > 0);

	// Damage of 50,000 to a rebel of 200,000 gives 1000 * 50,000 / 200,000 = 250 exploit, and 500
	// in the evening. It is rounded up before doubling, so even a scratch brings 1, or 2 in the
	// evening.
	const exploit = Math.ceil((EXPLOIT * blue.damage) / rebel.totalHp) * (Rebels.isEvening(clock.now()) ? 2 : 1);
	// The battletype is itself a factor here: a value of 1 would give 40 * 2 = 80 merit, and 280
	// with the last blow. Changing the numbers of the fight types changes the pay.
	const zhangong = MERIT.perToken * (1 + battletype) + (won ? MERIT.lastBlow : 0);
	account.role.rolevipinfo.totalexploit += exploit;
	// Damage is compared fight by fight, not added up, unlike the exploit above.
	account.rebels.bestDamage = Math.max(account.rebels.bestDamage, blue.damage);
	grant(account, `${ITEM_TYPE.EXPLOIT},0,${zhangong};`);
	return {
		...{ BattleOrder: report, totalhurt: blue.damage, totalexploit: exploit, zhangong },
		...{
			crusade: account.role.roleinfo.crusade,
			nowhp: lifeOf(rebel.band),
			totalhp: rebel.totalHp,
			...ownRanks(account),
		},
	};
}

addGreatFoe({
	info,
	ranks: (account) => ({
		rebelranks: { damagelist: listOf("damagereward"), exploitlist: listOf("exploitreward"), ...ownRanks(account) },
	}),
	isMeant: ({ battletype }) => battletype !== undefined,
	fight: attack,
});

handle(MSG_GET_EXPLOIT_REWARD, (account, { rewardindex }) => {
	const { rolevipinfo } = account.role;
	// Only a reached and unclaimed reward passes. An unknown index finds no reward, and its
	// missing state is refused as well.
	const reward = withPlayer(account, Rebels.rewards).find(({ baseInfo }) => int(baseInfo.rewardindex) === rewardindex);
	if (reward?.state !== CELL_BTN_STATE.REACHED) return REFUSED;
	const { rewardinfo } = reward.baseInfo;
	// The claim is recorded by index: "1" and a claim of 3 give "1,3". Rebels.rewards can then
	// tell on the next request that it is taken.
	rolevipinfo.Exploitrewardstr = [...entries(rolevipinfo.Exploitrewardstr, ","), rewardindex].join(",");
	grant(account, rewardinfo);
	return { rewardinfo };
});
