/** What the player asks of the server, and what he is told. */
import { beforeEach, vi } from "vitest";
import { ports } from "#model/ports";
import { NET } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Tips } from "#utils/tips";

let asked: { id: string; request: object }[] = [];
/** Short messages that go away by themselves. */
export const tips: string[] = [];

export function forget(): void {
	asked = [];
	tips.length = 0;
}

/** The ids of his requests; what the client asks by itself, for the patrol or to catch up, is none of them. */
export const sent = (): string[] => asked.map(({ id }) => id);
/** The same without the refreshes of the record. */
export const orders = (): string[] => sent().filter((id) => !id.startsWith("11"));
export const requestsOf = (msgId: number): object[] =>
	asked.flatMap(({ id, request }) => (id === String(msgId) ? request : []));

beforeEach(() => {
	const { send } = NET;
	vi.spyOn(NET, "send").mockImplementation((request, id, ...rest) => {
		const [, , isQuiet] = rest;
		if (!isQuiet) asked.push({ id, request });
		send(request, id, ...rest);
	});
});

for (const teller of [Tips, UI_Tools, ports]) {
	const { showTips } = teller;
	teller.showTips = (text) => {
		tips.push(text);
		showTips(text);
	};
}
