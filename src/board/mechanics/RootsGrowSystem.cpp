/*
 * Lengthens roots by one body at their far end when a move is counted. Start links the bodies
 * already on the board to their heads, and from then on lastBody marks where the next one goes. A
 * flag on each head records whether it has grown since the last move: a counted move tries the
 * heads that have it set, and later updates on a fully free board retry those whose target was
 * refused.
 */
#include "board/mechanics/RootsGrowSystem.h"

#include <algorithm>
#include <utility>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/factories/TileFactory.h"

RootsGrowSystem::RootsGrowSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      boardStabilityCalculator(gameplayController.Shared<BoardStabilityCalculator>()),
      presentationHandler(gameplayController.GetPresentationHandler<RootsGrowPresentationHandler>()),
      heads(QueryUtilities::ExtractTiles<Roots>(gameBoard.leftToRightTopDownCellStackArray)) {}

void RootsGrowSystem::Start() {
    for (Ptr<Roots> head : heads) DetectChildRootsOf(*head);
}

// Walks from the head in its direction and stops at the first square without a body, so the bodies
// are stored from the head outwards.
void RootsGrowSystem::DetectChildRootsOf(Roots& head) {
    Ptr<CellStack> next = head.Parent()->Parent();
    while ((next = gameBoard.DirectionalCellStackOf(next->Position(), head.direction))) {
        const Ptr<RootsBody> body = QueryUtilities::FindTile<RootsBody>(*next);
        if (!body) return;
        head.bodies.push_back(body.Get());
        head.lastBody = body;
    }
}

void RootsGrowSystem::Update(float dt) {
    if (!std::exchange(isShown, true))
        for (Ptr<Roots> head : heads)
            if (head->lastBody) presentationHandler->HandleHeadGrowth(*head);
    if (IsMoveCounted()) {
        // Counted up before Grow, so a head that withering has reset to 0 reaches 1 here and
        // passes the check in ProcessGrow.
        for (Ptr<Roots> head : heads) ++head->waitAfterDestruction;
        Grow(true);
    } else if (boardStabilityCalculator.IsFullyFree()) {
        Grow(false);
    }
}

void RootsGrowSystem::Grow(bool wasProcessedSinceLastMove) {
    for (Ptr<Roots> head : heads)
        if (head->isGrowProcessedSinceLastUserMove == wasProcessedSinceLastMove) ProcessGrow(*head);
}

void RootsGrowSystem::ProcessGrow(Roots& head) {
    if (head.waitAfterDestruction < 1) {
        head.isGrowProcessedSinceLastUserMove = false;
        return;
    }
    if (!CanAnyGrow()) return;
    // Without a body the root grows from the head itself; with two bodies the target is the third
    // square from the head.
    const Tile& end = head.lastBody ? static_cast<const Tile&>(*head.lastBody) : head;
    const Ptr<CellStack> target = gameBoard.DirectionalCellStackOf(end.Parent()->Parent()->Position(), head.direction);
    if (!target) return;
    head.isGrowProcessedSinceLastUserMove = IsValidTargetForGrow(target, head.direction);
    if (head.isGrowProcessedSinceLastUserMove) GrowInto(*target, head);
}

bool RootsGrowSystem::CanAnyGrow() const {
    return std::ranges::none_of(destroyedObjectsData.tiles, [](Ptr<Tile> tile) { return bool(As<RootsBody>(tile)); }) &&
           std::ranges::all_of(heads, [](Ptr<Roots> head) { return QueryUtilities::IsFullyFree(*head->Parent()); });
}

// HasAnyTile has to come before TopTile, which needs a tile to read. The blockage is asked for on
// the side from which the root comes, hence the opposite direction.
bool RootsGrowSystem::IsValidTargetForGrow(Ptr<CellStack> target, Direction direction) const {
    return QueryUtilities::HasAnyTile(*target) && QueryUtilities::IsFullyFree(*target) &&
           !QueryUtilities::HasTile<Roots>(*target) && !QueryUtilities::HasTile<RootsBody>(*target) &&
           !boardBlockageController.IsBlocked(target, GetOppositeDirectionOf(direction)) &&
           QueryUtilities::TopTile(*target).GetValue<RootsMechanicTileProperties>().canBeTakenOverByRoots;
}

void RootsGrowSystem::GrowInto(CellStack& target, Roots& head) {
    // Keeps the square locked until the growth animation reports its end.
    ActionUtilites::Lock<RootsGrowSystemKeyType>(*target.CurrentTileStack());
    presentationHandler->HandleHeadGrowth(head);
    const Ptr<RootsBody> body = As<RootsBody>(tileFactory.CreateRootsBodyTile(head.direction));
    creationController.PlaceTileInBoard(*body, target);
    head.lastBody = body;
    head.bodies.push_back(body.Get());
    presentationHandler->HandleGrowth(
        *body, Delegate<>(*this, [&target] { ActionUtilites::TryUnlock(target.CurrentTileStack()); }));
}
