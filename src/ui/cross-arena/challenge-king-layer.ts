/*
 * Draws the board of a camp's posts and the player's own post from the record that `MSG_ck_list`
 * keeps. Entering asks for the list, and its answer runs `loadUI`, which redraws the whole and
 * works out the next payday. Meanwhile `updateTime` runs every second for the countdowns, and asks
 * again quietly when that payday has passed. News of changed posts also leads to a question, while
 * a claimed salary touches the red dot alone.
 */
import { ui_tiaozhan_kfjjc_guanweitiaozhan1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, listen, moveTo, Node, Panel, pt } from "#kit";
import { bonusOf, campName, gradeName, gradeOf, postName, reachableGrade, weakened } from "#model/cross-arena/posts";
import { isOfficeHour, nextPayday, salaryRewards } from "#model/cross-arena/salary";
import { anyToClaim } from "#model/rewards/claim-state";
import { serverNow } from "#model/session";
import { ALL_GRADES, MSG_ck_list, MSG_ck_log } from "#msg/cross-arena";
import { NET } from "#net/net";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { RowList } from "#ui/widgets/row-list";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { challengeKingArgs, POSTS_CHANGED, SALARY_CLAIMED } from "./args";
import { ChallengeKingList, heightOfTerrace, type Terrace, terracesOf } from "./challenge-king-list";
import { CSATips, heardBy, secondsUntil } from "./csa-tips";

/** Each leads to the grade after its number; the first to the throne. */
const JUMPS = [1, 2, 3, 4, 5, 6];
const JUMP_TIME = 0.1;
const BAR = { aside: -172, slide: 0.3 };
/** What the screen's name covers of the stair. */
const TITLE = 80;

/** The board of a camp's posts, above what the player's own brings him. It stays as it was left. */
export class ChallengeKingLayer extends PlaceScreen {
	private readonly list = new RowList<Terrace>(() => new ChallengeKingList());
	private readonly ask = keepAsking(this, () =>
		MSG_ck_list.send(
			ALL_GRADES,
			heardBy(MSG_ck_list, () => this.loadUI()),
		),
	);
	private readonly jumpBar = find(this.ui, "panel_jumps", Panel);
	private isBarAside = false;
	/** The player's post as it was drawn last, and when it pays next. */
	private ownPost = 0;
	/**
	 * Infinity stands for no payday to wait for.
	 */
	private payday = Number.POSITIVE_INFINITY;

	constructor() {
		super({
			layout: ui_tiaozhan_kfjjc_guanweitiaozhan1_json,
			title: STRID.KFJJCGW,
			topInfo: UI_TopInfoPanel.TYPE.CORSSSERVERARENA,
			helpId: HELP_ID.CHOOSECAMP,
		});
		this.hideChatButton();
		const box = find(this.ui, "slv_kfjjcgwtz1_liebiao", Panel);
		Object.assign(box.addChild(this.list), { name: "list", size: box.size, heightOf: heightOfTerrace });
		// Grade 2 has no button of its own: button 1 goes to grade 1, button 2 to grade 3, button
		// 6 to grade 7.
		for (const jump of JUMPS)
			this.onButton(`btn_kfjjcgwtz33_gongneng${jump}`, () => this.jumpTo(jump === 1 ? 1 : jump + 1));
		this.onButton("btn_kfjjcgwtz33_xuanze", () => this.slideBar(!this.isBarAside, BAR.slide));
		this.onButton("btn_kfjjcgwtz34_lingqu", () => SceneManager.getTopLayer().showTopChallengeKingReward());
		this.onButton("btn_kfjjcgwtz34_lvli", () => this.onLog());
		listen(this, POSTS_CHANGED, () => this.ask());
		listen(this, SALARY_CLAIMED, () => this.showRewardRed());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.slideBar(false, 0);
		// Another player has logged in since: nothing of the former one's board stays.
		if (!MSG_ck_list.serverInfo.camp) this.loadUI();
		this.ask();
		// Fetched without a word to the player and without drawing; an absent reply is passed
		// over.
		NET.quietly(() => MSG_ck_log.send((reply) => reply && MSG_ck_log.recv(reply)));
		this.schedule(this.updateTime, 1);
	}
	protected override onExit(): void {
		this.unschedule(this.updateTime);
		// Forgotten together with the clock. The answer to the question that `onEnter` puts sets
		// it anew.
		this.payday = Number.POSITIVE_INFINITY;
	}

	// ---- draw

	private loadUI(): void {
		const { camp, rank, myGradeId, holdtime } = MSG_ck_list.serverInfo;
		// Without a camp there are no terraces, and the title below falls back to the general one.
		const terraces = camp ? terracesOf(camp) : [];
		if (this.list.entries.length === 0) {
			this.list.entries = terraces;
			this.list.reloadData();
		} else this.list.redraw(terraces);
		Parts.write(this, "lb_place", camp ? makeStr(STRID.KFJJCGZ, campName(camp)) : STRID.KFJJCGW);
		// With a reachable grade of 5, jumps 1 to 3 bear the mark, which lead to grades 1, 3 and
		// 4; jump 4 leads to grade 5 itself and has none.
		for (const jump of JUMPS)
			find(this.ui, `img_kfjjcgwtz33_gongneng${jump}`, Node).visible = jump < reachableGrade(rank) - 1;
		this.showOwnPost();
		this.showRewardRed();
		// He has to look for a post that is new to him, unless he has just fought for it.
		if (myGradeId && myGradeId !== this.ownPost && challengeKingArgs.type === 0)
			this.list.revealRow(terraces.findIndex(({ posts }) => posts.includes(myGradeId)));
		// Cleared only after the test above, so that it holds back the scrolling for one drawing.
		// `ownPost` likewise has to keep its old value until it has been compared.
		challengeKingArgs.type = 0;
		this.ownPost = myGradeId;
		this.payday = myGradeId ? nextPayday(gradeOf(myGradeId), holdtime, serverNow()) : Number.POSITIVE_INFINITY;
	}

	private showOwnPost(): void {
		const { myGradeId, allExploits } = MSG_ck_list.serverInfo;
		const grade = gradeOf(myGradeId);
		// The throne goes by the name of its grade, any other post by its own.
		const name = grade === 1 ? gradeName(grade) : postName(myGradeId);
		const bonus = bonusOf(grade);
		this.write("lb_kfjjcgwtz34_neirong1", myGradeId ? name : STRID.WWW2);
		this.write("lb_kfjjcgwtz34_neirong2", allExploits);
		for (const line of [1, 2, 3]) {
			// Beyond the last bonus `one` is undefined, and so is what both the name's and the
			// value's label are given.
			const one = bonus[line - 1];
			Parts.writeOrHide(this.ui, `lb_kfjjcgwtz34_shuxing${line}`, one && `${one.name}:`);
			Parts.writeOrHide(this.ui, `lb_kfjjcgwtz34_shuxingzhi${line}`, one && `+${one.value}`);
		}
		find(this.ui, "lb_kfjjcgwtz34_tiaoti", Node).visible = bonus.length < 3;
		this.showPeaceOrPower();
	}

	private showPeaceOrPower(): void {
		const { myGradeTime, myXueruo, ownFigthing } = MSG_ck_list.serverInfo;
		// One pair of labels serves two things. While at least a second of peace is left it shows
		// the countdown, then the fighting power, lowered by `myXueruo`: a value of 20 adds
		// "(80%)".
		const peace = secondsUntil(myGradeTime);
		const power = `${UI_Tools.getNumString(weakened(ownFigthing, myXueruo))}(${100 - myXueruo}%)`;
		this.write("lb_kfjjcgwtz34_biaoti", `${peace < 1 ? STRID.ZL : STRID.BHSJ}:`);
		this.write("lb_kfjjcgwtz34_neirong3", peace < 1 ? power : CSATips.showTimeTips(peace, true));
	}

	private showRewardRed(): void {
		const button = this.button("btn_kfjjcgwtz34_lingqu");
		UI_Tools.showRedDotAction(
			button,
			anyToClaim(salaryRewards(MSG_ck_list.serverInfo)),
			pt(button.width - 8, button.height - 6),
		);
	}

	/**
	 * An arrow function kept in a field, so that `unschedule` is given the very function that
	 * `schedule` got. Outside office hours a payday that has passed stays set, and the question
	 * follows at the first tick within them.
	 */
	private readonly updateTime = (): void => {
		this.showPeaceOrPower();
		for (const line of this.list.cells) if (line instanceof ChallengeKingList) line.updateTime();
		// A second late, so that the server has paid whichever clock is ahead.
		if (secondsUntil(this.payday) > -1 || !isOfficeHour(serverNow())) return;
		// Cleared before asking, or every further second would ask again. `loadUI` sets the next
		// one from the answer.
		this.payday = Number.POSITIVE_INFINITY;
		this.ask.quietly();
	};

	// ---- taps

	private jumpTo(grade: number): void {
		const { list } = this;
		// Gives -1 for a grade without a terrace, for instance while no camp is loaded; the list
		// then stays where it is.
		const first = list.entries.findIndex((terrace) => terrace.grade === grade);
		if (first >= 0) list.glideTo(pt(0, list.offset.y + list.height - TITLE - list.topOf(first)), JUMP_TIME, false);
	}

	private slideBar(isAside: boolean, seconds: number): void {
		const { jumpBar } = this;
		const x = isAside ? BAR.aside : 0;
		// Noted before the bar has arrived, so a tap during the slide already turns it back.
		this.isBarAside = isAside;
		find(this.ui, "img_kfjjcgwtz33_zhishi1", Node).visible = !isAside;
		find(this.ui, "img_kfjjcgwtz33_zhishi2", Node).visible = isAside;
		// A slide still under way would go on pulling the bar towards its former goal.
		jumpBar.stopActions();
		if (seconds > 0) jumpBar.run(moveTo(seconds, x, jumpBar.y));
		else jumpBar.x = x;
	}

	private onLog(): void {
		const show = (): void => {
			// The answer may come after the player has left the screen; the log must not open over
			// another one.
			if (this.running) SceneManager.getTopLayer().showTopChallengeKingLog(MSG_ck_log.serverInfo.list);
		};
		NET.asQuestion(() => MSG_ck_log.send(heardBy(MSG_ck_log, show)));
	}
}
