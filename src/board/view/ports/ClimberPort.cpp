/*
 * Moves groups of climbers up one square each while the stack above them comes down to the lowest
 * climber's square. Climb starts all groups together and counts on two levels: a group waits for
 * its climbers and its top stack, and the whole waits for all groups. Moves through a portal use
 * SlideOutOfPortal in place of a plain slide. Start squares are read from the model, so it must
 * keep its old arrangement until all slides are set up.
 */
#include "board/view/ports/ClimberPort.h"

#include <algorithm>
#include <ranges>

#include "board/model/kinds/Portals.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/ClimberTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "kit/ValueType.h"

namespace {

// Absent if the climber was hit on its way.
Ptr<ClimberTilePresenter> ClimberOn(const TileStack& tileStack) {
    return tileStack.IsDepleted() ? nullptr : As<ClimberTilePresenter>(PresenterOf(tileStack.Top()));
}

// The stack comes out of a portal at this square, from above or from below. Another piece may be there, so the stack
// grows from nothing on its way.
void SlideOutOfPortal(TileStack& tileStack, const CellStack& square, Direction side, float duration,
                      Delegate<> onArrived) {
    const Node& home = ViewOf(square);
    const IntVector2 offset = OffsetOf(side);
    Node& view = ViewOf(tileStack);
    // Board offsets and view positions have opposite y signs: an offset of (0, 1) starts the stack
    // one cell size towards -y from home.
    view.SetPosition(home.Position() + Vector3(float(offset.x), float(-offset.y)) * BoardDimensions::CellSize);
    view.SetScale(0);
    ScaleTo(view, 1, duration);
    Movements::Slide(tileStack, square, duration, std::move(onArrived));
}

}  // namespace

void ClimberPort::Climb(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
                        Delegate<> onCompleted) {
    const Delegate<> allMoved = Movements::AfterAll(groups.size(), std::move(onCompleted));
    for (const MovementGroup& group : groups) {
        // The group is reported before it is counted, so onCompleted comes after the last group's
        // report.
        const auto onGroupMoved = [group, onMoveCompleted, allMoved] {
            for (const Ptr<TileStack> climber : group.tileStacks)
                if (const auto view = ClimberOn(*climber)) view->PlayIdleEffect();
            onMoveCompleted(group);
            allMoved();
        };
        // The extra one is the top stack: three climbers give four arrivals.
        const Delegate<> arrived = Movements::AfterAll(group.tileStacks.size() + 1, {*this, onGroupMoved});
        const CellStack& lowest = *group.Tail().Parent();
        const auto isAtExit = [](Ptr<TileStack> climber) { return climber->Parent()->HasAttachment<PortalExit>(); };
        // The top stack passes the squares of all climbers, so an exit at any of them takes it
        // through a portal.
        if (std::ranges::any_of(group.tileStacks, isAtExit))
            SlideOutOfPortal(*group.topTileStack, lowest, Direction::Up, movementDuration, arrived);
        else
            Movements::Slide(*group.topTileStack, lowest, movementDuration, arrived);
        Ptr<CellStack> above = group.topTileStack->Parent();
        // With climbers A, B and C on squares 1 to 3 and the top stack on 4, C goes to 4, B to 3
        // and A to 2, while the top stack goes to 1.
        for (const Ptr<TileStack> climber : std::views::reverse(group.tileStacks)) {
            ClimberOn(*climber)->PlayFlyEffect();
            Node& view = ViewOf(*climber);
            view.SetIndex(view.Parent()->ChildCount() - 1);  // over the pieces that come down
            if (climber->Parent()->HasAttachment<PortalExit>())
                SlideOutOfPortal(*climber, *above, Direction::Down, movementDuration, arrived);
            else
                Movements::Slide(*climber, *above, movementDuration, arrived);
            above = climber->Parent();
        }
    }
}

void ClimberPort::Describe(Fields& field) {
    Base::Describe(field);
    field("movementDuration", movementDuration);
}
