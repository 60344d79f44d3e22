// Grandmother's garden behind its hedge: locked three times, and open. Its door faces the lower left.
import * as kit from "./kit.mjs";
import { leaves, light, line, onLeft, onPlane, pictures, rect, reseed, rimmed } from "./kit.mjs";

export const foot = { length: 5, width: 4 };
export const looks = ["old", "open"];
const { length: L, width: W } = foot, frame = kit.frame(L, W, 0.6, [[L / 2, 3.4, W]]);
const x1 = 1.75, x2 = 3.25, pier = 0.42, high = 2.3; // the door, between its piers

export function ground(look) {
    reseed(41);
    const old = look === "old", step = (x) => kit.stone([[x, -0.6], [x + 0.44, -0.6], [x + 0.44, -0.1], [x, -0.1]], 0.2),
        edges = [[[0, W], [-0.04, 0], [x1, -0.06]], [[x2, -0.06], [L, -0.04], [L + 0.04, W]]];
    return frame(
        kit.shadows(kit.cuboid(0, L, old ? 1.9 : 0.9, 0, W)) + kit.laid([0.03, 0.53, 1.03].map((x) => step(x1 + x))) +
            kit.tufts(edges.flatMap((edge) => kit.spotsAlong(edge, 0.24)), old ? 15 : 10),
    );
}

// Along a way on the ground, so high.
function hedge([x0, z0], [x1, z1], h, green, flower, count) {
    const many = Math.ceil(Math.hypot(x1 - x0, z1 - z0) / 0.42), blobs = [];
    for (let i = 0; i <= many; ++i) {
        const [x, z] = [x0 + ((x1 - x0) * i) / many, z0 + ((z1 - z0) * i) / many];
        for (let y = 0.28; y < h; y += 0.45) blobs.push([...kit.at(x, y + kit.random(-0.06, 0.06), z), kit.random(25, 31)]);
    }
    return kit.foliage(blobs, green, flower, count);
}

const metals = [["#d98a4a", "#8a4a1c"], ["#dfe7f2", "#76849c"], ["#ffd34d", "#b4761a"]];
function lock(x, y, [color, rim]) {
    const bow = "M-9 0V-10Q-9 -20 0 -20T9 -10V0";
    return `<g transform="translate(${x} ${y})">` + line(bow, "#3a2a34", 9) + line(bow, "#aab2c0", 4.6) +
        rect(-15, -2, 30, 25, color, 6, `stroke="${rim}" stroke-width="4"`) + '<circle cy="9" r="4" fill="#3a2a34"/></g>';
}
function door(w, old) {
    const h = high * 100, arch = `M0 ${h}V${w * 0.42}Q${w / 2} ${-w * 0.2} ${w} ${w * 0.42}V${h}Z`,
        [wood, seam] = old ? ["#8a6248", "#6a4634"] : ["#58b0a8", "#2f7f7c"];
    const boards = [1, 2, 3, 4].map((i) => line(`M${(w * i) / 5} 0V${h}`, seam, 4)).join("");
    return `<path d="${arch}" fill="${wood}" stroke="#4a3028" stroke-width="7"/>` +
        kit.clip(arch, boards + rect(0, 0, w * 0.2, h, "#fff", 0, 'opacity=".14"')) +
        line(`M4 ${h * 0.34}H${w - 4}M4 ${h * 0.84}H${w - 4}`, "#3a2a34", 9) +
        (old ? metals.map((metal, i) => lock(w / 2 + (i - 1) * 37, h * 0.58, metal)).join("") : "");
}

// The two piers, the right one with the beam that lies on both.
function gate(old) {
    const stone = old ? "#b9aa9a" : "#f5dfba", skin = (color) => kit.stones(color, 34), rim = old ? "#4f4340" : "#6d4636";
    const post = (x) =>
        kit.block(x, 0, -0.08, pier, high, 0.5, stone, { skin }) + kit.block(x - 0.07, high, -0.15, pier + 0.14, 0.18, 0.64, light(stone, 0.3));
    const beam = kit.block(x1 - pier - 0.2, high + 0.18, -0.02, x2 - x1 + 2 * pier + 0.4, 0.2, 0.38, old ? "#8a6a50" : "#b9794c");
    return [rimmed(post(x1 - pier), rim, 2, 0.3), rimmed(post(x2) + beam, rim, 2, 0.3)];
}

function overgrown() {
    const h = 1.8, green = leaves.wild, [left, right] = gate(true);
    const climbing = (path) => kit.climbing(path, 0.42, green, null, 0);
    return [W - 0.4, W - 1.3, W - 2.2, 1].map((z) => hedge([0.4, z], [L - 0.4, z], h, green)).join("") +
        hedge([0.4, 0.4], [x1 - 0.5, 0.4], h, green) + left + onLeft(x1, high, 0.06, door((x2 - x1) * 100, true)) + right +
        hedge([x2 + 0.75, 0.4], [L - 0.4, 0.4], h, green) +
        climbing([[x1 - 0.5, 0.1, -0.12], [x1 - 0.3, 1.2, -0.12], [x1 - 0.2, high, -0.1], [x1 + 0.7, high + 0.35, -0.05]]) +
        climbing([[x2 + 0.4, 0.1, -0.12], [x2 + 0.3, 1, -0.12]]) +
        kit.clump(0.6, -0.1, 36, "wild") + kit.clump(1.1, -0.2, 30, "dry", { ears: 3 }) +
        kit.clump(L - 0.8, -0.1, 36, "wild") + kit.clump(L - 0.3, -0.15, 28, "dry", { ears: 3 });
}

function blooming() {
    const h = 0.7, green = leaves.fresh, [left, right] = gate(false), [rose, white, yellow] = ["#ff8fb4", "#ffffff", "#ffd34d"];
    const bed = ([one, other], i) => {
        const z = W - 1.1 - i * 0.85;
        return kit.grown(1.1, z, 26, green, one, 12) + kit.spires(1.9, z, 6, 74, [one, other]) + kit.grown(2.7, z, 24, leaves.deep, other, 12) +
            kit.spires(3.45, z, 6, 66, [other, one]) + kit.grown(4.1, z, 24, green, one, 10);
    };
    const beds = [["#ff6f91", yellow], [white, "#c9a2ff"], ["#ff9142", rose]].map(bed).join("");
    const wing = onPlane([x1, high, 0], [-0.3, 0, -0.95], [0, -1, 0], door((x2 - x1) * 82, false));
    const arch = Array.from({ length: 13 }, (_, i) =>
        [x1 - pier + ((x2 - x1 + 2 * pier) * i) / 12, high + 0.35 + 0.5 * Math.sin((Math.PI * i) / 12), 0.1]);
    const upright = (x, lean) => [[x, 0.2, -0.12], [x + lean, 1.2, -0.12], [x, high + 0.2, -0.1]];
    return hedge([0.3, W - 0.3], [L - 0.3, W - 0.3], h, green, white, 14) + hedge([0.3, W - 0.5], [0.3, 0.3], h, green, rose, 10) + beds +
        hedge([L - 0.3, W - 0.5], [L - 0.3, 0.5], h, green, rose, 14) + hedge([0.3, 0.3], [x1 - 0.5, 0.3], h, green, yellow, 8) +
        left + right + hedge([x2 + 0.7, 0.3], [L - 0.3, 0.3], h, green, white, 10) + wing +
        kit.garland(arch, 11, green, ["#ff6f91", white, yellow], { every: 14, size: 7 }) +
        kit.garland(upright(x1 - 0.2, -0.05), 8, green, [rose, white], { every: 17 }) +
        kit.garland(upright(x2 + 0.2, 0.05), 8, green, [rose, yellow], { every: 17 });
}

export function standing(look) {
    reseed(43);
    return frame(look === "old" ? overgrown() : blooming());
}

export default pictures("walled-garden", { looks, ground, standing });
