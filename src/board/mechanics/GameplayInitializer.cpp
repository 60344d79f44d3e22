/*
 * Builds a level from its config: creates the board, gives it to the controller, passes the config
 * values to the systems and starts the controller last. The helper methods work on the controller
 * and the config that Initialize has stored, so they cannot run before it. Systems for swimmers
 * that the level does not use are removed before the start. If no board can be created, Initialize
 * returns false.
 */
#include "board/mechanics/GameplayInitializer.h"

#include <fmt/format.h>
#include <stdexcept>

#include "board/engine/DynamicDifficultyManager.h"
#include "board/engine/GameplayController.h"
#include "board/engine/LevelStartResourceConsumingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/engine/RocketTargetFinder.h"
#include "board/engine/TileRandomPlacementSystem.h"
#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/BuoyantGenerationSystem.h"
#include "board/mechanics/BuoyantMovementSystem.h"
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckGenerationSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/mechanics/EightBallSystem.h"
#include "board/mechanics/GasCylinderStopCondition.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/building/PlayableBoard.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/config/ColorChances.h"
#include "board/model/config/SpecialTileGeneration.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"
#include "board/model/kinds/TileSources.h"

namespace {

// The fold expression gives the same condition object to each listed source type.
template <class... Sources>
void AddCondition(TileSourceSystem& tileSourceSystem, const TileSourceGenerationCondition& condition) {
    (tileSourceSystem.AddGenerationCondition<Sources>(condition), ...);
}

}  // namespace

bool GameplayInitializer::Initialize(GameplayController& newController, const BoardConfig& newBoardConfig,
                                     LifeConsumer& lifeConsumer) {
    controller = newController;
    boardConfig = newBoardConfig;
    const Ptr<GameBoard> gameBoard = CreatePlayableBoard(*boardConfig);
    // The controller has only been stored so far, so a failure here leaves it without any setup.
    if (!gameBoard) return false;

    // The steps below take their systems from the controller and have to be done before Start,
    // because systems read their settings there. DuckGenerationSystem, for one, looks through its
    // item types in Start.
    controller->Setup(*gameBoard, lifeConsumer, boardConfig->levelConfig.difficultyLevel);
    InitialTileGenerationData();
    InitialGoals();
    InitialStoppingCondition();
    InitialRainbowValues();
    InitialBoosters();
    InitialRocketBoxPriorities();
    if (boardConfig->levelConfig.enableLemonadeSideFalling)
        controller->GetSystem<PhysicsSystem>()->SetSideFallPriorityFor<Lemonade>();
    // Sent when the config has been applied but the controller has not started, so listeners can
    // still act before the systems start.
    Events().Propagate(GameplayInitializationFinishedEvent(), this);
    controller->Start();
    return true;
}

void GameplayInitializer::InitialTileGenerationData() {
    TileSourceSystem& tileSourceSystem = *controller->GetSystem<TileSourceSystem>();
    for (const auto& [color, weight] : ExtractGenerationChancesFrom(*boardConfig))
        tileSourceSystem.SetColorGenerationChance(color, weight);
    for (const auto& [color, chance] : ExtractDirtinessChancesFrom(*boardConfig))
        tileSourceSystem.SetColorDirtinessChance(color, chance);
    tileSourceSystem.SetSpecialTileLimits(ExtractSpecialTileLimitsFrom(*boardConfig));
    tileSourceSystem.SetGasCylinderStartCountDonw(boardConfig->generationGasCylinderStartCountdown);
    tileSourceSystem.SetEightBallStartCounter(boardConfig->generationEightBallStartCounter);
    // Balls get the same colour chances as the tile sources, so they change only to colours that
    // the level can generate.
    controller->GetSystem<EightBallSystem>()->Setup(ExtractGenerationChancesFrom(*boardConfig));
    // One condition object serves these ten sources, while the butterfly source below gets its
    // own.
    AddCondition<NutTileSource, LemonadeTileSource, ColoredBeadTileSource, CatColoredBeadTileSource,
                 RocketBoxTileSource, GasCylinderTileSource, JamJarTileSource, DynamicTileSource, EightBallTileSource,
                 CoconutTileSource>(tileSourceSystem,
                                    controller->Memory().New<EmptinessTileSourceGenerationConditinon>());
    AddCondition<ButterflyTileSource>(tileSourceSystem,
                                      controller->Memory().New<ButterflyTileSourceGenerationCondition>());
}

void GameplayInitializer::InitialGoals() {
    // An amount stays 0 if the level has no such goal.
    int ladyBugs = 0;
    int buoyants = 0;
    for (const GoalInfo& goal : boardConfig->levelConfig.goals) {
        const GoalTargetType& goalType = goal.ExtractGoalType();
        controller->GetSystem<LevelStoppingSystem>()->AddGoal(goalType, goal.goalAmount);
        // The lady bug and the buoyant made here only serve to ask the goal type whether it
        // includes them; they do not go onto the board.
        if (goalType.Includes(LadyBug())) ladyBugs = goal.goalAmount;
        if (goalType.Includes(Buoyant(TileColor::None))) buoyants = goal.goalAmount;
    }
    // The lady bug system stays even without such a goal and then simply gets 0, unlike the
    // swimmers' systems.
    controller->GetSystem<LadyBugGenerationSystem>()->SetInBoardData(ladyBugs,
                                                                     boardConfig->levelConfig.inBoardLadyBugMax);
    InitializeSwimmers(buoyants);
}

// New buoyants come only if they are a goal, and ducks only if the level sets a maximum for them. Otherwise their
// systems are removed.
void GameplayInitializer::InitializeSwimmers(int buoyants) {
    const LevelConfig& rules = boardConfig->levelConfig;
    if (buoyants > 0) {
        controller->GetSystem<BuoyantGenerationSystem>()->SetMaxima(buoyants, rules.buoyantGenerationData.inBoardMax);
    } else {
        controller->RemoveSystem<BuoyantGenerationSystem>();
        controller->RemoveSystem<BuoyantMovementSystem>();
    }

    if (rules.duckGenerationData.inLevelMax > 0) {
        std::vector<const Type*> items;
        // The list holds addresses, so the types that KindOf returns have to outlive it.
        for (const KindName& name : rules.duckItemData.childTilesTypes) items.push_back(&KindOf(name));
        DuckGenerationSystem& generation = *controller->GetSystem<DuckGenerationSystem>();
        generation.SetChildTilesTypes(items);
        generation.SetMaxima(rules.duckGenerationData.inLevelMax, rules.duckGenerationData.inBoardMax);
    } else {
        // The three systems go together. DuckDestructionSystem looks up the generation system in
        // Start and later calls it without a check, so it could not stay behind alone.
        controller->RemoveSystem<DuckDestructionSystem>();
        controller->RemoveSystem<DuckMovementSystem>();
        controller->RemoveSystem<DuckGenerationSystem>();
    }
}

// If several conditions are satisfied, the last one counts as the reason for the end of the level.
void GameplayInitializer::InitialStoppingCondition() {
    LevelStoppingSystem& levelStoppingSystem = *controller->GetSystem<LevelStoppingSystem>();
    LevelMemory& memory = controller->Memory();
    // The order decides the reason given for the end: if the moves run out and a gas cylinder ends
    // the level at the same time, the gas cylinder counts, because its condition is added last.
    levelStoppingSystem.AddStopCondition(
        memory.New<MovementStopCondition>(*controller, boardConfig->GetLevelMaxMove()));
    levelStoppingSystem.AddStopCondition(memory.New<GasCylinderStopCondition>(*controller));
}

void GameplayInitializer::InitialRainbowValues() {
    RainbowGenerationSystem& rainbowGenerationSystem = *controller->GetSystem<RainbowGenerationSystem>();
    const auto& balance = ServiceLocator::Find<RainbowFillValueBalanceManager>();
    // Without a difficulty manager the factor is 1. With a factor of 1.5, a configured value of 2
    // goes to the balance manager as 3.
    const float factor = ServiceLocator::Has<DynamicDifficultyManager>()
                             ? ServiceLocator::Find<DynamicDifficultyManager>().EffectiveRainbowAddValueFactor()
                             : 1;
    const std::vector<float>& values = boardConfig->levelConfig.rainbowAddValues;
    // The config lists the values in the order rocket, bomb, dynamite, TNT barrel. With fewer than
    // four values at() throws, and nothing here catches that.
    const auto valueOf = [&](std::size_t explosive) {
        return balance.CurrentFillValueFor(factor * values.at(explosive));
    };
    rainbowGenerationSystem.SetExplosiveValue<Rocket>(valueOf(0));
    rainbowGenerationSystem.SetExplosiveValue<Bomb>(valueOf(1));
    rainbowGenerationSystem.SetExplosiveValue<Dynamite>(valueOf(2));
    rainbowGenerationSystem.SetExplosiveValue<TNTBarrel>(valueOf(3));
}

void GameplayInitializer::InitialBoosters() {
    // Without the player's boosters as a service, the level starts with none.
    if (!ServiceLocator::Has<PlayerBoosters>()) return;
    auto& boosters = ServiceLocator::Find<PlayerBoosters>();
    // A booster that is both selected and infinitely available is added once.
    for (const Booster booster : {Booster::TntRainbow, Booster::Rainbow, Booster::DoubleBomb})
        if (boosters.IsSelected(booster) || boosters.IsInfiniteBoosterAvailable(booster))
            InitialBoostersWithIndex(booster);
    // Reserved boosters come on top of those above: a selected double bomb and a reserved one make
    // four bombs.
    for (const Booster booster : boosters.TakeReserved()) InitialBoostersWithIndex(booster);
}

void GameplayInitializer::InitialBoostersWithIndex(Booster booster) {
    TileRandomPlacer& tilePlacer =
        *controller->GetSystem<TileRandomPlacementSystem>()->GetTilePlacer<DefaultTileRandomPlacer>();
    // Each call asks for one tile, so the double bomb takes two equal calls. A booster that
    // matches no branch adds nothing.
    if (booster == Booster::DoubleBomb) {
        tilePlacer.AddTilesToPlace<Bomb>();
        tilePlacer.AddTilesToPlace<Bomb>();
    } else if (booster == Booster::Rainbow) {
        tilePlacer.AddTilesToPlace<Rainbow>();
    } else if (booster == Booster::TntRainbow) {
        tilePlacer.AddTilesToPlace<Rainbow>();
        tilePlacer.AddTilesToPlace<Dynamite>();
    }
}

void GameplayInitializer::InitialRocketBoxPriorities() {
    auto& rocketTargetFinder = controller->Shared<RocketTargetFinder>();
    for (const RocketBoxPriorityConfig& rule : boardConfig->levelConfig.rocketBoxPriorities) {
        // The try block is inside the loop, so an entry with an unknown kind is logged and skipped
        // while the others still count. The finder and the condition are both created before
        // AddTargetingData runs, so a failed entry leaves nothing half added.
        try {
            rocketTargetFinder.AddTargetingData(rule.priority, rule.targetFinder->CreateTargetFinder(),
                                                rule.gameplayCondition->CreateCondition());
        } catch (const std::invalid_argument& unknownKind) {
            DebugPro::LogError<CoreGameplayLogTag>(
                fmt::format("Level {}: the entry \"{}\" of rocketBoxPriorities is ignored: {}", boardConfig->name,
                            rule.inspectorName, unknownKind.what()));
        }
    }
}
