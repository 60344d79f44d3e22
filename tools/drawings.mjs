// Turns the drawings below assets/ into the pictures that the game shows: panel.svg becomes panel.png beside it, with
// two pixels for each of its units. Where a folder has an emoji.json, {"gift": "wrapped-gift"}, gift.png is made from the
// Fluent Emoji of that name. Only what has changed is made anew.

import { existsSync, readFileSync, readdirSync, renameSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

const PixelsPerUnit = 2;
const EmojiUnits = 96;
const EmojiFile = fileURLToPath(new URL("../node_modules/@iconify-json/fluent-emoji/icons.json", import.meta.url));
const assets = fileURLToPath(new URL("../assets", import.meta.url));
const tool = fileURLToPath(import.meta.url);

let Resvg;
let emojis;

async function draw(svg, target, zoom) {
    Resvg ??= (await import("@resvg/resvg-js")).Resvg;
    const picture = new Resvg(svg, { fitTo: { mode: "zoom", value: zoom }, font: { loadSystemFonts: false } }).render();
    const beside = `${target}.${process.pid}`;
    writeFileSync(beside, picture.asPng());
    renameSync(beside, target);
}

function isOld(target, source) {
    if (!existsSync(target)) return true;
    const made = statSync(target).mtimeMs;
    return made < statSync(source).mtimeMs || made < statSync(tool).mtimeMs;
}

for (const entry of readdirSync(assets, { recursive: true, withFileTypes: true })) {
    const source = join(entry.parentPath ?? entry.path, entry.name);
    if (entry.name.endsWith(".svg")) {
        const target = source.replace(/svg$/, "png");
        if (isOld(target, source)) await draw(readFileSync(source), target, PixelsPerUnit);
    } else if (entry.name === "emoji.json") {
        for (const [name, emoji] of Object.entries(JSON.parse(readFileSync(source)))) {
            const target = join(source, "..", name + ".png");
            if (!isOld(target, source)) continue;
            emojis ??= JSON.parse(readFileSync(EmojiFile));
            const icon = emojis.icons[emoji];
            if (!icon) throw new Error(`${source}: there is no emoji called ${emoji}`);
            const [width, height] = [icon.width ?? emojis.width, icon.height ?? emojis.height];
            const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${EmojiUnits}" height="${EmojiUnits}">${icon.body}</svg>`;
            await draw(svg, target, PixelsPerUnit);
        }
    }
}
