/**
 * News by name. A listener belongs to a node and hears only while that node is on the running scene, so nobody has to
 * sign off.
 */
import { guarded } from "./log";
import { isValid, type Node } from "./node";

interface Listener {
	node: Node;
	hear: (news: unknown) => void;
}

const listeners = new Map<string, Listener[]>();

export function listen(node: Node, name: string, hear: (news: unknown) => void): void {
	const list = (listeners.get(name) ?? []).filter((one) => isValid(one.node));
	listeners.set(name, [...list, { node, hear }]);
}

export function announce(name: string, news?: unknown): void {
	for (const { node, hear } of listeners.get(name) ?? [])
		if (node.running) guarded(`${node.label} hearing "${name}"`, () => hear(news));
}
