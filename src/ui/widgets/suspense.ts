import { type Action, call, Node, sequence } from "#kit";
import { accountNow } from "#model/per-account";

/** Keeps a result back while its animation plays. A player who leaves meanwhile is told at once. */
export class Suspense extends Node {
	private tell: (() => void) | null = null;

	get isOn(): boolean {
		return this.tell !== null;
	}

	keep(animation: Action, tell: () => unknown): void {
		const end = this.hold(tell);
		if (this.isOn) this.run(sequence(animation, call(end)));
	}

	/** The same for an animation that is no action: whoever plays it calls back when it has ended. */
	hold(tell: () => unknown): () => void {
		this.reveal();
		const account = accountNow();
		// It is no news for whoever logs in next.
		const own = (): unknown => account === accountNow() && tell();
		this.tell = own;
		if (!this.running) this.reveal();
		return () => this.tell === own && this.reveal();
	}

	protected override onExit(): void {
		this.reveal();
	}

	/** Does not wait for the animation's end. */
	reveal(): void {
		const { tell } = this;
		this.tell = null;
		this.stopActions();
		tell?.();
	}
}
