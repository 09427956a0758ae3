/*
 * Lists the rewards that wait for the player and claims them one entry at a time. The layer holds
 * on to the array it was opened with, and REWARDS_CHANGED redraws the rows from it or closes the
 * pop-up when it has run empty. A row knows only its entry and a claim function; sending, showing
 * the reward and refreshing are the layer's part.
 */
import type { WaitingReward } from "#cfg/messages.gen";
import { ui_lingjiangzhongxin1_json, ui_lingjiangzhongxin2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { Button, find, listen, Panel, pt, RichText, ScrollView, size, Text } from "#kit";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { contentsOf, desTime } from "#model/rewards/waiting-rewards";
import { MSG_get_rewards, MSG_rewards_list, REWARDS_CHANGED } from "#msg/rewards";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, listIn } from "#ui/widgets/row-list";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

const ROW = 226;
const SLOT = 94;

/**
 * Used for the row and for the reward shown after the claim, so both give the same counts. A count
 * of 2 with a `multiple` of 3 gives 6; a missing count is taken as 0.
 */
function thingsOf(entry: WaitingReward): ItemRecord[] {
	const { rewards, multiple } = contentsOf(entry);
	return getItemListByStr(rewards).map((item) => ({ ...item, num: (item.num ?? 0) * multiple }));
}

/** What the server holds for the player, to be claimed one by one. */
export class RewardsCenterLayer extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_ljzx1_tuijian", Panel),
		ROW,
		() => new UI_RewardsCenterPanel((entry) => this.lingqu(entry)),
	);
	/** The message's own list: a claim takes its entry out. */
	private waiting: readonly WaitingReward[] = [];
	private readonly ask = keepAsking(this, () => MSG_rewards_list.send(onReply(MSG_rewards_list.recv)));

	constructor() {
		super(ui_lingjiangzhongxin1_json, ["btn_ljzx1_guanbi"]);
		// The list gets a copy, so that taking an entry out of `waiting` doesn't change the rows
		// under it.
		listen(this, REWARDS_CHANGED, () =>
			this.waiting.length > 0 ? this.list.redraw([...this.waiting]) : this.remove(),
		);
		this.ask.whenCaughtUp();
	}

	open(arr: readonly WaitingReward[]): void {
		// Must stay the same array, not a copy: a copy would keep entries already claimed, and the
		// pop-up would never find it empty.
		this.waiting = arr;
		this.list.present([...arr]);
	}

	/**
	 * The things and their kinds are worked out before sending, as both outcomes need the kinds
	 * for the refresh.
	 */
	private lingqu(entry: WaitingReward): void {
		const things = thingsOf(entry);
		const kinds = things.map(({ type }) => type);
		MSG_get_rewards.clientInfo = { type: entry.type ?? 0, id: entry.id ?? 0 };
		const granted = (): void => {
			// `recv` gets the claimed entry, not the server's reply, since that is what has to go
			// from the list.
			MSG_get_rewards.recv(entry);
			UI_Tools.showReward(things, true);
			afterRefresh(kinds);
		};
		// A refusal: it may have been paid already, to another phone.
		MSG_get_rewards.send(onReply(granted, {}, () => afterRefresh(kinds, this.ask.quietly)));
	}
}

class UI_RewardsCenterPanel extends ListRow<WaitingReward> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_lingjiangzhongxin2_json));
	private readonly strip = find(this.ui, "slv_ljzx2_jiangli", ScrollView);

	constructor(private readonly claim: (entry: WaitingReward) => void) {
		super();
	}

	/**
	 * A row may be filled again for another entry, so everything is set anew, the button's handler
	 * included.
	 */
	initData(entry: WaitingReward): void {
		const { title, words } = contentsOf(entry);
		find(this.ui, "lb_ljzx2_biaoti", Text).text = title;
		find(this.ui, "lb_ljzx2_shijian", Text).text = desTime(entry.time ?? 0);
		// The words mix plain strings with table rows of heroes. A hero becomes his name, in the
		// colour one above his quality: 4 is coloured as 5.
		find(this.ui, "lb_ljzx2_shuoming", RichText).elements = words.map((part) =>
			typeof part === "string"
				? { text: part }
				: { text: part.Tankname, color: UI_Tools.getColorWithQualityBlack(int(part.TankQuality) + 1) },
		);
		UI_Tools.onClick(find(this.ui, "btn_ljzx2_lingqu", Button), () => this.claim(entry));

		const { strip } = this;
		const things = thingsOf(entry);
		// Without this the things of the previous entry would stay beside the new ones.
		strip.removeChildren();
		// Seven things need 7 × 94 = 658. The inner width never falls below the strip's own, and
		// touch is on only when there is something to scroll.
		strip.innerSize = size(Math.max(strip.width, SLOT * things.length), strip.height);
		strip.touchEnabled = strip.innerSize.width > strip.width;
		things.forEach((thing, at) => {
			const cell = strip.addChild(new ItemCell().showItem({ ...thing, name: "" }).openDetailOnTap(thing));
			// The half slot centres each cell in its place: x 47, 141, 235 and so on.
			cell.position = pt(SLOT * (at + 0.5), strip.height / 2);
		});
		// Otherwise a reused row would keep the scroll position of its previous entry.
		strip.scrollTo({ horizontal: 0 });
	}
}
