#include "clan/screens/OutsideTouchCloser.h"

#include <algorithm>

#include "kit/Type.h"
#include "runtime/interface/Input.h"

namespace Clan {

const Named<OutsideTouchCloser, Base> named("OutsideTouchCloser");

void OutsideTouchCloser::Update() {
    if (!Input::WentDown(0)) return;
    const auto isInside = [this](const Ref<Node>& touched) { return touched->IsWithin(GetNode()); };
    if (std::ranges::none_of(Input::ObjectsAt(Input::Position()), isInside)) SetVisible(false);
}

}  // namespace Clan
