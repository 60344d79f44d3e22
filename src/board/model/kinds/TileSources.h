#pragma once

#include <vector>

#include "board/model/CellAttachment.h"

class Type;

// Creates new tiles for its square. They start in the row next to it and move in.
class TileSource : public CellAttachment {
  public:
    const Type& TileType() const { return tileType; }
    int GenerationYOffset() const { return generationYOffset; }  // -1 for the row above

  protected:
    explicit TileSource(const Type& tileType, int generationYOffset = -1)
        : tileType(tileType), generationYOffset(generationYOffset) {}

  private:
    const Type& tileType;
    int generationYOffset;
};

class ColoredBeadTileSource : public TileSource {
  public:
    ColoredBeadTileSource();
};
class LemonadeTileSource : public TileSource {
  public:
    LemonadeTileSource();
};
class NutTileSource : public TileSource {
  public:
    NutTileSource();
};
class JamJarTileSource : public TileSource {
  public:
    JamJarTileSource();
};
class RocketBoxTileSource : public TileSource {
  public:
    RocketBoxTileSource();
};
class GasCylinderTileSource : public TileSource {
  public:
    GasCylinderTileSource();
};
class CatColoredBeadTileSource : public TileSource {
  public:
    CatColoredBeadTileSource();
};
class EightBallTileSource : public TileSource {
  public:
    EightBallTileSource();
};
class CoconutTileSource : public TileSource {
  public:
    CoconutTileSource();
};
// Butterflies rise, so new ones start in the row below.
class ButterflyTileSource : public TileSource {
  public:
    ButterflyTileSource();
};

// Creates tiles of the kind that the level names.
class DynamicTileSource : public TileSource {
  public:
    explicit DynamicTileSource(const Type& type) : TileSource(type) {}
};

class TileSourceCreator : public CellAttachment {
  public:
    explicit TileSourceCreator(const std::vector<const Type*>& sourceTypes) : sourceTypes(sourceTypes) {}

    const std::vector<const Type*>& GetSourceTypes() const { return sourceTypes; }
    std::vector<DynamicTileSource*> CreateTileSources() const;  // new ones each time

  private:
    std::vector<const Type*> sourceTypes;
};
