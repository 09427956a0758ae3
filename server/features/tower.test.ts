import { expect, test } from "vitest";
import { accountOf } from "../accounts";
import { useStore } from "../game";
import { Store } from "../store";

test("an account that was stored before there was a tower stands at its foot", () => {
	const store = new Store();
	useStore(store);
	const old = { ...structuredClone(accountOf("somebody")), uid: "of old" };
	Object.assign(old.role.roletower, { towerId: 1, result: 0 });
	store.put(old);
	expect(accountOf(old.uid).role.roletower).toMatchObject({ towerId: 0, result: 1 });
});
