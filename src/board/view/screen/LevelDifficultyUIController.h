/*
 * Holds the sprite packs and the two panel images they are applied to; Setup chooses the pack from
 * the level's config.
 */
#pragma once

#include <vector>

#include "board/model/DifficultyLevel.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

class BoardConfig;

// Gives the panels beside the board the look of the level's difficulty.
class LevelDifficultyUIController : public Base {
  public:
    void Setup(const BoardConfig& boardConfig);
    void Describe(Fields& field) override;

  private:
    struct LevelUIPack {
        DifficultyLevel difficultyLevel = DifficultyLevel::Normal;
        std::string levelGoalPanelSprite;
        std::string powerUpPanelSprite;
        void Describe(Fields& field);
    };

    Ref<Image> levelGoalPanelImage;
    Ref<Image> powerUpsPanelImage;
    LevelUIPack challengeLevelUiPack;
    // Searched in order, so the first of two packs with the same difficulty wins.
    std::vector<LevelUIPack> levelUiPacks;
};
