// Animals and what belongs to them.
import { beadColors, box, colors, each, gradient, levels, lines, ofAnyColor, piece, shine, silhouette, solid, thing, tinted } from "../style.mjs";

const soft = { depth: 6, light: 0.4, shade: 0.22, width: 2.5 };
const animal = (name, size = 124, rim = "#3b2a4a") => solid(thing(name, size), { ...soft, rim });
const mirrored = (body) => `<g transform="translate(160 0) scale(-1 1)">${body}</g>`;

function butterfly(color) {
    const [light, base, deep, line] = colors[color];
    const wing = gradient([light, base, deep]);
    const half = `<path d="M78 74Q58 18 26 24Q10 32 20 62Q30 86 76 84Z" fill="${wing.fill}"/><path d="M77 84Q40 82 32 102Q28 128 50 134Q70 134 78 96Z" fill="${wing.fill}"/>`;
    const spots = silhouette(color, 0.26, "#fff", [42, 50]) + silhouette(color, 0.18, "#fff", [54, 112]);
    return `<defs>${wing.defs}</defs>${solid(half + mirrored(half), { rim: line, depth: 8 })}${spots}${mirrored(spots)}
${lines("M76 44Q70 26 58 20M84 44Q90 26 102 20", "#2d2345", 5)}${solid(box(71, 42, 18, 76, 9, "#4a3b70"), { rim: "#1d1533", width: 2, depth: 5 })}`;
}

const nest = (level) => {
    const straw = gradient(["#ffdf94", "#d99f45", "#9a6420"]);
    const eggs = [[56, 64], [104, 64], [80, 56]].slice(0, Math.max(level, 0)).map(([x, y]) => solid(`<ellipse cx="${x}" cy="${y}" rx="20" ry="26" fill="#fffaf0"/>`, { rim: "#8a6a44", width: 2, depth: 8 })).join("");
    const strands = "M24 92Q50 104 80 98T136 88M30 112Q60 120 90 112T130 106M46 132Q70 126 96 134M20 84 36 76M140 82 122 74M60 90 48 128M104 88 114 126";
    return piece(`<defs>${straw.defs}</defs><ellipse cx="80" cy="82" rx="56" ry="18" fill="#6b4415"/>${eggs}${solid(`<path d="M18 80Q48 98 80 98T142 80Q144 140 80 142Q16 140 18 80Z" fill="${straw.fill}"/>`, { rim: "#5c3510", depth: 9 })}${lines(strands, "#8a5a1c", 4, 'opacity=".7"')}`);
};

const mole = (body = "") => {
    const fur = gradient(["#b08a78", "#7a5446", "#54362c"]);
    return `<defs>${fur.defs}</defs>${solid(`<path d="M30 140Q22 40 80 32Q138 40 130 140Z" fill="${fur.fill}"/>`, { rim: "#2c1812", depth: 11, light: 0.4 })}
${solid(`<ellipse cx="80" cy="98" rx="30" ry="22" fill="#f3cdb4"/>`, { rim: "#54362c", width: 1.5, depth: 5, shadow: 0 })}${solid(`<ellipse cx="80" cy="84" rx="13" ry="10" fill="#ff8fa8"/>`, { rim: "#7c2540", width: 2, depth: 4 })}
<circle cx="56" cy="70" r="7" fill="#1d0f0a"/><circle cx="104" cy="70" r="7" fill="#1d0f0a"/><circle cx="54" cy="68" r="2.500" fill="#fff"/><circle cx="102" cy="68" r="2.500" fill="#fff"/>${lines("M72 106Q80 112 88 106", "#54362c", 4)}
${solid(`<path d="M18 118Q30 100 46 116Q44 138 24 138ZM142 118Q130 100 114 116Q116 138 136 138Z" fill="#f3cdb4"/>`, { rim: "#54362c", width: 2, depth: 5 })}${body}`;
};
// In front of it, the higher the more sand there is.
const heap = (level) => {
    const earth = gradient(["#f3d08d", "#c08a3e"]);
    const top = [130, 114, 100, 86][level];
    return `<defs>${earth.defs}</defs>${solid(`<path d="M12 144Q18 ${top} 48 ${top + 4}Q80 ${top - 8} 112 ${top + 4}Q142 ${top} 148 144Z" fill="${earth.fill}"/>`, { rim: "#75491a", depth: 7 })}`;
};

function jar(level, most) {
    const glass = gradient([["#ffffff", 0.5], ["#b6e6ff", 0.35]]);
    const flies = [[56, 70], [100, 64], [78, 94], [54, 112], [104, 108]].slice(0, level);
    const light = gradient([["#fffbd0", 1], ["#ffe14a", 0.8], ["#ffd21f", 0]], { radial: [0.5, 0.5, 0.5], each: true });
    return piece(`<defs>${glass.defs}${light.defs}</defs><path d="M36 46H124Q134 90 124 138H36Q26 90 36 46Z" fill="#1f3a63" opacity=".75"/>
${flies.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="19" fill="${light.fill}"/><ellipse cx="${x - 6}" cy="${y - 6}" rx="7" ry="4" transform="rotate(40 ${x - 6} ${y - 6})" fill="#fff" opacity=".9"/><ellipse cx="${x + 6}" cy="${y - 6}" rx="7" ry="4" transform="rotate(-40 ${x + 6} ${y - 6})" fill="#fff" opacity=".9"/><circle cx="${x}" cy="${y}" r="6" fill="#ff9d12"/>`).join("")}
${solid(`<path d="M44 40H116Q134 50 134 70V118Q134 142 112 142H48Q26 142 26 118V70Q26 50 44 40Z" fill="${glass.fill}"/>`, { rim: "#cfeeff", width: 2, depth: 8, light: 0.9, shade: 0.1, clear: true })}${lines("M40 66V112", "#fff", 7, 'opacity=".8"')}
${solid(box(40, 18, 80, 24, 8, most > 3 ? "#ff7a4a" : "#ffc32e"), { rim: most > 3 ? "#8a2a0c" : "#8a4a04", depth: 6 })}`);
}

const glow = gradient([["#fffbd0", 1], ["#ffe14a", 0.7], ["#ffd21f", 0]], { radial: [0.5, 0.5, 0.5], each: true });
const firefly = piece(`<defs>${glow.defs}</defs><circle cx="80" cy="108" r="50" fill="${glow.fill}"/>${solid(`<ellipse cx="50" cy="72" rx="30" ry="15" transform="rotate(35 50 72)" fill="#e6f6ff"/><ellipse cx="110" cy="72" rx="30" ry="15" transform="rotate(-35 110 72)" fill="#e6f6ff"/>`, { rim: "#6a8bb0", width: 2, depth: 4 })}${solid(`<path d="M58 96H102Q102 136 80 136Q58 136 58 96Z" fill="#ffe95a"/>`, { rim: "#a86a04", width: 2, depth: 4 })}${solid(`<path d="M58 98Q56 60 80 60Q104 60 102 98Z" fill="#7a4a34"/>`, { rim: "#2a160c", width: 2, depth: 6 })}${lines("M72 34Q66 18 54 18M88 34Q94 18 106 18", "#4a2c1e", 5)}${solid(`<circle cx="80" cy="48" r="19" fill="#8f5a3e"/>`, { rim: "#2a160c", width: 2, depth: 5 })}<circle cx="72" cy="46" r="6" fill="#fff"/><circle cx="88" cy="46" r="6" fill="#fff"/><circle cx="73" cy="47" r="3" fill="#2a160c"/><circle cx="87" cy="47" r="3" fill="#2a160c"/>`);

// The cat looks where it goes.
const cats = {
    left: animal("cat"),
    right: solid(mirrored(thing("cat", 124).replace(/ filter="[^"]*"/g, "")), { ...soft, rim: "#3b2a4a" }), // mirrored filters fail
    down: animal("cat-face"),
    up: solid(lines("M112 120Q146 122 140 88Q136 72 124 78", "#f59a3c", 15), { rim: "#3b2a4a", depth: 6 }) +
        solid(`<path d="M38 142Q30 96 56 82H104Q130 96 122 142Z" fill="#f9a94c"/>`, { rim: "#3b2a4a", depth: 9 }) +
        solid(`<path d="M36 56 32 14Q34 8 42 12L64 28H96L118 12Q126 8 128 14L124 56Q128 98 80 98Q32 98 36 56Z" fill="#ffb75c"/>`, { rim: "#3b2a4a", depth: 9 }) +
        lines("M80 32V52M64 34V48M96 34V48M46 118H58M114 118H102M50 132H60M110 132H100", "#c4681a", 7),
};

// A bead that the cat eats: a fish biscuit in the bead's colour.
function biscuit(color) {
    const [light, base, deep, line] = colors[color];
    const body = gradient([light, base, deep]);
    return piece(`<defs>${body.defs}</defs>${solid(`<path d="M18 80Q44 38 86 44Q106 50 116 66L142 44Q136 80 142 116L116 94Q106 110 86 116Q44 122 18 80Z" fill="${body.fill}"/>`, { rim: line, depth: 11 })}<circle cx="48" cy="72" r="9" fill="#fff"/><circle cx="47" cy="73" r="5" fill="${line}"/>${silhouette(color, 0.28, "#fff", [86, 80])}${shine(74, 54, 12, 5, -8)}`);
}

const louie = (level) => piece(animal("raccoon", 128) + [[44, 136], [80, 140], [116, 136]].slice(0, level).map(([x, y]) => solid(thing("red-apple", 34, x - 17, y - 24), { rim: "#6b0f14", width: 1.5, depth: 3, light: 0.3 })).join(""));

export default {
    ...each(beadColors, (color) => [`butterfly-${color}`, piece(butterfly(color))]),
    "butterfly-any": ofAnyColor(butterfly),
    "lady-bug": piece(solid(tinted(thing("lady-beetle", 118), [1.5, 1.1, 0.8]), { ...soft, rim: "#3a0a12" })),
    rabbit: piece(animal("rabbit", 128)),
    duck: piece(animal("duck", 128)),
    ...each(Object.keys(cats), (direction) => [`cat-${direction}`, piece(cats[direction])]),
    ...each(beadColors, (color) => [`cat-bead-${color}`, biscuit(color)]),
    "cat-food": piece(solid(`<path d="M22 82H138L126 132Q124 140 112 140H48Q36 140 34 132Z" fill="#f4565f"/>`, { rim: "#6b0f1c", depth: 10 }) + solid(`<path d="M26 82Q34 50 80 48Q126 50 134 82Z" fill="#c98145"/>`, { rim: "#5c3012", depth: 7 }) + solid(thing("fish", 46, 57, 86), { rim: "#6b0f1c", width: 1.5, depth: 3, light: 0.2 })),
    mole: piece(mole(heap(1))),
    ...each([0, 1, 2, 3], (level) => [`mole-heap-${level}`, piece(heap(level))]),
    "mole-free": piece(mole()),
    ...each(levels(3), (level) => [`louie-${level}`, louie(level)]),
    ...each([0, 1, 2, 3], (level) => [`chicken-nest-${level}`, nest(level)]),
    chick: piece(animal("front-facing-baby-chick", 116, "#8a4a04")),
    "chick-hatching": piece(animal("hatching-chick", 120, "#6b5a3a")),
    ...each([1, 2, 3, 4, 5], (level) => [`firefly-jar-${level}`, jar(level, level)]),
    firefly,
};
