/*
 * Keeps textures alive across a lost graphics context: the renderer lists them, and
 * `RestoreTextures` creates and fills those that are held once more. Filling goes through `Write`,
 * which for Color also computes the two smaller levels on the processor.
 */
#include "runtime/drawing/Texture.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

// The picture at half its size, each pixel the average of four.
std::vector<std::uint8_t> Halve(const std::uint8_t* pixels, int width, int height) {
    // Both sides must be even, since pixels are read in pairs. The added 2 rounds to the nearest:
    // 1, 2, 2 and 2 give (7 + 2) / 4 = 2, not 1.
    std::vector<std::uint8_t> half(std::size_t(width / 2) * (height / 2) * 4);
    std::uint8_t* to = half.data();
    for (int y = 0; y < height; y += 2) {
        const std::uint8_t* upper = pixels + std::size_t(y) * width * 4;
        const std::uint8_t* lower = upper + std::size_t(width) * 4;
        for (int x = 0; x < width; x += 2, upper += 8, lower += 8, to += 4)
            for (int part = 0; part < 4; part++)
                to[part] = std::uint8_t((upper[part] + upper[part + 4] + lower[part] + lower[part + 4] + 2) / 4);
    }
    return half;
}

}  // namespace

Texture::Texture(Renderer& renderer, Format format, int width, int height, Fill fill)
    : renderer(renderer), format(format), width(width), height(height), fill(std::move(fill)) {
    Create();
    renderer.textures.push_back(this);
}

Texture::~Texture() {
    std::erase(renderer.textures, this);
    renderer.DeleteTexture(id);
}

void Texture::GiveBack() { renderer.DeleteTexture(std::exchange(id, 0)); }

void Texture::Hold() {
    if (!IsHeld()) Create();
}

void Texture::Create() {
    id = renderer.CreateTexture(*this);
    // `id` must be set by now, or `Write` would do nothing.
    fill(*this);
}

void Texture::Write(int x, int y, int partWidth, int partHeight, const std::uint8_t* pixels) {
    if (!IsHeld()) return;
    renderer.WriteTexture(*this, 0, x, y, partWidth, partHeight, pixels);
    if (format != Format::Color) return;
    // A part of 8 by 4 at (4, 8) becomes 4 by 2 at (2, 4), then 2 by 1 at (1, 2).
    const std::vector<std::uint8_t> half = Halve(pixels, partWidth, partHeight);
    renderer.WriteTexture(*this, 1, x / 2, y / 2, partWidth / 2, partHeight / 2, half.data());
    const std::vector<std::uint8_t> quarter = Halve(half.data(), partWidth / 2, partHeight / 2);
    renderer.WriteTexture(*this, 2, x / 4, y / 4, partWidth / 4, partHeight / 4, quarter.data());
}

void Renderer::RestoreTextures() {
    for (Texture* texture : textures)
        if (texture->IsHeld()) texture->Create();
}
