/**
 * Tells TypeScript what two kinds of bundled import give back.
 */
declare module "*.woff2" {
	const url: string;
	export default url;
}
declare module "*?worker&inline" {
	const Thread: new () => Worker;
	export default Thread;
}
