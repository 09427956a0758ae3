/*
 * Draws four resources and lets each changed one count from its former value to the new one. The
 * former values lie in a cache at module level, so all bars share them and a new bar starts from
 * what another showed. updateValues compares the role record with that cache, then either writes
 * the number at once or hands the label to count, which also shows a red figure when the value
 * fell.
 */
import { ui_shangneirong_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { call, delay, find, pt, removeSelf, rgb, scaleTo, sequence, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { Factories } from "#utils/factories";

/** What any of these bars showed last. */
export const TopInfoDataCache = { energy: 0, vigor: 0, coin: 0, ignot: 0 };

/**
 * `value` is a key of the cache, and `most` is only text behind the number: it limits nothing.
 */
const SHOWN = [
	{ value: "energy", label: "lb_snr_nengliang", most: "/100" },
	{ value: "vigor", label: "lb_snr_jingli", most: "/30" },
	{ value: "coin", label: "lb_snr_jinbi", most: "" },
	{ value: "ignot", label: "lb_snr_zuanshi", most: "" },
] as const;
const HIDDEN = ["img_snr_liebiaoanniudi1", "img_snr_liebiaoanniudi3", "btn_snr_fanhui"];

const STEPS = 10;
/**
 * Used only while counting; an unchanged value is written in full. 1,234,567 becomes 123 and the
 * WAN word, and fractions are cut off, not rounded.
 */
const inShort = (value: number): string =>
	value >= 1_000_000 ? Math.trunc(value / 10_000) + STRID.WAN : String(Math.trunc(value));

/** The resource bar of the older challenge screens: four values that count to what they have become. No screen shows it. */
export class TopInfoBarChallenge extends Widget {
	private readonly ui = this.addChild(Factories.getUI(ui_shangneirong_json));

	constructor() {
		super();
		for (const name of HIDDEN) find(this.ui, name, Widget).visible = false;
	}

	updateValues(): void {
		const { energy, vigor, coin, ingot } = DataManager.roleBaseInfo;
		const now = { energy, vigor, coin, ignot: ingot };
		for (const { value, label, most } of SHOWN) {
			const text = find(this.ui, label, Text);
			const before = TopInfoDataCache[value];
			// Stored before the count has ended, so a call that breaks in starts from this target
			// and not from a half-counted number.
			TopInfoDataCache[value] = now[value];
			// A count that is still going on would write over what is drawn now.
			text.stopActions();
			// Stopping may have caught the text in the middle of its swelling.
			text.scale = 1;
			if (now[value] === before) text.text = now[value] + most;
			else count(text, before, now[value], most);
		}
	}
}

function count(text: Text, from: number, to: number, most: string): void {
	text.run(sequence(scaleTo(0.25, 1.3), scaleTo(0.25, 1)));
	// Ten steps of 0.05 seconds last as long as the two scalings, which run beside them. From 100
	// to 150 the text reads 105, 110 and so on; the tenth step lands on 150.
	const steps = Array.from({ length: STEPS }, (_, i) =>
		sequence(
			delay(0.05),
			call(() => {
				text.text = inShort(from + ((to - from) * (i + 1)) / STEPS) + most;
			}),
		),
	);
	text.run(sequence(...steps));
	if (to < from) showLoss(text, to - from);
}

function showLoss(text: Text, change: number): void {
	const loss = Factories.createLabel(18);
	loss.text = String(change);
	loss.color = rgb(255, 0, 0);
	loss.anchor = pt(1, 0.5);
	// Finds the text's right edge for whatever anchor it has: with anchorX 0.5 and width 80 that
	// is x + 40. The loss is anchored at its own right, so both end at the same edge.
	loss.position = pt(text.x + text.width * (1 - text.anchorX), text.y + 20);
	loss.run(sequence(delay(0.5), removeSelf()));
	text.parent?.addChild(loss, text.depth + 1);
}
