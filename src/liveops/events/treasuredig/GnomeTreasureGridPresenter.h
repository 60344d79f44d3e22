#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "liveops/events/treasuredig/GnomeTreasureGridHandler.h"
#include "liveops/events/treasuredig/GnomeTreasureTile.h"
#include "runtime/motion/Rig.h"
#include "runtime/scene/Routine.h"
#include "runtime/sound/SoundSource.h"

namespace TreasureDig {

// Draws a board: the ground, the gems in it, and the earth above them. Smaller boards are drawn smaller, but not below
// a certain part of the size that would fit.
class GnomeTreasureGridPresenter : public Base {
  public:
    void Setup(Delegate<int> newOnTileClicked) { onTileClicked = std::move(newOnTileClicked); }
    void UpdateGrid(const GnomeTreasureGridHandler& newGrid, int maxColumnCount);

    Routine BreakTile(int tile);                                          // with the pickaxe
    void BreakAllTiles();                                                 // at once
    void RevealAll();                                                     // the same, with a sound
    Ref<Node> GetGem(int gemId) const { return gemInstances.at(gemId); }  // until it is taken out

    void SetDimmed(bool value) { dimOverlay->SetActive(value); }
    void ShowHint();  // on one of the tiles
    void HideHint();

    void Describe(Fields& field) override;

  private:
    void ScaleToFit(int maxColumnCount);
    Vector2 PlaceOf(float column, float row) const;  // of a tile's middle
    void AddTile(int tile);
    void RemoveTile(int tile);
    void ShowGemsUnder(int tile);

    GnomeTreasureGridHandler grid;
    Delegate<int> onTileClicked;
    std::vector<Ref<GnomeTreasureTile>> tiles;  // absent once broken
    std::vector<Ref<Node>> gemInstances;

    Ref<Node> gridFrame;
    Ref<Node> dimOverlay;
    Ref<Node> ground;
    Ref<Node> gems;
    Ref<Node> covers;
    Ref<Node> groundMolde;
    Ref<Node> gemMolde;
    Ref<GnomeTreasureTile> tileMolde;
    Ref<Node> pickaxeHitMolde;
    Ref<Image> hint;
    Ref<SoundSource> breakSound;
    float startingGridScale = 0.6f;  // the part of the room that a board of one tile fills
    float gridPadding = 30;
    float completeDelay = 0.36f;  // until the pickaxe is in the earth
    float hintFadeDuration = 1.5f;
};

}  // namespace TreasureDig
