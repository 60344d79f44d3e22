#include "foundation/platform/BrisquelFetchableService.h"

#include <utility>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/FetchableAssets.h"
#include "runtime/templates/Template.h"

namespace {
constexpr std::string_view SplashTaskId = "FetchableSplashBackGroundTask";
constexpr int SplashTaskPriority = 11;
}  // namespace

Until FetchableLoad::Finished() const {
    return Until([state = state] { return state->isFinished; });
}

BrisquelFetchableService::BrisquelFetchableService(FetchableAssets& assets)
    : assets(assets), mainMenuTaskChain(ServiceLocator::Find<MainMenuTaskChainService>()) {
    assets.UpdateCatalogue({*this, &BrisquelFetchableService::PrepareSplash});
}

void BrisquelFetchableService::PrepareSplash(bool catalogueHasChanged) {
    if (!catalogueHasChanged) return;
    isSplashCachedFromLastCatalog.Set(false);
    mainMenuTaskChain.AddTask(
        std::make_shared<GenericSyncTask>(Delegate<>(*this, &BrisquelFetchableService::RunSplashTask)),
        SplashTaskPriority, SplashTaskId);
}

void BrisquelFetchableService::RunSplashTask() {
    if (!splashScreenAssetReference.empty()) LoadSplashInBackGround();
}

// If a newer version takes long to arrive, the one on the device is used instead.
FetchableLoad BrisquelFetchableService::LoadAssetAsync(std::string_view assetRef, Delegate<const Template&> onSuccess,
                                                       Delegate<> onFail) {
    constexpr float Patience = 3;  // seconds
    FetchableLoad load;
    const auto take = [state = load.state, path = std::string(assetRef), onSuccess, onFail](bool isThere) {
        if (std::exchange(state->isFinished, true)) return;
        state->asset = isThere ? Template::Find(path) : nullptr;
        if (state->asset)
            onSuccess(*state->asset);
        else
            onFail();
    };
    if (!assets.IsUpToDate(assetRef) && assets.IsThere(assetRef))
        ServiceLocator::Find<TimeScheduler>().Schedule(Patience, {*this, [take] { take(true); }});
    assets.Fetch(assetRef, {*this, take});
    return load;
}

void BrisquelFetchableService::Download(std::string_view assetRef, Delegate<bool> onDone) {
    assets.Fetch(assetRef, std::move(onDone));
}

bool BrisquelFetchableService::IsThere(std::string_view assetRef) const { return assets.IsThere(assetRef); }

void BrisquelFetchableService::ClearDownload(std::string_view assetRef) { assets.Clear(assetRef); }

void BrisquelFetchableService::InstantiateAsync(std::string_view assetRef, Node& parent, Delegate<Node&> onSuccess,
                                                Delegate<> onFail) {
    LoadAssetAsync(assetRef,
                   {*this,
                    [parent = Ref<Node>(parent), onSuccess, onFail](const Template& asset) {
                        const Ptr<Node> placed = parent ? asset.Place(*parent) : nullptr;
                        if (placed)
                            onSuccess(*placed);
                        else
                            onFail();
                    }},
                   onFail);
}

void BrisquelFetchableService::InstantiateSplashScreen(std::string_view assetRef, Node& parent,
                                                       Delegate<Node&> onSucceeded, Delegate<> onFailed) {
    splashScreenAssetReference = assetRef;
    if (isSplashCachedFromLastCatalog.Get())
        return InstantiateAsync(assetRef, parent, std::move(onSucceeded), std::move(onFailed));
    if (!mainMenuTaskChain.HasTask(SplashTaskId)) LoadSplashInBackGround();
    onFailed();
}

void BrisquelFetchableService::LoadSplashInBackGround() {
    const auto take = [this](bool isThere) {
        isSplashCachedFromLastCatalog.Set(isThere && assets.IsUpToDate(splashScreenAssetReference));
    };
    assets.Fetch(splashScreenAssetReference, {*this, take});
}
