#include "shell/MainGameTransitionManager.h"

#include "board/view/screen/CampaignGameplayState.h"
#include "foundation/base/Events.h"
#include "map/State_MapStandIn.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/MusicManager.h"

namespace {
constexpr int MapMusic = 0;
}

void MainGameTransitionManager::GoToLastMap(std::unique_ptr<TransitionEffect> effect, bool keepPopups,
                                            Delegate<> onMapLoadComplete) {
    if (isMoving) return;
    if (!keepPopups) GameManager::Instance()->ClosePopup(true);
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
        GameManager& screens = *GameManager::Instance();
        screens.ClosePopup(true);
        const Ptr<CampaignGameplayState> level = screens.GoToState<CampaignGameplayState>();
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
    const Ptr<State_MapStandIn> map = GameManager::Instance()->GoToState<State_MapStandIn>();
    if (!isContinue) {
        if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StartSceneMusic(MapMusic, 2);
        map->OpenMainMenu();
    }
    onMapLoadComplete();
}

bool MainGameTransitionManager::IsInCampaign() const {
    return bool(As<CampaignGameplayState>(GameManager::Instance()->CurrentState()));
}
