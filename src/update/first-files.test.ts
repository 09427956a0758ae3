/*
 * Runs the first scene on a file store that holds only what `firstOf` picks from the packed
 * project, and notes whatever else is read. The prompts and a tip are opened by hand, one short
 * frame is run, and then the pictures in the scene's tree are checked as well. One missed entry
 * fails the test.
 */
import { expect, test } from "vitest";
import { director, files, pictures } from "#kit";
import { pack } from "../../src/kit/project";
import { FIRST_PICTURES, firstOf } from "../first-files";
import { UpdateLayer, UpdateScene } from "./update-scene";

test("the first scene, its questions and its tips need no file but those that come before all others", () => {
	const texts = firstOf(pack());
	const missed = new Set<string>();
	files.use({
		list: (folder) => Object.keys(texts).filter((path) => path.startsWith(folder)),
		read(path) {
			if (!(path in texts)) missed.add(path);
			return texts[path] ?? null;
		},
	});
	const scene = new UpdateScene();
	director.run(scene);
	const layer = scene.children.find((child) => child instanceof UpdateLayer) as UpdateLayer;
	layer.GoSetNet();
	layer.showDownloadLayer();
	layer.showTips("No network");
	director.step(0.1);

	for (const node of scene.tree) {
		const paint = node.paint();
		if (paint?.kind !== "picture" || pictures.skin(paint.file)) continue;
		const { file } = paint;
		const { icon } = pictures.file(file) ? { icon: "" } : pictures.art(file);
		// Reading is enough: the store above notes the icon's path if it lacks the file.
		if (icon) files.read(`icons/${icon}.svg`);
		else if (pictures.file(file) && !FIRST_PICTURES.includes(pictures.source(file))) missed.add(file);
	}
	expect([...missed]).toEqual([]);
});
