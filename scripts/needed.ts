/** What the user has to see to; run.mjs shows the message alone. */
export class Needed extends Error {
	override name = "Needed";
}
