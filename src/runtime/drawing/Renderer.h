#pragma once

#include <cstdint>
#include <vector>

#include "runtime/Math.h"
#include "runtime/drawing/Picture.h"

class DrawingList;
class Texture;

// Where textures live and lists are drawn: a window's OpenGL ES 3 (Window::GetRenderer), or NullRenderer.
class Renderer {
  public:
    virtual ~Renderer() = default;

    // Draws over the picture so far, which `Clear` starts. Places from -1 to 1 reach across the whole target.
    virtual void Clear(const Color& color) = 0;
    virtual void Draw(const DrawingList& list) = 0;
    virtual Picture ReadPicture() = 0;
    // Whether it is worth reading more of a picture than its size.
    virtual bool NeedsPixels() const { return true; }
    // How often the graphics hardware was asked to draw since the last `Clear`.
    int DrawCalls() const { return drawCalls; }

  protected:
    friend class Texture;
    virtual unsigned CreateTexture(const Texture& texture) = 0;
    virtual void DeleteTexture(unsigned id) = 0;
    virtual void WriteTexture(const Texture& texture, int level, int x, int y, int width, int height,
                              const std::uint8_t* pixels) = 0;

    // After the device took the graphics context away: makes every texture again and has it filled from its source.
    void RestoreTextures();

    std::vector<Texture*> textures;
    int drawCalls = 0;
};
