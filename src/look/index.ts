/** Pages that show how the client looks, with real widgets and made-up contents: the house style to compare with. */
import {
	Button,
	director,
	find,
	loadLayout,
	type Node,
	Panel,
	Picture,
	parseColor,
	ScrollView,
	size,
	stale,
	TableView,
	TableViewCell,
	Text,
	type Widget,
} from "#kit";
import { showFigures } from "./figures";

const ui = (name: string): Widget => loadLayout(`res/ui/look_${name}.json`);
const icon = (name: string): string => `res/img/icon/${name}.png`;
const equip = (name: string): string => `res/img/equip/${name}.png`;
const face = (name: string): string => `res/img/touxiang/${name}.png`;

/** What a cell shows: quality, picture, and a number or nothing. */
type Content = [quality: number, file: string, count?: string];

function makeCell([quality, file, count = ""]: Content, side: number): Widget {
	const cell = ui("cell");
	// Scaling, not resizing, keeps the cell's inner units, so `mark` can place pictures by the
	// same numbers at any side. A cell 84 wide shown at 104 gets a scale of about 1.24.
	cell.scale = side / cell.width;
	find(cell, "img_ground", Picture).file = `skin/ground-${quality}`;
	find(cell, "img_frame", Picture).file = `skin/frame-${quality}`;
	find(cell, "img_icon", Picture).file = file;
	find(cell, "lb_count", Text).text = count;
	return cell;
}

/** Puts a cell into the box that a layout keeps for it. */
function fillCell(root: Node, name: string, content: Content): Widget {
	const box = find(root, name, Panel);
	// Table rows are drawn again for other goods; without this, cells would pile up in the box.
	box.removeChildren();
	return box.addChild(makeCell(content, box.width));
}

const WORDS = "res/ui/Aguaji_zhenrong";
/** Pictures on a cell: path, place in a cell of 84 units, how far it is turned. */
const MARKS = {
	selected: [`${WORDS}/beijing_zhenrong_jiaodiankuang.png`, 42, 42, 0],
	plus: [`${WORDS}/zi_zhenrong_shangzhenjia.png`, 42, 42, 0],
	locked: [`${WORDS}/beijing_buzhen_beijing8.png`, 42, 42, 0],
	lineup: [`${WORDS}/zi_zhenrong_yishangzhen.png`, 26, 82, 10],
	shard: [`${WORDS}/zi_zhenrong_suipian.png`, 50, 73, 0],
	vip: [`${WORDS}/icon_zhenrong_vipicon.png`, 11, 86, 15],
	news: [icon("tishihongdian"), 78, 78, 0],
} as const;

function mark(cell: Widget, name: keyof typeof MARKS): void {
	const [file, x, y, rotation] = MARKS[name];
	const picture = cell.addChild(new Picture(file));
	picture.position = { x, y };
	picture.rotation = rotation;
}

/** A page on the lacquer ground. Its layout fills what the bars above and below leave of the window. */
function page(body: Widget, above = 0, below = 0): Panel {
	const made = new Panel();
	made.size = size(director.width, director.height);
	made.ground = "skin/lacquer";
	// With a window 960 high and bars of 120 and 100, the body is 740 high and starts at y = 100.
	body.size = size(director.width, director.height - above - below);
	body.y = below;
	// A box whose size changes reports itself only if its spec is live; this has the body laid out
	// in any case.
	stale.add(body);
	made.addChild(body);
	return made;
}

/** Boxes get the window's size at the end of the first frame. */
const afterLayout = (root: Node, run: () => void): void => root.scheduleOnce(() => root.scheduleOnce(run));

/** The same with the player's bar and the tab bar. */
function gamePage(body: Widget, tab: string): Panel {
	const [top, tabs] = [ui("top"), ui("tabs")];
	const made = page(body, top.height, tabs.height);
	made.addChild(top).y = director.height - top.height;
	made.addChild(tabs);
	fillCell(top, "cell_head", [5, face("lead_0_1")]);
	// `tab` has to match the layout's names: "mall" finds `tab_mall` and `lb_mall`.
	find(tabs, `tab_${tab}`, Panel).ground = "skin/tab-bar-on";
	find(tabs, `lb_${tab}`, Text).color = 0xffe9b8;
	return made;
}

// ---- the mall

interface Good {
	name: string;
	about: string;
	/**
	 * Zero means sold out: the text changes and the buy button loses its brightness.
	 */
	left: number;
	price: number;
	/**
	 * From 1 to 7; picks the name's colour in `ON_PAPER` and the cell's ground and frame.
	 */
	quality: number;
	/**
	 * The middle of a file name: "gem" becomes `res/img/icon/item_gem.png`.
	 */
	item: string;
}

const GOODS: Good[] = [
	{ name: "War Manual", about: "Gives a hero 1,000 experience.", left: 3, price: 40, quality: 3, item: "manual" },
	{ name: "Dry Rations", about: "Restores 50 vigor at once.", left: 5, price: 50, quality: 2, item: "rations" },
	{ name: "Challenge Writ", about: "One more try at the arena.", left: 2, price: 80, quality: 4, item: "crusade" },
	{ name: "Destiny Stone", about: "Raises a hero's destiny.", left: 8, price: 120, quality: 5, item: "destiny" },
	{ name: "Golden Chest", about: "Holds a golden treasure.", left: 10, price: 1500, quality: 7, item: "chest" },
	{ name: "Truce Banner", about: "No one can rob you for 8 hours.", left: 0, price: 60, quality: 6, item: "banner" },
	{ name: "Purse of Silver", about: "20,000 silver coins.", left: 10, price: 10, quality: 1, item: "purse" },
	{ name: "Cut Gem", about: "Goes into any weapon's socket.", left: 4, price: 90, quality: 4, item: "gem" },
	{ name: "Vigor Pill", about: "Restores 10 vigor at once.", left: 20, price: 10, quality: 3, item: "vigor" },
];
/** Names by quality, dark enough for paper. */
const ON_PAPER = ["", "#6b6258", "#2f7a35", "#1f62a8", "#7a35b0", "#b55400", "#b8261c", "#8a6200"];

/**
 * Sets each part that differs between goods, because a reused cell still shows the good it held
 * before.
 */
function drawGood(cell: TableViewCell, good: Good): void {
	const name = find(cell, "lb_name", Text);
	name.text = good.name;
	name.color = parseColor(ON_PAPER[good.quality] as string);
	find(cell, "lb_desc", Text).text = good.about;
	find(cell, "lb_left", Text).text = good.left > 0 ? `${good.left} left today` : "Sold out today";
	// The fixed locale gives "1,500" whatever the browser's language.
	find(cell, "lb_price", Text).text = good.price.toLocaleString("en");
	// `bright` changes only the look; a sold-out button still takes taps, which `enabled` would
	// stop.
	find(cell, "btn_buy", Button).bright = good.left > 0;
	fillCell(cell, "cell_good", [good.quality, icon(`item_${good.item}`)]);
}

function showMall(): Node {
	const body = ui("mall");
	const row = ui("goods");
	const list = find(body, "list", TableView);
	list.dataSource = {
		numberOfCellsInTableView: () => GOODS.length,
		// The row template serves as the size, its width and height being what is asked for; rows
		// are therefore equally large.
		tableCellSizeForIndex: () => row,
		tableCellAtIndex(table, index) {
			const cell = table.dequeueCell() ?? new TableViewCell();
			// A reused cell already has its row. The template itself never joins the page; it is
			// only cloned.
			if (!cell.children.length) cell.addChild(row.clone());
			drawGood(cell, GOODS[index] as Good);
			return cell;
		},
	};
	const made = gamePage(body, "mall");
	// The list has its final size only after the layout, and which rows it needs depends on that.
	afterLayout(made, () => list.reloadData());
	return made;
}

// ---- a hero

const GEAR: Content[] = [
	[5, equip("serpent_spear"), "+20"],
	[4, equip("dragon_helm"), "+18"],
	[5, equip("dragonscale_mail"), "+20"],
	[4, equip("tortoise_belt"), "+18"],
	[6, "res/img/treasure/red_hare.png", "+12"],
	[3, "res/img/treasure/art_of_war.png", "+12"],
];
/** Quality and picture of the heroes in the strip. */
const HEADS = [
	[5, "zhao_yun"],
	[6, "lu_bu"],
	[4, "diao_chan"],
	[5, "zhuge_liang"],
	[3, "guan_yu"],
] as const;

function showHero(): Node {
	const body = ui("hero");
	HEADS.forEach(([quality, head], i) => {
		const cell = fillCell(body, `cell_hero${i + 1}`, [quality, face(head)]);
		if (i === 0) mark(cell, "selected");
	});
	// The five heads fill slots 1 to 5; the sixth stays free, with the ground and frame of quality
	// 0 under the plus.
	mark(fillCell(body, "cell_hero6", [0, ""]), "plus");
	GEAR.forEach((content, i) => fillCell(body, `cell_gear${i + 1}`, content));
	const stand = find(body, "panel_figure", Panel);
	const figure = stand.addChild(new Picture("res/img/tank/zhao_yun.png"));
	const sides = ["panel_left", "panel_right"].map((name) => find(body, name, Panel));
	const made = gamePage(body, "lineup");
	afterLayout(made, () => {
		// Fits the picture's height to the shorter side of the stand: a stand of 400 by 600 and a
		// picture 500 high give 0.8.
		figure.scale = Math.min(stand.width, stand.height) / figure.height;
		figure.position = { x: stand.width / 2, y: stand.height / 2 };
		// Side panels shrink to the stand's height but never grow: 600 in a stand of 450 gives
		// 0.75, in one of 700 it stays 1.
		for (const side of sides) side.scale = Math.min(stand.height / side.height, 1);
	});
	return made;
}

// ---- cells, buttons, a pop-up

const QUALITIES: Content[] = [
	[1, equip("crescent_blade"), "12"],
	[2, icon("item_rations"), "24"],
	[3, icon("item_manual"), "36"],
	[4, equip("scale_vest"), "48"],
	[5, icon("item_destiny"), "60"],
	[6, icon("item_banner"), "72"],
	[7, icon("item_chest"), "84"],
];
/**
 * The order counts: the first entry goes into the layout's box `mark_1`, the next into `mark_2`.
 */
const MARKED: [Content, keyof typeof MARKS][] = [
	[[5, face("lu_bu")], "selected"],
	[[6, face("diao_chan")], "lineup"],
	[[4, face("zhuge_liang"), "5/30"], "shard"],
	[[5, icon("item_gem")], "vip"],
	[[3, icon("item_vigor"), "999"], "news"],
	[[0, ""], "plus"],
	[[2, icon("item_purse")], "locked"],
];
/**
 * 3 + 3 × 7 = 24 entries. `toReversed` returns a new array, so `QUALITIES` keeps its order for the
 * numbered cells.
 */
const REWARDS: Content[] = [
	[3, `${WORDS}/icon_zhenrong_jinbi.png`, "5K"],
	[5, `${WORDS}/icon_zhenrong_yuanbao.png`, "100"],
	[6, icon("item_chest_red"), "1"],
	...QUALITIES,
	...QUALITIES.toReversed(),
	...QUALITIES,
];

const REWARD_SIDE = 104;
/**
 * From one cell's edge to the same edge of the next; less the side, that leaves a gap of 18.
 */
const REWARD_STEP = 122;
const IN_ROW = 5;

function fillRewards(list: ScrollView): void {
	// 24 rewards make 5 rows: 5 × 122 + 18 = 628. The additional gap leaves 18 above the first
	// row, as there is below the last.
	const height = Math.ceil(REWARDS.length / IN_ROW) * REWARD_STEP + REWARD_STEP - REWARD_SIDE;
	list.innerSize = size(list.width, height);
	// Centres the row: five cells and four gaps take 592, so a list 640 wide has 24 on either
	// side.
	const edge = (list.width - REWARD_STEP * IN_ROW + REWARD_STEP - REWARD_SIDE) / 2;
	REWARDS.forEach((content, i) => {
		const cell = list.addChild(makeCell(content, REWARD_SIDE));
		// Reward 7 is in column 2 of row 1: x = edge + 244 and y = 628 - 244 = 384.
		cell.x = edge + (i % IN_ROW) * REWARD_STEP;
		cell.y = height - (Math.floor(i / IN_ROW) + 1) * REWARD_STEP;
	});
}

function showCells(): Node {
	const body = ui("cells");
	QUALITIES.forEach((content, i) => fillCell(body, `cell_${i + 1}`, content));
	MARKED.forEach(([content, name], i) => mark(fillCell(body, `mark_${i + 1}`, content), name));
	const list = find(body, "list", ScrollView);
	const made = page(body);
	// `fillRewards` reads the list's width, which is settled only by the layout.
	afterLayout(made, () => fillRewards(list));
	return made;
}

/**
 * Holds functions, not nodes, so only the page that is asked for gets built. The keys are the
 * names `showLook` takes.
 */
const pages = { cells: showCells, mall: showMall, hero: showHero, figures: showFigures };

/** A page by its name: cells, mall, hero or figures. */
export function showLook(name: string): Node {
	const show = pages[name as keyof typeof pages];
	// The cast above lets any string through, so an unknown name is caught here and the message
	// lists the valid ones.
	if (!show) throw new Error(`no page "${name}": ${Object.keys(pages).join(", ")}`);
	return show();
}
