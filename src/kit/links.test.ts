/*
 * Checks that only http and https addresses reach the function that shows a page, and that the
 * answer tells which were taken.
 */
import { expect, test, vi } from "vitest";
import { links } from "./links";

test("only addresses of the web are opened", () => {
	const show = vi.spyOn(links, "show");
	const refused = [
		"javascript:alert(1)",
		" javascript:alert(1)",
		"data:text/html,x",
		"file:///etc/passwd",
		"//x.example",
		"",
	];
	// `open` can be passed on bare because it refers to `links`, not `this`.
	expect(refused.map(links.open)).toEqual(refused.map(() => false));
	expect(show).not.toHaveBeenCalled();
	expect(links.open("https://pay.example/order?id=1")).toBe(true);
	expect(show).toHaveBeenCalledWith("https://pay.example/order?id=1");
});
