/*
 * Prepares the ducks that a level starts with and creates further ones when
 * SwimmerGenerationSystem asks for them. Colours come from the tile source system, and scheduled
 * ducks are worked off after counted moves. Beside this, each update tells the honey system
 * whether ducks may still bring honey.
 */
#include "board/mechanics/DuckGenerationSystem.h"

#include <algorithm>

#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Honey.h"

DuckGenerationSystem::DuckGenerationSystem(GameplayController& gameplayController)
    : SwimmerGenerationSystem(gameplayController),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      honeyExpansionActivatingData(GetFrameData<HoneyExpansionActivatingData>()) {}

void DuckGenerationSystem::Start() {
    tileSourceSystem = gameplayController.GetSystem<TileSourceSystem>();
    const auto ducks = QueryUtilities::ExtractTiles<Duck>(gameBoard.leftToRightTopDownCellStackArray);
    // Colours are drawn for all rocket boxes first and then for all cat beads. Merging the loops
    // would change which draw goes to which duck.
    for (Ptr<Duck> duck : ducks) duck->SetRocketBoxColor(tileSourceSystem->ChooseAColor());
    for (Ptr<Duck> duck : ducks) duck->SetCatColoredBeadColor(tileSourceSystem->ChooseAColor());
    // Ducks already on the board are reported to the base class: a level that starts with two
    // passes 2.
    StartGeneration(static_cast<int>(ducks.size()));
    KeepHoneySystemActive();
}

void DuckGenerationSystem::Update(float dt) {
    if (IsMoveCounted()) ProcessScheduledGenerations();
    KeepHoneySystemActive();
}

Tile& DuckGenerationSystem::Create() {
    const Ptr<Duck> duck = As<Duck>(tileFactory.CreateDuckTile(childTilesTypes));
    // Both colours are set whatever the duck carries, just as for the ducks present at the start.
    duck->SetRocketBoxColor(tileSourceSystem->ChooseAColor());
    duck->SetCatColoredBeadColor(tileSourceSystem->ChooseAColor());
    return *duck;
}

// Keeps the honey system active while a duck may bring honey, even a duck that is still to come.
void DuckGenerationSystem::KeepHoneySystemActive() {
    // The flag is only ever set here and never cleared, so a value written by another system
    // stays. It lies in the data of the frame, which is why Update repeats this even without a
    // move.
    const Ptr<Duck> duck = QueryUtilities::FindFirstTileInBoard<Duck>(gameBoard);
    if ((duck && std::ranges::any_of(duck->GetChildItems(),
                                     [](const DuckItem& item) { return item.Item == &TypeOf<HoneyJar>(); })) ||
        (AreMoreToCome() && std::ranges::find(childTilesTypes, &TypeOf<HoneyJar>()) != childTilesTypes.end()))
        honeyExpansionActivatingData.areThereAnyActivatingItems = true;
}
