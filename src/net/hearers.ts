import { guarded, isValid, type Node } from "#kit";

/** A node with an operation of this name. */
export type Hearer<Name extends string, News> = Node & { [N in Name]: (news: News) => void };

/** Nodes that hear the news of one sender, in order of registration, while they are on the running scene. */
export class Hearers<Name extends string, News> {
	private nodes: Hearer<Name, News>[] = [];

	/** `name`: the operation that is called. */
	constructor(private readonly name: Name) {}

	add(node: Hearer<Name, News>): void {
		this.nodes = this.nodes.filter(isValid);
		if (isValid(node) && !this.nodes.includes(node)) this.nodes.push(node);
	}
	remove(node: Hearer<Name, News>): void {
		this.nodes = this.nodes.filter((one) => one !== node);
	}
	clear(): void {
		this.nodes = [];
	}
	tell(news: News): void {
		for (const node of this.nodes)
			if (node.running) guarded(`${node.label} hearing "${this.name}"`, () => node[this.name](news));
	}
}
