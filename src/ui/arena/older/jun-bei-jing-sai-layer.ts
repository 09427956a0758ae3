/*
 * Builds a stair from each list of opponents and scrolls it to the player's own place. The base
 * screen fetches the list and calls `showOpponents`, which clears the stair, lays the pictures,
 * puts one panel on each step and then sets the offset. A panel starts a single fight by its
 * figure, or a run of five by its button.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { DIR_BIGIMAGE, ui_tiaozhan_jbjs_junbeijingsai1_jiu_json, ui_tiaozhan_jbjs_junbeijingsai3_json } from "#cfg/res";
import { Button, find, Node, Panel, Picture, pt, ScrollView, size } from "#kit";
import { type ArenaRole, TOP_TEN, VIGOR_PER_FIGHT } from "#model/arena/ladder";
import { seriesGate } from "#model/arena/series";
import { DataManager } from "#model/data-manager";
import { getImageInfoById } from "#model/tables/hero-image";
import type { ArenaList } from "#msg/arena";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { mayChallenge } from "#ui/widgets/ladder";
import { offerVigorPills } from "#ui/widgets/vigor-pills";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";
import { ArenaScreen } from "../arena-screen";
import { challenge, onFightReply } from "../fights";

const STEP = 185;
/**
 * One picture of the stair spans two steps, 370 in height.
 */
const FLIGHT = 2 * STEP;
/** Above the best one: room for his figure below the screen's name. */
const HEADROOM = 200;
const RIGHT = 320;
const FIGHTS = 5;

/**
 * Vigor has to cover only one fight here. If a later one is refused, its reply pushes null and the
 * run ends there.
 */
function fightFive({ index }: ArenaRole): void {
	const { isOpen, desc } = seriesGate();
	if (!isOpen) UI_Tools.showTips(desc);
	else if (DataManager.roleBaseInfo.vigor < VIGOR_PER_FIGHT) offerVigorPills();
	else SceneManager.getTopLayer().showFightFiveLayer(index, FIGHTS, { OnMsg: onFightReply });
}

/** One opponent on his step. */
class UI_JingSaiPanel extends Node {
	constructor(role: ArenaRole, ownRank: number, guide: string) {
		super();
		const ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jbjs_junbeijingsai3_json));
		this.name = `rank ${role.rank}`;
		const other = role.rank <= TOP_TEN ? "skin/tag-gold" : "skin/tag-blue";
		// Red for the player himself comes before gold or blue, even when he is among the top ten.
		find(ui, "panel_plate", Panel).ground = role.isOwn ? "skin/tag-red" : other;
		Parts.write(ui, "lb_rank", role.rank);
		Parts.write(ui, "lb_name", role.rolename);
		Parts.write(ui, "lb_fight", UI_Tools.getNumString(role.fighting));
		// Only for opponents placed below the player: at rank 12, rank 15 has the button and rank
		// 9 has not.
		Parts.onButton(ui, "btn_five", () => fightFive(role)).visible = role.rank > ownRank && seriesGate().isShow;

		const target = find(ui, "btn_figure", Button);
		const figure = target.addChild(new RoleAni(getImageInfoById(role.tankid)?.armature));
		figure.scale = 0.75;
		figure.x = target.width / 2;
		figure.playStandAni();
		// `challenge` is reached only if `mayChallenge` agrees; a refused tap sends nothing.
		UI_Tools.onGuidedClick(target, guide, () => mayChallenge(role, ownRank) && challenge(role));
	}
}

/** The arena as it once was: the opponents stand on a stair. Nothing leads here. */
export class JunBeiJingSaiLayer extends ArenaScreen {
	private readonly stair = find(this.ui, "slv_louti", ScrollView);

	constructor() {
		super(ui_tiaozhan_jbjs_junbeijingsai1_jiu_json);
	}

	protected showOpponents({ roleList, rank }: ArenaList): void {
		const { stair } = this;
		// Every reply rebuilds the whole stair, so the old steps must go first or they would pile
		// up.
		stair.removeChildren();
		stair.innerSize = size(stair.width, STEP * roleList.length + HEADROOM);
		// Two pictures more than the steps fill, so that the stair runs on past both ends: ten
		// opponents give 5 + 2 = 7.
		for (let flight = 0; flight < Math.floor((roleList.length + 1) / 2) + 2; flight++) {
			// With ten opponents the pictures have order -10 and the panels 0 to -9, so the stair
			// stays behind them all.
			const steps = stair.addChild(new Picture(`${DIR_BIGIMAGE}jingjichang_louti.webp`), -roleList.length);
			steps.scale = 2;
			steps.anchor = pt(0, 0);
			// The first picture begins below the lowest step, at -370 + 30 = -340.
			steps.position = pt(0, (flight - 1) * FLIGHT + 30);
		}
		// The first entry ranked no worse than the player: 14, 13, 12, 10 with an own rank of 12
		// gives index 2. If there is none, -1 becomes 0, the lowest step.
		const nearest = Math.max(
			0,
			roleList.findIndex((role) => role.rank <= rank),
		);
		for (const [at, role] of roleList.entries()) {
			const guide = at === nearest ? GUIDE_BTN_NAME.AERNA_LAST_PLAYER : "";
			// Steps alternate between left and right: index 3 stands at 320, 555. The falling
			// order keeps a lower opponent in front of the one above him.
			stair.addChild(new UI_JingSaiPanel(role, rank, guide), -at).position = pt((at % 2) * RIGHT, at * STEP);
		}
		// Aims the middle of the view at three quarters of the nearest step. With a view of 800
		// and index 4, that is 400 - 4.75 * 185 = -478.75 before `within` is applied.
		stair.offset = stair.within(pt(0, stair.height / 2 - (nearest + 0.75) * STEP));
	}
}
