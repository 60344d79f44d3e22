#include "social/view/tabs/TabServices.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "map/story/Popup_Tasks.h"
#include "map/story/TaskManager.h"
#include "runtime/device/Device.h"
#include "shell/framework/GameManager.h"
#include "social/view/tabs/SocialAlbumTab.h"
#include "social/view/tabs/TaskPages.h"

namespace {

SocialAlbumPostsDataBase LoadPosts() {
    auto posts = Load<SocialAlbumPostsDataBase>("story/album");
    return posts ? std::move(*posts) : SocialAlbumPostsDataBase();
}

// For stories that were played before there was an album.
void UnlockPassedPosts(const SocialAlbumController& album) {
    const PersistentBool isDone("IsPassedScenarioSocialAlbumPostsUnlocked");
    if (isDone.Get()) return;
    TaskManager& tasks = ServiceLocator::Find<TaskManager>();
    for (const TaskConfig* task : tasks.GetAllDoneTasks())
        for (const ScenarioItem& item : tasks.GetScenarioItems(*task))
            if (item.scenarioType == ScenarioType::SocialAlbumPost) album.UnlockPost(item.string_0);
    isDone.Set(true);
}

}  // namespace

TabServices::TabServices() : album(LoadPosts()), news(ServiceLocator::Find<Device>().Version()) {
    const auto show = [](const SocialAlbumPost& post, Delegate<> onClosed) {
        const auto picture = GameManager::Instance()->OpenPopup<Popup_SocialAlbumPicturePresenter>(post);
        if (!picture) return onClosed();
        picture->OnCloseEvent.Add(std::move(onClosed));
    };
    album->SetPresenter({*this, show});
    UnlockPassedPosts(*album);

    // The screens are still being made.
    const auto addPages = [](GameState& opened) {
        if (As<Popup_Tasks>(opened)) TaskPages::AddTo(opened.GetNode());
    };
    const auto watch = [this, addPages] { GameManager::Instance()->OnOpenState.Add({*this, addPages}); };
    ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, watch});
}
