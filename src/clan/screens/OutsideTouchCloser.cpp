#include <algorithm>
#include <utility>

#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "runtime/interface/Input.h"

namespace Clan {

namespace {

// Hides its node as soon as anything else is touched.
class OutsideTouchCloser : public Base {
  protected:
    void OnEnabled() override { isOpening = true; }
    void Update() override;

  private:
    bool isOpening = false;
};

const Named<OutsideTouchCloser, Base> named("OutsideTouchCloser");

}  // namespace

void OutsideTouchCloser::Update() {
    // A slow device may see a short touch begin and end within one frame: then this is the touch that opened the node.
    if (std::exchange(isOpening, false) || !Input::WentDown(0)) return;
    const auto isInside = [this](const Ref<Node>& touched) { return touched->IsWithin(GetNode()); };
    if (std::ranges::none_of(Input::ObjectsAt(Input::Position()), isInside)) SetVisible(false);
}

}  // namespace Clan
