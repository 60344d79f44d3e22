#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/base/PersistentTypes.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Ptr.h"
#include "runtime/scene/Routine.h"

class FetchableAssets;
class MainMenuTaskChainService;
class Node;
class Template;

// A template that is being loaded, for use in routines:
//
//     const FetchableLoad lobby = assets.LoadAssetAsync("liveops/karting/State_KartingLobby");
//     co_await lobby.Finished();
//     if (lobby.Asset()) …
class FetchableLoad {
  public:
    Until Finished() const;
    Ptr<const Template> Asset() const { return state->asset; }  // none until the load has finished, or if it failed

  private:
    friend class BrisquelFetchableService;
    struct State {
        bool isFinished = false;
        Ptr<const Template> asset;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};

// Loads templates by their paths, whether they came with the game or have to be downloaded first. It updates the
// catalogue when it is made. If that has changed, the splash is downloaded again while the main menu is open.
class BrisquelFetchableService : public virtual Service {
  public:
    explicit BrisquelFetchableService(FetchableAssets& assets);

    FetchableLoad LoadAssetAsync(std::string_view assetRef, Delegate<const Template&> onSuccess = {},
                                 Delegate<> onFail = {});
    void InstantiateAsync(std::string_view assetRef, Node& parent, Delegate<Node&> onSuccess, Delegate<> onFail = {});

    // For templates that should be on the device before they are needed, and removed afterwards.
    void Download(std::string_view assetRef, Delegate<bool> onDone);
    bool IsThere(std::string_view assetRef) const;  // in any version
    void ClearDownload(std::string_view assetRef);

    // Succeeds only if the splash is on the device already. Otherwise it fails, and loads the splash for a later start.
    void InstantiateSplashScreen(std::string_view assetRef, Node& parent, Delegate<Node&> onSucceeded,
                                 Delegate<> onFailed);
    void LoadSplashInBackGround();

  private:
    void PrepareSplash(bool catalogueHasChanged);
    void RunSplashTask();

    FetchableAssets& assets;
    MainMenuTaskChainService& mainMenuTaskChain;
    std::string splashScreenAssetReference;
    PersistentBool isSplashCachedFromLastCatalog{"BrisquelFetchableService_IsSplashCachedFromLastCatalog"};
};
