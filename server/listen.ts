/** Client and game server behind one address, on this machine only unless told otherwise. */
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { serveGame } from "./game";

export interface Listening {
	url: string;
	server: Server;
	close(): Promise<void>;
}

export async function listen(port = 0, host = "127.0.0.1"): Promise<Listening> {
	const server = createServer(async (request, response) => {
		if (!(await serveGame(request, response))) response.writeHead(404).end();
	});
	await new Promise<void>((done) => server.listen(port, host, done));
	const { port: at } = server.address() as AddressInfo;
	return {
		url: `http://${host}:${at}`,
		server,
		close: () =>
			new Promise((done) => {
				server.close(() => done());
				server.closeAllConnections();
			}),
	};
}
