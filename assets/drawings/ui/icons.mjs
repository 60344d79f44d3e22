// What the player owns, and the white signs on buttons.
import { around, box, colors, each, gradient, lines, piece, rounded, shine, solid, svg, thing } from "../style.mjs";

const owned = (body) => svg(96, 96, `<g transform="translate(96 96) scale(1.16) translate(-80 -80)">${body}</g>`); // drawn around 80, 80

function coin() {
    const gold = gradient(["#fff09a", "#ffc22a", "#ef9410"]);
    const inside = gradient(["#f29a14", "#ffc93a"]);
    const star = rounded(around(10, [80, 81], 34).map(([x, y], index) => (index % 2 ? [80 + (x - 80) * 0.56, 81 + (y - 81) * 0.56] : [x, y])), 7);
    return owned(`<defs>${gold.defs}${inside.defs}</defs>${solid(`<circle cx="80" cy="80" r="70" fill="${gold.fill}"/>`, { rim: "#8a4604", width: 4, depth: 9 })}<circle cx="80" cy="80" r="54" fill="${inside.fill}"/>
${solid(`<path d="${star}" fill="#ffe26a"/>`, { rim: "#b4690a", width: 2, depth: 5 })}${lines("M28 62Q36 34 62 26", "#fff", 8, 'opacity=".85"')}`);
}

function star(light = "#fff6a0", base = "#ffc81f", deep = "#f59a10", line = "#8a4604") {
    const gold = gradient([light, base, deep]);
    const shape = rounded(around(10, [80, 86], 82).map(([x, y], index) => (index % 2 ? [80 + (x - 80) * 0.56, 86 + (y - 86) * 0.56] : [x, y])), 17);
    return owned(`<defs>${gold.defs}</defs>${solid(`<path d="${shape}" fill="${gold.fill}"/>`, { rim: line, width: 4, depth: 13 })}${shine(62, 60, 15, 8, -50)}`);
}

const heartShape = "M80 146Q6 96 10 54Q16 14 50 14Q70 14 80 34Q90 14 110 14Q144 14 150 54Q154 96 80 146Z";
function heart(more = "") {
    const red = gradient(["#ff8a9a", "#f7284a", "#c40a3a"]);
    return owned(`<defs>${red.defs}</defs>${solid(`<path d="${heartShape}" fill="${red.fill}"/>`, { rim: "#700420", width: 4, depth: 13 })}${shine(44, 46, 18, 10, -42)}${more}`);
}

const eight = (width, color) => lines("M80 84C66 62 58 58 48 58a26 26 0 0 0 0 52c10 0 18 -6 32 -26s22 -26 32 -26a26 26 0 0 1 0 52c-10 0 -18 -4 -32 -26Z", color, width);
const infinity = (size, x, y) => `<g transform="translate(${x} ${y}) scale(${size}) translate(-80 -84)">${eight(27, "#8c1030")}${eight(15, "#fff")}</g>`;

// Signs on buttons, white with a soft edge, 64 units wide.
const sign = (body) => svg(64, 64, solid(body, { rim: "#00000066", width: 2.5, depth: 4, light: 0, shade: 0.18, shadow: 0.15 }));
const stroke = (path, width = 13) => lines(path, "#fff", width);
const speaker = `<path d="M22 50H40L66 28V100L40 78H22Z" fill="#fff" stroke="#fff" stroke-width="8" stroke-linejoin="round"/>`;
const note = `${stroke("M48 92V34L96 24V82", 11)}<ellipse cx="37" cy="94" rx="16" ry="13" fill="#fff"/><ellipse cx="85" cy="84" rx="16" ry="13" fill="#fff"/>`;
const off = solid(stroke("M26 106 102 22", 11), { rim: "#c4162f", width: 5, depth: 2, shadow: 0 });
const gear = `<path fill-rule="evenodd" d="${rounded(around(32, [64, 64], 50, -95).map(([x, y], index) => (index % 4 < 2 ? [x, y] : [64 + (x - 64) * 0.74, 64 + (y - 64) * 0.74])), 5)}M64 46A18 18 0 1 0 64.1 46Z" fill="#fff"/>`;
const dots = (places) => places.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="9" fill="#fff"/>`).join("");

const signs = {
    plus: stroke("M64 26V102M26 64H102", 20),
    check: stroke("M26 66 52 92 102 36", 18),
    settings: gear,
    "sound-on": speaker + stroke("M82 46Q94 64 82 82M98 32Q118 64 98 96", 10),
    "sound-off": speaker + stroke("M84 50 108 78M108 50 84 78", 10),
    "music-on": note,
    "music-off": note + off,
    pause: box(32, 26, 22, 76, 9, "#fff") + box(74, 26, 22, 76, 9, "#fff"),
    play: `<path d="${rounded([[36, 18], [110, 64], [36, 110]], 14)}" fill="#fff"/>`,
    forward: `<path d="${rounded([[14, 26], [68, 64], [14, 102]], 12)}${rounded([[62, 26], [116, 64], [62, 102]], 12)}" fill="#fff"/>`,
    replay: stroke("M96 40A40 40 0 1 0 104 70") + `<path d="M108 20V54H74Z" fill="#fff" stroke="#fff" stroke-width="6" stroke-linejoin="round"/>`,
    back: stroke("M104 64H34M60 32 28 64 60 96", 16),
    home: `<path d="M64 20 112 62H98V104Q98 108 94 108H76V80H52V108H34Q30 108 30 104V62H16Z" fill="#fff" stroke="#fff" stroke-width="6" stroke-linejoin="round"/>`,
    menu: dots([[64, 30], [64, 64], [64, 98]]),
    question: stroke("M44 44Q46 22 66 22Q86 24 86 44Q84 58 64 66V76", 14) + dots([[64, 102]]),
    eye: `<path fill-rule="evenodd" d="M8 64Q64 -8 120 64Q64 136 8 64ZM64 42A22 22 0 1 0 64.1 42Z" fill="#fff"/>` + dots([[64, 64]]),
    exit: stroke("M60 24H34Q28 24 28 30V98Q28 104 34 104H60M58 64H106M86 42 108 64 86 86", 12),
};

const soft = { rim: "#4a2a08", depth: 7, light: 0.5, shade: 0.25 };
const tool = (name, rim = "#3b2148") => svg(80, 80, solid(thing(name, 132), { ...soft, rim }));

export default {
    coin: coin(),
    star: star(),
    "star-empty": star("#d9c7a8", "#c2a981", "#a98d62", "#7c6240"),
    heart: heart(),
    "heart-infinite": heart(infinity(0.92, 80, 72)),
    infinity: svg(96, 96, infinity(1.28, 96, 96)),
    "count-infinite": svg(44, 44, `${solid('<circle cx="44" cy="43" r="35" fill="#3fae24"/>', { rim: "#fff", width: 5, depth: 7 })}<g transform="translate(44 43) scale(0.4) translate(-80 -84)">${eight(20, "#fff")}</g>`),
    key: svg(96, 96, solid(thing("key", 172, 10, 10), { ...soft, rim: "#8a4604", width: 4 })),
    ...each(Object.keys(signs), (name) => [`icon-${name}`, sign(signs[name])]),
    hammer: tool("hammer"),
    broom: tool("broom", "#5c2c0c"),
    hand: tool("raised-hand", "#8a4604"),
    "pointing-hand": svg(96, 96, solid(thing("backhand-index-pointing-up", 168, 12, 12), { ...soft, rim: "#fff", width: 5, shadow: 0.5 })),
    moves: piece(solid(`<path d="${rounded([[80, 12], [112, 44], [92, 44], [92, 68], [116, 68], [116, 48], [148, 80], [116, 112], [116, 92], [92, 92], [92, 116], [112, 116], [80, 148], [48, 116], [68, 116], [68, 92], [44, 92], [44, 112], [12, 80], [44, 48], [44, 68], [68, 68], [68, 44], [48, 44]], 5)}" fill="#fff"/>`, { rim: "#1a4f9c", depth: 6 })),
    lock: svg(80, 80, solid(thing("locked", 128), { ...soft, rim: "#7a4304" })),
};
