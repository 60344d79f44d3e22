#pragma once

#include <cstdint>
#include <vector>

#include "runtime/Math.h"
#include "runtime/drawing/Picture.h"

class DrawingList;
class Texture;

// Holds the textures and draws the lists. There is one for a window with OpenGL ES 3 (Window::GetRenderer), and
// NullRenderer.
class Renderer {
  public:
    virtual ~Renderer() = default;

    // `Clear` starts a new picture, and `Draw` adds to it. Places from -1 to 1 reach across the whole target.
    virtual void Clear(const Color& color) = 0;
    virtual void Draw(const DrawingList& list) = 0;
    virtual Picture ReadPicture() = 0;
    // False if reading the size of a picture file is enough, because its pixels are never shown.
    virtual bool NeedsPixels() const { return true; }
    // The number of draw calls since the last `Clear`.
    int DrawCalls() const { return drawCalls; }

  protected:
    friend class Texture;
    virtual unsigned CreateTexture(const Texture& texture) = 0;
    virtual void DeleteTexture(unsigned id) = 0;
    virtual void WriteTexture(const Texture& texture, int level, int x, int y, int width, int height,
                              const std::uint8_t* pixels) = 0;

    // Makes every texture again from its source, after the device has taken the graphics context away.
    void RestoreTextures();

    std::vector<Texture*> textures;
    int drawCalls = 0;
};
