#include "social/view/tabs/TabServices.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "map/story/TaskManager.h"
#include "map/story/TasksPopupPages.h"
#include "runtime/device/Device.h"
#include "shell/framework/GameManager.h"
#include "social/view/tabs/SocialAlbumTab.h"
#include "ui/PresentationElementActivation.h"

namespace {

const PersistentBool arePassedPostsUnlocked("IsPassedScenarioSocialAlbumPostsUnlocked");

SocialAlbumPostsDataBase LoadPosts() {
    auto posts = Load<SocialAlbumPostsDataBase>("story/album");
    return posts ? std::move(*posts) : SocialAlbumPostsDataBase();
}

// Unlocks the pictures of stories that were played before there was an album, or on another phone.
void UnlockPassedPosts(const SocialAlbumController& album) {
    if (arePassedPostsUnlocked.Get()) return;
    TaskManager& tasks = Tasks();
    for (const TaskConfig* task : tasks.GetAllDoneTasks())
        for (const ScenarioItem& item : tasks.GetScenarioItems(*task))
            if (item.scenarioType == ScenarioType::SocialAlbumPost) album.UnlockPost(item.string_0);
    arePassedPostsUnlocked.Set(true);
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

    TasksPopupPages& pages = ServiceLocator::Find<TasksPopupPages>();
    pages.Bring(TasksPage::SocialAlbum, "Moldes/social/Album");
    if (!ServiceLocator::Find<PresentationElementActivationStateCenter>().IsActive(PresentationElement::News)) return;
    pages.Bring(TasksPage::News, "Moldes/social/NewsBox");
    pages.Mark(TasksPage::News, "Moldes/social/NewsMark");
}

// A save contains the finished tasks, but not the album's pictures. They are unlocked again at the next start.
void TabServices::OnGameRestored() { arePassedPostsUnlocked.Set(false); }
