#include "editor/view/EditorBoard.h"

#include "board/model/LevelMemory.h"
#include "kit/Type.h"
#include "runtime/templates/Template.h"

const Named<EditorBoard, Base> named("Zoror3.LevelEditor.Presentation.EditorBoard");

EditorBoard& EditorBoard::Place(Node& parent, IGameplayController& board, std::shared_ptr<LevelMemory> memory) {
    EditorBoard& placed = *Template::Find("Moldes/editor/Board")->Place<EditorBoard>(parent);
    placed.memory = std::move(memory);
    placed.GetNode().Get<BoardPresenterNew>()->Setup(board);
    return placed;
}

bool EditorBoard::Shows(const CellStack& cellStack) const {
    const auto view = GetNode().Get<BoardPresenterNew>()->CellPresentersGrid()[cellStack.Position()];
    return view && &view->GetCellStack() == &cellStack;
}
