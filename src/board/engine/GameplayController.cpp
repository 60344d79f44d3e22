#include "board/engine/GameplayController.h"

#include <fmt/format.h>
#include <stdexcept>

#include "board/engine/GameplaySystemRule.h"
#include "board/engine/Records.h"
#include "kit/Log.h"
#include "kit/TypeName.h"

namespace {

template <class... Records>
void Add(InterSystemBlackBoard& blackBoard, LevelMemory& memory) {
    (blackBoard.AddComponent(memory.New<Records>()), ...);
}

}  // namespace

GameplayController::GameplayController(LevelMemory& memory, std::span<const GameplaySystemRule> rules)
    : memory(memory), rules(rules) {
    Add<ExecutedSwapsData, RequestedSwapsData, CreatedMatchesData, DestroyedObjectsData, RainbowActivationData,
        PowerUpActivationData, ExplosionActivationData, GeneratedHitsData, AppliedHitsData, DestructionData,
        UserRequestedTileStackActivationData, GeneratedTileStacksData, GeneratedObjectsData,
        SuccessfulUserActivationData, SuccessfulSwapsData, StabilityData, ArtifactHitData, PowerUpRequestData,
        DirectRainbowActivationRequestData, InternalExplosionActivationData, UserMovementData, MovesToAddData,
        LevelWinningData, RocketHitData, VacuumCleanerHitData, PadlockHitData, BeachBallActivationData, GeneralHitData,
        HoneyExpansionActivatingData, RiverBlockingData>(frameCenteredSystemBlackBoard, memory);
    Add<StabilityControlData, InputControlData, PossibleMovesData, HoneyGenerationData, CompassBoardData>(
        sessionCenteredSystemBlackBoard, memory);
}

void GameplayController::Setup(GameBoard& newGameBoard, LifeConsumer& newLifeConsumer, DifficultyLevel difficulty) {
    gameBoard = newGameBoard;
    lifeConsumer = newLifeConsumer;
    currentDifficulty = difficulty;
    for (const GameplaySystemRule& rule : rules) {
        GameplaySystem& system = rule.make(*this);
        systems.AddSystem(system, rule.tag);
        ruledSystems.push_back(&system);
    }
    systems.ActivateSystemOfTag(GameplaySystemTag::General);
    systems.ActivateSystemOfTag(GameplaySystemTag::StartOnly);
    ResetSystems();
    isInitialized = true;
}

void GameplayController::Start() {
    ApplyRequests();
    for (IGameplaySystem* system : systems.Systems()) system->Start();
    ApplyRequests();
}

void GameplayController::Update(float dt) {
    systems.ActivateRequestedSystems();
    const std::vector<IGameplaySystem*>& active = systems.ActiveSystems();
    for (std::size_t i = 0; i < active.size(); ++i) {
        auto& system = static_cast<GameplaySystem&>(*active[i]);
        if (!(system.wakesOn & (frameCenteredSystemBlackBoard.Written() | wokenAnyway))) continue;
        try {
            system.Update(dt);
        } catch (const std::exception& exception) {
            LogError(fmt::format("Exception in system {}:\n{}", TypeName(typeid(system)), exception.what()));
        }
    }
    systems.DeactivateRequestedSystems();
    frameCenteredSystemBlackBoard.Clear();
}

void GameplayController::DeactiveAllSystems() {
    for (IGameplaySystem* system : systems.ActiveSystems()) systems.RequestDeactivation(*system);
}

void GameplayController::StopGame() {
    RequestSystemsWith(StopsWithLevel, false);
    RequestSystemsWith(RunsOnceLevelStops, true);
}

void GameplayController::ActivateWinSequenceSystems() { RequestSystemsWith(RunsAfterWin, true); }

void GameplayController::ResetGame() {
    sessionCenteredSystemBlackBoard.Clear();
    systems.ActivateSystemOfTag(GameplaySystemTag::General);
    ResetSystems();
}

void GameplayController::RequestSystemsWith(unsigned role, bool activate) {
    for (std::size_t i = 0; i < rules.size(); ++i) {
        if (!(rules[i].roles & role)) continue;
        if (activate)
            systems.RequestActivation(*ruledSystems[i]);
        else
            systems.RequestDeactivation(*ruledSystems[i]);
    }
}

void GameplayController::AddGeneralSystem(GameplaySystem& addingSystem, const std::type_info& afterTo) {
    if (!isInitialized)
        throw std::logic_error("Outer adding system only works after GameplayController initialization");
    if (systems.InsertSystemAfter(afterTo, addingSystem, GameplaySystemTag::General))
        systems.RequestActivation(addingSystem);
}

void GameplayController::SetLetsSystemsSleep(bool letsSystemsSleep) {
    wokenAnyway = letsSystemsSleep ? 0 : ~std::uint64_t{0};
}

void GameplayController::ResetSystems() {
    ApplyRequests();
    for (IGameplaySystem* system : systems.Systems()) system->Reset();
    ApplyRequests();
}

void GameplayController::ApplyRequests() {
    systems.DeactivateRequestedSystems();
    systems.ActivateRequestedSystems();
}
