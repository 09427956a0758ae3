/** Foreign exploration. What a team brings is drawn when it leaves; its heroes stay marked until midnight. */
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { ForeignExploreManager, MAXHERO } from "#model/exploration/foreign-explore-manager";
import { allowanceOf, CLAIMED } from "#model/exploration/state";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_FOREIGNEXPLORE_DISPATCH,
	MSG_ID_FOREIGNEXPLORE_INFO,
	MSG_ID_FOREIGNEXPLORE_REFRESH,
	MSG_ID_FOREIGNEXPLORE_REWARD,
	MSG_RESULT_FOREIGNEXPLORE as RESULT,
} from "#msg/exploration";
import { type Account, complete, everyDay, fill, newId, withPlayer } from "../accounts";
import { draw, seeded } from "../chance";
import { clock, HOUR, MINUTE } from "../clock";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import { leftUndone } from "../undone";
import { isOpenTo } from "../unlocks";

/**
 * Keeps one day of a player's exploration: six seeded points, the teams sent to them, and the
 * teams left over from the last day he came. Dispatching fixes a team's value and rewards and
 * stores them, so a later claim only checks the time and grants what is stored. Each new day
 * replaces the whole record and moves unclaimed teams to the list that leftUndone offers.
 * Successful answers are built from stateOf, so the client's strings have one source.
 */
const POINTS_ON_SHOW = 6;
const JOURNEY = 30 * MINUTE;
/** Before midnight no team leaves for so long, so that each is back in time to be claimed. */
const CURFEW = HOUR;

interface Point {
	id: string;
	isHeld: boolean;
}

interface Team {
	/**
	 * Also written to the heroes of the team as their mark, and part of the seed for its rewards.
	 */
	seqId: string;
	pointId: string;
	value: number;
	rewards: string;
	/**
	 * The team can be claimed from this very moment on, not only after it.
	 */
	backAt: number;
	isClaimed: boolean;
}

interface Exploration {
	refreshcount: number;
	/**
	 * The client names a point by its place in this list, counted from 1.
	 */
	points: Point[];
	/** Of today. */
	teams: Team[];
	/** Of the last day on which the player came: those that he did not claim. */
	unclaimed: Team[];
	/** The retrieval has offered those today. */
	wereOffered?: boolean;
}

declare module "../accounts" {
	interface Account {
		exploration: Exploration;
	}
}

/**
 * The same player, day and refresh count give the same points again. A refresh gets a new draw
 * only because the count has gone up.
 */
function pointsFor({ uid }: Account, refreshcount: number): Point[] {
	const chance = seeded(`explore ${uid} ${clock.today()} ${refreshcount}`);
	return draw(DataManager.getBaseExploreInfoById.all(), POINTS_ON_SHOW, chance).map(({ id }) => ({
		id,
		isHeld: false,
	}));
}

const newDay = (account: Account, unclaimed: Team[] = []): Exploration => ({
	refreshcount: 0,
	points: pointsFor(account, 0),
	teams: [],
	unclaimed,
});

complete((account) => {
	account.exploration ??= newDay(account);
});

// A day also begins for a player who is away, when others look at him: what he has left waits until he comes.
everyDay((account) => {
	// A dispatch or an offer shows that he came, and then only that day's unclaimed teams are
	// kept. Two teams with one claimed leave one in the list. If he then stays away, teams is
	// empty and nothing was offered, so the list is carried over each morning.
	const { teams, unclaimed, wereOffered } = account.exploration;
	const hasCome = wereOffered || teams.length > 0;
	account.exploration = newDay(account, hasCome ? teams.filter(({ isClaimed }) => !isClaimed) : unclaimed);
	// Heroes of unclaimed teams lose their mark too, so a waiting reward holds nobody back.
	for (const hero of account.role.roletank) hero.tankExplorestr = "";
});

leftUndone(LEVELLIMIT_TYPE.YIZUTANXIAN, ({ exploration }) => {
	const { unclaimed } = exploration;
	// Asking for the list already counts as a visit, so the next new day won't carry these teams
	// on.
	exploration.wereOffered = true;
	// The count is 0 or 1 however many teams wait, while the points and rewards cover all of them.
	return {
		count: Math.min(unclaimed.length, 1),
		points: unclaimed.map(({ pointId }) => int(pointId)),
		rewards: rewardString(unclaimed.flatMap(({ rewards }) => goodsOf(rewards))),
	};
});

/** One team has been claimed, one is back and one is on its way. */
fill((account) => {
	const { Site1, Site2, Site3, Site4, Site5, Site6 } = account.role.rolematrix;
	[[Site6], [Site5], [Site2, Site3, Site4, Site1]].forEach((heroes, at) => {
		// The three teams take the list places 0, 2 and 4, which leaves free points between them.
		const point = account.exploration.points[at * 2];
		if (!point) return;
		const team = dispatch(account, point, heroes);
		// Dispatch gives each team the full journey. The first two are then set back to now, and
		// the third stays on its way.
		if (at < 2) Object.assign(team, { backAt: clock.now(), isClaimed: at === 0 });
	});
});

/**
 * Exactly one hour before midnight is already too late. With a journey of 30 minutes, the last
 * team is back with about half an hour to spare.
 */
const isExploringTime = (): boolean => clock.midnight() - clock.now() > CURFEW;
const isClaimable = ({ backAt, isClaimed }: Team): boolean => !isClaimed && clock.now() >= backAt;

function stateOf({ exploration: { refreshcount, points, teams } }: Account) {
	// The two flags exclude each other: on its way is 0,0, back is 1,0, and a claimed team has 0
	// and then CLAIMED.
	const own = (team: Team): string =>
		`${team.seqId},${team.pointId},${Number(isClaimable(team))},${team.isClaimed ? CLAIMED : 0};`;
	return {
		explorecount: teams.length,
		refreshcount,
		exploreshow: points.map(({ id, isHeld }, at) => `${at + 1},${id},${Number(isHeld)};`).join(""),
		exploreown: teams.map(own).join(""),
		iscanexplore: Number(isExploringTime()),
	};
}

/**
 * The limits are worked out from the same state that the client is sent, so both sides count
 * alike.
 */
const allowance = (account: Account) => withPlayer(account, () => allowanceOf(stateOf(account)));

function whyClosed(account: Account): number | null {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.YIZUTANXIAN)) return RESULT.LEVELLIMIT;
	return isExploringTime() ? null : RESULT.NOTDISPATCHTIME;
}

/**
 * Checks nothing itself: the caller makes sure that the point is free and the heroes may go.
 */
function dispatch(account: Account, point: Point, heroIds: readonly string[]): Team {
	const { camp = 0, drop = "" } = DataManager.getBaseExploreInfoById(point.id) ?? {};
	const value = withPlayer(account, () => {
		const heroes = heroIds.flatMap((id) => TankManager.getTankInfo(id) ?? []);
		return ForeignExploreManager.getTeamValue(heroes, camp);
	});
	const seqId = newId(account);
	const chance = seeded(`explore ${account.uid} ${seqId}`);
	const events = Array.from({ length: ForeignExploreManager.getEventNumByExploreNum(value) });
	// Each event draws one entry from the full list of drops, so the same entry can come up again.
	const rewards = rewardString(events.flatMap(() => draw(goodsOf(drop), 1, chance)));
	const team = { seqId, pointId: point.id, value, rewards, backAt: clock.now() + JOURNEY, isClaimed: false };
	// Point, team list and hero marks have to change together, since later dispatches are checked
	// against all three.
	point.isHeld = true;
	account.exploration.teams.push(team);
	for (const hero of account.role.roletank) if (heroIds.includes(hero.id)) hero.tankExplorestr = seqId;
	return team;
}

/** One to six heroes of the player, none twice, none who has gone today. */
function isTeam(account: Account, ids: readonly string[]): boolean {
	// The player's own list yields a hero once, however often his id was sent: two equal ids find
	// one hero, and 1 is not 2. Unknown ids and heroes under way fail by the same comparison.
	const free = withPlayer(account, () =>
		DataManager.roleBaseInfo.tankList.filter((hero) => ids.includes(hero.id) && !hero.isExploring()),
	);
	return ids.length > 0 && ids.length <= MAXHERO && free.length === ids.length;
}

handle(MSG_ID_FOREIGNEXPLORE_INFO, stateOf);

handle(MSG_ID_FOREIGNEXPLORE_DISPATCH, (account, { position = 0, tankseqids }) => {
	const closed = whyClosed(account);
	if (closed) return closed;
	// A missing position becomes index -1 and finds no point, which ends in REFUSED below.
	const point = account.exploration.points[position - 1];
	const ids = entries(tankseqids, ",");
	if (point?.isHeld) return RESULT.HAVEHOLD;
	if (allowance(account).dispatchesLeft <= 0) return RESULT.NODISPATCHCOUNT;
	if (!point || !isTeam(account, ids)) return REFUSED;
	dispatch(account, point, ids);
	return stateOf(account);
});

handle(MSG_ID_FOREIGNEXPLORE_REFRESH, (account) => {
	const closed = whyClosed(account);
	if (closed) return closed;
	const { refreshesLeft, price } = allowance(account);
	if (refreshesLeft <= 0) return RESULT.NOREFRESHCOUNT;
	// Payment is the last check, so no refusal can follow it.
	if (!payIngots(account, price)) return RESULT.DIAMONDNOTENOUGH;
	const { exploration } = account;
	// The count rises before the draw because it is part of the seed. The new points are all free,
	// while teams already sent keep their own pointId.
	exploration.points = pointsFor(account, ++exploration.refreshcount);
	return stateOf(account);
});

// The closing hour is not checked here, so teams can be claimed right up to midnight.
handle(MSG_ID_FOREIGNEXPLORE_REWARD, (account, { seqid }) => {
	const team = account.exploration.teams.find(({ seqId }) => seqId === seqid);
	if (!team || team.isClaimed) return REFUSED;
	if (!isClaimable(team)) return RESULT.NOTREWARDTIME;
	team.isClaimed = true;
	grant(account, team.rewards);
	return { teamvalue: team.value, rewardstr: team.rewards, exploreown: stateOf(account).exploreown };
});
