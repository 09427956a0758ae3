/*
 * Fills the labels of a layout that it is given and does not own, and opens a sheet when one of
 * the two papers is tapped. `draw` keeps the hero, and the taps read him from there, so they do
 * nothing while there is none. `isCounting` and `stop` deal with the animations that `Gains` runs
 * on the same labels.
 */
import { ATTRI_TYPE } from "#cfg/attributes";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, type Node, Panel, rgb, Text } from "#kit";
import type { RoleTank } from "#model/record/role-tank";
import { sortBy } from "#model/tank/orders";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LIT } from "#ui/widgets/section-list";
import { type AttributeLabels, Gains, MAIN_ATTRIBUTES } from "#utils/gains";

const UNLIT = rgb(104, 84, 54);

/** Two papers below a hero: his four attributes, and the names of his fates. A tap on one tells more. */
export class HeroOverview {
	readonly attributes: AttributeLabels;
	readonly fates: readonly Text[];
	private hero: RoleTank | null = null;

	constructor(ui: Node) {
		const label = (name: string): Text => find(ui, `lb_${name}`, Text);
		this.attributes = {
			[ATTRI_TYPE.ATTACK]: label("attack"),
			[ATTRI_TYPE.HP]: label("life"),
			[ATTRI_TYPE.DEF1]: label("def"),
			[ATTRI_TYPE.DEF2]: label("mdef"),
		};
		// Six labels are all there is: a seventh fate in the sorted list is not shown.
		this.fates = [1, 2, 3, 4, 5, 6].map((place) => label(`fate${place}`));
		const host = () => SceneManager.getTopLayer();
		const onPaper = (name: string, show: (hero: RoleTank) => void) =>
			UI_Tools.onClick(find(ui, name, Panel), () => this.hero && show(this.hero));
		onPaper("panel_attributes", (hero) => host().showTopTankAttributeInfoLayer(hero));
		onPaper("panel_fates", (hero) => host().showTopTankFateInfoLayer(hero));
	}

	/** Lit fates first, in the hero's order; the others by their ids. */
	draw(hero: RoleTank | null): void {
		this.hero = hero;
		const totals = hero?.getAllAtrr();
		// An attribute missing from the totals reads as 0, but without a hero the labels are
		// blank.
		for (const id of MAIN_ATTRIBUTES) this.attributes[id].text = totals ? UI_Tools.getNumString(totals[id] ?? 0) : "";
		const fates = (hero?.getFateInfoList() ?? []).map(({ FateId, FateName }) => ({
			id: int(FateId),
			name: FateName,
			lit: hero?.isFateAvtivated(FateId),
		}));
		// Sorts in place. Lit fates share the key 0 and the others use their id: 7 unlit, 9 lit, 3
		// unlit, 5 lit become 9, 5, 3, 7.
		sortBy(fates, ({ id, lit }) => [lit ? 0 : id]);
		// A hero without fates gets one unlit line that says so; an empty place gets none.
		if (hero && fates.length === 0) fates.push({ id: 0, name: STRID.ZRMYYF, lit: false });
		this.fates.forEach((label, i) => {
			const { name = "", lit = false } = fates[i] ?? {};
			label.text = name;
			label.visible = name !== "";
			label.color = lit ? LIT : UNLIT;
			label.font = { ...label.font, bold: lit };
		});
	}

	get isCounting(): boolean {
		return Gains.areCounting(Object.values(this.attributes));
	}
	stop(): void {
		// Also stops the fate labels, which `isCounting` does not look at.
		Gains.stop([...Object.values(this.attributes), ...this.fates]);
	}
}
