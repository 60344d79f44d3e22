#pragma once

#include <optional>

#include "board/engine/QueryUtilities.h"
#include "editor/EditorController.h"

// A mode in which the user selects and changes one piece at a time.
class PieceEditingController : public EditorGameplaySystem {
  public:
    using EditorGameplaySystem::EditorGameplaySystem;

    virtual bool CanSelect(const CellStack& cellStack) const = 0;
    std::optional<IntVector2> Selected() const;  // none once the piece has gone
    void SetSelectedStack(IntVector2 position);
    void ClearSelectedStack();

    void Update(float dt) override;
    void OnDeactivated() override { ClearSelectedStack(); }
    std::string Description() const override;
    void ShowMarks(BoardMarks& marks) const override;

  protected:
    virtual std::string_view PieceName() const = 0;
    virtual void OnSelected() {}
    virtual void HandleLeftClickForCellStack(IntVector2 position);  // selects another piece
    virtual void HandleRightClickForCellStack(IntVector2 position) {}

  private:
    std::optional<IntVector2> currentSelectedStack;
};

template <class Piece>
class TileEditingController : public PieceEditingController {
  public:
    using PieceEditingController::PieceEditingController;

    bool CanSelect(const CellStack& cellStack) const override { return QueryUtilities::HasTileOnTop<Piece>(cellStack); }
};

// Shows the level's record for the piece in the panel. The level only gets a record with the first change.
template <class Selection, class Record>
class RecordEditingController : public Selection {
  public:
    using Selection::Selection;

    void Describe(Fields& field) override {
        if (this->Selected()) record.Describe(field);
    }
    void OnEdited() override {
        if (!this->Selected()) return;
        Correct();
        Store();
    }

  protected:
    void OnSelected() override {
        const int cellIndex = this->Level().IndexOf(*this->Selected());
        record = BoardSpecificConfigFor(LevelRecords(this->Level()).template All<Record>(), cellIndex);
    }
    virtual void Correct() {}                         // for typed values that do not fit the board
    virtual Record Stored() const { return record; }  // what Store writes to the level
    void Store() {
        const IntVector2 position = *this->Selected();
        this->editorController.template SpecificBoardConfigFor<Record>(position) = Stored();
        this->editorController.UpdateBoardFor(position);
    }

    Record record;  // of the selected piece
};

// "(3, 4)"
std::string TextOf(IntVector2 position);
// The size, reduced so that a piece that begins in this square stays on the board.
IntVector2 WithinBoard(const BoardConfig& boardConfig, IntVector2 position, IntVector2 size);
