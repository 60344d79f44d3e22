#pragma once

#include "foundation/platform/Base.h"

// Leads from one square to another. It bows to the left, so that the way back is seen beside it.
class Arrow : public Base {
  public:
    void Setup(Vector2 start, Vector2 end);  // as its parent counts

    void Describe(Fields& field) override;

  private:
    static void Span(Node& line, Vector2 start, Vector2 end);

    Ref<Node> firstHalf;
    Ref<Node> secondHalf;
    Ref<Node> arrowHead;
};
