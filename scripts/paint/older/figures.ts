/** The bones and movements of the older replay's units, its banners and its gate. */
import { blast, FOLDER, fly, type Keys, type Movement, PICTURES, several, writeFigure } from "./pieces";

/**
 * Stands in for the default folder of writeFigure where a figure's JSON belongs with the
 * interface. Pictures named through `show` still come from FOLDER, as the gate's does.
 */
const UI_FOLDER = "res/armature/newUIAnim";
const show = (name: string): string => `${FOLDER}/${name}.webp`;

/**
 * A single key says nothing of how long the movement lasts, so `seconds` must be given with it.
 * Breathing has its key at 1 s and lasts 2 s, 60 of 120 frames; without `seconds` it would end on
 * the key.
 */
const swing = (seconds: number, key: Keys[number][1]): Keys => [[seconds, key]];
/**
 * Goes in front of other keys to turn on a bone that rests at opacity 0. A second key at time 0
 * would be merged into the same frame by byFrame.
 */
const shown: Keys = [[0, { opacity: 255 }]];

function units(): void {
	// The body follows by a third of what the arms do: 24 gives arms 24 and body 8, both at frame
	// 7 of 30. A negative distance thrusts the other way.
	const thrust = (far: number): Movement => ({
		seconds: 0.5,
		keys: { arms: swing(0.12, { y: far, ease: "backOut" }), body: swing(0.12, { y: far / 3 }) },
	});
	const marching: Keys = [
		[0.1, { rotation: 3, scale: 1.03 }],
		[0.3, { rotation: -3, scale: 1.03 }],
	];
	const breathing: Movement = { seconds: 2, loop: true, keys: { arms: swing(1, { y: 4 }) } };
	// The three pictures hang on a body without a picture, so a key on `body` moves the whole
	// unit. The troop's depths run the other way round: arms 0, cloth 1, hull 2, against hull 1,
	// cloth 2, arms 3.
	const bonesOf = (name: string, body = {}, anchor = [0.5, 0.5]) => ({
		body,
		arms: { on: "body", show: show(`${name}_arms`), anchor, scale: 0.5, depth: name === "troop" ? 0 : 3 },
		cloth: { on: "body", show: show(`${name}_cloth`), anchor, scale: 0.5, depth: name === "troop" ? 1 : 2 },
		hull: { on: "body", show: show(name), anchor, scale: 0.5, depth: name === "troop" ? 2 : 1 },
	});
	const walk: Movement = { seconds: 0.4, loop: true, keys: { body: marching } };
	writeFigure(
		"troop",
		{ Animation1: breathing, zou: walk, gongji: thrust(24), gongji02: thrust(34) },
		bonesOf("troop"),
	);

	const rumble: Movement = { seconds: 0.2, loop: true, keys: { body: swing(0.1, { x: 3 }) } };
	const boss = { daiji: breathing, zou: rumble, gongji01: thrust(-18), gongji02: thrust(-30) };
	writeFigure("boss", boss, bonesOf("boss", {}, [0.5, 0.1]));

	// Two of it make one chariot: each movement shows the body or the running gear.
	const withBody = ({ keys, ...rest }: Movement): Movement => ({
		...rest,
		keys: { ...keys, body: [...shown, ...(keys?.body ?? [])] },
	});
	// Has no key for the body, which therefore keeps its resting opacity of 0 while the gear
	// shows.
	const rolling: Movement = {
		seconds: 0.3,
		loop: true,
		keys: { gear: [...shown, [0.15, { scaleY: 0.96, rotation: 1.5 }]] },
	};
	writeFigure(
		"chariot",
		{ shangshen: withBody(breathing), chelun: rolling, gongji: withBody(thrust(-12)), gongji02: withBody(thrust(-18)) },
		{ gear: { show: show("chariot_gear"), scale: 0.5, opacity: 0 }, ...bonesOf("chariot", { opacity: 0 }) },
	);
}

/** In from so far at one side, a slow drift, and out at the other. */
const sweep = (far: number, seconds: number): Keys => [
	[0, { x: far, opacity: 255 }],
	[0.2, { x: 0, ease: "exponentialOut" }],
	[seconds - 0.15, { x: -far / 40, opacity: 255, ease: "linear" }],
	[seconds, { x: -far / 2, opacity: 0, ease: "sineIn" }],
];

function banners(): void {
	// Just the named band gets keys, so the other stays at opacity 0. `way` swaps the sides from
	// which the two layers enter: 1 brings Layer4 from -500 and Layer3 from 500.
	const skill = (band: string, way: number): Movement => ({
		keys: {
			[band]: [
				[0, { scaleY: 0, opacity: 255 }],
				[0.12, { scaleY: 1 }],
				[0.68, { scaleY: 1 }],
				[0.8, { scaleY: 0 }],
			],
			Layer4: sweep(-500 * way, 0.8),
			Layer3: sweep(500 * way, 0.8),
		},
	});
	const band = (color: string) => ({ show: PICTURES.band, size: [760, 170], color, opacity: 0 });
	writeFigure(
		"putong_jineng",
		{ own: skill("warm", 1), other: skill("cold", -1) },
		{ warm: band("#f0962e"), cold: band("#b0408c"), Layer4: { y: 100 }, Layer3: { x: 170, y: -10 } },
	);

	// An arrow flies from whoever strikes first.
	const duel = (way: number): Movement => ({
		keys: {
			Layer5: sweep(-700, 2.6),
			Layer7: sweep(700, 2.6),
			versus: [
				[0.2, { scale: 3, opacity: 0 }],
				[0.45, { scale: 1, opacity: 255 }],
				[2.4, { opacity: 255 }],
				[2.6, { opacity: 0 }],
			],
		},
		pieces: [
			blast("#ffd870", 260, 0.45),
			several(3, (at) =>
				fly("arrow", [170, 44], "#ffd870", 0.9 + at * 0.45, 0.4, [-250 * way, -120 * way], [-250 * way, 60 * way]),
			),
		],
	});
	// The three bones here count towards the names of the pieces, so the six pieces of `other`
	// become p3 to p8 and those of `own` p9 to p14.
	writeFigure(
		"dz_jingjichang",
		{ other: duel(-1), own: duel(1) },
		{ Layer5: { x: -90, y: 150 }, Layer7: { x: 90, y: -150 }, versus: { show: PICTURES.versus, opacity: 0, depth: 1 } },
		UI_FOLDER,
	);
}

/** The figure lies on its side, so the doors slide along y. */
function gate(): void {
	// The two doors get opposite signs, so 370 to 0 brings them together at the middle and 0 to
	// 370 parts them.
	const slide = (from: number, to: number, seconds: number, ease: string): Movement => {
		const keys = (way: number): Keys => [
			[0, { y: from * way }],
			[seconds, { y: to * way, ease }],
		];
		return { keys: { left: keys(1), right: keys(-1) } };
	};
	// Held by its edge and not its middle, so that the copy flipped by scaleY -1 meets it exactly
	// at y 0.
	const door = { show: show("gate"), anchor: [0.5, 0] };
	const movements = {
		guochang1: slide(370, 0, 0.55, "bounceOut"),
		guochang2: slide(0, 370, 0.8, "sineIn"),
		guochang3: slide(370, 0, 0.3, "linear"),
		guochang4: slide(0, 370, 0.4, "linear"),
	};
	writeFigure("tankeUI_guochangdonghua", movements, { left: door, right: { ...door, scaleY: -1 } }, UI_FOLDER);
}

export function writeAllFigures(): void {
	units();
	banners();
	gate();
}
