/** The version service. The client that is handed out here is always the newest: there is nothing to fetch. */
import { services } from "../handlers";

services.set("/zeph_qv_version/getversionInfo", (query) =>
	JSON.stringify({ version: query.get("version") ?? "", size: 0, files: {} }),
);
