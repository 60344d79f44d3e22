/*
 * Holds the views of two pieces that change before they go. The gas cylinder colours its countdown
 * and plays a clip at the threshold, driven by the model's event and by one call from setup. The
 * eight ball lays its former drawing over itself and fades it out, both when it comes back in
 * another colour and when a goal gathers it.
 */
#include "board/view/pieces/CountdownPresenters.h"

#include "board/model/kinds/Countdowns.h"
#include "board/view/PieceState.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

void GasCylinderTilePresenter::InternalSetup() {
    const Ptr<GasCylinder> cylinder = As<GasCylinder>(GetTile());
    countdownChanged = cylinder->onCountdownChanged.Connect(*this, &GasCylinderTilePresenter::UpdateCountdown);
    countdownText->GetNode().SetActive(true);
    // The event tells only of changes, so the present count is shown by hand. A cylinder that
    // starts exactly at the threshold plays "charge" at once.
    UpdateCountdown(cylinder->CurrentCountdown());
}

void GasCylinderTilePresenter::UpdateCountdown(int countdown) {
    constexpr Color alarm = Color::FromBytes(0xe0182dff);
    // With a threshold of 3, a count of 4 keeps usualColor, 3 turns to the alarm colour and plays
    // the clip, and 2 keeps the alarm colour without playing it again.
    countdownText->SetColor(countdown > criticalLevelThreshold ? usualColor : alarm);
    if (countdown == criticalLevelThreshold) Play("charge");
}

void GasCylinderTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().CurrentLevel() < 1) countdownText->GetNode().SetActive(false);
    TilePresenter::PlayHitAnimation(std::move(onCompleted));
}

void GasCylinderTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("criticalLevelThreshold", criticalLevelThreshold);
    field("countdownText", countdownText);
    field("usualColor", usualColor);
}

void EightBallTilePresenter::InternalSetup() {
    const TileColor before = As<EightBall>(GetTile())->previousColor;
    overlay->GetNode().SetActive(false);
    if (before != TileColor::None) FadeAway("board/eight-ball-" + LowerNameOf(before));
}

void EightBallTilePresenter::FadeAway(std::string_view look) {
    // An earlier fade may still be running and would go on changing the alpha that is set below.
    StopMotion(*overlay);
    overlay->GetNode().SetActive(true);
    overlay->SetSprite(look);
    overlay->SetNativeSize();
    overlay->SetAlpha(1);
    FadeTo(*overlay, 0, fadingTime);
}

// One that wants more hits is replaced at once.
void EightBallTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    // Levels 1 and 0 take the base class's way.
    if (GetTile().CurrentLevel() < 2) return TilePresenter::PlayHitAnimation(std::move(onCompleted));
    ShowHitEffects();
    onCompleted();
}

void EightBallTilePresenter::OnGoalTargetGathering() {
    Image& ball = *GetNode().Get<Image>();
    // The current drawing must be read before SetSprite replaces it, or the overlay would show the
    // new one.
    FadeAway(ball.SpritePath());
    ball.SetSprite(goalDrawing);
}

void EightBallTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("fadingTime", fadingTime);
    field("goalDrawing", goalDrawing);
    field("overlay", overlay);
}
