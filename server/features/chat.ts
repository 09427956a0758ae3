/** Passes chat messages on: to everybody, to a guild, or to one player who has not blocked the sender; always to the sender as well. */
import type { WebSocket } from "ws";
import { CHAT_TYPE } from "#msg/chat-msg";
import { settings } from "#net/settings";
import { accountOf } from "../accounts";
import { sockets } from "../handlers";
import { personOf } from "../people";
import { signedText } from "../signed";
import { hasBlocked } from "./friends-circle";

/** Chat type, receiver's uid and server, text: any character may stand in the text. */
const FRAME = /^([012]):([^:]*):([^:]*):(.+)$/s;
const LONGEST_TEXT = 200;
const REFUSED = 1008;

interface Player {
	uid: string;
	serverId: string;
}

const players = new Map<WebSocket, Player>();

sockets.set("/VarnokServer/servlet/chat", (socket, request) => {
	// Whoever breaks the protocol is cut off; that is no fault of ours.
	socket.on("error", () => {});
	const player = playerOf(new URL(request.url ?? "", "ws://chat").searchParams);
	if (!player) return socket.close(REFUSED);
	players.set(socket, player);
	socket.on("close", () => players.delete(socket));
	socket.on("message", (data) => pass(player, String(data)));
});

function playerOf(query: URLSearchParams): Player | null {
	const [uid, serverId = ""] = signedText(query, settings.SIGN_KEY)?.split(";") ?? [];
	return uid ? { uid, serverId } : null;
}

function pass(sender: Player, frame: string): void {
	const [, type, uid = "", serverId = "", text = ""] = FRAME.exec(frame) ?? [];
	if (text === "" || text.length > LONGEST_TEXT) return;
	const chatType = Number(type);
	const guild = guildOf(sender.uid);
	const receiver = personOf(uid);
	const isWelcome = !hasBlocked(receiver?.account, sender.uid);
	const hears = (player: Player): boolean =>
		player.uid === sender.uid ||
		chatType === CHAT_TYPE.WORLD ||
		(chatType === CHAT_TYPE.GUID ? guild !== "" && guildOf(player.uid) === guild : isWelcome && player.uid === uid);

	const present = [...players].filter(([, player]) => hears(player));
	const { rolename, level, fight, vipLevel, Sex, fashionEquipId, Quality } = accountOf(sender.uid).role.roleinfo;
	const message = JSON.stringify([
		...[rolename, level, fight, vipLevel, Sex, fashionEquipId, Quality, guild ? 1 : 0, guild],
		...[text, sender.uid, sender.serverId, chatType, uid, receiver?.name ?? "", serverId],
	]);
	for (const [socket] of present) socket.send(message);
}

const guildOf = (uid: string): string => accountOf(uid).role.guidinfo?.guidName ?? "";
