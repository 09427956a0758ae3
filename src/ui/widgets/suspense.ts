import { type Action, call, Node, sequence } from "#kit";

/** Keeps a result back while its animation plays. A player who leaves meanwhile is told at once. */
export class Suspense extends Node {
	private tell: (() => void) | null = null;

	get isOn(): boolean {
		return this.tell !== null;
	}

	keep(animation: Action, tell: () => void): void {
		this.reveal();
		this.tell = tell;
		const told = call(() => this.reveal());
		if (this.running) this.run(sequence(animation, told));
		else this.reveal();
	}

	protected override onExit(): void {
		this.reveal();
	}

	private reveal(): void {
		const { tell } = this;
		this.tell = null;
		this.stopActions();
		tell?.();
	}
}
