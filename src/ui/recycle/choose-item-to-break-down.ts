/*
 * Lets the player mark heroes or pieces of equipment for decomposing. open settles which of the
 * two is listed and keeps a function that builds the rows, so that readAnew can list them again
 * from the current candidates. Each row carries its thing, which confirm takes out again and hands
 * back to the caller, after a question if something valuable is among them.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import { questionsBeforeParting } from "#model/heroes/hero-lists";
import { factsOf, partName, QUALITY_WITH } from "#model/lineup/gear";
import type { RoleEquip } from "#model/record/role-equip";
import { RoleTank } from "#model/record/role-tank";
import { isCheap, MOST_DECOMPOSED } from "#model/recycle/candidates";
import { TankManager } from "#model/tank/tank-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { ChoiceList } from "#ui/widgets/choice-list";
import type { Candidate } from "#ui/widgets/choice-row";

type Spare = RoleTank | RoleEquip;
type Row = Candidate & { thing: Spare };
type Look = Pick<Candidate, "note" | "facts" | "goldLevel"> & { name: string };

const HEROES = { type: ITEM_TYPE.TANK, title: STRID.XZWJ, tooMany: STRID.MCZDWJ, word: STRID.WJ };
const EQUIPMENT = { type: ITEM_TYPE.EQUIP, title: STRID.XZZB, tooMany: STRID.MCZDBJ, word: STRID.SZ };
const GUIDED_ROWS = [GUIDE_BTN_NAME.DECOMPOSE_LIST_1, GUIDE_BTN_NAME.DECOMPOSE_LIST_2, GUIDE_BTN_NAME.DECOMPOSE_LIST_3];

function heroLook(hero: RoleTank): Look {
	return {
		name: hero.getFullName(),
		note: `[${TankManager.getTankTypeText(Number(hero.getBaseInfo()?.Tanktype))}]`,
		facts: [
			[STRID.DJM, hero.tankLevel],
			[STRID.SHZM, makeStr(STRID.NJ, hero.tankReformLevel)],
			[STRID.TPM, hero.tankBreakthrough],
			[STRID.JJM, TankManager.getRankText(hero)],
		],
	};
}

function pieceLook(piece: RoleEquip): Look {
	const { kind, name, part, level, refine, gold } = factsOf(piece);
	// Stars are listed from a certain quality upwards; below it the row has two facts instead of
	// three.
	const stars = piece.getQuality() >= QUALITY_WITH.STARS ? [[STRID.HSZXJ, piece.stars] as const] : [];
	return {
		name,
		note: `[${partName(kind, part)}]`,
		goldLevel: gold,
		facts: [[STRID.DJM, level], [STRID.JLM, refine], ...stars],
	};
}

/** Up to five heroes, or pieces of equipment, for the furnace. Going back leaves the former choice as it was. */
export class ChooseItemToBreakDown extends ChoiceList<Row> {
	private kind: typeof HEROES | typeof EQUIPMENT = HEROES;
	private handBack: (chosen: Spare[]) => void = () => {};
	private rows = (): Row[] => [];

	open(candidates: () => readonly Spare[], chosen: readonly Spare[], handBack: (chosen: Spare[]) => void): void {
		// The first candidate decides for the whole list, so heroes and equipment must not be
		// mixed. BinPage opens the picker only when there is a candidate.
		this.kind = candidates()[0] instanceof RoleTank ? HEROES : EQUIPMENT;
		// A function and not a finished list: candidates are read anew at each call, and so are
		// the questions, whose answer may change with the record.
		this.rows = () => {
			const questionOf = questionsBeforeParting();
			// The first three rows get a name for the guide; from the fourth on GUIDED_ROWS has
			// none and the guide is undefined.
			return candidates().map((thing, at) => ({
				...this.rowOf(thing, GUIDED_ROWS[at]),
				question: thing instanceof RoleTank ? questionOf(thing) : undefined,
			}));
		};
		this.handBack = handBack;
		this.present(
			{ title: this.kind.title, action: STRID.QD, hidesTotal: true, guide: GUIDE_BTN_NAME.DECOMPOSE_OK },
			this.rows(),
			chosen.map(({ id }) => id),
		);
	}

	protected override readAnew(): void {
		this.relist(this.rows());
	}

	private rowOf(thing: Spare, guide: string | undefined): Row {
		const { name, ...look } = thing instanceof RoleTank ? heroLook(thing) : pieceLook(thing);
		const item = { type: this.kind.type, name, img: thing.getIconSrc(), quality: thing.getQuality(), isChip: false };
		return { ...look, thing, id: thing.id, item, guide, worth: 0, price: "" };
	}

	protected override pick(row: Row): void {
		// Tested before adding, so the choice can reach the limit but not pass it. The tap beyond
		// it gets a tip and changes nothing.
		if (this.chosen.length < MOST_DECOMPOSED) this.add(row);
		else UI_Tools.showTips(this.kind.tooMany);
	}

	protected confirm(rows: readonly Row[]): void {
		const chosen = rows.map(({ thing }) => thing);
		// One thing that isn't cheap is enough for the question. An empty choice passes without
		// one and hands back an empty list, which clears the stands.
		askIf(!chosen.every(isCheap), makeStr(STRID.NXZDCL2, this.kind.word), () => {
			this.handBack(chosen);
			this.remove();
		});
	}

	protected close(): void {
		this.remove();
	}
}
