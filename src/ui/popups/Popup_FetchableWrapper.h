#pragma once

#include <functional>
#include <string_view>

#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"

// Releases a template when the popup that was made of it is destroyed.
class FetchableMemoryCleaner : public Script {
  public:
    explicit FetchableMemoryCleaner(std::string path) : path(std::move(path)) {}

  protected:
    void OnDestroyed() override { Template::Forget(path); }

  private:
    const std::string path;
};

// Takes the place of a popup whose template is still being downloaded, and opens that popup afterwards. Only this
// wrapper holds the callbacks that wait for the popup, so closing it drops them, even if the download goes on.
class Popup_FetchableWrapper : public GameState {
  public:
    template <class T>
    void Setup(std::string_view reference, Delegate<T&> onComplete, Delegate<> onError) {
        open = [onComplete = std::move(onComplete)](const Template& loaded) {
            const auto setUp = [&](T& popup) {
                popup.GetNode().template AddScript<FetchableMemoryCleaner>(loaded.Path());
                onComplete(popup);
            };
            return bool(GameManager::Instance()->OpenPopup<T>(loaded, setUp));
        };
        onFailed = std::move(onError);
        ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(
            reference, {*this, &Popup_FetchableWrapper::Open}, {*this, &Popup_FetchableWrapper::Fail});
    }
    void Back() override {}

  private:
    void Open(const Template& loaded);
    void Fail();

    std::function<bool(const Template&)> open;
    Delegate<> onFailed;
};

// Opens a popup that may have to be downloaded first. If the download fails, or something else closes all popups
// meanwhile, `onOpened` is never called. A MenuTurn or a Completion that it holds then answers by itself.
template <class T>
void OpenPopupAsync(std::string_view reference, Delegate<T&> onOpened, Delegate<> onFailed = {}) {
    GameManager::Instance()->OpenPopup<Popup_FetchableWrapper>(reference, std::move(onOpened), std::move(onFailed));
}
