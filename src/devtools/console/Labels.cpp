/*
 * Fills the console's small labels and takes its screenshots. FPS gathers frame rates in Update,
 * and its routine periodically shows their mean and starts a new one. Info rewrites the version,
 * the device's id and the memory figures twice a second, after passing the first text through a
 * hook that other code may set. Screenshot waits a frame, saves the picture in the cache folder
 * and offers it for sharing.
 */
#include "devtools/console/Labels.h"

#include <algorithm>
#include <fmt/format.h>
#include <malloc.h>
#include <unistd.h>

#include "foundation/base/ServiceLocator.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "runtime/drawing/Renderer.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"
#include "shell/framework/DeviceData.h"

namespace Quorvix::Console {

const Named<FPS, Base> namedFps("Quorvix.Console.FPS");
const Named<Info, Base> namedInfo("Quorvix.Console.Info");
const Named<Screenshot, Base> namedScreenshot("Quorvix.Console.Screenshot");

namespace {

constexpr int Megabyte = 1024 * 1024;

// One hook for the whole program; setting another replaces it.
Question<std::string, std::string>& OnDisplayInfo() {
    static Question<std::string, std::string> change;
    return change;
}

}  // namespace

// From 30 up green, below 10 red, and yellow between them, so exactly 10 is yellow.
Color FPS::ColorFor(float framesPerSecond) {
    if (framesPerSecond >= 30) return {0, 1, 0, 1};
    if (framesPerSecond < 10) return {1, 0, 0, 1};
    return {1, 0.92156863f, 0.015686275f, 1};
}

void FPS::OnEnabled() { StartRoutine(Refresh()); }

void FPS::Update() {
    ++frames;
    // Adds the rate of this single frame: frames of 0.02 and 0.05 seconds add 50 and 20, shown as
    // 35. The check avoids a division by zero.
    if (Time::RealDelta() > 0) accum += 1 / Time::RealDelta();
}

Routine FPS::Refresh() {
    for (;;) {
        // No frame may have been counted yet, as on a pass right after the start.
        const float rate = frames > 0 ? accum / float(frames) : 0;
        // The precision is clamped because fmt throws on a negative one.
        fpsLabel->SetText(fmt::format("FPS:\n{:.{}f}\n", rate, std::clamp(nbDecimal, 0, 10)));
        fpsLabel->SetColor(ColorFor(rate));
        accum = 0;
        frames = 0;
        co_await Seconds(frequency);
    }
}

void FPS::Describe(Fields& field) {
    Base::Describe(field);
    field("fpsLabel", fpsLabel);
    field("frequency", frequency);
    field("nbDecimal", nbDecimal);
}

std::string Info::DisplayDeviceID(std::string_view id) {
    std::string grouped;
    for (std::size_t i = 0; i < id.size(); ++i) {
        // No space comes before the first group or after the last: "abcdefghij" becomes "abcd efgh
        // ij".
        if (i > 0 && i % 4 == 0) grouped += ' ';
        grouped += id[i];
    }
    return grouped;
}

std::string Info::GetSystemInfo() {
    const struct mallinfo2 memory = mallinfo2();
    // The first figure is in megabytes: 1048576 pages of 4096 bytes give 1024 * 4096 / 1024 =
    // 4096. Blocks that malloc maps separately are not part of the arena, so hblkhd is added to
    // both the allocated and the reserved size.
    return fmt::format(
        "System Memory: {}\nTotalAllocatedMemory: {}\nTotalReservedMemory: {}\nTotalUnusedReservedMemory:{}",
        sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024, (memory.uordblks + memory.hblkhd) / Megabyte,
        (memory.arena + memory.hblkhd) / Megabyte, memory.fordblks / Megabyte);
}

void Info::SetOnDisplayInfo(Question<std::string, std::string> change) { OnDisplayInfo() = std::move(change); }

void Info::OnEnabled() { StartRoutine(Refresh()); }

Routine Info::Refresh() {
    for (;;) {
        const std::string text = fmt::format("Ver: {}\nId: {}", ServiceLocator::Find<Device>().Version(),
                                             DisplayDeviceID(DeviceData::DeviceId()));
        // Asked anew on each pass, so a hook set later takes effect at the next refresh.
        label->SetText(OnDisplayInfo() ? OnDisplayInfo()(text) : text);
        systemInfo->SetText(GetSystemInfo());
        co_await Seconds(0.5f);
    }
}

void Info::Describe(Fields& field) {
    Base::Describe(field);
    field("label", label);
    field("systemInfo", systemInfo);
}

void Screenshot::CaptureAndShare() {
    // A second call while the first still waits for its frame replaces it.
    StopRoutines();
    StartRoutine(Capture());
}

Routine Screenshot::Capture() {
    co_await NextFrame();  // by then the button is drawn as released
    Device& device = ServiceLocator::Find<Device>();
    const std::filesystem::path file = device.CacheFolder() / "ConsoleScreenshot.png";
    // If the picture is saved but cannot be shared, its path is logged so that it can still be
    // found.
    if (!Runtime::Get().GetRenderer().ReadPicture().Save(file))
        LogError(fmt::format("{} cannot be written", file.string()));
    else if (!device.Share({.text = {}, .files = {file}}))
        LogInfo("The screen was saved to " + file.string());
}

void Screenshot::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("CaptureAndShare", &Screenshot::CaptureAndShare);
}

}  // namespace Quorvix::Console
