#include "shell/MainGameTransitionManager.h"

#include "board/view/screen/CampaignGameplayState.h"
#include "foundation/base/Events.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/MusicManager.h"
#include "ui/mainmenu/Popup_MainMenu.h"

namespace {

// Stops the menu's tasks first: one that waits for a popup to close would open the next.
void CloseAllPopups() {
    ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    GameManager::Instance()->ClosePopup(true);
}

}  // namespace

void MainGameTransitionManager::GoToMap(std::unique_ptr<TransitionEffect> effect, std::string_view mapId,
                                        bool keepPopups, Delegate<> onMapLoadComplete) {
    if (isMoving) return onMapLoadComplete();
    const auto tellArrival = [this] { Events().Propagate(OnMainMenuTransitionEffectCompletedEvent(), this); };
    const auto openMap = [this, id = std::string(mapId), keepPopups, onMapLoadComplete] {
        if (!keepPopups) CloseAllPopups();  // only now that the screen is dark, as what lies behind them lights up
        OpenMapAndSetup(id, keepPopups, onMapLoadComplete);
    };
    Move(*effect, {*this, openMap}, {*this, tellArrival});
}

void MainGameTransitionManager::GoToLevel(BoardConfig& boardConfig, int selectedLevelIndex) {
    GoToScreen([&boardConfig, selectedLevelIndex] {
        const Ptr<CampaignGameplayState> level = GameManager::Instance()->GoToState<CampaignGameplayState>();
        return level && level->Setup(boardConfig, selectedLevelIndex);
    });
}

void MainGameTransitionManager::GoToScreen(std::function<bool()> open) {
    if (isMoving) return;
    DarkInTransitionEffect effect;
    const auto switchScreens = [this, open] {
        CloseAllPopups();
        if (!open()) OpenMapAndSetup({}, false, {});
    };
    Move(effect, {*this, switchScreens});
}

void MainGameTransitionManager::Move(TransitionEffect& effect, Delegate<> switchScreens, Delegate<> onArrived) {
    isMoving = true;
    const auto onCovered = [this, switchScreens] {
        isMoving = false;
        switchScreens();
    };
    effect.StartTransitionEffect({*this, onCovered}, std::move(onArrived));
}

void MainGameTransitionManager::OpenMapAndSetup(std::string_view mapId, bool isContinue,
                                                const Delegate<>& onMapLoadComplete) {
    MapManager& maps = Maps();
    const Ptr<State_Map> map = mapId.empty() ? maps.OpenLastLoadedMap() : maps.OpenMap(mapId);
    if (!map) return onMapLoadComplete();
    const auto onEntered = [this, isContinue, onMapLoadComplete] {
        if (!isContinue) OpenMainMenu();  // it is a popup, too, and has been closed with the others
        onMapLoadComplete();
    };
    map->Setup({*this, onEntered});
}

void MainGameTransitionManager::OpenMainMenu() {
    if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StartSceneMusic(MapMusic);
    GameManager::Instance()->OpenPopup<Popup_MainMenu>();
}

bool MainGameTransitionManager::IsInCampaign() const {
    return bool(As<CampaignGameplayState>(GameManager::Instance()->CurrentState()));
}

bool MainGameTransitionManager::IsInMap() const { return Maps().IsInMap(); }
