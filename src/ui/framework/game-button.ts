import { Button, type Node, pt } from "#kit";

type Look = "normal" | "highlight" | "disabled";

/** A button that can stay lit, as the chosen one of a row of tabs does, with a title for each of its looks. */
export class GameButton extends Button {
	private normalGround = "";
	private highlighted = false;
	private readonly titles: Record<Look, Node | null> = { normal: null, highlight: null, disabled: null };

	constructor(normal = "", pressed = "", disabled = "") {
		super();
		this.loadTextures(normal, pressed, disabled);
		this.size = this.natural();
	}

	// ---- faces, by path

	loadTextures(normal: string, pressed = "", disabled = ""): void {
		this.loadTexturePressed(pressed);
		this.loadTextureDisabled(disabled);
		this.loadTextureNormal(normal);
	}
	loadTextureNormal(path: string): void {
		this.normalGround = path;
		this.showFace();
	}
	loadTexturePressed(path: string): void {
		this.pressedGround = path;
		this.showFace();
	}
	loadTextureDisabled(path: string): void {
		this.disabledGround = path;
	}

	/** Lit, it looks as if it were held. */
	setHighlight(on: boolean): void {
		this.highlighted = on;
		this.showFace();
		this.updateTitle();
	}
	private showFace(): void {
		this.ground = (this.highlighted && this.pressedGround) || this.normalGround;
	}

	setEnabled(enabled: boolean): void {
		this.enabled = enabled;
		this.bright = enabled;
		this.updateTitle();
	}

	// ---- titles: pictures or texts in the middle

	getTitle(): Node | null {
		return this.titles.normal;
	}
	getTitleHighlight(): Node | null {
		return this.titles.highlight;
	}
	getTitleDisabled(): Node | null {
		return this.titles.disabled;
	}
	setTitle(title: Node | null): void {
		this.replaceTitle("normal", title);
	}
	/** Without one the normal title stays. */
	setTitleHighlight(title: Node | null): void {
		this.replaceTitle("highlight", title);
	}
	setTitleDisabled(title: Node | null): void {
		this.replaceTitle("disabled", title);
	}
	private replaceTitle(look: Look, title: Node | null): void {
		this.titles[look]?.remove();
		this.titles[look] = title;
		if (title) this.addChild(title);
		this.updateTitle();
	}

	updateTitle(): void {
		const { highlight } = this.titles;
		const look: Look = this.enabled ? (this.highlighted && highlight ? "highlight" : "normal") : "disabled";
		for (const [of, title] of Object.entries(this.titles)) {
			if (!title) continue;
			title.position = pt(this.width / 2, this.height / 2);
			title.visible = of === look;
		}
	}
	protected override reshaped(): void {
		super.reshaped();
		this.updateTitle();
	}
}
