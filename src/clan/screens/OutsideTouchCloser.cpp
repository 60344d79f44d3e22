#include <algorithm>

#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "runtime/interface/Input.h"

namespace Clan {

namespace {

// Hides its node as soon as anything else is touched.
class OutsideTouchCloser : public Base {
  protected:
    void Update() override;
};

const Named<OutsideTouchCloser, Base> named("OutsideTouchCloser");

}  // namespace

void OutsideTouchCloser::Update() {
    if (!Input::WentDown(0)) return;
    const auto isInside = [this](const Ref<Node>& touched) { return touched->IsWithin(GetNode()); };
    if (std::ranges::none_of(Input::ObjectsAt(Input::Position()), isInside)) SetVisible(false);
}

}  // namespace Clan
