/** Made-up players, for places where the local server would otherwise be empty. */
// biome-ignore format: a list
export const NEIGHBOURS: readonly string[] = [
	"Shen Li", "Red Hare", "Gao Yun", "Old Ferryman", "Mei Lan", "Iron Fan", "Bai Qi", "Plum Wine", "Du Fei", "Quiet Tiger",
	"Lin Xiao", "Straw Boat", "Han Yue", "East Wind", "Tao Ming", "Jade Seal", "Wen Jing", "Empty Fort", "Qiu Ran", "Long Beard",
];

// biome-ignore format: a list
const FAMILIES = [
	"Bai", "Cai", "Chen", "Cui", "Deng", "Du", "Fan", "Feng", "Gao", "Gu", "Han", "He", "Hu", "Jia", "Jin", "Kong", "Lei", "Li", "Lin", "Lu",
	"Luo", "Ma", "Mei", "Mo", "Pan", "Qin", "Ren", "Shen", "Song", "Su", "Tang", "Tao", "Wei", "Wu", "Xia", "Xu", "Yan", "Ye", "Yu", "Zhu",
];
// biome-ignore format: a list
const FIRST_SYLLABLES = ["An", "Bo", "De", "Fei", "Gu", "Hai", "Ji", "Jun", "Ke", "Li", "Mu", "Qi", "Ru", "Shi", "Si", "Wen", "Xi", "Yi", "Yu", "Zi"];
// biome-ignore format: a list
const LAST_SYLLABLES = ["bin", "da", "fu", "hao", "hua", "jie", "kai", "lan", "lin", "mei", "min", "ren", "ran", "shu", "tai", "wei", "xin", "yao", "yun", "zhi"];

export const NAMES = FAMILIES.length * FIRST_SYLLABLES.length * LAST_SYLLABLES.length;
/** Has no divisor in common with `NAMES`, so that every name comes once, and neighbours sound unlike. */
const STRIDE = 6_947;

/** A different name for each number from 0 on. */
export function nameNumber(index: number): string {
	let left = (index * STRIDE) % NAMES;
	const [family, first, last] = [FAMILIES, FIRST_SYLLABLES, LAST_SYLLABLES].map((list) => {
		const part = list[left % list.length];
		left = Math.floor(left / list.length);
		return part;
	});
	const round = Math.floor(index / NAMES);
	return `${family} ${first}${last}${round > 0 ? ` ${round + 1}` : ""}`;
}
