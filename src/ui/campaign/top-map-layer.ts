import { ui_ditu_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, pt, ScrollView, size } from "#kit";
import { CityManager } from "#model/campaign/city-manager";
import { DataManager } from "#model/data-manager";
import { MSG_earthFight_info } from "#msg/territory";
import { NET } from "#net/net";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";
import { UI_MapCell } from "./map-sheet";

/** The campaign map: all cities of the road, on sheets that lie side by side. */
export class TopMapLayer extends PlaceScreen {
	private readonly scroll = find(this.ui, "scroll", ScrollView);
	private mapItemList: UI_MapCell[] = [];

	constructor() {
		super({ layout: ui_ditu_json, title: STRID.ZYDT });
		this.scroll.bounces = false;
	}

	protected override onEnter(): void {
		super.onEnter();
		this.createMap();
	}

	/** Puts the territories on the sheets. Switched off: they have a screen of their own. */
	initEarth(): void {
		const { EARTH_PLACES } = UI_MapCell;
		const listed = onReply<"4101">(({ territoryinfo = [] }) => {
			if (!this.alive) return;
			for (const [i, info] of territoryinfo.entries())
				this.mapItemList[Math.floor(i / EARTH_PLACES)]?.showEarth(i % EARTH_PLACES, info);
		});
		NET.asQuestion(() => MSG_earthFight_info.send(listed));
	}

	/** Puts a city into the middle, once its sheet is there. */
	lookAt(cityId: number): void {
		const view = this.scroll;
		for (const sheet of this.mapItemList) {
			const place = sheet.placeOf(cityId);
			if (!place) continue;
			const [x, y] = [sheet.x + place.x * sheet.scale, place.y * sheet.scale];
			view.offset = view.within(pt(view.width / 2 - x, view.height / 2 - y));
		}
	}

	/** One sheet a frame. On tall phones they grow, so that they fill the window. */
	private createMap(): void {
		const view = this.scroll;
		const { SIZE, PLACES } = UI_MapCell;
		const sheets = UI_Tools.getNewArray(CityManager.getCityList(), PLACES);
		const scale = Math.max(1, view.height / SIZE.height);
		view.removeChildren();
		this.mapItemList = [];
		view.innerSize = size(SIZE.width * scale * sheets.length, SIZE.height * scale);
		let built = 0;
		const createOneMap = (): void => {
			const sheet = view.addChild(new UI_MapCell(sheets[built] ?? [], built), -built);
			this.mapItemList.push(sheet);
			// They drift on over the next sheet.
			const clouds = view.addChild(UI_Tools.createNewUIAnimation("ditu_yun"), 1);
			clouds.play(0);
			for (const part of [sheet, clouds]) {
				part.scale = scale;
				part.x = SIZE.width * scale * built;
			}
			built++;
			this.lookAt(DataManager.roleBaseInfo.guajicity);
		};
		if (sheets.length > 0) this.schedule(createOneMap, 0, sheets.length);
	}
}
