#pragma once

#include <string_view>

#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"

// Lets go of a template with the popup that was made of it.
class FetchableMemoryCleaner : public Script {
  public:
    explicit FetchableMemoryCleaner(std::string path) : path(std::move(path)) {}

  protected:
    void OnDestroyed() override { Template::Forget(path); }

  private:
    const std::string path;
};

// Stands in the place of a popup whose template is still being downloaded, and opens it when it has come.
class Popup_FetchableWrapper : public GameState {
  public:
    template <class T>
    void Setup(std::string_view reference, Delegate<T&> onComplete, Delegate<> onError) {
        ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(
            reference,
            {*this,
             [this, onComplete, onError](const Template& loaded) {
                 Close();
                 const auto setUp = [&](T& popup) {
                     popup.GetNode().template AddScript<FetchableMemoryCleaner>(loaded.Path());
                     onComplete(popup);
                 };
                 if (!GameManager::Instance()->OpenPopup<T>(loaded, setUp)) onError();
             }},
            {*this, [this, onError] {
                 Close();
                 onError();
             }});
    }
    void Back() override {}
};

// Opens a popup that may have to be downloaded first. When that fails, what waited for it is dropped.
template <class T>
void OpenPopupAsync(std::string_view reference, Delegate<T&> onOpened, Delegate<> onFailed = {}) {
    GameManager::Instance()->OpenPopup<Popup_FetchableWrapper>(reference, std::move(onOpened), std::move(onFailed));
}
