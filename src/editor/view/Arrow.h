#pragma once

#include "foundation/platform/Base.h"

// Leads from one square to another. It bends to the left, so that an arrow in the opposite direction can be seen beside
// it.
class Arrow : public Base {
  public:
    void Setup(Vector2 start, Vector2 end);  // relative to its parent

    void Describe(Fields& field) override;

  private:
    static void Span(Node& line, Vector2 start, Vector2 end);

    Ref<Node> firstHalf;
    Ref<Node> secondHalf;
    Ref<Node> arrowHead;
};
