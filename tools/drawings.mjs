// Turns the game's vector drawings into the pictures that it loads: assets/drawings/board/ice.svg becomes
// board/ice.png in the given folder, assets/figures/… keeps its folder's name. assets/drawings/things.json names
// creatures and things of the installed collection by the path that the game calls them by.
//
//     node tools/drawings.mjs build/drawings
//
// Only what changed is drawn again. A drawing's size is its own width and height in pixels, twice its size in units.
// The JSON beside a drawing (border, pixelsPerUnit) goes with it.
import { Resvg } from "@resvg/resvg-js";
import { createHash } from "node:crypto";
import { copyFileSync, existsSync, mkdirSync, readFileSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join, relative } from "node:path";

const target = process.argv[2];
const thingSize = 160;
const made = new Map(); // path without extension -> what the picture is made from

function* filesBelow(folder) {
    if (!existsSync(folder)) return;
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
        const path = join(folder, entry.name);
        if (entry.isDirectory()) yield* filesBelow(path);
        else yield path;
    }
}

for (const [folder, prefix] of [["assets/drawings", ""], ["assets/figures", "figures"]])
    for (const path of filesBelow(folder))
        if (path.endsWith(".svg"))
            made.set(join(prefix, relative(folder, path)).slice(0, -4), {
                svg: readFileSync(path, "utf8"),
                settings: path.replace(/svg$/, "json"),
            });

const thingsFile = "assets/drawings/things.json";
if (existsSync(thingsFile)) {
    const collection = createRequire(import.meta.url)("@iconify-json/fluent-emoji/icons.json");
    for (const [path, thing] of Object.entries(JSON.parse(readFileSync(thingsFile, "utf8")))) {
        const { icon, size = thingSize } = typeof thing === "string" ? { icon: thing } : thing;
        const found = collection.icons[icon] ?? collection.icons[collection.aliases?.[icon]?.parent];
        if (!found) throw new Error(`${thingsFile}: ${path}: the collection has no "${icon}"`);
        const extent = `0 0 ${found.width ?? collection.width} ${found.height ?? collection.height}`;
        made.set(path, {
            svg: `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${extent}">${found.body}</svg>`,
        });
    }
}

const notesFile = join(target, "drawn.json");
const drawn = existsSync(notesFile) ? JSON.parse(readFileSync(notesFile, "utf8")) : {};
const notes = {};
let count = 0;
for (const [path, { svg, settings }] of made) {
    const picture = join(target, `${path}.png`);
    notes[path] = createHash("sha1").update(svg).digest("hex");
    if (notes[path] !== drawn[path] || !existsSync(picture)) {
        mkdirSync(dirname(picture), { recursive: true });
        try {
            writeFileSync(picture, new Resvg(svg).render().asPng());
        } catch (error) {
            throw new Error(`${path}: ${error.message ?? error}`);
        }
        ++count;
    }
    if (settings && existsSync(settings)) copyFileSync(settings, join(target, `${path}.json`));
    else rmSync(join(target, `${path}.json`), { force: true });
}
for (const path of Object.keys(drawn)) if (!made.has(path)) rmSync(join(target, `${path}.png`), { force: true });
mkdirSync(target, { recursive: true });
writeFileSync(notesFile, JSON.stringify(notes));
if (count) console.log(`${count} of ${made.size} drawings made`);
