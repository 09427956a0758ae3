/*
 * Shows three tabs: friends to invite, tasks with their rewards, and the reward for binding. On
 * entry it uses the friends already listed or asks for them, and the listing event then leads to
 * open, which sorts them, downloads their heads if needed and shows the friends tab. Presenting a
 * list happens when a tab is shown, while news about invitations or the player's record only
 * redraws what is there.
 */
import { ui_haoyouyaoqing1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, listen, Panel, Widget } from "#kit";
import { bindAward, type InviteTask, inviteTasks } from "#model/invite/invite-tasks";
import { readSocialFriends, type SocialFriend } from "#model/invite/social-friends";
import { FRIENDS_LISTED, VeshkaManager } from "#model/invite/veshka-manager";
import { getItemListByStr } from "#model/items";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { claimState } from "#model/rewards/claim-state";
import { askInviteState, Msg_get_fbfriends } from "#msg/invite";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { hasPages } from "#ui/framework/window-shape";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { ItemRow } from "#ui/widgets/item-row";
import { listIn } from "#ui/widgets/row-list";
import { lightTab } from "#ui/widgets/tab-frame";
import { fetchHeads } from "./heads";
import { claimBindReward, claimTask, INVITES_CHANGED, isBindRewardClaimed } from "./requests";
import { isInvited, UI_FBFriendPanel } from "./social-friend-row";

const BTN = { FRIEND: 1, TASK: 2, BIND: 3 } as const;
const TABS = [
	{ id: BTN.FRIEND, button: "btn_hyyq1_yaoqing", page: "panel_friends" },
	{ id: BTN.TASK, button: "btn_hyyq1_huanxing", page: "panel_tasks" },
	{ id: BTN.BIND, button: "btn_hyyq1_fenxiang", page: "pl_hyyq1_bangding" },
];
const MOST_REWARDS = 3;

function describe({ id, desc, condition, award }: InviteTask): Claim {
	// The finished tasks come as ids joined by commas. Splitting them compares whole ids, so task
	// "1" is not found in "11,12".
	const { friendNum, taskInfo } = Msg_get_fbfriends.serverInfo;
	const isReached = friendNum >= int(condition);
	return {
		title: desc,
		rewards: getItemListByStr(award).slice(0, MOST_REWARDS),
		note: isReached ? "" : `${STRID.JD}: ${friendNum}/${condition}`,
		state: claimState(isReached, isReached && taskInfo.split(",").includes(id)),
		// Passes the id as a number, though the comparison above needs it as text.
		claim: () => claimTask(int(id)),
	};
}

/** Friends from the social network to invite, and the rewards for it. Whoever opens it has asked the server first. */
export class FBFriendsLayer extends FullScreen {
	static readonly BTN = BTN;

	private readonly friends = listIn(
		find(this.ui, "slv_hyyq1_liebiao", Panel),
		UI_FBFriendPanel.HEIGHT,
		() => new UI_FBFriendPanel(),
	);
	private readonly tasks = claimList(find(this.ui, "panel_tasks", Panel), describe);
	private list: SocialFriend[] = [];
	private curTab: number | null = null;
	/**
	 * True while heads are being downloaded, so a second listing event does not start another
	 * round.
	 */
	private isLoading = false;

	constructor() {
		super(ui_haoyouyaoqing1_json);
		const rewards = ItemRow.inBox(find(this.ui, "panel_rewards", Panel), MOST_REWARDS, { centred: true });
		rewards.show(getItemListByStr(bindAward()).slice(0, MOST_REWARDS));

		this.onButton("btn_hyyq1_fanhui", () => SceneManager.showLastLayer());
		this.onButton("btn_hyyq1bd_lingqu", claimBindReward);
		// A tap on the open tab does nothing, which spares its list from being presented anew.
		for (const { id, button } of TABS) this.onButton(button, () => id !== this.curTab && this.showTab(id));
		listen(this, FRIENDS_LISTED, () => this.open());
		listen(this, INVITES_CHANGED, () => this.redraw());
		// The answer may arrive after the screen has been left, so it is checked again before
		// drawing.
		listen(this, RECORD_CAUGHT_UP, () => askInviteState(() => this.running && this.redraw()));
		hasPages(
			this,
			() => this.curTab,
			(tab) => tab !== null && this.showTab(tab),
		);
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.EQUIP);
		this.redraw();
		if (VeshkaManager.FriendsList.length > 0) this.open();
		else VeshkaManager.getEnableInviteFriendsList();
	}

	private open(): void {
		if (this.isLoading) return;
		// A finished list has been through the download before, so it is shown at once. Otherwise
		// the raw entries are read into friends whose heads are still to be fetched.
		const finished = VeshkaManager.getFbFriendsList();
		const all = finished ?? readSocialFriends(VeshkaManager.FriendsList);
		// Sorts a copy, leaving the stored order alone. False counts as 0, so friends not yet
		// invited come first, and each group keeps its order: invited, not, invited, not becomes
		// second, fourth, first, third.
		this.list = [...all].sort((one, other) => Number(isInvited(one)) - Number(isInvited(other)));
		this.write("lb_hyyq3_shuliang", all.length);
		find(this.ui, "lb_empty", Widget).visible = all.length === 0;
		if (finished || all.length === 0) return this.showTab(BTN.FRIEND);
		this.isLoading = true;
		// The heads are written into the friend objects that both lists share, so storing "all"
		// keeps the pictures too. This happens even if the player has left; only the tab needs the
		// screen to be running. The overlay has to be taken away here, because fetchHeads leaves
		// it up.
		fetchHeads(this.list, () => {
			this.isLoading = false;
			SceneManager.getTopLayer().removeConnecting();
			VeshkaManager.setFbFriendsList(all);
			if (this.running) this.showTab(BTN.FRIEND);
		});
	}

	/**
	 * Also serves the first showing, when no tab is set yet. The binding page has no list to
	 * present; its button is kept current by redraw.
	 */
	showTab(tab: number): void {
		this.curTab = tab;
		for (const { id, button, page } of TABS) {
			lightTab(this.button(button), id === tab);
			find(this.ui, page, Widget).visible = id === tab;
		}
		if (tab === BTN.FRIEND) this.friends.present(this.list);
		if (tab === BTN.TASK) this.tasks.present(inviteTasks());
	}

	/** Keeps the place in the lists. */
	private redraw(): void {
		this.friends.redraw();
		this.tasks.redraw();
		this.write("lb_hyyq1bd_lingqu", isBindRewardClaimed() ? STRID.YLQ : STRID.LQ);
		this.button("btn_hyyq1bd_lingqu").bright = !isBindRewardClaimed();
	}
}
