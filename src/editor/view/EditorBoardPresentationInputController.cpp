#include "editor/view/EditorBoardPresentationInputController.h"

#include "board/view/TileStackPresenter.h"

void EditorBoardPresentationInputController::Apply(EditorInputCommand::Button button,
                                                   const TileStackPresenterEvent& event) {
    const CellStack& cellStack = *event.tileStackPresenter.GetTileStack().Parent();
    if (board && board->Shows(cellStack)) input.Apply({button, cellStack.Position()});
}
