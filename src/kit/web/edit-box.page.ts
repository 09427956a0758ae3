/** What edit-box.test.ts writes in: a field above a button that takes its text. Frames pass only when asked. */
import { director } from "../director";
import { openCanvas } from "../draw/window";
import { files } from "../files";
import { Scene } from "../node";
import { EditBox } from "../widgets/edit-box";
import { Panel } from "../widgets/panel";
import type { TouchPhase } from "../widgets/widget";
import { openEditBoxes } from "./edit-box";

// Firefox and WebKit don't tell it either when the field with the focus is taken away.
addEventListener("focusout", (event) => event.stopImmediatePropagation(), true);

files.use({ read: () => JSON.stringify({ skins: {} }), list: () => [] });
await openCanvas(document.body);
openEditBoxes(document.body);

const scene = new Scene();
const box = scene.addChild(new EditBox());
Object.assign(box, { size: { width: 600, height: 100 }, position: { x: 360, y: 800 }, wraps: true, maxLength: 12 });
const low = scene.addChild(new EditBox());
Object.assign(low, { size: { width: 600, height: 60 }, position: { x: 360, y: 440 }, holds: "code" });
const sent: string[] = [];
const heard: TouchPhase[] = [];
const send = scene.addChild(new Panel());
Object.assign(send, { size: { width: 720, height: 400 }, touchEnabled: true });
send.onTouch((phase) => {
	heard.push(phase);
	if (phase !== "ended") return;
	sent.push(box.text);
	box.text = "";
});
director.run(scene);

const form = {
	frame(): { sent: string[]; text: string } {
		director.step(1 / 60);
		return { sent, text: box.text };
	},
	/** What the button has heard since the last question. */
	heard: (): TouchPhase[] => heard.splice(0),
};
export type Form = typeof form;
Object.assign(globalThis, { form });
