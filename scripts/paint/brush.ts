/** What the paintings are made with: pieces of SVG, and a browser that turns them into picture files. */
import { createHash } from "node:crypto";
import { mkdirSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { PROJECT, readText } from "#kit/project";
import { openChromium } from "../chromium";

export const WIDTH = 720;
const QUALITY = 0.86;

const SEEDS = 2147483647;
let seed = 7;
/** Each painting has numbers of its own, by its name: neither a second run nor a new neighbour changes it. */
function seedFor(name: string): void {
	seed = 1 + (createHash("sha256").update(name).digest().readUInt32BE() % (SEEDS - 1));
}
export function random(least = 0, most = 1): number {
	seed = (seed * 48271) % SEEDS;
	return least + (seed / SEEDS) * (most - least);
}

// ---- pieces

export const times = (count: number, piece: (at: number) => string): string =>
	Array.from({ length: count }, (_, at) => piece(at)).join("");

export const fixed = (value: number): string => value.toFixed(1);

/** Colours from top to bottom, each with its place and, if it is not solid, its opacity. */
export function gradient(
	id: string,
	stops: readonly (readonly [at: number, color: string, opacity?: number])[],
): string {
	const lines = stops.map(
		([at, color, opacity = 1]) => `<stop offset="${at}" stop-color="${color}" stop-opacity="${opacity}"/>`,
	);
	return `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${lines.join("")}</linearGradient>`;
}

/** An outline from heights along the width, closed below. */
export function land(heightAt: (x: number) => number, bottom: number, fill: string, step = 3): string {
	const points: string[] = [];
	for (let x = -step; x <= WIDTH + step; x += step) points.push(`${x},${fixed(heightAt(x))}`);
	return `<polygon points="${points.join(" ")} ${WIDTH + step},${bottom} ${-step},${bottom}" fill="${fill}"/>`;
}

/** Waves that end as they began, so that the strip can follow itself. */
export function waves(height: number, count: number): (x: number) => number {
	const parts = Array.from({ length: count }, (_, i) => ({
		turns: i + 1,
		at: random(0, 7),
		size: height / (i + 1) ** 1.2,
	}));
	return (x) =>
		parts.reduce((sum, { turns, at, size }) => sum + Math.sin((x / WIDTH) * Math.PI * 2 * turns + at) * size, 0);
}

interface Peak {
	x: number;
	width: number;
	height: number;
}

/** Steep rocks, as ink painters like them: round heads on high shoulders, with cracks down their sides. */
export function rocks(peaks: readonly Peak[], ground: number): (x: number) => number {
	const rough = waves(5, 40);
	return (x) => {
		const up = peaks.map(({ x: middle, width, height }) => height * Math.exp(-(Math.abs((x - middle) / width) ** 2.6)));
		const highest = Math.max(0, ...up);
		return ground - highest - rough(x) * Math.min(highest / 60, 1);
	};
}

/** An icon of the set that stands with its foot at a place. */
export function icon(name: string, x: number, foot: number, size: number, fill: string, more = ""): string {
	const paths = (readText(`icons/${name}.svg`) ?? "").split("\n").map((d) => `<path d="${d}"/>`);
	const scale = size / 512;
	return `<g transform="translate(${fixed(x - size / 2)} ${fixed(foot - size)}) scale(${scale.toFixed(4)})" fill="${fill}" ${more}>${paths.join("")}</g>`;
}

export const mist = (y: number, height: number, color: string, opacity: number): string =>
	Array.from({ length: 5 }, () => {
		const [x, width] = [random(0, WIDTH), random(220, 420)];
		const thick = random(height / 2, height);
		return `<ellipse cx="${fixed(x)}" cy="${fixed(y + random(-20, 20))}" rx="${fixed(width)}" ry="${fixed(thick)}" fill="${color}" opacity="${opacity}" filter="url(#soft)"/>`;
	}).join("");

export const bird = (x: number, y: number, size: number): string =>
	`<path d="M${x - size},${y - size * 0.35} q${size * 0.6},${-size * 0.35} ${size},${size * 0.35} q${size * 0.4},${-size * 0.7} ${size},${-size * 0.35}" fill="none" stroke="#3a2028" stroke-width="2.4" stroke-linecap="round"/>`;

export const SOFT = `<filter id="soft" x="-50%" y="-150%" width="200%" height="400%"><feGaussianBlur stdDeviation="26 11"/></filter>`;
/** The unevenness of paper. */
export const GRAIN = `<filter id="grain" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="0.8" numOctaves="2" seed="3"/><feColorMatrix values="0 0 0 0 0.1  0 0 0 0 0.06  0 0 0 0 0.04  0 0 0 0.9 -0.38"/></filter>`;

export interface Painting {
	/** Pixels a unit. Phones have two to three, but what is far away is soft. */
	sharpness: number;
	width?: number;
	height: number;
	/** 0 to 1. */
	quality?: number;
	body: string;
}

/** Writes `<name>.webp` for each; pictures that tables name have to be png. */
export async function paintAll(
	paintings: Record<string, () => Painting>,
	folder = "res/bigImage",
	format: "webp" | "png" | "jpg" = "webp",
): Promise<void> {
	const browser = await openChromium();
	const page = await browser.newPage();
	for (const [name, paint] of Object.entries(paintings)) {
		seedFor(name);
		const { sharpness, width = WIDTH, height, quality = QUALITY, body } = paint();
		const size = [width * sharpness, height * sharpness] as const;
		const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size[0]}" height="${size[1]}" viewBox="0 0 ${width} ${height}">${body}</svg>`;
		const address = `data:image/svg+xml;base64,${Buffer.from(svg).toString("base64")}`;
		const picture = (await page.evaluate(`(async () => {
		const image = new Image();
		image.src = ${JSON.stringify(address)};
		await image.decode();
		// Letters of a picture may come a moment later.
		await new Promise((done) => setTimeout(done, ${body.includes("<text") ? 200 : 0}));
		const canvas = Object.assign(document.createElement("canvas"), { width: ${size[0]}, height: ${size[1]} });
		canvas.getContext("2d").drawImage(image, 0, 0);
		return canvas.toDataURL("image/${format === "jpg" ? "jpeg" : format}", ${quality});
	})()`)) as string;
		const file = join(PROJECT, folder, `${name}.${format}`);
		mkdirSync(dirname(file), { recursive: true });
		writeFileSync(file, Buffer.from(picture.slice(picture.indexOf(",") + 1), "base64"));
		console.log(file);
	}
	await browser.close();
}
