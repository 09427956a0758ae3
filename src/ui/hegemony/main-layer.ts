import { LAYER_ID } from "#cfg/layer-id";
import { CONTEST_STATE } from "#model/hegemony/kinds";
import { SceneManager } from "#ui/framework/scene-manager";
import { CrossServerHegemonyMatchMainLayer as Match } from "./match-main-layer";
import { askForContest, contest } from "./replies";
import { TourneyGround } from "./tourney-ground";

/** The way in: it asks how the contest stands, and leads on. A reply that finds the player gone leads nowhere. */
export class CrossServerHegemonyMainLayer extends TourneyGround {
	private readonly ask = askForContest(this, () => this.updateInfo());

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}

	private updateInfo(): void {
		const { state, issignup } = contest();
		if (state < CONTEST_STATE.HEATS || !issignup) return SceneManager.showLayer(LAYER_ID.CROSSSERVERHEGEMONY_APPLY);
		Match.pageId = Match.PAGELAYER_ID.FORMATION;
		SceneManager.showLayer(LAYER_ID.CROSSSERVERHEGEMONY_MATCH);
	}
}
