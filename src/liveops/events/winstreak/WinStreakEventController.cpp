/*
 * Runs the win streak: it turns the wins in a row into a step, shows that step in a popup and on
 * hooks, and lets the next level begin with the step's pieces. DoesLevelCount decides alike
 * whether a level counts for the run, gets a hook and receives pieces. Popups and hooks are loaded
 * asynchronously, so their setup happens in callbacks.
 */
#include "liveops/events/winstreak/WinStreakEventController.h"

#include "board/engine/TileRandomPlacementSystem.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/screen/GameplayState.h"
#include "liveops/events/common/Hooks.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "liveops/events/winstreak/WinStreakHook.h"
#include "liveops/events/winstreak/WinStreakPopup.h"
#include "liveops/events/winstreak/WinStreakTilePlacerPresentationHandlerImp.h"
#include "liveops/events/winstreak/WinStreakTileRandomPlacer.h"
#include "runtime/templates/Template.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace WinStreak {

namespace {

const LiveEvent<WinStreakEventMetaData, WinStreakEventController> winStreak(
    "Zoror3.LiveOps.WinStreak.Data.WinStreakEventMetaData", "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot");

bool DoesLevelCount() { return OrdinaryLevel::Current().has_value(); }

}  // namespace

WinStreakEventController::WinStreakEventController(const WinStreakEventMetaData& data)
    : data(data),
      run(stored.winsCount, {*this, &DoesLevelCount}),
      warning({.priority = RewardLossWarningsPriorities::WinStreak,
               .atStake = {*this, &Streak::StepsAtStake},
               .look = look.PathOf("RewardLoss"),
               .show = {*this, &Streak::ShowStepAtStake}}) {}

// If several steps are reached, the last one in the list counts, whatever the others need.
int WinStreakEventController::StepReachedWith(int wins) const {
    // With steps that need 1, 3 and 5 wins, 4 wins give index 1. If no step is reached, the result
    // stays -1.
    int reached = -1;
    for (std::size_t i = 0; i < steps.size(); ++i)
        if (steps[i].neededWinsCount <= wins) reached = int(i);
    return reached;
}

void WinStreakEventController::ShowStepAtStake(Node& sign, int atStake) {
    // atStake is a number of steps, as StepsAtStake counts them, so 1 stands for steps[0].
    sign.FindNode("icon")->Get<Image>()->SetSprite(steps.at(atStake - 1).stepIcon);
}

// The turn ends in the callback, so the menu's turn lasts until the popup has been set up.
void WinStreakEventController::Show(AfterConfirm afterConfirm, MenuTurn turn) {
    const auto setUp = [this, afterConfirm, turn](WinStreakPopup& popup) {
        popup.Setup(*this, afterConfirm == AfterConfirm::OpenLevelInfo);
        turn.End();
    };
    OpenPopupAsync<WinStreakPopup>(look.PathOf("WinStreakPopup"), {*this, setUp});
}

void WinStreakEventController::HangOn(HookContainer& hooks) {
    if (!DoesLevelCount()) return;
    // The hook is set up before it is hung into the container. The free HangOn needs its leading
    // colons, because the member of the same name hides it.
    const auto hang = [this, &hooks](Node& hook) {
        hook.Find<WinStreakHook>()->Setup(*this);
        ::HangOn(hooks, *hook.Find<WinStreakHook>());
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(look.PathOf("WinStreakHook"), hooks.GetNode(),
                                                                      {hooks, hang});
}

void WinStreakEventController::PlaceTiles() {
    const Ptr<GameplayState> level = As<GameplayState>(GameManager::Instance()->CurrentState());
    const int step = CurrentStepIndex();
    // Below the first step there are no pieces to place, and -1 would be no valid index for steps
    // below.
    if (!level || step < 0 || !DoesLevelCount()) return;

    using View = WinStreakTilePlacerPresentationHandlerImp;
    Node& container = level->Hud().GetNode();
    const Ptr<const Template> molde = Template::Find(look.PathOf("TilePlacing"));
    // A look without this template gets a bare view. That one has no tiles pack, so it places its
    // pieces without animation.
    Ptr<View> view = molde ? molde->Place<View>(container) : nullptr;
    if (!view) view = container.AddChild("tilePlacing").AddScript<View>();

    GameplayController& game = level->Controller();
    auto& placer = game.Memory().New<WinStreakTileRandomPlacer>(game, *view);
    for (const Type* tile : steps[step].Tiles()) placer.AddTilesToPlace(*tile);
    game.GetSystem<TileRandomPlacementSystem>()->AddTilePlacer(placer);
}

}  // namespace WinStreak
