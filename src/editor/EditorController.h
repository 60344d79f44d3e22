#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "board/engine/IGameplayController.h"
#include "board/model/LevelMemory.h"
#include "board/model/config/BoardConfig.h"
#include "editor/EditorGameplaySystem.h"
#include "editor/LevelRecords.h"
#include "editor/SelectionData.h"
#include "kit/Signal.h"

// Runs the tools that change a level. The rest of the game uses the same level object. After each edit the board is
// made anew from the level, so it is never out of date.
class EditorController : public IGameplayController {
  public:
    // Squares without a floor get `defaultCellConfig`.
    EditorController(BoardConfig& boardConfig, const BaseItemConfig& defaultCellConfig);

    void Start();
    void Update(float dt) override;

    BoardConfig& GetBoardConfig() const { return boardConfig; }
    CellConfig& ConfigFor(IntVector2 position) const { return boardConfig.cells.at(boardConfig.IndexOf(position)); }
    CellStack& At(IntVector2 position) const { return *gameBoard->GetCellStackBoard()[position]; }
    // The square's own record, made when the level has none.
    template <class Record>
    Record& SpecificBoardConfigFor(IntVector2 position) const {
        return LevelRecords(boardConfig).GetOrCreate<Record>(boardConfig.IndexOf(position));
    }

    // To be called after each change of the level, with the squares that were changed.
    void UpdateBoardFor(std::span<const IntVector2> positions);
    void UpdateBoardFor(IntVector2 position) { UpdateBoardFor({&position, 1}); }

    GameplaySystemsExecuter& SystemController() { return systems; }
    // The memory of the current board. A view that still shows this board when the next one is made has to keep it.
    const std::shared_ptr<LevelMemory>& Memory() const { return memory; }

    Signal<> BoardUpdated;        // a new board was made
    Signal<> Changed;             // a selection, a choice or the level
    Signal<std::string> Refused;  // an edit that cannot be made, and why

  private:
    void AddSystems();
    template <class System>
    void Add();
    void BuildBoard();
    bool LayMissingFloors();

    BoardConfig& boardConfig;
    const BaseItemConfig& defaultCellConfig;
    std::shared_ptr<LevelMemory> memory;
    SelectionData selectionData;
    std::vector<std::unique_ptr<EditorGameplaySystem>> ownSystems;
};
