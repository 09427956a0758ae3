/*
 * Shows the speaker on one side, lit while speaking and dark while listening. The home position
 * alone decides the side, and from it follow the mirroring, the edge to enter by and the way out.
 */
import { director, fadeOut, moveBy, moveTo, Picture, type Point, rgb, sequence, WHITE } from "#kit";
import { frames } from "#utils/motion";

const DARK = rgb(128, 128, 128);
const SWING = 80;

/** Whoever speaks on one side of a story. */
export class StoryPortrait extends Picture {
	/**
	 * Null equals no string, so the first speaker always slides in.
	 */
	private speaker: string | null = null;
	/** -1 on the left, 1 on the right. */
	private readonly side: number;

	constructor(private readonly home: Point) {
		super();
		this.side = Math.sign(home.x - director.width / 2);
		this.anchorY = 0;
		this.scaleX = -this.side;
		this.position = home;
	}

	/** Somebody new slides in. */
	speak(speaker: string, picture: string): void {
		this.file = picture;
		this.color = WHITE;
		// The same speaker is lit again, with the new picture, but does not move.
		if (speaker === this.speaker) return;
		this.speaker = speaker;
		const { x, y } = this.home;
		this.stopActions();
		// Starts half a window beyond the edge: with a width of 640, at -320 or 960.
		this.x = director.width * (0.5 + this.side);
		this.run(sequence(moveTo(frames(8), x - this.side * SWING, y), moveTo(frames(4), x, y)));
	}

	listen(): void {
		this.color = DARK;
	}

	goAway(): void {
		this.run(moveBy(frames(10), (this.side * director.width) / 2, 0));
		this.run(fadeOut(frames(10)));
	}
}
