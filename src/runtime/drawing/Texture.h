#pragma once

#include <functional>

#include "runtime/drawing/Renderer.h"

// Pixels on the graphics hardware. `fill` writes them: it is called at once, and again whenever the device has taken
// the graphics context away.
class Texture {
  public:
    enum class Format {
        Color,     // four bytes a pixel, multiplied by alpha; with mipmaps, so that it also looks good when small
        Film,      // the same without mipmaps, for pictures that change all the time
        Distance,  // one byte a pixel: how far it is to a letter's edge
    };
    using Fill = std::function<void(Texture&)>;

    Texture(Renderer& renderer, Format format, int width, int height, Fill fill);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    // Gives its memory back until `Hold` has it filled again. Until then nobody may draw it, and `Write` does nothing.
    void GiveBack();
    void Hold();
    bool IsHeld() const { return id != 0; }

    // For a Color texture all four numbers must be multiples of 4.
    void Write(int x, int y, int width, int height, const std::uint8_t* pixels);

    Format GetFormat() const { return format; }
    int Width() const { return width; }
    int Height() const { return height; }
    unsigned Id() const { return id; }

  private:
    friend class Renderer;
    void Create();

    Renderer& renderer;
    Format format;
    int width;
    int height;
    Fill fill;
    unsigned id = 0;
};
