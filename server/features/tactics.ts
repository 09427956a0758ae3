/** Formation tactics: their sites, which one is in use, and their mastery. The bag activates them. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { SITES } from "#model/battle/kinds";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { FormationStrengthenManager as Rules } from "#model/tactics/formation-strengthen-manager";
import { MSG_RESULT_TACTICAL as CODE, TACTIC_TYPES } from "#model/tactics/kinds";
import { gemOf } from "#model/tactics/mastery";
import {
	MSG_ID_TACTICAL_CHANGE,
	MSG_ID_TACTICAL_INFO,
	MSG_ID_TACTICAL_INLAY,
	MSG_ID_TACTICAL_REWARD,
	MSG_ID_TACTICAL_UPGRADE,
} from "#msg/tactics";
import { type Account, complete, fill, withPlayer } from "../accounts";
import { grant, spend } from "../goods";
import { handle, OK } from "../handlers";
import { pointsTaken } from "../mastery";
import { isOpenTo } from "../unlocks";

type SiteField = `siteStrength${1 | 2 | 3 | 4 | 5 | 6}`;

/**
 * Refusal codes by the kind of cost that falls short. A kind without an entry is answered with
 * LESSITEM by the upgrade.
 */
const LACKING: Readonly<Record<number, number>> = {
	[ITEM_TYPE.COIN]: CODE.GOLDNOTENOUGH,
	[ITEM_TYPE.YUANBAO]: CODE.DIAMONDNOTENOUGH,
};

/**
 * Two records say which tactic is in use, the flag on the tactic and the id in `roleinfo`, so both
 * are written here together. The loop visits every tactic, which also clears the flag of the one
 * used before.
 */
function putInUse({ role }: Account, id: string): void {
	for (const tactic of role.roletactical) tactic.isUser = Number(tactic.Id === id);
	role.roleinfo.curTacticalId = int(id);
}

complete((account) => {
	// One level for each tactic type; the level of type n stands at index n - 1. `claimed` counts
	// the rewards taken so far.
	account.mastery ??= { levels: TACTIC_TYPES.map(() => 0), claimed: 0 };
	const { roleinfo, roletactical } = account.role;
	grant(account, `${ITEM_TYPE.TACTICAL},${TACTIC_TYPES[0]},1;`);
	// The grant above comes first, so that a tactic it adds can already be found here. A choice
	// made earlier is kept, since only the id 0 counts as none.
	if (roleinfo.curTacticalId === 0) putInUse(account, roletactical.find(({ type }) => type === 1)?.Id ?? "");
});
fill(({ mastery }) => {
	mastery.levels = [4, 2, 0, 0, 0];
});

// ---- sites

handle(MSG_ID_TACTICAL_UPGRADE, (account, { tacticalFormationId, attackStationId: site = 0 }) => {
	const tactic = account.role.roletactical.find(({ Id }) => Id === tacticalFormationId);
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TACTICAL)) return CODE.LEVELLIMIT;
	if (!tactic) return CODE.TACTICALERROR;
	// Sites count from 1. A request without a site arrives here as 0 and is refused. The cast to a
	// field name below leans on this check.
	if (site < 1 || site > SITES.length) return CODE.SITEERROR;
	const field = `siteStrength${site}` as SiteField;
	// The price follows from the strength the site has now. No price means that there is no
	// further step.
	const cost = Rules.getCostInfo(tactic.type, tactic[field], site);
	if (!cost) return CODE.MAXLEVEL;
	// The rules and `heldOf` are not handed the account, so they have to run inside `withPlayer`,
	// which is. Both answers are worked out before anything is spent.
	const { isBlocked, lacking } = withPlayer(account, () => ({
		isBlocked: Rules.getUpgradeLimite(tactic.type, site, tactic[field]).length > 0,
		lacking: cost.find(({ type, id, num = 0 }) => heldOf(type, id) < num),
	}));
	if (isBlocked) return CODE.ERROR;
	// Only the first cost that falls short decides the answer: too few coins give GOLDNOTENOUGH,
	// even if an item is lacking further on.
	if (lacking) return LACKING[lacking.type] ?? CODE.LESSITEM;
	spend(account, cost.map(({ type, id, num }) => `${type},${id},${num};`).join(""));
	// The increment stands before the field, so the reply carries the new strength: 3 becomes 4,
	// and 4 is sent.
	return { tacticalFormationLevel: ++tactic[field] };
});

handle(MSG_ID_TACTICAL_CHANGE, (account, { replaceTacticalFormationSeqId: id = "" }) => {
	const { roleinfo, roletactical } = account.role;
	const tactic = roletactical.find(({ Id }) => Id === id);
	if (!tactic) return CODE.TACTICALERROR;
	if (roleinfo.level < int(DataManager.getBaseFormationTacticalInfoById(tactic.type)?.limit)) return CODE.LEVELLIMIT;
	putInUse(account, id);
	return { currentTacticalFormationSeqId: id };
});

// ---- mastery

const gemsInlaid = (account: Account): number =>
	pointsTaken(account).reduce((sum, point) => sum + (gemOf(point)?.num ?? 0), 0);

/**
 * Rewards are taken strictly in turn, so one number tells all claims: 3 becomes "1=1,2=1,3=1".
 * With none claimed the joined text is empty and "-1" is sent instead.
 */
const claimsOf = ({ mastery }: Account): string =>
	Array.from({ length: mastery.claimed }, (_, at) => `${at + 1}=1`).join(",") || "-1";

handle(MSG_ID_TACTICAL_INFO, (account) => ({
	inTacticalInfos: account.mastery.levels.map((level, at) => ({ tacticalId: at + 1, level })),
	sumInlayStoneCount: gemsInlaid(account),
	tacticalRewardReceive: claimsOf(account),
}));

handle(MSG_ID_TACTICAL_REWARD, (account, { id = 0 }) => {
	const { mastery } = account;
	const reward = DataManager.getBaseTacticalRewardInfoById(id);
	// A reward that was already taken has a code of its own; the next line answers all other
	// refusals with ERROR.
	if (reward && id <= mastery.claimed) return CODE.TACTICAL_306;
	// Only the next reward in line can be had: after 2 claims just id 3 passes, however many gems
	// are inlaid.
	if (!reward || id !== mastery.claimed + 1 || gemsInlaid(account) < int(reward.conditions)) return CODE.ERROR;
	mastery.claimed = id;
	grant(account, reward.rewards);
	return { tacticalRewardReceive: claimsOf(account), result_code: OK };
});

handle(MSG_ID_TACTICAL_INLAY, (account, { tacticalId = 0 }) => {
	const { levels } = account.mastery;
	// An id of 0 or beyond the last type finds no level here. That is answered below, after the
	// check whether the feature is open.
	const taken = levels[tacticalId - 1];
	if (!isOpenTo(account, LEVELLIMIT_TYPE.EIGHTBATTLE)) return CODE.ERROR;
	if (taken === undefined) return CODE.TACTICALERROR;
	if (!account.role.roletactical.some(({ type }) => type === tacticalId)) return CODE.TACTICAL_302;
	const level = taken + 1;
	// The row describes the level to be reached, not the present one; where it is missing, the
	// tactic has its highest mastery.
	const point = DataManager.getBaseTacticalLevelInfoById(tacticalId, level);
	if (!point) return CODE.TACTICAL_307;
	if (withPlayer(account, () => Rules.sumLevel(tacticalId)) < int(point.needlevel)) return CODE.TACTICAL_304;
	// Currency and items go into one call, so a single result decides about both. The level is
	// written only after this has succeeded.
	if (!spend(account, `${point.needcurrency};${point.needitems}`)) return CODE.TACTICAL_305;
	levels[tacticalId - 1] = level;
	return {
		inTacticalInfo: { tacticalId, level },
		sumInlayStoneCount: gemsInlaid(account),
		tacticalRewardReceive: claimsOf(account),
		result_code: OK,
	};
});
