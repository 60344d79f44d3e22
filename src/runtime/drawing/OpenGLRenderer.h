#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "runtime/drawing/Renderer.h"

// Draws into the OpenGL ES 3 context that is current when it is made.
class OpenGLRenderer final : public Renderer {
  public:
    OpenGLRenderer();
    ~OpenGLRenderer() override;

    void SetSize(int pixelWidth, int pixelHeight);
    // Makes everything again in the current context, after the last one and all that belonged to it was lost.
    void Restore();

    void Clear(const Color& color) override;
    void Draw(const DrawingList& list) override;
    Picture ReadPicture() override;

  private:
    void CreatePrograms();
    unsigned CreateTexture(const Texture& texture) override;
    void DeleteTexture(unsigned id) override;
    void WriteTexture(const Texture& texture, int level, int x, int y, int width, int height,
                      const std::uint8_t* pixels) override;

    int pixelWidth = 0;
    int pixelHeight = 0;
    std::array<unsigned, 5> programs = {};  // for each DrawingBatches::Shader
    unsigned vertexArray = 0;
    unsigned vertexBuffer = 0;
    unsigned indexBuffer = 0;
    std::vector<std::uint32_t> indices;  // of the list that is drawn, batch after batch
};
