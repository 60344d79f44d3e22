// Writes PNG files that the game reads fastest: without filters, which drawings do not need. They are also a fifth
// smaller than those of the drawing library.
import { deflateSync } from "node:zlib";

const crcTable = Uint32Array.from({ length: 256 }, (_, n) => {
    for (let bit = 0; bit < 8; ++bit) n = n & 1 ? 0xedb88320 ^ (n >>> 1) : n >>> 1;
    return n;
});

function chunk(kind, data) {
    const out = Buffer.alloc(data.length + 12);
    out.writeUInt32BE(data.length, 0);
    out.write(kind, 4, "latin1");
    data.copy(out, 8);
    let crc = ~0;
    for (let i = 4; i < data.length + 8; ++i) crc = crcTable[(crc ^ out[i]) & 255] ^ (crc >>> 8);
    out.writeUInt32BE(~crc >>> 0, data.length + 8);
    return out;
}

// The pixels come as red, green, blue and alpha, with the colours multiplied by alpha. PNG needs the plain colours.
export function png({ width, height, pixels }) {
    const rows = Buffer.alloc((width * 4 + 1) * height);
    for (let y = 0, from = 0, to = 0; y < height; ++y) {
        rows[to++] = 0; // no filter
        for (let x = 0; x < width; ++x, from += 4, to += 4) {
            const alpha = pixels[from + 3];
            if (alpha === 0) continue;
            for (let part = 0; part < 3; ++part)
                rows[to + part] = alpha === 255 ? pixels[from + part] : pixels[from + part] / (alpha / 255) + 0.5;
            rows[to + 3] = alpha;
        }
    }
    const header = Buffer.alloc(13);
    header.writeUInt32BE(width, 0);
    header.writeUInt32BE(height, 4);
    header.set([8, 6], 8); // 8 bits each for red, green, blue and alpha
    const start = Buffer.from("\x89PNG\r\n\x1a\n", "latin1");
    return Buffer.concat([start, chunk("IHDR", header), chunk("IDAT", deflateSync(rows)), chunk("IEND", Buffer.alloc(0))]);
}
