#include "shell/MainGameTransitionManager.h"

#include "board/view/screen/CampaignGameplayState.h"
#include "foundation/base/Events.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "map/State_MapStandIn.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/MusicManager.h"
#include "ui/mainmenu/Popup_MainMenu.h"

namespace {
constexpr int MapMusic = 0;

// The menu's tasks end first: whoever waits for one of the popups would open the next.
void CloseAllPopups() {
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    GameManager::Instance()->ClosePopup(true);
}

}  // namespace

void MainGameTransitionManager::GoToLastMap(std::unique_ptr<TransitionEffect> effect, bool keepPopups,
                                            Delegate<> onMapLoadComplete) {
    if (isMoving) return;
    if (!keepPopups) CloseAllPopups();
    const auto tellArrival = [this] {
        ServiceLocator::Find<EventManager>().Propagate(OnMainMenuTransitionEffectCompletedEvent(), this);
    };
    Move(*effect, [this, keepPopups, onMapLoadComplete] { OpenMapAndSetup(keepPopups, onMapLoadComplete); },
         {*this, tellArrival});
}

void MainGameTransitionManager::GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) {
    if (isMoving) return;
    DarkInTransitionEffect effect;
    Move(effect, [this, &boardConfig, selectedLevelIndex] {
        CloseAllPopups();
        const Ptr<CampaignGameplayState> level = GameManager::Instance()->GoToState<CampaignGameplayState>();
        if (!level || !level->Setup(boardConfig, selectedLevelIndex)) OpenMapAndSetup(false, {});
    });
}

void MainGameTransitionManager::Move(TransitionEffect& effect, std::function<void()> switchScreens,
                                     Delegate<> onArrived) {
    isMoving = true;
    const auto onCovered = [this, switchScreens] {
        isMoving = false;
        switchScreens();
    };
    effect.StartTransitionEffect({*this, onCovered}, std::move(onArrived));
}

void MainGameTransitionManager::OpenMapAndSetup(bool isContinue, const Delegate<>& onMapLoadComplete) {
    GameManager::Instance()->GoToState<State_MapStandIn>();
    if (!isContinue) {
        if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StartSceneMusic(MapMusic, 2);
        GameManager::Instance()->OpenPopup<Popup_MainMenu>();
    }
    onMapLoadComplete();
}

bool MainGameTransitionManager::IsInCampaign() const {
    return bool(As<CampaignGameplayState>(GameManager::Instance()->CurrentState()));
}
