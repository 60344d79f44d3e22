/*
 * Lays a marker over each square of a board for debugging. Cover walks the grid and adds a child
 * node at each square's place, and the Mark of the derived class decides what it shows: the cell's
 * index and coordinates, or a tint that Update keeps in step with the downward flow.
 */
#include "devtools/gameplay/BoardOverlays.h"

#include <fmt/format.h>

#include "board/engine/PhysicsSystem.h"
#include "runtime/interface/Text.h"

void BoardOverlay::Cover(BoardPresenterNew& newBoard) {
    // Set before the loop, because Mark already needs the board.
    board = newBoard;
    for (const auto& [x, y, square] : board->CellPresentersGrid().LeftToRightTopDown()) {
        Node& place = GetNode().AddChild("square");
        place.SetSize({60, 60});
        place.SetWorldPosition(square->GetNode().WorldPosition());
        Mark(place, square->GetCellStack());
    }
}

void CellIndicesPresenter::Mark(Node& place, const CellStack& cellStack) {
    const IntVector2 position = cellStack.Position();
    const int width = Board().GameplayController().GetGameBoard().GetCellStackBoard().Width();
    Text& text = place.AddScript<Text>();
    text.SetFontSize(16);
    text.SetAlignment(TextAlignment::MiddleCenter);
    // Cells are numbered row by row: with a width of 9, (2, 3) is 2 + 3 * 9 = 29.
    text.SetText(fmt::format("{}\n({}, {})", position.x + position.y * width, position.x, position.y));
}

void DownwardFlowPresenter::Mark(Node& place, const CellStack& cellStack) {
    if (!Board().GetGameplaySystem<PhysicsSystem>()) return;  // nothing falls in the level editor
    Image& image = place.AddScript<Image>();
    image.SetTouchable(false);
    flowImages.push_back({cellStack.Position(), image});
}

void DownwardFlowPresenter::Update() {
    for (const auto& [position, image] : flowImages) {
        // The system is not checked here: Mark adds no images without it, so the loop is then
        // empty.
        const bool isStopped = Board().GetGameplaySystem<PhysicsSystem>()->IsDownwardFlowStoppedFor(position);
        image->SetColor(isStopped ? Color{1, 0, 0, 0.25f} : Color{0, 1, 0, 0.25f});
    }
}
