// The six beads.
import { beadColors, colors, each, gradient, piece, scaled, silhouettes, solid } from "../style.mjs";

// Where the light falls on each.
const shine = { blue: "64 75", green: "58 52", pink: "66 55", purple: "62 53", red: "66 59", yellow: "68 75" };

const bead = (color, dirt = "") => {
    const [light, base, deep, line] = colors[color];
    const rim = gradient([base, deep]);
    const face = gradient([light, base, base, deep], { radial: [0.4, 0.25, 0.85] });
    const glow = gradient([[light, 0.75], [light, 0]], { radial: [0.56, 0.82, 0.34] });
    const gloss = gradient([["#fff", 0.9], ["#fff", 0.1]], { each: true });
    return piece(`<defs>${rim.defs}${face.defs}${glow.defs}${gloss.defs}</defs>
${solid(`<g fill="${rim.fill}">${silhouettes[color]}</g>`, { rim: line })}
${solid(`<g fill="${face.fill}">${scaled(silhouettes[color], 0.76)}</g><g fill="${glow.fill}">${scaled(silhouettes[color], 0.76)}</g>`, { rim: deep, width: 1, shadow: 0, depth: 7, light: 0.6, shade: 0.2 })}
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
