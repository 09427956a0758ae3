import { ui_chushou_queren_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, RichText, rgb } from "#kit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { FLAG, toRecycleBin } from "#ui/recycle/args";
import { SELL_CONFIRM, type SellConfirmKind } from "./args";

const PLAIN = rgb(48, 48, 48);
const HIGHLIGHTED = rgb(200, 84, 0);

interface Warning {
	/** Plain and highlighted in turns. */
	runs: readonly string[];
	goOn: string;
	/** The page of the recycle bin where such things bring more, and what the button there is called. */
	better?: readonly [page: number, button: string];
}

const { DQDMCM, HSZCS, JXCS, JXFJ, KYTG, XTHD, ZSPZYS } = STRID;
const PRECIOUS = `${ZSPZYS}.`;
const FRAGMENTS: Warning = { runs: [STRID.NXZDSP, PRECIOUS, DQDMCM], goOn: JXFJ };
const WARNINGS: Record<SellConfirmKind, Warning> = {
	[SELL_CONFIRM.TANK]: {
		runs: [STRID.WJ + KYTG, STRID.WJFJ, XTHD, STRID.YLZGHQB, DQDMCM],
		goOn: JXCS,
		better: [FLAG.TANKBREAKDOWN, STRID.QFJ],
	},
	[SELL_CONFIRM.EQUIP]: {
		runs: [STRID.SZ + KYTG, STRID.SZFJ, XTHD, STRID.WMHQBQ, DQDMCM],
		goOn: JXCS,
		better: [FLAG.EQUIPMENTBREAKDOWN, STRID.QFJ],
	},
	[SELL_CONFIRM.TREASURE]: { runs: [STRID.CSBWZH, ZSPZYS + STRID.HJYBW, DQDMCM], goOn: JXCS },
	[SELL_CONFIRM.WEAPON]: { runs: [STRID.NXZDJQ, PRECIOUS, DQDMCM], goOn: JXCS },
	[SELL_CONFIRM.RUNE]: { runs: [STRID.NXZDFW, PRECIOUS, DQDMCM], goOn: JXFJ },
	[SELL_CONFIRM.TANKCHIP]: FRAGMENTS,
	[SELL_CONFIRM.EQUIPCHIP]: FRAGMENTS,
	[SELL_CONFIRM.RUNECHIP]: FRAGMENTS,
};

const toBeReborn = (page: number): Warning => ({
	runs: [STRID.HSZYZGD, HSZCS, STRID.HSZFHHF + DQDMCM],
	goOn: JXCS,
	better: [page, HSZCS],
});
/** In place of those above for what has grown. Heroes and equipment are told of the furnace anyway. */
const GROWN: Partial<Record<SellConfirmKind, Warning>> = {
	[SELL_CONFIRM.TREASURE]: toBeReborn(FLAG.TREASUREREBORN),
	[SELL_CONFIRM.WEAPON]: toBeReborn(FLAG.WEAPONREBORN),
};

/** Asks before something precious or grown is sold. Whichever way the player answers, it closes. */
export class OnSellConfirm extends PopUpWindow {
	constructor() {
		super(ui_chushou_queren_json, []);
		this.onTap(() => this.remove());
	}

	open(kind: SellConfirmKind, sell: () => void, isGrown = false): void {
		const { runs, goOn, better } = (isGrown && GROWN[kind]) || WARNINGS[kind];
		find(this.ui, "rt_warning", RichText).elements = runs.map((run, i) =>
			UI_Tools.createRichTextStroke(run, i % 2 ? HIGHLIGHTED : PLAIN, 26),
		);
		this.write("lb_back", better?.[1] ?? STRID.ZXX);
		this.write("lb_go_on", goOn);
		this.onButton("btn_back", () => {
			this.remove();
			if (better) toRecycleBin(better[0]);
		});
		this.onButton("btn_go_on", () => {
			sell();
			this.remove();
		});
	}
}
