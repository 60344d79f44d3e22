// What grows or lies on the board's squares: grass, hedges, ivy, sand, honey, water and what floats on it.
import { around, box, clipped, colors, each, gradient, levels, lines, piece, rounded, shine, solid, svg, thing } from "../style.mjs";

// A square from edge to edge.
const ground = (body) => svg(64, 64, body);
const dots = (places, radius, color, opacity) =>
    places.map(([x, y, scale = 1]) => `<circle cx="${x}" cy="${y}" r="${radius * scale}" fill="${color}" opacity="${opacity}"/>`).join("");

const blade = (x, y, height, lean, color) => `<path d="M${x - 7} ${y}Q${x - 3} ${y - height * 0.6} ${x + lean} ${y - height}Q${x + 6} ${y - height * 0.5} ${x + 7} ${y}Z" fill="${color}"/>`;
const greens = ["#3f9e22", "#63c52e", "#95e04a"];

function grass(level, mushroom) {
    const floor = `${box(0, 0, 128, 128, 0, ["", "#6fae3d", "#5a9c34", "#47862c"][level])}`;
    const tuft = (x, y, size) => [[-12, 0.7, -8, 0], [12, 0.7, 8, 0], [-5, 0.95, -3, 1], [6, 1, 4, 2]].map(([shift, height, lean, shade]) => blade(x + shift, y, size * height, lean, greens[shade])).join("");
    const places = [[[30, 52], [92, 46], [62, 82], [28, 116], [100, 112]], [[30, 46], [66, 42], [102, 48], [46, 80], [86, 82], [24, 114], [64, 116], [104, 114]], [[24, 42], [54, 40], [84, 42], [108, 44], [36, 74], [68, 72], [98, 76], [22, 104], [52, 106], [82, 106], [108, 104], [38, 122], [70, 124], [96, 122]]][level - 1];
    const cap = mushroom ? solid(thing("mushroom", 74, 27, 24), { rim: "#5a1020", width: 2, depth: 4, light: 0.3 }) : "";
    return ground(floor + solid(places.map(([x, y]) => tuft(x, y, 24 + level * 4)).join(""), { rim: "#245c14", width: 1.5, depth: 4, light: 0.4, shadow: 0.25 }) + cap);
}

const leaf = (x, y, size, turn, color) => `<path transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn.toFixed(0)}) scale(${size})" d="M0 0Q-11 -8 -7 -20Q0 -28 7 -20Q11 -8 0 0Z" fill="${color}"/>`;

function hedge(level) {
    const bush = gradient(["#8fdc4a", "#3f9e22", "#236a18"]);
    const leaves = around(12, [80, 84], 46).concat(around(8, [80, 80], 28, 0), [[80, 84]]).map(([x, y], index) => leaf(x, y + 8, 0.85, index * 47 - 90, greens[index % 3])).join("");
    const flowers = [[50, 58], [108, 64], [74, 108], [106, 112], [46, 98]].slice(0, (level - 1) * 2 + (level > 2 ? 1 : 0)).map(([x, y]) => `<g transform="translate(${x} ${y})">${around(5, [0, 0], 7).map(([a, b]) => `<circle cx="${a.toFixed(1)}" cy="${b.toFixed(1)}" r="6" fill="#ffd0ec"/>`).join("")}<circle r="4.500" fill="#ffb21f"/></g>`).join("");
    const shape = around(9, [80, 82], 46).map(([x, y]) => `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="20"/>`).join("") + `<circle cx="80" cy="82" r="50"/>`;
    return piece(`<defs>${bush.defs}</defs>${solid(`<g fill="${bush.fill}">${shape}</g>`, { rim: "#17460e", depth: 12 })}${solid(leaves, { rim: "#236a18", width: 1, depth: 3, shadow: 0.15, light: 0.4 })}${flowers ? solid(flowers, { rim: "#94195f", width: 1.2, depth: 3 }) : ""}`);
}

const vine = "M12 84Q34 60 56 82T102 78T148 86M40 72Q44 40 74 44Q100 48 112 24M58 84Q60 112 92 114Q116 116 122 138";
const ivyLeaves = [[30, 70, 200], [52, 82, 30], [74, 46, -20], [106, 34, 60], [98, 78, -30], [124, 80, 160], [88, 114, 10], [118, 128, 100], [44, 52, -60], [66, 108, 220]];
const ivy = (count, size) => solid(lines(vine, "#5d8a2a", 8) + ivyLeaves.slice(0, count).map(([x, y, turn], index) => leaf(x, y, size, turn, greens[index % 3])).join(""), { rim: "#1f5212", width: 2, depth: 4, light: 0.4 });

function ivyBush() {
    const leaves = around(10, [80, 82], 38).concat(around(6, [80, 80], 18)).map(([x, y], index) => leaf(x, y, 1.5, index * 36 + 4, greens[index % 3])).join("");
    return piece(solid(leaves, { rim: "#1f5212", width: 2.5, depth: 8, light: 0.5 }) + solid(dots([[58, 66], [102, 74], [78, 104], [88, 50]], 8, "#d653e8", 1), { rim: "#5a1070", width: 1.5, depth: 4 }));
}

const sackShape = "M50 44Q18 74 24 116Q28 142 80 142Q132 142 136 116Q142 74 110 44Q96 36 104 20Q80 10 56 20Q64 36 50 44Z";
function sack(level, mark, [light, base, deep] = ["#f3dcae", "#cfa668", "#94683a"]) {
    const cloth = gradient([light, base, deep]);
    return `<defs>${cloth.defs}</defs>${solid(`<path d="${sackShape}" fill="${cloth.fill}"/>`, { rim: "#52331a", depth: 13 })}
${solid(lines("M54 44Q80 54 106 44", "#e0503c", 9), { rim: "#6b1a10", width: 1.5, depth: 3 })}${mark}${level < 2 ? lines("M40 92 52 102 44 116M118 84 108 96", "#52331a", 4) : ""}`;
}

const seed = (level) => piece(sack(level, solid(leaf(78, 118, 1.5, -28, greens[1]) + leaf(82, 118, 1.5, 30, greens[2]), { rim: "#1f5212", width: 1.5, depth: 4 })));
const grassSack = (level) => svg(144, 144, `<g transform="translate(-16 -16) scale(2)">${sack(level + 1, solid([[58, 20], [70, 34], [84, 40], [98, 30], [108, 18]].map(([x, height], index) => blade(x - 2, 116, height + 12, index * 4 - 8, greens[index % 3])).join(""), { rim: "#1f5212", width: 1.5, depth: 4 }))}${level < 3 ? lines("M36 84 48 96 38 112", "#52331a", 3.5) : ""}${level < 2 ? lines("M124 82 112 96 122 110M92 128 84 138", "#52331a", 3.5) : ""}</g>`);

// Sand, honey and the blanket fill their squares and are framed by the outlines of their regions.
function sand(level) {
    const grain = dots([[22, 30], [50, 18], [88, 34], [110, 20], [34, 66], [70, 58], [104, 74], [20, 100], [56, 96], [86, 108], [112, 112]], 3.4, "#b98a45", 0.5);
    const body = ground(`${box(0, 0, 128, 128, 0, "#efcd8b")}${lines("M10 44Q30 34 50 44T90 44T122 40M6 86Q28 76 48 86T92 84T124 88", "#fff2cb", 6, 'opacity=".7"')}${grain}`);
    if (level === 0) return body;
    const heap = gradient(["#fff0c4", "#efc678", "#c9913f"]);
    const bump = level < 2 ? "M24 128Q30 74 80 70Q130 76 136 128Z" : "M16 132Q18 84 46 80Q54 56 80 56Q106 56 114 80Q142 84 144 132Z";
    return piece(`<defs>${heap.defs}</defs>${solid(`<path d="${bump}" fill="${heap.fill}"/>`, { rim: "#8a5c22", depth: 9 })}${dots([[60, 100], [92, 92], [110, 116], [44, 118], [78, 120]], 3.4, "#a87534", 0.6)}`);
}

const honeySquare = ground(`${box(0, 0, 128, 128, 0, "#ffb01f")}${dots([[30, 34, 3.2], [96, 26, 2], [70, 84, 3.6], [22, 98, 1.800], [108, 104, 2.400]], 6, "#ffc94a", 0.9)}${shine(24, 27, 9, 4)}${shine(62, 74, 10, 5)}${shine(104, 98, 6, 3)}${dots([[52, 50], [110, 58], [44, 116]], 4, "#fff0a8", 0.8)}`);

// It swells up before it joins the others within their outline.
const honeyDrop = piece([["#b35c00", 16], ["#ffae1a", 12], ["#ffe28a", 4]].map(([color, width]) => `<rect x="16" y="16" width="128" height="128" rx="30" fill="#ffb01f" stroke="${color}" stroke-width="${width}"/>`).join("") + `<g transform="translate(16 16)">${dots([[32, 36, 3], [94, 30, 2], [70, 84, 3.4], [32, 96, 1.6]], 6, "#ffc94a", 0.9)}${shine(30, 30, 9, 4)}${shine(62, 74, 10, 5)}</g>`);

function hardHoney() {
    const facet = (points, color) => `<path d="M${points}Z" fill="${color}"/>`;
    return ground(`${box(0, 0, 128, 128, 0, "#d67a12")}${facet("0 0H70L44 46 0 34", "#f5a02b")}${facet("70 0H128V52L84 62 44 46", "#e88d1b")}${facet("44 46 84 62 74 112 26 92", "#ffbe52")}${facet("84 62 128 52V128H86L74 112", "#c46a0c")}${lines("M0 34 44 46 70 0M44 46 84 62 128 52M84 62 74 112 26 92 44 46M74 112 86 128M26 92 0 104", "#ffe0a0", 3, 'opacity=".8"')}`);
}

function honeycomb() {
    const wax = gradient(["#ffdf6b", "#f5a31a", "#c26c06"]);
    const cells = [[80, 80], ...around(6, [80, 80], 36, 0)].map(([x, y]) => `<path d="${rounded(around(6, [x, y], 19), 4)}" fill="#8a4204"/><path d="${rounded(around(6, [x, y + 4], 15), 4)}" fill="#ffc02e"/><ellipse cx="${x - 4}" cy="${y}" rx="5" ry="2.600" fill="#fff" opacity=".8"/>`).join("");
    return piece(`<defs>${wax.defs}</defs>${solid(`<path d="${rounded(around(6, [80, 80], 68), 16)}" fill="${wax.fill}"/>`, { rim: "#6b3300", depth: 10 })}${cells}`);
}

function blanketSquare() {
    const check = [0, 1, 2, 3].flatMap((row) => [0, 1, 2, 3].map((column) => (row + column) % 2 ? "" : box(column * 32, row * 32, 32, 32, 0, row % 2 ? "#e8487a" : "#fff4f6"))).join("");
    return ground(`${box(0, 0, 128, 128, 0, "#f9a3bd")}${check}${lines("M0 32H128M0 64H128M0 96H128M32 0V128M64 0V128M96 0V128", "#fff", 1.5, 'stroke-dasharray="5 5" opacity=".6"')}`);
}

const water = ground(`${box(0, 0, 128, 128, 0, "#35aeea")}${lines("M-32 36Q-16 22 0 36T32 36T64 36T96 36T128 36T160 36", "#7fd6fa", 7)}${lines("M12 84Q30 70 48 84T84 84M98 84Q108 78 116 84", "#7fd6fa", 7)}${lines("M40 108Q52 100 64 108", "#c6f1ff", 5)}${lines("M86 58Q96 52 106 58", "#c6f1ff", 5)}`);

const path = ground(`${box(0, 0, 128, 128, 0, "#968dc2")}${[[8, 8, 50, 34], [66, 6, 54, 40], [6, 50, 36, 36], [50, 54, 40, 30], [98, 54, 24, 34], [10, 94, 46, 28], [64, 92, 56, 30]].map(([x, y, width, height]) => box(x, y + 3, width, height, 13, "#6d639e") + box(x, y, width, height, 13, "#d3cdec")).join("")}`);

// A lily pad spreads over its square as it grows.
function lilyPad(level) {
    const pad = gradient(["#b6ee62", "#4db12a", "#2a7d1e"]);
    const reach = [34, 48, 60][level];
    const rest = `M80 84L${80 + reach * 0.9} ${84 - reach * 0.34}A${reach} ${reach * 0.92} 0 1 1 ${80 + reach * 0.62} ${84 - reach * 0.7}Z`;
    const bloom = level ? solid(thing("lotus", [0, 44, 66][level]), { rim: "#8c1556", width: 1.5, depth: 4, light: 0.3, shade: 0.2 }) : solid(`<path d="M80 52Q100 76 80 100Q60 76 80 52Z" fill="#ff7ac2"/>`, { rim: "#8c1556", width: 2, depth: 6 });
    return piece(`<defs>${pad.defs}</defs>${solid(`<path d="${rest}" fill="${pad.fill}"/>`, { rim: "#17551a", depth: 8 })}${bloom}`);
}

// Roots creep from square to square: the head leads, bodies follow.
const angles = { down: 0, left: 90, up: 180, right: 270 };
const turned = (direction, body) => `<g transform="rotate(${angles[direction]} 80 80)">${body}</g>`;
const root = (direction) => piece(turned(direction, solid(lines("M80 8Q64 40 82 66Q96 92 80 118", "#a5642d", 26) + lines("M70 50Q44 56 36 40M92 82Q120 80 126 98", "#a5642d", 13), { rim: "#4a230c", depth: 8 }) + lines("M76 20Q66 44 80 70", "#dba264", 4)) + solid(`<circle cx="80" cy="92" r="30" fill="#b87238"/>`, { rim: "#4a230c", depth: 9 }) + `<circle cx="69" cy="88" r="8" fill="#fff"/><circle cx="92" cy="88" r="8" fill="#fff"/><circle cx="71" cy="90" r="4" fill="#2c1407"/><circle cx="90" cy="90" r="4" fill="#2c1407"/>${lines("M70 104Q80 112 91 104", "#2c1407", 4)}`);
const rootBody = (direction) => piece(turned(direction, solid(lines("M80 -4Q58 40 82 80Q102 120 80 164", "#a5642d", 24) + lines("M70 40Q42 48 34 28M92 100Q122 98 128 120M78 76Q50 84 44 104", "#a5642d", 12), { rim: "#4a230c", depth: 8 }) + lines("M75 10Q58 46 80 84Q94 112 80 144", "#dba264", 4)));

export default {
    ...each(levels(3), (level) => [`grass-${level}`, grass(level)]),
    "grass-1-mushroom": grass(1, true),
    ...each(levels(3), (level) => [`hedge-${level}`, hedge(level)]),
    ...each(levels(3), (level) => [`grass-sack-${level}`, grassSack(level)]),
    "ivy-root": piece(ivy(10, 0.9)),
    "ivy-bush": ivyBush(),
    ...each(levels(2), (level) => [`ivy-sack-${level}`, seed(level)]),
    sand: sand(0),
    ...each([2, 3], (level) => [`sand-heap-${level}`, sand(level - 1)]),
    honey: honeySquare,
    "honey-drop": honeyDrop,
    "honey-bubble": piece(`<circle cx="80" cy="80" r="15" fill="#ffcf5a" stroke="#e8890c" stroke-width="3"/>${shine(75, 74, 6, 3)}`),
    "hardened-honey": hardHoney(),
    honeycomb: honeycomb(),
    blanket: blanketSquare(),
    river: water,
    "cat-path": path,
    ...each([0, 1, 2], (level) => [`lily-pad-bud-${level}`, lilyPad(level)]),
    ...each(Object.keys(angles), (direction) => [`roots-${direction}`, root(direction)]),
    ...each(Object.keys(angles), (direction) => [`roots-body-${direction}`, rootBody(direction)]),
};
