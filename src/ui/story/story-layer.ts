import { director, Panel, type Touch } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Ahead of every widget, behind a guide. */
const PRIORITY = -1000;

/** Covers the window and takes every touch; the floating chat button keeps away meanwhile. */
export abstract class StoryLayer extends Panel {
	private hadChatIcon = false;

	/** `whenOver` is called once, when the layer has gone, and may open the next one. */
	constructor(
		ground: string,
		private readonly whenOver: () => void = () => {},
	) {
		super();
		this.size = { width: director.width, height: director.height };
		this.ground = ground;
		this.cascadeOpacity = false;
		this.touch = {
			swallows: true,
			priority: PRIORITY,
			began: () => true,
			moved: (touch) => this.onDrag(touch),
			ended: () => this.onRelease(),
		};
	}

	protected override onEnter(): void {
		this.hadChatIcon = UI_Tools.setChatIconVisible(false);
	}
	protected override onExit(): void {
		UI_Tools.setChatIconVisible(this.hadChatIcon);
	}

	protected onDrag(_touch: Touch): void {}
	protected abstract onRelease(): void;

	protected close(): void {
		this.remove();
		this.whenOver();
	}
}
