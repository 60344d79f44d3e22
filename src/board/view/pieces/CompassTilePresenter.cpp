/*
 * Turns the needle to the direction that the compass is given. Setup puts it upright without
 * motion; each later call starts a turn that lasts turningTime, and None leaves the needle as it
 * is.
 */
#include "board/view/pieces/CompassTilePresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<CompassTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.CompassTilePresenter");

// All compasses point up when a level starts.
void CompassTilePresenter::InternalSetup() { needle->SetAngle(0); }

void CompassTilePresenter::SetRotationCompass(Direction direction) {
    if (direction == Direction::None) return;
    const auto clockwise = [direction] {
        switch (direction) {
            case Direction::Right:
                return 90.f;
            case Direction::Down:
                return 180.f;
            case Direction::Left:
                return 270.f;
            default:
                return 0.f;
        }
    };
    // Negated because the switch counts clockwise and node angles grow the other way: Right
    // becomes -90, Down -180 and Left -270. OutBack swings a little past the target before it
    // settles.
    RotateTo(*needle, -clockwise(), turningTime).SetEase(Ease::OutBack);
}

void CompassTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("needle", needle);
    field("turningTime", turningTime);
}
