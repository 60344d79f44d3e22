// The stand of the neighbours' contest: tickets and a bell below a striped tent, the cup on top, and the board with the first three.
import * as kit from "./kit.mjs";
import { at, dark, leaves, light, line, n1, onLeft, pictures, place, poly, pts, rect, reseed, rimmed, thing } from "./kit.mjs";

export const foot = { length: 4.4, width: 1.7 };
export const looks = ["open"];
const { length: L, width: W } = foot, frame = kit.frame(L, W, 0.5, [[L / 3, 4.2, W]]);
const rim = "#4a2a55", violet = "#8f6be8", cream = "#fff6e2", gold = "#ffc93c", coral = "#ff6f6a", wood = "#e9a560";
const [x0, x1, back, front] = [0.2, 2.8, W - 0.2, 0.3];

export function ground() {
    reseed(163);
    const slabs = [];
    for (let a = 0; a < 7; ++a) {
        for (let b = 0; b < 3; ++b) {
            const [x, z, l, w] = [0.04 + a * 0.62, 0.03 + b * 0.56, 0.58, 0.52];
            slabs.push(kit.stone([[x, z], [x + l, z], [x + l, z + w], [x, z + w]], 0.14));
        }
    }
    const d = `M${pts([[0, 0, 0], [L, 0, 0], [L, 0, W], [0, 0, W]])}Z`;
    return frame(
        line(d, "#3f7a34", 10, 'opacity=".16"') +
            `<path d="${d}" fill="#d9b27d" stroke="#a87a4a" stroke-width="3.4" stroke-linejoin="round"/>` + kit.laid(slabs) +
            kit.shadows(kit.cuboid(x0, x1, 2.1, front, back), kit.cuboid(3.2, 4.2, 1.7, 0.8, 0.9)) +
            kit.tufts(kit.spotsAlong([[0, W], [0, 0], [L, 0], [L, W]], 0.55, 0.06), 10),
    );
}

// A small house with a roof of its own colour, its door in the middle of the lower edge.
const home = (color) =>
    `<path d="M-15 0V-18H15V0Z" fill="${cream}" stroke="${rim}" stroke-width="3" stroke-linejoin="round"/><path d="M-21 -16L0 -36L21 -16Z" fill="${color}" stroke="${rim}" stroke-width="3" stroke-linejoin="round"/><path d="M-5 0V-11H5V0Z" fill="${dark(color, 0.3)}"/>`;

// The three first of the street, each with as many stars as his place deserves.
function board() {
    const [a, b, high, z] = [3.16, 4.24, 1.78, 0.86], wide = (b - a) * 100,
        row = (y, color, stars) =>
            rect(9, y, wide - 18, 34, "#ffffff", 7) + `<g transform="translate(28 ${y + 31}) scale(.76)">${home(color)}</g>` +
            Array.from({ length: stars }, (_, i) => thing("star", 19, 45 + i * 18, y + 8)).join("");
    const leg = (x) => kit.rod([[x, 0, z - 0.1], [x, 0.6, z]], 6, wood, { rim });
    const panel = kit.block(a, 0.46, z, b - a, high - 0.46, 0.1, violet) +
        onLeft(a, high, z, row(10, coral, 3) + row(49, "#35b6a6", 2) + row(88, "#5b8def", 1));
    return leg(a + 0.16) + leg(b - 0.16) + rimmed(panel, rim, 2, 0.3);
}

function counter() {
    const [deep, high] = [0.5, 0.86], long = (x1 - x0) * 100;
    const cloth = Array.from({ length: 6 }, (_, i) => {
        const w = long / 6, color = i % 2 ? cream : coral;
        return `<path d="M${n1(i * w)} 0h${n1(w)}v16a${n1(w / 2)} 17 0 0 1 ${n1(-w)} 0Z" fill="${color}"/>`;
    }).join("");
    const body = kit.block(x0, 0, front, x1 - x0, high, deep, violet, { skin: (c) => kit.boards(c, { step: 24, upright: true }) }) +
        kit.block(x0 - 0.08, high, front - 0.08, x1 - x0 + 0.16, 0.09, deep + 0.14, wood, { top: light(wood, 0.3) });
    const sign = `<circle cx="3" cy="4" r="27" fill="#2a1030" opacity=".24"/><circle r="26" fill="${gold}"/><circle r="20" fill="${cream}"/>` +
        `<g transform="translate(0 12) scale(.78)">${home(coral)}</g>`;
    return rimmed(body, rim, 2, 0.35) + onLeft(x0, high, front, cloth) + onLeft((x0 + x1) / 2, 0.36, front, sign);
}

export function standing() {
    reseed(164);
    const post = (x, z, high) => kit.rod([[x, 0, z], [x, high, z]], 7, cream, { rim });
    const [low, top, y, edge] = [2.3, 2.86, 0.95, front + 0.1], mid = (x0 + x1) / 2;
    const wall = kit.wallLeft(x0, x1, 0, top - 0.1, back, kit.boards(light(violet, 0.55), { step: 26, upright: true }));
    const onCounter = kit.prop(mid - 0.76, front + 0.16, "admission-tickets", 38, { y, turn: -10 }) +
        kit.prop(mid - 0.1, front + 0.1, "wrapped-gift", 36, { y }) + kit.prop(mid + 0.7, front + 0.12, "bellhop-bell", 32, { y });
    const tent = kit.awning(x0 - 0.14, x1 + 0.14, top, back + 0.08, back + 0.08 - edge, top - low, [violet, cream], { n: 9, rim });
    const cup = kit.prop(mid, back - 0.34, "trophy", 76, { y: top - 0.16, ground: false, rim });
    return frame(
        post(x0, back, top - 0.1) + post(x1, back, top - 0.1) + rimmed(wall, rim, 1.8, 0.2) + post(x0, edge + 0.1, low) +
            post(x1, edge + 0.1, low) + counter() + onCounter + tent + cup + board() +
            kit.pot(x1 + 0.1, 0.06, 0.19, "#4fb0c9",
                kit.foliage([[-12, -8, 12], [12, -8, 12], [0, -21, 13]], leaves.fresh, "#ff8fb4", 8)) +
            kit.grown(x0 - 0.12, 0.1, 17, leaves.fresh, "#ffd34d", 7) + kit.grown(L - 0.06, 0.62, 15, leaves.deep, "#ffffff", 6),
    );
}

export default pictures("contest-stand", { looks, ground, standing });
