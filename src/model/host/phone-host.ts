/** Joins the client with the phone host it runs in. */
import type { Client, ClientObjects, Host, HostCall } from "#host/host";
import { director, keptList, log, storage } from "#kit";
import { ports } from "#model/ports";

type Member = (...args: never[]) => unknown;

const objects = new Map<string, Record<string, Member>>();
/** The host speaks from the first scene on, long before the game has loaded. */
const early: (() => void)[] = [];
/**
 * The store hands a purchase over once. This run may end before the game hears of it, or begin anew with an update: until
 * then the device keeps what was told, in a list under this key. No key holds any of it: the log names those that can't be
 * written.
 */
const UNHEARD = "unheard";

/** From now on the host can call these members of an object. Nothing else of the client is within its reach. */
export function letHostCall<Name extends keyof ClientObjects>(object: Name, members: ClientObjects[Name]): void {
	objects.set(object, { ...members });
	for (const hear of early.splice(0)) hear();
}

function call(object: string, member: string, args: unknown[]): unknown {
	const members = objects.get(object) ?? {};
	if (Object.hasOwn(members, member)) return members[member]?.(...(args as never[]));
	log.warn(`the host calls ${object}.${member}, which is not there`);
	return undefined;
}

/** Called once, before anything asks what the client runs on. */
export function useHost(host: Host): void {
	ports.system = host.system;
	function run(...[hostClass, operation, ...args]: HostCall): unknown {
		try {
			return host.call(hostClass, operation, ...args);
		} catch (cause) {
			// What was handed over may be secret: the names are enough.
			log.warn(`the host's ${hostClass}.${operation} failed: ${(cause as Error).name}`);
			return undefined;
		}
	}
	ports.callHost = (...call) => void run(...call);
	ports.askHost = (...question) => {
		const answer = run(...question) ?? "";
		if (typeof answer !== "object") return String(answer);
		log.warn(`the host's ${question.join(".")} has to answer at once, with a text or a number`);
		return "";
	};
	const client: Client = {
		tell(...news) {
			const [object, member, ...args] = news;
			const isPurchase = member === "callbackPay" && args.length > 1;
			const text = JSON.stringify(news);
			const keep = (...same: string[]): void =>
				storage.set(UNHEARD, JSON.stringify([...keptList(UNHEARD).filter((one) => one !== text), ...same]));
			if (isPurchase) keep(text);
			const open = (): void => {
				call(object, member, args);
				if (isPurchase) keep();
			};
			const hear = (): void => director.post(`the host's ${object}.${member}`, open);
			if (objects.size === 0) early.push(hear);
			else hear();
		},
		ask: (object, member) => String(call(object, member, []) ?? ""),
	};
	for (const text of keptList<string>(UNHEARD)) client.tell(...(JSON.parse(text) as Parameters<Client["tell"]>));
	host.connect(client);
}
