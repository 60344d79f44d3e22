#pragma once

#include <string_view>

#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

// The base of ports that let things fly over the board.
class FlyingPort : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    // Copies of a drawing to all the squares at once.
    void Throw(std::string_view drawing, const Node& from, Movements::Squares targets, Delegate<int> onEachLanded,
               Delegate<> onCompleted);
    // A tile's or a square's view flies away. The rules go on soon, though it is still on its way.
    void Gather(Node& view, Vector3 target, Delegate<> onDetached, Delegate<> onGathered);

    Ref<Node> effectTarget;
    CurvedMovementInfo movementInfo;

  private:
    Ref<Image> flyer;
};
