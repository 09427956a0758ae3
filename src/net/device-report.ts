/** Tells the maker's advertising service which device a campaign has brought. Nothing sends it at present. */
import { HOST_CLASS } from "#host/host";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { addressOf } from "./address-of";
import { exchange } from "./exchange";
import { settings } from "./settings";
import { signatureOf, toBase64 } from "./signed";

const PATH = "/zeph_advert/devicecode/android";

/** ZEPH152 to ZEPH171 and zeph12 to zeph17: the analytics channels of the campaigns. */
const CHANNELS = [...row("ZEPH", 152, 171), ...row("zeph", 12, 17)];

function row(name: string, from: number, to: number): string[] {
	return Array.from({ length: to - from + 1 }, (_, i) => name + (from + i));
}

export const RVTHttp = {
	send(): void {
		if (!RVTHttp.shouldSend()) return;
		const content = toBase64(JSON.stringify({ gameId: settings.GAME_ID, devicecode: RVTHttp.getIMEI() }));
		const server = addressOf(settings.ADVERT_HOST, PATH);
		// The service takes the content as it is, without percent-encoding.
		const url = server && `${server}?content=${content}&sign=${signatureOf(content, settings.ADVERT_KEY)}`;
		const unheard = (): void => {};
		exchange({ what: "the device report", method: "POST", url }, unheard, unheard);
	},
	shouldSend: (): boolean => CHANNELS.includes(DataManager.getUmengChannel()),
	/** "" where there is no Android host. */
	getIMEI: (): string => (ports.system === "android" ? ports.askHost(HOST_CLASS.NATIVE, "getDeviceUuid") : ""),
};
