/** The fights that only the older replay shows: those of a script, and a stage wave by wave. They change no account. */
import { entries, int } from "#cfg/table";
import { FULL_ANGER } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { cities, wavesOf } from "#model/tables/cities";
import { TankNames } from "#model/tank/names";
import { MSG_ID_BATTLE, MSG_ID_DUPLICATE_BATTLE } from "#msg/chapters";
import type { Account } from "../accounts";
import { fight, type Outcome } from "../fights/fight";
import { stronger, type Team, teamOf, teamOfRecruits, teamOfRow } from "../fights/teams";
import { handle, REFUSED } from "../handlers";

/**
 * A script lists its heroes as "kind,part,site;". The part says how they fight: nobody can skip a script, so its
 * champions win in a round or two, whoever they are.
 */
const PARTS: Partial<Record<number, { strength: number; life: number }>> = {
	849001: { strength: 1.6, life: 1 },
	849002: { strength: 1, life: 0.5 },
};
const LEVEL = 60;
/** One blow short of a skill. */
const ANGER = FULL_ANGER - 1;

/** Where a script names the player's own hero, his is meant, under his name. */
function teamOfScript(lineup: string, account: Account): Team {
	const lead = () => teamOf(account).fighters.find(({ name }) => name === account.role.roleinfo.rolename);
	const recruits = entries(lineup).map((entry) => {
		const [kind = 0, part = 0, site = 0] = entry.split(",").map(int);
		const own = TankNames.isLeadByTankId(kind) ? lead() : undefined;
		return { kind: own?.kind ?? kind, name: own?.name, level: LEVEL, site, part };
	});
	const fighters = teamOfRecruits("", recruits).fighters.flatMap((fighter) => {
		const { strength = 1, life = 1 } = PARTS[recruits.find(({ site }) => site === fighter.site)?.part ?? 0] ?? {};
		return stronger({ name: "", fighters: [{ ...fighter, anger: ANGER }] }, strength, life).fighters;
	});
	return { name: "", fighters };
}

handle(MSG_ID_BATTLE, (account, { enemyA, enemyB }) => {
	const script = DataManager.getBaseBattleScriptById
		.all()
		.find(({ helper, enemy }) => helper === enemyA && enemy === enemyB);
	if (!script) return REFUSED;
	const { report } = fight(teamOfScript(script.helper, account), teamOfScript(script.enemy, account), {
		seed: script.id,
	});
	return { battleOrderTower: report };
});

// Nothing is kept between the waves: the earlier ones are fought again, by the same seeds, for their wounds.
handle(MSG_ID_DUPLICATE_BATTLE, (account, { duplicateId = 0, wave = 1 }) => {
	const stage = cities.getBaseDuplicateById(duplicateId);
	const waves = wavesOf(stage);
	if (!stage || wave < 1 || wave > waves.length) return REFUSED;
	let team = teamOf(account);
	let last: Outcome | undefined;
	for (const [at, enemies] of waves.slice(0, wave).entries()) {
		if (last && !last.won) return REFUSED;
		last = fight(team, teamOfRow(stage.duplicateName, enemies), { seed: `${account.uid} ${duplicateId} ${at}` });
		const { hp } = last.red;
		team = { ...team, fighters: team.fighters.map((fighter, place) => ({ ...fighter, hp: hp[place] })) };
	}
	if (!last) return REFUSED;
	const { report, won } = last;
	return {
		battleOrderTower: report,
		result: report.result,
		isclear: Number(!won || wave === waves.length),
		typeList: [],
	};
});
