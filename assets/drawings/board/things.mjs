// Things that are filled, opened, wound up or gathered.
import { around, beadColors, box, colors, each, gradient, levels, lines, ofAnyColor, piece, pierced, rounded, scaled, shine, silhouette, solid, stretching, svg, thing } from "../style.mjs";

const angles = { up: 0, right: 90, down: 180, left: 270 };
const directions = Object.keys(angles);
const turn = (angle, body) => `<g transform="rotate(${angle} 80 80)">${body}</g>`;
const soft = { depth: 6, light: 0.4, shade: 0.22, width: 2.5 };
const white = () => gradient(["#ffffff", "#eef2fa", "#b9c4dc"]);
const digits = { 1: "M-8 -12 2 -20V20", 2: "M-12 -10Q-10 -20 0 -20Q12 -20 12 -9Q12 0 -12 20H13", 3: "M-11 -18Q12 -24 11 -9Q10 0 -2 0Q13 0 13 10Q10 24 -12 18", 4: "M6 20V-20L-14 8H14", 5: "M11 -20H-9L-10 -2Q12 -8 13 8Q12 24 -12 18" };

function eightBall(color) {
    const [light, base, deep, line] = colors[color];
    const ball = gradient([light, base, deep, line], { radial: [0.38, 0.3, 0.62] });
    const plate = white();
    return piece(`<defs>${ball.defs}${plate.defs}</defs>${solid(`<circle cx="80" cy="80" r="57" fill="${ball.fill}"/>`, { rim: line, depth: 12 })}
${solid(silhouette(color, 0.62, plate.fill, [80, 82]), { rim: line, width: 2, depth: 5, shadow: 0 })}${shine(52, 42, 15)}`);
}

function gasCylinder(color) {
    const [light, base, deep, line] = colors[color];
    const steel = gradient([deep, light, base, deep], { angle: 0 });
    const iron = gradient(["#7d88a5", "#eef2fb", "#8a95b3"], { angle: 0 });
    return piece(`<defs>${steel.defs}${iron.defs}</defs>${solid(lines("M56 34V22Q56 14 64 14H96Q104 14 104 22V34", "#9aa5c0", 8) + box(68, 18, 24, 24, 4, iron.fill), { rim: "#333b58", width: 2, depth: 4 })}
${solid(box(34, 34, 92, 108, 32, steel.fill), { rim: line, depth: 11 })}${solid(silhouette(color, 0.58, "#fffaf0", [80, 90]), { rim: line, width: 2, depth: 5, shadow: 0 })}${lines("M36 60Q80 70 124 60", "#fff", 4, 'opacity=".5"')}`);
}

// Seen from above; the brush leads. The view puts the tank on it, and fills it.
function vacuumCleaner(color, direction) {
    const [light, base, deep, line] = colors[color];
    const hull = gradient([light, base, deep]);
    return piece(`<defs>${hull.defs}</defs>${turn(angles[direction], solid(box(26, 16, 108, 30, 10, "#5b6486"), { rim: "#1c2036", depth: 5 }) + lines("M36 22V38M50 22V38M64 22V38M80 22V38M96 22V38M110 22V38M124 22V38", "#c5cee6", 4) + solid(`<circle cx="52" cy="134" r="10" fill="#3c4362"/><circle cx="108" cy="134" r="10" fill="#3c4362"/>`, { rim: "#1c2036", width: 2, depth: 3 }))}
${solid(`<circle cx="80" cy="84" r="46" fill="${hull.fill}"/>` + silhouette(color, 1, hull.fill, [80, 84]), { rim: line, depth: 11 })}<circle cx="80" cy="84" r="37" fill="${line}"/><circle cx="80" cy="84" r="34" fill="#3c4362"/>${shine(50, 52, 11, 5)}`);
}
const vacuumTank = svg(44, 44, solid(`<circle cx="44" cy="44" r="33" fill="#26304f"/>`, { rim: "#f3f6fd", width: 4, depth: 3, shadow: 0, light: 0 }));
const vacuumFan = svg(36, 36, solid(around(5, [36, 36], 18).map(([x, y], index) => `<ellipse cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" rx="6" ry="12" transform="rotate(${index * 72 + 35} ${x.toFixed(1)} ${y.toFixed(1)})" fill="#c5cee6"/>`).join("") + `<circle cx="36" cy="36" r="9" fill="#7b86a8"/>`, { rim: "#1c2036", width: 2, depth: 4, light: 0.3, shadow: 0 }));
function vacuumFill(color) {
    const [light, base, deep] = colors[color];
    const dust = gradient([light, base, deep], { size: 64 });
    return svg(32, 32, `<defs>${dust.defs}</defs><circle cx="32" cy="32" r="32" fill="${dust.fill}"/>`);
}

const jarShape = "M46 42H114Q130 50 130 68V120Q130 142 110 142H50Q30 142 30 120V68Q30 50 46 42Z";
const jarInside = `<path d="${jarShape}" fill="#2a4a78" opacity=".35"/>`;
const jarGlass = () => {
    const glass = gradient([["#ffffff", 0.3], ["#cfeaff", 0.12]]);
    return `<defs>${glass.defs}</defs>${solid(`<path d="${jarShape}" fill="${glass.fill}"/>`, { rim: "#d8f0ff", width: 2, depth: 8, light: 0.9, shade: 0.1, clear: true })}${lines("M43 68V112", "#fff", 7, 'opacity=".8"')}
${solid(`<path d="M34 40Q30 16 80 16Q130 16 126 40L134 50Q106 44 80 50Q54 44 26 50Z" fill="#ff6f86"/>`, { rim: "#7c1530", depth: 7 })}${lines("M36 34H124", "#fff", 5, 'stroke-dasharray="9 9" opacity=".8"')}`;
};
function jam(color) {
    const [light, base, deep] = colors[color];
    const fruit = gradient([light, base, deep]);
    return piece(`<defs>${fruit.defs}</defs>${solid(`<path d="M36 74Q58 64 80 74T124 74V118Q124 136 108 136H52Q36 136 36 118Z" fill="${fruit.fill}"/>`, { rim: deep, width: 0.5, depth: 8, shadow: 0 })}${silhouette(color, 0.3, "#fff", [80, 104])}`);
}

function honeyJar() {
    const clay = gradient(["#ffc98a", "#d9803a", "#964a18"]);
    const comb = rounded(around(6, [80, 100], 24), 5);
    return piece(`<defs>${clay.defs}</defs>${solid(`<path d="M44 44H116Q138 62 138 94Q138 142 106 142H54Q22 142 22 94Q22 62 44 44Z" fill="${clay.fill}"/>`, { rim: "#552408", depth: 12 })}
${solid(`<path d="${comb}" fill="#fff0c8"/>`, { rim: "#8a4a14", width: 2, depth: 4, shadow: 0 })}${solid(`<path d="${rounded(around(6, [80, 100], 13), 3)}" fill="#ffb01f"/>`, { rim: "#b06408", width: 1, depth: 3, shadow: 0 })}
${solid(`<path d="M38 26Q38 16 50 16H110Q122 16 122 26V50Q122 60 113 60Q106 60 106 52V48Q104 42 99 48V66Q99 74 91 74Q84 74 84 66V50Q80 44 76 50V56Q76 62 68 62Q60 62 60 54V48Q55 42 52 48Q50 56 45 56Q38 56 38 46Z" fill="#ffb71f"/>`, { rim: "#8a4a04", width: 2.500, depth: 8 })}${shine(54, 28, 10, 4, 0)}`);
}

const wedge = (count, reach, [x, y], inner = 0) => {
    const half = Math.PI / count;
    const at = (angle, radius) => `${(x + radius * Math.sin(angle)).toFixed(1)} ${(y - radius * Math.cos(angle)).toFixed(1)}`;
    if (count === 1) return `M${at(0, reach)}A${reach} ${reach} 0 1 1 ${at(Math.PI, reach)}A${reach} ${reach} 0 1 1 ${at(0, reach)}Z`;
    return `M${at(0, inner)}L${at(-half, reach)}A${reach} ${reach} 0 0 1 ${at(half, reach)}Z`;
};

// Two by two squares. The view colours one part for each colour that is left and turns it to its place.
const ball = () => {
    const skin = gradient(["#ffffff", "#e6ecf8", "#b3bfda"], { size: 288 });
    return svg(144, 144, `<defs>${skin.defs}</defs>${solid(`<circle cx="144" cy="142" r="118" fill="${skin.fill}"/>`, { rim: "#3b4468", width: 4, depth: 20 })}`);
};
const ballPart = (count) => svg(144, 144, `<path d="${wedge(count, 116, [144, 142])}" fill="#fff" stroke="#dfe5f2" stroke-width="5" stroke-linejoin="round"/>`);
const ballShine = () => {
    const shade = gradient([["#fff", 0.35], ["#fff", 0], ["#1a1440", 0], ["#1a1440", 0.38]], { size: 288 });
    return svg(144, 144, `<defs>${shade.defs}</defs><circle cx="144" cy="142" r="118" fill="${shade.fill}"/><circle cx="144" cy="142" r="22" fill="#fff" stroke="#c5cee2" stroke-width="3"/>${shine(92, 74, 32, 15)}`);
};

const cakePlate = () => piece(`${solid(`<circle cx="80" cy="84" r="60" fill="#fff"/>`, { rim: "#6b7aa3", depth: 9 })}<circle cx="80" cy="83" r="49" fill="none" stroke="#ffc9dc" stroke-width="5"/>`);
function cakeSlice(color, count) {
    const [light, base, deep, line] = colors[color];
    const icing = gradient([light, base, deep]);
    const radius = 24 + count * 2;
    return piece(`<defs>${icing.defs}</defs>${solid(`<path d="${wedge(count, 49, [80, 78])}" fill="${icing.fill}" stroke="${icing.fill}" stroke-width="3" stroke-linejoin="round"/>`, { rim: line, width: 1.5, depth: 5, shadow: 0.25, light: 0.6 })}${solid(silhouette(color, count > 4 ? 0.16 : 0.22, "#fff6ea", [80, 78 - radius]), { rim: line, width: 1, depth: 4, shadow: 0.2 })}`);
}

// Its states: empty, open with letters, closed, locked.
function mailbox(state, number = 0) {
    const tin = gradient(["#7fc9ff", "#3a8ff0", "#1f5cc4"]);
    const closed = state !== "open";
    const letters = levels(closed ? 0 : number).map((index) => solid(`<g transform="translate(${34 + index * 9} ${62 - index * 10}) rotate(${index * 5 - 10})">${box(0, 0, 54, 38, 4, "#fffaf0")}${lines("M3 4 27 22 51 4", "#d08a5a", 3.5)}</g>`, { rim: "#7a5a3a", width: 1.5, depth: 3 })).reverse().join("");
    const locks = levels(state === "locked" ? number : 0).map((index) => solid(thing("locked", 42, 80 - 21 + (index - (number + 1) / 2) * 34, 78), { rim: "#7a4304", width: 2, depth: 3, light: 0.4 })).join("");
    const door = closed ? solid(`<path d="M22 122V74Q22 40 58 40Q94 40 94 74V122Z" fill="${tin.fill}"/>`, { rim: "#0f2f70", width: 2, depth: 8, shadow: 0 }) + lines("M46 72H70", "#0f2f70", 6, 'opacity=".6"') : `<path d="M22 122V74Q22 40 58 40Q94 40 94 74V122Z" fill="#132a5c"/>${letters}${solid(`<path d="M20 112H96L92 132Q90 138 84 138H32Q26 138 24 132Z" fill="${tin.fill}"/>`, { rim: "#0f2f70", width: 2, depth: 6 })}`;
    return piece(`<defs>${tin.defs}</defs>${solid(`<path d="M58 40H106Q140 42 140 76V122H58Z" fill="${tin.fill}"/>`, { rim: "#0f2f70", depth: 9 })}${solid(lines(closed ? "M116 82H136" : "M116 82V50", "#ffd23a", 8) + box(closed ? 126 : 112, closed ? 76 : 36, 20, 16, 3, "#ff5a48"), { rim: "#7c1a10", width: 1.5, depth: 3 })}${door}${locks}`);
}
const letter = piece(solid(box(22, 42, 116, 80, 8, "#fffaf0"), { rim: "#7a5a3a", depth: 8 }) + lines("M28 48 80 92 132 48M28 116 62 80M132 116 98 80", "#d9a87c", 5) + solid(thing("red-heart", 34, 63, 72), { rim: "#8c1030", width: 1.5, depth: 3, light: 0.3 }));

// Its needle is turned by the view.
const needle = `${solid(`<path d="M80 34 92 80H68Z" fill="#f4373f"/><path d="M80 126 92 80H68Z" fill="#5a6a92"/>`, { rim: "#2a2440", width: 1.5, depth: 3 })}<circle cx="80" cy="80" r="7" fill="#ffd84a" stroke="#6b3c04" stroke-width="3"/>`;
function compass(level, top = "") {
    const brass = gradient(["#fff0a0", "#f5b62a", "#a8690c"]);
    return piece(`<defs>${brass.defs}</defs>${solid(`<circle cx="80" cy="80" r="60" fill="${brass.fill}"/>`, { rim: "#6b3c04", depth: 10 })}${solid(`<circle cx="80" cy="80" r="45" fill="${level > 1 ? "#dff1ff" : "#fffaf0"}"/>`, { rim: "#6b3c04", width: 2, depth: 0.1, shadow: 0, light: 0, shade: 0 })}
${lines("M80 42V48M80 112V118M42 80H48M112 80H118", "#8a6a3a", 5)}${top}${level > 1 ? lines("M52 60Q62 46 78 44", "#fff", 8) : ""}`);
}

const lemonade = (size = 1) => {
    const juice = gradient(["#fff27a", "#ffd21f", "#f5a312"]);
    const glass = gradient([["#ffffff", 0.28], ["#d5efff", 0.12]]);
    return scaled(`<defs>${juice.defs}${glass.defs}</defs>${solid(lines("M92 52 106 12H124", "#ff5a6e", 8), { rim: "#8c1030", width: 1.5, depth: 3 })}<path d="M44 60H116L108 136H52Z" fill="${juice.fill}" stroke="${juice.fill}" stroke-width="6" stroke-linejoin="round"/>${box(58, 70, 22, 22, 5, "#fff", 'opacity=".6" transform="rotate(12 69 81)"')}${box(84, 88, 18, 18, 5, "#fff", 'opacity=".5" transform="rotate(-14 93 97)"')}
${solid(`<path d="M36 36H124L112 142H48Z" fill="${glass.fill}" stroke="#fff" stroke-opacity=".5" stroke-width="6" stroke-linejoin="round"/>`, { rim: "#7aa7c9", width: 2, depth: 6, light: 0.8, shade: 0.1, clear: true })}${solid(`<circle cx="44" cy="42" r="21" fill="#ffe23a"/>`, { rim: "#b87a08", width: 2, depth: 4 })}<circle cx="44" cy="42" r="14" fill="#fffbd0"/>${lines("M44 32V52M34 42H54M37 35 51 49M51 35 37 49", "#ffd21f", 2.5)}`, size);
};

const wide = (body) => svg(144, 144, body);
const tray = () => {
    const wood = gradient(["#ffd9a0", "#d8944c", "#9a5a26"], { size: 288 });
    return wide(`<defs>${wood.defs}</defs>${solid(box(22, 34, 244, 224, 40, wood.fill), { rim: "#552c10", width: 4, depth: 14 })}${box(44, 56, 200, 178, 26, "#a9662f")}${box(44, 64, 200, 170, 26, "#c98248")}${solid(lines("M18 116V176M270 116V176", "#7a451e", 14), { rim: "#3c1e0a", width: 3, depth: 5 })}`);
};

function iceMaker() {
    const hull = gradient(["#d9f3ff", "#7cc4f2", "#3b82cc"], { size: 288 });
    return wide(`<defs>${hull.defs}</defs>${solid(box(26, 26, 236, 236, 44, hull.fill), { rim: "#1b4a86", width: 4, depth: 18 })}${box(56, 84, 176, 154, 18, "#1f4f8c")}${solid(`<circle cx="80" cy="56" r="12" fill="#ff6a5a"/><circle cx="114" cy="56" r="12" fill="#ffd23a"/>`, { rim: "#1b4a86", width: 2, depth: 4 })}${lines("M150 56H214", "#fff", 10, 'opacity=".8"')}`);
}
const iceCube = piece(solid(box(42, 42, 76, 76, 16, "#bfeaff"), { rim: "#2f86cf", depth: 10, light: 1 }) + lines("M56 82V60Q56 56 60 56H80", "#fff", 7));

const bloom = (color, x, y, size) => {
    const [light, base, deep, line] = colors[color];
    const petals = around(6, [0, 0], 15).map(([a, b]) => `<circle cx="${a.toFixed(1)}" cy="${b.toFixed(1)}" r="11" fill="${base}"/>`).join("");
    return `<g transform="translate(${x} ${y}) scale(${size})">${solid(petals, { rim: line, width: 2, depth: 5 })}${solid(silhouette(color, 0.2, "#ffe14a", [0, 0]), { rim: deep, width: 1, depth: 3, shadow: 0 })}</g>`;
};
const bud = `<g transform="translate(80 80)">${solid(`<path d="M0 -34Q26 -8 16 16Q0 30 -16 16Q-26 -8 0 -34Z" fill="#7ccf3e"/>`, { rim: "#245c14", depth: 7 })}${lines("M0 -26V4", "#c9f07a", 4)}</g>`;

const pot = (level) => {
    const clay = gradient(["#ffb07a", "#e0703a", "#a3431c"]);
    const plants = [[80, 62, 0], [50, 56, -16], [110, 56, 16]].slice(0, level).map(([x, y, lean], index) => lines(`M80 90Q${80 + lean / 2} 74 ${x} ${y}`, "#4a9a24", 6) + bloom(["pink", "yellow", "purple"][index], x, y - 12, 0.95)).join("");
    return piece(`<defs>${clay.defs}</defs>${level ? "" : solid(`<path d="M80 86Q76 62 54 62Q56 84 80 86Q84 58 108 56Q106 84 80 86Z" fill="#7ccf3e"/>`, { rim: "#245c14", width: 2, depth: 5 })}${plants}${solid(`<path d="M38 96H122L112 138Q110 143 104 143H56Q50 143 48 138Z" fill="${clay.fill}"/>`, { rim: "#5c1f0a", depth: 8 })}${solid(box(30, 82, 100, 22, 8, clay.fill), { rim: "#5c1f0a", width: 2.5, depth: 5 })}`);
};

const balloon = piece(solid(`<path d="M80 14Q128 18 126 64Q120 100 80 112Q40 100 34 64Q32 18 80 14ZM80 108L90 122H70Z" fill="#f4373f"/>`, { rim: "#7c0a20", depth: 13 }) + shine(60, 46, 13, 8, -50));
// A loop around a bead, which holds the string; the view stretches that up to the balloon.
const balloonLoop = piece(solid(lines("M22 84Q80 112 138 84M80 50V100", colors.rope[1], 9) + lines("M80 50Q52 24 50 44Q50 58 80 50Q108 24 110 44Q110 58 80 50", colors.rope[0], 7), { rim: colors.rope[3], width: 2.5, depth: 4 }) + solid(`<circle cx="80" cy="50" r="9" fill="${colors.rope[1]}"/>`, { rim: colors.rope[3], width: 2.5, depth: 4 }));
const balloonString = svg(8, 32, box(4, 0, 8, 64, 0, colors.rope[3]) + box(6, 0, 4, 64, 0, colors.rope[0]));

function buoyant(color, mark = color) {
    const [light, base, deep, line] = colors[color];
    const ring = gradient([light, base, deep]);
    const whites = around(4, [80, 84], 40, -45).map(([x, y], index) => `<g transform="rotate(${index * 90 + 45} 80 84)">${box(66, 28, 28, 31, 2, "#fff")}</g>`).join("");
    const body = `<circle cx="80" cy="84" r="56" fill="${ring.fill}"/>${whites}`;
    return `<defs>${ring.defs}</defs>${solid(pierced(body, silhouette(mark, 0.55, "#000", [80, 84])), { rim: line, depth: 10 })}${shine(52, 48, 12, 5, -40)}`;
}

const extraMove = (count) => piece(`${solid(`<circle cx="80" cy="80" r="56" fill="#3fc4f5"/>`, { rim: "#0b4a8c", depth: 11 })}${solid(`<circle cx="80" cy="80" r="42" fill="#fffaf0"/>`, { rim: "#0b4a8c", width: 2, depth: 4, shadow: 0 })}${lines("M46 80H66M56 70V90", "#1a86d8", 9)}<g transform="translate(93 80) scale(1.05)">${lines(digits[count], "#1a86d8", 10)}</g>`);

// Under grass and sand: an old jug two squares high, and one that holds a rocket.
function artifact(rocket) {
    const clay = gradient(["#ffcf94", "#e58a45", "#a3491f"], { size: 288 });
    const figure = `<path d="M56 22H104L98 70Q138 92 134 146Q128 210 100 238V262H60V238Q32 210 26 146Q22 92 62 70Z" fill="${clay.fill}"/>`;
    const handle = "M60 48Q22 46 26 92Q28 106 38 112";
    const handles = lines(handle, "#d27a38", 12) + `<g transform="translate(160 0) scale(-1 1)">${lines(handle, "#d27a38", 12)}</g>`;
    const rings = lines("M28 124Q80 138 132 124M30 190Q80 204 130 190", "#6b2410", 6) + lines("M34 148l10 14 10 -14 10 14 10 -14 10 14 10 -14 10 14 10 -14 10 14", "#fff0d0", 5, `opacity="${rocket ? 0 : 0.9}"`);
    const held = rocket ? solid(thing("rocket", 68, 46, 122), { rim: "#5a1238", width: 2, depth: 3, light: 0.3 }) : "";
    return svg(80, 144, `<defs>${clay.defs}</defs>${solid(handles, { rim: "#5c1f0a", depth: 6 })}${solid(figure, { rim: "#5c1f0a", depth: 12 })}${rings}${solid(box(48, 16, 64, 18, 8, "#f0a055"), { rim: "#5c1f0a", width: 2.5, depth: 5 })}${lines("M44 112Q38 136 42 166", "#fff", 7, 'opacity=".55"')}${held}`);
}

// Stretched over the squares that it covers, and so embroidered in its corners alone.
const tableCloth = () => {
    const flower = (x, y) => `${around(5, [x, y], 6).map(([left, top]) => `<circle cx="${left.toFixed(1)}" cy="${top.toFixed(1)}" r="4.500" fill="#fff"/>`).join("")}<circle cx="${x}" cy="${y}" r="3.500" fill="#ffd23a"/>`;
    const cloth = solid(box(4, 4, 120, 120, 16, "#fff"), { rim: "#8c1f4a", width: 3, depth: 5 }) + box(16, 16, 96, 96, 10, "#f2668f") + box(22, 22, 84, 84, 7, "#ff9dba");
    return stretching(svg(64, 64, cloth + flower(40, 40) + flower(88, 40) + flower(40, 88) + flower(88, 88)), 28);
};

const vase = () => {
    const glaze = gradient(["#9fe0ff", "#3f9cf0", "#1f56b8"]);
    return `<defs>${glaze.defs}</defs>${solid(`<path d="M52 40H108L102 58Q138 76 134 106Q128 142 104 143H56Q32 142 26 106Q22 76 58 58Z" fill="${glaze.fill}"/>`, { rim: "#0f2f70", depth: 12 })}${lines("M34 92Q57 104 80 92T126 92", "#fff", 6, 'opacity=".8"')}${solid(box(46, 28, 68, 16, 8, "#ffd23a"), { rim: "#7a4304", width: 2, depth: 4 })}`;
};

// In front of what sticks out of the sand.
const mound = solid(`<path d="M22 128Q30 84 58 84Q80 96 104 84Q132 84 138 128Z" fill="#efc678"/>`, { rim: "#8a5c22", depth: 7 });

export default {
    ...each(beadColors, (color) => [`eight-ball-${color}`, eightBall(color)]),
    "eight-ball": piece(solid(thing("pool-8-ball", 122), { ...soft, rim: "#0c0a1c" })),
    ...each(beadColors, (color) => [`gas-cylinder-${color}`, gasCylinder(color)]),
    ...each(beadColors.flatMap((color) => directions.map((direction) => [color, direction])), ([color, direction]) => [`vacuum-cleaner-${color}-${direction}`, vacuumCleaner(color, direction)]),
    "vacuum-cleaner-tank": vacuumTank,
    "vacuum-cleaner-fan": vacuumFan,
    "vacuum-cleaner-fill": svg(32, 32, `<circle cx="32" cy="32" r="32" fill="#fff"/>`),
    ...each(beadColors, (color) => [`vacuum-cleaner-fill-${color}`, vacuumFill(color)]),
    "jam-jar": piece(jarInside + jarGlass()),
    "jam-jar-inside": piece(jarInside),
    "jam-jar-glass": piece(jarGlass()),
    ...each(beadColors, (color) => [`jam-${color}`, jam(color)]),
    "beach-ball": ball(),
    ...each(levels(6), (count) => [`beach-ball-part-${count}`, ballPart(count)]),
    "beach-ball-shine": ballShine(),
    cake: cakePlate(),
    ...each(beadColors.flatMap((color) => levels(6).map((count) => [color, count])), ([color, count]) => [`cake-slice-${color}-${count}`, cakeSlice(color, count)]),
    "mailbox-empty": mailbox("open", 0),
    ...each(levels(3), (letters) => [`mailbox-open-${letters}`, mailbox("open", letters)]),
    "mailbox-closed": mailbox("closed"),
    ...each(levels(3), (locks) => [`mailbox-locked-${locks}`, mailbox("locked", locks)]),
    letter,
    ...each(levels(2), (level) => [`compass-${level}`, compass(level)]),
    "compass-needle": piece(needle),
    compass: compass(1, needle),
    "honey-jar": honeyJar(),
    lemonade: piece(lemonade()),
    "lemonade-tray": tray(),
    "ice-maker": iceMaker(),
    "ice-cube": iceCube,
    ...each([0, 1, 2, 3], (level) => [`garden-${level}`, pot(level)]),
    vase: piece(vase()),
    ...each(beadColors, (color) => [`vase-flower-${color}`, piece(bloom(color, 80, 80, 1.9))]),
    "vase-flower": piece(bloom("yellow", 106, 58, 1.2) + bloom("purple", 52, 58, 1.2) + bloom("pink", 80, 98, 1.5)),
    "vase-flower-bud": piece(bud),
    balloon,
    "balloon-tied": balloonLoop,
    "balloon-string": balloonString,
    ...each(beadColors, (color) => [`buoyant-${color}`, piece(buoyant(color))]),
    "buoyant-any": ofAnyColor(buoyant, -45),
    ...each(levels(5), (count) => [`extra-move-${count}`, extraMove(count)]),
    artifact: artifact(false),
    "artifact-with-rocket": artifact(true),
    "table-cloth": tableCloth(),
    basket: svg(96, 96, solid(thing("basket", 184, 4, 4), { ...soft, rim: "#5c3012" })),
    mushroom: piece(solid(thing("mushroom", 122), { ...soft, rim: "#5a1020" })),
    "sand-mound": piece(mound),
    "sand-gem": piece(solid(thing("gem-stone", 74, 43, 26), { ...soft, rim: "#0b3f96" }) + mound),
    gem: piece(solid(thing("gem-stone", 120), { ...soft, rim: "#0b3f96" })),
};
