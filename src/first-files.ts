/** What the first scene is made of. It comes before everything else, and all at once, so that the scene is whole when it appears. */
export const FIRST_PICTURES = [
	...["tian", "shan", "lu", "biaoti", "denglong"].map((name) => `res/bigImage/denglu_${name}.webp`),
	"res/armature/glow.png",
];

/** How the paths of its texts begin. */
const TEXTS = [
	"res/project.manifest.json",
	"res/pictures.json",
	"res/art.tsv",
	"res/theme.json",
	"res/armature/newUIAnim/denglujiemian/",
	...["mounted-knight", "flying-flag", "maple-leaf"].map((name) => `icons/${name}.svg`),
	...["denglu_denglu", "denglu_gengxin", "denglu_loading", "tishi_wangluoshezhi", "xiazaigengxin"].map(
		(name) => `res/ui/${name}`,
	),
];

/** The part of the pack that the first scene reads. */
export const firstOf = (pack: Record<string, string>): Record<string, string> =>
	Object.fromEntries(Object.entries(pack).filter(([path]) => TEXTS.some((begin) => path.startsWith(begin))));
