#include "liveops/events/common/EventScreen.h"

#include "foundation/base/SequentialSortedTaskChain.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/MusicManager.h"
#include "shell/framework/Utilities.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

// The GameManager passes the back key to popups, later in the same frame, but not to screens. While a screen is still
// covered the key is ignored: nobody wants to leave a screen that he does not see yet.
Routine LeaveByBackKey(Ref<GameState> screen) {
    while (true) {
        co_await Quorvix::Utilities::WaitForBackPress();
        const bool isCovered = bool(Scenes::Find<BaseTransitionEffectController>());
        if (!isCovered && !GameManager::Instance()->CurrentPopup()) screen->Back();
    }
}

}  // namespace

void EventScreenOpener::OpenBehindCover(Question<bool> show, Delegate<> onSeen) {
    if (std::exchange(isOpening, true)) return;
    touchDisabler = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>().Get();
    ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(
        look, {*this, [this, show, onSeen](const Template&) { Cover(show, onSeen); }},
        {*this, &EventScreenOpener::Fail});
}

void EventScreenOpener::Cover(const Question<bool>& show, const Delegate<>& onSeen) {
    const auto change = [this, show] {
        isOpening = false;
        const bool comesFromLevel = !Transitions().IsInMap();
        if (!show()) return Fail();
        const Ptr<MusicManager> music = Scenes::Find<MusicManager>();
        if (comesFromLevel && music) music->StartSceneMusic(MapMusic);
    };
    DarkInTransitionEffect().StartTransitionEffect({*this, change}, onSeen);
}

// Stops the menu's tasks first. One that waits for a popup to close would open the next one.
void EventScreenOpener::CloseAllPopups() {
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    GameManager::Instance()->ClosePopup(true);
}

void EventScreenOpener::ListenToBackKey(GameState& screen) { screen.StartRoutine(LeaveByBackKey(screen)); }

void EventScreenOpener::Fail() {
    isOpening = false;
    if (touchDisabler) touchDisabler->Close();
    if (!Transitions().IsInMap()) Transitions().GoToLastMap<DarkInTransitionEffect>();
}
