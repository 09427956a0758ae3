/**
 * Who may import whom. `gen.ts` writes it as rules of the linter, so that an editor tells at once, and `npm test` too.
 * A room may use what it is given here and nothing else of the client; of two rooms that hold a file, the later counts.
 */
interface Room {
	readonly files: readonly string[];
	/** What it stands on, as imports write it: "#model/**". */
	readonly on: readonly string[];
	/** What a reader is told who imports something else. */
	readonly rule: string;
	/** Only these are closed to it, except for what it stands on. */
	readonly closed?: readonly string[];
}

const TABLES = ["#kit", "#cfg/**"];
const MODEL = [...TABLES, "#host/**", "#model/**"];
const NET = [...MODEL, "#net/**"];
const MESSAGES = [...NET, "#msg/**"];
const HELPERS = [...MESSAGES, "#utils/**"];
/** What a screen wants to be told before it opens is known to whoever opens it. */
const FRAMEWORK = [...HELPERS, "#battle/**", "#ui/framework/**", "#ui/*/args"];
const WIDGETS = [...FRAMEWORK, "#ui/widgets/**"];
const RECORD = ["tables/**", "record/**", "tank/**", "host/**", "session", "per-account", "ports", "items", "lists"];

const ROOMS: readonly Room[] = [
	{ files: ["src/host/**"], on: ["#kit"], rule: "The phone host stands on the kit alone." },
	{ files: ["src/cfg/**"], on: TABLES, rule: "Tables and texts stand on the kit alone." },
	{
		files: ["src/model/**"],
		on: MODEL,
		rule: "The model knows no wire and no screen: it announces, or calls through ports.ts.",
	},
	{ files: ["src/model/tables/**"], on: TABLES, rule: "The tables know no player." },
	{
		files: ["src/model/record/**", "src/model/tank/**"],
		on: [...TABLES, "#host/**", "#model/function-open-manager", ...RECORD.map((path) => `#model/${path}`)],
		rule: "The record and the heroes' rules know no feature: they stand on the session.",
	},
	{ files: ["src/net/**"], on: NET, rule: "The transport knows no message and no screen." },
	{ files: ["src/msg/**"], on: MESSAGES, rule: "Messages know no screen." },
	{ files: ["src/utils/**"], on: HELPERS, rule: "The helpers of the interface know no screen." },
	{
		files: ["src/battle/**"],
		on: FRAMEWORK,
		rule: "What both replays share knows neither of them, and no feature.",
	},
	{
		files: ["src/fight/**"],
		on: [...WIDGETS, "#fight/**"],
		rule: "A replay knows no feature and not the other replay.",
	},
	{
		files: ["src/fight2/**"],
		on: [...WIDGETS, "#fight2/**"],
		rule: "A replay knows no feature and not the other replay.",
	},
	{ files: ["src/ui/framework/**"], on: FRAMEWORK, rule: "The framework imports no widget and no feature." },
	{ files: ["src/ui/widgets/**"], on: WIDGETS, rule: "A widget knows no feature." },
	{
		files: ["src/ui/**", "!src/ui/framework/**", "!src/ui/widgets/**", "!src/ui/*.ts"],
		closed: ["#ui/**", "#kit/**"],
		on: ["#ui/framework/**", "#ui/widgets/**", "#ui/*/args"],
		rule: "A feature opens another one by screen id or through the pop-up host, and the kit is one import: #kit.",
	},
	{
		files: ["src/update/**"],
		closed: ["#ui/**"],
		on: ["#ui/framework/**", "#ui/*/args", "#ui/features", "#ui/host/index"],
		rule: "The first scene loads the features through #ui/features.",
	},
	{
		files: ["server/**"],
		on: ["#kit", "#kit/disk", "#cfg/**", "#model/**", "#net/**", "#msg/**"],
		rule: "The server shares the client's rules and messages, and knows no screen.",
	},
];

interface Pattern {
	readonly group: readonly string[];
	readonly message: string;
}

const PIXI: Pattern = { group: ["pixi.js", "pixi.js/**"], message: "Only src/kit/draw knows pixi.js." };
const KIT: Pattern = {
	group: ["#*", "#*/**", "../{cfg,model,net,msg,utils,host,battle,fight,fight2,ui,update,look}/**", "../../**"],
	message: "The kit knows nothing of the game.",
};
const NEIGHBOURS: Pattern = { group: ["../*/**", "../../**"], message: "Another folder is written #folder/file." };
const SERVER_NEIGHBOURS: Pattern = { ...NEIGHBOURS, group: ["../src/**", "../../src/**"] };

const rule = (includes: readonly string[], patterns: readonly Pattern[], level = "error"): object => ({
	includes,
	linter: { rules: { style: { noRestrictedImports: { level, options: { patterns } } } } },
});

/** The settings of the linter that `biome.json` extends. Where two of them hold a file, the later replaces the earlier. */
export function roomRules(): object {
	const rooms = ROOMS.map(({ files, on, rule: message, closed = ["#*", "#*/**"] }) =>
		rule(files, [
			{ group: [...closed, ...on.map((path) => `!${path}`)], message },
			files[0] === "server/**" ? SERVER_NEIGHBOURS : NEIGHBOURS,
			PIXI,
		]),
	);
	return {
		overrides: [
			rule(["**"], [PIXI]),
			rule(["src/kit/**", "!src/kit/draw/**"], [KIT, PIXI]),
			rule(["src/kit/draw/**"], [KIT]),
			...rooms,
			rule(["**/*.test.ts", "test/**", "scripts/bench.ts"], [], "off"),
		],
	};
}
