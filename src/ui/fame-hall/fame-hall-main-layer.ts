import { LAYER_ID } from "#cfg/layer-id";
import { ui_mingrentang1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel, pt } from "#kit";
import type { RankedPlayer } from "#msg/fame-hall";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lightTab } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { FameHallItemLayout } from "./figure-card";
import { askRanking, RANKLISTTYPE, type RankListType } from "./rankings";

/** Of the figures, by their rank. */
const SCALES = [0.95, 0.75, 0.75, 0.68, 0.68, 0.68];
/** So much of the painting has to be in sight, from its lower edge up, for all six to stand below the title. */
const LEAST_HEIGHT = 860;

const TABS = [
	[RANKLISTTYPE.FIGHTING, "btn_mingrent1_zhanlibang"],
	[RANKLISTTYPE.LEVEL, "btn_mingrent1_dengjibang"],
] as const;

/** The hall in which the six best of the server stand. Each ranking is asked for once a visit. */
export class FameHallMainLayer extends PlaceScreen {
	private readonly cards = SCALES.map((scale, i) =>
		find(this.ui, `img_mingrent2_1_renwu${i + 1}`, Panel).addChild(new FameHallItemLayout(i + 1, scale)),
	);
	private readonly fetched = new Map<RankListType, readonly RankedPlayer[]>();
	private tomenu: RankListType = RANKLISTTYPE.FIGHTING;
	private readonly ask = keepAsking(this, () =>
		askRanking(this.tomenu, (players, type) => {
			this.fetched.set(type, players);
			this.draw();
		}),
	);

	constructor() {
		super({ layout: ui_mingrentang1_json, title: STRID.MRTANG });
		this.fitHall();
		find(this.ui, "panel_fires", Panel).addChild(UI_Tools.createNewUIAnimation("mingrentang")).play(0);
		for (const [type, button] of TABS) this.onButton(button, () => type !== this.tomenu && this.showTab(type));
		this.onButton("btn_mingrent1_paihangbang", () => SceneManager.showLayer(LAYER_ID.FAMEHALL_RANK));
	}

	/** Short phones see the hall from further away; on the tallest it hangs from the top. */
	private fitHall(): void {
		const { width, height } = find(this.ui, "panel_scene", Panel);
		const hall = find(this.ui, "panel_hall", Panel);
		hall.scale = Math.min(1, height / LEAST_HEIGHT);
		hall.position = pt(width / 2, Math.max(0, height - hall.height));
	}

	protected override onEnter(): void {
		super.onEnter();
		this.showTab(RANKLISTTYPE.FIGHTING);
	}

	private showTab(type: RankListType): void {
		this.tomenu = type;
		for (const [one, button] of TABS) lightTab(this.button(button), one === type);
		this.draw();
		if (!this.fetched.has(type)) this.ask();
	}

	private draw(): void {
		const players = this.fetched.get(this.tomenu);
		this.cards.forEach((card, i) => {
			card.setInfo(players?.[i], this.tomenu);
		});
	}
}
