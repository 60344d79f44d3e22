#pragma once

#include "editor/modes/PieceEditingController.h"

// Connects neighbouring pieces: select one, then click the other with the left button to connect them, or with the
// right one to separate them.
template <class Piece, class Record>
class ConnectingController : public RecordEditingController<TileEditingController<Piece>, Record> {
  public:
    using RecordEditingController<TileEditingController<Piece>, Record>::RecordEditingController;

    std::string Description() const override {
        std::string text = PieceEditingController::Description();
        if (!this->Selected()) return text;
        text += "\nConnectedTiles: ";
        for (const IntVector2 position : this->record.ConnectedTilesPositions) text += TextOf(position) + " ";
        return text;
    }

  protected:
    virtual std::string ErrorForInvalidCellSelected() const = 0;

    void HandleLeftClickForCellStack(IntVector2 position) override {
        if (!PickSecondPiece(position)) return;
        const IntVector2 selected = *this->Selected();
        if (!AreAdjacent(selected, position))
            return this->editorController.Refused.Raise(ErrorForInvalidCellSelected());
        RecordOf(selected).TryAddConnectedTilePosition(position);
        RecordOf(position).TryAddConnectedTilePosition(selected);
        FinishEdit(selected, position);
    }
    void HandleRightClickForCellStack(IntVector2 position) override {
        if (!PickSecondPiece(position)) return;
        const IntVector2 selected = *this->Selected();
        RecordOf(selected).TryRemoveConnectedTilePosition(position);
        RecordOf(position).TryRemoveConnectedTilePosition(selected);
        FinishEdit(selected, position);
    }

  private:
    // The first click selects a piece, and a second click on it ends the selection. Returns true if another piece was
    // clicked while one is selected.
    bool PickSecondPiece(IntVector2 position) {
        if (!this->CanSelect(this->At(position))) return false;
        if (!this->Selected()) {
            this->SetSelectedStack(position);
            return false;
        }
        if (this->Selected() != position) return true;
        this->ClearSelectedStack();
        return false;
    }
    Record& RecordOf(IntVector2 position) {
        return this->editorController.template SpecificBoardConfigFor<Record>(position);
    }
    void FinishEdit(IntVector2 selected, IntVector2 other) {
        this->editorController.UpdateBoardFor(std::array{selected, other});
        this->ClearSelectedStack();
    }
};
