/** Numbers, times and quality colours as the player reads them. */

import { switches } from "#cfg/switches";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { type Color, rgb } from "#kit";
import { momentOf, two } from "./moment";
import { inLocalTime, SERVER_ZONE } from "./server-day";
import { serverNow } from "./session";

type Amount = number | string;

/** "1.05" for 1,050 thousandths of a unit; a plain number when nothing is left over. */
function inUnits(amount: number, unit: number): string {
	const whole = Math.trunc(amount / unit);
	const part = Math.trunc((amount % unit) / (unit / 100));
	return part > 0 ? `${whole}.${two(part)}` : String(whole);
}

const DARK_GROUND: readonly Color[] = [
	rgb(255, 255, 255),
	rgb(156, 255, 49),
	rgb(0, 219, 255),
	rgb(255, 85, 255),
	rgb(255, 126, 33),
	// A purer red can't be read on lacquer.
	rgb(255, 104, 84),
	rgb(252, 231, 0),
];
/** Orange as an ink. It also marks what stands out among dark words on paper. */
export const ORANGE_INK = rgb(196, 74, 0);
/** Orange and gold are inks here: their bright forms cannot be read on paper. */
const LIGHT_GROUND: readonly Color[] = [
	rgb(108, 108, 108),
	rgb(0, 153, 68),
	rgb(0, 117, 169),
	rgb(154, 0, 154),
	ORANGE_INK,
	rgb(230, 0, 18),
	rgb(154, 100, 0),
];
const HIGHEST_QUALITY = DARK_GROUND.length;

interface Duration {
	/** Of 30 days. */
	month: number;
	day: number;
	hour: number;
	minute: number;
	second: number;
}

export const Formats = {
	/** What a price of so many tenths saves, in percent. */
	getPercentOff: (tenths: Amount): number => Math.round(100 - Number(tenths) * 10),

	/** Short from a thousand up. */
	getNumString(value: Amount): string {
		const n = Number(value);
		if (n >= 1e9) return inUnits(n, 1e9) + STRID.YYY1;
		if (n >= 1e6) return makeStr(STRID.BWA, inUnits(n, 1e6));
		if (n >= 1e3) return inUnits(n, 1e3) + STRID.QIAN;
		return String(Math.trunc(n));
	},
	/** An older short form. */
	NumToString(n: number): string {
		if (n >= 1e6) return makeStr(STRID.BWA, (n / 1e6).toFixed(2));
		if (n >= 1e4) return (n / 1e3).toFixed(2) + STRID.QIAN;
		return String(n);
	},

	/** Towards zero, once the noise of the arithmetic is off: 0.7 × 3 is 2.1. */
	cutToTenths: (value: number): number => Math.trunc(Number((value * 10).toFixed(6))) / 10,

	// ---- durations; hours are not cut at a day

	getTimeString: (milliseconds: number): string => Formats.getTimeStringForSecond(milliseconds / 1000),
	getTimeStringForSecond(seconds: number): string {
		const whole = Math.trunc(seconds);
		return [Math.trunc(whole / 3600), Math.trunc(whole / 60) % 60, whole % 60].map(two).join(":");
	},
	getTimeStringForSecond2(seconds: number): string {
		const whole = Math.trunc(seconds);
		return `${Math.trunc(whole / 60)}:${two(whole % 60)}`;
	},
	getTimeStringWithoutColon(seconds: number): string {
		const { day, hour, minute, second } = inDays(seconds);
		return makeStr(STRID.TXFM, day, hour, minute, second);
	},
	getTimeStringWithoutColon2(seconds: number): string {
		const { day, hour, minute } = inDays(seconds);
		return day > 0 ? makeStr(STRID.TXF, day, hour, minute) : makeStr(STRID.XHF, hour, minute);
	},
	/** "7/5 09:03:07", in the device's time zone. */
	getMomentString(time: number): string {
		const { month, day, clock } = momentOf(time);
		return `${month}/${day} ${clock}`;
	},
	getTimeObj(milliseconds: number): Duration {
		const { day, ...rest } = inDays(milliseconds / 1000);
		return { month: Math.trunc(day / 30), day: day % 30, ...rest };
	},
	/** How long ago something was, on the server's clock, in its largest unit. */
	getOfflineTime(moment: number): string {
		const { month, day, hour, minute, second } = Formats.getTimeObj(serverNow() - moment);
		if (month > 0) return month + STRID.YYY3;
		if (day > 0) return day + STRID.TTT1;
		if (hour > 0) return `${hour}h`;
		if (minute > 0) return `${minute}m`;
		return second > 0 ? `${second}s` : "";
	},

	// ---- the calendar

	/** Words of ours that may name times of the servers, as "{Monday 0:00}". */
	inLocalTime: (words: string): string => inLocalTime(words, serverNow()),

	/** Whether today, where the servers stand, is one of these weekdays (0 is Sunday). */
	checkDay(days: readonly Amount[]): boolean {
		const there = new Date(serverNow() + SERVER_ZONE);
		return days.some((day) => int(day) === there.getUTCDay());
	},
	checkHourRange(from: number, to: number): boolean {
		const hour = new Date().getHours();
		return from <= hour && hour < to;
	},
	/** Less than a whole second remains. */
	checkIsArriveAtTimeByEndTime: (endTime: number): boolean => Math.trunc((endTime - serverNow()) / 1000) <= 0,

	// ---- qualities, 1 white to 7 gold

	/** Heroes look one step better than their table says, but never better than gold. */
	raised: (quality: Amount, isTank = true): number =>
		isTank && switches.IS_RAISE_TANK_QUALITY ? Math.min(int(quality) + 1, HIGHEST_QUALITY) : int(quality),
	/** For dark grounds. */
	getColorWithQuality(quality: Amount, isTank = false): Color {
		return DARK_GROUND[Formats.raised(quality, isTank) - 1] ?? rgb(166, 166, 166);
	},
	/** For light grounds, such as the paper of rows and forms. */
	getColorWithQualityBlack: (quality: Amount): Color => LIGHT_GROUND[int(quality) - 1] ?? rgb(255, 255, 255),
};

function inDays(seconds: number): Omit<Duration, "month"> {
	const whole = Math.trunc(seconds);
	return {
		day: Math.trunc(whole / 86_400),
		hour: Math.trunc(whole / 3600) % 24,
		minute: Math.trunc(whole / 60) % 60,
		second: whole % 60,
	};
}
