#pragma once

#include <string>
#include <vector>

#include "board/model/TileColor.h"
#include "board/model/config/CellConfig.h"
#include "editor/EditorGameplaySystem.h"
#include "kit/Ordered.h"
#include "kit/Random.h"

// Fills the empty squares with beads of the level's colours, so that no three of them match already. The same seed
// gives the same beads.
class RandomItemPlacingController : public EditorGameplaySystem {
  public:
    explicit RandomItemPlacingController(EditorController& editorController);

    void Randomize(int seed);  // a negative one continues the current series
    void DeleteTopColoredTiles();
    void DeleteBottomColoredTiles();  // all beads of each square on which one lies below another tile

    void OnActivated() override;
    void Describe(Fields& field) override;
    std::string Description() const override;

  private:
    void RandomizeWithSeed();
    void CreateRandomTiles();
    bool IsThereAMatchInBoard() const;
    bool HasMatch(IntVector2 position) const;

    std::vector<IntVector2> emptyCellStacks;  // those that were empty when the mode was chosen
    std::vector<TileColor> validColors;
    OrderedMap<TileColor, ItemReference> configs;  // the clean bead of each colour
    std::string seed;
    Random random;
    bool matchOccured = false;
};
