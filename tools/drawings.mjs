// Turns the game's vector drawings into the pictures that it loads: assets/drawings/board/ice.svg becomes
// board/ice.png in the given folder, assets/figures/… keeps its folder's name. A folder's things.json, such as
// {"gift": "wrapped-gift"}, names creatures and things of the installed collection.
//
//     node tools/drawings.mjs build/drawings
//
// Only what changed is drawn again. A drawing is as large in the game's units as it says; its picture has two pixels for
// each. The JSON beside a drawing (border, pixelsPerUnit) goes with it.
import { Resvg } from "@resvg/resvg-js";
import { createHash } from "node:crypto";
import { copyFileSync, existsSync, mkdirSync, readFileSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { dirname, join, relative, resolve } from "node:path";
import { solid, svg as drawingOf, thing } from "../assets/drawings/style.mjs";

const target = process.argv[2];
const pixelsPerUnit = 2;
const thingSize = 96;
const made = new Map(); // path without extension -> what the picture is made from

function* filesBelow(folder) {
    if (!existsSync(folder)) return;
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
        const path = join(folder, entry.name);
        if (entry.isDirectory()) yield* filesBelow(path);
        else yield path;
    }
}

const asThing = (name) =>
    drawingOf(thingSize, thingSize, solid(thing(name, thingSize * 2 - 16, 8, 8), { rim: "#4a2a48", depth: 7, light: 0.4, shade: 0.22 }));

for (const [folder, prefix] of [["assets/drawings", ""], ["assets/figures", "figures"]])
    for (const file of filesBelow(folder)) {
        const place = join(prefix, relative(folder, file));
        if (file.endsWith(".svg"))
            made.set(place.slice(0, -4), { svg: readFileSync(file, "utf8"), settings: file.replace(/svg$/, "json") });
        else if (file.endsWith("things.json"))
            for (const [name, thing] of Object.entries(JSON.parse(readFileSync(file, "utf8"))))
                made.set(join(dirname(place), name), { svg: asThing(thing) });
        else if (file.endsWith(".mjs"))
            for (const [name, drawing] of Object.entries((await import(resolve(file))).default ?? {}))
                made.set(join(dirname(place), name), typeof drawing === "string" ? { svg: drawing } : drawing);
    }

const notesFile = join(target, "drawn.json");
const drawn = existsSync(notesFile) ? JSON.parse(readFileSync(notesFile, "utf8")) : {};
const notes = {};
let count = 0;
for (const [path, { svg, settings, border }] of made) {
    const picture = join(target, `${path}.png`);
    notes[path] = createHash("sha1").update(svg).digest("hex");
    if (notes[path] !== drawn[path] || !existsSync(picture)) {
        mkdirSync(dirname(picture), { recursive: true });
        try {
            writeFileSync(picture, new Resvg(svg, { fitTo: { mode: "zoom", value: pixelsPerUnit } }).render().asPng());
        } catch (error) {
            throw new Error(`${path}: ${error.message ?? error}`);
        }
        ++count;
    }
    if (border) writeFileSync(join(target, `${path}.json`), JSON.stringify({ border }));
    else if (settings && existsSync(settings)) copyFileSync(settings, join(target, `${path}.json`));
    else rmSync(join(target, `${path}.json`), { force: true });
}
for (const path of Object.keys(drawn)) if (!made.has(path)) rmSync(join(target, `${path}.png`), { force: true });
mkdirSync(target, { recursive: true });
writeFileSync(notesFile, JSON.stringify(notes));
if (count) console.log(`${count} of ${made.size} drawings made`);
