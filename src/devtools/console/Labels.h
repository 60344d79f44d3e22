#pragma once

#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "runtime/interface/Text.h"

namespace Quorvix::Console {

// How many frames a second the game draws.
class FPS : public Base {
  public:
    static Color ColorFor(float framesPerSecond);
    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void Update() override;

  private:
    Routine Refresh();

    Ref<Text> fpsLabel;
    float frequency = 0.5f;  // seconds between two updates
    int nbDecimal = 1;
    float accum = 0;
    int frames = 0;
};

// The version, the device and its memory.
class Info : public Base {
  public:
    static std::string DisplayDeviceID(std::string_view id);  // in groups of four
    static std::string GetSystemInfo();
    // Lets other code change the label's text.
    static void SetOnDisplayInfo(Question<std::string, std::string> change);

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;

  private:
    Routine Refresh();

    Ref<Text> label;
    Ref<Text> systemInfo;
};

// Shares a picture of the screen.
class Screenshot : public Base {
  public:
    void CaptureAndShare();
    void Describe(Fields& field) override;

  private:
    Routine Capture();
};

}  // namespace Quorvix::Console
