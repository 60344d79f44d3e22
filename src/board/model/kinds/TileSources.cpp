#include "board/model/kinds/TileSources.h"

#include "board/model/LevelMemory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/JamJar.h"
#include "kit/Type.h"

ColoredBeadTileSource::ColoredBeadTileSource() : TileSource(TypeOf<ColoredBead>()) {}
LemonadeTileSource::LemonadeTileSource() : TileSource(TypeOf<Lemonade>()) {}
NutTileSource::NutTileSource() : TileSource(TypeOf<Nut>()) {}
JamJarTileSource::JamJarTileSource() : TileSource(TypeOf<JamJar>()) {}
RocketBoxTileSource::RocketBoxTileSource() : TileSource(TypeOf<RocketBox>()) {}
GasCylinderTileSource::GasCylinderTileSource() : TileSource(TypeOf<GasCylinder>()) {}
CatColoredBeadTileSource::CatColoredBeadTileSource() : TileSource(TypeOf<CatColoredBead>()) {}
EightBallTileSource::EightBallTileSource() : TileSource(TypeOf<EightBall>()) {}
CoconutTileSource::CoconutTileSource() : TileSource(TypeOf<Coconut>()) {}
ButterflyTileSource::ButterflyTileSource() : TileSource(TypeOf<Butterfly>(), 1) {}

std::vector<DynamicTileSource*> TileSourceCreator::CreateTileSources() const {
    std::vector<DynamicTileSource*> sources;
    for (const Type* type : sourceTypes) sources.push_back(&LevelMemory::Newest().New<DynamicTileSource>(*type));
    return sources;
}
