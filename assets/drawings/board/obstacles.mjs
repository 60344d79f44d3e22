// Boxes, stones, ice and chains: what stands in the way, weaker with every level that it loses.
import { beadColors, box, clipped, colors, each, gradient, levels, lines, ofAnyColor, piece, rounded, shine, silhouette, solid, svg, thing } from "../style.mjs";

// A crate of planks; a brace, iron corners and a belt make it stronger.
function crate([light, base, deep, line], level, mark = "") {
    const frame = gradient([light, base]);
    const inside = gradient([deep, base]);
    const iron = gradient(["#e3e9f5", "#8d98b5"]);
    const corners = [[22, 22, 0], [138, 22, 90], [138, 138, 180], [22, 138, 270]]
        .map(([x, y, turn]) => `<path transform="translate(${x} ${y}) rotate(${turn})" d="M0 8Q0 0 8 0H36L26 14H14V26L0 36Z" fill="${iron.fill}"/>`)
        .join("");
    return piece(`<defs>${frame.defs}${inside.defs}${iron.defs}</defs>
${solid(`${box(22, 22, 116, 116, 16, frame.fill)}`, { rim: line, depth: 10, light: 0.6 })}
${box(38, 38, 84, 84, 5, inside.fill)}${lines("M66 40V120M94 40V120", line, 3, 'opacity=".55"')}
${lines("M38 122V40Q38 38 40 38H122", line, 4, 'opacity=".5"')}
${level > 1 ? solid(lines("M43 43 117 117", frame.fill, 20, 'style="stroke-linecap:butt"'), { rim: line, width: 2, depth: 5, shadow: 0.2 }) : ""}
${level > 1 ? solid(lines("M117 43 43 117", frame.fill, 20, 'style="stroke-linecap:butt"'), { rim: line, width: 2, depth: 5, shadow: 0.2 }) : ""}
${level > 2 ? solid(corners, { rim: "#3b4260", width: 2, depth: 4 }) : ""}
${level > 3 ? solid(box(20, 66, 120, 28, 5, iron.fill) + `<circle cx="80" cy="80" r="21" fill="${iron.fill}"/>`, { rim: "#3b4260", width: 2, depth: 6 }) + `<circle cx="80" cy="80" r="7" fill="#3b4260"/>` : ""}${mark}`);
}

// A box that only its own colour opens: a ribbon in that colour, and a second one for the second level.
function coloredBox(color, level, mark = color) {
    const [light, base, deep, line] = colors[color];
    const side = gradient([light, base, deep]);
    const white = gradient(["#ffffff", "#dfe6f5"]);
    const band = solid(box(67, 20, 26, 120, 2, white.fill) + (level > 1 ? box(20, 67, 120, 26, 2, white.fill) : ""), { rim: line, width: 1.5, depth: 5, shadow: 0.15 });
    const knot = solid(silhouette(mark, 0.5, white.fill), { rim: line, width: 2, depth: 5 }) + silhouette(mark, 0.3, base);
    return `<defs>${side.defs}${white.defs}</defs>${solid(box(22, 22, 116, 116, 20, side.fill), { rim: line, depth: 11 })}${band}${knot}${shine(44, 42, 11, 5)}`;
}

function stitchBox(color, level) {
    const [light, base, , line] = colors[color];
    const cloth = gradient([light, base]);
    const patch = solid(box(52, 52, 56, 56, 12, "#fff3d6"), { rim: line, width: 1.5, depth: 5, shadow: 0.2 }) +
        lines("M60 80H100M80 60V100", colors[color][1], 7);
    return piece(`<defs>${cloth.defs}</defs>${solid(box(21, 21, 118, 118, 30, cloth.fill), { rim: line, depth: 14, light: 0.5 })}
${lines("M46 34H114Q126 34 126 46V114Q126 126 114 126H46Q34 126 34 114V46Q34 34 46 34Z", "#fff", 4.5, 'stroke-dasharray="11 9" opacity=".9"')}${level > 1 ? patch : ""}`);
}

// Across the gap between two linked stitch boxes.
const stitches = (color) => svg(64, 40, solid(lines("M42 40H86", colors[color][1], 26), { rim: colors[color][3], depth: 7, straight: true }) + lines("M38 28 48 52M58 28 68 52M78 28 88 52", "#fff", 5));

function ice(level) {
    const clear = [0, 0.42, 0.6, 0.82][level];
    const body = gradient([["#f4fdff", clear], ["#9fdcff", clear], ["#5fb4f0", clear]]);
    const edge = "M40 18H120Q142 18 142 40V120Q142 142 120 142H40Q18 142 18 120V40Q18 18 40 18Z";
    const frost = [, "", "M10 62Q36 58 42 44Q50 34 62 10H10ZM150 98Q124 102 118 116Q110 126 98 150H150Z", "M10 84Q40 80 48 58Q60 46 84 10H10ZM150 76Q120 80 112 102Q100 114 76 150H150Z"][level];
    const crystal = levels(6).map((turn) => `<g transform="rotate(${turn * 60})">${lines("M0 0V-30M0 -17 9 -26M0 -17 -9 -26", "#fff", 6)}</g>`).join("");
    return piece(`<defs>${body.defs}</defs>${solid(`<path d="${edge}" fill="${body.fill}"/>`, { rim: "#2f86cf", width: 2, depth: 9, light: 1, shade: 0.3, clear: true })}
${frost ? clipped(edge, `<path d="${frost}" fill="#fff" opacity=".6"/>`) : ""}
${lines("M31 62V42Q31 31 42 31H70M84 31H90", "#fff", 6, 'opacity=".95"')}${lines("M129 98V118Q129 129 118 129H102", "#fff", 5, 'opacity=".7"')}
${level < 2 ? lines("M48 112 112 48M66 116 94 88", "#fff", 6, 'opacity=".4"') : ""}${level > 2 ? `<g transform="translate(80 80)">${crystal}</g>` : ""}`);
}

// Links in a row, seen from the front and from the side by turns.
const chain = (count, length, link = 20) =>
    levels(count).map((number) => {
        const x = -length / 2 + (length / (count - 1)) * (number - 1);
        return number % 2
            ? `<rect x="${x - link * 0.8}" y="${-link * 0.5}" width="${link * 1.6}" height="${link}" rx="${link / 2}" fill="none" stroke="#b9c4dc" stroke-width="7"/>`
            : `<rect x="${x - link * 0.75}" y="-4" width="${link * 1.5}" height="8" rx="4" fill="#e6ecf8"/>`;
    }).join("");

function chains(level) {
    const across = (turn) => solid(`<g transform="translate(80 80) rotate(${turn})">${chain(7, 134)}</g>`, { rim: "#333b58", width: 2, depth: 4, light: 0.6 });
    const lock = solid(lines("M68 76V64A12 12 0 0 1 92 64V76", "#cfd8ea", 7), { rim: "#333b58", width: 2, depth: 3 }) +
        solid(box(57, 72, 46, 38, 9, colors.gold[1]), { rim: colors.gold[3], depth: 7 }) + `<circle cx="80" cy="88" r="5.500" fill="#7a4304"/><rect x="77.500" y="88" width="5" height="12" rx="2.500" fill="#7a4304"/>`;
    return piece(across(45) + (level > 1 ? across(-45) : "") + (level > 2 ? lock : ""));
}

function stone(level) {
    const body = gradient(["#eef1f6", "#b4bccb", "#8790a5"]);
    const shape = rounded([[46, 20], [108, 18], [142, 58], [138, 116], [104, 142], [44, 140], [18, 104], [20, 52]], 20);
    const cracks = ["", "M78 22 70 52 88 74 76 104 90 138M88 74 122 66M70 52 36 58M76 104 40 112", "M78 22 70 50 86 70M86 70 120 64M44 140 54 112 42 96", ""][level];
    const facets = `<path d="M46 24 62 48 32 58ZM108 22 100 46 136 60ZM62 48H100L104 92 70 104Z" fill="#fff" opacity=".28"/>`;
    return piece(`<defs>${body.defs}</defs>${solid(`<path d="${shape}" fill="${body.fill}"/>`, { rim: "#3e465c", depth: 14 })}${facets}${cracks ? lines(cracks, "#4a5268", 5) + lines(cracks, "#fff", 1.5, 'transform="translate(2 2)" opacity=".6"') : ""}`);
}

// Two by two squares: the gem shows more with every level that the rock loses.
function rockWithGem(level) {
    const body = gradient(["#efe9f8", "#b3abc9", "#7f7799"], { size: 288 });
    const shape = rounded([[70, 24], [210, 20], [266, 80], [262, 206], [204, 264], [80, 262], [24, 200], [22, 84]], 36);
    const window = 24 + (6 - level) * 11;
    const hole = Array.from({ length: 9 }, (_, index) => {
        const reach = window * (index % 2 ? 0.86 : 1.12);
        const turn = (index / 9) * 2 * Math.PI;
        return [144 + reach * Math.cos(turn), 146 + reach * Math.sin(turn)];
    });
    return svg(144, 144, `<defs>${body.defs}</defs>
${solid(`<path d="${shape}" fill="${body.fill}"/>`, { rim: "#3a3158", width: 4, depth: 22 })}
<path d="M70 28 100 74 34 96ZM210 24 190 66 258 88ZM40 204 84 196 84 254ZM206 256 200 204 256 198Z" fill="#fff" opacity=".25"/>
<path d="${rounded(hole, 8)}" fill="#2e2447" stroke="#514571" stroke-width="9"/>${clipped(rounded(hole, 8), thing("gem-stone", 168, 60, 66))}
${lines("M144 146m-${window + 6} -20l-26 -22 -30 4M${150 + window} 170l30 14 8 32", "#514571", 5)}`);
}

function fish(level) {
    const body = gradient(["#f3f5fa", "#b0b9cc", "#7f89a0"]);
    const tail = `<path d="M112 66Q124 34 144 30Q134 58 142 88Q122 84 112 74Z" fill="${body.fill}"/>`;
    const fins = `<path d="M60 40Q72 12 100 20Q96 34 104 44ZM66 96Q74 118 94 116Q90 104 94 94Z" fill="${body.fill}"/>`;
    return piece(`<defs>${body.defs}</defs>${solid(`<path d="M34 118H126L136 143H24Z" fill="${body.fill}"/>`, { rim: "#3e465c", depth: 6 })}
${solid(tail + fins, { rim: "#3e465c", depth: 5 })}${solid(`<path d="M16 70Q40 30 80 34Q112 40 124 70Q108 104 76 106Q38 106 16 70Z" fill="${body.fill}"/>`, { rim: "#3e465c", depth: 10 })}
${lines("M62 44Q78 70 60 98M82 56Q90 62 84 70M96 62Q104 68 98 76M84 80Q92 86 84 92", "#6b7590", 4)}<circle cx="43" cy="62" r="8" fill="#fff"/><circle cx="42" cy="63" r="4.500" fill="#2d3347"/>
${level < 3 ? lines("M98 38 88 54 102 66", "#333b52", 5) : ""}${level < 2 ? lines("M54 104 66 88 54 76 70 64M118 126 104 134", "#333b52", 5) : ""}`);
}

function nut(level) {
    const shell = gradient(["#f0b674", "#b8713a", "#7d4320"]);
    const cap = gradient(["#a9683a", "#6a3a1c"]);
    return piece(`<defs>${shell.defs}${cap.defs}</defs>${solid(`<path d="${level > 1 ? "M36 68Q36 120 80 142Q124 120 124 68Z" : "M80 24Q128 34 126 78Q122 122 80 140Q38 122 34 78Q32 34 80 24Z"}" fill="${shell.fill}"/>`, { rim: "#472008", depth: 11 })}
${level > 1 ? solid(`<path d="M76 12H86V30H76Z" fill="#7d4320"/><path d="M28 74Q24 28 80 26Q136 28 132 74Q80 88 28 74Z" fill="${cap.fill}"/>`, { rim: "#3c1a06", depth: 9 }) + lines("M44 44 62 76M68 32 94 80M98 32 118 70M116 44 98 78M92 32 66 80M62 34 42 70", "#4d270f", 3, 'opacity=".6"') : lines("M84 28 74 46 90 62 78 80M48 72 62 84M112 88 98 98", "#472008", 5)}${shine(54, 94, 12, 5, -60)}`);
}

function coconut(level) {
    const husk = gradient(["#b9804e", "#7c4a28", "#4d2a14"], { radial: [0.38, 0.3, 0.6] });
    const eyes = `<circle cx="66" cy="66" r="7"/><circle cx="92" cy="62" r="7"/><circle cx="82" cy="84" r="7"/>`;
    return piece(`<defs>${husk.defs}</defs>${solid(`<circle cx="80" cy="80" r="56" fill="${husk.fill}"/>`, { rim: "#2c1407", depth: 12, light: 0.4 })}
${lines("M38 62Q34 84 42 104M120 54Q130 76 122 100M58 122Q76 130 96 124M52 36Q66 28 84 30", "#e0a873", 3.5, 'opacity=".6"')}<g fill="#2c1407">${eyes}</g>${shine(54, 50, 13)}
${level < 2 ? `<path d="M26 92 48 104 62 94 80 108 98 96 114 106 134 92A56 56 0 0 1 26 92Z" fill="#fffaf0" stroke="#2c1407" stroke-width="4" stroke-linejoin="round"/>` : ""}`);
}

function rocketBox(color, mark = color) {
    const [light, base, deep, line] = colors[color];
    const side = gradient([light, base, deep]);
    return `<defs>${side.defs}</defs>${solid(box(22, 22, 116, 116, 24, side.fill), { rim: line, depth: 11 })}
${solid(silhouette(mark, 0.84, "#fff7e6"), { rim: line, width: 2, depth: 6, shadow: 0 })}${solid(thing("rocket", 60), { rim: "#5a1238", width: 1.5, depth: 3, light: 0.2, shade: 0.1 })}${shine(42, 42, 10, 5)}`;
}

const padlock = (open) => piece(solid(thing(open ? "unlocked" : "locked", 124), { rim: "#7a4304", depth: 8, light: 0.5, shade: 0.25 }));

export default {
    ...each(levels(4), (level) => [`box-${level}`, crate(colors.wood, level)]),
    ...each(beadColors.flatMap((color) => [[color, 1], [color, 2]]), ([color, level]) => [`colored-box-${color}-${level}`, piece(coloredBox(color, level))]),
    "colored-box-any": ofAnyColor((color, mark) => coloredBox(color, 1, mark)),
    ...each(["blue", "red"].flatMap((color) => [[color, 1], [color, 2]]), ([color, level]) => [`stitch-box-${color}-${level}`, stitchBox(color, level)]),
    ...each(["blue", "red"], (color) => [`stitch-box-${color}-connector`, stitches(color)]),
    ...each(beadColors, (color) => [`rocket-box-${color}`, piece(rocketBox(color))]),
    "rocket-box-any": ofAnyColor(rocketBox),
    ...each(levels(3), (level) => [`ice-${level}`, ice(level)]),
    ...each(levels(3), (level) => [`chain-${level}`, chains(level)]),
    ...each(levels(3), (level) => [`rock-${level}`, stone(level)]),
    ...each(levels(6), (level) => [`rock-with-gem-${level}`, rockWithGem(level)]),
    ...each(levels(3), (level) => [`fish-statue-${level}`, fish(level)]),
    ...each(levels(2), (level) => [`nut-${level}`, nut(level)]),
    ...each(levels(2), (level) => [`coconut-${level}`, coconut(level)]),
    "padlock-closed": padlock(false),
    "padlock-opened": padlock(true),
};
