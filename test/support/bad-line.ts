/** The line between a phone and its server, as it is on the road: it ends in the middle of an answer, or dies unnoticed. */
import { connect, createServer, type Server, type Socket } from "node:net";

interface Way {
	phone: Socket;
	server: Socket;
	/** What the phone has said since the server's last word. */
	asked: string;
	/** Nothing comes through any more, and neither end is told. */
	isDead: boolean;
}

export class BadLine {
	private readonly ways = new Set<Way>();
	private cutAfter: { request: string; done: () => void } | null = null;
	private readonly door: Server;

	/** `port`: where the server listens on this machine. */
	private constructor(port: number) {
		this.door = createServer((phone) => {
			const way: Way = { phone, server: connect(port, "127.0.0.1"), asked: "", isDead: false };
			this.ways.add(way);
			phone.on("data", (piece) => {
				if (way.isDead) return;
				way.asked += piece.toString("latin1");
				way.server.write(piece);
			});
			way.server.on("data", (piece) => {
				if (way.isDead) return;
				if (this.cutAfter && way.asked.includes(this.cutAfter.request)) return this.cut();
				way.asked = "";
				phone.write(piece);
			});
			for (const [one, other] of [
				[phone, way.server],
				[way.server, phone],
			] as const) {
				one.on("error", () => one.destroy());
				one.on("close", () => {
					if (way.isDead) return;
					this.ways.delete(way);
					other.end();
				});
			}
		});
	}

	static async open(server: string): Promise<BadLine> {
		const line = new BadLine(Number(new URL(server).port));
		await new Promise<void>((done) => line.door.listen(0, "127.0.0.1", done));
		return line;
	}

	get url(): string {
		return `http://127.0.0.1:${(this.door.address() as { port: number }).port}`;
	}

	/** Wifi goes: all connections end, and the phone may open new ones at once. */
	cut(): void {
		const { done } = this.cutAfter ?? {};
		this.cutAfter = null;
		for (const { phone, server } of this.ways) for (const end of [phone, server]) end.destroy();
		done?.();
	}

	/** The same once a request that holds this text has reached the server, before a word of the answer has come back. */
	cutBeforeAnswer(request: string): Promise<void> {
		return new Promise((done) => {
			this.cutAfter = { request, done };
		});
	}

	/** A tunnel, or a carrier that forgets: the connections that there are carry nothing any more, and nobody is told. */
	freeze(): void {
		for (const way of this.ways) way.isDead = true;
	}

	async close(): Promise<void> {
		for (const way of this.ways) way.isDead = false;
		this.cut();
		await new Promise((done) => this.door.close(done));
	}
}
