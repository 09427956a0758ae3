/*
 * Offers heroes or gear for one place of the lineup and sends the player's choice. The picker's
 * type decides everything: which candidates are listed, what is remarked on them and which request
 * a tap sends. `load` has the list built by `offers`, again at each change of the check box, and
 * every offer carries its own `take`, which leads to `place` or `wear`. The picker draws no result
 * itself, but hands its callback to the formation and gear requests.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LOAD_FLAG } from "#cfg/hero-kinds";
import { makeStr, STRID } from "#cfg/texts";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { gearCandidates, type HeroCandidate, heroCandidates, rowValues } from "#model/lineup/candidates";
import { type GearKind, type Piece, partName, wearerOf } from "#model/lineup/gear";
import { formationByPlace } from "#model/lineup/order";
import { RoleTank } from "#model/record/role-tank";
import { isExperienceHero } from "#model/tank/lookups";
import { MSG_adjust_formation } from "#msg/lineup";
import { ChoiceScreen } from "#ui/widgets/choice-screen";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { inPairs, type Offer } from "#ui/widgets/offer-row";
import { PICKER, type PickerKind } from "./args";
import { GEAR_KINDS } from "./gear-kinds";
import { REINFORCE, sendReinforcement } from "./reinforce";
import { type LineupCallback, OnMsg } from "./replies";

const GEAR_OF: Partial<Record<PickerKind, GearKind>> = {
	[PICKER.ITEM_EQUIP]: "equipment",
	[PICKER.ITEM_TREASURE]: "treasure",
	[PICKER.ITEM_WEAPON]: "banner",
};

/** Whom, or what, for a place of the lineup? It closes as soon as its request is out; the reply goes to the callback. */
export class ChooseItemLayer extends ChoiceScreen {
	private readonly part: number;

	/** `targetTank`: the hero who is replaced, or dressed. `targetItem`: the piece that comes off. */
	constructor(
		private readonly targetTank: RoleTank | null,
		private readonly targetItem: Piece | null,
		private readonly type: PickerKind,
		part: number | null = null,
		private readonly callback: LineupCallback = OnMsg,
	) {
		super();
		this.part = part ?? 0;
		const gear = GEAR_OF[type];
		// Gear has a check box text in any case. Heroes have one only when somebody is to be
		// replaced, since the box then hides just that hero.
		if (gear) this.setUp(makeStr(STRID.ZRXZN, partName(gear, this.part)), STRID[GEAR_KINDS[gear].hideWorn]);
		else this.setUp(type === PICKER.TANK_HELP ? STRID.ZRXZYJ : STRID.ZRXZWJ, targetTank ? STRID.YCYSZW : "");
		this.checkBox.onChange(() => {
			AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
			// Once the recruitment notice has taken the list's place, the box has nothing left to
			// filter.
			if (this.list.visible) this.load();
		});
		this.load();
		// Asked only here, after the first load, and only for the formation: an empty list of
		// reinforcements or gear keeps the list's own screen.
		if (type === PICKER.ITEM_TANK && this.list.entries.length === 0) this.showRecruitment();
	}

	// ---- the list

	private load(): void {
		this.present(() => this.offers(), this.type === PICKER.ITEM_TANK ? "" : STRID.ZRMYHX);
	}

	private offers(): Offer[] {
		const gear = GEAR_OF[this.type];
		const offers = gear ? this.gearOffers(gear) : this.heroOffers();
		const [first] = offers;
		// The mark goes on the first offer alone, and the offers are made anew at each load, so it
		// follows whatever comes to the top.
		if (first && gear) first.guide = GEAR_KINDS[gear].guide;
		if (first?.thing instanceof RoleTank && this.type === PICKER.ITEM_TANK && !isExperienceHero(first.thing))
			first.guide = GUIDE_BTN_NAME.TANK_LIST_GO_UP;
		return offers;
	}

	private showRecruitment(): void {
		this.list.visible = false;
		this.addChild(new NothingToShow()).reloadData(NothingToShow.TYPE.SITETANK);
	}

	private heroOffers(): Offer[] {
		const { targetTank } = this;
		const caption = STRID.ZRSZ;
		const offers = heroCandidates(targetTank, this.type === PICKER.TANK_HELP).map((candidate) => ({
			thing: candidate.hero,
			remark: remarkOn(candidate),
			caption,
			take: () => this.place(candidate.hero),
		}));
		// The hero now in the place heads the list without a `take`, so he can be seen but not
		// chosen. Ticking the box leaves him out.
		return targetTank && !this.checkBox.selected ? [{ thing: targetTank, caption }, ...offers] : offers;
	}

	private gearOffers(kind: GearKind): Offer[] {
		return gearCandidates(kind, this.part, this.targetTank, !this.checkBox.selected).map(({ piece, fates }) => {
			// A piece in use names its wearer and, further down, gets no `take`: it has to come
			// off that hero before it can be chosen here.
			const wearer = piece.tankSeqId ? [makeStr(STRID.CDZ, wearerOf(piece)?.getFullName() ?? "")] : [];
			return {
				thing: piece,
				values: inPairs(rowValues(piece).map(([name, value]) => `${name}: ${value}`)),
				remark: [...wearer, ...(fates > 0 ? [makeStr(STRID.KJHYF, fates)] : [])].join("\n"),
				caption: STRID.ZRCD,
				...(!piece.tankSeqId && { take: () => this.wear(kind, piece) }),
			};
		});
	}

	// ---- taps

	private place(hero: RoleTank): void {
		// A reinforcement goes out by a request of its own, which is not given this picker's
		// callback.
		if (this.type === PICKER.TANK_HELP) sendReinforcement(hero, REINFORCE.PUT_ON);
		else {
			const { REPLACE, JOIN } = MSG_adjust_formation.FLAG;
			// Without a target both sides are undefined at an empty place, so the first gap is
			// found: in [A, B, null, null] a newcomer gets site 2, while replacing B gives site 1.
			const site = formationByPlace().findIndex((there) => there?.id === this.targetTank?.id);
			// No gap is left, or the hero to be replaced has gone from the formation meanwhile.
			// Nothing is sent and the picker stays open.
			if (site === -1) return;
			MSG_adjust_formation.send(hero.id, site, this.targetTank ? REPLACE : JOIN, this.callback);
		}
		this.remove();
	}

	private wear(kind: GearKind, piece: Piece): void {
		const { targetItem: former } = this;
		// The piece that comes off knows its wearer, and that goes before `targetTank`. An empty
		// slot has no such piece, so there the hero must have been given.
		const hero = former ? former.tankSeqId : (this.targetTank?.id ?? "");
		GEAR_KINDS[kind].wear(
			former ? LOAD_FLAG.CHANGE : LOAD_FLAG.EQUIP,
			hero,
			piece.id,
			former?.id ?? null,
			this.callback,
		);
		this.remove();
	}
}

/**
 * Partners go before fates: a candidate who has both shows only the partners' names. With neither,
 * the remark is empty.
 */
function remarkOn({ partners, fates }: HeroCandidate): string {
	if (partners) return STRID.YDCHJ + partners.map((hero) => hero.getBaseInfo()?.Tankname).join(", ");
	return fates > 0 ? makeStr(STRID.KJHYF, fates) : "";
}
