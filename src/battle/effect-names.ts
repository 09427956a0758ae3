/** Figures by the effect ids of the older battle layer. */

export const SkillRange = { FAR: 1, NEAR: 2 } as const;

/** For a value the ids that have it, as in "4,5,25-30". */
function lookup<T>(otherwise: T, lines: readonly (readonly [ids: string, value: T])[]): (id: number) => T {
	// The text is split anew at each call, and one fitting part is enough. For "4,5,25-30" and id
	// 27 the parts 4 and 5 fail, and 25-30 fits.
	const has = (ids: string, id: number): boolean =>
		ids.split(",").some((range) => {
			// A single number has no second half, so it becomes a range from itself to itself: "4"
			// means 4 to 4.
			const [from = 0, to = from] = range.split("-").map(Number);
			// Both ends belong to the range, so 25 and 30 fit "25-30" and 31 doesn't. The lower
			// number has to come first, or nothing fits.
			return from <= id && id <= to;
		});
	// Lines are tried from the top and the first that fits wins, so an id listed twice gets the
	// upper value. An id on no line gets `otherwise`: `getSkillById(24)` gives
	// "jineng_chuancigongji", while 9 gives "jineng_shandianlian". The returned function doesn't
	// use `this`, so it still works when `BattleTools` spreads these names into itself.
	return (id) => lines.find(([ids]) => has(ids, id))?.[1] ?? otherwise;
}

// biome-ignore format: several a line
export const effectNames = {
	/** How many effects there are for normal attacks, skills and combined skills. */
	PT_NUM: 31,
	JN_NUM: 29,
	HT_NUM: 15,

	getNormalSkillRange: lookup<number>(SkillRange.FAR, [["4,5,25-30", SkillRange.NEAR]]),
	getSuperSkillRange: lookup<number>(SkillRange.FAR, [["5-8,24", SkillRange.NEAR]]),

	getSkillById: lookup("jineng_shandianlian", [
		["1", "jineng_qianglituji"], ["2", "jineng_pojiagongji"], ["3", "jineng_yazhigongji"], ["4", "jineng_rerongfeidan"],
		["5", "jineng_sanlianzhan"], ["6", "jineng_yuedongzhongji"], ["7", "jineng_xianxingqiege"],
		["8", "jineng_shuangchongxianxingqiege"], ["12", "jineng_juhemaichong"], ["13", "jineng_gaojuhemaichong"],
		["14,15", "maichong_1_tanshe1"], ["16", "jineng_yangdianzipochengpao"], ["17", "jineng_weixingpao"],
		["18", "jineng_chaoluoxuanguangshupao"], ["22,23", "jineng_jiaxue1"], ["24", "jineng_chuancigongji"],
	]),
	getSkillAttackEffectById: lookup("", [
		["1-3", "shouji_jiqiang"], ["4", "jineng_shouji_rerongfeidan"], ["5,7,8,24", "jineng_shouji_jinshen"],
		["12,13", "jineng_shouji_juhemaichong"], ["14,15", "shouji_maichong"], ["16", "shouji_jiguang"],
		["17,19-21,27-29", "jineng_shouji_weixingpao"], ["18", "jineng_shouji_juji"],
	]),
	getCoSkillAttackEffectById: lookup("", [["4", "hetijineng_4_1"]]),
	getNormalAttackEffectById: lookup("", [
		["1,2", "shouji_jiqiang"], ["3", "shouji_dadaodan"], ["4,25-30", "shouji_jinshen"], ["6-8", "shouji_xiaodaodan"],
		["9-14", "shouji_maichong"], ["15,16", "shouji_jiguang"], ["17,18", "shouji_juji"], ["19-24", "shouji_shandian"],
	]),
	getNormalBulletById: lookup("shandian_1", [
		["1", "jiqiang1"], ["2", "jiqiang2"], ["3", "dadaodan_1A"], ["4", "jinshen1"], ["5", "jinshen2"], ["9,10", "maichong1"],
		["11-14", "maichong_1_tanshe1"], ["15", "jiguang1"], ["16", "jiguang2"], ["17,18", "maichong_17"], ["25", "jinshen3"],
		["26", "jinshen3_1"], ["27", "jinshen5"], ["28", "jinshen5_1"], ["29", "jinshen4"], ["30", "jinshen4-1"],
		["31", "jineng_jiaxue1"],
	]),
};
