/** What announces a skill before it is played. */
import { getIconPath } from "#cfg/res";
import { STRID } from "#cfg/texts";
import {
	type Action,
	BLACK,
	curves,
	director,
	ease,
	Fill,
	fadeOut,
	fadeTo,
	moveTo,
	Node,
	Picture,
	type Point,
	pt,
	removeSelf,
	scaleTo,
	sequence,
	size,
	TEXT_FACE,
	Text,
	TITLE_FACE,
	Widget,
} from "#kit";
import { TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { getImageInfoById } from "#model/tables/hero-image";
import { UI_Tools } from "#ui/framework/ui-tools";
import { createAnimation, DIR_OLDER, whenOver } from "./figures";
import { centre } from "./rules";

export const portraitOf = (heroId: number): string => getImageInfoById(heroId)?.image ?? "";

/** Longer names are written smaller. */
const TALLEST_NAME = 280;

/** A hero's name, written downwards. The lying form is a bare plate that no banner uses. */
export class SkillNameLabel extends Node {
	private readonly plate: Picture;
	private readonly _nameLabel = new Text();

	constructor(isHorizontal = false) {
		super();
		this.plate = this.addChild(new Picture("skin/plaque"));
		if (isHorizontal) this.plate.stretch(220, 52);
		else this.addChild(this._nameLabel);
		this._nameLabel.font = { face: TEXT_FACE, size: 26, bold: true };
		this._nameLabel.align = "center";
		this._nameLabel.setOutline(BLACK, 3);
	}

	setNameString(heroId: number): void {
		const hero = DataManager.getBaseTankInfoById(heroId);
		const label = this._nameLabel;
		label.color = UI_Tools.getColorWithQuality(hero?.TankQuality ?? 0, true);
		label.text = [...(hero?.Tankname ?? "")].join("\n");
		label.scale = Math.min(1, TALLEST_NAME / label.height);
		this.plate.stretch(52, label.height * label.scale + 28);
	}
}

/** Seconds. */
const STANDS = 1.5;
const TRAIL = { every: 0.08, times: 6, fades: 0.3 };

export const flight = (seconds: number, rate: number, { x, y }: Point): Action =>
	ease(curves.out(rate), moveTo(seconds, x, y));

/** Darkens the window for a moment, while heroes fly in and leave trails. */
export abstract class CoSkillBanner extends Node {
	private readonly veil = this.addChild(new Fill(), -1);
	/** What stands in it is placed for the window of the design, and keeps to the middle of any other. */
	protected readonly stage = this.addChild(new Node());

	constructor() {
		super();
		Object.assign(this.veil, { anchor: pt(0, 0), size: size(director.width, director.height), color: BLACK });
		this.stage.y = (director.height - 1280) / 2;
		this.visible = false;
	}

	/** `trailing`: the pictures that leave trails, each with the depth of these. */
	protected open(trailing: readonly (readonly [Picture, number])[], done: () => void): void {
		this.visible = true;
		this.veil.opacity = 0;
		this.veil.run(fadeTo(0.2, 150));
		const createTail = (): void => {
			for (const [{ file, position, scale, anchor, parent }, depth] of trailing) {
				const trail = Object.assign(new Picture(file), { position, scale, anchor });
				parent?.addChild(trail, depth).run(sequence(fadeOut(TRAIL.fades), removeSelf()));
			}
		};
		this.schedule(createTail, TRAIL.every, TRAIL.times);
		this.scheduleOnce(() => {
			this.visible = false;
			this.stage.removeChildren();
			done();
		}, STANDS);
	}
}

/** The caster, the second and the third hero: where each ends as one of two, and as one of three. */
const castOf = (width: number) => [
	{
		scale: 1.2,
		depth: 4,
		trail: 2,
		plate: pt(300, 500),
		from: pt(-180, 500),
		ofTwo: pt(503, 624),
		ofThree: pt(566, 709),
	},
	{
		scale: 1,
		depth: 2,
		trail: 0,
		plate: pt(300, 450),
		from: pt(width + 80, 650),
		ofTwo: pt(195, 639),
		ofThree: pt(129, 638),
	},
	{ scale: 0.9, depth: 1, plate: pt(450, 500), from: pt(width + 80, 650), ofTwo: pt(339, 655), ofThree: pt(339, 655) },
];

/** For a combined skill. */
export class CoSkillLayer2 extends CoSkillBanner {
	/** `heroIds`: the caster first. */
	Show(heroIds: readonly number[], done: () => void): void {
		const _bg = this.stage.addChild(createAnimation("texie_xin_A"));
		Object.assign(_bg, { scale: 2, position: pt(director.width / 2, 640) });
		_bg.play("texie_xin_A", { loop: true });
		// Larger ones would push their names out of the window.
		const fit = Math.min(1, UI_Tools.getAdjustScale());
		const trailing = castOf(director.width).flatMap(({ scale, depth, trail, plate, from, ofTwo, ofThree }, at) => {
			const heroId = heroIds[at];
			if (heroId === undefined) return [];
			const picture = this.stage.addChild(new Picture(portraitOf(heroId)), depth);
			Object.assign(picture, { name: `hero ${at + 1}`, position: from, scale: scale * fit });
			picture.run(flight(0.8, 6, heroIds.length > 2 ? ofThree : ofTwo));
			const name = picture.addChild(new SkillNameLabel(), 10);
			name.position = plate;
			name.setNameString(heroId);
			return trail === undefined ? [] : [[picture, trail] as const];
		});
		this.showSkillName(DataManager.getBaseBarrageEffectById(heroIds[0] ?? 0)?.SkillName);
		this.open(trailing, done);
	}

	private showSkillName(picture: string | undefined): void {
		const _skillNameBg = this.stage.addChild(new Picture(`${DIR_OLDER}hetitexie1.webp`), 5);
		_skillNameBg.position = pt(director.width / 2, 320);
		const _heti = _skillNameBg.addChild(new Picture(`${DIR_OLDER}hetitexie2.webp`));
		Object.assign(_heti, { position: pt(110, 200), scale: 0.1 });
		_heti.run(scaleTo(0.3, 1));
		if (picture) _skillNameBg.addChild(new Picture(getIconPath(picture))).position = pt(director.width / 2 + 50, 105);
	}
}

/** For one hero's skill: his bust and its name sweep across the middle of the window. */
export class NormalSkillNameLayer extends Node {
	private readonly _anim = this.addChild(createAnimation("putong_jineng"));
	private readonly _skillNameLabel = new Text(STRID.JSLAJZ);
	private readonly _roleSp = new Picture();

	constructor() {
		super();
		this._anim.position = centre();
		const label = this._skillNameLabel;
		Object.assign(label, { font: { face: TITLE_FACE, size: 44, bold: true }, align: "center", color: 0xffe2a0, y: 10 });
		label.setOutline(0x1c0a04, 3);
		label.setBox(340);
		this._anim.bone("Layer3").replace(label);
		const frame = Object.assign(new Widget(), { size: size(720, 600), anchor: pt(0.5, 0.5), y: 118, clips: true });
		frame.addChild(this._roleSp).position = pt(200, 60);
		this._anim.bone("Layer4").replace(frame);
		this.visible = false;
	}

	/** `teamType`: that of the targets. */
	show(heroId: number, teamType: number): void {
		this._roleSp.file = portraitOf(heroId);
		this._skillNameLabel.text = DataManager.getBaseBarrageEffectById(heroId)?.SkillsName ?? "";
		this.visible = true;
		this._anim.play(teamType === TeamType.BLUE ? 0 : 1);
		whenOver(this._anim, () => {
			this.visible = false;
		});
	}
}
