#include "foundation/platform/Base.h"
#include "kit/ValueType.h"
#include "runtime/interface/Image.h"

namespace Racing {

// Lamps at the start that shine one after another.
class LightsAnimator : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("images", images);
        field("imageContainers", imageContainers);
    }

  protected:
    void OnEnabled() override {
        if (!imageContainers.empty()) StartRoutine(Shine());
    }

  private:
    Routine Shine() {
        for (const Ref<Image>& lamp : imageContainers) lamp->SetSprite(images.at(0));  // one may have been left on
        for (std::size_t lamp = 0;; lamp = (lamp + 1) % imageContainers.size()) {
            imageContainers[lamp]->SetSprite(images.at(1));
            co_await Seconds(1.05f);
            imageContainers[lamp]->SetSprite(images.at(0));
        }
    }

    std::vector<std::string> images;  // of one that is off, and of one that is on
    std::vector<Ref<Image>> imageContainers;
};

const Named<LightsAnimator, Base> namedLights("LightsAnimator");

}  // namespace Racing
