// The six beads. Each colour has a silhouette of its own, so that it is known without its colour.
import { around, beadColors, colors, each, gradient, piece, rounded, scaled, solid } from "../style.mjs";

const disc = (x, y, radius) => `M${(x - radius).toFixed(1)} ${y.toFixed(1)}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0`;
const petals = (count, radius, size) => around(count, [80, 81], radius).map(([x, y]) => disc(x, y, size)).join("") + disc(80, 81, radius);

const shapes = {
    blue: `<path d="M80 20C87 20 91 27 96 35C110 56 128 72 128 96A48 45 0 0 1 32 96C32 72 50 56 64 35C69 27 73 20 80 20Z"/>`,
    green: `<path d="M26 40Q24 25 39 25H88Q136 28 136 78V119Q136 135 121 135H73Q26 132 26 84Z"/>`,
    pink: `<path d="${petals(5, 33, 26)}"/>`,
    purple: `<circle cx="80" cy="80" r="54"/>`,
    red: `<path d="${rounded([[80, 11], [149, 80], [80, 149], [11, 80]], 26)}"/>`,
    yellow: `<path d="${rounded([[80, 8], [148, 132], [12, 132]], 44)}"/>`,
};

// Where the light falls on each.
const shine = { blue: "64 75", green: "58 52", pink: "66 55", purple: "62 53", red: "66 59", yellow: "68 75" };

const bead = (color, dirt = "") => {
    const [light, base, deep, line] = colors[color];
    const rim = gradient([base, deep]);
    const face = gradient([light, base, base, deep], { radial: [0.4, 0.25, 0.85] });
    const glow = gradient([[light, 0.75], [light, 0]], { radial: [0.56, 0.82, 0.34] });
    const gloss = gradient([["#fff", 0.9], ["#fff", 0.1]], { each: true });
    return piece(`<defs>${rim.defs}${face.defs}${glow.defs}${gloss.defs}</defs>
${solid(`<g fill="${rim.fill}">${shapes[color]}</g>`, { rim: line })}
${solid(`<g fill="${face.fill}">${scaled(shapes[color], 0.76)}</g><g fill="${glow.fill}">${scaled(shapes[color], 0.76)}</g>`, { rim: deep, width: 1, shadow: 0, depth: 7, light: 0.6, shade: 0.2 })}
<ellipse rx="15" ry="7.500" transform="translate(${shine[color]}) rotate(-28)" fill="${gloss.fill}"/>${dirt}`);
};

const mud = solid(
    `<path d="M46 92Q34 78 50 72Q56 54 74 64Q92 52 100 70Q122 68 118 88Q128 104 108 108Q100 126 84 114Q62 124 58 106Q40 108 46 92ZM112 52a8 8 0 1 0 .1 0ZM44 118a7 7 0 1 0 .1 0Z" fill="#8a5a34"/>`,
    { rim: "#40220c", width: 2, depth: 7, light: 0.35 },
);

export default {
    ...each(beadColors, (color) => [`bead-${color}`, bead(color)]),
    ...each(beadColors, (color) => [`dirty-bead-${color}`, bead(color, mud)]),
};
