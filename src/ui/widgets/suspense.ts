import { type Action, call, Node, sequence } from "#kit";
import { accountNow } from "#model/per-account";

/** Keeps a result back while its animation plays. A player who leaves meanwhile is told at once. */
export class Suspense extends Node {
	private tell: (() => void) | null = null;

	get isOn(): boolean {
		return this.tell !== null;
	}

	keep(animation: Action, tell: () => void): void {
		this.reveal();
		const account = accountNow();
		// It is no news for whoever logs in next.
		this.tell = () => account === accountNow() && tell();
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
