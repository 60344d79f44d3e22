/*
 * Lets ivy spread by up to two steps after a counted move that harmed no ivy. Update decides
 * whether the moment has come, and StartGrowingTheIvy lists the possible squares once and draws
 * which two steps to take. For each step, TryChooseOneFrom picks a square and ApplyGrowthIn puts a
 * root or a bush there. These methods share the two candidate lists: a step takes its square out
 * again, so the second step works with what the first one left.
 */
#include "board/mechanics/IvyExpansionSystem.h"

#include <algorithm>

#include "board/model/components/MechanicProperties.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Obstacles.h"

namespace {

constexpr Direction AllSides[] = {Direction::Down, Direction::Up, Direction::Left, Direction::Right};

bool HasIvyRoot(const CellStack& cellStack) { return QueryUtilities::HasCellOnTop<IvyRootCell>(cellStack); }
bool HasIvyBush(const CellStack& cellStack) { return QueryUtilities::HasTileOnTop<IvyBush>(cellStack); }
// Reads the top tile, so the callers check HasAnyTile first.
bool CanTopTileBeTakenOver(const CellStack& cellStack) {
    return QueryUtilities::TopTile(cellStack).GetValue<IvyMechanicTileProperties>().canBeTakenOverByIvy;
}

// A square between two roots is reached from both of them but is listed once.
void AddOnce(std::vector<Ptr<CellStack>>& cellStacks, CellStack& cellStack) {
    if (std::find(cellStacks.begin(), cellStacks.end(), Ptr(cellStack)) == cellStacks.end())
        cellStacks.push_back(cellStack);
}

}  // namespace

bool CanIvyRootIn(const CellStack& cellStack) {
    // An empty square needs only ground that ivy may take over. Otherwise the top tile has to
    // allow it as well, and the tiles below it are not asked.
    return cellStack.Top().GetValue<IvyMechanicCellProperties>().canBeTakenOverByIvy &&
           (!QueryUtilities::HasAnyTile(cellStack) || CanTopTileBeTakenOver(cellStack));
}

IvyExpansionSystem::IvyExpansionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      cellFactory(ServiceLocator::Find<CellFactory>()),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      randomCellStackChooser(gameplayController.Shared<RandomCellStackChooser>()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      presentationHandler(gameplayController.GetPresentationHandler<IvyExpansionPresentationHandler>()) {
    SleepUnlessWritten(destroyedObjectsData, userMovementData);
}

bool IvyExpansionSystem::HasWork() const {
    // This includes roots that are covered by something a grass sack has hidden. They reappear once it is found.
    const auto hasRoot = [](const CellStack& cellStack) {
        // FindCell is used because HasIvyRoot sees a root only while it is the top cell.
        return bool(QueryUtilities::FindCell<IvyRootCell>(cellStack));
    };
    // A sack keeps the system going on a board without roots, because it plants some when it
    // bursts.
    return std::ranges::any_of(gameBoard.ArrbitrayCellStackArray(), hasRoot) || IsOnBoard<IvySackTile>();
}

void IvyExpansionSystem::Update(float dt) {
    // HasWork may have to search the whole board, so without destroyed tiles it is asked only when
    // a move was counted.
    if (!destroyedObjectsData.tiles.empty()) DeactivateIfDone();
    // The last two checks complement each other: one finds ivy that is already reported as
    // destroyed, the other finds ivy that still stands but is locked.
    if (IsMoveCounted() && HasWork() && NoIvyDestroyed() && NoIvyIsBeingDestroyed()) StartGrowingTheIvy();
}

bool IvyExpansionSystem::NoIvyDestroyed() const {
    return std::ranges::none_of(destroyedObjectsData.tiles, [](Ptr<Tile> tile) { return bool(As<IvyBush>(tile)); }) &&
           std::ranges::none_of(destroyedObjectsData.cells, [](Ptr<Cell> cell) { return bool(As<IvyRootCell>(cell)); });
}

// Ivy counts as being destroyed when its square is not fully free, or when one of the four squares
// beside it is locked by a rainbow. One such place anywhere on the board holds back all growth.
bool IvyExpansionSystem::NoIvyIsBeingDestroyed() const {
    return std::ranges::none_of(gameBoard.ArrbitrayCellStackArray(), [this](const CellStack& cellStack) {
        if (!HasIvyRoot(cellStack) && !HasIvyBush(cellStack)) return false;
        return !QueryUtilities::IsFullyFree(cellStack) || std::ranges::any_of(AllSides, [&](Direction side) {
            return QueryUtilities::IsLockedByRainbow(gameBoard.DirectionalCellStackOf(cellStack.Position(), side));
        });
    });
}

void IvyExpansionSystem::StartGrowingTheIvy() {
    // The lists are not refreshed between the two steps, so a root planted by the first step
    // neither spreads nor gets a bush in the second.
    UpdateValidCellStacksForGrowing();
    // Each of these two names the kind it prefers and falls back on the other one. With one square
    // for a bush and two for a root, growFromBushes called twice grows a bush and then a root.
    const auto growFromRoots = [this] {
        ApplyGrowthIn(TryChooseOneFrom(validCellStacksToGrowRoot, validCellStacksToGrowBush));
    };
    const auto growFromBushes = [this] {
        ApplyGrowthIn(TryChooseOneFrom(validCellStacksToGrowBush, validCellStacksToGrowRoot));
    };
    switch (gameplayController.GetRandom().Range(0, 3)) {
        case 0:
            growFromRoots();
            growFromBushes();
            break;
        case 1:
            growFromRoots();
            growFromRoots();
            break;
        default:
            growFromBushes();
            growFromBushes();
    }
}

void IvyExpansionSystem::UpdateValidCellStacksForGrowing() {
    validCellStacksToGrowBush.clear();
    validCellStacksToGrowRoot.clear();
    for (CellStack& root : gameBoard.leftToRightTopDownCellStackArray) {
        if (!HasIvyRoot(root)) continue;
        // A bush needs a tile to grow over, so a bare root gets none.
        if (!HasIvyBush(root) && QueryUtilities::IsFullyFree(root) && QueryUtilities::HasAnyTile(root) &&
            CanTopTileBeTakenOver(root))
            validCellStacksToGrowBush.push_back(root);
        // A root spreads even if it is locked, bare or under a bush. Only the neighbour has to be
        // free, and nothing may block the side between them.
        for (Direction side : AllSides) {
            const Ptr<CellStack> neighbour = gameBoard.DirectionalCellStackOf(root.Position(), side);
            if (neighbour && !boardBlockageController.IsBlocked(root, side) &&
                QueryUtilities::IsFullyFree(*neighbour) && CanIvyRootIn(*neighbour))
                AddOnce(validCellStacksToGrowRoot, *neighbour);
        }
    }
}

Ptr<CellStack> IvyExpansionSystem::TryChooseOneFrom(const CellStacks& preferred, const CellStacks& others) {
    const CellStacks& valid = preferred.empty() ? others : preferred;
    // Happens only when both lists are empty. ApplyGrowthIn then does nothing.
    if (valid.empty()) return nullptr;
    return randomCellStackChooser.ChooseOne([&valid](CellStack& cellStack) {
        return std::find(valid.begin(), valid.end(), Ptr(cellStack)) != valid.end();
    });
}

void IvyExpansionSystem::ApplyGrowthIn(Ptr<CellStack> cellStack) {
    if (!cellStack) return;
    // The square itself tells what grows here, so a step that fell back on the other list needs no
    // special care.
    if (HasIvyRoot(*cellStack)) {
        creationController.PlaceTileInBoard(tileFactory.CreateIvyBushTile(), *cellStack);
        // Otherwise the second step could choose this square again.
        std::erase(validCellStacksToGrowBush, cellStack);
        presentationHandler->ShowBushGrowIn(*cellStack);
    } else {
        creationController.PlaceCellInBoard(cellFactory.CreateIvyRootCell(), *cellStack);
        std::erase(validCellStacksToGrowRoot, cellStack);
        presentationHandler->ShowRootGrowIn(*cellStack);
    }
}
