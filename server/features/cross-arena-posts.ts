/** The requests of the official posts. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { OfficerHolder, Replies, Requests } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import {
	bottomPost,
	CAMPS,
	challengesLeft,
	gradeOf,
	limitOf,
	PROTECTION_CHARM,
	postsOf,
	RANDOM_CAMP,
} from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import { MAXNUMONCE } from "#model/mall/props-manager";
import {
	MSG_ID_CHOOSE_CK_CAMP,
	MSG_ID_CK_FIGHT,
	MSG_ID_CK_LIST,
	MSG_ID_CK_LOG,
	MSG_ID_CK_REWARD,
	MSG_ID_CK_USE_CAMPMONEY,
	MSG_RESULT_CSA,
} from "#msg/cross-arena";
import { type Account, fill } from "../accounts";
import { luck } from "../chance";
import { clock, DAY, HOUR } from "../clock";
import { fight } from "../fights/fight";
import { rivalTeam, stronger, type Team, teamOf, withBonus, withWorth } from "../fights/teams";
import { grant, spend } from "../goods";
import { type Answer, handle, REFUSED } from "../handlers";
import { asPerson, madeUp, madeUpAnywhere, numberAtFight, personOf } from "../people";
import { crossArena, isAdmitted } from "./cross-arena";
import { campOf, defended, join, postHeldBy, type Seat, seatsOf, settle, takePost } from "./cross-arena-offices";

/**
 * Answers the requests about official posts, using the seats and offices that
 * `cross-arena-offices` keeps. Apart from the choice of a camp, each request goes through
 * `handleInCamp`, which demands a camp and settles overdue salaries and challenges before the
 * answer reads them. A challenge is fought against whoever sits on the post, or against its robot
 * if the seat is empty, and the outcome either moves the seats or weakens the holder.
 */
const CHARM_LASTS = 8 * HOUR;

// The order matters: `join` sets `holdtime` and `settledAt` to now, so both are dated back after
// it. The first settling then covers a whole day of salary and challengers.
fill((account) => {
	const [camp, since] = [2, clock.now() - DAY];
	const [own = 0, beside = 0] = postsOf(camp, 2);
	join(account, camp);
	takePost(asPerson(account), camp, own, since);
	takePost(madeUpAnywhere(23), camp, beside);
	account.office.settledAt = since;
});

function handleInCamp<Id extends keyof Requests & keyof Replies>(
	id: Id,
	answer: (account: Account, camp: number, request: Requests[Id]) => Answer<Id>,
): void {
	handle(id, (account, request) => {
		if (!campOf(account)) return MSG_RESULT_CSA.NO_CAMP;
		// Settling can cost the player his post, so answers must ask for it afterwards and not
		// rely on an earlier value.
		settle(account);
		return answer(account, campOf(account), request);
	});
}

handle(MSG_ID_CHOOSE_CK_CAMP, (account, { camp: wanted = 0 }) => {
	if (!isAdmitted(account)) return MSG_RESULT_CSA.LEVEL_TOO_LOW;
	// A chosen camp counts from 1, and a number out of range finds none and is refused. In a draw
	// among three camps, a roll of 0.5 gives position 1, the second.
	const camp = CAMPS[wanted === RANDOM_CAMP ? Math.floor(luck.roll() * CAMPS.length) : wanted - 1];
	if (!camp || campOf(account)) return REFUSED;
	// Whether the camp was drawn is remembered, because the salary depends on it.
	join(account, camp, wanted === RANDOM_CAMP);
	return { camp };
});

/**
 * Returns a list so that `flatMap` can drop a seat whose uid leads to no person.
 */
function holderOf([gradeId, seat]: [string, Seat]): OfficerHolder[] {
	const person = personOf(seat.uid);
	if (!person) return [];
	const { serverId, name, leadKind, quality, fight } = person;
	const face = { serverid: serverId, roleName: name, tankId: leadKind, quality, fighting: fight };
	return [{ ...seat, ...face, gradeId: Number(gradeId), freeWeakenTime: person.account?.office.freeWeakenTime ?? 0 }];
}

handleInCamp(MSG_ID_CK_LIST, (account, camp, { grade = "" }) => {
	const { dares, exploits, claimed, holdtime, isByLot } = account.office;
	// Both counts of exploits are the same number, since it starts anew with each week.
	return {
		...{ camp, grade, holdtime, campDareCount: dares, curExploits: exploits, allExploits: exploits },
		officerSalaryWeekStr: claimed.join(),
		crossArenaList: Object.entries(seatsOf(camp)).flatMap(holderOf),
		ownGradeId: postHeldBy(account),
		rank: crossArena.join(account),
		ownFigthing: account.role.roleinfo.fight,
		officerway: Number(isByLot),
	};
});

/** With the bonus of his grade, less what he is weakened. */
function defenderOf(gradeId: number, seat: Seat | undefined): Team {
	const { name = "", fighting = "" } = DataManager.getBaseOfficerInfoById(gradeId) ?? {};
	// A function, so that the robot is only built when nobody sits on the post. Its level is that
	// of a made-up player of like strength, its worth that of the post's row.
	const robot = (): Team => withWorth(rivalTeam(name, madeUp(numberAtFight(int(fighting))).level), int(fighting));
	const team = personOf(seat?.uid ?? "")?.team() ?? robot();
	const pairs = DataManager.getBaseOfficerMedalInfoById(gradeOf(gradeId))?.defenceaddtion.split(";") ?? [];
	// Turns "1,5;2,8" into a bonus of 5 under key 1 and of 8 under key 2.
	const bonus = Object.fromEntries(pairs.map((pair) => pair.split(",").map(Number)));
	// `weakenValue` is in percent: five defences at 3 each make 15, which leaves a factor of 0.85.
	// As it stops at 60, the factor does not fall below 0.4.
	return stronger(withBonus(team, bonus), 1 - (seat?.weakenValue ?? 0) / 100);
}

handleInCamp(MSG_ID_CK_FIGHT, (account, camp, { gradeId = 0 }) => {
	const { office, role } = account;
	const [grade, seat] = [gradeOf(gradeId), seatsOf(camp)[gradeId]];
	// The post must belong to the player's own camp, not merely exist.
	if (!grade || !postsOf(camp, grade).includes(gradeId)) return REFUSED;
	const ownPost = postHeldBy(account);
	if (gradeId === ownPost) return MSG_RESULT_CSA.OWN_POST;
	// Who wins a post leaves his own to the loser.
	if (grade > gradeOf(ownPost)) return MSG_RESULT_CSA.LOWER_POST;
	if (challengesLeft(role.roleinfo.vipLevel, office.dares) === 0) return MSG_RESULT_CSA.NO_CHALLENGES;
	// A smaller rank is the better one: with a limit of 100, rank 120 is turned away.
	if (crossArena.join(account) > limitOf(grade)) return MSG_RESULT_CSA.RANK_TOO_LOW;
	if (seat && seat.freeDared > clock.now()) return MSG_RESULT_CSA.PROTECTED;
	const { report, won } = fight(teamOf(account), defenderOf(gradeId, seat));
	// A win over a robot takes the post as well. A defeat by one leaves no trace, for there is no
	// seat to weaken.
	if (won) takePost(asPerson(account), camp, gradeId);
	else if (seat) defended(seat, asPerson(account));
	// Won or lost, the challenge counts; the refusals above leave the count alone.
	office.dares++;
	return {
		battleOrderTower: report,
		result: report.result,
		camp,
		gradeId: postHeldBy(account),
		campDareCount: office.dares,
	};
});

handleInCamp(MSG_ID_CK_REWARD, (account, _camp, { id = 0 }) => {
	const { claimed, exploits } = account.office;
	const row = DataManager.getBaseOfficerSalaryInfoById(id);
	if (!row) return REFUSED;
	if (claimed.includes(id)) return MSG_RESULT_CSA.CLAIMED;
	// Exploits are compared and not spent, so one total can open several rewards, each claimed
	// once a week.
	if (exploits < int(row.exploits)) return MSG_RESULT_CSA.TOO_LITTLE;
	claimed.push(id);
	grant(account, row.reward);
	return { id, reward: row.reward, officerSalaryWeekStr: claimed.join() };
});

handleInCamp(MSG_ID_CK_LOG, ({ office }) => ({ defenceList: office.log }));

handleInCamp(MSG_ID_CK_USE_CAMPMONEY, (account, camp, { num = 0 }) => {
	const { office } = account;
	// Whoever is on the bottom post has no seat that could be weakened, so a charm would be wasted
	// on him.
	if (num < 1 || num > MAXNUMONCE || postHeldBy(account) === bottomPost(camp)) return REFUSED;
	if (!spend(account, `${ITEM_TYPE.ITEM},${PROTECTION_CHARM},${num};`)) return MSG_RESULT_CSA.TOO_LITTLE;
	// Charms add up: with 3 hours left, two more make 19. If the time has run out, they count from
	// now.
	office.freeWeakenTime = Math.max(office.freeWeakenTime, clock.now()) + num * CHARM_LASTS;
	return { camp, freeweakentime: office.freeWeakenTime };
});
