import { LAYER_ID } from "#cfg/layer-id";
import { ui_chushou_queren_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, RichText, rgb, Text } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { isBuilt } from "#ui/framework/screens";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { FLAG, recycleBinArgs } from "#ui/recycle/args";
import { SELL_CONFIRM, type SellConfirmKind } from "./args";

const PLAIN = rgb(48, 48, 48);
const HIGHLIGHTED = rgb(200, 84, 0);

interface Warning {
	/** Plain and highlighted in turns. */
	runs: readonly string[];
	goOn: string;
	/** The page of the recycle bin where such things bring more. */
	decompose?: number;
}

const { DQDMCM, DYF, JXCS, JXFJ, KYTG, XTHD, ZSPZYS } = STRID;
const FRAGMENTS: Warning = { runs: [STRID.NXZDSP, ZSPZYS, DYF], goOn: JXFJ };
const WARNINGS: Record<SellConfirmKind, Warning> = {
	[SELL_CONFIRM.TANK]: {
		runs: [STRID.WJ + KYTG, STRID.WJFJ, XTHD, STRID.YLZGHQB, DQDMCM],
		goOn: JXCS,
		decompose: FLAG.TANKBREAKDOWN,
	},
	[SELL_CONFIRM.EQUIP]: {
		runs: [STRID.SZ + KYTG, STRID.SZFJ, XTHD, STRID.WMHQBQ, DQDMCM],
		goOn: JXCS,
		decompose: FLAG.EQUIPMENTBREAKDOWN,
	},
	[SELL_CONFIRM.TREASURE]: { runs: [STRID.CSBWZH, ZSPZYS + STRID.HJYBW, DQDMCM], goOn: JXCS },
	[SELL_CONFIRM.WEAPON]: { runs: [STRID.JHUO, ZSPZYS, DQDMCM], goOn: JXCS },
	[SELL_CONFIRM.RUNE]: { runs: [STRID.NXZDFW, ZSPZYS, DYF], goOn: JXFJ },
	[SELL_CONFIRM.TANKCHIP]: FRAGMENTS,
	[SELL_CONFIRM.EQUIPCHIP]: FRAGMENTS,
	[SELL_CONFIRM.RUNECHIP]: FRAGMENTS,
};

/** Asks before something precious is sold. Whichever way the player answers, it closes. */
export class OnSellConfirm extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_chushou_queren_json));

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		this.onTap(() => this.close());
	}

	open(kind: SellConfirmKind, sell: () => void): void {
		const { runs, goOn, decompose } = WARNINGS[kind];
		find(this.ui, "rt_warning", RichText).elements = runs.map((run, i) =>
			UI_Tools.createRichTextStroke(run, i % 2 ? HIGHLIGHTED : PLAIN, 26),
		);
		find(this.ui, "lb_back", Text).text = decompose === undefined ? STRID.ZXX : STRID.QFJ;
		find(this.ui, "lb_go_on", Text).text = goOn;
		UI_Tools.onClick(find(this.ui, "btn_back", Button), () =>
			decompose === undefined ? this.close() : this.toRecycleBin(decompose),
		);
		UI_Tools.onClick(find(this.ui, "btn_go_on", Button), () => {
			sell();
			this.close();
		});
	}

	protected override onEnter(): void {
		UI_Tools.popOut(this.ui);
	}

	private toRecycleBin(page: number): void {
		recycleBinArgs.type = page;
		if (isBuilt(LAYER_ID.RECYCLEBIN)) SceneManager.getTopLayer().removeAllLayers();
		SceneManager.showLayer(LAYER_ID.RECYCLEBIN);
	}

	private close(): void {
		SceneManager.getTopLayer().removeOnSellConfirmLayer();
	}
}
