// Puts the game's pictures on one sheet to look at, build/pictures/drawings.png: all of them, or those whose names
// match a pattern.
//
//     node tools/drawings-sheet.mjs [pattern] [background colour]
import { Resvg } from "@resvg/resvg-js";
import { mkdirSync, readFileSync, readdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const [, , pattern = "^(board/(?!border)|ui/)", background = "#4d6199"] = process.argv;
const [folder, cell, columns] = ["build/drawings", 112, 18];

const names = readdirSync(folder, { recursive: true })
    .filter((name) => name.endsWith(".png") && new RegExp(pattern).test(name))
    .sort();
const pictures = names.map((name, index) => {
    const data = readFileSync(join(folder, name));
    const [width, height] = [data.readUInt32BE(16), data.readUInt32BE(20)];
    const scale = Math.min(0.6, (cell - 8) / width, (cell - 18) / height);
    const [x, y] = [(index % columns) * cell, Math.floor(index / columns) * cell];
    return `<image x="${x + (cell - width * scale) / 2}" y="${y + 3}" width="${width * scale}" height="${height * scale}" href="data:image/png;base64,${data.toString("base64")}"/>
<text x="${x + cell / 2}" y="${y + cell - 4}">${name.slice(name.indexOf("/") + 1, -4)}</text>`;
});
const height = Math.ceil(names.length / columns) * cell;
const sheet = `<svg xmlns="http://www.w3.org/2000/svg" width="${columns * cell}" height="${height}" font-family="sans-serif" font-size="9.500" text-anchor="middle" fill="#fff">
<rect width="100%" height="100%" fill="${background}"/>${pictures.join("")}</svg>`;
mkdirSync("build/pictures", { recursive: true });
writeFileSync("build/pictures/drawings.png", new Resvg(sheet, { font: { loadSystemFonts: true } }).render().asPng());
console.log(`build/pictures/drawings.png: ${names.length} drawings`);
