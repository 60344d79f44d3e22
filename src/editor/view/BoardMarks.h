#pragma once

#include <string_view>
#include <unordered_map>

#include "board/model/Direction.h"
#include "board/view/BoardDimensions.h"
#include "editor/view/Arrow.h"

// The marks over the editor's board: frames, arrows and numbers. The tools draw all of them again whenever something
// has changed.
class BoardMarks : public Base {
  public:
    void Clear(IntVector2 boardSize);

    void Select(IntVector2 position) { Add(*selectionFrame, PlaceOf(position)); }
    void Highlight(IntVector2 position) { Add(*highlight, PlaceOf(position)); }
    void Connect(IntVector2 start, IntVector2 end);
    void Label(IntVector2 position, std::string_view text);  // several stand side by side
    void ShowArtifact(IntVector2 position, int size, Direction direction);

    void Describe(Fields& field) override;

  private:
    Vector2 PlaceOf(IntVector2 position) const { return dimensions.LogicalPosToPresentaionalPos(position); }
    Node& Add(const Node& molde, Vector2 place);

    Ref<Node> shown;
    Ref<Node> selectionFrame;
    Ref<Node> highlight;
    Ref<Node> arrowMolde;
    Ref<Node> labelMolde;
    BoardDimensions dimensions;
    std::unordered_map<IntVector2, int> labelsOn;
};
