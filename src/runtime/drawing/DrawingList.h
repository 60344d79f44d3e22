#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "runtime/Math.h"
#include "runtime/drawing/DrawingBatches.h"

class Texture;
class TextLayout;
struct Glyph;
struct Sprite;

// How a thing is drawn, in addition to its own look.
struct Paint {
    Color color = Color::White;  // multiplies the picture; its alpha fades the whole
    bool additive = false;       // light: adds to what lies below
    bool grey = false;           // the picture in shades of grey
};

enum class FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise };  // the last two go round, from the top

// Collects what one frame shows, back to front, so that the hardware can draw it with few calls. `transform` takes the
// given places to the world, and `SetView` says which part of the world is seen; both may turn things in space. Once
// the list has reached its size, clearing and filling it again allocates no memory.
class DrawingList {
  public:
    void Clear();

    void SetView(const Matrix& view);
    const Matrix& View() const { return view; }

    // Until PopClip is called, only what lies inside `rect` and all outer clips is seen. If the rectangle is turned on
    // the screen, the upright rectangle around it is used.
    void PushClip(const Matrix& transform, const Rect& rect);
    void PopClip();
    // Whether nothing in `rect` can be seen. With this, a long list need not draw all its rows.
    bool IsHidden(const Matrix& transform, const Rect& rect) const;

    void DrawSprite(const Matrix& transform, const Sprite& sprite, const Rect& rect, const Paint& paint = {});
    // Stretches the sprite inside its border. `borderScale` scales the border, which also shrinks if `rect` is too
    // small for it.
    void DrawNinePart(const Matrix& transform, const Sprite& sprite, const Rect& rect, const Paint& paint = {},
                      float borderScale = 1);
    // Draws only a part of the sprite, beginning at `from`. `amount` says how much of it, from 0 to 1.
    void DrawFilled(const Matrix& transform, const Sprite& sprite, const Rect& rect, FillFrom from, float amount,
                    const Paint& paint = {});
    void DrawRect(const Matrix& transform, const Rect& rect, const Paint& paint = {});
    // Every three corners are a triangle. `paint` multiplies their colours.
    struct Corner {
        Vector3 place;
        Color color = Color::White;
        Vector2 part = {};  // of the sprite, from 0 to 1, its y counted from the top
    };
    void DrawTriangles(const Matrix& transform, std::span<const Corner> corners, const Paint& paint = {},
                       const Sprite* sprite = nullptr);
    void DrawLine(const Matrix& transform, std::span<const Vector2> points, float width, const Paint& paint = {});
    // Draws the text in the rectangle that it was laid out in.
    void DrawText(const Matrix& transform, const TextLayout& text, const Paint& paint = {});

    // Must be called last. Leaves out what lies completely behind something solid.
    void DropHidden() { batches.DropHidden(vertices); }

    // For renderers.
    using Vertex = DrawingBatches::Vertex;
    // The colour that fills the screen before the batches are drawn. Without one the screen keeps what it shows.
    const std::optional<std::array<std::uint8_t, 4>>& Background() const { return background; }
    std::span<const Vertex> Vertices() const { return vertices; }
    std::span<const DrawingBatches::Batch> Batches() const { return batches.All(); }

  private:
    using Shader = DrawingBatches::Shader;
    struct Pen;
    ScreenArea BoundsOf(const Matrix& transform, const Rect& rect) const;
    Pen Start(const Matrix& transform, const Paint& paint, const Texture* texture) const;
    void Finish(const Pen& pen);
    bool Cover(const Pen& pen, const Rect& rect);
    void AddFilled(const Pen& pen, const Rect& rect, const Rect& part, FillFrom from, float amount);
    void AddPolygon(std::span<const Vertex> corners);
    void AddWhole(std::span<const Vertex> corners);
    void AddCut(std::span<const Vertex> corners);
    struct LetterLook {
        Color color;
        Vector2 offset = {};
        float edge = 0.5f;
        float softness = 0;
        bool markColors = false;
    };
    struct LetterPlace {
        const Glyph* glyph = nullptr;
        Vector2 origin = {};
        float size = 0;
        float lean = 0;
        float margin = 0;
    };
    void AddLetter(const Pen& pen, const LetterPlace& letter, const LetterPlace* before);
    void AddLetters(const Matrix& transform, const TextLayout& text, const LetterLook& look, const Paint& paint);

    Matrix view;
    ScreenArea clip;
    std::vector<ScreenArea> outerClips;
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;  // of what is being drawn, until it is finished
    ScreenArea extent;                   // the area that it covers
    DrawingBatches batches;
    std::optional<std::array<std::uint8_t, 4>> background;
};
