/*
 * Starts one clip on the honey's surface at setup, picked at random from the names in
 * idleAnimations.
 */
#include <vector>

#include "board/view/TilePresenter.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// When honey appears, a bubble rises from it at one of several places.
class HoneyTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<Rig> surface;
    std::vector<std::string> idleAnimations;
};

const Named<HoneyTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.HoneyTilePresenter");

}  // namespace

void HoneyTilePresenter::InternalSetup() {
    // Three names give index 0, 1 or 2. The list needs at least one name, since an empty one has
    // no valid index and at() throws for an index out of range.
    surface->Play(idleAnimations.at(Random::Shared().Index(idleAnimations.size())));
}

void HoneyTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("surface", surface);
    field("idleAnimations", idleAnimations);
}
