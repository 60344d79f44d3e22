/*
 * Shows the moves or the time left in a level. The controller picks a presenter for the first stop
 * condition that has one, makes it visible and sets it up. The move counter then follows the
 * condition's change signal, while the timer polls its condition in Update. The move counter also
 * keeps a number of pending moves, which it subtracts from the count of the rules, so that the
 * text can lag behind while extra moves are in flight.
 */
#include "board/view/hud/StopConditionPresenters.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "board/engine/LevelStoppingSystem.h"
#include "board/view/hud/ExtraMoveFlowEffect.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<StoppingConditionPresentationController, Base> namedStoppingConditionPresentationController(
    "Zoror3.Presentation.Gameplay.StoppingConditionPresentationController");
const Named<MovementStopConditionPresenter, Base> namedMovementStopConditionPresenter(
    "Zoror3.Presentation.Gameplay.MovementStopConditionPresenter");
const Named<TimeStopConditionPresenter, Base> namedTimeStopConditionPresenter(
    "Zoror3.Presentation.Gameplay.TimeStopConditionPresenter");

// The text's Rig and the zeroed pending count must be in place before the last line, as
// UpdateRemainingMoves uses both. That direct call shows the starting number without waiting for a
// first change.
void MovementStopConditionPresenter::Setup(StopConditinon& stopCondition) {
    movementStopCondition = As<MovementStopCondition>(stopCondition);
    pendingMoves = 0;
    remainMoveTextAnimation = *remainMoveText->GetNode().Get<Rig>();
    changes = movementStopCondition->remainingMovesChanged.Connect(
        *this, &MovementStopConditionPresenter::UpdateRemainingMoves);
    UpdateRemainingMoves(movementStopCondition->RemainingMovements());
}

// Shows the count of the rules less the pending moves: 12 left with 5 pending reads 7. The
// low-move warning goes by the count of the rules instead, so 6 left with 3 pending reads 3 and
// gives no warning yet.
void MovementStopConditionPresenter::UpdateRemainingMoves(int remainingMoveAmount) {
    // The player can already use extra moves that still fly here, so the difference may be negative.
    remainMoveText->SetText(std::to_string(std::max(remainingMoveAmount - pendingMoves, 0)));
    constexpr int FewMoves = 4;
    // The sound needs a crossing: going from 5 to 4 plays it, going from 4 to 3 doesn't. Rising
    // above 4 arms it again.
    const bool wereFewLeft = std::exchange(areFewLeft, remainingMoveAmount <= FewMoves);
    if (areFewLeft && !wereFewLeft) fewMovesLeft->Play();
    const std::string_view clip = areFewLeft ? "LowMoveCount" : "Idle";
    // Comparing clips first keeps the loop from starting over each time the number changes.
    if (remainMoveTextAnimation->PlayingClip() != clip) remainMoveTextAnimation->Play(clip, {.loop = true});
}

void MovementStopConditionPresenter::ChangePendingMoves(int change) {
    pendingMoves += change;
    UpdateRemainingMoves(movementStopCondition->RemainingMovements());
}

// Each flight takes back just its own amount when it lands, so flights may overlap: with 3 and 2
// on their way, 5 are pending, and 2 remain once the first lands. The pending count is raised here
// without a redraw; landing redraws through ChangePendingMoves.
void MovementStopConditionPresenter::HandleExtraMovesEffect(Vector3 from, int moveAmount) {
    pendingMoves += moveAmount;
    Node& effect = extraMoveFlowEffect->Copy(*effectTarget);
    effect.SetActive(true);
    effect.Get<ExtraMoveFlowEffect>()->Play(from, GetNode().WorldPosition(),
                                            {*this, [this, moveAmount] { ChangePendingMoves(-moveAmount); }});
}

// Nothing lowers this amount again except the reset in Setup, so the moves stay hidden for the
// rest of the level.
void MovementStopConditionPresenter::ReduceRemainingMoves(int amount) {
    ChangePendingMoves(amount);
    onRemainingMovesDecreased();  // last, as the number plays only one clip at a time
}

void MovementStopConditionPresenter::Describe(Fields& field) {
    StopConditionPresenter::Describe(field);
    field("remainMoveText", remainMoveText);
    field("extraMoveFlowEffect", extraMoveFlowEffect);
    field("effectTarget", effectTarget);
    field("onRemainingMovesDecreased", onRemainingMovesDecreased);
    field("fewMovesLeft", fewMovesLeft);
}

void TimeStopConditionPresenter::Setup(StopConditinon& stopCondition) {
    timeStopCondition = As<TimeStopCondition>(stopCondition);
    Update();
}

void TimeStopConditionPresenter::Update() {
    if (!timeStopCondition) return;
    const int seconds = static_cast<int>(std::ceil(timeStopCondition->RemainingTime()));
    // Stores the new value and compares it with the old one in one step, so the text is written
    // once a second rather than on each update. The initial -1 makes the first value count as a
    // change.
    if (seconds == std::exchange(shownSeconds, seconds)) return;
    remainingTimeText->SetText(std::to_string(seconds));
}

void TimeStopConditionPresenter::Describe(Fields& field) {
    StopConditionPresenter::Describe(field);
    field("remainingTimeText", remainingTimeText);
}

// Conditions without a presenter are skipped, and the return after the first match leaves later
// ones unshown. If none matches, nothing is set up.
void StoppingConditionPresentationController::Setup(GameplayController& gameplayController) {
    for (StopConditinon* stopCondition : gameplayController.GetSystem<LevelStoppingSystem>()->StopConditions())
        if (const Ptr<StopConditionPresenter> presenter = PresenterOf(*stopCondition)) {
            presenter->SetVisible(true);
            presenter->Setup(*stopCondition);
            return;
        }
}

Ptr<StopConditionPresenter> StoppingConditionPresentationController::PresenterOf(
    const StopConditinon& stopCondition) const {
    if (As<MovementStopCondition>(stopCondition)) return *movementStopConditionPresenter;
    if (As<TimeStopCondition>(stopCondition)) return *timeStopConditionPresenter;
    return nullptr;
}

void StoppingConditionPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("movementStopConditionPresenter", movementStopConditionPresenter);
    field("timeStopConditionPresenter", timeStopConditionPresenter);
}
