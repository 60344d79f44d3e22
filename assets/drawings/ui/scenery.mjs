// What lies behind the game: a quiet garden behind the board, and the house between levels. Soft and pale where something
// stands before it, with its flowers at the edges.
import { around, box, gradient, lines, solid, svg, thing } from "../style.mjs";

const [width, height] = [1600, 760];
const blur = (body, amount) => {
    const id = `_${900000 + Math.round(amount * 10)}_`;
    return `<filter id="${id}" x="-5%" y="-5%" width="110%" height="110%"><feGaussianBlur stdDeviation="${amount}"/></filter><g filter="url(#${id})">${body}</g>`;
};

// The same garden each time that it is drawn.
let seed = 7;
const random = (from, to) => {
    seed = (seed + 0x6d2b79f5) | 0;
    let mixed = Math.imul(seed ^ (seed >>> 15), seed | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return from + (to - from) * (((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32);
};

function sky(top, bottom) {
    const air = gradient([top, bottom, bottom], { size: height });
    const sun = gradient([["#ffffff", 0.95], ["#fffdf0", 0.45], ["#ffffff", 0]], { radial: [0.5, 0.5, 0.5], each: true });
    return `<defs>${air.defs}${sun.defs}</defs>${box(-80, -80, width + 160, height + 160, 0, air.fill)}<circle cx="1230" cy="130" r="330" fill="${sun.fill}"/>`;
}
const cloud = (x, y, size, opacity) =>
    `<g transform="translate(${x} ${y}) scale(${size})" fill="#fff" opacity="${opacity}"><circle cx="-60" r="34"/><circle cx="-14" cy="-22" r="48"/><circle cx="44" cy="-8" r="38"/><circle cx="84" cy="8" r="24"/><rect x="-94" y="-4" width="202" height="38" rx="19"/></g>`;
const hill = (y, rise, fall, color) => `<path d="M-80 ${y}Q${width * 0.2} ${y - rise} ${width * 0.46} ${y}T${width + 80} ${y - fall}V${height + 80}H-80Z" fill="${color}"/>`;

// Leaves in a round heap: shaded below, with the sun on their upper left.
function foliage(bumps, [dark, middle, light], ground = "") {
    const circles = (shift, shrink) => bumps.map(([x, y, radius]) => `<circle cx="${x + shift}" cy="${y + shift}" r="${radius * shrink}"/>`).join("");
    return solid(`<g fill="${middle}">${circles(0, 1)}${ground}</g>`, { rim: dark, width: 1, depth: 22, light: 0.35, shade: 0.32, shadow: 0.2 }) + `<g fill="${light}" opacity=".8">${blur(circles(-14, 0.42), 9)}</g>`;
}
const tree = (x, y, size, colors) => `<g transform="translate(${x} ${y}) scale(${size})"><path d="M-13 0Q-6 -50 -10 -100H10Q6 -50 15 0Z" fill="#8a5a36"/><path d="M2 0Q6 -50 4 -100H10Q6 -50 15 0Z" fill="#6b4226"/>${foliage([[0, -158, 56], [-50, -112, 50], [50, -112, 50], [0, -98, 56], [-28, -146, 46], [30, -144, 46]], colors)}</g>`;
function bush(x, y, size, colors, flower) {
    const blossoms = Array.from({ length: 11 }, (_, index) => {
        const [a, b] = [-84 + index * 17 + random(-5, 5), random(-48, 14)];
        return around(5, [a, b], 7).map(([c, d]) => `<circle cx="${c.toFixed(1)}" cy="${d.toFixed(1)}" r="6" fill="${flower}"/>`).join("") + `<circle cx="${a.toFixed(1)}" cy="${b.toFixed(1)}" r="5" fill="#ffb52a"/>`;
    }).join("");
    return `<g transform="translate(${x} ${y}) scale(${size})">${foliage([[-62, 0, 40], [-24, -26, 48], [28, -22, 46], [64, 0, 38]], colors, '<rect x="-98" y="0" width="196" height="44" rx="22"/>')}${solid(blossoms, { rim: colors[0], width: 1, depth: 3, shadow: 0.2 })}</g>`;
}
const greens = [["#3f8f3a", "#5fb845", "#96dc62"], ["#4a9c40", "#74c850", "#b0e874"], ["#2f7d44", "#4aa650", "#7fd06a"]];
const pale = ["#86c794", "#98d49f", "#c0ecb8"];
const fence = (y) => Array.from({ length: 37 }, (_, column) => column - 1).map((index) => `<path d="M${index * 48 + 4} ${y + 74}V${y + 12}L${index * 48 + 19} ${y}L${index * 48 + 34} ${y + 12}V${y + 74}Z" fill="#fffdf5"/>`).join("") + box(-80, y + 22, width + 160, 10, 0, "#f0e8d8") + box(-80, y + 52, width + 160, 10, 0, "#f0e8d8");
const tufts = (count, from, to) => Array.from({ length: count }, () => {
    const [x, y] = [random(0, width), random(from, to)];
    return `M${x.toFixed(0)} ${y.toFixed(0)}l-5 -14M${x.toFixed(0)} ${y.toFixed(0)}v-18M${x.toFixed(0)} ${y.toFixed(0)}l6 -13`;
}).join("");
const lawn = (y) => {
    const grass = gradient(["#a4e06a", "#6fc24c", "#4aa03e"], { size: height });
    return `<defs>${grass.defs}</defs>${hill(y, 26, -14, grass.fill)}${lines(tufts(60, y + 60, height - 10), "#3f9438", 4, 'opacity=".45"')}`;
};

function garden() {
    const far = sky("#6fc4f5", "#d8f3ff") + cloud(250, 130, 1.3, 0.85) + cloud(820, 90, 0.9, 0.7) + cloud(1420, 230, 1.1, 0.75) + hill(470, 110, 60, "#a9dcc0") + hill(520, 70, -20, "#8fd09c") +
        [90, 210, 420, 600, 780, 950, 1130, 1330, 1500].map((x, index) => tree(x, 545 + (index % 3) * 6, 0.8 + (index % 2) * 0.25, pale)).join("");
    const near = fence(520) + lawn(590) + [[60, 600], [250, 612], [1350, 612], [1540, 600]].map(([x, y], index) => bush(x, y, 1.15, greens[index % 3], ["#ff9ad0", "#fff", "#ffb04a", "#c79aff"][index])).join("");
    return svg(width / 2, height / 2, blur(far, 5) + blur(near, 2.5));
}

function home() {
    const path = gradient(["#ffe8bd", "#e9bd82"], { size: height });
    const far = sky("#5fb8f2", "#e4f7ff") + cloud(210, 150, 1.4, 0.95) + cloud(560, 80, 0.8, 0.8) + cloud(1080, 120, 1.1, 0.9) + hill(450, 130, 80, "#a9dcc0") + hill(500, 80, 10, "#8fd09c") + [60, 180, 330, 1240, 1400, 1540].map((x, index) => tree(x, 530 + (index % 2) * 12, 1, pale)).join("");
    const way = `<defs>${path.defs}</defs><path d="M770 560H860Q850 620 930 660T1040 ${height}H560Q600 690 720 650T770 560Z" fill="${path.fill}"/>`;
    const trees = tree(420, 590, 1.45, greens[0]) + tree(1210, 600, 1.6, greens[1]) + tree(1420, 640, 1.9, greens[2]) + tree(160, 640, 1.9, greens[1]);
    const beds = [[520, 612, 0.9, 1, "#ff9ad0"], [1050, 616, 0.9, 0, "#ffcf4a"], [640, 598, 0.6, 2, "#fff"], [985, 596, 0.6, 2, "#fff"], [70, 750, 1.6, 0, "#ff7ab8"], [300, 770, 1.2, 1, "#ffcf4a"], [1300, 772, 1.2, 2, "#c79aff"], [1530, 745, 1.6, 0, "#ff9a5a"]].map(([x, y, size, green, flower]) => bush(x, y, size, greens[green], flower)).join("");
    return svg(width / 2, height / 2, blur(far, 3) + blur(fence(520), 1) + lawn(580) + way + trees + thing("house-with-garden", 380, 630, 232) + beds);
}

export default { garden: garden(), home: home() };
