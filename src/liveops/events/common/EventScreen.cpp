#include "liveops/events/common/EventScreen.h"

#include "foundation/base/SequentialSortedTaskChain.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/MusicManager.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

constexpr int MapMusic = 0;

GameTransitionManager& Transitions() { return ServiceLocator::Find<GameTransitionManager>(); }

}  // namespace

void EventScreenOpener::OpenBehindCover(Delegate<> show, Delegate<> onSeen) {
    if (std::exchange(isOpening, true)) return;
    touchDisabler = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>().Get();
    ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(
        look, {*this, [this, show, onSeen](const Template&) { Cover(show, onSeen); }},
        {*this, &EventScreenOpener::Fail});
}

void EventScreenOpener::Cover(const Delegate<>& show, const Delegate<>& onSeen) {
    const auto change = [this, show] {
        isOpening = false;
        const bool comesFromLevel = !Transitions().IsInMap();
        ServiceLocator::Find<MainMenuTaskChainService>().Stop();
        GameManager::Instance()->ClosePopup(true);
        show();
        const Ptr<MusicManager> music = Scenes::Find<MusicManager>();
        if (comesFromLevel && music) music->StartSceneMusic(MapMusic, 2);
    };
    DarkInTransitionEffect().StartTransitionEffect({*this, change}, onSeen);
}

void EventScreenOpener::Fail() {
    isOpening = false;
    if (touchDisabler) touchDisabler->Close();
    LeaveForTheMap();
}

void EventScreenOpener::LeaveForTheMap() {
    if (!Transitions().IsInMap()) Transitions().GoToLastMap<DarkInTransitionEffect>();
}
