/** `npm run paint -- login`: paints a feature's pictures anew, by its script in scripts/paint. */
const [feature = ""] = process.argv.slice(2);
if (!/^[a-z-]+$/.test(feature)) throw new Error("Name a file of scripts/paint, as in: npm run paint -- login");
await import(`./paint/${feature}.ts`);

export {};
