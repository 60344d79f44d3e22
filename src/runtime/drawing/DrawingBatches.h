#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

class Texture;

struct ScreenArea {  // the whole screen reaches from -1 to 1
    float left = -1, bottom = -1, right = 1, top = 1;
    ScreenArea Within(const ScreenArea& outer) const;
};

// Gathers what the graphics hardware draws into as few draw calls as possible. A thing joins an earlier batch of its
// kind, unless something that was drawn in between lies below it. Triangles that lie completely behind something solid
// are left out.
class DrawingBatches {
  public:
    struct Vertex {
        float x, y;
        float u, v;
        std::array<std::uint8_t, 4> color;
        std::uint8_t edge;      // of a letter: the distance value at which it ends
        std::uint8_t softness;  // of a letter: how far its edge fades
        // Where a letter overlaps the one before it: the place in that letter's picture, from 0 to 65535.
        std::array<std::uint16_t, 2> before;
    };
    enum class Shader { Colors, Pictures, GreyPictures, Letters, OverlappingLetters };
    struct Kind {
        Shader shader = Shader::Colors;
        const Texture* texture = nullptr;  // none for plain colours
        bool operator==(const Kind&) const = default;
    };
    struct Batch {
        Kind kind;
        std::vector<std::uint32_t> indices;  // of vertices, three for each triangle
        std::vector<ScreenArea> places;      // of each thing in the batch
    };
    // Things that overlap by less than this only touch.
    static constexpr float negligible = 1e-5f;

    void Clear();
    // Adds a thing above all others so far.
    void Add(const Kind& kind, const ScreenArea& place, std::span<const std::uint32_t> indices);
    // Whatever is drawn next fills this area completely, and so hides everything there that is made of vertices before
    // `vertex`.
    void Cover(const ScreenArea& area, std::size_t vertex) { covers.push_back({area, vertex}); }
    void DropHidden(std::span<const Vertex> vertices);
    // After DropHidden, batches may be empty.
    std::span<const Batch> All() const { return {batches.data(), count}; }

  private:
    struct Covered {
        ScreenArea area;
        std::size_t vertex;
    };
    Batch& Find(const Kind& kind, const ScreenArea& place);

    std::vector<Batch> batches;  // never removed, so that their memory is used again
    std::size_t count = 0;
    std::vector<Covered> covers;
};
