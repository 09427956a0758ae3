/*
 * Asks the player a question with two answers. open() fills in the texts and keeps the two
 * callbacks. The buttons are wired once, in the constructor, and each tap runs its callback first
 * and then takes the layer away, unless the callback has opened another question in it.
 */
import { ui_tiaozhan_yzgq_xitongtishi_json } from "#cfg/res";
import { Button, DESIGN_HEIGHT, DESIGN_WIDTH, find, pt, Text } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";

/** What is left out stays as the layout has it. */
export interface PromptInfo {
	title?: string;
	content?: string;
	leftButtonText?: string;
	rightButtonText?: string;
}

const WIDGETS = [
	["title", "lb_tzyzgqgqbx_biaoti_1"],
	["content", "lb_tzyzgqxtts_neirong"],
	["leftButtonText", "lb_tzyzgqxtts_quxiao"],
	["rightButtonText", "lb_tzyzgqxtts_queding"],
] as const;

/** A question with two answers. The cross answers nothing. */
export class SystemPromptLayer extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_yzgq_xitongtishi_json));
	/**
	 * The layout's own text is kept before open() can overwrite it, so a later question that
	 * leaves a part out doesn't show the words of the one before.
	 */
	private readonly texts = WIDGETS.map(([part, name]) => {
		const label = find(this.ui, name, Text);
		return { part, label, usual: label.text };
	});
	private leftCallback = (): void => {};
	private rightCallback = (): void => {};
	/** Counts the questions. */
	private asked = 0;

	constructor() {
		super();
		this.ui.anchor = pt(0.5, 0.5);
		this.ui.position = pt(DESIGN_WIDTH / 2, DESIGN_HEIGHT / 2);
		UI_Tools.setCenterUIPos(this.ui);
		this.answers("btn_tzyzgqxtts_guanbi", () => {});
		// The arrow looks the callback up at the tap. Passing the field itself would fix the empty
		// function it holds now.
		this.answers("btn_tzyzgqxtts_quxiao", () => this.leftCallback());
		this.answers("btn_tzyzgqxtts_queding", () => this.rightCallback());
	}

	open(info: PromptInfo, leftCallback: () => void, rightCallback: () => void): void {
		this.asked++;
		this.leftCallback = leftCallback;
		this.rightCallback = rightCallback;
		// With || an empty string falls back to the usual text too.
		for (const { part, label, usual } of this.texts) label.text = info[part] || usual;
	}

	protected override onEnter(): void {
		UI_Tools.popOut(this.ui);
	}

	private answers(name: string, act: () => void): void {
		UI_Tools.onClick(find(this.ui, name, Button), () => {
			// Noted before act() runs: if it is 1 and the answer calls open(), the field becomes
			// 2, the two differ and the layer stays for the new question.
			const { asked } = this;
			act();
			// An answer may lead to another question.
			if (asked === this.asked) SceneManager.getTopLayer().removeSystemPromptLayer();
		});
	}
}
