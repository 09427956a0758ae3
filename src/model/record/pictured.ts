import { getIconPath } from "#cfg/res";
import { Picture } from "#kit";

/** Something owned that has one picture, small and large. */
export abstract class Pictured {
	/** As the tables name it. */
	protected abstract get image(): string | undefined;

	getIconSrc(): string {
		return getIconPath(this.image ?? "");
	}
	getIcon(): Picture {
		return new Picture(this.getIconSrc());
	}
	getFigureSrc(): string {
		return this.getIconSrc();
	}
	getFigure(): Picture {
		return this.getIcon();
	}
}
