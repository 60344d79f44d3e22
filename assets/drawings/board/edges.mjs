// Walls, ropes, hoses, doors and marks: drawn on the whole square, so that a view only places them on it.
import { box, colors, each, gradient, levels, lines, piece, solid, svg, thing } from "../style.mjs";

const turn = (angle, body) => `<g transform="rotate(${angle} 80 80)">${body}</g>`;
const edges = { left: 0, down: -90 };

const wall = () => {
    const brick = (y, shade) => box(6, y, 20, 27, 5, shade);
    return solid([12, 42, 72, 102].map((y, index) => brick(y + 4, index % 2 ? "#e2784a" : "#f2935c")).join(""), { rim: "#5c210c", width: 3, depth: 6 });
};

const rope = (level) => {
    const strand = (x) => solid(lines(`M${x} 10V150`, colors.rope[1], 12), { rim: colors.rope[3], width: 2, depth: 4, straight: true }) +
        lines(levels(11).map((number) => `M${x - 4} ${10 + number * 12}l8 -7`).join(""), colors.rope[2], 3);
    const strands = [[16], [9, 23], [4, 28, 16]][level - 1].map(strand).join("");
    const knot = solid(box(0, 68, 32, 24, 10, "#e0503c"), { rim: "#6b1a10", width: 2, depth: 5 });
    return strands + knot;
};

// A hose runs through the middles of the sides that it joins, and ends there without a rim.
const sides = { up: [80, 15], down: [80, 145], left: [15, 80], right: [145, 80] };
const hose = (from, to) => {
    const path = `M${sides[from]}Q80 80 ${sides[to] ?? [80, 80]}`;
    const stripe = (color, width, y = 0, more = "") => lines(path, color, width, `transform="translate(0 ${y})" style="stroke-linecap:butt" ${more}`);
    return stripe("#2b1040", 38, 5, 'opacity=".25"') + stripe("#17501a", 38) + stripe("#2f9a2a", 32) + stripe("#4fc444", 24, -2) + stripe("#8be060", 8, -7) + stripe("#d4f58a", 5, 3, 'stroke-dasharray="14 12"');
};
const brass = () => gradient(["#d98f1a", "#ffe98f", "#d98f1a"], { angle: 0, each: true });
// Its hose leaves downwards. The view turns it, so it is lit from nowhere in particular.
const hoseNozzle = () => {
    const metal = brass();
    return piece(`<defs>${metal.defs}</defs>${solid(`<path d="M60 106H100L93 62L108 20H52L67 62Z" fill="${metal.fill}" stroke="${metal.fill}" stroke-width="4" stroke-linejoin="round"/>`, { rim: "#6b3c04", depth: 6, light: 0.25, shade: 0.25, shadow: 0 })}${lines("M55 30H105M62 98H98", "#8a5408", 5)}`);
};
const hoseTail = (side) => {
    const metal = brass();
    return piece(`<defs>${metal.defs}</defs>${hose(side)}${solid(`<circle cx="80" cy="80" r="35" fill="none" stroke="#ff5a4c" stroke-width="15"/>${lines("M55 55 105 105M105 55 55 105", "#ff5a4c", 12)}`, { rim: "#6b0f1c", depth: 6 })}${solid(`<circle cx="80" cy="80" r="13" fill="${metal.fill}"/>`, { rim: "#6b3c04", width: 2, depth: 4 })}`);
};
const bends = [["up", "down"], ["left", "right"], ["up", "left"], ["up", "right"], ["down", "left"], ["down", "right"]];

const portal = (light, deep) => {
    const glow = gradient([["#fff", 0.95], [light, 0.9], [deep, 0.85]], { radial: [0.5, 0.5, 0.5], each: true });
    return `<defs>${glow.defs}</defs>${solid(`<ellipse cx="80" cy="136" rx="56" ry="15" fill="${glow.fill}"/>`, { rim: deep, width: 3, depth: 4 })}<ellipse cx="80" cy="136" rx="32" ry="7" fill="none" stroke="#fff" stroke-width="3" opacity=".8"/>`;
};

const arrow = (color, line) => solid(`<path d="M80 34 50 6H110Z" fill="${color}" stroke="${color}" stroke-width="6" stroke-linejoin="round"/>`, { rim: line, width: 2, depth: 5 });
const source = (thingName) => piece(arrow("#ffd84a", "#8a4a04") + (thingName ? solid(thing(thingName, 40, 60, 2), { rim: "#3b2a4a", width: 2, depth: 2, light: 0.2 }) : ""));
const sink = piece(solid(`<path d="M24 118H136L128 140Q126 146 120 146H40Q34 146 32 140Z" fill="#c98248"/>`, { rim: "#552c10", depth: 7 }) + solid(`<path d="M80 112 56 88H104Z" fill="#7ce04a" stroke="#7ce04a" stroke-width="6" stroke-linejoin="round"/>`, { rim: "#1f5212", width: 2, depth: 5 }));
// It stands on the board's edge, above its square, where no piece covers it.
const machine = (() => {
    const hull = gradient(["#ffe9b8", "#f0b050", "#b8701c"]);
    return svg(80, 120, `<defs>${hull.defs}</defs>${solid(`<path d="M46 50H114L100 74H60Z" fill="#8d98b5"/>`, { rim: "#333b58", width: 2, depth: 5 })}${solid(box(18, 3, 124, 56, 16, hull.fill), { rim: "#6b3c04", depth: 6 })}${box(30, 9, 100, 43, 11, "#7a4a12")}${box(32, 12, 96, 40, 10, "#dff2ff")}`);
})();

// A blanket's rope runs from the peg on its side inwards; the view turns it.
const blanketRope = (hits) => svg(32, 48, solid(lines("M32 92V34", colors.rope[1], 12), { rim: colors.rope[3], width: 2, depth: 4, straight: true }) + lines(levels(hits).map((number) => `M22 ${90 - number * 14}H42`).join(""), "#e0503c", 8) + solid(`<circle cx="32" cy="22" r="15" fill="#f6c98a"/>`, { rim: "#5c3012", width: 3, depth: 6 }));

export default {
    ...each(Object.keys(edges), (place) => [`wall-${place}`, piece(turn(edges[place], wall()))]),
    ...each(Object.keys(edges).flatMap((place) => levels(3).map((level) => [place, level])), ([place, level]) => [`rope-${place}-${level}`, piece(turn(edges[place], rope(level)))]),
    ...each(bends, ([from, to]) => [`hose-body-${from}-${to}`, piece(hose(from, to))]),
    ...each(Object.keys(sides), (side) => [`hose-head-${side}`, piece(hose(side))]),
    "hose-nozzle": hoseNozzle(),
    ...each(Object.keys(sides), (side) => [`hose-tail-${side}`, hoseTail(side)]),
    "hose-tail": hoseTail("down"),
    "portal-entrance": piece(portal("#b57bff", "#6a2bd0")),
    "portal-exit": piece(turn(180, portal("#7fe3ff", "#1f7cd0"))),
    "tile-source": source(),
    "tile-source-creator": machine,
    "lemonade-sink": sink,
    ...each(levels(3), (hits) => [`blanket-rope-${hits}`, blanketRope(hits)]),
};
