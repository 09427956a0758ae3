import { TopBaseLayer } from "#ui/framework/top-base-layer";

/** Cannot be seen, and swallows every touch. */
export class TopChatMaskLayer extends TopBaseLayer {
	constructor() {
		super();
		this.opacity = 0;
	}
}
