/*
 * Opens an SDL window with an OpenGL ES 3 context and the renderer that draws into it, and keeps
 * the three in step. The setup has a fixed order: video, attributes, driver, window, context,
 * renderer. `Close` undoes the last three backwards, also when the setup fails halfway. A lost
 * context comes back in two ways, by an event from SDL or by `LoseContext`, and both end in the
 * renderer's `Restore`. The renderer gets its size in pixels, not in points.
 */
#include "runtime/drawing/Window.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <fmt/format.h>
#include <stdexcept>
#include <string_view>

#include "runtime/drawing/OpenGLRenderer.h"

namespace {

SDL_GLContext CreateContext(SDL_Window* window) {
    const SDL_GLContext context = SDL_GL_CreateContext(window);
    if (!context) throw std::runtime_error(fmt::format("OpenGL ES 3 cannot be started: {}", SDL_GetError()));
    return context;
}

}  // namespace

Window::Window(const WindowOptions& options) {
    // Started only once: SDL counts the starts in a byte, which the 256th window would set back to 0.
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(fmt::format("There is no display: {}", SDL_GetError()));
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
    // Attributes count only for windows and contexts created after them, so they are set before
    // both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    // With 1 sample or fewer both values are 0, which turns multisampling off; 4 samples give 1
    // and 4.
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, options.samples > 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, options.samples > 1 ? options.samples : 0);
    // The driver stays loaded until the program ends: unloading it leaks memory, and loading it takes time.
    static const int loaded = SDL_GL_LoadLibrary(nullptr);
    if (loaded != 0) throw std::runtime_error(fmt::format("There is no OpenGL ES: {}", SDL_GetError()));
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE |
                         (options.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                              options.height, flags);
    try {
        if (!window) throw std::runtime_error(fmt::format("No window can be opened: {}", SDL_GetError()));
        context = CreateContext(window);
        SDL_GL_SetSwapInterval(1);
        renderer = std::make_unique<OpenGLRenderer>();
        renderer->SetSize(PixelWidth(), PixelHeight());
    } catch (...) {
        // The destructor does not run for an object whose constructor throws, so what was made so
        // far is released here.
        Close();
        throw;
    }
}

Window::~Window() { Close(); }

void Window::Close() {
    // The renderer goes first, while its context still exists, and the context goes before its
    // window. After a failed start each of them may still be null.
    renderer.reset();
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
}

Renderer& Window::GetRenderer() { return *renderer; }

int Window::Width() const {
    int width = 0;
    SDL_GetWindowSize(window, &width, nullptr);
    return width;
}

int Window::Height() const {
    int height = 0;
    SDL_GetWindowSize(window, nullptr, &height);
    return height;
}

int Window::PixelWidth() const {
    int width = 0;
    SDL_GL_GetDrawableSize(window, &width, nullptr);
    return width;
}

int Window::PixelHeight() const {
    int height = 0;
    SDL_GL_GetDrawableSize(window, nullptr, &height);
    return height;
}

void Window::Swap() {
    SDL_GL_SwapWindow(window);
    // Without a display nothing waits until a frame is finished, so unfinished ones would pile up.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") glFinish();
}

bool Window::SavePicture(const std::filesystem::path& path) { return renderer->ReadPicture().Save(path); }

bool Window::HandleEvent(const SDL_Event& event) {
    // Stands before the window check, which would turn this event away because it is no window
    // event.
    if (event.type == SDL_RENDER_DEVICE_RESET) {  // SDL has made a new context already
        context = SDL_GL_GetCurrentContext();
        renderer->Restore();
        return true;
    }
    if (event.type != SDL_WINDOWEVENT || event.window.windowID != SDL_GetWindowID(window)) return false;
    if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) renderer->SetSize(PixelWidth(), PixelHeight());
    return event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED || event.window.event == SDL_WINDOWEVENT_EXPOSED;
}

void Window::LoseContext() {
    SDL_GL_DeleteContext(context);
    // If no new context can be made, the exception leaves null here, so that `Close` does not
    // delete the old one a second time.
    context = nullptr;
    context = CreateContext(window);
    renderer->Restore();
}
