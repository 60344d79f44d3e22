/*
 * Reacts to destroyed grass sacks in two steps: the hidden artifacts are put on the board first,
 * then grass is requested for the squares around. The artifact cells are placed at once but
 * offered to ArtifactDiscoverySystem when the presentation port reports their opening as complete.
 * Grass works the other way round: the port is asked first, and the cell is created or raised in
 * its callback. Callbacks can therefore meet a board that has changed since the sack opened, and
 * ApplyGrass looks at the square anew.
 */
#include "board/mechanics/GrassSackOpeningSystem.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/CreationController.h"
#include "board/engine/Gatherings.h"
#include "board/mechanics/ArtifactDiscoverySystem.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/components/DestructionExtraInfo.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/kinds/Growths.h"
#include "foundation/base/DebugPro.h"

namespace {

// Passed to IncreaseLevel where grass already grows, and used as the starting level where it does
// not.
constexpr int InnerLevel = 2;
constexpr int OuterLevel = 1;

// In squares, horizontally or vertically, whichever is more. The sack covers two squares in each direction.
int DistanceFromSack(IntVector2 sackOrigin, IntVector2 position) {
    // The sack covers from and from + 1, hence the extra minus one on the far side. With from = 3,
    // positions 3 and 4 give 0, 2 and 5 give 1, and 1 and 6 give 2.
    const auto distance = [](int from, int to) { return to > from ? to - from - 1 : from - to; };
    return std::max(distance(sackOrigin.x, position.x), distance(sackOrigin.y, position.y));
}

void MoveGrassToTop(CellStack& cellStack, CreationController& creationController) {
    if (const Ptr<GrassCell> grass = QueryUtilities::FindCell<GrassCell>(cellStack))
        creationController.MoveToTop(*grass);
}

}  // namespace

GrassSackOpeningSystem::GrassSackOpeningSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      cellFactory(ServiceLocator::Find<CellFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      artifactDiscoverySystem(gameplayController.GetSystem<ArtifactDiscoverySystem>()),
      grassSackOpeningPort(gameplayController.GetPresentationHandler<GrassSackOpeningPort>()) {
    // Update works from the destroyed tiles alone, so frames without a write there have nothing
    // for it.
    SleepUnlessWritten(destroyedObjectsData);
}

void GrassSackOpeningSystem::Update(float dt) {
    for (Ptr<Tile> tile : destroyedObjectsData.tiles) {
        const Ptr<GrassSackMainTile> sack = As<GrassSackMainTile>(tile);
        if (!sack) continue;
        for (const GrassSackArtifactData& data : sack->ArtifactsData()) CreateArtifact(data);
        // The sack is already destroyed, so its square comes from the destruction info, not from
        // the tile's current parent.
        CreateGrassAround(sack->GetComponent<TileDestructionExtraInfo>()->parent->Position());
    }
}

void GrassSackOpeningSystem::CreateArtifact(const GrassSackArtifactData& data) {
    // Bad level data costs just this one artifact: it is logged and skipped, and the sack's other
    // artifacts and its grass still follow.
    if (!FitsOnBoard(data)) {
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format(
            "The artifact that a grass sack hides in square {} does not fit on the board", data.positionIndex));
        return;
    }
    const CellStackBoard& squares = gameBoard.GetCellStackBoard();
    const Ptr<ArtifactMainCell> artifact =
        As<ArtifactMainCell>(cellFactory.CreateMainArtifactCell(data.direction, data.size));
    creationController.PlaceCellInBoard(*artifact, *squares[squares.LinearIndexToPosition(data.positionIndex)]);
    // Grass that was on these squares before has to lie above the newly placed artifact. The slave
    // cells cover the rest of the artifact's area, so they need the same treatment as the main
    // cell.
    MoveGrassToTop(*artifact->Parent(), creationController);
    for (SlaveCell& slave : artifact->Slaves()) MoveGrassToTop(*slave.Parent(), creationController);
    // Await runs here, while the lambda is being made, so the gathering is already waiting when
    // the port is called. The wait ends in the callback through arrive, just before the artifact
    // is offered for discovery.
    const auto onOpened = [this, arrive = gameplayController.Shared<Gatherings>().Await({})](ArtifactMainCell& opened) {
        arrive();
        artifactDiscoverySystem->TryAddArtifactIn(*opened.Parent());
    };
    grassSackOpeningPort->ProcessArtifactOpening(*artifact, {*this, onOpened});
}

bool GrassSackOpeningSystem::FitsOnBoard(const GrassSackArtifactData& data) const {
    // The far corner below is found by adding the size to the first square, which suits artifacts
    // that extend right or down. A negative index is turned away before it is converted to a
    // position.
    if (data.positionIndex < 0 || (data.direction != Direction::Right && data.direction != Direction::Down))
        return false;
    const CellStackBoard& squares = gameBoard.GetCellStackBoard();
    const IntVector2 first = squares.LinearIndexToPosition(data.positionIndex);
    const Size size = AbstractArtifactMainCell::CalculateSize(data.direction, data.size);
    // Checking two opposite corners is enough for a rectangle. A width of 2 starting at x = 8 ends
    // at 8 + 2 - 1 = 9, which is outside a board whose last column is 8.
    return squares.IsInRange(first.x, first.y) &&
           squares.IsInRange(first.x + size.Witdth() - 1, first.y + size.Height() - 1);
}

// Covers the four by four squares around the sack, and one more row on each side, without the corners.
void GrassSackOpeningSystem::CreateGrassAround(IntVector2 sackOrigin) {
    // Offsets 0 and 1 are the sack itself, so -1 to 2 takes in one square on either side: 16
    // squares. The two loops after this add 8 squares each at offsets -2 and 3, which makes 32
    // requests.
    for (int x = -1; x <= 2; ++x)
        for (int y = -1; y <= 2; ++y) CreateGrassAt(sackOrigin + IntVector2{x, y}, sackOrigin, InnerLevel);
    for (int x = -1; x <= 2; ++x)
        for (int y : {-2, 3}) CreateGrassAt(sackOrigin + IntVector2{x, y}, sackOrigin, OuterLevel);
    for (int y = -1; y <= 2; ++y)
        for (int x : {-2, 3}) CreateGrassAt(sackOrigin + IntVector2{x, y}, sackOrigin, OuterLevel);
}

void GrassSackOpeningSystem::CreateGrassAt(IntVector2 position, IntVector2 sackOrigin, int level) {
    const Ptr<CellStack> cellStack = gameBoard.GetCellStackBoard()[position];
    // The top cell of the square decides whether grass may grow there. A refused square is skipped
    // without a call to the port.
    if (!cellStack || !cellStack->Top().GetValue<GrassSackMechanicCellProperties>().canCreateItemOnCell) return;
    grassSackOpeningPort->ProcessGrassCreatingIn(
        *cellStack, DistanceFromSack(sackOrigin, position),
        Delegate<CellStack&>(*this, [this, level](CellStack& grown) { ApplyGrass(grown, level); }));
}

void GrassSackOpeningSystem::ApplyGrass(CellStack& cellStack, int level) {
    const Ptr<GrassCell> grass = QueryUtilities::FindCell<GrassCell>(cellStack);
    // Looks for grass when the callback comes, not when the sack opened, since another sack may
    // have grown some here meanwhile. Living grass is raised instead of getting a second grass
    // cell on top; destroyed grass is replaced by a new cell.
    if (grass && !grass->IsDestroyed())
        grass->IncreaseLevel(level);
    else
        creationController.PlaceCellInBoard(cellFactory.CreateGrassCell(level), cellStack);
}
