/*
 * Builds one sheet of the campaign map by hanging city widgets into the numbered place panels of a
 * layout. Each city widget is named after its id, and the map screen later finds it by that name
 * to scroll to it. The player's progress is read while a city is built, so its look and its tap
 * action stay as they were at that moment.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { territoryInfo } from "#cfg/messages.gen";
import { getIconPath, ui_ditu_chengchi_json, ui_ditu_tu_json, ui_ditu_tu2_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { find, forever, Node, Panel, Picture, type Point, pt, scaleTo, sequence, size, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Filter } from "#utils/filter";
import { createEarth } from "./earth-point";

type City = ConfigRow<"CityInformation">;

/** The north, and the south. */
const SHEETS = [ui_ditu_tu_json, ui_ditu_tu2_json];

/** One sheet of the map with its cities. */
export class UI_MapCell extends Node {
	static readonly SIZE = size(1600, 1086);
	/**
	 * The map cuts its city list into runs of this length, so city 26 of the list opens the second
	 * sheet.
	 */
	static readonly PLACES = 25;
	static readonly EARTH_PLACES = 2;

	/** `index`: from 0. */
	constructor(cities: readonly City[], index: number) {
		super();
		// The two layouts alternate: index 0 takes the north, 1 the south, 2 the north again.
		const ui = this.addChild(UI_Tools.getUI(SHEETS[index % SHEETS.length] as string));
		for (const [i, city] of cities.entries()) find(ui, `place${i + 1}`, Panel).addChild(createCity(city));
	}

	/** `place`: from 0. */
	showEarth(place: number, info: territoryInfo): void {
		const holder = find(this, `earth${place + 1}`, Panel);
		// Clears an earlier point, so that a second listing does not stack on the first.
		holder.removeChildren();
		holder.addChild(createEarth(info));
	}

	/** Null for a city of another sheet. */
	placeOf(cityId: number): Point | null {
		// The position is that of the panel holding the city, measured within the sheet and
		// without the sheet's own scale.
		return this.byName(`city${cityId}`)?.parent?.position ?? null;
	}
}

function createCity({ cityid, cityname, citypicture }: City): Widget {
	const cell = UI_Tools.getUI(ui_ditu_chengchi_json);
	cell.name = `city${cityid}`;
	cell.anchor = pt(0.5, 0.5);
	const picture = find(cell, "img_city", Picture);
	picture.file = getIconPath(citypicture);
	find(cell, "lb_name", Text).text = cityname;
	const player = DataManager.roleBaseInfo;
	// A city without an event record is grey, has no name plate and gets no click handler.
	if (!player.getEventCityById(cityid)) {
		Filter.grayScale(picture);
		find(cell, "panel_name", Panel).visible = false;
		return cell;
	}
	// Ids may be texts, hence `int` before the strict comparison.
	if (int(cityid) !== player.guajicity)
		return UI_Tools.onClick(cell, () => SceneManager.getTopLayer().showCityInfoLayer(cityid, true));
	const sign = find(cell, "img_here", Picture);
	sign.visible = true;
	// The sign of the current city swells to 1.3 and shrinks back to 1 without end.
	sign.run(forever(sequence(scaleTo(1, 1.3), scaleTo(1, 1))));
	return UI_Tools.onClick(cell, () => SceneManager.showLayer(LAYER_ID.FUBEN));
}
