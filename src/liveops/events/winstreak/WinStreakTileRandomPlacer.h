#pragma once

#include "board/engine/TileRandomPlacer.h"

namespace WinStreak {

// Puts the pieces of the run on a board, after the boosters.
class WinStreakTileRandomPlacer : public TileRandomPlacer {
  public:
    WinStreakTileRandomPlacer(GameplayController& gameplayController, TilePlacerPresentationHandler& view)
        : TileRandomPlacer(gameplayController, AfterBoosters, view) {}

    static bool IsSupported(const Type& type);

  protected:
    Tile& CreateTileFor(const Type& type) override;

  private:
    static constexpr int AfterBoosters = 2;
};

}  // namespace WinStreak
