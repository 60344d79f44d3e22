/*
 * Settles which type of tile each source creates and ties the sources to their name strings. The
 * fixed sources pass a type known at compile time to TileSource, which keeps it for later use.
 * TileSourceCreator instead holds a list of types and turns it into DynamicTileSource objects on
 * demand. Because the constructors are defined here, the header gets by with a forward declaration
 * of Type and needs none of the tile headers.
 */
#include "board/model/kinds/TileSources.h"

#include "board/model/LevelMemory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/JamJar.h"
#include "kit/Type.h"

// The creator has no tile type of its own, so it is a plain CellAttachment and not a TileSource.
const Named<TileSourceCreator, CellAttachment> namedTileSourceCreator(
    "Zoror3.Game.Gameplay.CellAttachments.TileSourceCreator");
const Named<TileSource, CellAttachment> namedTileSource("Zoror3.Game.Gameplay.CellAttachments.TileSource");
const Named<ColoredBeadTileSource, TileSource> namedColoredBeadTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.ColoredBeadTileSource");
const Named<LemonadeTileSource, TileSource> namedLemonadeTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.LemonadeTileSource");
const Named<NutTileSource, TileSource> namedNutTileSource("Zoror3.Game.Gameplay.CellAttachments.NutTileSource");
const Named<JamJarTileSource, TileSource> namedJamJarTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.JamJarTileSource");
const Named<ButterflyTileSource, TileSource> namedButterflyTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.ButterflyTileSource");
const Named<RocketBoxTileSource, TileSource> namedRocketBoxTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.RocketBoxTileSource");
const Named<GasCylinderTileSource, TileSource> namedGasCylinderTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.GasCylinderTileSource");
const Named<CatColoredBeadTileSource, TileSource> namedCatColoredBeadTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.CatColoredBeadTileSource");
const Named<EightBallTileSource, TileSource> namedEightBallTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.EightBallTileSource");
const Named<CoconutTileSource, TileSource> namedCoconutTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.CoconutTileSource");
const Named<DynamicTileSource, TileSource> namedDynamicTileSource(
    "Zoror3.Game.Gameplay.CellAttachments.DynamicTileSource");

// TileSource stores only a reference to the type, so the Type object must outlive the source.
ColoredBeadTileSource::ColoredBeadTileSource() : TileSource(TypeOf<ColoredBead>()) {}
LemonadeTileSource::LemonadeTileSource() : TileSource(TypeOf<Lemonade>()) {}
NutTileSource::NutTileSource() : TileSource(TypeOf<Nut>()) {}
JamJarTileSource::JamJarTileSource() : TileSource(TypeOf<JamJar>()) {}
RocketBoxTileSource::RocketBoxTileSource() : TileSource(TypeOf<RocketBox>()) {}
GasCylinderTileSource::GasCylinderTileSource() : TileSource(TypeOf<GasCylinder>()) {}
CatColoredBeadTileSource::CatColoredBeadTileSource() : TileSource(TypeOf<CatColoredBead>()) {}
EightBallTileSource::EightBallTileSource() : TileSource(TypeOf<EightBall>()) {}
CoconutTileSource::CoconutTileSource() : TileSource(TypeOf<Coconut>()) {}
// Passes 1 instead of the default -1. For a square in row 5, a butterfly starts in row 6, while
// the tiles of the other sources start in row 4.
ButterflyTileSource::ButterflyTileSource() : TileSource(TypeOf<Butterfly>(), 1) {}

// Makes one source for each entry, in list order. A type that is listed twice gives two sources,
// and an empty list gives an empty result.
std::vector<DynamicTileSource*> TileSourceCreator::CreateTileSources() const {
    std::vector<DynamicTileSource*> sources;
    // The new sources belong to the level memory that is newest at the time of the call; the
    // vector only points to them.
    for (const Type* type : sourceTypes) sources.push_back(&LevelMemory::Newest().New<DynamicTileSource>(*type));
    return sources;
}
