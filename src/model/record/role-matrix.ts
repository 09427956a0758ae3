import type { MatrixEntry } from "#cfg/messages.gen";

/** The formation. Six places each, in order: a hero's sequence id, or "" for an empty place. */
export class RoleMatrix {
	siteList: string[] = [];
	/** The reinforcements. */
	helpSiteList: string[] = [];

	read(entry: MatrixEntry): void {
		const { Site1 = "", Site2 = "", Site3 = "", Site4 = "", Site5 = "", Site6 = "" } = entry;
		const { helpSite1 = "", helpSite2 = "", helpSite3 = "", helpSite4 = "", helpSite5 = "", helpSite6 = "" } = entry;
		this.siteList = [Site1, Site2, Site3, Site4, Site5, Site6];
		this.helpSiteList = [helpSite1, helpSite2, helpSite3, helpSite4, helpSite5, helpSite6];
	}
}
