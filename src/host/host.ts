/**
 * The phone host: the native app around the client, with a channel's login and payment behind it. This file is the whole
 * contract between the two. Before the page's own scripts run, the app runs one that puts a `Host` at `phoneHost`:
 *
 *     phoneHost = {
 *         system: "android",
 *         call: (...call) => JSON.parse(prompt(JSON.stringify(call))),
 *         connect: (client) => { phoneClient = client; },
 *     };
 *
 * Web views hand `prompt` to their app, and wait for its answer: here JSON, `null` where there is none. Later the app runs
 * what it has to say: `phoneClient.tell("GameSdk", "callbackPay", 0)`.
 */

/** What the client runs on. A browser is "other", whatever machine it stands on. */
export type System = "android" | "ios" | "windows" | "other";

export interface Host {
	readonly system: System;
	/**
	 * Runs an operation of `HostClasses`. One that is to answer does so at once, with a text or a number: a promise counts as
	 * no answer. The client waits for nothing else. A host may leave out what it doesn't need, and answers nothing then.
	 */
	call(hostClass: string, operation: string, ...args: string[]): unknown;
	/**
	 * From now on the host's own calls go to this client. A page that begins anew, as after an update, connects again, and
	 * of what was told before it knows the purchases alone.
	 */
	connect(client: Client): void;
}

declare global {
	var phoneHost: Host | undefined;
}

/** What the host sees of the client. It may speak from then on, also before the game has loaded. */
export interface Client {
	/** Heard at the start of the next frame. */
	tell(...news: Call<ClientObjects>): void;
	/** Answered at once. */
	ask(...question: Call<ClientObjects, Answer>): string;
}

// ---- what the client calls

/** The classes that the hosts offer. */
export const HOST_CLASS = {
	NATIVE: "com/vyq/comm/GameNative",
	ANALYTICS: "com/vyq/comm/GameUmeng",
	TOOLS: "FileTools",
	ADAPTER: "NativeAdapter",
	STORE_PAGES: "OCAdapter",
} as const;

export interface HostClasses {
	[HOST_CLASS.NATIVE]: GameNative;
	[HOST_CLASS.ANALYTICS]: GameUmeng;
	[HOST_CLASS.TOOLS]: FileTools;
	[HOST_CLASS.ADAPTER]: NativeAdapter;
	[HOST_CLASS.STORE_PAGES]: OCAdapter;
}

/** Android. */
export interface GameNative {
	/**
	 * The channel that logs the player in and takes his money, one of src/cfg/channels.ts. With "ZEPH" the game does both. No
	 * host may leave this out.
	 */
	getGameChannel(): string;
	/** Where this copy was installed from, as the analytics call it. For "RUZADUR3" the parameter service decides how to pay. */
	getUmengChannel(): string;
	/** The app's. From 204 on `sendUserInfo` is called. */
	getVersionCode(): number;
	/** The app's, such as "2.1.0". */
	getVersionName(): string;
	/** On the channel JINLI: the id of a new order. */
	nativeSdkGetOrderId(): string;

	/**
	 * Opens the channel's login. `callbackLogin` tells how it ended, also for a player who is logged in already: until then he
	 * can't enter.
	 */
	nativeSdkLogin(): void;
	/**
	 * Takes the money; the JSON of a `PayInfo`, src/msg/payment.ts. `callbackPay` tells how it ended. It may come again while a
	 * payment is under way: a host that takes one at a time then answers `PAY_RESULT_NOW_PAYING`.
	 */
	nativeSdkPay(purchase: string): void;
	/** On some channels: JSON about the player who enters, rises or is new. */
	nativeSubmitRoleData(report: string): void;
	/** There is a new player: his uid, on the channel VESHKA his name. */
	nativeRegisterWithAccountID(account: string): void;
	/** For advertisers: the player has reached this level. */
	AdjustTrack_heroLevelUp(level: string): void;
	/** For advertisers: the server has taken a purchase that `callbackPay` has brought, of this price. */
	AdjustTrackIncomeEvent(orderId: string, money: string): void;

	/** On the channel RUZADUR: one of the login scene's two ways to log in, "1" or "2". */
	login(way: string): void;
	/** On the channel RUZADUR: forgets who is logged in. */
	nativeSdkLogout(): void;

	/** On the channel OVERSEA: gives the account an e-mail address. `sdkBindAccountCallback` answers. */
	sdkBindAccount(email: string, password: string, confirmation: string): void;
	/** On the channel OVERSEA: another account. `sdkLoginUsingAccountCallback` answers, then `goLogin`. */
	nativeSdkLoginUsingAccount(account: string, password: string): void;
	/** On the channel OVERSEA. `changePwdCallback` answers. */
	nativeChangePwd(oldPassword: string, newPassword: string): void;

	/** On the channel VESHKA: a recharge has arrived, with twice as much VIP experience. */
	jsAfterPay(amount: string): void;
	/** On the channel VESHKA: opens the publisher's help. */
	jsSdkCustomService(): void;
	/** On the channel VESHKA. `callbackFriendsList` answers. */
	jsGetFriendsList(): void;
	/** On the channel VESHKA. `callbackInviteFriends` answers. */
	jsInviteFriendById(id: string): void;
	/** On the channel VESHKA: offers to bind the account, in these lines. `callbackToGetBindRewards` answers. */
	jsBindingAccount(words: string): void;

	// Not called at present
	/** In megabytes. */
	getTotalMemory(): number;
	getDeviceUuid(): string;
	getCurChannel(): string;
	showUpdateApkDialog(): void;
	downloadApk(address: string): void;
}

/** Android's analytics. */
export interface GameUmeng {
	/** Counts an event. */
	sendMassageTimes(event: string, label: string, value: string): void;
	/** Not called at present. */
	sendMassageNums(event: string, label: string, count: string): void;
	/** JSON about the player who enters or rises. */
	sendUserInfo(role: string): void;
}

/** iOS. */
export interface FileTools {
	/** The app's, such as "3.1.0". Where there is one, the parameter service decides about payments and activities. */
	getCurVersion(): string;
	/** Goes along with logins and orders. Two editions have products of their own in the store. */
	getIOSBundleID(): string;
	/** Asked where there is no version. 0: the App Store takes the money; 1 or nothing: a page of the web. */
	getPaymentSwitchParameter(): number | undefined;

	/** Opens the login, which is always the host's here. One of the `IOSLoginCallback`s or `cdkCallback` tells who has come. */
	showLoginGameWindow(): void;
	/** Takes the money. `iOSSendPaydataToGameServer` brings the receipt, `payFaild` tells of a failure. */
	pay(productId: string): void;
	/** The game server has checked the receipt: the store may close this order. */
	payCompleteCallback(orderId: string): void;
	/** The game server knows the player. */
	onLogin(uid: string): void;
	/** The same moment: the login's floating menu goes. */
	hideFloatMenu(): void;
	/** There is a new player. */
	RegistSuccess(uid: string): void;
	/** JSON about the player who enters or rises. */
	sendUserInfo(role: string): void;
	/** On some channels: JSON about the player who enters or is new. */
	gameSdkSubmitRoleData(report: string): void;
	/** A payment on a page of the web has arrived. */
	talkingDataPayment(orderId: string, amount: string, productId: string, kind: string, more: string): void;
}

/** iOS's analytics. */
export interface NativeAdapter {
	/** Counts an event. */
	UmengWithEventSend(event: string, label: string, value: string): void;
	/** For advertisers: the player has reached this level. */
	AdjustTrack_heroLevelUp(level: string): void;
	/** The same as Android's: the App Store's purchases are not among them. */
	AdjustTrackIncomeEvent(orderId: string, money: string): void;
}

/** iOS. */
export interface OCAdapter {
	/** Somebody enters the game after a login. */
	launchAppstore(): void;
	/** Opens the store's page where players rate the game. Not called at present. */
	openUrl(): void;
}

// ---- what the host calls

/** The codes are those of `GameSdk`, src/model/host/game-sdk.ts: `LOGIN_RESULT_SUCCESS` and the like. */
export interface ClientObjects {
	GameSdk: {
		/** How a login ended. On iOS `NativeDelegate` hears of those that went well. */
		callbackLogin(code: number, args?: LoginArgs): void;
		/** The player has changed the account in the channel's own menu, or has to log in again. */
		goLogin(code: number, args?: LoginArgs): void;
		/**
		 * How a payment ended. On the channel OVERSEA with the store's purchase, URL-encoded JSON, and its signature: the
		 * client keeps them until the game server has taken the purchase.
		 */
		callbackPay(code: number, data?: string, signature?: string): void;
		/** 1: done. 302, 304 and 306 tell what is wrong with the address. */
		sdkBindAccountCallback(code: string | number): void;
		/** 1: done. */
		sdkLoginUsingAccountCallback(code: string | number): void;
		/** 1: done. */
		changePwdCallback(code: string | number): void;
		/** iOS: has the game server check a receipt, and leaves the order open. */
		iOSPayCheck(receipt: string, orderId?: string): void;
		/** iOS: asks for the `payCompleteCallback` of this order, or of the one that was checked last. */
		iosRemovePay(orderId?: string): void;
		/** Always "": `IOSGetInfoStr` tells the purchase. */
		getInfoStr(): string;
	};

	/** iOS. */
	NativeDelegate: {
		/** Somebody has logged in on the channel IOS. */
		IOSLoginCallback(token: string): void;
		/** The same, or on a channel whose name begins with RUMO: then the token is JSON with `SessionId` and `Account`. */
		IOSLoginCallback2(token: string, channel: string): void;
		/** Somebody has logged in on any other channel. */
		IOSLoginCallback3(token: string, channel: string, session: string): void;
		/** Somebody has logged in with an account of the game's own: its name and password, joined by "/". */
		cdkCallback(token: string): void;
		/** Back to the login scene, with its notice. */
		LoginCallback(): void;
		/** Back to the login scene, without it. */
		switchAccount(): void;
		/** 1: there are activities. */
		IOSActivityOpenSetting(flag: string | number): void;

		/** The store is at work: the player has to wait for the receipt, or for `payFaild`. */
		paying(): void;
		payFaild(code: number): void;
		/** The store has taken the money. `payCompleteCallback` follows, unless the game server could not check the receipt yet. */
		iOSSendPaydataToGameServer(orderId: string, receipt: string, mark: string): void;
		iOSSendPaydataToGameServer2(orderId: string, receipt: string, mark: string): void;
		/** The store has taken the money; receipt and order joined by "\". The order stays open until `iosRemovePay`. */
		payResult(text: string): void;
		/** Has the game server check a receipt. The player hears nothing, and the order stays open. */
		iOSPayCheck(receipt: string, orderId: string, mark: string): void;
		/** How a payment ended, as with `callbackPay`. */
		callbackPayComplete(code: number): void;
		/** The purchase that is under way: the JSON of a `PayInfo`. */
		IOSGetInfoStr(): string;
		/** Changes nothing. */
		oderFinish(index: number, result: number): void;
	};

	/** Android, on the channel VESHKA. */
	VeshkaManager: {
		/** Each as "id,name,address of the picture", the name with URI escapes. */
		callbackFriendsList(friends: readonly string[]): void;
		callbackInviteFriends(id: string): void;
		callbackToGetBindRewards(): void;
		/** 2: the account is to be bound, and `jsBindingAccount` follows. */
		setVESHKABindState(state: string | number): void;
	};
}

/** The channel's id, the player's token, and what else the channel tells of him: see src/ui/host/sdk-answers.ts. */
export type LoginArgs = readonly (string | undefined)[];

// ---- both are called by name

type Answer = string | number | undefined;

/** Whose it is, its name, its arguments: for each that answers so. */
type Call<Owners, Answers = unknown> = {
	[Owner in keyof Owners]: {
		[Name in keyof Owners[Owner]]: Owners[Owner][Name] extends (...args: infer Args) => Answers
			? [owner: Owner, name: Name, ...args: Args]
			: never;
	}[keyof Owners[Owner]];
}[keyof Owners];

export type HostCall = Call<HostClasses>;
export type HostQuestion = Call<HostClasses, Answer>;
