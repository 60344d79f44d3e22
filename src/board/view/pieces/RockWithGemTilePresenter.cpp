#include "board/view/pieces/RockWithGemTilePresenter.h"

#include "kit/ValueType.h"

void RockWithGemTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("gemFlyerMolde", gemFlyerMolde);
}
