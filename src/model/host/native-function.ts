/** What the device is like. Most of it no host tells, and nothing asks. */

import { int } from "#cfg/table";
import { HOST_CLASS } from "#host/host";
import { ports } from "#model/ports";

export const CONNECT_NONE = 2001;
export const CONNECT_MOBILE = 2002;
export const CONNECT_WIFI = 2003;
/** Bluetooth, a cable and the like. */
export const CONNECT_OTHER = 2004;

export const NativeFunction = {
	/** In megabytes; 0 where it is not known. */
	getTotalMemory: (): number =>
		ports.system === "android" ? int(ports.askHost(HOST_CLASS.NATIVE, "getTotalMemory")) || 0 : 0,
	getAppUsedMemory: (): number => 0,
	getAvailMemory: (): number => 0,
	getConnectionType: (): number => CONNECT_MOBILE,
	goSetConnection(): void {},
	/** Nobody needs the answer. */
	getDeviceUuid(): void {
		if (ports.system === "android") ports.callHost(HOST_CLASS.NATIVE, "getDeviceUuid");
	},
};
