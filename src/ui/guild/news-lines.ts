/** What has happened in the guild, in words and colours. */
import type { guidDynamic } from "#cfg/messages.gen";
import { ui_juntuan_zhihuibu_dongtai_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, type RichElement, RichText, rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { NEWS_TYPE } from "#model/guild/kinds";
import { roster } from "#model/guild/members";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";

const FAINT = rgb(128, 92, 40);
const MARKED = rgb(181, 48, 31);
const GREEN_QUALITY = 2;
const CAMPS = [STRID.CAMP1, STRID.CAMP2, STRID.CAMP3, STRID.CAMP4];

/** Fixed words and what varies, in turns. */
function wordsOf({ Type, Desc = "" }: guidDynamic): string[] {
	// Parts that are missing become empty strings, so "3,Name" gives `d0` "3", `d1` "Name" and two
	// blanks.
	const [d0 = "", d1 = "", d2 = "", d3 = ""] = Desc.split(",");
	const nameOf = (uid: string): string | undefined =>
		roster().groupRoleList.find(({ roleGuidUid }) => roleGuidUid === uid)?.roleName;
	switch (Type) {
		case NEWS_TYPE.JOINED:
			return [STRID.HYING, d0, STRID.JRJTCW];
		case NEWS_TYPE.LEFT:
			return [STRID.YYXNBH, d0, STRID.ARLKLL];
		case NEWS_TYPE.OFFERED: {
			const offering = DataManager.getBaseGuidHeavenById(d0);
			// An offering without a config row gives no words, so the news row shows its time
			// alone.
			return offering ? [STRID.CY, d1, STRID.DJTJDJ, `[${offering.name}]`, STRID.WJTZJ, offering.exp, STRID.DJY] : [];
		}
		case NEWS_TYPE.CAMP_FELL:
			// Camps count from 1 in the message: "2" picks `CAMPS[1]`. A number out of range
			// leaves empty brackets.
			return [STRID.ZTYQXX, `[${CAMPS[int(d0) - 1] ?? ""}]`, STRID.WJTZJL, d1, STRID.DJY];
		case NEWS_TYPE.IMPEACHED:
			// The roster's present name comes first; the name sent along serves for someone no
			// longer in it.
			return [STRID.YJTZ, nameOf(d1) ?? d3, STRID.BTH, nameOf(d0) ?? d2, STRID.CWLXDJ];
		default:
			return [];
	}
}

/**
 * Odd places are coloured as the varying parts, so each list from `wordsOf` must start with fixed
 * words and alternate.
 */
const createNews = (news: guidDynamic): RichElement[] => [
	{ text: `[ ${news.Dynametime ?? ""} ] `, color: FAINT },
	...wordsOf(news).map((text, at) => (at % 2 ? { text, color: MARKED } : { text })),
];

/** As the keeper of the altar tells of an offering. */
export function offeringLine(kind: number, name: string): RichElement[] {
	const [green, own] = [GREEN_QUALITY, kind + 1].map((quality) => ({
		color: UI_Tools.getColorWithQualityBlack(quality),
	}));
	// One look for each of the seven words of an offering: the name (1), the experience (5) and
	// the closing words (6) are green, the offering (3) has its own quality. Kind 2 thus gets the
	// colour of quality 3. A change to that list in `wordsOf` must be matched here.
	const looks = [{}, green, {}, own, {}, green, green];
	return wordsOf({ Type: NEWS_TYPE.OFFERED, Desc: `${kind},${name}` }).map((text, at) => ({ text, ...looks[at] }));
}

export class NewsRow extends LayoutRow<guidDynamic> {
	static readonly HEIGHT = 92;

	private readonly line = find(this.ui, "rt_news", RichText);

	constructor() {
		super(ui_juntuan_zhihuibu_dongtai_json);
		// `line` is already set here, since fields are initialised as soon as `super` returns.
		this.line.wrapWidth = 640;
	}

	initData(news: guidDynamic): void {
		this.line.elements = createNews(news);
	}
}
