/** Every movement of the hero template, side by side on twelve heroes, and the animations that many screens share. */
import { Armature, director, Node, Panel, Text } from "#kit";

const HEROES = [
	...["guanyu", "zhangfei", "zhugeliang", "lvbu", "zhaoyun", "caocao"],
	...["machao", "huangzhong", "xiaoqiao", "zhouyu", "diaochan", "xiahoudun"],
];
const MOVEMENTS = ["daiji", "zoulu", "gongji", "gongji02", "shouji", "siwang", "shengli"];
/**
 * A number picks the movement by its place in the file, where the heroes' movements go by name.
 * The last entry shows what stands there when no file is found.
 */
const SHARED: [file: string, movement: number][] = [
	["tongyong_tubiao", 0],
	["duqu_loading", 0],
	["zhiyin", 0],
	["zhiyin", 1],
	["no such file", 0],
];

const WIDTH = 102;
const HEIGHT = 86;
/** Seconds between two goes of a movement that does not loop. */
const REST = 0.6;

/**
 * The handler is set before the first `play`, so no end goes unheard, and it stays set: each
 * "complete" books the next go. The timer belongs to the figure itself.
 */
function playAgain(figure: Armature, movement: string | number): void {
	figure.onMovement = (event) => {
		if (event === "complete") figure.scheduleOnce(() => figure.play(movement), REST);
	};
	figure.play(movement);
}

function caption(text: string, x: number, y: number): Text {
	const made = new Text();
	made.text = text;
	made.anchor = { x: 0.5, y: 0.5 };
	made.position = { x, y };
	return made;
}

export function showFigures(): Node {
	const page = new Node();
	const ground = page.addChild(new Panel());
	ground.size = { width: director.width, height: director.height };
	ground.ground = "skin/dusk";
	const top = director.height - 40;
	MOVEMENTS.forEach((movement, column) => {
		const x = WIDTH * (column + 0.5);
		page.addChild(caption(movement, x, top));
		HEROES.forEach((hero, row) => {
			const figure = page.addChild(new Armature(`res/roleani/${hero}/${hero}.csb`));
			// Rows go downwards while y grows upwards: row 0 stands 126 below the captions, row 11
			// stands 1072 below.
			figure.position = { x, y: top - 40 - HEIGHT * (row + 1) };
			figure.scale = 0.32;
			playAgain(figure, movement);
		});
	});
	SHARED.forEach(([file, movement], column) => {
		const figure = page.addChild(new Armature(`res/armature/newUIAnim/${file}.csb`));
		// Each figure stands in the middle of its fifth of the width: at 640 wide, x is 64, 192
		// and so on.
		figure.position = { x: (director.width / SHARED.length) * (column + 0.5), y: 90 };
		playAgain(figure, movement);
	});
	return page;
}
