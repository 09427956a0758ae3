/** Short messages over everything that go away by themselves. */
import { img_beijing_sxnr_tishitiao_png } from "#cfg/res.gen";
import { int } from "#cfg/table";
import { makeStr, STRID, STRS } from "#cfg/texts";
import { delay, director, fadeOut, log, type Node, Picture, pt, removeSelf, rgb, sequence, Text, Widget } from "#kit";
import { GameSdk } from "#model/host/game-sdk";

/** Among the texts for refusals: the one of every code that has none of its own. */
export const OTHERWISE = -1;

const DEPTH = 10_000;
const WORDS_WIDTH = 450;

/** The newest one; a return to the login scene takes it along. */
let tipsLayer: Node | null = null;

export const Tips = {
	showTips(text: string): void {
		const tip = new Widget();
		tip.position = pt(director.width / 2, director.height / 2 + 100);
		const words = new Text(text, 26);
		words.color = rgb(255, 232, 176);
		words.align = "center";
		words.setBox(WORDS_WIDTH);
		words.y = 2;
		const ground = new Picture(img_beijing_sxnr_tishitiao_png);
		ground.stretch(WORDS_WIDTH + 100, words.height + 60);
		tip.addChild(ground);
		tip.addChild(words);
		tip.run(sequence(delay(1), fadeOut(0.5), removeSelf()));
		director.scene?.addChild(tip, DEPTH);
		tipsLayer = tip;
	},
	removeTips(): void {
		tipsLayer?.remove();
		tipsLayer = null;
	},

	/** The server's refusal in words. */
	showErrorInfo(msgId: number | string, code: number | string): void {
		const key = `${msgId}${int(code) < 10 ? "0" : ""}${code}`;
		Tips.showTips((STRS as Record<string, string>)[key] || makeStr(STRID.WZCWDM, key));
	},

	/** The same, where the screen has texts of its own for some result codes. */
	showRefusal(texts: Readonly<Record<number, string>>, msgId: number | string, code: number): void {
		const text = texts[code] ?? texts[OTHERWISE];
		if (text) Tips.showTips(text);
		else Tips.showErrorInfo(msgId, code);
	},

	/** On the local test channel only. */
	showLog(text: string): void {
		if (!GameSdk.isLocalChannel()) return;
		log.info(text);
		Tips.showTips(text);
	},
};
