#include "board/model/kinds/Countdowns.h"
#include "board/view/IGoalTargetGathering.h"
#include "board/view/PieceState.h"
#include "board/view/TilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace {

// Comes back in another colour after each hit; the one before fades away. The last hit is seen, and a goal gets a black
// one.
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

// One that wants more hits is replaced at once.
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
