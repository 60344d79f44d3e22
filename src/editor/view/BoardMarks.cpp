/*
 * Draws marks as copies of template nodes, all below one node that Clear empties. Clear has to
 * come before any mark, since it also sets the dimensions from which the places are computed.
 */
#include "editor/view/BoardMarks.h"

#include "board/model/factories/CellFactory.h"
#include "board/view/CellPresenter.h"
#include "board/view/MoldeDatabases.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Text.h"

const Named<BoardMarks, Base> named("Zoror3.LevelEditor.Presentation.BoardMarks");

void BoardMarks::Clear(IntVector2 boardSize) {
    dimensions = BoardDimensions(boardSize);
    // Without this, the first new text on a square would stand to the right of labels that are
    // gone.
    labelsOn.clear();
    while (shown->ChildCount() > 0) shown->ChildAt(0).DestroyNow();
}

Node& BoardMarks::Add(const Node& molde, Vector2 place) {
    Node& node = molde.Copy(*shown);
    node.SetPosition(place);
    // Lets the template itself stay inactive, and so unseen.
    node.SetActive(true);
    return node;
}

// An arrow across other squares passes below their centres.
void BoardMarks::Connect(IntVector2 start, IntVector2 end) {
    const Vector2 offset = AreAdjacent(start, end) ? Vector2{} : Vector2{0, -10};
    // The arrow is added at zero because its Setup sets the position anyway.
    Add(*arrowMolde, {}).Get<Arrow>()->Setup(PlaceOf(start) + offset, PlaceOf(end) + offset);
}

// The first text on a square is at its upper left, and the next ones are to the right of it.
void BoardMarks::Label(IntVector2 position, std::string_view text) {
    // A square not yet in the map starts at 0, so its texts stand at x = -18, 2, 22 and so on from
    // its centre.
    const Vector2 place = PlaceOf(position) + Vector2{-18.f + 20.f * float(labelsOn[position]++), 18};
    Add(*labelMolde, place).Find<Text>()->SetText(text);
}

void BoardMarks::ShowArtifact(IntVector2 position, int size, Direction direction) {
    // The cell is not put on the board here. It serves to find the fitting presenter, and the copy
    // of that presenter then shows it.
    Cell& cell = ServiceLocator::Find<CellFactory>().CreateMainArtifactCell(direction, size);
    const CellPresenter& molde = ServiceLocator::Find<CellMoldeDatabase>().PresenterMoldeFor(cell);
    Add(molde.GetNode(), PlaceOf(position)).Get<CellPresenter>()->Setup(cell);
}

void BoardMarks::Describe(Fields& field) {
    Base::Describe(field);
    field("shown", shown);
    field("selectionFrame", selectionFrame);
    field("highlight", highlight);
    field("arrowMolde", arrowMolde);
    field("labelMolde", labelMolde);
}
