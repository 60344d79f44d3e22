#pragma once

#include "board/view/Events.h"
#include "editor/EditorInputController.h"
#include "editor/view/EditorBoard.h"
#include "foundation/base/Hears.h"
#include "foundation/platform/Base.h"

// Turns clicks on the board into commands for the tools.
class EditorBoardPresentationInputController : public Living {
  public:
    explicit EditorBoardPresentationInputController(EditorInputController& input) : input(input) {}

    // Only clicks on this board count from now on.
    void Listen(const EditorBoard& shown) { board = shown; }

  private:
    void OnLeftClick(const TileStackPresenterClickedEvent& event) { Apply(EditorInputCommand::Button::Left, event); }
    void OnRightClick(const TileStackPresenterRightClickedEvent& event) {
        Apply(EditorInputCommand::Button::Right, event);
    }
    void Apply(EditorInputCommand::Button button, const TileStackPresenterEvent& event);

    EditorInputController& input;
    Ref<const EditorBoard> board;
    Hears<TileStackPresenterClickedEvent> leftClicked{*this, &EditorBoardPresentationInputController::OnLeftClick};
    Hears<TileStackPresenterRightClickedEvent> rightClicked{*this,
                                                            &EditorBoardPresentationInputController::OnRightClick};
};
