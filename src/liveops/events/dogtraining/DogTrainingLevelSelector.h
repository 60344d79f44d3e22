#pragma once

#include <map>

#include "board/model/config/LevelCatalogue.h"

namespace DogTraining {

// Which old boards a stage is played on: from each difficulty's list one after another, in an order that belongs to the
// event's run.
class DogTrainingLevelSelector {
  public:
    // Of the authored boards, which are in the campaign's order, only so many as the player has levels behind him.
    // Throws when there is no normal one among them.
    DogTrainingLevelSelector(int levelsBehindPlayer, std::string_view eventId);

    // Normal boards stand in where there are no more of a difficulty, and come round again.
    const ResourceBoardConfigAsset& GetBoardAsset(DifficultyLevel difficulty, int levelIndex) const;

  private:
    std::map<DifficultyLevel, std::vector<ResourceBoardConfigAsset>> boards;
};

}  // namespace DogTraining
