#pragma once

#include <map>

#include "board/model/config/LevelCatalogue.h"

namespace DogTraining {

// Chooses the boards of a stage among those that the player knows. The boards of each difficulty come one after
// another, in an order that depends on the run of the event.
class DogTrainingLevelSelector {
  public:
    // The authored boards are in the campaign's order. Only the first ones are used, as many as the player has passed
    // levels. Throws if none of them is of normal difficulty.
    DogTrainingLevelSelector(int passedLevelsCount, std::string_view eventId);

    // Once a difficulty has no boards left, normal boards take their place, again and again if necessary.
    const ResourceBoardConfigAsset& GetBoardAsset(DifficultyLevel difficulty, int levelIndex) const;

  private:
    std::map<DifficultyLevel, std::vector<ResourceBoardConfigAsset>> boards;
};

}  // namespace DogTraining
