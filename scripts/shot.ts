import { chromium } from "playwright-core";
import { createServer } from "vite";

const server = await createServer({ server: { port: 0, hmr: false }, logLevel: "warn" });
await server.listen();
const url = server.resolvedUrls?.local[0] as string;
const browser = await chromium.launch({
	executablePath: "/usr/bin/chromium",
	args: ["--no-sandbox", "--disable-background-networking"],
});
const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
page.on("console", (m) => console.log(m.type(), m.text()));
page.on("pageerror", (e) => console.log("pageerror", e.message));
await page.goto(url);
await page.waitForTimeout(2500);
await page.screenshot({ path: "out/1.png" });
await page.mouse.click(605, 110);
await page.waitForTimeout(600);
await page.screenshot({ path: "out/2.png" });
await browser.close();
await server.close();
