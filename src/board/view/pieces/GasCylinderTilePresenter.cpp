#include "board/view/pieces/GasCylinderTilePresenter.h"

#include "board/model/kinds/Countdowns.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GasCylinderTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.GasCylinderTilePresenter");

void GasCylinderTilePresenter::InternalSetup() {
    const Ptr<GasCylinder> cylinder = As<GasCylinder>(GetTile());
    countdownChanged = cylinder->onCountdownChanged.Connect(*this, &GasCylinderTilePresenter::UpdateCountdown);
    countdownText->GetNode().SetActive(true);
    UpdateCountdown(cylinder->CurrentCountdown());
}

void GasCylinderTilePresenter::UpdateCountdown(int countdown) {
    constexpr Color alarm = Color::FromBytes(0xe0182dff);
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
