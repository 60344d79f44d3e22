// What all drawings share: the colours, the light from above, rounded shapes.
import { createRequire } from "node:module";

// Each colour from its light to its outline.
export const colors = {
    blue: ["#8fe0ff", "#2f9df5", "#1668d8", "#0b3f96"],
    green: ["#c9f76a", "#5cc728", "#2f9518", "#1a5c10"],
    pink: ["#ffc4ea", "#ff6fc4", "#de3a9c", "#94195f"],
    purple: ["#d9a8ff", "#9b4df0", "#6f25c9", "#431080"],
    red: ["#ff9d86", "#f4373f", "#c4152f", "#7c0a20"],
    yellow: ["#fff39a", "#ffc91f", "#f29a0a", "#9a5200"],
    orange: ["#ffd39a", "#ff9130", "#e2650f", "#873204"],
    grey: ["#f4f7fa", "#b9c4cf", "#8695a5", "#4b5866"],
    dark: ["#8a90ad", "#454a6b", "#2a2d49", "#14152b"],
    wood: ["#f6c98a", "#d18f4c", "#a5642d", "#5c3012"],
    stone: ["#eef0ee", "#b8bdbf", "#8b9296", "#4d5358"],
    ice: ["#ffffff", "#b4e8ff", "#6cc3f2", "#2a7fbe"],
    white: ["#ffffff", "#f3f6fb", "#cfd9e8", "#7285a3"],
    rope: ["#fbe3ae", "#dcb06a", "#b07c3a", "#6a431a"],
    gold: ["#fff2a8", "#ffcf3a", "#e89a12", "#8a4a04"],
};

// One square of the board is 128 wide; a piece may reach 16 beyond it on every side.
export const square = 128;

let count = 0;
const newId = () => `_${++count}_`;

// A gradient across the whole drawing, or across each shape by itself.
export const gradient = (stops, { angle = 90, radial, size = 160, each = false } = {}) => {
    const id = newId();
    const marks = stops
        .map((stop, index) => {
            const [color, opacity = 1] = [stop].flat();
            return `<stop offset="${index / (stops.length - 1)}" stop-color="${color}" stop-opacity="${opacity}"/>`;
        })
        .join("");
    const turn = (angle * Math.PI) / 180;
    const [x, y] = [Math.cos(turn) / 2, Math.sin(turn) / 2];
    const units = each ? 1 : size;
    const at = (values) => values.map((value) => +(value * units).toFixed(3));
    const [kind, names, places] = radial
        ? ["radialGradient", ["cx", "cy", "r"], at(radial)]
        : ["linearGradient", ["x1", "y1", "x2", "y2"], at([0.5 - x, 0.5 - y, 0.5 + x, 0.5 + y])];
    const where = names.map((name, index) => ` ${name}="${places[index]}"`).join("");
    const extent = each ? "" : ' gradientUnits="userSpaceOnUse"';
    return { defs: `<${kind} id="${id}"${extent}${where}>${marks}</${kind}>`, fill: `url(#${id})` };
};

// A closed path through the points with round corners.
export function rounded(points, radius) {
    const steps = points.map((point, index) => {
        const [before, after] = [points.at(index - 1), points[(index + 1) % points.length]];
        const reach = (to) => {
            const length = Math.hypot(to[0] - point[0], to[1] - point[1]);
            const share = Math.min(point[2] ?? radius, length / 2) / length;
            return [point[0] + (to[0] - point[0]) * share, point[1] + (to[1] - point[1]) * share].map((v) => +v.toFixed(1));
        };
        return `${index ? "L" : "M"}${reach(before)}Q${point[0].toFixed(1)} ${point[1].toFixed(1)} ${reach(after)}`;
    });
    return `${steps.join("")}Z`;
}

export const around = (count, [x, y], radius, start = -90) =>
    Array.from({ length: count }, (_, index) => {
        const turn = ((start + (360 / count) * index) * Math.PI) / 180;
        return [x + radius * Math.cos(turn), y + radius * Math.sin(turn)];
    });

export const beadColors = ["blue", "green", "pink", "purple", "red", "yellow"];

// The drawings of a family, named by its members: each(["red"], (color) => [`bead-${color}`, …]).
export const each = (members, draw) => Object.fromEntries(members.map((member, index) => draw(member, index)));

export const box = (x, y, width, height, round, fill, more = "") =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}" ${more}/>`;

export const levels = (count) => Array.from({ length: count }, (_, index) => index + 1);

export const lines = (path, color, width, more = "") =>
    `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;

// What lies inside a path.
export function clipped(path, body) {
    const id = newId();
    return `<clipPath id="${id}"><path d="${path}"/></clipPath><g clip-path="url(#${id})">${body}</g>`;
}

// With a hole where the other drawing is black.
export function pierced(body, hole) {
    const id = newId();
    return `<mask id="${id}"><rect width="100%" height="100%" fill="#fff"/>${hole}</mask><g mask="url(#${id})">${body}</g>`;
}

// As if made of one material: all colours become shades between the two, given as red, green and blue from 0 to 1.
export function cast(body, dark, light) {
    const id = newId();
    const rows = dark.map((low, index) => [0.35, 0.45, 0.2].map((share) => +(share * (light[index] - low)).toFixed(3)).join(" ") + ` 0 ${low}`);
    return `<filter id="${id}" color-interpolation-filters="sRGB"><feColorMatrix values="${rows.join(" ")} 0 0 0 1 0"/></filter><g filter="url(#${id})">${body}</g>`;
}

// With more or less red, green and blue in all its colours.
export function tinted(body, [red, green, blue]) {
    const id = newId();
    return `<filter id="${id}" color-interpolation-filters="sRGB"><feColorMatrix values="${red} 0 0 0 0 0 ${green} 0 0 0 0 0 ${blue} 0 0 0 0 0 1 0"/></filter><g filter="url(#${id})">${body}</g>`;
}

// The shine on a round thing.
export const shine = (x, y, width, height = width / 2, turn = -28) =>
    `<ellipse rx="${width}" ry="${height}" transform="translate(${x} ${y}) rotate(${turn})" fill="#fff" opacity=".62"/>`;

export const scaled = (body, scale, [x, y] = [80, 80]) =>
    `<g transform="translate(${x} ${y}) scale(${scale}) translate(${-x} ${-y})">${body}</g>`;

const disc = (x, y, radius) => `M${(x - radius).toFixed(1)} ${y.toFixed(1)}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0`;
const petals = (count, radius, size) => around(count, [80, 81], radius).map(([x, y]) => disc(x, y, size)).join("") + disc(80, 81, radius);

// Each colour of bead has a silhouette of its own, so that it is known without its colour. Whatever else has a bead's
// colour bears it somewhere.
export const silhouettes = {
    blue: `<path d="M80 20C87 20 91 27 96 35C110 56 128 72 128 96A48 45 0 0 1 32 96C32 72 50 56 64 35C69 27 73 20 80 20Z"/>`,
    green: `<path d="M26 40Q24 25 39 25H88Q136 28 136 78V119Q136 135 121 135H73Q26 132 26 84Z"/>`,
    pink: `<path d="${petals(5, 33, 26)}"/>`,
    purple: `<circle cx="80" cy="80" r="54"/>`,
    red: `<path d="${rounded([[80, 11], [149, 80], [80, 149], [11, 80]], 26)}"/>`,
    yellow: `<path d="${rounded([[80, 8], [148, 132], [12, 132]], 44)}"/>`,
};

export const silhouette = (color, scale, fill, [x, y] = [80, 80]) =>
    `<g transform="translate(${x - 80} ${y - 80})" fill="${fill}">${scaled(silhouettes[color], scale)}</g>`;

// Makes whatever is drawn inside a soft solid thing: a dark rim, light on its upper edge, shade on its lower one, and a
// shadow below it. What is clear (ice, glass) shows what lies behind it. A straight line has no
// extent of its own and says so.
export function solid(body, { rim = "#00000080", width = 3, depth = 9, light = 0.75, shade = 0.45, shadow = 0.3, clear = false, straight = false } = {}) {
    const id = newId();
    const region = straight ? 'filterUnits="userSpaceOnUse" x="-200" y="-200" width="600" height="600"' : 'x="-20%" y="-20%" width="140%" height="150%"';
    const cut = clear ? '<feComposite in2="shape" operator="out"/>' : "";
    return `<filter id="${id}" ${region} color-interpolation-filters="sRGB">
<feComponentTransfer in="SourceAlpha" result="shape"><feFuncA type="linear" slope="${clear ? 9 : 1}"/></feComponentTransfer>
<feMorphology in="shape" operator="dilate" radius="${width}" result="fat"/>
<feGaussianBlur in="fat" stdDeviation=".6" result="fatter"/>
<feFlood flood-color="${rim}"/><feComposite in2="fatter" operator="in"/>${cut}<feOffset result="rim"/>
<feOffset in="fat" dy="5"/><feGaussianBlur stdDeviation="3"/><feColorMatrix values="0 0 0 0 .12 0 0 0 0 .05 0 0 0 0 .15 0 0 0 ${shadow} 0"/>${cut}<feOffset result="shadow"/>
<feFlood flood-color="#fff"/><feComposite in2="shape" operator="out" result="outside"/>
<feOffset in="outside" dy="${-depth}"/><feGaussianBlur stdDeviation="${depth * 0.55}"/><feComposite in2="shape" operator="in"/>
<feColorMatrix values="0 0 0 0 .1 0 0 0 0 0 0 0 0 0 .2 0 0 0 ${shade} 0" result="shade"/>
<feOffset in="outside" dy="${depth * 0.5}"/><feGaussianBlur stdDeviation="${depth * 0.28}"/><feComposite in2="shape" operator="in"/>
<feColorMatrix values="0 0 0 0 1 0 0 0 0 1 0 0 0 0 1 0 0 0 ${light} 0" result="light"/>
<feMerge><feMergeNode in="shadow"/><feMergeNode in="rim"/><feMergeNode in="SourceGraphic"/><feMergeNode in="shade"/><feMergeNode in="light"/></feMerge>
</filter><g filter="url(#${id})">${body}</g>`;
}

// A drawing of a size in the game's units, drawn in twice as many. Its marks are numbered anew, so that it changes only
// when what it shows does.
export function svg(width, height, body) {
    const ids = new Map();
    const numbered = body.replace(/_\d+_/g, (id) => ids.get(id) ?? ids.set(id, `_${ids.size}_`).get(id));
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width * 2} ${height * 2}">${numbered}</svg>`;
}

// A piece on one square, drawn in 160 x 160 with the square from 16 to 144.
export const piece = (body) => svg(80, 80, body);

// A piece of whatever colour: a quarter in each of four, from the given angle on, with a round mark.
export const ofAnyColor = (draw, start = -90) => {
    const ends = around(4, [80, 80], 240, start).map((end) => end.map((value) => value.toFixed(1)).join(" "));
    return piece(["blue", "red", "yellow", "green"].map((color, index) => clipped(`M80 80L${ends[index]} ${ends[(index + 1) % 4]}Z`, draw(color, "purple"))).join(""));
};

const collection = createRequire(import.meta.url)("@iconify-json/fluent-emoji/icons.json");

// A drawing that stretches in the middle: as far as its borders its corners keep their size.
export const stretching = (drawing, left, top = left, bottom = top, right = left) => ({ svg: drawing, border: { left, bottom, right, top } });

// The drawing of a thing of the installed collection, as large as asked.
export function thing(name, size = 128, x = 80 - size / 2, y = 80 - size / 2) {
    const icon = collection.icons[name] ?? collection.icons[collection.aliases?.[name]?.parent];
    if (!icon) throw new Error(`the collection has no "${name}"`);
    const extent = `0 0 ${icon.width ?? collection.width} ${icon.height ?? collection.height}`;
    const own = newId();
    const body = icon.body.replace(/(id="|url\(#|href="#)/g, `$1${own}`);
    return `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="${extent}">${body}</svg>`;
}
