/*
 * Shows one camp of a raid chapter: its remaining life, the attempts left and what a fight yields.
 * `open` keeps the camp's type and full life in fields, because the fight request and later
 * redraws of the gauge need them, so it must run before the button is of use. A tap sends the
 * request; an accepted one leads into the battle, while the reply that the camp has fallen
 * disables the button and empties the gauge.
 */
import { CAMP_NAME, CAMP_TYPE_ICON } from "#cfg/hero-kinds";
import { ui_juntuan_yanlianying_tiaozhan_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { find, Picture, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { type CampEntry, raidRecord } from "#model/guild-raid/record";
import { MSG_RESULT_RAID as CODE, campOf, nextClose, percentOf } from "#model/guild-raid/rules";
import { getItemListByStr } from "#model/items";
import { serverNow } from "#model/session";
import { MSG_ArmyGroup_RaidBattle } from "#msg/guild-raid";
import { NET } from "#net/net";
import { beginFight } from "#ui/framework/begin-fight";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onGuildReply } from "#utils/guild-replies";
import { orElse } from "#utils/replies";
import { offerAttempt } from "./attempts";
import { campPicture, showGauge } from "./faces";
import { askForRaid } from "./questions";

/**
 * `CAMP_FALLEN` has a text here and is also handled in the last callback of `onFought`, since it
 * changes the window as well.
 */
const REFUSALS = {
	[CODE.CAMP_FALLEN]: STRID.DRYBJS,
	[CODE.CLOSED]: STRID.MRSDED,
	[CODE.NO_ATTEMPTS]: STRID.TZCSBZ,
};

/**
 * Reads the first item of the string only. An empty list counts as 0, so the sums in `open` stay
 * numbers.
 */
const countIn = (reward: string): number => getItemListByStr(reward)[0]?.num ?? 0;

/** A camp that still stands: what is left of it, what a fight earns, and the button that begins one. */
export class TopArmyGroupFight extends PopUpWindow {
	private readonly gain = ItemCell.inBox(find(this.ui, "img_jtylytz_jiangli1", Widget));
	private readonly fight = this.onButton("btn_jtylytz_tiaozhan", () => this.onFight());
	private duplicateType = 0;
	private wholeLife = 0;
	/**
	 * Fixed once when the window is built, so that the check made every second compares with a
	 * moment that stands still.
	 */
	private readonly closesAt = nextClose(serverNow());

	constructor() {
		super(ui_juntuan_yanlianying_tiaozhan_json, ["btn_jtylytz_guanbi"]);
		this.onButton("btn_jtylytz_buzhen", () => SceneManager.getTopLayer().showFormationLayer());
		find(this.ui, "lb_jtylytz_mingcheng", Text).keepsToOneLine = true;
		this.closeWhenCaughtUp();
		followRecord(this, () => this.showAttempts());
		this.schedule(() => serverNow() >= this.closesAt && this.remove(), 1);
	}

	open({ duplicateType, tempCurHp, tempAllHp }: CampEntry): void {
		const { guid } = DataManager.roleBaseInfo;
		const camp = campOf(duplicateType);
		// The `||` is deliberate: a chapter id of 0 in the record also falls back to the one in
		// the player's guild data, and without a guild the lookup gets 0.
		const chapter = DataManager.getBaseGuidDuplicateById(raidRecord().chapterId || (guid?.chapterId ?? 0));
		this.duplicateType = duplicateType;
		this.wholeLife = tempAllHp;
		this.showAttempts();
		this.showLife(tempCurHp);
		// Attempts and life are already drawn by now, so an unknown camp or chapter costs only the
		// picture, the texts and the rewards.
		if (!camp || !chapter) return;
		find(this.ui, "img_camp", Picture).file = campPicture(camp);
		find(this.ui, "img_fbtztc_tanke", Picture).file = CAMP_TYPE_ICON[camp];
		this.write("lb_jtylytz_mingcheng", chapter[`n${camp}`]);
		this.write("lb_jtylytz_shuoming", makeStr(STRID.SZZYWJ, STRID[CAMP_NAME[camp] || "WG"]));

		// The second amount comes on top of the first: with 100 and 50 the label reads "100–150".
		const least = countIn(chapter.cbtion);
		this.write("lb_jtylytz_jianglishuliang1", `${least}–${least + countIn(chapter.etbtion)}`);
		this.write("lb_jtylytz_gongxian", countIn(chapter.killcbtion));
		this.write("lb_jtylytz_jinglishu", `${chapter.exp} ${STRID.JY}`);
		const [item] = getItemListByStr(chapter.cbtion);
		if (!item) return;
		// The name is blanked in a copy, as it has a label of its own below, which still reads it
		// from `item`.
		this.gain.showItem({ ...item, name: "" }).setNumber(null);
		this.write("lb_jtylytz_jiangliming1", item.name).color = UI_Tools.getColorWithQualityBlack(item.quality);
	}

	private showAttempts(): void {
		this.write("lb_jtylytz_tiaozhancishu", DataManager.roleBaseInfo.guiddare);
	}

	private showLife(left: number): void {
		const { ui, wholeLife } = this;
		showGauge(ui, "jtylytz_shengmingzhi", percentOf(left, wholeLife), `${left}/${wholeLife}`);
	}

	private onFight(): void {
		// Without attempts nothing is sent; the player is offered one instead.
		if (DataManager.roleBaseInfo.guiddare <= 0) return offerAttempt();
		// `send` gets only callbacks here, so the camp travels in `clientInfo` and must be set
		// first.
		MSG_ArmyGroup_RaidBattle.clientInfo.duplicateType = this.duplicateType;
		MSG_ArmyGroup_RaidBattle.send(...orElse(this.onFought, UI_Tools.holdButton(this.fight)));
	}
	private readonly onFought = onGuildReply<"6922">(
		(reply) => {
			MSG_ArmyGroup_RaidBattle.recv(reply);
			beginFight({ refresh: `${ROLE_FLAG.ARMYGROUP},${ROLE_FLAG.ROLE}` });
			NET.quietly(askForRaid);
		},
		REFUSALS,
		(code) => code === CODE.CAMP_FALLEN && this.onFallen(),
	);

	/** Others were faster, and the map doesn't know it yet. */
	private onFallen(): void {
		// The raid is asked for even if this window has closed meanwhile; only the widget changes
		// below need it to be running.
		NET.quietly(askForRaid);
		if (!this.running) return;
		UI_Tools.setBtnEnabled(this.fight, false);
		this.showLife(0);
	}
}
