/** An account that was stored before most features were there. */
import { expect, test } from "vitest";
import { log } from "#kit";
import { DataManager } from "#model/data-manager";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { TILES } from "#ui/trials/tiles";
import { type Account, accountOf, stored } from "../server/accounts";
import old from "./support/first-version-account.json";
import { has, settled, visit } from "./support/newcomer";

/** The server reads it as it lies on the disk. */
async function logIn(): Promise<Account> {
	stored.put(structuredClone(old) as unknown as Account);
	DataManager.uid = old.uid;
	await has("");
	return accountOf(old.uid);
}

test("it gets every part that a new account has", async () => {
	const parts = Object.keys(await logIn());
	expect(Object.keys(accountOf("somebody new")).filter((part) => !parts.includes(part))).toEqual([]);
});

test("every trial and every jump opens for it", async () => {
	await logIn();
	for (const { screen } of TILES) await visit(screen);
	for (const { id } of DataManager.getBaseJumpById.all()) {
		SceneManager.getTopLayer().removeAllLayers();
		GoToAnywhere.go(id);
		await settled();
	}
	expect(log.errors()).toEqual([]);
});
