#include "board/view/screen/BoardEffects.h"

#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/model/kinds/Explosives.h"
#include "board/view/screen/GameplayState.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Time.h"

const Named<ClosingBoardEffectController, Base> namedClosingBoardEffectController(
    "Zoror3.Presentation.Gameplay.ClosingBoardEffectController");
const Named<GameplayCameraShakePresentation, Base> namedGameplayCameraShakePresentation(
    "Zoror3.Presentation.Gameplay.GameplayCameraShakePresentation");

namespace {

constexpr float ShakeDuration = 1;
constexpr int LeastShakingCombo = 4;

Vector3 RandomPointInBall() {
    Random& random = Random::Shared();
    Vector3 point;
    do point = {random.Range(-1.f, 1.f), random.Range(-1.f, 1.f), random.Range(-1.f, 1.f)};
    while (point.Length() > 1);
    return point;
}

}  // namespace

void ClosingBoardEffectController::CloseBoard(Delegate<> onCloseBoard) {
    if (std::exchange(isStarted, true)) return;
    const auto finish = [this, onCloseBoard] {
        isStarted = false;
        onCloseBoard();
    };
    Sequence()
        .Then(FadeTo(*board, 0, closingTime).SetEase(Ease::InQuad))
        .Together(ScaleTo(board->GetNode(), 0.6f, closingTime).SetEase(Ease::InBack))
        .OnComplete({*this, finish});
}

void ClosingBoardEffectController::Describe(Fields& field) {
    Base::Describe(field);
    field("board", board);
    field("closingTime", closingTime);
}

void GameplayCameraShakePresentation::Setup(GameplayState& gameState) {
    originalLocalPosition = boardGame->Position();
    explosions = gameState.Controller().GetSystem<ExplosionActivationSystem>()->onTileExplosion.Connect(
        *this, &GameplayCameraShakePresentation::OnTileExplosion);
    combos = gameState.Controller().GetSystem<RainbowGenerationSystem>()->onTileExplosion.Connect(
        *this, &GameplayCameraShakePresentation::OnExplosionCombo);
}

void GameplayCameraShakePresentation::OnTileExplosion(ExplosiveTile& tile) {
    if (As<TNTBarrel>(tile)) ShakeCamera(ShakeDuration);
}

void GameplayCameraShakePresentation::OnExplosionCombo(int comboAmount) {
    if (comboAmount >= LeastShakingCombo) ShakeCamera(ShakeDuration);
}

void GameplayCameraShakePresentation::ShakeCamera(float duration) { StartRoutine(Shake(duration)); }

Routine GameplayCameraShakePresentation::Shake(float duration) {
    for (float elapsed = 0; elapsed < duration; elapsed += Time::Delta()) {
        boardGame->SetPosition(originalLocalPosition + RandomPointInBall());
        co_await NextFrame();
    }
    boardGame->SetPosition(originalLocalPosition);
}

void GameplayCameraShakePresentation::Describe(Fields& field) {
    PresentationController::Describe(field);
    field("boardGame", boardGame);
}
