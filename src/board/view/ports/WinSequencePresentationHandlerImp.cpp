/*
 * Shows what follows a win. One handler opens the celebration popup, brings in the coin counter
 * and throws the remaining moves onto the board as explosives; the other lets coins fly to that
 * counter when pieces go off. Both reach the hud and the counter through the `GameplayState` given
 * in `Setup`, which must come first. A skip goes from the popup to the rules, and `HandleSkipping`
 * then sets a flag that the running placement checks before each tile.
 */
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/hud/PowerUpSelectionInputHandler.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "board/view/ports/Movements.h"
#include "board/view/screen/GameplayState.h"
#include "board/view/screen/PresentationController.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "ui/level/Popup_WinBase.h"

namespace {

// Celebrates a win: the goals make room for the coins, and the moves that are left fly onto the board.
class WinSequencePresentationHandlerImp : public PresentationController, public WinSequencePresentationHandler {
  public:
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }

    void HandleActivation(Delegate<> onReadyForActivation) override;
    void HandleSkipping() override;
    void PlaceExplosives(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onPlaced,
                         Delegate<> onCompleted) override;
    void HandleFinishing() override;

    void Describe(Fields& field) override;

  private:
    void ShowGainedCoins(Delegate<> onShown);
    Routine Place(std::vector<TileToPlace> tiles, Delegate<TileToPlace> onPlaced, Delegate<> onCompleted);
    void Land(const TileToPlace& tile, const Delegate<TileToPlace>& onPlaced);

    Ref<GameplayState> gameplayState;
    Ref<Node> placementFlowMolde;
    Ref<Node> placementEffect;
    Ref<Node> targetTransform;  // holds the flying pieces
    CurvedMovementInfo flowMovement;
    // Waited once before the first tile; `intervalDelay` follows after each tile thrown.
    float initalDelay = 0;  // seconds
    float intervalDelay = 0;
    Ref<Popup_WinCeleberation> winCeleberationPopup;
    // Shared between `HandleSkipping` and the routine in `Place`; it is reset at each activation.
    bool isSkipped = false;
};

// Special pieces that go off after a win pay coins, which fly to their counter.
class FinalScorePresentationHandlerImp : public PresentationController, public FinalScorePresentationHandler {
  public:
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }
    void HandleScoreAddition(int number, Tile& tile) override;

    void Describe(Fields& field) override;

  private:
    Ref<GameplayState> gameplayState;
    Ref<Node> coinMolde;
    Ref<Node> targetTransform;
    CurvedMovementInfo coinMovement;
};

const Named<WinSequencePresentationHandlerImp, Base> namedWinSequencePresentationHandlerImp(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.WinSequencePresentationHandlerImp");
const Named<FinalScorePresentationHandlerImp, Base> namedFinalScorePresentationHandlerImp(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.FinalScorePresentationHandlerImp");

}  // namespace

void WinSequencePresentationHandlerImp::HandleActivation(Delegate<> onReadyForActivation) {
    // Cleared first, or a skip from an earlier win would stop this placement before its first
    // tile.
    isSkipped = false;
    gameplayState->GainedCoins().Setup(gameplayState->Controller());
    if (const auto aiming = Scenes::Find<PowerUpSelectionInputHandler>()) aiming->Disable();  // it darkens the screen
    winCeleberationPopup = *GameManager::Instance()->OpenPopup<Popup_WinCeleberation>();
    // The popup gets two callbacks: the first skips by way of the rules, not directly here, so
    // they learn of it too; the second brings in the coins and lets the sequence go on.
    winCeleberationPopup->Setup(
        {*this, [this] { gameplayState->Controller().GetSystem<LevelWinSequenceSystem>()->Skip(); }},
        {*this, [this, onReadyForActivation] { ShowGainedCoins(onReadyForActivation); }});
}

void WinSequencePresentationHandlerImp::ShowGainedCoins(Delegate<> onShown) {
    // Without coins the goals stay where they are, and the rules may go on at once.
    if (!gameplayState->PaysCoins()) return onShown();
    // One after the other: the counter appears only when the goals have gone, and `onShown` waits
    // for both.
    gameplayState->Hud().Goals().Disappear({*this, [this, onShown] { gameplayState->GainedCoins().Appear(onShown); }});
}

void WinSequencePresentationHandlerImp::PlaceExplosives(std::span<const TileToPlace> tilesToPlace,
                                                        Delegate<TileToPlace> onPlaced, Delegate<> onCompleted) {
    // The tiles are copied into a vector, because the routine outlives this call and a span would
    // not keep the caller's list alive.
    StartRoutine(Place({tilesToPlace.begin(), tilesToPlace.end()}, std::move(onPlaced), std::move(onCompleted)));
}

// After a skip, no further tile starts.
Routine WinSequencePresentationHandlerImp::Place(std::vector<TileToPlace> tiles, Delegate<TileToPlace> onPlaced,
                                                 Delegate<> onCompleted) {
    co_await Seconds(initalDelay);
    MovementStopConditionPresenter& moves = gameplayState->Hud().StoppingCondition().MovementPresenter();
    for (const TileToPlace& tile : tiles) {
        if (isSkipped) break;
        // Counts down when a tile starts, not when it lands, so after a skip the display has lost
        // only the moves that were really thrown.
        moves.ReduceRemainingMoves(1);
        CurvedMovementInfo movement = flowMovement;
        // Mirrors the curve for about half of the tiles. It works on a copy, so the configured
        // angle keeps its sign.
        if (Random::Shared().Unit() < 0.5) movement.forceAngle = -movement.forceAngle;
        Movements::Throw(*placementFlowMolde, *targetTransform, moves.GetNode().WorldPosition(),
                         {&tile.targetCellStack, 1}, movement, {},
                         {*this, [this, tile, onPlaced] { Land(tile, onPlaced); }});
        co_await Seconds(intervalDelay);
    }
    // Comes one interval after the last tile started, which need not be after it landed, and also
    // follows a skip. `onPlaced` is what tells of a landing.
    onCompleted();
}

void WinSequencePresentationHandlerImp::Land(const TileToPlace& tile, const Delegate<TileToPlace>& onPlaced) {
    Node& effect = placementEffect->Copy(*targetTransform);
    // The effect is placed before it is activated, so it can't flash up where the molde lies.
    effect.SetWorldPosition(ViewOf(*tile.targetCellStack).WorldPosition());
    effect.SetActive(true);
    onPlaced(tile);
}

void WinSequencePresentationHandlerImp::HandleSkipping() {
    // Stops only tiles that haven't started; those in the air still land and report.
    isSkipped = true;
    HandleFinishing();
    gameplayState->GainedCoins().UpdateCoins(false);
}

void WinSequencePresentationHandlerImp::HandleFinishing() {
    // Checked because this can run a second time, after a skip has already closed the popup.
    if (winCeleberationPopup) winCeleberationPopup->Close();
}

void WinSequencePresentationHandlerImp::Describe(Fields& field) {
    PresentationController::Describe(field);
    field("placementFlowMolde", placementFlowMolde);
    field("placementEffect", placementEffect);
    field("targetTransform", targetTransform);
    field("flowMovement", flowMovement);
    field("initalDelay", initalDelay);
    // The popup, the skip flag and the game state are missing from these fields because they are
    // set while the game runs.
    field("intervalDelay", intervalDelay);
}

void FinalScorePresentationHandlerImp::HandleScoreAddition(int number, Tile& tile) {
    // Levels that pay no coins have no counter on the screen, so no coin may fly.
    if (!gameplayState->PaysCoins()) return;
    const Vector3 from = ViewOf(*tile.Parent()).WorldPosition();
    GainedCoinsPresentationController& counter = gameplayState->GainedCoins();
    CurvedMovementInfo movement = coinMovement;
    for (int i = 0; i < number; ++i) {
        // The turns add up, since `movement` is kept through the loop: from an angle of 90 the
        // coins get 90, 40, -60 and -210. The copy keeps `coinMovement` as it was for the next
        // tile.
        movement.forceAngle -= 50.f * static_cast<float>(i);  // so that they spread
        Node& coin = coinMolde->Copy(*targetTransform);
        coin.SetWorldPosition(from);
        coin.SetActive(true);
        // The counter goes up by one as each coin arrives, not by `number` at the start. A coin
        // that is gone already still counts.
        const auto arrive = [&counter, coin = Ref(coin)] {
            if (coin) coin->Destroy();
            counter.AddCoin(1);
        };
        // The callback is bound to the counter, the object it uses, and not to this handler.
        Movements::Gather(coin, *targetTransform, counter.ExplosionCoinTargetPosition(), movement, {counter, arrive});
    }
}

void FinalScorePresentationHandlerImp::Describe(Fields& field) {
    PresentationController::Describe(field);
    field("coinMolde", coinMolde);
    field("targetTransform", targetTransform);
    field("coinMovement", coinMovement);
}
