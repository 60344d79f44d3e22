#include "foundation/base/Authored.h"
#include "foundation/platform/Base.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/ResourceAssets.h"
#include "kit/ValueType.h"

namespace {

struct SplashScreenSettings {
    void Describe(Fields& field) {
        field("loadingScreen", loadingScreen);
        field("fetchableLoadingScreen", fetchableLoadingScreen);
    }
    ResourceSceneNodeAsset loadingScreen;
    std::string fetchableLoadingScreen;  // empty if there is only the shipped one
};

const Named<SettingsConfigurer<SplashScreenSettings>, AuthoredConfiguration> namedSettings(
    "SplashScreenLocalizationConfigurer");

// Puts the splash screen into the loading scene: the downloaded one if it is on the device, or else the one that came
// with the game.
class LoadingScreenController : public Base {
  protected:
    void OnCreated() override {
        const SplashScreenSettings settings = Authored<SplashScreenSettings>();
        const auto placeShipped = [this, shipped = settings.loadingScreen] {
            if (const Ptr<const Template> screen = shipped.Load()) screen->Place(GetNode());
        };
        if (settings.fetchableLoadingScreen.empty()) return placeShipped();
        ServiceLocator::Find<BrisquelFetchableService>().InstantiateSplashScreen(settings.fetchableLoadingScreen,
                                                                                 GetNode(), {}, {*this, placeShipped});
    }
};

const Named<LoadingScreenController, Base> named("LoadingScreenController");

}  // namespace
