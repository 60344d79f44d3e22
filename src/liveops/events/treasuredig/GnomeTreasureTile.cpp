/*
 * Passes a tap on a tile to the delegate given in Setup, which therefore has to run before the
 * first tap and also sets the tile's sprite.
 */
#include "liveops/events/treasuredig/GnomeTreasureTile.h"

#include "kit/ValueType.h"

namespace TreasureDig {

const Named<GnomeTreasureTile, Base> named("GnomeTreasureTile");

void GnomeTreasureTile::Setup(std::string_view tileSprite, Delegate<> newOnClicked) {
    tileImage->SetSprite(tileSprite);
    onClicked = std::move(newOnClicked);
}

void GnomeTreasureTile::Describe(Fields& field) {
    Base::Describe(field);
    field("tileImage", tileImage);
    field.Call("OnClick", &GnomeTreasureTile::OnClick);
}

}  // namespace TreasureDig
