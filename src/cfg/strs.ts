/**
 * Texts that are looked up by number: first the numbered ones, then what a refused request tells the player, under its
 * message id followed by the result code in two digits.
 */
export const STRS = {
	/** Heads the list of rewards for binding an account. */
	"1091": "Bind your account to receive:",
	/** Verdicts of one to three stars: of a normal fight, then of a boss or an elite fight. */
	"2401": "A narrow win",
	"2402": "A clear win",
	"2403": "A flawless win",
	"2404": "The enemy fell, at a price",
	"2405": "The enemy fell",
	"2406": "The enemy never stood a chance",
	/** A fight of the arena's series of five. */
	"3008": "Fight #",
	/** Labels of analytics events, in the language of the others. */
	"3148": "元",
	"3151": "每日礼包",
	"3155": "单笔充值",
	"3157": "累计充值",

	// The player record, another player's lineup, and messages.
	"110100": "Your data could not be refreshed.",
	"110600": "This lineup could not be loaded.",
	"11060-1": "This player does not exist.",
	"110800": "Your messages could not be loaded.",

	// The bag.
	"150400": "The item could not be used.",
	"150404": "Not enough items.",
	"150420": "Your level is too low.",

	// The road and its cities.
	"400100": "You have not reached this city yet.",
	"400600": "You have not reached this city yet.",
	"400700": "You cannot challenge this boss now.",
	"401100": "There is nothing to sweep here.",
	"400300": "No quick patrol is available now.",
	"400800": "Beat the city's boss to open this chest.",
	"400900": "Nothing is waiting on this road.",

	// Daily dungeons, daily tasks and the quest book.
	"120600": "This dungeon is closed.",
	"190100": "Your tasks could not be loaded.",
	"190200": "This task has no reward waiting.",
	"190300": "This chest cannot be opened now.",
	"450100": "The quest book could not be loaded.",
	"450200": "This chapter has no reward waiting.",

	// The arena.
	"140100": "The arena could not be loaded.",
	"140122": "Your level is too low.",
	"140200": "This opponent is no longer there.",
	"140213": "Not enough vigor.",
	"140244": "Reach the top 19 to challenge the top ten.",
	"140400": "This opponent is no longer below you.",
	"140413": "Not enough vigor.",
	"140422": "Your level is too low.",

	// Rebels.
	"150100": "The rebels could not be found.",
	"150200": "The fight could not begin.",
	"150204": "Not enough crusade tokens.",
	"150244": "This rebel is no longer there.",
	"150300": "The reward could not be claimed.",
	"150500": "The ranking could not be loaded.",

	// The arena between the servers and its official posts.
	"540100": "The formations could not be loaded.",
	"540200": "The formation could not be changed.",
	"540300": "The tactic could not be changed.",
	"540400": "The opponents could not be loaded.",
	"540422": "Your level is too low.",
	"540500": "This opponent is no longer there.",
	"540513": "Not enough vigor.",
	"540544": "Reach the top 19 to challenge the top ten.",
	"540600": "The posts could not be loaded.",
	"540700": "This post cannot be challenged.",
	"5407115": "Your own post is higher than this one.",
	"540800": "This opponent is no longer below you.",
	"540813": "Not enough vigor.",
	"540900": "The reward could not be claimed.",
	"541000": "The ranking could not be loaded.",
	"541022": "Your level is too low.",
	"541100": "The log could not be loaded.",
	"541300": "You have joined a camp already.",
	"541322": "Your level is too low.",

	// Territories and the roll-call stand.
	"410100": "The territories could not be loaded.",
	"410200": "Nobody holds this territory any more.",
	"410300": "Someone else has taken this territory.",
	"410400": "Its holder has left this territory.",
	"410600": "The reports could not be loaded.",
	"460100": "The roll-call stand could not be loaded.",
	"460200": "This hero cannot be sent out yet.",
	"460300": "This errand cannot be hurried.",
	"460500": "This hero has brought nothing back yet.",

	// The lineup, and how heroes grow.
	"200100": "The equipment could not be worn.",
	"200122": "The level is too low.",
	"200400": "The treasure could not be worn.",
	"200422": "The level is too low.",
	"202500": "The lineup could not be changed.",
	"202800": "The reinforcement could not be changed.",
	"2030107": "This hero is not free for this place.",
	"240100": "The war banner could not be worn.",
	"240122": "The level is too low.",
	"202100": "The break-through failed.",
	"202205": "Not enough ingots.",
	"202600": "The cultivation could not be kept.",
	"202485": "The hero's level is too low.",
	"202486": "The hero has to break through first.",
	"202722": "The hero's level is too low.",

	// Equipment, war banners and uniforms.
	"207100": "The item could not be composed.",
	"207200": "Not enough fragments.",
	"207500": "The item could not be composed.",
	"240000": "The war banner could not be strengthened.",
	"200700": "The uniform could not be strengthened.",
	"200702": "Not enough coins.",
	"200703": "This uniform is at its highest level.",
	"200704": "Not enough silk.",
	"200722": "Your level is too low.",
	"200800": "The uniform could not be worn.",
	"200822": "Your level is too low.",
	"200900": "The uniform could not be remade.",
	"200905": "Not enough ingots.",
	"200922": "Your level is too low.",

	// Hero fragments and the hero collection.
	"207300": "Not enough fragments.",
	"248100": "The bonus could not be activated.",

	// The recycle bin, and what is sold.
	"208300": "This hero cannot be reborn.",
	"208400": "This treasure cannot be reborn.",
	"208700": "This hero cannot be reborn.",
	"208800": "This treasure cannot be reborn.",
	"240400": "This war banner cannot be reborn.",
	"208900": "This could not be decomposed.",
	"209100": "These heroes could not be sold.",
	"209200": "This equipment could not be sold.",
	"209300": "These treasures could not be sold.",
	"209400": "These fragments could not be sold.",
	"209500": "These fragments could not be sold.",

	// Shops.
	"203100": "The goods could not be loaded.",
	"203200": "The purchase failed.",
	"203205": "Not enough ingots.",
	"203400": "The purchase failed.",
	"203414": "None left for you.",
	"203422": "Your level is too low.",
	"203500": "The goods could not be refreshed.",
	"203505": "Not enough ingots.",
	"203300": "The purchase failed.",
	"203305": "Not enough ingots.",
	"203314": "You have bought all you can today.",
	"203328": "Your VIP level is too low.",
	"203354": "You have bought this already.",

	// Rewards that wait for the player.
	"205100": "Your rewards could not be loaded.",
	"205200": "This reward is no longer there.",
	"205400": "The reward could not be claimed.",

	// Friends. "220700" and "220754" also answer the chapter rewards of the guild raid.
	"150600": "No players could be found.",
	"220100": "The player could not be blocked.",
	"220200": "The friend request could not be sent.",
	"22020-1": "This player does not exist.",
	"220214": "The friends list is full.",
	"220223": "This player takes no more friend requests.",
	"220250": "You are friends already.",
	"220300": "The friend request could not be answered.",
	"220314": "The friends list is full.",
	"220500": "Your friends could not be loaded.",
	"220600": "The vigor could not be sent.",
	"220700": "This could not be claimed.",
	"220754": "You have claimed this already.",
	"220800": "The player could not be unblocked.",
	"220900": "The friendship could not be ended.",

	// Inviting friends from the social network.
	"246000": "The invitation could not be counted.",
	"246100": "You have claimed this already.",
	"246200": "Your invitations could not be loaded.",
	"246300": "You have claimed this already.",
	"246400": "Your invitations could not be loaded.",

	// Rankings.
	"206100": "The ranking could not be loaded.",
	"206200": "The ranking could not be loaded.",
	"206300": "The ranking could not be loaded.",
	"206400": "The ranking could not be loaded.",
	"206500": "The ranking could not be loaded.",

	// The Peacock Terrace, the mastery of tactics, and the Four Directions.
	"490800": "The goods could not be loaded.",
	"490900": "The ranking could not be loaded.",
	"600000": "The mastery could not be loaded.",
	"245000": "The fight could not begin.",
	"245100": "The reward could not be claimed.",
	"245200": "The exchange failed.",
	"245300": "The camps could not be loaded.",

	// The carnival. "301500" also answers the guild's exchange shop.
	"301100": "The carnival could not be loaded.",
	"301162": "The carnival is over.",
	"301200": "The reward could not be claimed.",
	"301262": "The carnival is over.",
	"301300": "The reward could not be claimed.",
	"301362": "The carnival is over.",
	"301400": "The reward could not be claimed.",
	"301462": "The carnival is over.",
	"301500": "The purchase failed.",
	"301505": "Not enough ingots.",
	"301562": "The carnival is over.",

	// Events, sales, the hero pass and soul gathering.
	"300100": "The events could not be loaded.",
	"247000": "The event could not be loaded.",
	"247400": "The reward could not be claimed.",
	"247500": "The events could not be loaded.",
	"247600": "The sale could not be loaded.",
	"247800": "The goods could not be loaded.",
	"304100": "The sale could not be loaded.",
	"304200": "The purchase failed.",
	"305300": "The pass could not be bought.",
	"305400": "The reward could not be claimed.",
	"305500": "The reward could not be claimed.",
	"500280": "Your level is too low.",
	"500380": "Your level is too low.",
} as const;
