/** A phone of the overseas edition for tests: its player logs in and pays at once, or does what the test says. */
import { type Client, type GameNative, HOST_CLASS, type Host } from "./host";

/** What the store hands over with a purchase: JSON, URL-encoded, and the store's signature of the JSON. */
type Purchase = [data: string, signture: string];

export class FakeAndroid implements Host {
	readonly system = "android";
	/** The token of whoever is logged in with the channel. */
	token = "the first player";
	/** What was called, oldest first: operation and arguments. */
	readonly calls: string[][] = [];
	/** His friends in the social network, on the channel VESHKA: id, name and the address of a head. */
	friends: string[] = [];
	private client: Client | null = null;
	private orders = 0;

	/** `sign`: the store's signature of a text. */
	constructor(
		private readonly sign: (text: string) => string,
		private readonly channel: "OVERSEA" | "VESHKA" = "OVERSEA",
	) {}

	private readonly operations: Partial<GameNative> = {
		getGameChannel: () => this.channel,
		getUmengChannel: () => this.channel,
		getVersionCode: () => 210,
		getVersionName: () => "2.1.0",
		nativeSdkLogin: () => this.logIn("callbackLogin"),
		nativeSdkPay: (info) => this.tell("GameSdk", "callbackPay", 0, ...this.sell(JSON.parse(info).productId)),
		jsSdkCustomService: () => {},
		jsGetFriendsList: () => this.tell("VeshkaManager", "callbackFriendsList", this.friends),
		jsInviteFriendById: (id) => this.tell("VeshkaManager", "callbackInviteFriends", id),
		jsBindingAccount: () => this.tell("VeshkaManager", "callbackToGetBindRewards"),
	};

	call(hostClass: string, operation: string, ...args: string[]): unknown {
		this.calls.push([operation, ...args]);
		const operations = this.operations as Record<string, (...args: string[]) => unknown>;
		return hostClass === HOST_CLASS.NATIVE ? operations[operation]?.(...args) : undefined;
	}
	connect(client: Client): void {
		this.client = client;
	}

	/** As the answer to a login, or, with "goLogin", because the player changed the account in the channel's own menu. */
	logIn(member: "callbackLogin" | "goLogin", code = 0): void {
		this.tell("GameSdk", member, code, [this.channel, this.token, "0", ""]);
	}

	/** Each purchase has an order number of its own. */
	sell(productId: string): Purchase {
		const receipt = JSON.stringify({ orderId: `GPA.${++this.orders}`, productId });
		return [encodeURIComponent(receipt), this.sign(receipt)];
	}

	tell(...news: Parameters<Client["tell"]>): void {
		this.client?.tell(...news);
	}
}
