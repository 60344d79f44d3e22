#pragma once

#include <filesystem>
#include <memory>

#include "kit/Signal.h"
#include "runtime/Math.h"
#include "runtime/drawing/Font.h"

class Font;
class Renderer;
class SpriteLibrary;
struct RuntimeParts;

struct RuntimeOptions {
    std::filesystem::path assets = "assets";
    std::filesystem::path drawings = "build/drawings";  // the pictures that the build makes of assets/drawings
    FontFiles fonts = {};
    Vector2 screenSize{1120, 630};  // in points, as pointers count them
};

// Everything between the game and the device, for one run: the tree, its scripts, time, input and the picture. There is
// one at a time; Time, Scenes and Input speak of it.
class Runtime {
  public:
    explicit Runtime(Renderer& renderer, const RuntimeOptions& options = {});
    ~Runtime();
    static Runtime& Get();

    // One frame that takes `seconds` of real time. False when nothing had changed: then nothing was drawn.
    bool Step(float seconds);
    // Says that the next frame looks different. All setters of nodes, graphics and cameras do.
    static void RequestDrawing() { drawingRequested = true; }
    static bool IsDrawingRequested() { return drawingRequested; }

    Vector2 ScreenSize() const { return screenSize; }
    void SetScreenSize(Vector2 points);
    void SetFocused(bool value);
    void SetPaused(bool value);
    void Quit();  // tells all scripts; the window's loop ends after this frame
    bool IsQuitting() const { return quitting; }

    SpriteLibrary& Sprites() { return *sprites; }
    Renderer& GetRenderer() { return renderer; }
    Font& GetFont();
    const std::filesystem::path& Assets() const { return assets; }

    // Raised in each frame, in this order, for what is no script.
    Signal<> DeviceStep;  // before everything: answers from the network, the device's news
    Signal<> MotionStep;  // tweens, clips, particles; after Update, before LateUpdate
    Signal<> BeforeDraw;  // after layout

    RuntimeParts& Parts() { return *parts; }

  private:
    void FixedSteps();
    void Arrange();
    void Draw();

    static inline bool drawingRequested = true;

    Renderer& renderer;
    std::filesystem::path assets;
    FontFiles fontFiles;
    Vector2 screenSize;
    std::unique_ptr<SpriteLibrary> sprites;
    std::unique_ptr<Font> font;
    std::unique_ptr<RuntimeParts> parts;
    double fixedTime = 0;
    bool focused = true;
    bool paused = false;
    bool quitting = false;
};
