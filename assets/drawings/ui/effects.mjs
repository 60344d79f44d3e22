// Light and bits that fly: for wins, hits and hints.
import { around, box, colors, each, gradient, rounded, solid, svg } from "../style.mjs";

const twinkle = (size, sharp) => `<path transform="translate(${size} ${size}) scale(${size / 10})" d="M0 -10Q${sharp} ${-sharp} 10 0Q${sharp} ${sharp} 0 10Q${-sharp} ${sharp} -10 0Q${-sharp} ${-sharp} 0 -10Z" fill="#fff"/>`;
const halo = (size, stops) => {
    const light = gradient(stops, { radial: [0.5, 0.5, 0.5], each: true });
    return `<defs>${light.defs}</defs><circle cx="${size}" cy="${size}" r="${size}" fill="${light.fill}"/>`;
};
const rays = () => {
    const light = gradient([["#fff6c0", 0.95], ["#ffe27a", 0.5], ["#ffd04a", 0]], { radial: [0.5, 0.5, 0.5], size: 640 });
    const beams = around(12, [320, 320], 330).map(([x, y]) => {
        const [dx, dy] = [(y - 320) * 0.13, (320 - x) * 0.13];
        return `M320 320L${(x + dx).toFixed(1)} ${(y + dy).toFixed(1)} ${(x - dx).toFixed(1)} ${(y - dy).toFixed(1)}Z`;
    }).join("");
    return svg(320, 320, `<defs>${light.defs}</defs><path d="${beams}" fill="${light.fill}"/>`);
};
const paper = ["blue", "green", "pink", "purple", "red", "yellow"];
const confetti = (color, index) => svg(16, 16, [
    box(6, 9, 20, 14, 2, colors[color][1], 'transform="rotate(-18 16 16)"'),
    `<path d="M4 22Q10 6 16 16T28 10" fill="none" stroke="${colors[color][1]}" stroke-width="6" stroke-linecap="round"/>`,
    `<circle cx="16" cy="16" r="9" fill="${colors[color][1]}"/>`,
][index % 3]);
const shard = (color) => {
    const [light, base, , line] = colors[color];
    return svg(16, 16, solid(`<path d="${rounded([[6, 8], [22, 4], [27, 20], [12, 28]], 5)}" fill="${base}"/>`, { rim: line, width: 1.5, depth: 4 }) + `<circle cx="13" cy="11" r="3" fill="${light}"/>`);
};
const leaf = svg(16, 16, `${solid(`<path d="M4 26Q2 6 27 4Q30 27 4 26Z" fill="#5dbb2c"/>`, { rim: "#245c14", width: 1.5, depth: 4 })}<path d="M5 26Q14 18 22 10" fill="none" stroke="#c4f07e" stroke-width="2" stroke-linecap="round"/>`);
// Around a square that is chosen or hinted at.
const frame = svg(80, 80, `<rect x="16" y="16" width="128" height="128" rx="30" fill="#fff" fill-opacity=".16" stroke="#ffe45a" stroke-opacity=".55" stroke-width="16"/><rect x="16" y="16" width="128" height="128" rx="30" fill="none" stroke="#fffbe0" stroke-width="7"/>`);
const beam = () => {
    const light = gradient([["#fff", 0], ["#fff", 0.85], ["#fff", 1], ["#fff", 0.85], ["#fff", 0]], { size: 64 });
    return svg(64, 32, `<defs>${light.defs}</defs>${box(0, 0, 128, 64, 0, light.fill)}`);
};

export default {
    rays: rays(),
    halo: svg(96, 96, halo(96, [["#fff", 0.95], ["#fff", 0.4], ["#fff", 0.12], ["#fff", 0]])),
    ring: svg(96, 96, halo(96, [["#fff", 0], ["#fff", 0], ["#fff", 0.1], ["#fff", 0.9], ["#fff", 0]])),
    leaf,
    sparkle: svg(32, 32, twinkle(32, 1.4)),
    beam: beam(),
    chosen: frame,
    flame: svg(32, 32, halo(32, [["#fffbe0", 1], ["#ffd23a", 0.95], ["#ff7a1a", 0.6], ["#ff4a1a", 0]])),
    puff: svg(48, 48, halo(48, [["#fff", 0.85], ["#fff", 0.75], ["#eef2fa", 0.35], ["#fff", 0]])),
    ...each(paper, (color, index) => [`confetti-${color}`, confetti(color, index)]),
    ...each([...paper, "wood", "stone", "ice"], (color) => [`shard-${color}`, shard(color)]),
};
