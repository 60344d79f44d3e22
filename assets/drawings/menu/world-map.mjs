// The country around the town on a painted map, 940 x 400: the town to the left, the old mill to the right.
import { clipped, gradient, inside, lines, rectangle, svg } from "./kit.mjs";
import { bushy, leaves, reseed } from "../map/kit.mjs";
import * as mill from "../map/mill.mjs";
import { bushAt, cloudAt, glowAt, laidOut, shown, thingAt } from "./scene.mjs";

const land = gradient(["#c4ec8a", "#8fd05c", "#6fb84a"], { size: 1880 });
const water = gradient(["#a8ecf4", "#4fb9e4"], { each: true });
const hill = (x, y, w, h, color) => { // its foot passes into the land
    const slope = gradient([color, color, [color, 0], [color, 0], [color, 0]], { each: true });
    return `<defs>${slope.defs}</defs><ellipse cx="${x}" cy="${y}" rx="${w}" ry="${h}" fill="${slope.fill}"/>`;
};
const tree = (x, y, r, green, seed) => {
    reseed(seed);
    return `<g transform="translate(${x} ${y})"><path d="M-6 0L-4 ${-r}H4L6 0Z" fill="#8a5a3a"/><g transform="translate(0 ${-r * 0.7})">${bushy(r, leaves[green])}</g></g>`;
};
const town = shown(
    laidOut([
        thingAt("square", "new", -9, -9), thingAt("fountain", "bowls", -2.7, -2.7), thingAt("bakery", "terracotta", -5, 11.4),
        thingAt("tea-house", "porch", -19.6, 0.2), thingAt("post-office", "yellow", 6.3, 11.5), thingAt("bandstand", "iron", 7.5, -22.4),
        bushAt(-14, -10, 40, "#ff9ac4"), bushAt(12, -10, 44), bushAt(13, 4, 36, "#ffffff"),
    ]),
    500, 430, 0.34,
);
const millHouse = () => {
    const picture = mill.standing("asleep"), [, w, h] = picture.match(/^<svg [^>]*?width="([\d.]+)" height="([\d.]+)"/).map(Number);
    return glowAt(1440, 420, 330, "#3b3f9c", 0.75, 250) + inside(picture, 1440 - w * 0.62, 420 - h * 0.76, w * 1.24, h * 1.24);
};
const picture = `<defs>${land.defs}${water.defs}</defs><rect width="1880" height="800" fill="${land.fill}"/>
${hill(200, 170, 620, 150, "#a3da72")}${hill(1600, 190, 700, 170, "#86c65c")}
<path d="M1020 70Q970 160 1040 260T1010 500T1120 820H1230Q1100 640 1130 500T1140 260T1090 70Q1060 50 1020 70Z" fill="${water.fill}" stroke="#f4e3b0" stroke-width="14"/>
${lines("M1050 90q40 20 10 60M1080 330q30 30 0 70M1090 600q40 20 20 70", "#fff", 7, 'opacity=".7"')}
${lines("M700 520Q860 600 1040 560T1330 540", "#fff3d0", 30)}${lines("M700 520Q860 600 1040 560T1330 540", "#c99a62", 12, 'stroke-dasharray="2 34"')}
${[[90, 300, 44, "deep", 3], [180, 690, 52, "fresh", 4], [860, 250, 40, "deep", 5], [930, 330, 34, "fresh", 6], [840, 730, 48, "deep", 7], [1260, 250, 44, "deep", 8], [1740, 330, 54, "deep", 9], [1790, 640, 50, "deep", 10], [1250, 730, 44, "fresh", 11], [1640, 730, 40, "deep", 12]].map((one) => tree(...one)).join("")}
${hill(1040, 130, 360, 100, "#95cf66")}${town}${millHouse()}${cloudAt(880, 60, 0.9)}${cloudAt(1730, 90, 1.1)}`;

export default { "world-map": svg(940, 400, clipped(rectangle(0, 0, 1880, 800, 40), picture) + `<rect x="4" y="4" width="1872" height="792" rx="38" fill="none" stroke="#8a5a2c" stroke-width="8" opacity=".55"/>`) };
