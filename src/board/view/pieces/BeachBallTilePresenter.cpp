/*
 * Shows a beach ball as equal parts, one for each colour it still wants. InternalSetup shows the
 * wanted parts and shares the full circle among them. After that the ball's colour signal plays
 * the leaving effect of the matching part, so a hit needs an animation of its own only when it
 * destroys the ball.
 */
#include "board/view/pieces/BeachBallTilePresenter.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/model/kinds/ColorCollectors.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BeachBallColorPresenter, Base> namedBeachBallColorPresenter(
    "Zoror3.Presentation.Gameplay.Tiles.BeachBallColorPresenter");
const Named<BeachBallTilePresenter, TilePresenter> namedBeachBallTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.BeachBallTilePresenter");

void BeachBallColorPresenter::Show(std::size_t index, std::size_t count) {
    rig->Rest();
    image->SetSprite(fmt::format("board/beach-ball-part-{}", count));
    // The parts are spaced evenly: index 1 of 4 is turned by -90 degrees, index 2 by -180.
    GetNode().SetAngle(-360.f * float(index) / float(count));
}

void BeachBallColorPresenter::PlayDisappearingEffect() { rig->Play("part-leaves"); }

void BeachBallColorPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("color", color);
    field("image", image);
    field("rig", rig);
}

void BeachBallTilePresenter::InternalSetup() {
    BeachBallMainTile& ball = *As<BeachBallMainTile>(GetTile());
    colorRemoved = ball.onColorRemoved.Connect(*this, &BeachBallTilePresenter::OnColorRemoved);
    std::size_t index = 0;
    for (const Ref<BeachBallColorPresenter>& part : colorsContainer) {
        const bool isWanted = ball.RemainingColors().contains(part->GetColor());
        part->GetNode().SetActive(isWanted);
        // The index grows for wanted parts alone, so hidden ones leave no gap. With 3 of 5 parts
        // wanted, these stand at 0, -120 and -240 degrees.
        if (isWanted) part->Show(index++, ball.RemainingColors().size());
    }
}

// The other parts keep their angles; they are laid out again only by the next setup. A colour
// without a part is ignored.
void BeachBallTilePresenter::OnColorRemoved(TileColor color) {
    const auto part = std::ranges::find(colorsContainer, color, &BeachBallColorPresenter::GetColor);
    if (part != colorsContainer.end()) (*part)->PlayDisappearingEffect();
}

void BeachBallTilePresenter::PlayActivationEffect(Delegate<> onCompleted) {
    Play(activationAnimation, std::move(onCompleted));
}

void BeachBallTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    // Completes at once while the ball survives, so that the caller isn't left waiting for an
    // animation that doesn't play.
    if (!GetTile().IsDestroyed()) return onCompleted();
    TilePresenter::PlayHitAnimation(std::move(onCompleted));
}

void BeachBallTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("colorsContainer", colorsContainer);
    field("activationAnimation", activationAnimation);
}
