/*
 * Grows at most one honey tile per counted move. Update decides between two cases: ordinary
 * spreading, which a hit on honey prevents, and honeycombs starting anew after a number of moves
 * without honey. Both end in Grow, which picks a square, locks it and hands it to the
 * presentation; OnGrown then places the tile. The count in HoneyGenerationData is shared with
 * HoneyJarSpillingSystem and keeps this system at work while honey is on its way.
 */
#include "board/mechanics/HoneyExpansionSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Honey.h"

HoneyExpansionSystem::HoneyExpansionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      randomCellStackChooser(gameplayController.Shared<RandomCellStackChooser>()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      honeyGenerationData(GetSessionData<HoneyGenerationData>()),
      honeyExpansionActivatingData(GetFrameData<HoneyExpansionActivatingData>()),
      presentationHandler(gameplayController.GetPresentationHandler<HoneyExpansionPresentationHandler>()) {
    SleepUnlessWritten(destroyedObjectsData, userMovementData);
}

bool HoneyExpansionSystem::HasWork() const {
    // Honey on its way is not on the board yet, so the board alone could suggest that the work is
    // done just before new honey arrives.
    return IsOnBoard<Honeycomb>() || IsOnBoard<Honey>() || IsOnBoard<HoneyJar>() ||
           honeyGenerationData.honeyTilesBeingGenerated != 0 || honeyExpansionActivatingData.areThereAnyActivatingItems;
}

template <class T>
bool HoneyExpansionSystem::IsAnyDestroyed() const {
    return std::ranges::any_of(destroyedObjectsData.tiles, [](Ptr<Tile> tile) { return bool(As<T>(tile)); });
}

void HoneyExpansionSystem::Update(float dt) {
    DeactivateIfDone();
    const bool isHoneyDestroyed = IsAnyDestroyed<Honey>();
    // Stands before the check for a move, because honey can also be destroyed in a frame that
    // counts no move. The honeycombs then start from zero.
    if (isHoneyDestroyed) playersTotalMove = 0;
    if (!IsMoveCounted()) return;
    // With neither honey nor honeycomb on the board, the first branch is taken too; FindTargets
    // returns nothing and Grow takes the input lock off again.
    if (IsOnBoard<Honey>() || !IsOnBoard<Honeycomb>())
        ExpandHoneyInBoard();
    else if (!isHoneyDestroyed)  // the move that takes the last honey does not count
        ExpandHoneycombs();
}

void HoneyExpansionSystem::ExpandHoneyInBoard() {
    // Destroyed honey shows a hit that has landed, and IsAnyBeingHit finds those still to come.
    // Either one costs the honey its growth for this move.
    if (IsAnyDestroyed<Honey>() || IsAnyDestroyed<HardenedHoney>() || IsAnyBeingHit()) return;
    // Input stays locked until OnGrown has placed the honey, or until Grow finds no target.
    inputControlData.AddLockedBy<HoneySystemKeyType>();
    Grow();
}

void HoneyExpansionSystem::ExpandHoneycombs() {
    // With two moves needed, the first raises the count to 1 and returns; the second raises it to
    // 2, sets it back to 0 and grows.
    if (++playersTotalMove < needed_player_moves) return;
    playersTotalMove = 0;
    Grow();
}

bool HoneyExpansionSystem::IsAnyBeingHit() const {
    return std::ranges::any_of(gameBoard.ArrbitrayCellStackArray(), [this](const CellStack& cellStack) {
        return (QueryUtilities::HasTile<Honey>(cellStack) || QueryUtilities::HasTile<HardenedHoney>(cellStack)) &&
               QueryUtilities::IsGoingToBeHit(cellStack, gameBoard.GetCellStackBoard());
    });
}

void HoneyExpansionSystem::Grow() {
    const std::vector<Ptr<CellStack>> targets = FindTargets();
    // The chooser gets a yes or no for a square, so a square that FindTargets lists twice passes
    // the same test as one listed once.
    const Ptr<CellStack> target =
        targets.empty() ? nullptr : randomCellStackChooser.ChooseOne([&targets](CellStack& cellStack) {
            return std::ranges::find(targets, Ptr(cellStack)) != targets.end();
        });
    if (!target) {
        inputControlData.RemoveLockedBy<HoneySystemKeyType>();
        return;
    }
    // Counted before the presentation is called, since OnGrown takes it off again and may run as
    // soon as the growth is shown.
    honeyGenerationData.honeyTilesBeingGenerated += 1;
    ActionUtilites::FullyLock<HoneySystemKeyType>(*target);
    presentationHandler->HandleGrowth(*target, Delegate<>(*this, [this, target] { OnGrown(*target); }));
}

std::vector<Ptr<CellStack>> HoneyExpansionSystem::FindTargets() const {
    std::vector<Ptr<CellStack>> targets;
    for (CellStack& source : gameBoard.leftToRightTopDownCellStackArray) {
        // Honey counts anywhere in the stack, a honeycomb just when it is on top. Honeycombs are
        // also sources while there is honey on the board.
        if (!QueryUtilities::HasTile<Honey>(source) && !QueryUtilities::HasTileOnTop<Honeycomb>(source)) continue;
        for (Direction side : {Direction::Down, Direction::Up, Direction::Left, Direction::Right}) {
            const Ptr<CellStack> neighbour = gameBoard.DirectionalCellStackOf(source.Position(), side);
            // The blockage is tested from the source towards the neighbour, so a square closed off
            // on one side can still be reached from another. A square beside two sources is added
            // twice.
            if (neighbour && !boardBlockageController.IsBlocked(source, side) && IsTarget(*neighbour))
                targets.push_back(neighbour);
        }
    }
    return targets;
}

bool HoneyExpansionSystem::IsTarget(const CellStack& cellStack) const {
    if (!cellStack.Top().CanContainTile() || !QueryUtilities::IsFullyFree(cellStack)) return false;
    // An empty square will do. Otherwise there must be no honey in the stack yet, and the top tile
    // must allow itself to be taken over.
    return !QueryUtilities::HasAnyTile(cellStack) ||
           (!QueryUtilities::HasTile<Honey>(cellStack) &&
            QueryUtilities::TopTile(cellStack).GetValue<TileHoneyMechanicProperties>().canBeTakenOverByHoney);
}

void HoneyExpansionSystem::OnGrown(CellStack& target) {
    ActionUtilites::FullyUnlock(target);
    creationController.PlaceTileInBoard(tileFactory.CreateHoneyTile(), target);
    // Lowered after the tile is placed, so there is no moment at which HasWork sees neither the
    // honey on the board nor the honey on its way.
    honeyGenerationData.honeyTilesBeingGenerated -= 1;
    inputControlData.RemoveLockedBy<HoneySystemKeyType>();
}
