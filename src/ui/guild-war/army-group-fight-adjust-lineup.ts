/*
 * Draws the guild's array of places and the player's own team, and counts down to the battle.
 * `open` asks for everything at once, on entering and again whenever `WAR_TEAM_CHANGED` is
 * announced. Claiming a place and swapping two heroes send requests of their own, and each redraws
 * just its part from the reply. When the countdown has ended, `toBattle` fills the shared
 * `guildBattleArgs` and changes the screen.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { WarPlace } from "#cfg/messages.gen";
import { ui_juntuan_juntuanzhan_buzhen2_json, ui_juntuan_juntuanzhan_buzhen3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, listen, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { LINES, PLACES } from "#model/guild-war/kinds";
import { WAR_TEAM_CHANGED, warRecord } from "#model/guild-war/record";
import {
	MSG_ArmyGroup_Fight_Position_Info,
	MSG_ArmyGroup_Fight_Set_Position,
	MSG_Get_ArmyGroup_Fight_Exchange_Tank_Site,
} from "#msg/guild-war";
import { FullScreen } from "#ui/framework/full-screen";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { onGuildReply } from "#utils/guild-replies";
import { keepAsking } from "#utils/keep-asking";
import { TickingLabel } from "#utils/ticking-label";
import { ENTER_TYPE, guildBattleArgs } from "./args";
import { showMember } from "./faces";
import { WarTeam } from "./war-team";

/** Seconds after the sign-up's end, by when the server's clock has got there too. */
const GRACE = 1;

/**
 * The arguments are set before the layer is shown, so that the battle screen finds them in place
 * when it opens.
 */
function toBattle(): void {
	Object.assign(guildBattleArgs, { PAST_TIME: 0, TYPE: ENTER_TYPE.REGISTER });
	SceneManager.showLayer(LAYER_ID.ARMYGROUPFIGHT_BATTLE);
}

/** The members who stand at the same depth of the six lines. */
interface Rank {
	/**
	 * Counted from 0; the label on a free place shows it plus 1.
	 */
	positionY: number;
	members: readonly WarPlace[];
}

/**
 * The array is drawn crosswise: a row of the list is one depth, and the cells within it are the
 * lines. A tap therefore takes its line from the cell and its place from the row's `positionY`.
 */
class UI_LineUpPanel extends LayoutRow<Rank> {
	static readonly HEIGHT = 125;

	private readonly heads = Array.from({ length: LINES }, (_, line) =>
		ItemCell.inBox(find(this.ui, `img_jtjtzbz2_juese${line + 1}`, Widget), true),
	);

	constructor(private readonly claim: (line: number, place: number) => void) {
		super(ui_juntuan_juntuanzhan_buzhen2_json);
	}

	initData({ positionY, members }: Rank): void {
		this.heads.forEach((head, line) => {
			const member = members.find(({ positionX = 0 }) => positionX === line);
			// The handler is set on each draw because it closes over the `positionY` of the rank
			// being shown; one kept from an earlier rank would claim the wrong place.
			const place = this.onButton(`btn_place${line + 1}`, () => this.claim(line, positionY));
			// Only a free place can be tapped, so nobody can be pushed out of his place from here.
			place.touchEnabled = !member;
			place.ground = member?.uid === DataManager.uid ? "skin/tab-on" : "skin/plate";
			showMember(head, find(this.ui, `lb_jtjtzbz2_mingcheng${line + 1}`, Text), member);
			this.write(`lb_jtjtzbz2_pai${line + 1}`, positionY + 1).visible = !member;
		});
	}
}

/** Between sign-up and battle: the player takes a place in his guild's array, and arranges his own team. */
export class ArmyGroupFightAdjustLineup extends FullScreen {
	private readonly array = listIn<Rank>(
		find(this.ui, "slv_jtjtzbz1_duiwu", Widget),
		UI_LineUpPanel.HEIGHT,
		() => new UI_LineUpPanel((line, place) => this.claim(line, place)),
	);
	private readonly team = new WarTeam(this.ui, (site, other) => this.swap(site, other));
	private readonly time = new TickingLabel(find(this.ui, "lb_jtjtzbz1_shijian", Text), (time) =>
		makeStr(STRID.HKZ, time),
	);

	constructor() {
		super(ui_juntuan_juntuanzhan_buzhen3_json);
		const { rolename, quality } = DataManager.roleBaseInfo;
		const name = this.write("lb_jtjtzbz1_mingcheng", rolename);
		name.keepsToOneLine = true;
		name.color = UI_Tools.getColorWithQuality(quality, true);
		this.hideChatButton();
		this.onButton("btn_jtjtzbz3_fanhui", () => SceneManager.showLayer(LAYER_ID.ARMYGROUP));
		this.onButton("btn_jtjtzbz1_bangzhu", () => SceneManager.getTopLayer().showTopHelp(HELP_ID.DWBC));
		this.onButton("btn_jtjtzbz1_buzhen", () => SceneManager.getTopLayer().showArmyGroupFightRentTankLayer());
		// Confirming a new war team announces this, and the whole screen is then asked for again.
		listen(this, WAR_TEAM_CHANGED, () => this.open());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		this.open();
	}

	readonly open = keepAsking(this, () =>
		MSG_ArmyGroup_Fight_Position_Info.send(
			onGuildReply<"6937">(({ brotherList, tankList = [], battleFight = 0, signUpEndTime = 0, currentTime = 0 }) => {
				// Kept in the record because the window for picking the war team takes the figure
				// in its heading from there.
				warRecord().battleFight = battleFight;
				this.write("lb_jtjtzbz1_zhanli", UI_Tools.getNumString(battleFight));
				this.drawArray(brotherList);
				this.team.draw(tankList);
				// Both times come from the same reply, so the device's clock doesn't matter. With
				// an end at 1000 and a current time of 940 the label counts down 60000
				// milliseconds, and `toBattle` follows `GRACE` seconds later.
				this.time.countDown((signUpEndTime - currentTime) * 1000, () => this.scheduleOnce(toBattle, GRACE));
			}),
		),
	);

	// ---- draw

	private drawArray(places: readonly WarPlace[] = []): void {
		// Entries without a `uid` are left out, which makes their place appear free and open to a
		// claim.
		const rank = (positionY: number): Rank => ({
			positionY,
			members: places.filter((member) => member.uid && (member.positionY ?? 0) === positionY),
		});
		// A row is made for every depth, even one where nobody stands, as its free places must be
		// there to tap.
		this.array.redraw(Array.from({ length: PLACES }, (_, positionY) => rank(positionY)));
	}

	// ---- taps

	private claim(line: number, place: number): void {
		const onClaimed = onGuildReply<"6938">(({ isOk, infoList }) => {
			// The player may have left the screen before the answer came; then neither tip nor
			// drawing is wanted.
			if (!this.running) return;
			// A failed claim still goes on to the redraw, so the player sees the array as the
			// reply gives it.
			if (!isOk) UI_Tools.showTips(STRID.QCXXZ);
			this.drawArray(infoList);
		});
		MSG_ArmyGroup_Fight_Set_Position.send(line, place, onClaimed);
	}

	/** The head is back in its slot at once: without an answer it must not stay where it was dropped. */
	private swap(site: number, other: number): void {
		// Without an argument the team is drawn again as it stands; the new order comes only with
		// `siteList` in the reply.
		this.team.draw();
		const onSwapped = onGuildReply<"6939">(({ siteList }) => this.running && this.team.draw(siteList));
		MSG_Get_ArmyGroup_Fight_Exchange_Tank_Site.send(site, other, onSwapped);
	}
}
