// What matches of four and more leave behind, and the rainbows.
import { colors, gradient, piece, rounded, scaled, solid, thing } from "../style.mjs";

const spark = `<path d="${rounded([[0, -17], [5, -6], [16, -5], [8, 3], [11, 15], [0, 8], [-11, 15], [-8, 3], [-16, -5], [-5, -6]], 2)}" fill="#ff9a1f"/>
<circle r="7" fill="#fff2a0"/>`;
const fuse = (path) =>
    solid(`<path d="${path}" fill="none" stroke="${colors.rope[1]}" stroke-width="7" stroke-linecap="round"/>`, { rim: colors.rope[3], width: 2, depth: 3, shadow: 0 });
// On the board the fuse moves and the spark burns at its end; elsewhere all is one picture.
const withFuse = (name, body, path, end) => ({
    [name]: piece(`${fuse(path)}<g transform="translate(${end})">${spark}</g>${body}`),
    [`${name}-body`]: piece(body),
    [`${name}-fuse`]: piece(fuse(path)),
});
const shine = (x, y, width, height, turn = -28) => {
    const light = gradient([["#fff", 0.9], ["#fff", 0.1]], { each: true });
    return `<defs>${light.defs}</defs><ellipse rx="${width}" ry="${height}" transform="translate(${x} ${y}) rotate(${turn})" fill="${light.fill}"/>`;
};

function bomb() {
    const ball = gradient(["#8f7cff", "#4b3a9e", "#2b1f66", "#1b1245"], { radial: [0.36, 0.36, 0.55] });
    const cap = gradient([colors.gold[0], colors.gold[1], colors.gold[2]], { angle: 0, each: true });
    const body = `<defs>${ball.defs}${cap.defs}</defs>
${solid(`<rect x="84" y="33" width="32" height="24" rx="6" transform="rotate(32 100 45)" fill="${cap.fill}"/>`, { rim: colors.gold[3], depth: 5 })}
${solid(`<circle cx="74" cy="89" r="48" fill="${ball.fill}"/>`, { rim: "#150b38", light: 0.5 })}
${shine(55, 66, 17, 9)}<circle cx="39" cy="86" r="4" fill="#fff" opacity=".5"/>`;
    return withFuse("bomb", body, "M104 42Q112 22 128 30", "131 30");
}

function dynamite() {
    const stick = gradient(["#ff7b6a", "#f4373f", "#b3122b"], { angle: 0, each: true });
    const band = gradient([colors.gold[0], colors.gold[1], colors.gold[2]], { each: true });
    const sticks = [[28, 52], [96, 52], [60, 42]]
        .map(([x, y]) => solid(`<rect x="${x}" y="${y}" width="38" height="92" rx="11" fill="${stick.fill}"/>`, { rim: "#7c0a20", shadow: 0.15, light: 0.6 }) +
            `<rect x="${x + 7}" y="${y + 9}" width="6" height="70" rx="3" fill="#fff" opacity=".4"/>`)
        .join("");
    const body = `<defs>${stick.defs}${band.defs}</defs>${sticks}
${solid(`<rect x="23" y="83" width="116" height="25" rx="8" fill="${band.fill}"/>`, { rim: colors.gold[3], depth: 6 })}`;
    return withFuse("dynamite", body, "M79 46Q80 24 98 26", "102 25");
}

const letters = `<path d="M44 79H66M55 79V103M72 103V79L88 103V79M94 79H116M105 79V103" fill="none" stroke="#fff6dc" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>`;

function barrel() {
    const wood = gradient(["#c9421f", "#ff8a3c", "#f2602a", "#a92a17"], { angle: 0 });
    const iron = gradient(["#5b6285", "#c5cce4", "#8088ab", "#434968"], { angle: 0 });
    const belly = "M42 24H118Q138 80 118 140H42Q22 80 42 24Z";
    const body = `<defs>${wood.defs}${iron.defs}<clipPath id="belly"><path d="${belly}"/></clipPath></defs>
${solid(`<path d="${belly}" fill="${wood.fill}" stroke="${wood.fill}" stroke-width="4" stroke-linejoin="round"/>
<g clip-path="url(#belly)" fill="none" stroke="#7c1c10" stroke-opacity=".5" stroke-width="2.500"><path d="M60 20Q48 80 60 144M80 20V144M100 20Q112 80 100 144"/></g>`, { rim: "#5e130c", depth: 11 })}
${solid(`<path d="M33 42H127L130 56H30ZM30 115H130L126 129H34Z" fill="${iron.fill}"/>`, { rim: "#262a44", width: 2, depth: 4 })}
${solid(`<rect x="33" y="68" width="94" height="46" rx="10" fill="#8c1a17"/>`, { rim: "#4f0b0b", width: 1, depth: 5, shadow: 0, light: 0.2 })}${letters}
<ellipse cx="80" cy="26" rx="34" ry="6" fill="#fff" opacity=".35"/>`;
    return withFuse("tnt-barrel", body, "M96 26Q98 8 116 12", "120 13");
}

const bands = ["#ff4a55", "#ff9a2e", "#ffe04a", "#63d63a", "#38a8ff", "#a35cff"];
const arch = (x, y, radius, width) =>
    bands.map((color, index) => {
        const reach = radius - width * (index + 0.5);
        return `<path d="M${x - reach} ${y}A${reach} ${reach} 0 0 1 ${x + reach} ${y}" fill="none" stroke="${color}" stroke-width="${width + 0.6}"/>`;
    }).join("");
const cloud = (x, y, scale) =>
    `<g transform="translate(${x} ${y}) scale(${scale})">${solid(`<path d="M-26 12A13 13 0 0 1 -22 -12A17 17 0 0 1 9 -17A14 14 0 0 1 27 -3A9 9 0 0 1 24 12Z" fill="#fff"/>`, { rim: "#7c93c9", width: 2, depth: 7, shade: 0.25 })}</g>`;

const twinkle = (x, y, size) => `<path transform="translate(${x} ${y}) scale(${size})" d="M0 -10Q2 -2 10 0Q2 2 0 10Q-2 2 -10 0Q-2 -2 0 -10Z" fill="#fff"/>`;

const rainbow = () => piece(`${solid(arch(80, 116, 64, 9), { rim: "#3d2b78", depth: 7, light: 0.7 })}
<path d="M30 94A55 55 0 0 1 72 57" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="6" stroke-linecap="round"/>
${cloud(40, 124, 0.96)}${cloud(121, 124, 0.96)}${twinkle(108, 40, 1.1)}`);

// The same on a golden sun: worth two.
function doubleRainbow() {
    const sun = gradient(["#fffbd0", "#ffd53a", "#f59a10"], { radial: [0.5, 0.42, 0.55] });
    const rays = rounded(Array.from({ length: 32 }, (_, index) => {
        const [reach, turn] = [index % 2 ? 58 : 68, (index / 32) * 2 * Math.PI];
        return [80 + reach * Math.cos(turn), 78 + reach * Math.sin(turn)];
    }), 6);
    return piece(`<defs>${sun.defs}</defs>${solid(`<path d="${rays}" fill="${sun.fill}"/>`, { rim: "#8a4604", depth: 8 })}
${solid(arch(80, 112, 54, 8), { rim: "#3d2b78", depth: 6, light: 0.7 })}
<path d="M38 92A46 46 0 0 1 72 64" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="5" stroke-linecap="round"/>
${cloud(42, 120, 0.88)}${cloud(119, 120, 0.88)}${twinkle(58, 38, 1.2)}${twinkle(104, 34, 0.9)}`);
}

export default {
    rocket: piece(solid(thing("rocket", 122), { rim: "#5a1238", depth: 5, light: 0.3, shade: 0.2 })),
    "rocket-flight": piece(`<g transform="rotate(45 80 80)">${solid(thing("rocket", 122), { rim: "#5a1238", depth: 5, light: 0.3, shade: 0.2 })}</g>`), // its nose to the right
    ...bomb(),
    ...dynamite(),
    ...barrel(),
    "fuse-spark": piece(`<g transform="translate(80 80)">${spark}</g>`),
    rainbow: rainbow(),
    "double-rainbow": doubleRainbow(),
};
