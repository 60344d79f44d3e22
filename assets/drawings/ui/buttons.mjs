// Buttons stand on a dark edge: a wide one for words and a round one for an icon, in every colour.
import { colors, each, gradient, lines, solid, stretching, svg } from "../style.mjs";

const faces = {
    green: ["#b4ec4e", "#5dc02a", "#3f9a1c", "#235f10"],
    blue: ["#86dcff", "#2f9df0", "#1f74c4", "#0e4686"],
    red: ["#ffa48a", "#f0503f", "#c4362a", "#7c1a14"],
    yellow: ["#ffeb8a", "#ffb92e", "#e08c12", "#8a4e06"],
    grey: ["#e9ecf2", "#b0b8c6", "#858fa2", "#4d566a"],
};

const fill = (top, bottom, size) => gradient([top, bottom], { size });

function wide(color) {
    const [light, base, edge, line] = faces[color];
    const face = fill(light, base, 170);
    const gloss = gradient([["#fff", 0.7], ["#fff", 0.15]], { each: true });
    return stretching(svg(100, 88, `<defs>${face.defs}${gloss.defs}</defs>
<rect x="8" y="20" width="184" height="154" rx="60" fill="#2a1030" opacity=".28"/>
<rect x="4" y="4" width="192" height="164" rx="60" fill="${line}"/><rect x="9" y="9" width="182" height="153" rx="55" fill="${edge}"/>
<rect x="9" y="9" width="182" height="138" rx="55" fill="${face.fill}"/><rect x="13" y="13" width="174" height="130" rx="51" fill="none" stroke="#fff" stroke-opacity=".4" stroke-width="4"/>
<rect x="24" y="17" width="152" height="50" rx="25" fill="${gloss.fill}"/>`), 40, 38, 49);
}

function round(color, sign = "") {
    const [light, base, edge, line] = faces[color];
    const face = fill(light, base, 150);
    return svg(72, 74, `<defs>${face.defs}</defs>
<ellipse cx="72" cy="82" rx="65" ry="62" fill="#2a1030" opacity=".28"/><circle cx="72" cy="73" r="67" fill="#fff7e6"/><circle cx="72" cy="75" r="58" fill="${line}"/>
<circle cx="72" cy="76" r="54" fill="${edge}"/><circle cx="72" cy="70" r="54" fill="${face.fill}"/><ellipse cx="72" cy="42" rx="38" ry="20" fill="#fff" opacity=".38"/>${sign}`);
}

const cross = solid(lines("M52 50 92 90M92 50 52 90", "#fff", 17), { rim: faces.red[3], width: 2, depth: 4, light: 0, shade: 0.2 });

export default {
    ...each(Object.keys(faces), (color) => [`button-${color}`, wide(color)]),
    ...each(Object.keys(faces), (color) => [`round-${color}`, round(color)]),
    close: round("red", cross),
};
