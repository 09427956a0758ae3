/** What happens to a player who comes to a place of the eight-formation board. */
import type { eightBattle } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { EVENT_TYPE, type Place } from "#model/eight-battle/board";
import { bonusOf } from "#model/eight-battle/eight-battle-manager";
import type { Account } from "../accounts";
import { draw, luck, weighted } from "../chance";
import { fight } from "../fights/fight";
import { matchedTo, rivalTeam, stronger, teamOf, withBonus, withWorth } from "../fights/teams";
import { type Good, goodsOf, grant, rewardString } from "../goods";
import { usualFight } from "../people";

type Happening = (account: Account, place: Place) => Omit<eightBattle, "grid">;

const HIGHEST_MULTIPLE = 8;
const ROUNDS = 5;
/** Of a fight's reward, so much is given for turning up; the rest grows with the life taken. */
const SURE_SHARE = 0.25;

/** Pays with the multiplier, and uses that up. A plain reward names none, so that no badge says "×1". */
function pay(account: Account, goods: readonly Good[]): { reward: string; beforemultiple?: number } {
	const { multiple } = account.eightBattle;
	const reward = rewardString(goods, multiple);
	account.eightBattle.multiple = 1;
	grant(account, reward);
	return multiple > 1 ? { reward, beforemultiple: multiple } : { reward };
}

const training: Happening = ({ eightBattle: board }) => {
	const buff = weighted(DataManager.getBaseEightBattleBuffById.all(), ({ buffpro }) => int(buffpro));
	if (!buff) return {};
	board.battlebuff += `${board.battlebuff && ","}${buff.buffid}`;
	return { buffid: int(buff.buffid) };
};

const bank: Happening = ({ eightBattle: board }) => {
	board.multiple = Math.min(board.multiple * 2, HIGHEST_MULTIPLE);
	return {};
};

const treasure: Happening = (account, place) => {
	const { reward, ...multiplied } = pay(account, draw(goodsOf(place.reward), 1, luck.roll));
	return { eventreward: reward, ...multiplied };
};

/** The enemies are as strong as players of that level usually are, with so many times their life. */
const battle =
	(life: number): Happening =>
	(account, place) => {
		const { level } = account.role.roleinfo;
		const own = teamOf(account);
		const enemies = stronger(withWorth(matchedTo(own, rivalTeam(place.name, level)), usualFight(level)), 1, life);
		const team = withBonus(own, bonusOf(account.eightBattle.battlebuff));
		const { report, blue } = fight(team, { ...enemies, isPlayer: false }, { rounds: ROUNDS });
		const left = blue.hp.reduce((sum, hp) => sum + hp, 0);
		const total = left + blue.damage;
		const share = SURE_SHARE + ((1 - SURE_SHARE) * blue.damage) / total;
		const earned = goodsOf(place.reward).map((good) => ({ ...good, count: Math.ceil(good.count * share) }));
		const { reward, ...multiplied } = pay(account, earned);
		return { battleOrderTower: report, battlereward: reward, lefthp: `${left}`, totalhp: `${total}`, ...multiplied };
	};

const HAPPENINGS: Partial<Record<number, Happening>> = {
	[EVENT_TYPE.BUFF]: training,
	[EVENT_TYPE.MOREREWARDS]: bank,
	[EVENT_TYPE.TREASURE1]: treasure,
	[EVENT_TYPE.TREASURE2]: treasure,
	[EVENT_TYPE.TREASURE3]: treasure,
	[EVENT_TYPE.MONSTERS]: battle(3),
	[EVENT_TYPE.BOSS]: battle(8),
};

export const arrive = (account: Account, place: Place): eightBattle => ({
	grid: int(place.grid),
	...HAPPENINGS[int(place.eventype)]?.(account, place),
});
