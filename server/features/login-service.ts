/**
 * The services that stand beside the game server in a deployment: server list, notice, switches, reports of devices. They
 * take a list of values in a signed text and answer with another.
 */
import { LOGIN_SERVER_STATE } from "#msg/login";
import { settings } from "#net/settings";
import { services } from "../handlers";
import { HOME, SERVERS } from "../servers";
import { type SignedReply, signedService, signedText } from "../signed";

const { NEW, CLOSE } = LOGIN_SERVER_STATE;
const NOTICE = `Welcome to the Three Kingdoms!

Heroes are waiting at every gate. Recruit them, set six of them in a lineup, and let them win cities while you rest.`;

const service = (path: string, answer: () => SignedReply): void => void services.set(path, signedService(answer));

/** Without an ip, a server is where this list comes from. */
service("/server/getserverlist.jsp", () => [
	901,
	SERVERS.length,
	...SERVERS.flatMap(({ id, name }) => [id, name, "", 0, id === HOME ? NEW : CLOSE]),
]);
service("/server/getnotice.jsp", () => [902, NOTICE]);
service("/zeph_version_manager/getSingleParameter", () => [100001, 1, [{ SG_PAYMENT_SWITCH: 0, SG_ACTIVITY_OPEN: 1 }]]);

services.set("/zeph_advert/devicecode/android", (query) => (signedText(query, settings.ADVERT_KEY) ? "" : null));
