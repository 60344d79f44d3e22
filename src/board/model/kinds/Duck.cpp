/*
 * Fills a duck's item list and colours its items by type.
 */
#include "board/model/kinds/Duck.h"

#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "kit/Type.h"

const Named<Duck, Tile> named("Zoror3.Game.Gameplay.Tiles.Duck");

Duck::Duck(const std::vector<const Type*>& childTilesTypes) {
    // Items start without a colour, and a type listed twice gives two items.
    for (const Type* type : childTilesTypes) duckItems.push_back({type});
}

void Duck::SetRocketBoxColor(TileColor color) { SetColorOf(TypeOf<RocketBox>(), color); }
void Duck::SetCatColoredBeadColor(TileColor color) { SetColorOf(TypeOf<CatColoredBead>(), color); }

void Duck::SetColorOf(const Type& item, TileColor color) {
    // Colours every item of this type; without one, nothing happens.
    for (DuckItem& duckItem : duckItems)
        if (duckItem.Item == &item) duckItem.Color = color;
}
