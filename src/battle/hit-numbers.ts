/** What floats over a hero: the numbers of hits and heals, and the words of buffs. */
import { DIR_FONT } from "#cfg/res";
import { STRID, type TextId } from "#cfg/texts";
import {
	delay,
	fadeOut,
	Glyphs,
	type Ink,
	moveBy,
	type Node,
	Picture,
	parallel,
	removeSelf,
	scaleTo,
	sequence,
	show,
	speed,
	TEXT_FACE,
	Text,
	Widget,
} from "#kit";
import { BuffIconType as B, type HitNumKind, HitNumType as N } from "#model/battle/kinds";
import { hitOf } from "#model/battle/order";

interface NumberLook {
	font: string;
	ink: Ink;
	/**
	 * Belongs to the kind, not to the amount, whose own sign is dropped when the number is
	 * written.
	 */
	sign: "-" | "+";
	word?: TextId;
	/** Of the whole, for what should catch the eye. */
	scale?: number;
}

const WHITE_HOT = { color: 0xfff6e4, outline: 0x8c1408 };
const GOLDEN = { color: 0xffcf3a, outline: 0x6a1004 };
const GREEN = { color: 0x8dff6a, outline: 0x0c3a10 };
const FIERY = { color: 0xff8a3a, outline: 0x3a0c04 };
const VIOLET = { color: 0xe0a8ff, outline: 0x2c0c44 };

/** A kind without a look shows nothing. */
const NUMBERS: Partial<Record<HitNumKind, NumberLook>> = {
	[N.BAOJI_HUIFU]: { font: "baoji_huifu32X55", ink: GREEN, sign: "+", word: "ZDBJ" },
	[N.BAOJI_SHANGHAI]: { font: "baoji_shanghai32X56", ink: GOLDEN, sign: "-", scale: 1.1 },
	[N.CHIXU_HUIXUE]: { font: "chixuhuixue29x50", ink: GREEN, sign: "+", word: "ZDCXHX", scale: 0.75 },
	[N.HUIFU]: { font: "huifu29X40", ink: GREEN, sign: "+", scale: 0.9 },
	[N.HUIQI]: { font: "huiqi32X56", ink: FIERY, sign: "+", word: "ZDHQ" },
	[N.JIANNU]: { font: "jiannu32x56", ink: VIOLET, sign: "-", word: "ZDJN" },
	[N.MINGZHONG]: { font: "mingzhong26X45", ink: WHITE_HOT, sign: "-" },
	[N.ZHUOSHAO]: { font: "zhuoshao_beidong29x49", ink: FIERY, sign: "-", word: "ZDZS", scale: 0.75 },
	[N.FANTAN]: { font: "mingzhong26X45", ink: VIOLET, sign: "-", word: "ZDFT", scale: 0.8 },
	[N.XIXUE]: { font: "chixuhuixue29x50", ink: GREEN, sign: "+", word: "ZDXX", scale: 0.75 },
	[N.NAMIHUIFU]: { font: "chixuhuixue29x50", ink: GREEN, sign: "+", word: "ZDNMHF" },
	[N.HUIFU_SHUANGBEI]: { font: "chixuhuixue29x50", ink: GREEN, sign: "+", word: "ZDHFSB" },
};

export const HIT_NUMBER = "hit number";
export const BUFF_WORD = "buff word";

/**
 * Takes about 1.2 seconds at pace 1. Both moves are relative and cancel out, so the number ends
 * where it was put, shrunk to nothing, and then takes itself off.
 */
export const NUMBER_FLIGHT = sequence(
	parallel(scaleTo(0.2, 1.5), moveBy(0.1, 15, 80)),
	scaleTo(0.2, 1.1),
	delay(0.5),
	parallel(moveBy(0.3, -15, -80), scaleTo(0.3, 0)),
	removeSelf(),
);

/** What is said above a hit of this `state`. */
export function wordsOfHit(state: string): TextId[] {
	const { isCritical, isDoubled, isPiercing } = hitOf(state);
	// The order here is the order in which the words are read, and one hit can earn several.
	const said: [boolean, TextId][] = [
		[isCritical, "ZDBJ"],
		[isDoubled, "ZDSBSH"],
		[isPiercing, "ZDPOJ"],
	];
	// flatMap does not spread strings, so a word's id comes through whole, while the empty array
	// drops it.
	return said.flatMap(([isSo, word]) => (isSo ? word : []));
}

/** Digits, and perhaps words above them. It can be written anew. */
export class HitNumber extends Widget {
	override name = HIT_NUMBER;
	private readonly digits = this.addChild(new Glyphs());
	/**
	 * Made when there are first words to show, then kept for later writing.
	 */
	private caption: Text | null = null;

	/** `words` stand in place of its kind's own. Says whether the kind has a look. */
	write(amount: number, kind: HitNumKind, words: readonly TextId[] = []): boolean {
		// Looked up before anything is changed: an unknown kind leaves the earlier digits and
		// caption as they were.
		const look = NUMBERS[kind];
		if (!look) return false;
		const { font, ink, sign, word, scale = 1 } = look;
		// Nothing is ever shown as zero: with the sign "-", an amount of -2140 gives "-2140" and 0
		// gives "-1".
		const text = sign + Math.max(1, Math.abs(amount));
		// The scale is set even for a look without one, so that a number written anew loses its
		// former size. This comes before the caption, which is placed by the height and scale of
		// the digits.
		Object.assign(this.digits, { ink, file: `${DIR_FONT}${font}.png`, text, scale });
		// A kind's own word wins, and the words passed in are used only where the look has none.
		// FANTAN therefore shows its own word whatever is passed, while BAOJI_SHANGHAI shows all
		// it is given, joined by spaces.
		this.say((word ? [word] : words).map((id) => STRID[id]).join(" "), ink);
		return true;
	}

	private say(words: string, ink: Ink): void {
		// Empty words make no caption, but one that already exists goes on to be blanked below.
		if (words) this.caption ??= this.addChild(new Text());
		const { caption, digits } = this;
		if (!caption) return;
		caption.text = words;
		caption.font = { face: TEXT_FACE, size: 26, bold: true };
		caption.color = ink.color;
		caption.setOutline(ink.outline, 2.5);
		// Half the scaled height of the digits, and a gap of 8: digits 50 high at scale 0.8 put
		// the caption at 28.
		caption.y = (digits.height * digits.scale) / 2 + 8;
	}
}

/** It flies once it is put somewhere. */
export function hitNumber(amount: number, kind: HitNumKind, pace: number, words?: readonly TextId[]): Node | null {
	const number = new HitNumber();
	if (!number.write(amount, kind, words)) return null;
	// The flight scales this outer widget, and the look's scale sits on the digits inside, so the
	// two multiply: a look of 1.1 peaks at 1.1 × 1.5 = 1.65.
	number.scale = 0.6;
	number.run(speed(NUMBER_FLIGHT, pace));
	return number;
}

/** A buff without a picture floats nothing. */
const BUFF_WORDS: Partial<Record<number, string>> = {
	[B.STATUS_HIT]: "buff_accurate",
	[B.STATUS_CRIT]: "buff_baoji",
	[B.STATUS_DUCK]: "buff_shanbi",
	[B.STATUS_RESISTCRIT]: "buff_kangbao",
	[B.STATUS_GIDDINESS]: "xuanyun",
	[B.STATUS_COMBUSTION]: "zhuoshao",
	[B.STATUS_UPDEFENSE]: "buff_fangyu",
	[B.STATUS_REDUCEDEFENSE]: "debuff_fangyu",
	[B.STATUS_UPATK]: "buff_gongji",
	[B.STATUS_REDUCEATK]: "debuff_gongji",
	[B.STATUS_UPHURT]: "buff_guwu",
	[B.STATUS_REDUCEHURT]: "buff_jianshang",
	[B.STATUS_UPANGER]: "buff_nuqi",
	[B.STATUS_INVINCIBLE]: "buff_unbeatable",
	[B.STATUS_ENEMY_UPHURT]: "debuff_cuiruo",
	[B.STATUS_ENEMY_REDUCEHURT]: "debuff_cuiruo",
	[B.STATUS_IMMUNITY_DIZZINESS]: "immunity",
	[B.STATUS_IMMUNITY_REDUCEANGER]: "immunity",
	[B.STATUS_IMMUNITY_COMBUSTION]: "immunity",
	[B.STATUS_IMMUNITY]: "immunity",
	[B.STATUS_REMOVEGAIN]: "debuff_clear",
	[B.STATUS_REMOVECOMBUSTION]: "buff_clear",
	[B.STATUS_REMOVEDEBUFFS]: "buff_clear",
	[B.STATUS_SHANBI]: "shanbi",
};

/**
 * Shorter than a word's flight of about 0.9 seconds, so neighbours overlap. By then the earlier
 * word has finished its climb and left the starting place free.
 */
const BETWEEN_WORDS = 0.5;
const WORD_FLIGHT = sequence(parallel(moveBy(0.3, 0, 120), scaleTo(0.2, 1.3)), delay(0.4), fadeOut(0.2), removeSelf());

/** Small and hidden, to pop up. */
export function buffPicture(type: number): Picture | null {
	const file = BUFF_WORDS[type];
	if (!file) return null;
	const word = new Picture(`${DIR_FONT}${file}.png`);
	word.name = BUFF_WORD;
	word.scale = 0.2;
	// Whoever runs it must show it. buffWord does so after the wait for its slot, so waiting words
	// do not lie on the hero.
	word.visible = false;
	return word;
}

/** Several of one hero come one after the other, by their slots. */
export function buffWord(type: number, slot: number, pace: number): Node | null {
	const word = buffPicture(type);
	// The pace shortens the waiting as well as the flight: slot 2 waits 1 second at pace 1 and
	// half a second at pace 2.
	word?.run(speed(sequence(delay(slot * BETWEEN_WORDS), show(), WORD_FLIGHT), pace));
	return word;
}
