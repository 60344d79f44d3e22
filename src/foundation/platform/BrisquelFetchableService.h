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

// A template on its way, for routines:
//
//     const FetchableLoad lobby = assets.LoadAssetAsync("liveops/karting/State_KartingLobby");
//     co_await lobby.Finished();
//     if (lobby.Asset()) …
class FetchableLoad {
  public:
    Until Finished() const;
    Ptr<const Template> Asset() const { return state->asset; }  // none until then, and when the load failed

  private:
    friend class BrisquelFetchableService;
    struct State {
        bool isFinished = false;
        Ptr<const Template> asset;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
};

// Loads templates by their paths, whether they came with the game or have to be downloaded first. It updates the
// catalogue when it is made, and after a change has the downloaded splash loaded anew while the main menu is open.
class BrisquelFetchableService : public virtual Service {
  public:
    explicit BrisquelFetchableService(FetchableAssets& assets);

    FetchableLoad LoadAssetAsync(std::string_view assetRef, Delegate<const Template&> onSuccess = {},
                                 Delegate<> onFail = {});
    void InstantiateAsync(std::string_view assetRef, Node& parent, Delegate<Node&> onSuccess, Delegate<> onFail = {});

    // For whoever wants to have it on the device before it is needed, and not after it was.
    void Download(std::string_view assetRef, Delegate<bool> onDone);
    bool IsThere(std::string_view assetRef) const;  // in whatever version
    void ClearDownload(std::string_view assetRef);

    // Fails, and loads the splash for a later start, unless it is on the device already.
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
