#include <cmath>

#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/templates/Reaction.h"

namespace {

// Calls a reaction for each step of the mouse wheel.
class MouseScrollController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    float scrollThreshold = 1;  // notches for a step
    Reaction onScrollUp;        // in spite of its name, for turns towards the user
    Reaction onScrollDown;      // for turns away from the user
    float currentScroll = 0;
};

const Named<MouseScrollController, Base> named("Zoror3.LevelEditor.Presentation.MouseScrollController");

}  // namespace

void MouseScrollController::Update() {
    currentScroll += Input::Wheel();
    if (std::abs(currentScroll) < scrollThreshold) return;
    (currentScroll > 0 ? onScrollDown : onScrollUp)();
    currentScroll = 0;
}

void MouseScrollController::Describe(Fields& field) {
    Base::Describe(field);
    field("scrollThreshold", scrollThreshold);
    field("onScrollUp", onScrollUp);
    field("onScrollDown", onScrollDown);
}
