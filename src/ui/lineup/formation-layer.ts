/*
 * Lets the player rearrange the formation and leads to the tactics screen. A move is sent and
 * drawn at once, without waiting for the reply; if it fails, the places are drawn again from the
 * record. The record thus stays the source of truth, and each change of it redraws the window too.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { listen } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { formationByPlace, formationPlace } from "#model/lineup/order";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_adjust_formation } from "#msg/lineup";
import { MSG_STATE_OK } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { FormationWindow } from "#ui/widgets/formation-window";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { LINEUP_CHANGED } from "./args";
import { type LineupCallback, type LineupChange, OnMsg } from "./replies";

/** The battle positions of the player's own lineup. */
export class FormationLayer extends FormationWindow {
	protected readonly placeAt = formationPlace;

	constructor() {
		super();
		const tactics = this.onButton("btn_tckbz_qianghua", () => this.onFormationStrengthen());
		tactics.visible = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TACTICAL).isShow;
		UI_Tools.showRedDotAction(tactics, TankManager.isTacticalShowRedDot());
		listen(this, LINEUP_CHANGED, (change) => Gains.float([], (change as LineupChange).fight));
		followRecord(this, () => this.draw(formationByPlace()));
		this.draw(formationByPlace());
	}

	protected move(from: number, to: number): void {
		// A place without a hero, or an index outside the array, becomes null. Dragging from such
		// a place does nothing.
		const [hero = null, other = null] = [this.heroes[from], this.heroes[to]];
		if (!hero) return;
		MSG_adjust_formation.send(hero.id, to, MSG_adjust_formation.FLAG.ADJUST, this.OnMsg, this.restore);
		// Swaps in a copy: with A at 0 and B at 3, `move(0, 3)` draws B at 0 and A at 3. If 3 is
		// empty, its null goes to 0. The record is not touched here.
		this.draw(this.heroes.with(from, other).with(to, hero));
	}

	private onFormationStrengthen(): void {
		const { isOpen, desc } = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TACTICAL);
		if (!isOpen) return UI_Tools.showTips(desc);
		// Tactics need a full formation: one empty place is enough for a tip instead of the
		// screen.
		if (formationByPlace().includes(null)) return UI_Tools.showTips(STRID.LMWJQB);
		SceneManager.showLayer(LAYER_ID.FORMATIONSTRENGTHEN);
		// The pop-ups close only if the screen has really come up; otherwise the player keeps this
		// window.
		if (SceneManager.getCurLayerId() === LAYER_ID.FORMATIONSTRENGTHEN) SceneManager.getTopLayer().removeAllLayers();
	}

	// ---- replies

	private readonly OnMsg: LineupCallback = (reply, stateCode, msgId) => {
		// The early drawing is undone first, then the shared handler gets the reply, whether good
		// or bad.
		if (stateCode !== MSG_STATE_OK) this.restore();
		OnMsg(reply, stateCode, msgId);
	};
	private readonly restore = (): void => {
		// A reply can arrive after the window was closed, when there is nothing left to draw on.
		if (this.alive) this.draw(formationByPlace());
	};
}
