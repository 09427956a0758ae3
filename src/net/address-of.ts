/** The one place where the addresses of servers are built. */
import { log } from "#kit";
import { settings } from "./settings";

const THIS_MACHINE = /^(localhost|127\.\d+\.\d+\.\d+|\[::1\])$/;

/**
 * The address of a path at a server ("host:port", with or without its scheme; "" is where the page came from). Passwords
 * and tokens go there: so over TLS, and without it only to this machine and to where the page itself came from.
 * "" when there is no such address.
 */
export function addressOf(server: string, path: string): string {
	const own = settings.origin;
	if (server === "" || server === own) return own && own + path;
	const there = parse(server);
	if (!there) {
		log.error(`no address of a server: ${JSON.stringify(server)}`);
		return "";
	}
	if (there.host === parse(own)?.host) return own + path;
	if (settings.GATEWAY) return `${own}${settings.GATEWAY}${there.host}${path}`;
	if (there.protocol === "https:" || THIS_MACHINE.test(there.hostname)) return there.origin + path;
	log.error(`nothing is sent to ${there.origin} without TLS`);
	return "";
}

function parse(server: string): URL | null {
	const [, scheme, host = ""] = /^(https?:\/\/)?([\w.:[\]-]+)$/.exec(server) ?? [];
	const unsaid = THIS_MACHINE.test(host.replace(/:\d+$/, "")) ? "http://" : "https://";
	try {
		return new URL((scheme ?? unsaid) + host);
	} catch {
		return null;
	}
}
