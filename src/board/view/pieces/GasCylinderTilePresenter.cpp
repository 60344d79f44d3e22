/*
 * Colours a gas cylinder's countdown and plays a clip when it reaches the threshold. InternalSetup
 * connects UpdateCountdown to the model's event and also calls it once, so the first count and
 * later changes take the same path. The last hit hides the number before the base class shows the
 * hit.
 */
#include "board/model/kinds/Countdowns.h"
#include "board/view/TilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Warns when its countdown is nearly over.
class GasCylinderTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void UpdateCountdown(int countdown);

    int criticalLevelThreshold = 0;  // in moves
    Ref<Text> countdownText;
    Color usualColor;
    Connection countdownChanged;
};

const Named<GasCylinderTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.GasCylinderTilePresenter");

}  // namespace

void GasCylinderTilePresenter::InternalSetup() {
    const Ptr<GasCylinder> cylinder = As<GasCylinder>(GetTile());
    countdownChanged = cylinder->onCountdownChanged.Connect(*this, &GasCylinderTilePresenter::UpdateCountdown);
    // The last hit switches the text off, so a view that is set up again has to switch it back on.
    countdownText->GetNode().SetActive(true);
    UpdateCountdown(cylinder->CurrentCountdown());
}

void GasCylinderTilePresenter::UpdateCountdown(int countdown) {
    constexpr Color alarm = Color::FromBytes(0xe0182dff);
    // With a threshold of 5, a count of 6 keeps usualColor, while 5 and below get the alarm
    // colour. Only 5 itself plays the clip, so it does not start again at 4.
    countdownText->SetColor(countdown > criticalLevelThreshold ? usualColor : alarm);
    if (countdown == criticalLevelThreshold) Play("warn");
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
