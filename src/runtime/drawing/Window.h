#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "runtime/drawing/Renderer.h"

class OpenGLRenderer;
struct SDL_Window;
union SDL_Event;

struct WindowOptions {
    std::string title = {};
    int width = 1120;  // in points
    int height = 630;
    bool fullScreen = false;
    int samples = 4;  // per pixel, for smooth edges of turned pictures and lines; costs phones next to nothing
};

// The game's window with its OpenGL ES 3. SDL_VIDEODRIVER=offscreen gives one without a display.
class Window {
  public:
    // Throws std::runtime_error when there is no display or no OpenGL ES 3.
    explicit Window(const WindowOptions& options = {});
    ~Window();

    Renderer& GetRenderer();

    // The size in points, as for pointer events, and in pixels, as for pictures.
    int Width() const;
    int Height() const;
    int PixelWidth() const;
    int PixelHeight() const;

    // Shows the finished frame.
    void Swap();
    // Saves the finished frame as PNG; to be called before `Swap`. False if the file could not be written.
    bool SavePicture(const std::filesystem::path& path);

    // Must be given each event, because it makes the graphics again after the device has taken them away. True if the
    // window has to be drawn again.
    bool HandleEvent(const SDL_Event& event);
    // Takes the graphics context away, as phones do, and makes everything again.
    void LoseContext();

  private:
    void Close();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::unique_ptr<OpenGLRenderer> renderer;
};
