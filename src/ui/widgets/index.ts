/** Samples of the shared lists, with every state that their rows have. */
import { icon_xingji_xing_png, ui_xingshu_paihang_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { defineExhibit } from "#ui/framework/exhibit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { NoAnswer } from "#utils/no-answer";
import { Parts } from "#utils/parts";
import { type Claim, claimList } from "./claim-row";
import { type RankLine, RankList } from "./rank-list";

/**
 * Registers an exhibit that builds a new window at each opening and lets `fill` populate its list
 * panel. `open` and `close` share the `window` variable.
 */
function inWindow(name: string, fill: (box: Panel) => void): void {
	let window: PopUpWindow | null = null;
	defineExhibit({
		name,
		open() {
			window = SceneManager.getTopLayer().addChild(new PopUpWindow(ui_xingshu_paihang_json));
			Parts.write(window, "lb_title", name);
			fill(find(window, "panel_list", Panel));
		},
		// Before the first opening `window` is null, and closing does nothing.
		close: () => window?.remove(),
	});
}

/**
 * Takes the first `count` items of one fixed list, so `goods(2)` is the start of `goods(3)`.
 */
const goods = (count: number) => getItemListByStr("7,0,200;4,70018,30;4,70037,5;4,70004,2").slice(0, count);
const nothing = (): void => {};

inWindow("ClaimRow", (box) => {
	const { REACHED, UNREACHED, COMPLETED } = CELL_BTN_STATE;
	// The samples leave out `claim`; the mapping gives each of them one that does nothing.
	claimList<Omit<Claim, "claim">>(box, (one) => ({ ...one, claim: nothing })).present([
		{ title: "Reach 30 stars", rewards: goods(4), price: goods(2), note: "2 left", state: REACHED },
		{ title: "Win 10 fights in the arena", rewards: goods(2), progress: [3, 10], state: UNREACHED, go: nothing },
		{ title: "Bring six heroes of your lineup to level 40", rewards: goods(3), progress: [0, 6], state: UNREACHED },
		{ title: "Log in today", rewards: goods(1), state: COMPLETED },
	]);
});

/**
 * Keyed by exhibit name; each function returns just the fields that its variant adds to the common
 * line.
 */
const LINES: Record<string, (rank: number) => Partial<RankLine>> = {
	// `goods(4).slice(3)` drops the three items already in `rewards`, so none appears as both
	// earned and unearned.
	RankList: () => ({ rewards: goods(3), unearned: goods(4).slice(3), scoreIcon: icon_xingji_xing_png }),
	"RankList:heads": (rank) => ({
		head: { icon: DataManager.getIconSrcByUniformIdAndSex(1, rank % 2) ?? "", quality: 4 },
		rewards: goods(2),
		button: { caption: "Lineup", act: nothing },
	}),
};
for (const [name, more] of Object.entries(LINES))
	inWindow(name, (box) => {
		// `more(rank)` is spread last, so a variant may also replace a common field. Rank 3 scores
		// 9000 - 3 = 8997.
		const line = (rank: number): RankLine => ({
			rank,
			name: "Sima Zhongda",
			detail: "[Red Cliffs]",
			score: 9000 - rank,
			...more(rank),
		});
		const ranks = new RankList<number>(box, line);
		// The player's own rank, 1204, lies outside the eight listed, and its line scores 7796.
		ranks.showOwn(line(1204));
		// The entries are bare ranks, which `line` turns into rows.
		ranks.show([1, 2, 3, 4, 5, 6, 7, 8]);
	});

inWindow("NoAnswer", (box) => NoAnswer.show(box, nothing));
