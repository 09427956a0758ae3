/** Pieces for trying out the two protocols by hand. The game uses none of them. */
import protobuf from "protobufjs/light";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { settings } from "#net/settings";

export const MSG_ID_TEST = "1001";

/** Goes out on the signed queue, to the address under the setting "url". */
export const MSG_Test = {
	/** In the order of the wire. */
	clientInfo: {
		handleId: MSG_ID_TEST,
		get username(): string {
			return settings.TEST_USERNAME;
		},
		get pw(): string {
			return settings.TEST_PASSWORD;
		},
		serverId: "S1",
	},
	serverInfo: { id: 0, username: "", password: "", uid: "" },

	send(): void {
		NetManager.send({ ...MSG_Test.clientInfo });
	},
	recv(reply: Net_Client): void {
		MSG_Test.serverInfo = {
			id: reply.readInt(),
			username: reply.readString(),
			password: reply.readString(),
			uid: reply.readString(),
		};
	},
};

export const ProtoBufHelper = {};

const must = (type: string, id: number) => ({ rule: "required", type, id });

/** A schema of its own, apart from the game's. */
export const builder = protobuf.Root.fromJSON({
	nested: {
		Testrequest: { fields: { uid: must("string", 1), gameid: must("string", 2) } },
		Testreponse: {
			fields: { testint: must("int32", 1), teststr: must("int32", 2), list: { rule: "repeated", type: "info", id: 3 } },
			nested: { info: { fields: { type: must("int32", 1), x: must("float", 2), y: must("float", 3) } } },
		},
	},
});
