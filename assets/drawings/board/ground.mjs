// The board's squares and the outlines of its regions.
import { svg } from "../style.mjs";

const floor = (fill, light) =>
    svg(64, 64, `<rect width="128" height="128" fill="${fill}"/><rect x="5" y="5" width="118" height="118" rx="16" fill="${light}"/>`);

// Outlines lie around the corners of squares: the middle of a picture is the corner, and the region fills some of its
// quarters. Every line runs beside the region's edge, a little outside.

function lines(name, outside, bend) {
    const [shape, where] = name.split("-");
    const [low, high] = [64 - outside, 64 + outside];
    const corner = (x, y, toX, toY, round) =>
        `M${toX} ${y}H${x + Math.sign(toX - x) * round}Q${x} ${y} ${x} ${y + Math.sign(toY - y) * round}V${toY}`;
    // The quarter that stands alone, and the line around it.
    const quarter = (place, offset, round) =>
        corner(place.includes("e") ? 64 - offset : 64 + offset, place.includes("s") ? 64 - offset : 64 + offset,
            place.includes("e") ? 148 : -20, place.includes("s") ? 148 : -20, round);
    if (shape === "side") return { n: `M-20 ${low}H148`, s: `M-20 ${high}H148`, e: `M${high} -20V148`, w: `M${low} -20V148` }[where];
    const opposite = { ne: "sw", nw: "se", se: "nw", sw: "ne" };
    if (shape === "outer") return quarter(opposite[where], outside, bend);
    if (shape === "inner") return quarter(where, -outside, bend * 0.3);
    return (where === "nwse" ? ["nw", "se"] : ["ne", "sw"]).map((place) => quarter(place, outside, bend)).join("");
}

const shapes = [
    ...["n", "s", "e", "w"].map((where) => `side-${where}`),
    ...["inner", "outer"].flatMap((shape) => ["ne", "nw", "se", "sw"].map((where) => `${shape}-${where}`)),
    "cross-nwse", "cross-nesw",
];

// How far outside the line runs, its bend, and its strokes from below to above: colour, width, shift, dashes.
const regions = {
    board: { outside: 6, bend: 26, strokes: [["#2b1a4a", 24, 3], ["#8a4a1e", 20, 1], ["#e8964a", 15, 0], ["#ffd391", 5, -3]] },
    "cat-path": { outside: 0, bend: 26, strokes: [["#4a3f7a", 16, 2], ["#b3a9dc", 12, 0], ["#f0ecff", 4, -2]] },
    river: { outside: 0, bend: 26, strokes: [["#8a6a3a", 16, 2], ["#d9bd84", 12, 0], ["#f4e3b4", 4, -2]] },
    honey: { outside: 1, bend: 28, strokes: [["#b35c00", 16, 2], ["#ffae1a", 12, 0], ["#ffe28a", 4, -2]] },
    "hardened-honey": { outside: 1, bend: 16, strokes: [["#6b2c00", 16, 2], ["#cf6f10", 12, 0], ["#ffc25e", 4, -2]] },
    blanket: { outside: 1, bend: 24, strokes: [["#8c1f4a", 16, 2], ["#f2668f", 12, 0], ["#fff", 4, 0, "10 8"]] },
    sand: { outside: 1, bend: 28, strokes: [["#a87534", 16, 2], ["#f0cd86", 12, 0], ["#fff0c4", 4, -2]] },
};

const outlines = Object.entries(regions).flatMap(([region, { outside, bend, strokes }]) =>
    shapes.map((shape) => {
        const line = lines(shape, outside, bend);
        const body = strokes.map(([color, width, shift, dashes = "none"]) =>
            `<path d="${line}" transform="translate(0 ${shift})" fill="none" stroke="${color}" stroke-width="${width}" stroke-dasharray="${dashes}"/>`);
        return [`border/${region}-${shape}`, svg(64, 64, body.join(""))];
    }));

export default {
    "floor-light": floor("#4a5c94", "#5468a3"),
    "floor-dark": floor("#43548a", "#4b5e98"),
    ...Object.fromEntries(outlines),
};
