#include "foundation/platform/Base.h"
#include "kit/ValueType.h"
#include "shell/framework/LocalText.h"

namespace {

// What lies in it from left to right, lies from right to left in Persian.
//
//     {"name": "line", "size": [700, 100], "ReadingOrder": {}, "children": […]}
class ReadingOrder : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("arrows", arrows, {.optional = true});
    }

  protected:
    void Start() override {
        if (!LocalText::IsPersian()) return;
        for (Node& part : GetNode().Children()) {
            const Vector3 place = part.Position();
            part.SetPosition({-place.x, place.y, place.z});
        }
        for (const Ref<Node>& arrow : arrows) {
            arrow->SetAngle(-arrow->Angle());
            arrow->SetScale({-1, 1, 1});
        }
    }

  private:
    std::vector<Ref<Node>> arrows;  // those that lead from one part to the next
};

const Named<ReadingOrder, Base> named("ReadingOrder");

}  // namespace
