/** A player without a client, who tries everything that makes his army stronger and leaves the refusing to the server. */
import { readdirSync } from "node:fs";
import { LOAD_FLAG } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import type { Replies, Requests } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { cities } from "#model/tables/cities";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { TANKTYPE_ID } from "#model/tank/kinds";
import { CHESTS, TASK_STATE } from "#model/tasks/tasks";
import { STRENGTHEN } from "#msg/equipment";
import { DAILY_TASK } from "#msg/tasks";
import type { MsgId } from "#net/net";
import { type Account, accountOf, BEGINNER, type PlayerRecord, withPlayer } from "../server/accounts";
import { beginTutorial } from "../server/beginner";
import { clock, HOUR, MINUTE } from "../server/clock";
import { weighHeroes } from "../server/fights/fight";
import { type Team, teamOf } from "../server/fights/teams";
import "../server/game";
import { handlers } from "../server/handlers";
import { isOpenTo } from "../server/unlocks";
import { Purse } from "./road-purse";

type Hero = PlayerRecord["roletank"][number];
type Piece = PlayerRecord["roleequip"][number];

/** What he does in one feature. Each stands in a file of `scripts/road`, as `habit`, and is found there. */
export interface Habit {
	/** A visit begins. */
	arrive?(player: Wayfarer): void;
	/** Every few minutes, before he spends what he has on his army. */
	grow?(player: Wayfarer): void;
	/** A visit ends. */
	leave?(player: Wayfarer): void;
}

const ROAD = new URL("./road/", import.meta.url);
const HABITS = await Promise.all(
	readdirSync(ROAD).map(async (file): Promise<Habit> => (await import(new URL(file, ROAD).href)).habit),
);

/** After midnight, when his visits begin: in time for the evening meal. */
export const EVENING = 19 * HOUR;

const PLACES = ["Site1", "Site2", "Site3", "Site4", "Site5", "Site6"] as const;
const GEAR_TYPES = [1, 2, 3, 4];
/** After the first evening he looks after his army only every so many minutes. */
const GROWS_EVERY = 15;
/** From this level on he strengthens equipment five times at a tap. */
const HASTY = 25;
/** He dares a fight with this share of the recommended power, and with less before he leaves with nothing new. */
const DARING = 0.95;
const BOLD = 0.9;
const BOLD_TRIES = 3;
/** The longest that a boss fight tires the army. */
const REST = 3 * MINUTE;
const PURSE_OF_SILVER = 70039;

/** Rows of the table behind which a player finds nothing new. */
const HOLLOW: number[] = (
	[
		"LEVEL_MOP",
		"JINGYING_DUP",
		"BOSS_DUP",
		"TOWER_JINGYING",
		"LINGDIXUNLUO",
		"WEIJIAOLUANJUN",
		"WEIJIAOLUANJUN_PASS",
		"JUEXING_SHOP",
		"MINGRENTANG",
		"HEROROSTER",
		"KUAFUYANWU",
		"CHENGHAO",
		"LOTTERY",
		"INVADE",
		"PAYGUIDE",
	] as const
).map((name) => LEVELLIMIT_TYPE[name]);
/** The earliest first. */
export const UNLOCKS = DataManager.getBaseFunctionOpenById
	.all()
	.filter(({ id }) => !HOLLOW.includes(int(id)))
	.sort((one, other) => int(one.onLv) - int(other.onLv));

const kindOf = (hero: Hero) => DataManager.getBaseTankInfoById(hero.tankID);
const qualityOf = (hero: Hero | undefined): number => (hero ? int(kindOf(hero)?.TankQuality) : 0);
const gearOf = (piece: Piece) => DataManager.getBaseEquipInfoById(piece.equipId);
const mean = (list: number[]): number => Math.round(list.reduce((sum, value) => sum + value, 0) / (list.length || 1));

/** Something that a player is glad of. */
export interface News {
	kind: "boss" | "quest" | "feature" | "hero";
	what: string;
	evening: number;
	/** Played, in all. */
	minute: number;
}

export class Wayfarer {
	readonly news: News[] = [];
	/** One for each boss. */
	readonly victories: { evening: number; minute: number; level: number; power: number; army: Team }[] = [];
	readonly purse = new Purse();
	readonly account: Account;
	/** Played, in all. */
	private minutes = 0;
	private evening = 0;
	private readonly known = new Set<string>();

	constructor(private readonly uid = BEGINNER) {
		this.account = accountOf(uid);
		beginTutorial(this.role);
		weighHeroes(this.account);
		this.lookAround();
		this.news.length = 0;
	}

	get role(): PlayerRecord {
		return this.account.role;
	}
	get info(): PlayerRecord["roleinfo"] {
		return this.role.roleinfo;
	}
	get army(): Hero[] {
		return PLACES.flatMap((place) => this.heroAt(place) ?? []);
	}
	private heroAt(place: (typeof PLACES)[number]): Hero | undefined {
		return this.role.roletank.find(({ id }) => id === this.role.rolematrix[place]);
	}

	/** The reply; null for a refusal. */
	ask<Id extends MsgId>(id: Id, request: Partial<Requests[Id]> = {}): Replies[Id] | null {
		const answer = handlers.get(Number(id))?.({ ...request, uid: this.uid });
		if (typeof answer !== "object") return null;
		this.purse.count(this.role);
		return answer as Replies[Id];
	}
	insist<Id extends MsgId>(id: Id, request?: Partial<Requests[Id]>): void {
		while (this.ask(id, request));
	}

	/** What one of the client's rules says of him. */
	sees<T>(rule: () => T): T {
		return withPlayer(this.account, rule);
	}
	/** `feature`: a value of `LEVELLIMIT_TYPE`. */
	mayUse(feature: number): boolean {
		return isOpenTo(this.account, feature);
	}
	holds(itemId: number | string): number {
		return this.role.roleitem.find((stack) => stack.itemId === int(itemId))?.itemNum ?? 0;
	}

	/** Says whether that is new to him. */
	private note(kind: News["kind"], what: string): boolean {
		if (this.known.has(`${kind} ${what}`)) return false;
		this.known.add(`${kind} ${what}`);
		this.news.push({ kind, what, evening: this.evening, minute: this.minutes });
		return true;
	}

	/** Says whether a feature has opened. */
	private lookAround(): boolean {
		const open = UNLOCKS.filter(({ onLv }) => int(onLv) <= this.info.level);
		return open.filter(({ name }) => this.note("feature", name)).length > 0;
	}

	/** How he stands. */
	measure() {
		const worn = this.role.roleequip.filter(({ tankSeqId }) => tankSeqId);
		return {
			level: this.info.level,
			power: this.info.fight,
			breaks: mean(this.army.map(({ tankBreakthrough }) => tankBreakthrough)),
			awakened: mean(this.army.map(({ tankwakeLevel }) => tankwakeLevel)),
			"gear level": mean(worn.map(({ equipStrengthLevel }) => equipStrengthLevel)),
			cities: this.victories.length,
			chapters: (this.ask("4501")?.groupId ?? 1) - 1,
			points: this.ask("1901")?.jifen ?? 0,
			floor: this.role.roletower.towerId,
			coins: this.info.coin,
		};
	}

	/** The names of today's tasks that he has not done. */
	get undone(): string[] {
		const tasks = this.ask("1901")?.dailytask.filter(({ isreward }) => isreward !== TASK_STATE.CLAIMED) ?? [];
		return tasks.map(({ id = 0 }) => DataManager.getBaseTaskInfoById(id)?.name ?? "");
	}

	// ---- a visit

	/** Takes what has come together since he left. */
	arrive(): void {
		this.evening++;
		this.purse.begin();
		this.ask("4004");
		for (const habit of HABITS) habit.arrive?.(this);
		// The guide leads a new role straight to the first boss.
		if (this.victories.length > 0) this.grow();
	}

	play(minutes: number): void {
		const isFirst = this.evening === 1;
		for (let minute = 1; minute <= minutes; minute++) {
			if (this.challengeBoss()) this.grow();
			clock.advance(MINUTE);
			this.minutes++;
			this.ask("4005");
			if (isFirst || minute % GROWS_EVERY === 0) this.grow();
			// While all is new, he tries at once what has opened.
			if (this.lookAround() && isFirst) this.makeRounds();
		}
	}

	/** What makes the army wait comes last. */
	leave(): void {
		this.makeRounds();
		do {
			this.grow();
			clock.advance(REST);
		} while (this.challengeBoss());
		this.lookAround();
		for (let tried = 0; tried < BOLD_TRIES && !this.hasNews(); tried++) {
			clock.advance(REST);
			this.challengeBoss(BOLD);
		}
		clock.advance(REST);
		this.ask("4011");
		this.grow();
		this.lookAround();
	}

	/** Of this evening. */
	private hasNews(): boolean {
		return this.news.some(({ evening, kind }) => evening === this.evening && (kind === "boss" || kind === "feature"));
	}

	private makeRounds(): void {
		this.fightDungeons();
		for (const habit of HABITS) habit.leave?.(this);
	}

	// ---- tasks and gifts

	/** What a day's tasks ask him to spend ingots on; recruitment takes the rest. */
	private runErrands(): void {
		this.ask("4003");
		if (!this.account.deeds.today.mallBuy)
			this.ask("2033", { shoptype: ITEM_TYPE.ITEM, shopid: PURSE_OF_SILVER, shopnum: 1 });
		this.insist("1504", { itemid: PURSE_OF_SILVER, itemnum: 1 });
	}

	private claim(): void {
		const { serverreward = [], personreward = [] } = this.ask("2051") ?? {};
		for (const { type, id } of [...serverreward, ...personreward]) this.ask("2052", { type, id });
		for (const { id: taskid } of this.ask("1901")?.dailytask ?? []) this.ask("1902", { tasktype: DAILY_TASK, taskid });
		for (const taskid of CHESTS) this.ask("1903", { taskid });
		do {
			for (const { taskId = 0, currentValue = 0 } of this.ask("4501")?.missionList ?? []) {
				const quest = DataManager.getTaskPoolInfoById(taskId);
				if (quest && currentValue >= int(quest.target.split(",")[2])) this.note("quest", quest.name);
			}
		} while (this.ask("4502"));
	}

	// ---- fights

	/** Whether he takes on a foe of this power. */
	dares(power: number, daring = DARING): boolean {
		return this.info.fight >= daring * power;
	}

	private challengeBoss(daring = DARING): boolean {
		const { guajicity: cityid, level, fight: power } = this.info;
		const city = DataManager.getBaseCityInfoById(cityid);
		if (!city || this.known.has(`boss ${city.cityname}`) || !this.dares(int(city.tjzhanli), daring)) return false;
		const army = teamOf(this.account);
		if (!this.ask("4007", { cityid })?.reward) return false;
		this.note("boss", city.cityname);
		this.victories.push({ evening: this.evening, minute: this.minutes, level, power, army });
		this.ask("4008");
		return true;
	}

	private fightDungeons(): void {
		const hardestFirst = cities.getBaseDailyDuplicateById.all().reverse();
		for (const { ID, power } of hardestFirst) if (this.dares(int(power))) this.ask("1206", { duplicateId: int(ID) });
	}

	// ---- growth

	private grow(): void {
		for (const habit of HABITS) habit.grow?.(this);
		this.runErrands();
		this.recruit();
		this.claim();
		this.dress();
		for (const { id: tankSeqId } of this.army) {
			this.insist("2021", { tankSeqId });
			this.ask("2029", { tankSeqId });
		}
		this.spendCoins();
		for (const { id: equipSeqId } of this.role.roleequip.filter(({ tankSeqId }) => tankSeqId))
			this.ask("20030", { equipSeqId, uplevel: 1 });
		this.claim();
		weighHeroes(this.account);
	}

	private recruit(): void {
		for (const calltype of [MSG_YINYUAN_TYPE.SHENJIANG_ONE, MSG_YINYUAN_TYPE.ZHANJIANG_ONE])
			this.insist("1301", { calltype });
		if (this.role.rolevipinfo.Freezynum > 0) this.ask("1301", { calltype: MSG_YINYUAN_TYPE.ZHENYING_ONE });
		for (const { tankChipId } of [...this.role.roletankchip]) this.insist("2073", { tankchipid: tankChipId });
		for (const [i, place] of PLACES.entries()) {
			const better = this.role.roletank
				.filter((hero) => qualityOf(hero) > qualityOf(this.heroAt(place)))
				.filter((hero) => int(kindOf(hero)?.Tanktype) !== TANKTYPE_ID.EXPTANK)
				.sort((one, other) => qualityOf(other) - qualityOf(one));
			const joined = better.find(({ id: tankSeqId }) => this.ask("2025", { tankSeqId, site: i + 1 }));
			if (joined) this.note("hero", kindOf(joined)?.Tankname ?? "");
		}
	}

	private dress(): void {
		for (const { equipChipId } of [...this.role.roleequipchip]) this.insist("2072", { equipchipid: equipChipId });
		const quality = (piece: Piece | undefined): number => (piece ? int(gearOf(piece)?.EquipQuality) : 0);
		for (const { id: tankSeqId } of this.army)
			for (const type of GEAR_TYPES) {
				const pieces = this.role.roleequip.filter((piece) => int(gearOf(piece)?.EquipType) === type);
				const worn = pieces.find((piece) => piece.tankSeqId === tankSeqId);
				const [best] = pieces.filter((piece) => !piece.tankSeqId).sort((one, other) => quality(other) - quality(one));
				if (!best || quality(best) <= quality(worn)) continue;
				const how = worn ? { state: LOAD_FLAG.CHANGE, equipSeqId1: worn.id } : { state: LOAD_FLAG.EQUIP };
				this.ask("2001", { tankSeqId, equipSeqId: best.id, ...how });
			}
	}

	/** Whatever is furthest behind comes first, until the coins end. */
	private spendCoins(): void {
		const heroes = this.army.map((hero) => ({
			level: () => hero.tankLevel,
			raise: () => this.ask("2020", { tankSeqId: hero.id, upnum: 1 }),
		}));
		const time = this.info.level < HASTY ? STRENGTHEN.ONCE : STRENGTHEN.FIVE_TIMES;
		const gear = this.role.roleequip
			.filter(({ tankSeqId }) => tankSeqId)
			.map((piece) => ({
				level: () => piece.equipStrengthLevel,
				raise: () => this.ask("2002", { equipSeqId: piece.id, time }),
			}));
		const growing = [...heroes, ...gear];
		while (growing.length > 0) {
			growing.sort((one, other) => one.level() - other.level());
			if (!growing[0]?.raise()) growing.shift();
		}
	}
}
