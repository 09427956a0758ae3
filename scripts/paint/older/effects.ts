/** The effects of the older replay. Whatever has a direction goes upwards, as the player's side makes it. */
import { random } from "../brush";
import {
	around,
	blast,
	burning,
	fly,
	type Pair,
	type Part,
	PICTURES,
	type Pieces,
	passing,
	piece,
	pop,
	scatter,
	several,
	steady,
	writeEffects,
	writeFigure,
} from "./pieces";

const [WHITE, GOLD, FIRE, BLOOD] = ["#ffffff", "#ffd870", "#ff7a2a", "#ff4a3a"];
const [ICE, VIOLET, JADE, PINK, SOOT] = ["#8ad4ff", "#c48aff", "#8af07a", "#ffa8c8", "#1a120c"];

/** How far a beam reaches before it is stretched. */
const REACH = 670;
/** The six sites of a side, from the middle between them. */
const SITES: Pair[] = [-100, 110].flatMap((y) => [-200, 0, 200].map((x): Pair => [x, y]));
/**
 * Steps of 5 through six sites visit every one before any returns, in the order 0, 5, 4, 3, 2, 1,
 * so hits jump about instead of running along a row. The fallback is there for the type; the
 * remainder stays within the list for any count from 0 up.
 */
const site = (at: number): Pair => SITES[(at * 5) % SITES.length] ?? [0, 0];

/**
 * Here every is the time between two shots. Six arrows at 0.05 start from 0 to 0.25, and the last,
 * flying for 0.24, is gone at 0.49.
 */
const arrows = (count: number, color: string, every = 0.04): Pieces =>
	several(count, (at) => {
		// Gives -22, 0 and 22 in turn, so the shots come from three places side by side and the
		// fourth begins again on the left.
		const x = ((at % 3) - 1) * 22;
		return fly("arrow", [130, 28], color, at * every, 0.24, [x, 40], [x, REACH]);
	});
/**
 * Flashes start 0.18 apart and last 0.3, so each overlaps the next and the beam does not go dark
 * in between; three of them end at 0.66. Every second bolt is mirrored so that the same picture
 * does not simply repeat. Both pieces are held at one end, not in their middle, so that they reach
 * away from their origin.
 */
const lightning = (color: string, times: number): Pieces =>
	several(times, (at) => [
		piece("pillar", [90, REACH], color, { anchor: [0.5, 0] }, passing(at * 0.18, 0.3, {}, {}, 120)),
		piece("bolt", [130, REACH], color, { anchor: [0.5, 0], scaleX: at % 2 ? -1 : 1 }, passing(at * 0.18, 0.3, {}, {})),
	]);
/**
 * A curved blade and a white flash share start, life and path and so move as one. Sizes follow
 * from a single number: 150 gives a blade of 90 by 150 and a flash of 240 by 25.
 */
const cut = (color: string, size: number, at: number, from: Pair, to: Pair, life = 0.3): Pieces => [
	fly("crescent", [size * 0.6, size], color, at, life, from, to),
	fly("streak", [size * 1.6, size / 6], WHITE, at, life, from, to),
];
/**
 * With way 1 the cut goes from right to left, with -1 from left to right. Callers alternate the
 * two for blows that follow each other, as jineng_sanlianzhan does.
 */
const across = (color: string, size: number, at: number, way = 1, y = 0): Pieces =>
	cut(color, size, at, [300 * way, y], [-300 * way, y], 0.34);
/**
 * The anchor close to the bolt's end puts that end on the place that is hit, with the rest of the
 * 520 above it. The blast follows 0.05 later, when the bolt is already seen.
 */
const thunder = (color: string, at: number, [x, y]: Pair): Pieces => [
	piece("bolt", [170, 520], color, { x, y, anchor: [0.5, 0.03] }, passing(at, 0.35, {}, {})),
	blast(color, 190, at + 0.05, [x, y]),
];
/**
 * The soot starts 0.15 after the fire and lasts 0.7, so it is still there until 0.85 while the
 * flame is over at 0.5: the smoke outlives the fire. All parts scale with size; 190 gives a flame
 * of 95 by 152.
 */
const fireball = (size: number, at = 0, place: Pair = [0, 0]): Pieces => [
	pop("glow", size * 1.3, SOOT, at + 0.15, 0.7, place),
	blast(FIRE, size, at, place),
	pop("flame", [size * 0.5, size * 0.8], WHITE, at, 0.5, place),
];
/**
 * The seal springs to full size in the first fifth of its life and then holds it, as the closing
 * frame repeats scale 1. The turn is 50 degrees for each second of life, so long and short circles
 * turn equally fast: 4.2 seconds make 210 degrees.
 */
const circle = (color: string, size: number, life: number, at = 0): Pieces => [
	piece("glow", size * 1.3, color, {}, passing(at, life, { scale: 0.5 }, { scale: 1 }, 130)),
	piece("seal", size, color, {}, [
		[at, { scale: 0.3 }],
		[at + life / 5, { scale: 1, ease: "backOut" }],
		...passing(at, life, { rotation: 0 }, { rotation: 50 * life, scale: 1 }),
	]),
];
/**
 * Eight streaks run inwards from 220 to 20. Those with numbers four apart start together and come
 * from opposite sides. The starts lie at 0, 0.15, 0.3 and 0.45 of the life and each streak takes
 * half of it, so the last arrives at 0.95, just before the glow ends.
 */
const gathering = (color: string, life: number): Pieces => [
	several(8, (at) =>
		fly("streak", [130, 20], color, (at % 4) * life * 0.15, life / 2, around(at / 8, 220), around(at / 8, 20)),
	),
	pop("glow", 260, color, 0, life),
];
/**
 * Starts are spread over the first half of the life and each piece lives for the other half, so
 * none outlasts it: with six, the last ends at about 0.92. The places reach further down than up,
 * since each piece climbs 90 on its way.
 */
const rising = (part: Part, color: string, count: number, wide: number, life: number): Pieces =>
	several(count, (at) =>
		piece(
			part,
			38,
			color,
			{ x: random(-wide, wide), y: random(-wide, wide / 2) },
			passing((at / count) * life * 0.5, life / 2, { y: 0 }, { y: 90 }),
		),
	);
/**
 * Spreads the flames evenly from -310 to 310, five of them 155 apart. It needs a count of at least
 * two, because the division is by count - 1. In jineng_huohai five such rows start at 0.4, 0.25,
 * 0.1, 0.25 and 0.4, so the fire spreads from the middle row to both ends.
 */
const flames = (count: number, at: number, life: number, y: number): Pieces =>
	several(count, (i) =>
		piece(
			"flame",
			[130, 220],
			WHITE,
			{ x: (i / (count - 1) - 0.5) * 620, y: y + random(-30, 30) },
			passing(at + random(0, 0.15), life, { scale: 0.4, y: 0 }, { scale: 1.2, y: 70 }),
		),
	);

// biome-ignore format: one line each
const ATTACKS: Record<string, Pieces> = {
	qiangkou: [pop("glow", 90, GOLD, 0, 0.25), pop("burst", 60, WHITE, 0, 0.2)],
	jiqiang1: arrows(3, "#fff0d0"),
	jiqiang2: arrows(6, GOLD, 0.05),
	dadaodan_1A: [fly("glow", 130, FIRE, 0, 0.28, [0, 0], [0, REACH]), fly("rock", 64, "#e0b888", 0, 0.28, [0, 0], [0, REACH])],
	shandian_1: lightning(ICE, 2),
	maichong_1_tanshe1: lightning(VIOLET, 1),
	jinshen1: cut(GOLD, 150, 0, [0, -110], [0, 90]),
	jinshen3: [pop("crescent", [130, 220], BLOOD, 0, 0.35, [0, 0], 200), scatter("rock", 26, "#c8a878", 6, 130, 0.15)],
	jinshen5: across(JADE, 200, 0),
	jinshen5_1: [across(BLOOD, 200, 0), across(GOLD, 200, 0.2, -1)],
	jineng_qianglituji: [fly("streak", [420, 70], GOLD, 0, 0.25, [0, 100], [0, REACH]), fly("arrow", [260, 60], WHITE, 0, 0.25, [0, 100], [0, REACH]), fly("arrow", [260, 60], GOLD, 0.2, 0.25, [0, 100], [0, REACH])],
	jineng_shandianlian: lightning(VIOLET, 3),
	jineng_yazhigongji: arrows(2, GOLD),
	jineng_sanlianzhan: [across(BLOOD, 280, 0), across(FIRE, 280, 0.18, -1, 60), across(GOLD, 340, 0.36)],
	jineng_xianxingqiege: [across(ICE, 260, 0), across(WHITE, 260, 0.25, -1, 30)],
	jineng_chuancigongji: [cut(GOLD, 220, 0, [0, -140], [0, 300]), cut(JADE, 260, 0.2, [0, -140], [0, 300])],
	jineng_weixingpao: [circle(ICE, 200, 0.9), thunder(ICE, 0.2, [0, 0]), thunder(WHITE, 0.5, [0, 0])],
	jineng_huohai: several(5, (at) => flames(5, 0.1 + Math.abs(at - 2) * 0.15, 0.9, at * 220)),

	shouji_jiqiang: [pop("burst", 110, GOLD, 0, 0.25, [0, 0], 30), scatter("streak", [44, 10], WHITE, 5, 80, 0, 0.2)],
	shouji_jinshen: [blast(BLOOD, 130), scatter("streak", [60, 12], GOLD, 5, 110, 0, 0.22)],
	shouji_shandian: blast(ICE, 140),
	shouji_xiaodaodan: fireball(120),
	shouji_dadaodan: [fireball(190), scatter("rock", 24, "#c8a878", 6, 150)],
	jineng_jiaxue2: [pop("ring", 200, JADE, 0, 0.7), rising("cross", JADE, 6, 55, 1)],
	jiaxue_putong_shang: rising("petal", "#d8ffc0", 8, 60, 1),
	jiaxue_putong_xia: circle(JADE, 230, 1),
	jineng_shifang_shang: gathering(GOLD, 0.8),
	jineng_shifang_xia: circle(GOLD, 250, 0.9),
	heti_shifang_1: [pop("rays", 340, GOLD, 0, 0.9, [0, -50], 60), blast(GOLD, 150, 0.1, [0, -50])],
	siwang_1: [fireball(200), several(4, (at) => pop("glow", 170, "#6a5a4c", 0.15, 0.8, around(at / 4 + 0.1, 55)))],
	siwang_henji: [piece("burst", 200, SOOT, {}, passing(0, 3, {}, {}, 150)), piece("glow", 220, SOOT, {}, passing(0, 3, {}, {}))],
	BOSS_siwang_1: [several(6, (at) => fireball(300, at * 0.22, around(at / 2.4, 130))), pop("rays", 1100, GOLD, 1.3, 0.9, [0, 0], 40), fireball(720, 1.55)],
	kaishizhandou_VS: [
		piece("band", [520, 130], "#b8342a", {}, [[0, { scaleY: 0 }], [0.2, { scaleY: 1 }], ...passing(0, 1.5, {}, { scaleY: 1 }, 235)]),
		pop("rays", 380, GOLD, 0.3, 1, [0, 0], 50),
		blast(GOLD, 200, 0.3),
		piece("versus", [176, 136], WHITE, {}, [[0, { scale: 3, opacity: 0 }], [0.3, { scale: 1, opacity: 255, ease: "sineIn" }], [1.25, { scale: 1.05, opacity: 255 }], [1.5, { scale: 1.6, opacity: 0 }]]),
	],
	changjing_liushi: [fly("arrow", [70, 16], FIRE, 0, 0.3, [140, 200], [0, 0]), pop("glow", 70, FIRE, 0.3, 0.6), pop("flame", [22, 36], WHITE, 0.3, 0.7)],
};

// biome-ignore format: one line each
const COMBINED: Record<string, Pieces> = {
	hetijineng_1: [circle(PINK, 640, 4.2), gathering(PINK, 1.2), blast(PINK, 620, 1.2), several(4, (at) => scatter("petal", 56, PINK, 9 + at, 420, 1.2 + at * 0.6, 0.9)), several(6, (at) => blast(GOLD, 230, 1.6 + at * 0.38, site(at)))],
	hetijineng_2: [several(3, (at) => [fly("glow", 520, ICE, 0.4 + at * 0.9, 1, [(at - 1) * 80, -1000], [(at - 1) * 80, 200]), fly("dragon", 420, "#e0f4ff", 0.4 + at * 0.9, 1, [(at - 1) * 80, -1000], [(at - 1) * 80, 200]), blast(ICE, 380, 1.15 + at * 0.9, [(at - 1) * 80, -120])])],
	hetijineng_3_1: [circle(FIRE, 520, 1.8), several(14, (at) => fly("arrow", [200, 44], at % 2 ? FIRE : GOLD, 0.3 + at * 0.08, 0.6, [random(-300, 300), -400], [random(-330, 330), 900]))],
	hetijineng_3_2: [fly("flame", [110, 190], WHITE, 0, 0.4, [-120, -420], [0, 0]), fireball(330, 0.4), piece("flame", [150, 240], WHITE, {}, passing(0.5, 1.4, { scale: 0.6 }, { scale: 1.1 }))],
	hetijineng_4: [circle(GOLD, 680, 3.6), pop("rays", 900, GOLD, 0.6, 2.8, [0, 0], 120), fly("dragon", 380, GOLD, 0.3, 1.4, [-420, -260], [420, 200]), fly("dragon", 380, BLOOD, 1.5, 1.4, [420, -260], [-420, 200])],
	hetijineng_4_1: [piece("pillar", [180, 420], GOLD, { anchor: [0.5, 0.1] }, passing(0, 0.5, { scaleX: 0.2 }, { scaleX: 1 })), blast(GOLD, 170)],
	hetijineng_5_1: [circle(BLOOD, 420, 2.1), gathering(BLOOD, 1.8), cut(BLOOD, 520, 1.75, [0, 0], [0, 480], 0.45)],
	hetijineng_5_2: [across(BLOOD, 480, 0.1), across(VIOLET, 480, 0.7, -1), blast(BLOOD, 700, 1.45), scatter("crescent", [100, 170], BLOOD, 8, 460, 1.45, 0.5)],
	hetijineng_5_3: [piece("rays", 1500, VIOLET, {}, passing(0, 2.6, { rotation: 0 }, { rotation: 60 }, 110))],
	hetijineng_6: [piece("rock", 150, "#d8b080", {}, [[0, { scale: 3, opacity: 0 }], [0.5, { scale: 1, opacity: 255, ease: "sineIn" }], [1.3, { scale: 1, opacity: 255 }], [1.45, { scale: 1.3, opacity: 0 }]]), pop("ring", 280, GOLD, 0.5), fireball(220, 1.35), scatter("rock", 34, "#c8a878", 6, 170, 1.35)],
	hetijineng_8_1: [gathering(ICE, 1.1), cut(ICE, 260, 1, [0, 0], [0, 420], 0.35)],
	hetijineng_8_2: [across(ICE, 420, 0), several(3, (at) => blast(ICE, 280, 0.15 + at * 0.18, [(at - 1) * 80, -60]))],
	hetijineng_8_3: several(12, (at) => fly("streak", [420, 20], ICE, at * 0.11, 0.4, [-560, at * 97 - 540], [560, at * 97 - 440])),
	hetijineng_9: [circle(GOLD, 680, 4.3), several(10, (at) => thunder(at % 2 ? GOLD : VIOLET, 0.8 + at * 0.31, site(at)))],
	hetijineng_10_1: [several(3, (at) => cut([JADE, BLOOD, GOLD][at] ?? GOLD, 560, 0.3 + at * 0.9, [(1 - at) * 260, -420], [(at - 1) * 260, 320], 0.5)), several(3, (at) => blast(GOLD, 380 + at * 150, 0.6 + at * 0.95))],
	hetijineng_10_2: [circle(GOLD, 260, 1.6), gathering(GOLD, 1.1)],
	hetijineng_12_1: [circle(ICE, 300, 1.5), fly("wave", 300, ICE, 0.8, 0.6, [0, 0], [0, 380])],
	hetijineng_12_2: several(3, (row) => [several(3, (at) => fly("wave", 300, row % 2 ? WHITE : ICE, row * 0.6, 0.9, [(at - 1) * 230, -320], [(at - 1) * 230, 260])), pop("ring", 760, ICE, 0.35 + row * 0.6, 0.7)]),
	hetijineng_13: [several(3, (at) => cut(FIRE, 190, 0.2 + at * 0.4, around(at / 3 + 0.4, 150), around(at / 3 + 0.9, 150))), blast(FIRE, 230, 1.35)],
	hetijineng_14_1: [circle(VIOLET, 300, 1.5), gathering(VIOLET, 1), fly("streak", [420, 80], VIOLET, 1, 0.45, [0, 0], [0, 1200])],
	hetijineng_14_3: [blast(VIOLET, 260), blast(WHITE, 200, 0.35), scatter("streak", [80, 16], VIOLET, 6, 170)],
	hetijineng_16_3: [blast(ICE, 250), blast(VIOLET, 200, 0.4)],
	heti_jiaxue: [circle(JADE, 700, 3.3), pop("lotus", 420, "#e8ffe0", 0.2, 2.6), rising("cross", JADE, 24, 330, 3.2)],
};

// biome-ignore format: one line each
const LOOPS: Record<string, Pieces> = {
	zhandou_weizhi: steady("seal", 170, GOLD, 2, 45, 130),
	weiyan: several(4, (at) => piece("glow", 46, "#d8c098", { x: at % 2 ? 14 : -14 }, passing(at * 0.1, 0.35, { y: 10, scale: 0.6 }, { y: -40, scale: 1.5 }, 170))),
	xiaodaodan1_1: [steady("glow", 70, FIRE, 0.3), piece("arrow", [84, 22], "#fff0c0", { rotation: -90 }, [[0, { opacity: 255 }]])],
	hetijineng_14_2: [steady("glow", 170, VIOLET, 0.3), piece("streak", [300, 60], WHITE, { rotation: 90 }, [[0, { opacity: 255 }]])],
	heti_shifang_3_xia: [steady("glow", 300, GOLD, 1, 0, 170), steady("seal", 230, GOLD, 1, 45)],
	heti_shifang_3_shang: steady("rays", 260, GOLD, 1, 45, 120),
	xuanyun_buff: several(3, (at) => piece("star", 30, "#ffe45a", {}, Array.from({ length: 7 }, (_, step) => { const [x, y] = around(at / 3 + step / 6, 42); return [step * 0.2, { x, y, opacity: 255, ease: "linear" }] as const; }))),
	zhuoshao_buff_1: [burning(64, [-40, 40]), burning(76, [38, 50], -8), burning(52, [0, 24])],
	BOSS_zhansun_xiao: [steady("glow", 110, SOOT, 0.8), burning(60, [-12, -10]), burning(44, [16, -14], -8)],
	texie_xin_A: [steady("glow", 560, "#c8341e", 1, 0, 200), steady("rays", 620, GOLD, 1, 45, 190)],
	changjing_yunying: several(3, (at) => piece("glow", [900, 520], SOOT, { x: -200, y: (at - 1) * 480 }, passing(at * 3, 14, { x: 0 }, { x: 500 }, 70))),
	changjing_gouhuo: [steady("glow", 190, FIRE, 0.8, 0, 140), burning(70, [0, -16])],
	changjing_yinghuo: several(2, (at) => piece("glow", 22, GOLD, { x: at * 40 }, passing(at, 2.4, { x: 0, y: 0 }, { x: 30, y: 70 }))),
};

/**
 * The tables are complete before this is called: their pieces, random places included, are made
 * when the module is loaded. Calling it a second time would write the same places again.
 */
export function writeAllEffects(): void {
	// Each entry becomes an effect under its own key. The two tables are merged, so a name used in
	// both would keep only the one from COMBINED; at present they share none.
	writeEffects({ ...ATTACKS, ...COMBINED });
	// Loops have to end as they begin, or they jump at each return. The stars of xuanyun_buff show
	// how: their seventh frame, at 1.2, is a full turn after the first and so lies on the same
	// spot.
	writeEffects(LOOPS, true);
	// Made once and used in both animations below, so the ball looks the same in the one that
	// plays once and in the one that goes on.
	const ball = [steady("glow", 150, ICE, 0.5), steady("burst", 80, WHITE, 0.5, 72)];
	writeFigure("hetijineng_16_1", { hetijineng_16_1: { pieces: ball }, hetijineng_16_2: { pieces: ball, loop: true } });
	// The ring that appears and the ring that stays are both 190 wide, so the size does not change
	// when the loop takes over. The appearance is short, 0.3, and has no loop.
	writeFigure("wudi_buff", {
		wudi_buff_chuxian: { pieces: pop("ring", 190, GOLD, 0, 0.3) },
		wudi_buff: { pieces: [steady("glow", 240, GOLD, 1.2, 0, 90), steady("ring", 190, "#fff0b0", 1.2)], loop: true },
	});
	// Two kinds of debris in one figure, each an animation of its own: five planks thrown as far
	// as 230 and six tiles as far as 190, both within 0.6.
	writeFigure("BOSS_suipian_1", {
		BOSS_suipian_1: { pieces: scatter("plank", 48, WHITE, 5, 230, 0, 0.6) },
		BOSS_suipian_2: { pieces: scatter("tile", 40, WHITE, 6, 190, 0, 0.6) },
	});
	// The band has a single frame at 0, from which no length follows, so its second is stated;
	// parts, with no pieces at all, does the same. The streaks need none: five start 0.1 apart and
	// fly for 0.3, which makes 0.7. They cross from right to left at heights from -220 to 220,
	// inside the band's 560.
	writeFigure("shouji_texiao", {
		heti_shifang_2: {
			pieces: piece("band", [1100, 560], "#b8342a", {}, [[0, { opacity: 255 }]]),
			seconds: 1,
			loop: true,
		},
		heti_shifang_2_1: {
			pieces: several(5, (at) =>
				fly("streak", [420, 16], GOLD, at * 0.1, 0.3, [600, at * 110 - 220], [-600, at * 110 - 220]),
			),
			loop: true,
		},
	});
	// Never played: the layer keeps what it shows loaded.
	writeFigure("parts", { parts: { seconds: 1 } }, { all: { show: Object.values(PICTURES) } });
}
