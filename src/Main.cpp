#include <cstdlib>
#include <exception>

#include "devtools/DevelopmentToolManager.h"
#include "foundation/platform/AssetFolder.h"
#include "foundation/platform/DeviceService.h"
#include "foundation/platform/StoredValues.h"
#include "foundation/platform/SystemClock.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "runtime/device/DesktopDevice.h"
#include "runtime/drawing/InstalledFonts.h"
#include "runtime/drawing/Window.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/WindowLoop.h"
#include "runtime/sound/Sounds.h"
#include "shell/StartUp.h"
#include "shell/framework/DeviceData.h"

namespace {

constexpr const char* Assets = "assets";

// `addresses` lists servers on this computer. If it is empty, the game uses its own servers. The player's game is
// stored separately for each of the two cases.
void Play(const std::string& addresses) {
    const bool hasServerHere = !addresses.empty();
    DeviceService<DesktopDevice> device(DesktopDevice::Installed{
        .company = "Zoror", .appId = "zoror3", .version = "0.1", .versionCode = 1, .hasServerHere = hasServerHere});
    StoredValues values(Quorvix::DeviceData::StoreFolder(device) / (hasServerHere ? "values-online" : "values"));
    if (hasServerHere) values.SetString("GAME_SERVER_URLS", addresses);
    AssetFolder assets(Assets);
    SystemClock clock;
    ServiceLocator::Init();
    for (Service* service : std::initializer_list<Service*>{&device, &values, &assets, &clock})
        ServiceLocator::Register(*service);
    StartUp startUp;

    Window window({.title = "Zoror 3"});
    Runtime runtime(
        window.GetRenderer(),
        {.assets = Assets, .fonts = InstalledFonts, .screenSize = {float(window.Width()), float(window.Height())}});
    startUp.Drive(runtime);
    Scenes::Add("LoadingScene");
    runtime.Step(0);
    window.Swap();  // the first picture is shown before the slow steps that nobody sees
    Sounds::Open();
    DevelopmentToolManager::Open();
    RunInWindow(window, runtime);
}

}  // namespace

int main(int argc, char** argv) {
    try {
        Play(argc > 1 ? argv[1] : "");
        return EXIT_SUCCESS;
    } catch (const std::exception& failure) {
        LogError(failure.what());
        return EXIT_FAILURE;
    }
}
