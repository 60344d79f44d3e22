#pragma once

#include "runtime/drawing/Renderer.h"

// Draws nothing, for tests that do not look at the picture.
class NullRenderer final : public Renderer {
  public:
    void Clear(const Color&) override { drawCalls = 0; }
    void Draw(const DrawingList& list) override;
    Picture ReadPicture() override { return {}; }
    bool NeedsPixels() const override { return false; }

  private:
    unsigned CreateTexture(const Texture&) override { return 1; }
    void DeleteTexture(unsigned) override {}
    void WriteTexture(const Texture&, int, int, int, int, int, const std::uint8_t*) override {}
};
