/*
 * Shows the ladder of all servers with the player's rank, rewards and coins, and starts fights
 * from it, one by one or in a series. Entering asks for the list, and `loadUI` draws the answer
 * from the record of `MSG_csa_list`. Both kinds of fight are handed `moved`, whose news makes the
 * screen ask again quietly. The coins don't wait for the list: they come from the player's own
 * record and are also redrawn through `followRecord`.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_kfjjc_kufujingjichang1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { announce, find, listen, Panel } from "#kit";
import { type ArenaRole, VIGOR_PER_FIGHT } from "#model/arena/ladder";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { MSG_CSA_fight, MSG_csa_auto_fight, MSG_csa_list } from "#msg/cross-arena";
import { beginFight } from "#ui/framework/begin-fight";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { AutoFightWindow } from "#ui/widgets/auto-fight-window";
import { LADDER_MOVED, Ladder } from "#ui/widgets/ladder";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { heardBy, serverTag } from "./csa-tips";

const HERO_SCALE = 0.62;

const moved = (): void => announce(LADDER_MOVED);

function challenge({ index }: ArenaRole): void {
	// The message carries the opponent in `clientInfo`, so the index has to be set before `send`.
	MSG_CSA_fight.clientInfo.index = index;
	// A function, since the rewards are to be read only when the answer is in. A missing list
	// gives an empty array, and a reward without a `type` adds nothing.
	const won = (): number[] => MSG_CSA_fight.serverInfo.rewardList?.flatMap(({ type }) => type ?? []) ?? [];
	MSG_CSA_fight.send(heardBy(MSG_CSA_fight, () => beginFight({ refresh: won() }), moved));
}

/** The ladder of all servers, and the ways to its shop and to the official posts. */
export class CrossServerArenaLayer extends PlaceScreen {
	private readonly ask = keepAsking(this, () => MSG_csa_list.send(heardBy(MSG_csa_list, () => this.loadUI())));
	private readonly ladder = new Ladder(find(this.ui, "slv_kfjjc1_liebiao", Panel), {
		challenge,
		series: ({ index }) => SceneManager.getTopLayer().showCSArenaAutoFight(index),
		remarkOf: ({ serverid }) => serverTag(serverid),
	});

	constructor() {
		super({
			layout: ui_tiaozhan_kfjjc_kufujingjichang1_json,
			title: STRID.KFJJC,
			topInfo: UI_TopInfoPanel.TYPE.CORSSSERVERARENA,
			helpId: HELP_ID.CROSSSERVERARENA,
		});
		const host = SceneManager.getTopLayer();
		this.onButton("btn_kfjjc1_peizhi", () => host.showFormationLayer());
		this.onButton("btn_kfjjc1_paihang", () => host.showCSARankInfo());
		this.onButton("btn_kfjjc1_shangdian", () => SceneManager.showLayer(LAYER_ID.CROSSSERVER_SHOP));
		this.onButton("btn_kfjjc1_guanwei", () => {
			// Looked up at each tap, because the player may have joined a camp since the screen
			// was built.
			const hasCamp = DataManager.roleBaseInfo.officerCamp > 0;
			SceneManager.showLayer(hasCamp ? LAYER_ID.CROSSSERVER_GUANWEI : LAYER_ID.CROSSSERVER_CHOOSECAMP);
		});
		this.write("lb_kfjjc1_shuliang1", VIGOR_PER_FIGHT);
		// `addChild` gives back the child, so the scale applies to the figure and not to its
		// panel.
		find(this.ui, "panel_stand", Panel).addChild(UI_Tools.getMainRoleAni()).scale = HERO_SCALE;
		listen(this, LADDER_MOVED, () => this.ask.quietly());
		followRecord(this, () => this.showCoins());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.showCoins();
		this.ask();
	}

	private loadUI(): void {
		const { rank, Reward, roleList } = MSG_csa_list.serverInfo;
		const rewards = getItemListByStr(Reward);
		// A place without a reward shows the substitute text; `??` lets an amount of 0 stand.
		for (const place of [1, 2]) this.write(`lb_kfjjc1_jiangli${place}`, rewards[place - 1]?.num ?? STRID.WWW2);
		this.write("lb_kfjjc1_shuliang3", rank);
		this.ladder.showAround(roleList, rank);
	}

	private showCoins(): void {
		this.write("lb_kfjjc1_shuliang2", DataManager.roleBaseInfo.aegis);
	}
}

/**
 * The series of fights on this ladder. The base class gets functions instead of values, so `gains`
 * reads the record as it stands when called. `moved` goes along with the request so that the
 * ladder's screen can learn of a change.
 */
export class CSArenaAutoFight extends AutoFightWindow {
	constructor() {
		super({
			send: (index, count, summed) => MSG_csa_auto_fight.send(index, count, heardBy(MSG_csa_auto_fight, summed, moved)),
			gains: () => MSG_csa_auto_fight.serverInfo,
			tooTired: STRID.JLBZQS,
		});
	}
}
