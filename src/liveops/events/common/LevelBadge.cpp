#include "liveops/events/common/LevelBadge.h"

#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "liveops/events/common/Hooks.h"

LevelBadge::LevelBadge(On place, std::string look, Question<int> howMuch, Delegate<Node&, int> show)
    : place(place), look(std::move(look)), howMuch(std::move(howMuch)), show(std::move(show)) {}

void LevelBadge::OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened) {
    const int count = place == On::LevelInfo ? howMuch() : 0;
    if (count == 0) return;
    HookContainer& hooks = opened.levelInfoPopup.GetHookContainer();
    const auto hang = [show = show, count, &hooks](Node& badge) {
        show(badge, count);
        HangOn(hooks, *badge.Find<HookItem>());
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(look, hooks.GetNode(), {hooks, hang});
}

void LevelBadge::OnLevelStarted(const LevelStartedEvent& started) {
    const Ptr<GameplayState> screen = As<GameplayState>(started.currentGameplayState);
    const int count = screen && place == On::Board ? howMuch() : 0;
    if (count == 0) return;
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(
        look, screen->Hud().RightSide(), {*screen, [show = show, count](Node& badge) { show(badge, count); }});
}
