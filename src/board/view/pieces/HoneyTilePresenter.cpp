#include "board/view/pieces/HoneyTilePresenter.h"

#include "kit/Random.h"
#include "kit/ValueType.h"

void HoneyTilePresenter::InternalSetup() {
    surface->Play(idleAnimations.at(Random::Shared().Index(idleAnimations.size())));
}

void HoneyTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("surface", surface);
    field("idleAnimations", idleAnimations);
}
