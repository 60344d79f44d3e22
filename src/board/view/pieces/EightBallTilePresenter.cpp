#include "board/model/kinds/Countdowns.h"
#include "board/view/IGoalTargetGathering.h"
#include "board/view/PieceState.h"
#include "board/view/TilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace {

// After each hit the ball comes back in another colour, while the old one fades away. Only the last hit destroys it
// like other pieces. A ball that flies to a goal's counter turns black.
class EightBallTilePresenter : public TilePresenter, public IGoalTargetGathering {
  public:
    void OnGoalTargetGathering() override;

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    void FadeAway(std::string_view look);

    float fadingTime = 0;
    std::string goalDrawing;
    Ref<Image> overlay;
};

const Named<EightBallTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.EightBallTilePresenter");

}  // namespace

void EightBallTilePresenter::InternalSetup() {
    const TileColor before = As<EightBall>(GetTile())->previousColor;
    overlay->GetNode().SetActive(false);
    if (before == TileColor::None) return;
    FadeAway("board/eight-ball-" + LowerNameOf(before));
    Play("hit");
}

void EightBallTilePresenter::FadeAway(std::string_view look) {
    StopMotion(*overlay);
    overlay->GetNode().SetActive(true);
    overlay->SetSprite(look);
    overlay->SetNativeSize();
    overlay->SetAlpha(1);
    FadeTo(*overlay, 0, fadingTime);
}

// A ball that needs more hits is replaced at once, so only the burst and the sound are left to show.
void EightBallTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().CurrentLevel() < 2) return TilePresenter::PlayHitAnimation(std::move(onCompleted));
    ShowHitEffects();
    onCompleted();
}

void EightBallTilePresenter::OnGoalTargetGathering() {
    Image& ball = *GetNode().Get<Image>();
    FadeAway(ball.SpritePath());
    ball.SetSprite(goalDrawing);
}

void EightBallTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("fadingTime", fadingTime);
    field("goalDrawing", goalDrawing);
    field("overlay", overlay);
}
