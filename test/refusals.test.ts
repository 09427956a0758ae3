import { expect, test } from "vitest";
import { STRID } from "#cfg/texts";
import { Tips } from "#utils/tips";
import { told } from "./support/newcomer";

test("the plain refusals of tasks, dungeons, the road, territories and the roll-call stand have words", () => {
	const wordless = [1206, 1902, 1903, 4502, 4001, 4003, 4007, 4008, 4011, 4102, 4103, 4104, 4602, 4605].filter((id) => {
		Tips.showErrorInfo(id, 0);
		return told().startsWith(STRID.WZCWDM);
	});
	expect(wordless).toEqual([]);
});
