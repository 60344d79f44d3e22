#include "board/view/pieces/CountdownPresenters.h"

#include "board/model/kinds/Countdowns.h"
#include "board/view/PieceState.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

void GasCylinderTilePresenter::InternalSetup() {
    const Ptr<GasCylinder> cylinder = As<GasCylinder>(GetTile());
    countdownChanged = cylinder->onCountdownChanged.Connect(*this, &GasCylinderTilePresenter::UpdateCountdown);
    countdownText->SetColor(usualColor);
    UpdateCountdown(cylinder->CurrentCountdown());
}

void GasCylinderTilePresenter::UpdateCountdown(int countdown) {
    constexpr Color alarm = Color::FromBytes(0xe0182dff);
    countdownText->SetColor(countdown > criticalLevelThreshold ? usualColor : alarm);
    if (countdown <= criticalLevelThreshold) Play("charge");
}

void GasCylinderTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("criticalLevelThreshold", criticalLevelThreshold);
    field("countdownText", countdownText);
    field("usualColor", usualColor);
}

void EightBallTilePresenter::InternalSetup() {
    const TileColor before = As<EightBall>(GetTile())->previousColor;
    previousColor->GetNode().SetActive(before != TileColor::None);
    if (before == TileColor::None) return;
    previousColor->SetSprite("board/eight-ball-" + LowerNameOf(before));
    previousColor->SetNativeSize();
    previousColor->SetAlpha(1);
    FadeTo(*previousColor, 0, fadingTime);
}

void EightBallTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("fadingTime", fadingTime);
    field("previousColor", previousColor);
}
