/** The three cards of the prologue, and where its two battles lead. */
import {
	bigImage_zhandou_palace_webp,
	bigImage_zhandou_pass_webp,
	bigImage_zhandou_plain_webp,
	ui_juqing_xuzhang_json,
} from "#cfg/res";
import { STRID } from "#cfg/texts";
import { director, fadeIn, fadeTo, find, forever, Picture, pt, sequence, Text } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { portraitOf } from "./banners";

const DEPTH = 10_000;
const CARDS = [
	{ title: STRID.XZBT0, text: STRID.XZNR0, ground: bigImage_zhandou_pass_webp, hero: 80008 },
	{ title: STRID.XZBT1, text: STRID.XZNR1, ground: bigImage_zhandou_palace_webp, hero: 80017 },
	{ title: STRID.XZBT2, text: STRID.XZNR2, ground: bigImage_zhandou_plain_webp, hero: 80003 },
] as const;

/** A tap ends it. It stays in sight until its scene goes or its owner takes it off, so that nothing shows in between. */
export class CGLayer extends TopBaseLayer {
	static play(card: 0 | 1 | 2, whenOver: (card: CGLayer) => void): void {
		director.scene?.addChild(new CGLayer(card, whenOver), DEPTH);
	}

	private isOver = false;

	constructor(card: 0 | 1 | 2, whenOver: (card: CGLayer) => void) {
		super();
		const { title, text, ground, hero } = CARDS[card];
		const ui = this.addChild(UI_Tools.getUI(ui_juqing_xuzhang_json));
		Object.assign(ui, { anchor: pt(0, 0.5), y: director.height / 2, opacity: 0 });
		ui.run(fadeIn(0.4));
		find(ui, "img_ground", Picture).file = ground;
		find(ui, "img_hero", Picture).file = portraitOf(hero);
		Parts.write(ui, "lb_title", title);
		Parts.write(ui, "lb_text", text);
		const hint = find(ui, "lb_hint", Text);
		hint.run(forever(sequence(fadeTo(0.7, 110), fadeIn(0.7))));
		this.onTouch((phase) => {
			if (phase !== "ended" || this.isOver) return;
			this.isOver = true;
			hint.visible = false;
			whenOver(this);
		});
	}
}

/** Says whether the script was one of the prologue's. */
export function afterPrologueBattle(scriptId: number): boolean {
	if (scriptId !== 1 && scriptId !== 2) return false;
	CGLayer.play(scriptId, scriptId === 1 ? chooseRole : () => SceneManager.showScene());
	return true;
}

function chooseRole(): void {
	SceneManager.showLogin(true);
	director.scene?.scheduleOnce(() => SceneManager.getTopLayer().showLoginRoleLayer());
}
