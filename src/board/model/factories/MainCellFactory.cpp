/*
 * Creates squares and their floor cells in the newest LevelMemory and gives them their components.
 * Each kind of cell states only the traits in which it differs from the defaults, and Make turns
 * these into four property components. Cells and properties live in the same memory, so the
 * pointers between them stay valid together.
 */
#include "board/model/factories/MainCellFactory.h"

#include <utility>

#include "board/model/CellStack.h"
#include "board/model/LevelMemory.h"
#include "board/model/components/LockState.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/components/UserInteractionProperties.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"

namespace {

// By default, tiles fall through a cell, and hammers, ivy and grass sack items do not affect it.
struct CellTraits {
    bool letsTilesFallThrough = true;
    bool takesHammer = false;
    bool takenByIvy = false;
    bool takesGrassSackItems = false;
};

// Groups the four components so that one allocation serves a cell.
struct CellProperties {
    explicit CellProperties(CellTraits traits)
        : physical(traits.letsTilesFallThrough),
          powerUp(traits.takesHammer),
          ivy(traits.takenByIvy),
          grassSack(traits.takesGrassSackItems) {}

    CellPhysicalProperties physical;
    CellPowerUpProperties powerUp;
    IvyMechanicCellProperties ivy;
    GrassSackMechanicCellProperties grassSack;
};

template <class T, class... Args>
T& Make(CellTraits traits, Args&&... args) {
    // Fetched once, so the cell and its properties cannot end up in different memories.
    LevelMemory& memory = LevelMemory::Newest();
    T& cell = memory.New<T>(std::forward<Args>(args)...);
    CellProperties& properties = memory.New<CellProperties>(traits);
    // The cell receives pointers into the shared object, which therefore must not be moved or
    // freed before the cell.
    cell.AddComponents({&properties.physical, &properties.powerUp, &properties.ivy, &properties.grassSack});
    return cell;
}

}  // namespace

CellStack& MainCellFactory::CreateCellStack(int xPos, int yPos) {
    LevelMemory& memory = LevelMemory::Newest();
    CellStack& cellStack = memory.New<CellStack>(xPos, yPos);
    cellStack.AddComponent(memory.New<LockState>());
    return cellStack;
}

Cell& MainCellFactory::CreateEmptyCell(bool allowFallThrough) {
    return Make<EmptyCell>({.letsTilesFallThrough = allowFallThrough});
}
Cell& MainCellFactory::CreateRiverCell(bool allowFallThrough) {
    return Make<RiverCell>({.letsTilesFallThrough = allowFallThrough});
}
Cell& MainCellFactory::CreateGroundCell() {
    // The only cell here that ivy can take.
    return Make<GroundCell>({.takenByIvy = true, .takesGrassSackItems = true});
}
Cell& MainCellFactory::CreateMainArtifactCell(Direction direction, int size) {
    return Make<ArtifactMainCell>({.takesGrassSackItems = true}, direction, size);
}
Cell& MainCellFactory::CreateMainArtifactWithRocketCell(Direction direction, int size) {
    return Make<ArtifactWithRocketMainCell>({.takesGrassSackItems = true}, direction, size);
}
// Direction and size are ignored, as this cell has a single fixed size.
Cell& MainCellFactory::CreateMainMushroomCell(Direction, int) {
    return Make<MushroomMainCell>({.takesGrassSackItems = true});
}
Cell& MainCellFactory::CreateSlaveCell(CompositeCell& master) {
    // A slave copies this rule from its master, so the master must already have its components.
    // With an artifact as master, the value is true.
    const bool takesItems = master.GetValue<GrassSackMechanicCellProperties>().canCreateItemOnCell;
    return Make<SlaveCell>({.takesGrassSackItems = takesItems}, master);
}
Cell& MainCellFactory::CreateGrassCell(int level) {
    constexpr int maxLevel = 3;
    return Make<GrassCell>({.takesHammer = true, .takesGrassSackItems = true}, level, maxLevel);
}
Cell& MainCellFactory::CreateIvyRootCell() { return Make<IvyRootCell>({.takesHammer = true}); }
Cell& MainCellFactory::CreateHedge(int level) { return Make<HedgeCell>({.takesHammer = true}, level); }
Cell& MainCellFactory::CreateCatPathCell() { return Make<CatPathCell>({.takesGrassSackItems = true}); }
