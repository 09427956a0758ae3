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
/** A row for each time that the names would begin again. */
// biome-ignore format: rows
const FIRST_SYLLABLES: readonly (readonly string[])[] = [
	["An", "Bo", "De", "Fei", "Gu", "Hai", "Ji", "Jun", "Ke", "Li", "Mu", "Qi", "Ru", "Shi", "Si", "Wen", "Xi", "Yi", "Yu", "Zi"],
	["Ai", "Ang", "Ao", "Ban", "Bao", "Bei", "Ben", "Bi", "Biao", "Bing", "Can", "Cang", "Chang", "Chao", "Cheng", "Chi", "Chong", "Chun", "Ci", "Cong"],
	["Dai", "Dan", "Dao", "Ding", "Dong", "Duan", "En", "Er", "Fang", "Fen", "Fu", "Gang", "Gen", "Gong", "Guan", "Guang", "Gui", "Guo", "Han", "Hao"],
	["Hong", "Hua", "Huai", "Huan", "Hui", "Jian", "Jiang", "Jiao", "Jie", "Jing", "Jiu", "Juan", "Kai", "Kang", "Kuan", "Kun", "Lai", "Lan", "Lang", "Le"],
	["Lei", "Liang", "Ling", "Long", "Man", "Mao", "Meng", "Mian", "Ming", "Nan", "Ning", "Nuan", "Pei", "Peng", "Ping", "Pu", "Qian", "Qiao", "Qing", "Qiu"],
	["Quan", "Rang", "Rong", "Rui", "Run", "Shan", "Shang", "Shao", "Sheng", "Shou", "Shuang", "Shun", "Song", "Sui", "Tai", "Tan", "Teng", "Tian", "Ting", "Tong"],
	["Wan", "Wang", "Wei", "Xian", "Xiang", "Xiao", "Xing", "Xiu", "Xuan", "Xue", "Xun", "Yang", "Yong", "You", "Yuan", "Yue", "Zan", "Zhang", "Zhen", "Zheng"],
];
// biome-ignore format: a list
const LAST_SYLLABLES = ["bin", "da", "fu", "hao", "hua", "jie", "kai", "lan", "lin", "mei", "min", "ren", "ran", "shu", "tai", "wei", "xin", "yao", "yun", "zhi"];

/** In one row: nearly all that it holds, and a prime. Whoever stands ten places apart would have one family name otherwise. */
export const NAMES = 15_991;
/** Neighbours sound unlike. */
const STRIDE = 6_947;

/** A different name for each number from 0 on. */
export function nameNumber(index: number): string {
	const round = Math.floor(index / NAMES);
	const firsts = FIRST_SYLLABLES[round % FIRST_SYLLABLES.length] ?? [];
	let left = (index * STRIDE) % NAMES;
	const [family, first, last] = [FAMILIES, firsts, LAST_SYLLABLES].map((list) => {
		const part = list[left % list.length];
		left = Math.floor(left / list.length);
		return part;
	});
	// Nobody looks so far down.
	const again = Math.floor(round / FIRST_SYLLABLES.length);
	return `${family} ${first}${last}${again > 0 ? ` ${again + 1}` : ""}`;
}
