/** The two fights for a territory: against its garrison, and against another player. */
import type { ownOther, territoryInfo } from "#cfg/messages.gen";
import { ui_lingdi_tiaozhan_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import type { ConfigRow } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { Territories } from "#model/territory/territories";
import {
	MSG_earthFight_FightRob,
	MSG_earthFight_fightPlayer,
	MSG_earthFight_getEarthInfo,
	MSG_RESULT_EARTHFIGHT,
} from "#msg/territory";
import { NET } from "#net/net";
import { whole } from "#net/schema";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { onReply } from "#utils/replies";
import { TerritoryWindow } from "./territory-window";

const DROPS = 5;
/** The last place has two prizes that shine, the others one. */
const RICHEST_PLACE = 5;

/**
 * Handed to onReply for both kinds of fight, so the two messages share these refusal codes.
 */
const REFUSALS = {
	[MSG_RESULT_EARTHFIGHT.NO_FIGHTS_LEFT]: STRID.TZCSYD,
	[MSG_RESULT_EARTHFIGHT.TOO_EARLY]: STRID.TZLQWD,
};

/**
 * Holds what both windows share. The subclass picks the message, and its open() must go through
 * showTerritory, which sets the cityIdx that SendFight sends.
 */
class ChallengeWindow extends TerritoryWindow {
	private readonly drops = ItemRow.inBox(find(this.ui, "panel_drops", Panel), DROPS, { counts: false, centred: true });

	constructor(private readonly message: typeof MSG_earthFight_FightRob | typeof MSG_earthFight_fightPlayer) {
		super(ui_lingdi_tiaozhan_json);
		this.onButton("btn_fight", () => this.onFight());
		this.closeWhenCaughtUp();
	}

	protected showTerritory(
		{ cityindex = 0, territoryid }: territoryInfo,
		place?: number,
	): ConfigRow<"territory"> | null {
		// Set before the row is looked up, so the fight has its target even when no row is found
		// for the territory.
		this.cityIdx = cityindex;
		const row = this.showLand(territoryid);
		this.write("lb_own_power", UI_Tools.getNumString(DataManager.roleBaseInfo.fight));
		// The two bounds are stored with a semicolon: "500;900" is shown as "500~900". Without a
		// row the label is empty.
		this.write("lb_coins", row?.goldoften.replace(";", "~") ?? "");
		this.drops.show(getItemListByStr(row?.itemsfalling));
		const shining = place === RICHEST_PLACE ? 2 : 1;
		// For place 5 cells 0 and 1 shine, for places 1 to 4 or no place only cell 0. The others
		// are switched off explicitly, so a window shown again keeps no old shine.
		for (const [i, cell] of this.drops.cells.entries()) cell.setItemAnimation(i < shining);
		return row;
	}

	private onFight(): void {
		// HAVE_EARTH is written by the map screen whenever it draws its list. A player who already
		// holds a territory has to confirm before the fight is sent.
		if (!Territories.HAVE_EARTH) return this.SendFight();
		// Kept in a constant so that the hint is removed from the same layer that showed it.
		const host = SceneManager.getTopLayer();
		const confirmed = (): void => {
			host.removeSystemHintLayer();
			this.SendFight();
		};
		host.showSystemHintLayer(confirmed, null, STRID.ZLXDKH);
	}

	private SendFight(): void {
		const fought = onReply<"4103" | "4104">((reply) => {
			this.message.recv(reply);
			beginFight({ refresh: String(ROLE_FLAG.ALL) });
		}, REFUSALS);
		// Both messages take the city index and a callback, which is why one call serves either
		// fight.
		this.message.send(this.cityIdx, fought);
	}
}

/** A territory that its garrison holds. */
export class TopEarthFightZhanLing extends ChallengeWindow {
	constructor() {
		super(MSG_earthFight_FightRob);
		find(this.ui, "panel_garrison", Panel).visible = true;
		this.write("lb_fight", STRID.LDZL);
	}

	open(info: territoryInfo, place?: number): void {
		// showTerritory does the common drawing and hands back the row, from which the garrison's
		// strength is read; a missing row gives 0.
		this.write("lb_garrison", UI_Tools.getNumString(this.showTerritory(info, place)?.npcregrouped ?? 0));
	}
}

/** A territory that another player holds. */
export class TopEarthFightQiangDuo extends ChallengeWindow {
	constructor() {
		super(MSG_earthFight_fightPlayer);
		this.write("lb_fight", STRID.LDQD);
	}

	open(info: territoryInfo, place?: number): void {
		// Must precede the question below, which sends the cityIdx set here.
		this.showTerritory(info, place);
		NET.asQuestion(() => MSG_earthFight_getEarthInfo.send(this.cityIdx, this.OnMsg));
	}

	private readonly OnMsg = onReply<"4102">(({ ownother }) => {
		// The answer may come after the window has closed, or may name no other holder; in both
		// cases nothing is drawn. whole() turns the partial record into one with its fields
		// present, as initData requires.
		if (ownother && this.alive) this.initData(whole("ownOther", ownother));
	});

	private initData(other: Required<ownOther>): void {
		// Renames the fields of the message to those that showHolder shares with the player's own
		// territory.
		this.showHolder({
			head: DataManager.getIconSrcByUniformIdAndSex(other.otherfashionid, other.othersex) ?? "",
			name: other.othername,
			level: other.otherlevel,
			quality: other.otherquality,
			fight: other.otherfight,
			weakenrate: other.weakenrate,
			held: other.othertime,
		});
	}
}
