/** What stands on the map for a city, by its kind: a patch of ground of 240 by 180 with what it is known for. */
import { icon } from "../brush";
import {
	at,
	BLOSSOM,
	bamboo,
	boat,
	boulder,
	box,
	drum,
	fence,
	flag,
	gate,
	glow,
	hall,
	hut,
	island,
	many,
	mountain,
	oval,
	palm,
	pine,
	roof,
	shape,
	TILES,
	tent,
	tree,
	wall,
	willow,
} from "../scenery";

/**
 * These are bare attributes, to be put inside a tag or handed to a helper as its extra attributes.
 */
const INK = `stroke="#2e1a10" stroke-width="1.6" stroke-linejoin="round"`;
const GRASS = "#8fb05c";
const JUNGLE = "#5f9448";
const EARTH = "#cdb47c";
/**
 * One colour serves both the strip of water and the kinds whose whole ground is a lake.
 */
const LAKE = "#5c9ab0";
/**
 * The water has fixed places on the 240 by 180 patch and is used without at(), so what stands in
 * it or beside it must fit these numbers.
 */
const WATER = `<path d="M14,140 Q70,118 120,140 T228,136 Q200,166 120,166 Q40,164 14,140 z" fill="${LAKE}"/>`;

/** A ship of war with a tower on its deck. */
const warship = (sail: string): string =>
	`${shape("M0,-24 V-66 Q30,-54 32,-24 z", sail)}<path d="M0,-52 l22,4 M0,-38 l30,4" ${INK}/>${box(-26, -34, 22, 14, "#b88a52")}${at(-15, -32, 0.3, hall(1, TILES.red))}
	${shape("M-40,-22 Q0,-12 44,-24 L32,0 H-28 z", "#7a4a22")}<path d="M-34,-12 Q0,-4 38,-13" fill="none" stroke="#d9a23a" stroke-width="2.4"/>`;

/**
 * Like the other figures here, it stands with its feet at 0 and rises into negative y, so at() can
 * take the spot on the ground. It looks to the left. The legs are painted before the body, which
 * covers their upper ends.
 */
const horse = (hide: string): string =>
	`${oval(2, 0, 20, 4, "#1a1008", `opacity="0.25"`)}<path d="M-13,0 V-14 M-7,1 V-14 M9,0 V-14 M14,1 V-14 M17,-20 q8,4 5,14" stroke="#2e1a10" stroke-width="3.6" stroke-linecap="round"/>
	${shape("M-16,-12 Q-19,-24 -8,-25 H10 Q20,-24 17,-12 Q0,-8 -16,-12 z", hide)}${shape("M-8,-24 L-18,-42 L-31,-34 L-30,-29 L-21,-31 L-16,-16 z", hide)}<path d="M-18,-42 L-7,-24" stroke="#2e1a10" stroke-width="4"/>`;
/**
 * The roof starts at -17, one below the wall's upper edge at -18, so no gap shows between them.
 * The door comes last and interrupts the red band.
 */
const yurt = (): string =>
	`${oval(4, 0, 30, 7, "#1a1008", `opacity="0.25"`)}${box(-25, -18, 50, 18, "#efe2c0")}${shape("M-30,-17 Q-20,-34 0,-38 Q20,-34 30,-17 z", "#f8eed2")}<path d="M-25,-9 H25" stroke="#b23a28" stroke-width="3"/>${box(-6, -15, 12, 15, "#7a2418")}`;

/**
 * The posts reach up to -18 and the room down to -17; this overlap keeps the house from floating.
 * The roof is painted last, over the top of the room.
 */
const stilts = (): string =>
	`${oval(3, 0, 32, 7, "#1a1008", `opacity="0.25"`)}<path d="M-20,0 V-18 M-7,0 V-18 M7,0 V-18 M20,0 V-18" stroke="#5a3a1c" stroke-width="4"/>${box(-25, -34, 50, 17, "#b88a52")}${box(-5, -31, 10, 14, "#3a2010")}${shape("M-34,-31 L-14,-60 H14 L34,-31 z", "#a8843c")}<path d="M-6,-60 L-12,-31 M6,-60 L12,-31" ${INK}/>`;

/** Flames on the water, with their light. */
const blaze = (): string =>
	`${glow(0, -18, 46, "#ff9a30", 0.8)}${shape("M-15,-4 Q-20,-22 -8,-32 Q-8,-22 -1,-22 Q-6,-40 6,-52 Q5,-36 14,-28 Q22,-14 13,-4 z", "#f07a24")}<path d="M-7,-4 Q-9,-16 0,-24 Q9,-14 6,-4 z" fill="#ffd860"/>`;

/**
 * The shaded side repeats the outline's points from the peak down to the right foot. Whoever
 * changes one path has to change the other, or the shadow sticks out of the rock.
 */
const cliff = (rock: string): string =>
	`${shape("M-62,0 L-56,-44 L-38,-52 L-30,-78 L4,-84 L16,-62 L38,-56 L44,-26 L60,0 Q0,12 -62,0 z", rock)}<path d="M4,-84 L16,-62 L38,-56 L44,-26 L60,0 Q34,6 8,6 L18,-30 L-2,-52 z" fill="#1a0c18" opacity="0.22"/><path d="M-38,-52 L-34,-18 M-14,-76 L-20,-40 M-20,-24 L-14,2" fill="none" stroke="#2e1a10" opacity="0.4" stroke-width="1.6"/>`;

/**
 * The flat top is centred 44 above the foot and reaches 13 up and down from there. Whatever is to
 * stand on it needs its own foot in that range.
 */
const mound = (side: string, top: string): string =>
	`${shape("M-86,0 Q-64,-10 -56,-42 Q-30,-56 0,-56 Q32,-56 56,-42 Q66,-10 86,0 Q0,22 -86,0 z", side)}${oval(0, -44, 56, 13, top, INK)}<path d="M0,8 q-16,-10 6,-18 t-6,-18" fill="none" stroke="#e0c890" stroke-width="7"/>`;

/**
 * Each kind is a function that joins its parts into one string, and starts with the island because
 * later parts cover earlier ones. What is further back, with a smaller y, mostly comes first;
 * moving a line can put a distant thing before a near one.
 */
export const CITIES = {
	village: () =>
		island(GRASS) +
		at(150, 112, 1.2, tree(BLOSSOM)) +
		at(105, 118, 1.2, hut()) +
		at(40, 132, 1, tree()) +
		at(180, 140, 1, hut()) +
		at(78, 150, 1, hut()) +
		at(140, 158, 0.8, fence(30)),
	town: () =>
		island(EARTH) +
		at(62, 116, 0.7, hall(1, TILES.slate)) +
		at(178, 116, 0.7, hall(1, TILES.slate)) +
		at(120, 152, 1.1, gate(78, 1, TILES.slate)) +
		at(200, 116, 0.7, flag()),
	// The wall stands furthest back at 112, then the two halls at 122, and the gate at 154 covers
	// the middle of all of it.
	capital: () =>
		island(EARTH) +
		at(120, 112, 0.8, wall(100, 24)) +
		at(52, 122, 0.6, hall(2, TILES.gold)) +
		at(188, 122, 0.6, hall(2, TILES.gold)) +
		at(120, 154, 1.25, gate(72, 2, TILES.gold)),
	// Both mountains stand 58 from the middle at 120, and the gate is painted over their inner
	// slopes, so it seems to close the gap between them.
	pass: () =>
		island(EARTH) +
		at(62, 132, 0.95, mountain("#948c7c")) +
		at(178, 132, 0.95, mountain("#948c7c")) +
		at(120, 152, 1.1, gate(52, 2, TILES.red)) +
		at(36, 148, 0.7, pine()) +
		at(202, 148, 0.7, pine()),
	camp: () =>
		island(EARTH) +
		at(120, 104, 0.9, fence(80)) +
		at(150, 110, 1.3, flag()) +
		at(116, 126, 1.4, tent()) +
		at(56, 144, 1, tent()) +
		at(182, 146, 1, tent()) +
		at(116, 162, 0.8, flag("#e0b030")),
	// The water must come before the jetty and the boats. The jetty begins at 124, on land, and
	// ends at 150, beyond the water's edge, which lies near 132 there; it shares its middle, 96,
	// with the hall.
	ferry: () =>
		island(GRASS) +
		WATER +
		at(170, 116, 1.1, tree()) +
		at(96, 122, 1, hall(2, TILES.slate)) +
		box(86, 124, 20, 26, "#9a6c3a") +
		at(160, 154, 1, boat()) +
		at(52, 148, 0.6, boat()),
	// The stone base has its upper edge at 140, which is where the hall has its foot; the two
	// belong together when either is moved.
	temple: () =>
		island(GRASS) +
		at(56, 126, 1.3, pine()) +
		at(186, 126, 1.3, pine()) +
		shape("M74,150 l6,-10 h80 l6,10 z", "#b8a888") +
		at(120, 140, 1, hall(3, TILES.jade)) +
		at(46, 150, 0.8, flag("#e0b030")) +
		at(182, 154, 0.8, flag("#e0b030")),
	// The furrows get shorter towards the front: the first, at 132, reaches 96 to each side, the
	// last, at 156, only 54.
	fields: () =>
		island("#d9b850") +
		many(4, (i) => oval(120, 132 + i * 8, 96 - i * 14, 1.5, "#9a7a28")) +
		at(70, 118, 1, hut()) +
		at(146, 122, 1.05, hall(1, TILES.straw)) +
		at(204, 134, 0.9, tree()) +
		many(5, (i) => icon("wheat", 60 + i * 28, 158, 26, "#8a6420")),
	// With its foot at 146 the mound has the middle of its top at 102, so the fence at 100 and the
	// hall at 108 stand on it. The fence comes before the hall to be behind it.
	fort: () =>
		island(GRASS) +
		at(120, 146, 1, mound("#a08c5c", "#b8a868")) +
		at(120, 100, 0.8, fence(58)) +
		at(120, 108, 0.85, hall(2, TILES.red)) +
		at(76, 112, 0.8, flag()) +
		at(166, 112, 0.8, flag()) +
		at(34, 146, 0.8, pine()) +
		at(208, 146, 0.8, pine()),
	steppe: () =>
		island("#c8b868") +
		at(74, 120, 0.9, yurt()) +
		at(160, 116, 0.8, yurt()) +
		at(118, 110, 1, flag("#e0b030")) +
		at(122, 146, 1.2, yurt()) +
		at(196, 140, 0.8, horse("#8a5230")) +
		at(60, 154, 0.9, horse("#d8c8a8")) +
		at(184, 158, 0.7, fence(34)),
	jungle: () =>
		island(JUNGLE) +
		at(42, 124, 1.2, palm()) +
		at(150, 108, 1.4, palm()) +
		at(92, 128, 1, stilts()) +
		at(202, 136, 1.1, palm()) +
		at(162, 146, 1, stilts()) +
		at(104, 156, 0.55, drum()) +
		at(54, 154, 0.7, bamboo()),
	// Every second bamboo stands 6 higher, at 112 instead of 118, so that the four don't form a
	// straight row.
	hermitage: () =>
		island(GRASS) +
		many(4, (i) => at(46 + i * 20, 118 - (i % 2) * 6, 1.2, bamboo())) +
		at(176, 118, 1.3, pine()) +
		at(126, 142, 1.5, hut()) +
		at(196, 142, 0.8, boulder()) +
		at(70, 156, 0.8, fence(30)) +
		at(164, 158, 0.8, fence(24)),
	// The terrace runs from 128 to 184 and has the hall in its middle at 156. Each flower is
	// joined to its leaf in the same step and lies 3 above it, so both have to move together.
	garden: () =>
		island(GRASS) +
		oval(146, 144, 58, 15, LAKE, INK) +
		at(60, 122, 1.2, willow()) +
		at(112, 124, 1.1, tree(BLOSSOM)) +
		box(128, 132, 56, 9, "#b8a888") +
		at(156, 134, 0.85, hall(1, TILES.jade)) +
		many(
			6,
			(i) =>
				oval(98 + i * 19, 150 + (i % 2) * 4, 6, 2.5, "#5c9a58") +
				oval(98 + i * 19, 147 + (i % 2) * 4, 3, 2.5, "#f0a0b0"),
		) +
		at(212, 136, 1, willow()) +
		at(46, 152, 0.9, tree(BLOSSOM)),
	// Halls and willow come before the water, the jetty and the ships after it. The ship at 146
	// precedes the nearer one at 160.
	harbour: () =>
		island(GRASS) +
		at(66, 116, 0.85, hall(2, TILES.red)) +
		at(120, 112, 0.8, hall(1, TILES.slate)) +
		at(168, 116, 1, willow()) +
		WATER +
		box(58, 118, 14, 26, "#9a6c3a") +
		at(166, 146, 1, warship("#c8362a")) +
		at(84, 160, 0.8, warship("#e8cf98")),
	// Lake colours replace the ground. Two houses show nothing but their roofs, and the pale oval
	// at 145 is painted over the foot of the gate at 144, which makes it stand in the water.
	flood: () =>
		island(LAKE, "#3f6c80") +
		many(5, (i) => oval(40 + i * 42, 146 + (i % 2) * 8, 15, 1.6, "#d8eef0")) +
		at(52, 130, 0.8, roof(0, 34, 22, TILES.slate)) +
		at(192, 126, 0.7, roof(0, 34, 22, TILES.straw)) +
		at(122, 144, 1.05, gate(50, 2, "#e8e0d0")) +
		oval(122, 145, 62, 4, "#8cc0cc") +
		at(196, 158, 0.7, boat()),
	// The flag's spot depends on the large cliff: its edge there lies at about 41, so a foot at 44
	// is just inside the rock. The flames follow the boat because they have to rise before it.
	cliffs: () =>
		island(LAKE, "#3f6c80") +
		at(92, 132, 1.1, cliff("#b8563a")) +
		at(178, 126, 0.7, cliff("#a84c36")) +
		at(88, 44, 0.6, flag("#e0b030")) +
		at(150, 156, 0.8, boat()) +
		at(152, 150, 0.8, blaze()) +
		at(206, 146, 0.6, blaze()) +
		at(64, 160, 0.6, blaze()),
	// The upper tier reaches down to 114 and the lower one begins at 112, so they overlap by 2.
	// The steps come after both tiers, and each moves left by half of what it gains in width,
	// which keeps them centred on 120.
	terrace: () =>
		island(LAKE, "#3f6c80") +
		many(5, (i) => oval(34 + i * 44, 150 + (i % 2) * 6, 15, 1.6, "#d8eef0")) +
		shape("M34,144 L48,112 H192 L206,144 Q120,158 34,144 z", "#a8a090") +
		shape("M64,114 L72,92 H168 L176,114 z", "#c0b8a4") +
		many(6, (i) => box(108 - i, 142 - i * 9, 24 + i * 2 - 10 + 10, 4, "#e0d8c4")) +
		at(120, 96, 0.95, hall(2, TILES.jade)) +
		at(58, 118, 0.9, pine()) +
		at(186, 118, 0.9, pine()),
};
