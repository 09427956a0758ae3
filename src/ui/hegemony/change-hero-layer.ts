import { makeStr, STRID } from "#cfg/texts";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { MSG_crossServerHegemony_changeHero } from "#msg/hegemony";
import type { ReplyCallback } from "#net/net";
import { PickOne } from "#ui/widgets/pick-one";

/** Another hero for a site. It closes with the choice, and `callback` hears what the server makes of it. */
export class TopCrossServerHegemonyChangeHeroLayer extends PickOne {
	open(site: number, callback: ReplyCallback<"5208">): void {
		this.offer(
			{
				title: STRID.KFZBHR,
				things: CrossServerHegemonyManager.getUnsiteHeroList,
				describe: ({ tankdamping }) => ({ values: makeStr(STRID.SHIQIN, tankdamping), caption: STRID.SHANGZHEN }),
			},
			({ id }) => MSG_crossServerHegemony_changeHero.send(id, site, callback),
		);
	}
}
