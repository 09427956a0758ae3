/** The palace stair. Its posts stand in lines, a terrace each, so that only those in sight are built. */
import { ui_tiaozhan_kfjjc_guanweitiaozhan3_1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Node, pt } from "#kit";
import { BOTTOM_GRADE, GRADES, gradeName, limitOf, postsOf } from "#model/cross-arena/posts";
import { LOT_BONUS, salaryOf } from "#model/cross-arena/salary";
import { MSG_ck_list } from "#msg/cross-arena";
import { SceneManager } from "#ui/framework/scene-manager";
import { LayoutRow } from "#ui/widgets/layout-row";
import { oneOfficer } from "./one-officer";

const HEIGHT = { throne: 490, terrace: 250, steps: 112 };
/** Where the posts of a line stand, by how many they are. */
const COLUMNS = [[360], [220, 500], [162, 360, 558]];
const FOOT = { throne: 50, terrace: 22 };

export interface Terrace {
	grade: number;
	posts: number[];
	/** The first line of a grade has the steps that bear its terms. */
	hasSteps: boolean;
}

export const terracesOf = (camp: number): Terrace[] =>
	GRADES.flatMap((grade) => {
		const posts = postsOf(camp, grade);
		const abreast = grade === 2 ? 2 : COLUMNS.length;
		return Array.from({ length: Math.ceil(posts.length / abreast) }, (_, line) => ({
			grade,
			posts: posts.slice(line * abreast, (line + 1) * abreast),
			hasSteps: line === 0,
		}));
	});

export const heightOfTerrace = ({ grade, hasSteps }: Terrace): number =>
	(grade === 1 ? HEIGHT.throne : HEIGHT.terrace) + (hasSteps ? HEIGHT.steps : 0);

export class ChallengeKingList extends LayoutRow<Terrace> {
	private readonly officers = COLUMNS.map(() => this.addChild(new oneOfficer()));
	private grade = 0;

	constructor() {
		super(ui_tiaozhan_kfjjc_guanweitiaozhan3_1_json);
		this.onButton("btn_kfjjcgwtz31_bangzhu", () => SceneManager.getTopLayer().showTopChallengeKingHelp(this.grade));
	}

	initData({ grade, posts, hasSteps }: Terrace): void {
		const { crossArenaList, officerway } = MSG_ck_list.serverInfo;
		const isThrone = grade === 1;
		const part = (name: string): Node => find(this.ui, `img_kfjjcgwtz31_${name}`, Node);
		this.grade = grade;
		// The throne's steps lead down from it; all others lead down to their terrace.
		Object.assign(part("mianban"), { visible: hasSteps, y: isThrone ? 0 : HEIGHT.terrace });
		Object.assign(part("diwang"), { visible: isThrone, y: HEIGHT.steps });
		part("di").visible = !isThrone;
		this.write("alb_kfjjcgwtz31_tiaoti", gradeName(grade));
		this.write("lb_kfjjcgwtz31_tishi", grade === BOTTOM_GRADE ? STRID.WTJ : STRID.XKFJJCPM + limitOf(grade));
		this.write("lb_kfjjcgwtz31_huode2", officerway ? `${salaryOf(grade, true)}(+${LOT_BONUS}%)` : salaryOf(grade));
		for (const [at, officer] of this.officers.entries()) {
			officer.position = pt(COLUMNS[posts.length - 1]?.[at] ?? 0, isThrone ? HEIGHT.steps + FOOT.throne : FOOT.terrace);
			officer.show(crossArenaList[grade]?.[posts[at] ?? 0]);
		}
	}

	updateTime(): void {
		for (const officer of this.officers) officer.updateTime();
	}
}
