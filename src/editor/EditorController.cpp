/*
 * Keeps a board in step with the level that is being edited. A tool changes the config and then
 * calls UpdateBoardFor, which rebuilds the board, fits the records of single squares to its
 * pieces, links the cat's path and the hoses, and only then tells the listeners. Clicks travel the
 * other way: they lie on the frame's blackboard while the tools run, and are cleared when the
 * update ends.
 */
#include "editor/EditorController.h"

#include "board/engine/BoardBlockageController.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/building/GameBoardCreator.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Duck.h"
#include "editor/EditModeController.h"
#include "editor/EditorInputController.h"
#include "editor/PathConnectors.h"
#include "editor/modes/ArtifactEditingController.h"
#include "editor/modes/BalloonEditingController.h"
#include "editor/modes/BlanketEditingController.h"
#include "editor/modes/GrassSackEditingController.h"
#include "editor/modes/ItemEditingController.h"
#include "editor/modes/LemonadeTrayEditingController.h"
#include "editor/modes/MushroomEditingController.h"
#include "editor/modes/PortalEditingController.h"
#include "editor/modes/RandomItemPlacingController.h"
#include "editor/modes/RiverEditingController.h"
#include "editor/modes/StitchBoxEditingController.h"
#include "editor/modes/TableClothEditingController.h"
#include "editor/modes/TileSourceCreatorEditingController.h"
#include "editor/modes/ValueEditingControllers.h"
#include "editor/modes/VaseEditingController.h"

EditorController::EditorController(BoardConfig& boardConfig, const BaseItemConfig& defaultCellConfig)
    : boardConfig(boardConfig), defaultCellConfig(defaultCellConfig) {
    BuildBoard();
    // Laying floors changes only the level, so a second build is needed for the board to contain
    // them.
    if (LayMissingFloors()) BuildBoard();
    // Clicks() and the input controller dereference this component without a check, so it has to
    // be present before the first update.
    frameCenteredSystemBlackBoard.AddComponent(selectionData);
    AddSystems();
}

template <class System>
void EditorController::Add() {
    // The vector owns the system and the executer is handed the object itself, whose address stays
    // the same when the vector grows.
    ownSystems.push_back(std::make_unique<System>(*this));
    systems.AddSystem(*ownSystems.back(), GameplaySystemTag::General);
}

// The systems run in this order.
void EditorController::AddSystems() {
    // Input has to run before the tools. If it ran last, the clicks would be cleared at the end of
    // the same update, before a tool had read them.
    Add<EditorInputController>();
    Add<EditModeController>();
    Add<ItemEditingController>();
    Add<RiverEditingController>();
    Add<PortalEditingController>();
    Add<ArtifactEditingController>();
    Add<MushroomEditingController>();
    Add<RandomItemPlacingController>();
    Add<VacuumCleanerEditingController>();
    Add<TableClothEditingController>();
    Add<GrassSackEditingController>();
    Add<TileSourceCreatorEditingController>();
    Add<BalloonEditingController>();
    Add<StitchBoxEditingController>();
    Add<EightBallEditingController>();
    Add<LemonadeTrayEditingController>();
    Add<BlanketEditingController>();
    Add<VaseEditingController>();
    systems.ActivateSystemOfTag(GameplaySystemTag::General);
}

void EditorController::Start() {
    systems.Start();
    systems.GetSystem<EditModeController>()->SetMode(EditMode::General);
}

void EditorController::Update(float dt) {
    systems.Update(dt);
    frameCenteredSystemBlackBoard.Clear();
}

void EditorController::UpdateBoardFor(std::span<const IntVector2> positions) {
    BuildBoard();
    if (LayMissingFloors()) BuildBoard();
    // This needs the finished board. It also drops the records of vanished pieces before the
    // connectors write links into the remaining ones.
    LevelRecords(boardConfig).Synchronise(*gameBoard, positions);
    const BoardBlockageController blockage(*gameBoard);
    AutomaticCatPathConnector(*this, blockage).TryConnectPaths();
    AutomaticHosePathConnector(*this, blockage).TryConnectPaths();
    BoardUpdated.Raise();
    Changed.Raise();
}

void EditorController::BuildBoard() {
    memory = std::make_shared<LevelMemory>();
    gameBoard = GameBoardCreator(boardConfig).Create();
    for (CellStack& cellStack : gameBoard->leftToRightTopDownCellStackArray) {
        if (const auto duck = QueryUtilities::FindTile<Duck>(cellStack)) {  // in play they get a colour by chance
            duck->SetRocketBoxColor(TileColor::Red);
            duck->SetCatColoredBeadColor(TileColor::Red);
        }
        if (cellStack.HasTileStack()) continue;  // every square can be clicked
        TileStack& tileStack = ServiceLocator::Find<TileFactory>().CreateTileStack();
        cellStack.SetCurrnetTileStack(tileStack);
        tileStack.SetPosition(cellStack.Position());
    }
}

// Returns whether the level was changed, which tells the caller to build the board again.
bool EditorController::LayMissingFloors() {
    bool isAnyLaid = false;
    for (const CellStack& cellStack : gameBoard->leftToRightTopDownCellStackArray) {
        if (!cellStack.Stack().empty()) continue;
        std::vector<ItemReference>& floor = ConfigFor(cellStack.Position()).cItemsArr;
        // The floor goes to the front, so that items already listed for the square come after it.
        floor.insert(floor.begin(), defaultCellConfig);
        isAnyLaid = true;
    }
    return isAnyLaid;
}
