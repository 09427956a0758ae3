/*
 * Shows a poster with an offer in large letters, some words, and buttons that lead to the places
 * concerned. A notice chooses its poster, offer and buttons; the constructor writes and wires them
 * once, and draw only fits the poster to the page and lays everything out again.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { bigImage_jieri_jiuguan_webp, bigImage_jieri_shuangbei_webp, ui_huodong_shuangshiyi4_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, layOut, Panel, Picture, Widget } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import type { EventPage } from "#ui/widgets/event-screen";
import { Parts } from "#utils/parts";

/**
 * The keys are the button names in the layout, so a new way needs a button of the same name there.
 */
const WAYS = {
	btn_hdssy4_jinjichang: () => FunctionOpenManager.goTo(LEVELLIMIT_TYPE.ARENA, LAYER_ID.JUNBEIJINGSAI),
	btn_hdssy4_yuanzheng: () => FunctionOpenManager.goTo(LEVELLIMIT_TYPE.TOWER, LAYER_ID.YUANZHENGGUANQIA),
	btn_hdssy4_zhaomu() {
		// Set before the layer is shown, so that the page is already chosen when the mall opens.
		mallArgs.CUR_MENU = SHOP_PAGE.ZHAOXIAN;
		SceneManager.showLayer(LAYER_ID.MALL);
	},
};

interface Notice {
	poster: string;
	/** In large letters on the poster. */
	offer: string;
	/**
	 * Typed by the keys of WAYS, so a misspelt button fails to compile.
	 */
	ways: readonly (keyof typeof WAYS)[];
}

export const NOTICES = {
	double: {
		poster: bigImage_jieri_shuangbei_webp,
		offer: "×2",
		ways: ["btn_hdssy4_jinjichang", "btn_hdssy4_yuanzheng"],
	},
	half: { poster: bigImage_jieri_jiuguan_webp, offer: STRID.JR_BANJIA, ways: ["btn_hdssy4_zhaomu"] },
} satisfies Record<string, Notice>;

/** What words and buttons take of the page. */
const BELOW_POSTER = 146;

/** A poster of what the festival changes elsewhere, and the ways there. */
export class NoticePage extends Widget implements EventPage {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong_shuangshiyi4_json));
	private readonly picture = find(this.ui, "img_poster", Picture);

	constructor({ poster, offer, ways }: Notice, words: string) {
		super();
		this.picture.file = poster;
		Parts.write(this.ui, "lb_offer", offer);
		Parts.write(this.ui, "lb_hdssy4_shuoming", words);
		for (const [name, go] of Object.entries(WAYS)) {
			// Every button is wired first, then those the notice does not name are removed. The
			// half notice keeps only btn_hdssy4_zhaomu.
			const button = Parts.onButton(this.ui, name, go);
			if (!ways.some((way) => way === name)) button.remove();
		}
	}

	draw(): void {
		const box = find(this.ui, "panel_poster", Panel);
		// The poster gets the page's height less 146, but no more than the picture's own. With a
		// picture of 500, a page of 600 gives 454 and a page of 700 gives 500.
		box.spec = { ...box.spec, size: [box.width, Math.min(this.height - BELOW_POSTER, this.picture.height)] };
		this.ui.size = this.size;
		layOut(this.ui);
	}
}
