#pragma once

#include <filesystem>
#include <memory>

#include "kit/Signal.h"
#include "runtime/Math.h"
#include "runtime/drawing/Font.h"

class Renderer;
class SpriteLibrary;
struct RuntimeParts;

struct RuntimeOptions {
    std::filesystem::path assets = "assets";
    std::filesystem::path drawings = "build/drawings";  // the pictures that the build makes of assets/drawings
    FontFiles fonts = {};
    Vector2 screenSize{1120, 630};  // in points, like the places of pointers
};

// Everything between the game and the device: the tree and its scripts, time, input and drawing. There is only one at a
// time, which Time, Scenes and Input use.
class Runtime {
  public:
    explicit Runtime(Renderer& renderer, const RuntimeOptions& options = {});
    ~Runtime();
    static Runtime& Get();

    // Runs one frame that takes `seconds` of real time. False if nothing was drawn because nothing had changed.
    bool Step(float seconds);
    // Has the next frame drawn, because it will look different. All setters of nodes, graphics and cameras call this.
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

    // Raised in each frame, in this order, for code that is not in a script.
    Signal<> DeviceStep;  // before input and scripts: network answers, news from the device
    Signal<> MotionStep;  // tweens, clips, particles; after Update, before LateUpdate
    Signal<> BeforeDraw;  // after layout

    RuntimeParts& Parts() { return *parts; }

  private:
    void RunFixedSteps();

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
