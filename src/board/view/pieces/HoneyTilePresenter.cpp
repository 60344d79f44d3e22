#include "board/view/pieces/HoneyTilePresenter.h"

#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<HoneyTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.HoneyTilePresenter");

void HoneyTilePresenter::InternalSetup() {
    surface->Play(idleAnimations.at(Random::Shared().Index(idleAnimations.size())));
}

void HoneyTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("surface", surface);
    field("idleAnimations", idleAnimations);
}
