/**
 * Pages that another feature's screen shows: the mall hosts recruitment, the lineup the growth tabs. The host says in its
 * `args.ts` what it expects of a page; a feature registers its own in its `index.ts`. Neither imports the other.
 *
 *     declare module "#ui/framework/pages" {
 *         interface HostedPages { mall: MallPage }
 *     }
 *     definePage("mall", SHOP_PAGE.ZHAOXIAN, ZhaoXianMainLayer);
 */

// biome-ignore lint/suspicious/noEmptyInterface: every host adds its line
export interface HostedPages {}
type PageHost = keyof HostedPages;

const pages = new Map<string, new () => unknown>();

export function definePage<Host extends PageHost>(host: Host, id: number, page: new () => HostedPages[Host]): void {
	pages.set(`${host} ${id}`, page);
}

/** A new page; null for one that nobody registered. */
export function buildPage<Host extends PageHost>(host: Host, id: number): HostedPages[Host] | null {
	const Page = pages.get(`${host} ${id}`);
	return Page ? (new Page() as HostedPages[Host]) : null;
}
