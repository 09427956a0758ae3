/*
 * Shows ways in a scrolling list of fixed size, or a notice when there are none.
 */
import { STRID } from "#cfg/texts";
import { pt, ScrollView, size, Text, Widget } from "#kit";
import type { Way } from "#model/details/get-path";
import { createOneWidget, fillWithWays } from "./get-path-rows";

/** The ways to obtain something, within another page. */
export class PathDetailScrollView extends Widget {
	private readonly list = this.addChild(new ScrollView(), 10);
	private readonly nothing = this.addChild(new Text(STRID.ZWKFHD));

	constructor() {
		super();
		this.size = size(588, 278);
		// Fills the whole widget: 278 high, it has room for two rows of 132 and a little more.
		this.list.size = this.size;
		this.nothing.position = pt(this.width / 2, this.height / 2);
	}

	reloadData(ways: readonly (Way | null)[]): void {
		this.nothing.visible = ways.length === 0;
		fillWithWays(this.list, ways, createOneWidget);
	}
}
