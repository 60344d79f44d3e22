/*
 * Sells the player a continuation of the level in stages that come from the configuration. At
 * construction, the authored stages are turned from tile names into tile types, and tiles that are
 * unknown or cannot be placed are logged and dropped. A paid continuation takes the coins, moves
 * on to the next stage, hands out moves and tiles, announces itself and then resets the game. The
 * free one only adds moves and resets.
 */
#include "board/engine/LevelContinuingSystem.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/GameplayController.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/TileRandomPlacementSystem.h"
#include "board/model/CoreGameplayLogTag.h"
#include "foundation/base/Authored.h"
#include "foundation/base/DebugPro.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// The authored form of a stage, which names its tiles by strings.
struct LevelContinuingStageData {
    void Describe(Fields& field) {
        field("neededCoins", neededCoins);
        field("additionalMoves", additionalMoves);
        field("tilesToCreate", tilesToCreate);
    }
    LevelContinuingStage ConvertToLogicalEntity() const;

    int neededCoins = 0;
    int additionalMoves = 0;
    std::vector<std::string> tilesToCreate;
};

struct LevelContinuingSettings {
    void Describe(Fields& field) { field("stages", stages); }

    std::vector<LevelContinuingStageData> stages;
};

const Named<SettingsConfigurer<LevelContinuingSettings>, AuthoredConfiguration> named(
    "LevelContinuingSystemConfigurer");

LevelContinuingStage LevelContinuingStageData::ConvertToLogicalEntity() const {
    LevelContinuingStage stage{neededCoins, additionalMoves, {}};
    // An unknown name costs the stage only that tile; its price, its moves and its other tiles
    // stay.
    for (const std::string& name : tilesToCreate) {
        if (const Type* type = Types::All().Find(name))
            stage.tilesToCreate.push_back(type);
        else
            DebugPro::LogError<CoreGameplayLogTag>(
                fmt::format("configurations/LevelContinuingSystem: tilesToCreate names the unknown tile \"{}\"", name));
    }
    return stage;
}

}  // namespace

LevelContinuingSystem::LevelContinuingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController) {
    SetBusy(false);
    for (const LevelContinuingStageData& stage : Authored<LevelContinuingSettings>().stages)
        AddStage(stage.ConvertToLogicalEntity());
}

void LevelContinuingSystem::AddStage(LevelContinuingStage stage) {
    // Returning true removes the tile. Checking here covers stages from any caller, so
    // TryContinueLevel can pass every tile on to the placer unchecked.
    std::erase_if(stage.tilesToCreate, [](const Type* type) {
        if (DefaultTileRandomPlacer::IsSupported(*type)) return false;
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format(
            "configurations/LevelContinuingSystem: tilesToCreate has {}, which cannot be placed", type->FullName()));
        return true;
    });
    stages.push_back(std::move(stage));
}

const LevelContinuingStage& LevelContinuingSystem::CurrentStage() const {
    // With three stages, the indices 0, 1, 2, 3 give the stages 0, 1, 2, 2. There must be at least
    // one stage, as at() throws on an empty list.
    return stages.at(std::min(currentStageIndex, stages.size() - 1));
}

bool LevelContinuingSystem::TryContinueLevel() {
    const LevelContinuingStage& stage = CurrentStage();
    // Payment comes first, so that a refusal leaves the stage, the moves and the board as they
    // were.
    if (!ServiceLocator::Find<PlayerCoins>().TrySpend(stage.neededCoins, "resume game")) return false;

    // Only the next purchase sees the new index; the reference above still means the stage that
    // was just paid for.
    ++currentStageIndex;
    AddMoves(stage.additionalMoves);
    auto& tilePlacer =
        *gameplayController.GetSystem<TileRandomPlacementSystem>()->GetTilePlacer<DefaultTileRandomPlacer>();
    for (const Type* type : stage.tilesToCreate) tilePlacer.AddTilesToPlace(*type);
    // This can bring the double rainbow back, so it comes before the new tiles are made.
    Events().Propagate(LevelResumeWithExtraMoveEvent(stage.additionalMoves, stage.neededCoins), this);
    gameplayController.ResetGame();
    return true;
}

// Leaves the stage index alone, so a free continuation does not change the price of the next paid
// one.
void LevelContinuingSystem::ContinueLevelWithExtraMoves(int extraMoves) {
    AddMoves(extraMoves);
    gameplayController.ResetGame();
}

void LevelContinuingSystem::AddMoves(int additionalMoves) {
    for (StopConditinon* stopCondition : gameplayController.GetSystem<LevelStoppingSystem>()->StopConditions())
        stopCondition->AddExtraMove(additionalMoves);
}
