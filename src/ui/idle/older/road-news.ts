/** Two ways of telling what has happened on the road. */

import type { eventRecord } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import {
	type Armature,
	type Color,
	delay,
	director,
	moveBy,
	Picture,
	pt,
	RichText,
	rgb,
	type Size,
	sequence,
	size,
	WHITE,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { momentOf, two } from "#model/moment";
import { shownQuality } from "#model/shown-quality";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, RowList } from "#ui/widgets/row-list";

type Run = [text: string, color?: Color];

/** As "12-26 09:05:00", where the device stands. */
function stamp(time: number): string {
	const { month, day, clock } = momentOf(time);
	return `${two(month)}-${two(day)} ${clock}`;
}

/**
 * Gives one of three results: the time with a red notice when there was no reward, nothing at all
 * when the hero is unknown, or the full sentence. The reward is checked first, so a record without
 * one is told even if its hero cannot be found.
 */
function told({ tankSeqId = "", eventid = 0, eventreward, creattime }: eventRecord): Run[] {
	const when: Run = [`[${stamp(Number(creattime))}]   `];
	if (!eventreward) return [when, [STRID.BBYMWF, rgb(255, 0, 0)]];
	const hero = DataManager.roleBaseInfo.getTankByTankId(tankSeqId);
	const event = DataManager.getBaseEventPointById(eventid);
	if (!hero) return [];
	// Each thing becomes two runs, a separator and then its name with the amount. For two things
	// the list is separator, A, separator, B, and the slice(1) below drops the leading separator.
	// An empty list stays empty.
	const things = getItemListByStr(eventreward).flatMap((item): Run[] => [
		[" , "],
		[`${item.name} x${item.num}`, UI_Tools.getColorWithQuality(shownQuality(item))],
	]);
	// An unknown event leaves an empty name but does not stop the sentence. Its quality is raised
	// by 3 before the colour is looked up, so an event of quality 1 takes the colour of quality 4.
	return [
		when,
		[hero.getFullName(), UI_Tools.getColorWithQuality(hero.getQuality(), true)],
		[STRID.BDC],
		[event?.name ?? "", UI_Tools.getColorWithQuality(int(event?.quality) + 3)],
		[STRID.HDE],
		...things.slice(1),
	];
}

const RECORD_ROW = size(670, 80);

/** The road's finished events, the first one lowest. */
export function createTableView(area: Size, recordList: readonly eventRecord[]): RowList<eventRecord> {
	const table = new RowList(() => new UI_AdventureRecordCell());
	table.size = area;
	table.fillsFromTop = false;
	table.heightOf = () => RECORD_ROW.height;
	table.entries = recordList;
	// Comes last, when the size, the row height and the entries are all set.
	table.reloadData();
	return table;
}

class UI_AdventureRecordCell extends ListRow<eventRecord> {
	/**
	 * Created before the constructor body runs, which is why the body can already place it.
	 */
	private readonly words = this.addChild(new RichText(620));

	constructor() {
		super();
		this.size = RECORD_ROW;
		this.words.position = pt(this.width / 2, this.height / 2);
		const line = this.addChild(new Picture("skin/line"));
		line.stretch(this.width, 2);
		line.x = this.width / 2;
	}

	initData(record: eventRecord): void {
		// Replaces all the runs, so a reused cell keeps nothing of its former record, and a record
		// that yields no runs leaves the row blank. Runs without a colour turn white here.
		this.words.elements = told(record).map(([text, color = WHITE]) => ({ text, color }));
	}
}

/** The name of the player's furthest city shines out, and flies away. */
export function ShowNewCityAnim(): Armature {
	const figure = UI_Tools.createNewUIAnimation("xinchengkaiqi");
	const name = UI_Tools.createLabelWithQuality(DataManager.roleBaseInfo.getMaxCity()?.baseInfo.cityname ?? "", 55, 7);
	name.x = 30;
	// The label takes the place of a bone's display, so it moves with the animation instead of
	// needing moves of its own.
	UI_Tools.changeBoneDisplay(figure, "Layer6", name);
	figure.position = pt(director.width / 2, director.height / 2);
	figure.onMovement = (event) => event === "complete" && figure.remove();
	figure.play(0);
	// Waits 1.4 seconds, then flies off within a quarter of a second. The figure is removed by the
	// animation's own completion above, not by the end of this sequence.
	figure.run(sequence(delay(1.4), moveBy(0.25, 240, -450)));
	director.scene?.addChild(figure, 1000);
	return figure;
}
