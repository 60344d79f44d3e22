/*
 * Picks one pair of panel sprites for a level and puts them on the two images. An active challenge
 * takes precedence over the difficulty.
 */
#include "board/view/screen/LevelDifficultyUIController.h"

#include <algorithm>

#include "board/model/config/BoardConfig.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<LevelDifficultyUIController, Base> named("Zoror3.Presentation.Gameplay.LevelDifficultyUIController");

void LevelDifficultyUIController::Setup(const BoardConfig& boardConfig) {
    const auto found =
        std::ranges::find(levelUiPacks, boardConfig.levelConfig.difficultyLevel, &LevelUIPack::difficultyLevel);
    // A difficulty without a pack leaves both images as they are.
    if (!boardConfig.IsChallengeLevelActive() && found == levelUiPacks.end()) return;
    // Dereferencing found is valid here: without a challenge, the line above has already returned
    // if nothing was found.
    const LevelUIPack& pack = boardConfig.IsChallengeLevelActive() ? challengeLevelUiPack : *found;
    levelGoalPanelImage->SetSprite(pack.levelGoalPanelSprite);
    powerUpsPanelImage->SetSprite(pack.powerUpPanelSprite);
}

void LevelDifficultyUIController::Describe(Fields& field) {
    Base::Describe(field);
    field("levelGoalPanelImage", levelGoalPanelImage);
    field("powerUpsPanelImage", powerUpsPanelImage);
    field("challengeLevelUiPack", challengeLevelUiPack);
    field("levelUiPacks", levelUiPacks);
}

void LevelDifficultyUIController::LevelUIPack::Describe(Fields& field) {
    field("difficultyLevel", difficultyLevel);
    field("levelGoalPanelSprite", levelGoalPanelSprite);
    field("powerUpPanelSprite", powerUpPanelSprite);
}
