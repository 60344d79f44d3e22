/*
 * Registers the presenter under its type name and adds the gem's template node to the fields it
 * describes.
 */
#include "board/view/pieces/RockWithGemTilePresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RockWithGemTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.RockWithGemTilePresenter");

void RockWithGemTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("gemFlyerMolde", gemFlyerMolde);
}
