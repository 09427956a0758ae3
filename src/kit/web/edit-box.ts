/** Lays a real input over the box that the player writes in, so that phone keyboards and input methods work. */
import { director, isShown } from "../director";
import { cssFont } from "../draw/canvas";
import { keepInSight, obey } from "../draw/window";
import { LINE } from "../fonts";
import { beforeDraw, painting } from "../frame";
import { guarded } from "../log";
import { cssColor } from "../theme";
import { type EditBox, editBoxes } from "../widgets/edit-box";

/** Milliseconds that a phone's keyboard takes to go. */
const KEYBOARD = 500;

const LOOK = `
	.edit-box { position: fixed; box-sizing: border-box; margin: 0; border: 0; padding: 0; outline: 0; resize: none;
		background: none; user-select: text; -webkit-user-select: text; touch-action: auto }
	.edit-box::placeholder { color: var(--placeholder); opacity: 1 }`;

/** `home` holds the canvas. */
export function openEditBoxes(home: HTMLElement): void {
	const canvas = home.querySelector("canvas") as HTMLCanvasElement;
	const look = document.createElement("style");
	look.textContent = LOOK;
	document.head.append(look);
	const inputs = new Map<EditBox, Input>();
	editBoxes.open = (box) => void inputs.set(box, new Input(box, canvas));
	editBoxes.close = (box) => {
		inputs.get(box)?.close();
		inputs.delete(box);
	};
	beforeDraw.push(() => {
		for (const input of inputs.values()) input.follow();
	});
	// A browser lets mouse events follow a touch; on the canvas they would take the focus from an input just opened.
	canvas.addEventListener("touchend", (event) => event.cancelable && event.preventDefault());
}

class Input {
	private readonly field: HTMLInputElement | HTMLTextAreaElement;
	private readonly closed = new AbortController();
	private composing = false;
	/** What the field held when it last agreed with the game. */
	private agreed: string;

	constructor(
		private readonly box: EditBox,
		private readonly canvas: HTMLCanvasElement,
	) {
		const field = document.createElement(box.wraps ? "textarea" : "input");
		if (field instanceof HTMLInputElement) field.type = box.password ? "password" : "text";
		field.className = "edit-box";
		field.autocomplete = "off";
		field.spellcheck = false;
		if (box.holds !== "words") field.setAttribute("autocorrect", "off");
		if (box.holds === "code") field.autocapitalize = "none";
		if (box.holds === "number") field.inputMode = "numeric";
		field.enterKeyHint = "done";
		field.placeholder = box.placeholder;
		field.value = box.text;
		this.agreed = field.value;
		field.style.color = cssColor(box.textColor);
		field.style.textAlign = box.align;
		field.style.setProperty("--placeholder", cssColor(box.placeholderColor));
		this.field = field;
		this.listen();
		this.place();
		document.body.append(field);
		field.focus();
	}

	private listen(): void {
		const { field } = this;
		const { signal } = this.closed;
		const on = (name: string, hear: (event: Event) => void): void => field.addEventListener(name, hear, { signal });
		on("compositionstart", () => {
			this.composing = true;
		});
		on("compositionend", () => {
			this.composing = false;
			this.tell();
		});
		on("input", () => {
			if (!this.composing) this.tell();
		});
		on("keydown", (event) => {
			const { key, isComposing, keyCode } = event as KeyboardEvent;
			// Safari reports the key that ends a composition after its end; only the code 229 tells it from a real return.
			if (key === "Enter" && !isComposing && keyCode !== 229) this.end(true);
		});
		on("blur", () => this.end(false));
		// Not every phone takes the focus away when something else is touched. What is touched finds the whole text.
		const leave = (event: Event): void => void (event.target !== field && field.blur());
		window.addEventListener("pointerdown", leave, { signal, capture: true });
	}

	private tell(): void {
		const { value, selectionEnd } = this.field;
		// Told again as the focus goes, it would undo what the same tap has done with the text.
		if (value === this.agreed) return;
		this.agreed = value;
		obey(() => guarded("typing", () => this.box.type(value, selectionEnd ?? undefined)));
	}

	private end(byReturn: boolean): void {
		this.tell();
		obey(() => guarded("the end of typing", () => this.box.finish(byReturn)));
	}

	/** Before every picture: the box may have moved, gone out of sight, or got another text from the game. */
	follow(): void {
		if (!isShown(this.box)) return this.box.finish();
		this.place();
		const { field, box } = this;
		if (this.composing || field.value === box.text) return;
		const behind = field.value.length - (field.selectionEnd ?? 0);
		field.value = box.text;
		this.agreed = field.value;
		const caret = Math.max(field.value.length - behind, 0);
		field.setSelectionRange(caret, caret);
	}

	private place(): void {
		const { box, field } = this;
		const canvas = this.canvas.getBoundingClientRect();
		const scale = canvas.width / director.width;
		const { x, y, width, height } = box.words.worldRect;
		const top = canvas.bottom - (y + height) * scale;
		const risen = keepInSight(this.canvas, top, top + height * scale);
		field.style.left = `${canvas.left + x * scale}px`;
		field.style.top = `${top - risen}px`;
		field.style.width = `${width * scale}px`;
		field.style.height = `${height * scale}px`;
		field.style.font = cssFont({ ...box.font, size: box.font.size * scale });
		field.style.lineHeight = `${LINE}`;
	}

	close(): void {
		this.closed.abort();
		this.field.remove();
		// The phone may have been turned while somebody typed. Not every browser tells that the focus went with the field.
		setTimeout(() => painting.fit(), KEYBOARD);
	}
}
