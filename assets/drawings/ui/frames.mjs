// Frames around what the game tells during a level: goals, moves, the meter, power-ups.
import { box, colors, each, gradient, solid, stretching, svg } from "../style.mjs";

const wood = (size) => gradient(["#ffc884", "#e58f45", "#c26a2c"], { size });
const shadow = (x, y, width, height, round) => box(x, y, width, height, round, "#2a1030", 'opacity=".28"');

// A wooden plate with a light inside, like the popups.
function plate(width, height, round, edge, inside = ["#fff8e8", "#ffe9c4"]) {
    const frame = wood(height * 2);
    const paper = gradient(inside, { size: height * 2 });
    const [w, h] = [width * 2, height * 2];
    return `<defs>${frame.defs}${paper.defs}</defs>${shadow(6, 12, w - 12, h - 16, round)}${box(4, 4, w - 8, h - 14, round, "#6b3214")}${box(8, 8, w - 16, h - 24, round - 4, frame.fill)}
${box(10, 10, w - 20, h - 28, round - 6, "none", 'stroke="#ffe6bd" stroke-opacity=".8" stroke-width="3"')}${box(8 + edge, 6 + edge, w - 16 - edge * 2, h - 22 - edge * 2, round - edge, "#a85a28")}${box(8 + edge, 10 + edge, w - 16 - edge * 2, h - 26 - edge * 2, round - edge, paper.fill)}`;
}

// A groove, and what fills it up.
const groove = () => `${box(2, 2, 124, 68, 34, "#fff3dc")}${box(7, 7, 114, 58, 29, "#4a2233")}${box(7, 14, 114, 51, 25, "#6d3a4a")}`;
function filling(color) {
    const [light, base, deep] = colors[color];
    const body = gradient([light, base, deep], { size: 52 });
    return `<defs>${body.defs}</defs>${box(0, 0, 104, 52, 26, body.fill)}${box(12, 7, 80, 12, 6, "#fff", 'opacity=".55"')}`;
}
const rainbow = () => {
    const body = gradient(["#ff4a55", "#ff9a2e", "#ffe04a", "#63d63a", "#38a8ff", "#a35cff"], { angle: 0, size: 480 });
    return `<defs>${body.defs}</defs>${box(0, 0, 480, 52, 26, body.fill)}${box(14, 7, 452, 12, 6, "#fff", 'opacity=".5"')}`;
};

function slot(ring, inside) {
    const face = gradient(inside, { size: 184 });
    return svg(92, 96, `<defs>${face.defs}</defs>${shadow(8, 14, 168, 174, 52)}${box(4, 4, 176, 180, 54, ring[1])}${box(10, 8, 164, 164, 50, ring[0])}${box(20, 18, 144, 144, 42, "#00000040")}${box(20, 22, 144, 140, 40, face.fill)}${box(34, 28, 116, 36, 18, "#fff", 'opacity=".3"')}`);
}

const bubble = (tail) => solid(box(14, 14, 132, 120, 36, "#fffaf0") + tail, { rim: "#a85a28", width: 5, depth: 6, light: 0.3, shade: 0.12 });

export default {
    "hud-frame": stretching(svg(96, 96, plate(96, 96, 44, 14)), 40, 36, 44),
    "hud-frame-hard": stretching(svg(96, 96, plate(96, 96, 44, 14, ["#ffe6c6", "#ffc384"])), 40, 36, 44),
    "hud-frame-very-hard": stretching(svg(96, 96, plate(96, 96, 44, 14, ["#ffdcd6", "#ffa79b"])), 40, 36, 44),
    "hud-frame-challenge": stretching(svg(96, 96, plate(96, 96, 44, 14, ["#efe4ff", "#cdb0ff"])), 40, 36, 44),
    "goal-box": stretching(svg(72, 72, plate(72, 72, 34, 9, ["#fff3d6", "#ffe2b0"])), 28, 26, 32),
    "progress-frame": stretching(svg(64, 36, groove()), 24, 16),
    ...each(["green", "yellow", "blue", "pink"], (color) => [`progress-${color}`, stretching(svg(52, 26, filling(color)), 18, 12)]),
    "progress-rainbow": svg(240, 26, rainbow()),
    "power-up": slot(["#ffd08a", "#8a4a1e"], ["#8fdcff", "#3b97e8"]),
    "power-up-selected": slot(["#fffbe0", "#e08a10"], ["#fff3a0", "#ffbb2e"]),
    "power-up-locked": slot(["#c9cfdb", "#5c667c"], ["#a9b2c4", "#7d879c"]),
    count: svg(44, 44, solid(`<circle cx="44" cy="43" r="35" fill="#3fae24"/>`, { rim: "#fff", width: 5, depth: 7 })),
    bubble: stretching(svg(80, 74, bubble("")), 34, 30),
    underlay: stretching(svg(32, 32, box(0, 0, 64, 64, 28, "#1c0f30", 'opacity=".55"')), 15),
};
