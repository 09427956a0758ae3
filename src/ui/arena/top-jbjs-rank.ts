/*
 * Fills a ranking pop-up from one `ArenaRanks` message. The labels take the player's own rank and
 * two sets of rewards, and the list below turns each row into a `RankLine` through `lineOf`. The
 * window keeps no copy of the message itself.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { getIconPath, ui_tiaozhan_jbjs_paihang1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemsOf } from "#model/items";
import type { ArenaRankRow, ArenaRanks } from "#msg/arena";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { type RankLine, RankList } from "#ui/widgets/rank-list";

/**
 * A row without a `uid` takes its picture and quality from the hero table by `tankId`. If that
 * hero is unknown, the icon is empty and the quality 0.
 */
function headOf({ uid, tankId, fashionEquipId, sex, quality }: ArenaRankRow): NonNullable<RankLine["head"]> {
	if (uid) return { icon: DataManager.getIconSrcByUniformIdAndSex(fashionEquipId, sex) ?? "", quality };
	const hero = DataManager.getBaseTankInfoById(tankId);
	return { icon: hero ? getIconPath(hero.TankHeadportrait) : "", quality: int(hero?.TankQuality) || 0 };
}

function lineOf(row: ArenaRankRow): RankLine {
	const { uid, serverid, rank, rolename, level, prestige, cultruenum } = row;
	// Amounts of 0 are filtered out below: prestige 50 with `cultruenum` 0 leaves a single reward.
	const rewards = [
		{ type: ITEM_TYPE.PRESTIGE, id: 0, num: prestige },
		{ type: ITEM_TYPE.YUANBAO, id: 0, num: cultruenum },
	];
	const act = (): void => SceneManager.getTopLayer().showUserFormationLayer(uid, serverid);
	return {
		rank,
		name: rolename,
		detail: makeStr(STRID.NJ, level),
		head: headOf(row),
		rewards: getItemsOf(...rewards.filter(({ num }) => num > 0)),
		button: uid ? { caption: STRID.CKZHENRONG, act } : undefined,
		isOwn: uid === DataManager.uid,
	};
}

/** The arena's best, with what the player's own rank earns and what the next bracket would. */
export class TopJBJSRank extends PopUpWindow {
	/**
	 * Field initialisers run after `super()` returns, so `this.ui` must be set by then.
	 */
	private readonly ranks = new RankList(find(this.ui, "slv_tzjbjsph1_liebiao", Panel), lineOf);

	constructor() {
		super(ui_tiaozhan_jbjs_paihang1_json, ["btn_tzjbjsph1_guanbi", "btn_tzjbjsph1_guanbi2"]);
	}

	open(info: ArenaRanks): void {
		// The flag decides, not the value: with flag 1 a value of 0 is still written as 0, and
		// with another flag the placeholder text stands there.
		const tell = (name: string, isThere: number, value: number): void => {
			this.write(`lb_tzjbjsph1_${name}`, isThere === 1 ? value : STRID.WWW2);
		};
		this.write("lb_tzjbjsph1_paiming1", info.roleRank);
		tell("shengwang1", info.isHaveRankReward, info.prestige);
		tell("jinbi1", info.isHaveRankReward, info.cultrueNum);
		tell("paiming2", info.isHaveArmRank, info.rankArm);
		tell("shengwang2", info.isHaveArmRank, info.prestigeArm);
		tell("jinbi2", info.isHaveArmRank, info.cultrueNumArm);
		// Turns the order of the message round, so its last entry comes first. `toReversed`
		// copies, which leaves `roleList` itself as it was.
		this.ranks.show(info.roleList.toReversed());
	}
}
