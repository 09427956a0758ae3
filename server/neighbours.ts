/** Made-up players, for places where the local server would otherwise be empty. */
// biome-ignore format: a list
export const NEIGHBOURS: readonly string[] = [
	"Shen Li", "Red Hare", "Gao Yun", "Old Ferryman", "Mei Lan", "Iron Fan", "Bai Qi", "Plum Wine", "Du Fei", "Quiet Tiger",
	"Lin Xiao", "Straw Boat", "Han Yue", "East Wind", "Tao Ming", "Jade Seal", "Wen Jing", "Empty Fort", "Qiu Ran", "Long Beard",
];
