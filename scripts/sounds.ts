/**
 * Makes the game's sounds from numbers alone: plucked strings, drums and the room around them.
 * `node --import tsx scripts/sounds.ts` writes them to res/music; it needs Debian's `lame`.
 */
import { execFileSync } from "node:child_process";
import { mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { PROJECT } from "../src/kit/project";

const RATE = 44100;
const FOLDER = "res/music";
/** Seconds of a track that stand once more before its start and after its end, for the repeat. */
const OVERLAP = 0.1;

/** The same numbers each time, so that a second run gives the same files. */
let seed = 1;
function random(): number {
	seed = (seed * 48271) % 2147483647;
	return seed / 2147483647;
}

// ---- sounds

/** Two channels that close to a ring: what is still sounding at the end goes on at the start. */
class Tape {
	readonly left: Float32Array;
	readonly right: Float32Array;

	constructor(readonly seconds: number) {
		this.left = new Float32Array(Math.round(seconds * RATE));
		this.right = new Float32Array(this.left.length);
	}

	/** `side`: -1 is left, 1 right. */
	add(wave: Float32Array, time: number, volume: number, side = 0): void {
		const { length } = this.left;
		const left = volume * Math.cos(((side + 1) * Math.PI) / 4);
		const right = volume * Math.sin(((side + 1) * Math.PI) / 4);
		let at = Math.round((time + this.seconds) * RATE) % length;
		for (const value of wave) {
			this.left[at] = (this.left[at] as number) + value * left;
			this.right[at] = (this.right[at] as number) + value * right;
			at = at + 1 === length ? 0 : at + 1;
		}
	}

	/** Mean strength of both channels. */
	get strength(): number {
		let sum = 0;
		for (const channel of [this.left, this.right]) for (const value of channel) sum += value * value;
		return Math.sqrt(sum / this.left.length / 2);
	}
}

interface Strings {
	/** Seconds until the string at 220 Hz has died away. */
	ring: number;
	/** 0 is a nail, 1 a fingertip. */
	soft: number;
	/** Where the string is plucked, as a part of its length. */
	place: number;
}
const ZHENG: Strings = { ring: 9, soft: 0.45, place: 0.16 };
const PIPA: Strings = { ring: 3.2, soft: 0.25, place: 0.11 };
const BASS: Strings = { ring: 7, soft: 0.8, place: 0.27 };

/** One swing of the string runs round a loop and loses its edge on the way. */
function pluck(pitch: number, strings: Strings, sung = false): Float32Array {
	const swing = RATE / pitch;
	const ring = strings.ring * (220 / pitch) ** 0.35;
	const wave = new Float32Array(Math.round(Math.min(ring * 0.8, 6) * RATE));
	const loss = 10 ** (-3 / (ring * pitch));
	const blunt = (0.12 + 0.2 * strings.soft) * Math.min(1, 330 / pitch);
	const start = strike(Math.round(swing), strings);
	// A held note comes from a little below and is then pressed behind the bridge, so that it sings.
	const from = sung && random() < 0.35 ? 0.055 : 0;
	let before = 0;
	for (let i = 0; i < wave.length; i++) {
		const time = i / RATE;
		const bend = sung
			? -from * Math.exp(-time / 0.05) + 0.0035 * Math.min(1, Math.max(0, time - 0.3) * 2) * Math.sin(32 * time)
			: 0;
		const heard = between(wave, i - swing / (1 + bend) + blunt);
		wave[i] = (start[i] ?? 0) + loss * (heard * (1 - blunt) + before * blunt);
		before = heard;
	}
	for (let i = 0; i < 60; i++) wave[i] = ((wave[i] as number) * i) / 60;
	return faded(wave, 0.4);
}

/** The value of a wave between two of its samples, on a smooth curve through the four around it. */
function between(wave: Float32Array, at: number): number {
	const whole = Math.floor(at);
	const part = at - whole;
	const a = wave[whole - 1] ?? 0;
	const b = wave[whole] ?? 0;
	const c = wave[whole + 1] ?? 0;
	const d = wave[whole + 2] ?? 0;
	return b + 0.5 * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
}

/** The first swing: the overtones that a pluck at this place wakes, no two plucks quite alike. */
function strike(length: number, { soft, place }: Strings): Float32Array {
	const swing = new Float32Array(length);
	let power = 0;
	for (let n = 1; n <= Math.min(40, length / 3); n++) {
		const volume = (Math.sin(Math.PI * n * place) / n ** (0.7 + soft)) * (0.8 + 0.4 * random());
		const phase = random() * 2 * Math.PI;
		power += volume ** 2 / 2;
		for (let i = 0; i < length; i++)
			swing[i] = (swing[i] as number) + volume * Math.sin((2 * Math.PI * n * i) / length + phase);
	}
	return swing.map((value) => (value / Math.sqrt(power)) * 0.25);
}

/** A skin that is struck: its pitch falls, and the stick is heard. */
function drum(pitch: number, ring: number, stick: number): Float32Array {
	const wave = new Float32Array(Math.round(ring * 5 * RATE));
	let turn = 0;
	let dull = 0;
	for (let i = 0; i < wave.length; i++) {
		const time = i / RATE;
		turn += (2 * Math.PI * pitch * (1 + 0.7 * Math.exp(-time / 0.025))) / RATE;
		dull += (random() * 2 - 1 - dull) * 0.25;
		const skin = Math.sin(turn) * Math.exp(-time / ring) + 0.4 * Math.sin(turn * 1.59) * Math.exp(-time / (ring * 0.4));
		wave[i] = skin * Math.min(1, time / 0.002) + stick * dull * Math.exp(-time / 0.015);
	}
	return faded(wave, 0.05);
}

/** Wood and metal: a few tones that have nothing to do with each other. */
function ringing(tones: [pitch: number, volume: number, ring: number][]): Float32Array {
	const wave = new Float32Array(Math.round(Math.max(...tones.map((tone) => tone[2])) * 6 * RATE));
	for (const [pitch, volume, ring] of tones)
		for (let i = 0; i < wave.length; i++) {
			const time = i / RATE;
			const value = volume * Math.sin(2 * Math.PI * pitch * time) * Math.exp(-time / ring) * Math.min(1, time / 0.001);
			wave[i] = (wave[i] as number) + value;
		}
	return wave;
}

function faded(wave: Float32Array, seconds: number): Float32Array {
	const length = Math.min(wave.length, Math.round(seconds * RATE));
	for (let i = 1; i <= length; i++) wave[wave.length - i] = (wave[wave.length - i] as number) * ((i - 1) / length);
	return wave;
}

/** Adds the room: eight echoes of different length that feed each other. */
function addRoom(tape: Tape, share: number): void {
	const lengths = [1423, 1777, 2137, 2503, 2903, 3307, 3709, 4111];
	const lines = lengths.map((length) => new Float32Array(length));
	const dull = new Float32Array(8);
	const { left, right } = tape;
	const wet = [new Float32Array(left.length), new Float32Array(left.length)] as const;
	// The first round only fills the room with what rings on from the end of the track.
	for (let i = 0; i < left.length * 2; i++) {
		const at = i % left.length;
		let sum = 0;
		for (let n = 0; n < 8; n++) {
			const heard = (lines[n] as Float32Array)[i % (lengths[n] as number)] as number;
			dull[n] = (dull[n] as number) + (heard - (dull[n] as number)) * 0.55;
			sum += dull[n] as number;
		}
		for (let n = 0; n < 8; n++) {
			const fresh = ((n % 2 ? right : left)[at] as number) * 0.35;
			(lines[n] as Float32Array)[i % (lengths[n] as number)] = fresh + 0.86 * ((dull[n] as number) - sum / 4);
		}
		wet[0][at] = (dull[0] as number) + (dull[2] as number) - (dull[4] as number) - (dull[6] as number);
		wet[1][at] = (dull[1] as number) + (dull[3] as number) - (dull[5] as number) - (dull[7] as number);
	}
	for (let i = 0; i < left.length; i++) {
		left[i] = (left[i] as number) + (wet[0][i] as number) * share;
		right[i] = (right[i] as number) + (wet[1][i] as number) * share;
	}
}

// ---- notes

interface Note {
	sign: string;
	time: number;
	length: number;
}

/**
 * Numbered notation. "|" parts the bars; the words of a bar share its time evenly, and so do the signs of a word.
 * A sign is a step of the scale (1 2 3 5 6; "'" an octave up, "," one down) or a drum's letter; "-" holds the last
 * note, "." is silence.
 */
function notes(score: string, bar: number): Note[] {
	const all: Note[] = [];
	for (const [at, text] of score.split("|").entries()) {
		const words = text.trim().split(/\s+/);
		for (const [place, word] of words.entries()) {
			const signs = word.match(/[1-6][',]*|[a-zA-Z.-]/g) ?? [];
			const length = bar / words.length / signs.length;
			for (const [n, sign] of signs.entries()) {
				const last = all.at(-1);
				if (sign === "-" && last) last.length += length;
				else all.push({ sign, time: at * bar + (place * bar) / words.length + n * length, length });
			}
		}
	}
	return all.filter((note) => note.sign !== ".");
}

const SEMITONES: Record<string, number> = { 1: 0, 2: 2, 3: 4, 5: 7, 6: 9 };

function pitchOf(sign: string, key: number): number {
	const octave = sign.split("'").length - sign.split(",").length;
	return key * 2 ** (octave + (SEMITONES[sign[0] as string] as number) / 12);
}

interface Piece {
	/** Seconds of a bar. */
	bar: number;
	/** Of step 1, in Hz. */
	key: number;
	tape: Tape;
}

const piece = (bar: number, bars: number, key: number): Piece => ({ bar, key, tape: new Tape(bar * bars) });

/** A player is never quite on time, and leans on the first note of a bar. */
function touch(note: Note, { bar }: Piece): { time: number; volume: number } {
	const first = note.time % bar < 0.01;
	return { time: note.time + 0.03 + (random() - 0.5) * 0.012, volume: (first ? 1 : 0.8) + random() * 0.15 };
}

/** `rolled`: long notes are struck again and again, swelling and fading. */
function play(piece: Piece, strings: Strings, volume: number, side: number, score: string, rolled = false): void {
	for (const note of notes(score, piece.bar)) {
		const { time, volume: force } = touch(note, piece);
		const pitch = pitchOf(note.sign, piece.key);
		const held = note.length > 0.7;
		if (!rolled || !held) {
			piece.tape.add(pluck(pitch, strings, held), time, volume * force, side);
			continue;
		}
		const strokes = Math.round(note.length / 0.083);
		for (let n = 0; n < strokes; n++) {
			const swell = 0.35 + 0.4 * Math.sin((Math.PI * (n + 1)) / (strokes + 1));
			piece.tape.add(pluck(pitch, strings), time + n * 0.083 + random() * 0.006, volume * force * swell, side);
		}
	}
}

const DRUMS: Record<string, () => Float32Array> = {
	D: () => drum(62, 0.32, 0.5),
	d: () => drum(118, 0.14, 0.6),
	t: () => drum(210, 0.05, 0.9),
	w: () =>
		ringing([
			[1040, 0.5, 0.022],
			[1730, 0.25, 0.012],
		]),
	G: () =>
		ringing([
			[262, 0.3, 0.9],
			[391, 0.25, 0.7],
			[517, 0.2, 0.5],
			[778, 0.1, 0.3],
			[1103, 0.06, 0.2],
		]),
};

function beat(piece: Piece, volume: number, side: number, score: string): void {
	for (const note of notes(score, piece.bar)) {
		const { time, volume: force } = touch(note, piece);
		piece.tape.add((DRUMS[note.sign] as () => Float32Array)(), time, volume * force, side);
	}
}

const repeat = (times: number, score: string): string => Array(times).fill(score).join("|");

/** Broken chords for the low strings, by their lowest step. */
const FLOWING: Record<string, string> = {
	1: "1,, 5,, 1, 3, 5, 3, 1, 5,,",
	2: "2,, 6,, 2, 5, 6, 5, 2, 6,,",
	3: "3,, 6,, 3, 5, 6, 5, 3, 6,,",
	5: "5,, 2, 5, 6, 2 6, 5, 2,",
	6: "6,, 3, 6, 1 3 1 6, 3,",
};
const RESTING: Record<string, string> = {
	1: "1,, 5, 3 -",
	2: "2,, 6, 5 -",
	3: "3,, 5, 6, -",
	5: "5,, 2 5 -",
	6: "6,, 3 1 -",
};
const chords = (shapes: Record<string, string>, steps: string): string =>
	[...steps].map((step) => shapes[step]).join("|");

// ---- the pieces

/** Before the gates: slow and wide. */
function login(): Tape {
	const music = piece(3.2, 16, 293.66);
	const song = `
		3 - 56 1' | 6 - 5 - | 35 61' 5 3 | 2 - - - |
		3 - 56 1' | 2' - 1' 6 | 5 61' 65 3 | 5 - - - |
		6 - 1'2' 3' | 2' - 1'6 1' | 5 6 1' 65 | 3 - - - |
		2 3 5 6 | 1' 65 3 5 | 2 35 2 6, | 1 - - -`;
	/** From afar, where the song rests. */
	const answer = `
		. | . | . | . . 5' 3' |
		. | . | . | . 2'3' 5' 6' |
		. | . | . | . . 6'5' 3' |
		. | . | . | . 5 1' 3'`;
	const low = `${chords(RESTING, "1615")} | ${chords(FLOWING, "12356216")} | ${chords(RESTING, "2651")}`;
	const drums = `
		D - - - | . | . | . . . d |
		D - - - | . | . | . . d d |
		D - . d | . | D | . . . d |
		D | . | D - d d | D`;
	play(music, ZHENG, 0.5, 0.15, song);
	play(music, ZHENG, 0.28, -0.55, answer);
	play(music, BASS, 0.24, -0.3, low);
	beat(music, 0.26, 0, drums);
	return music.tape;
}

/** At home between the battles: it may run for hours, so it keeps out of the way. */
function game(): Tape {
	const music = piece(3, 18, 233.08);
	const pipa = `
		5 35 6 1'6 | 5 - 3 5 | 6 1'6 5 35 | 2 - - - |
		. | . | . | . |
		5 35 6 1'6 | 2' - 1' 6 | 5 61' 5 3 | 2 35 2 1 |
		. | . . 3 5 | . | . . 5 3 | . | .`;
	const zheng = `
		. | . | . | . . 6,1 2 |
		3 23 5 35 | 6 - 5 6 | 1' 2'1' 6 56 | 5 - - - |
		. | . | . | . |
		6 - 1' 2' | 3' - . . | 5' 3' 2' 1' | 6 - . . | 5 65 3 2 | 1 - - -`;
	const low = `
		${chords(FLOWING, "1652")} | ${chords(RESTING, "1615")} |
		${chords(FLOWING, "1215")} | ${chords(RESTING, "626351")}`;
	const walk = "d . w . . d w . | d . w . . d w . | d . w . . d w . | d . w . d d w w";
	const drums = `${walk} | . | . | . | . . . . . . w w | ${walk} | ${repeat(6, "d . . . . . w .")}`;
	play(music, PIPA, 0.6, 0.3, pipa);
	play(music, ZHENG, 0.4, -0.25, zheng);
	play(music, BASS, 0.2, 0, low);
	beat(music, 0.17, 0.2, drums);
	return music.tape;
}

/** In battle: drums in front, the strings drive. */
function fight(): Tape {
	const music = piece(2, 24, 261.63);
	const song = `
		. | . | . | . |
		6 - 6 5 | 6 - 3 - | 5 65 3 2 | 3 - - - |
		6 - 1' 2' | 3' - 2' 1' | 2' 1'6 5 3 | 6 - - - |
		. | . . 63 6 | . | . . 1'6 1' |
		3' - 3'2' 1' | 2' - 6 - | 1' 2'1' 6 5 | 6 - 3 - |
		5 - 6 1' | 2' 1'2' 3' 2' | 1'6 56 3 5 | 6 - - -`;
	const drive = "6,, 6,,6,, 1, 6,, 2, 6,, 1, 5,, | 6,, 6,,6,, 3, 6,, 2, 1, 2, 5,,";
	const climb = "1, 1,1, 3, 1, 5, 1, 3, 2, | 2, 2,2, 5, 2, 6, 5, 3, 2,";
	const strings = `${repeat(4, drive)} | ${climb} | ${repeat(3, drive)} | ${repeat(2, climb)} | ${repeat(2, drive)}`;
	const home = "6,, - 3,, - | 6,, - 3,, -";
	const away = "1,, - 5,, - | 2,, - 6,, -";
	const low = `${repeat(4, home)} | ${away} | ${repeat(3, home)} | ${repeat(2, away)} | ${repeat(2, home)}`;
	const march = "D . d d D . d . | D . d d D . d . | D . d d D . d . | D . d d D dd d dd";
	const alone = "D d d D d d D d | D dd d D . tt d d | D d d D d d D d | D dd d dd D dd dd dd";
	const wood = `
		${repeat(4, ". t . t . t . tt")} | ${repeat(8, ". w . w . w . w")} |
		${repeat(4, ".")} | ${repeat(8, ". w . w . w . ww")}`;
	const gong = "G | . | . | .";
	play(music, PIPA, 0.55, 0.2, song, true);
	play(music, PIPA, 0.24, -0.3, strings);
	play(music, BASS, 0.26, 0, low);
	beat(music, 0.22, 0, `${repeat(3, march)} | ${alone} | ${repeat(2, march)}`);
	beat(music, 0.26, 0.45, wood);
	beat(music, 0.24, -0.4, `${repeat(2, gong)} | ${repeat(4, ".")} | ${repeat(2, gong)}`);
	return music.tape;
}

/** Heard at every tap: short, soft, wooden. */
function click(): Tape {
	const tape = new Tape(0.16);
	tape.add(
		ringing([
			[620, 0.5, 0.016],
			[1180, 0.22, 0.009],
			[2350, 0.06, 0.004],
		]),
		0,
		1,
	);
	return tape;
}

/** A piece of equipment grows stronger: a stroke on the anvil, and a run upwards. */
function strengthen(): Tape {
	const tape = new Tape(1.9);
	tape.add(DRUMS["D"]?.() as Float32Array, 0, 0.5);
	tape.add(
		ringing([
			[1318, 0.2, 0.25],
			[2093, 0.12, 0.2],
			[3520, 0.06, 0.12],
		]),
		0.005,
		0.5,
		0.2,
	);
	for (const [n, sign] of ["1", "3", "5", "1'", "3'", "5'"].entries())
		tape.add(
			faded(pluck(pitchOf(sign, 293.66), ZHENG).slice(0, RATE * 1.2), 0.7),
			0.09 + n * 0.06,
			0.25 + n * 0.04,
			n * 0.1 - 0.3,
		);
	return tape;
}

// ---- files

/** Brings a tape to a mean strength in dB; peaks that would come near the limit are bent, not cut. */
function level(tape: Tape, strength: number): void {
	const gain = 10 ** (strength / 20) / tape.strength;
	const knee = 0.5;
	const bend = (value: number): number => {
		const over = Math.abs(value) - knee;
		return over <= 0 ? value : Math.sign(value) * (knee + 0.25 * Math.tanh(over / 0.25));
	};
	for (const channel of [tape.left, tape.right])
		for (let i = 0; i < channel.length; i++) channel[i] = bend((channel[i] as number) * gain);
}

function write(name: string, tape: Tape, overlap: number, quality: string[]): void {
	const { left, right } = tape;
	const before = Math.round(overlap * RATE);
	const length = left.length + before * 2;
	const samples = new Int16Array(length * 2);
	for (let i = 0; i < length; i++) {
		const at = (i - before + left.length) % left.length;
		samples[i * 2] = (left[at] as number) * 32767;
		samples[i * 2 + 1] = (right[at] as number) * 32767;
	}
	const file = join(PROJECT, FOLDER, `${name}.mp3`);
	execFileSync("lame", ["--quiet", "-r", "-s", "44.1", ...quality, "-", file], { input: Buffer.from(samples.buffer) });
}

mkdirSync(join(PROJECT, FOLDER), { recursive: true });
const loops = ["track\tfrom\tto"];
for (const [name, make, strength] of [
	["login_bg", login, -21],
	["game_bg", game, -23],
	["fight_bg", fight, -20],
] as const) {
	const tape = make();
	addRoom(tape, 0.22);
	level(tape, strength);
	write(name, tape, OVERLAP, ["-m", "j", "--abr", "72"]);
	loops.push(`${FOLDER}/${name}.mp3\t${OVERLAP}\t${(OVERLAP + tape.seconds).toFixed(3)}`);
}
writeFileSync(join(PROJECT, FOLDER, "loops.tsv"), `${loops.join("\n")}\n`);

const tap = click();
level(tap, -29);
write("click_btn", tap, 0, ["-a", "-m", "m", "-b", "64"]);
const stronger = strengthen();
addRoom(stronger, 0.2);
level(stronger, -20);
write("strengthen", stronger, 0, ["-m", "j", "--abr", "80"]);
