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

// What the hardware draws, by how few calls draw it. A thing joins an earlier one of its kind wherever nothing that
// came between lies below it, and what lies whole behind something solid is left out.
class DrawingBatches {
  public:
    struct Vertex {
        float x, y;
        float u, v;
        std::array<std::uint8_t, 4> color;
        std::uint8_t edge;      // of a letter: the distance value at which it ends
        std::uint8_t softness;  // of a letter: how far its edge fades
        // Where a letter lies over the one before it: the place in that one's picture, from 0 to 65535.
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
        std::vector<ScreenArea> places;      // of all that is in it
    };
    // Where things meet, or nearly.
    static constexpr float nothing = 1e-5f;

    void Clear();
    // A thing above all others so far.
    void Add(const Kind& kind, const ScreenArea& place, std::span<const std::uint32_t> indices);
    // Nothing shines through what comes there now, above the vertices up to this one.
    void Cover(const ScreenArea& area, std::size_t vertex) { covers.push_back({area, vertex}); }
    void DropHidden(std::span<const Vertex> vertices);
    // They may have become empty.
    std::span<const Batch> All() const { return {batches.data(), count}; }

  private:
    struct Covered {
        ScreenArea area;
        std::size_t vertex;
    };
    Batch& Find(const Kind& kind, const ScreenArea& place);

    std::vector<Batch> batches;  // their memory is used again
    std::size_t count = 0;
    std::vector<Covered> covers;
};
