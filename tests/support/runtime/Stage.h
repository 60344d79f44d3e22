#pragma once

#include <GLES3/gl3.h>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <string_view>
#include <unistd.h>

#include "runtime/drawing/InstalledFonts.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/Window.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"

// The runtime without a screen and with its own clock, for tests that tap nodes by name and look at pictures.
//
//     Stage stage;
//     stage.Open<Popup_Gift>("Moldes/UI/Popup_Gift")->Setup(50);
//     stage.Tap("closeButton");
//     stage.Run(0.5f);
//
// With SCREEN=840x630 in the environment, tests use a tablet's screen and save their pictures in
// build/pictures/840x630.
class Stage {
  public:
    enum class Show { Nothing, Pictures };  // a stage with pictures takes 0.1 s longer to start

    explicit Stage(Show show = Show::Nothing, std::filesystem::path assets = "assets")
        : window(show == Show::Pictures ? MakeWindow() : nullptr),
          runtime(window ? window->GetRenderer() : nothing,
                  {.assets = std::move(assets), .fonts = InstalledFonts, .screenSize = ScreenSize()}) {
        canvas = Scenes::AddEmpty("Stage").AddChild("Canvas");
        canvas->AddScript<Canvas>();
    }

    virtual ~Stage() = default;

    // The screen's own canvas, 1120 by 630 units.
    Node& Root() { return *canvas; }
    Runtime& GetRuntime() { return runtime; }

    template <class T>
    Ptr<T> Open(std::string_view path) {
        const Ptr<const Template> opened = Template::Find(path);
        return opened ? opened->Place<T>(*canvas) : nullptr;
    }

    // Runs frames of a sixtieth of a second. Returns whether the last one was drawn.
    bool Step(int frames = 1) {
        bool drawn = false;
        for (int i = 0; i < frames; ++i) drawn = runtime.Step(1 / 60.f);
        return drawn;
    }
    void Run(float seconds) { Step(static_cast<int>(seconds * 60 + 0.5f)); }

    void Tap(std::string_view name) {
        Touch(name);
        Input::Release(0, Input::Position());
        Step();
    }
    // Returns false if the condition does not come true in time.
    template <class Condition>
    bool RunUntil(Condition condition, float seconds) {
        for (int frame = 0; frame < seconds * 60 && !condition(); ++frame) Step();
        return condition();
    }
    bool IsOnScreen(const Node& node) const {
        const Vector2 place = PlaceOf(node);
        const Vector2 size = runtime.ScreenSize();
        return place.x >= 0 && place.y >= 0 && place.x < size.x && place.y < size.y;
    }
    void Touch(std::string_view name) {
        const Ptr<Node> node = FindToTouch(name);
        ASSERT_TRUE(node) << "no node is called " << name << WhatIsOpen();
        Step();  // so that everything is laid out as the user sees it
        Input::NoticePopups();
        ASSERT_TRUE(node->FindAbove<Canvas>() || Camera::Main()) << "no camera shows " << node->Path();
        Input::Press(0, PlaceOf(*node));
        Step();
    }
    void Drag(Vector2 from, Vector2 by, int frames = 10) {
        Input::Press(0, from);
        Step();
        for (int i = 1; i <= frames; ++i) {
            Input::Move(0, from + by * (float(i) / float(frames)));
            Step();
        }
        Input::Release(0, from + by);
        Step();
    }

    // Saves build/pictures/<name>.png for people to look at. Only these frames are drawn, as drawing takes the most
    // time.
    void SavePicture(std::string_view name) {
        ASSERT_TRUE(window) << "stage was not made with Show::Pictures";
        glDisable(GL_RASTERIZER_DISCARD);
        Runtime::RequestDrawing();
        Step();
        const std::filesystem::path folder = std::filesystem::path("build/pictures") / ScreenName();
        const std::filesystem::path picture = folder / (std::string(name) + ".png");
        // A test in another process may be saving the same picture.
        const std::filesystem::path own = picture.string() + "-" + std::to_string(getpid());
        EXPECT_TRUE(window->SavePicture(own));
        std::filesystem::rename(own, picture);
        glEnable(GL_RASTERIZER_DISCARD);
    }

  protected:
    virtual std::string WhatIsOpen() const { return {}; }
    virtual Ptr<Node> FindToTouch(std::string_view name) const { return Scenes::FindNode(name); }

  private:
    static Vector2 PlaceOf(const Node& node) {
        const Vector3 middle = node.World() * Vector3(node.LocalRect().Center());
        const Ptr<Canvas> around = node.FindAbove<Canvas>();
        return (around ? around->SeenBy() : *Camera::Main()).WorldToScreen(middle);
    }
    static std::unique_ptr<Window> MakeWindow() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        const Vector2 size = ScreenSize();
        auto made = std::make_unique<Window>(
            WindowOptions{.width = static_cast<int>(size.x), .height = static_cast<int>(size.y)});
        glEnable(GL_RASTERIZER_DISCARD);
        return made;
    }
    static std::string ScreenName() {
        const char* name = std::getenv("SCREEN");
        return name ? name : "";
    }
    static Vector2 ScreenSize() {
        Vector2 size(1120, 630);
        std::sscanf(ScreenName().c_str(), "%fx%f", &size.x, &size.y);
        return size;
    }

    NullRenderer nothing;
    std::unique_ptr<Window> window;
    Runtime runtime;
    Ref<Node> canvas;
};
