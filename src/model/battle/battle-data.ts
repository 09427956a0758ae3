/** A battle report as the replays read it. */
import type { BattleHeroEntry, BattleTeamEntry, kxBattleOrder } from "#cfg/messages.gen";
import type { ConfigRow } from "#cfg/table";
import { session } from "#model/session";
import { TeamType } from "./kinds";
import { BatttleOrder } from "./order";

/** A hero as the fight begins. */
export class BattleRoleData {
	/** The hero kind. */
	roleId = 0;
	/**
	 * Upper bound for heals when `lifeAtEnd` adds up the orders.
	 */
	maxHp = 0;
	hp = 0;
	roleName = "";
	roleQuality = 0;
	site = 0;
	initAnger = 0;
	roleBreakLevel = 0;

	/**
	 * Overwrites all fields; a value that the entry lacks becomes 0 or an empty string.
	 */
	read(entry: BattleHeroEntry): this {
		this.roleId = entry.TankId ?? 0;
		this.maxHp = entry.PartnerMaxHp ?? 0;
		this.hp = entry.Hp ?? 0;
		this.roleName = entry.PatterName ?? "";
		this.roleQuality = entry.PartnerQuality ?? 0;
		this.site = entry.site ?? 0;
		this.initAnger = entry.initAnger ?? 0;
		this.roleBreakLevel = entry.tankBreak ?? 0;
		return this;
	}

	getBaseInfo(): ConfigRow<"TankInfo"> | null {
		return session.getBaseTankInfoById(this.roleId);
	}
}

export class BattleTeam {
	teamType = 0;
	teamName = "";
	battleRole: BattleRoleData[] = [];

	get battlePlayerNum(): number {
		return this.battleRole.length;
	}

	read({ teamType = 0, teamName = "", tankInfo = [] }: BattleTeamEntry): this {
		this.teamType = teamType;
		this.teamName = teamName;
		this.battleRole = tankInfo.map((entry) => new BattleRoleData().read(entry));
		return this;
	}

	/**
	 * Of two heroes at one site, the first in the report is found.
	 */
	getBattleRoleBySite(site: number): BattleRoleData | null {
		return this.battleRole.find((role) => role.site === site) ?? null;
	}
}

export class BattleData {
	static readonly TeamType = TeamType;

	/** A value of `BATTLE_RESULT`; 0 before the first report. */
	result = 0;
	/**
	 * Entries in the report's list, not sides in `team`: two red entries give 2 here but one team.
	 */
	teamNum = 0;
	/** By `TeamType`. */
	team: Partial<Record<number, BattleTeam>> = {};
	batttleOrder: BatttleOrder[] = [];

	get batttleOrderNum(): number {
		return this.batttleOrder.length;
	}

	/** Nothing of an earlier report stays. */
	read({ result = 0, teamList = [], battleOrderStr = [] }: Partial<kxBattleOrder> = {}): this {
		// `keepFight` may pass undefined; the defaults then leave result 0, no teams and no
		// orders.
		this.result = result;
		this.teamNum = teamList.length;
		this.team = {};
		// A later entry for the same side replaces the earlier one. An entry without a `teamType`
		// lands under 0, which is neither RED nor BLUE.
		for (const entry of teamList) this.team[entry.teamType ?? 0] = new BattleTeam().read(entry);
		// Keeps the report's sequence, which `lifeAtEnd` replays from first to last.
		this.batttleOrder = battleOrderStr.map((text) => new BatttleOrder().read(text));
		return this;
	}

	/**
	 * Null when the side is absent as well as when nobody stands at the site.
	 */
	getBattleRoleFromSite(teamType: number, site: number): BattleRoleData | null {
		return this.team[teamType]?.getBattleRoleBySite(site) ?? null;
	}
}
