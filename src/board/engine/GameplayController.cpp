#include "board/engine/GameplayController.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "board/engine/Events.h"
#include "board/engine/GameplaySystemRule.h"
#include "board/engine/Records.h"
#include "board/model/CoreGameplayLogTag.h"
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
    Events().Propagate(LevelStartedEvent(gameplayState, this), this);
}

void GameplayController::Update(float dt) {
    if (systems.ActivateRequestedSystems()) ScheduleActiveSystems();
    for (std::size_t i = NextAwake(0); i < wakesOn.size(); i = NextAwake(i + 1)) {
        GameplaySystem& system = *scheduled[i];
        try {
            system.Update(dt);
        } catch (const std::exception& exception) {
            DebugPro::LogException<CoreGameplayLogTag>(
                fmt::format("Exception in system {}:\n{}", TypeName(typeid(system)), exception.what()));
        }
    }
    if (systems.DeactivateRequestedSystems()) ScheduleActiveSystems();
    frameCenteredSystemBlackBoard.Clear();
}

std::size_t GameplayController::NextAwake(std::size_t first) const {
    const std::uint64_t written = frameCenteredSystemBlackBoard.Written() | countedAsWritten;
    return std::find_if(wakesOn.begin() + first, wakesOn.end(),
                        [written](std::uint64_t wakes) { return wakes & written; }) -
           wakesOn.begin();
}

void GameplayController::DeactiveAllSystems() {
    for (IGameplaySystem* system : systems.ActiveSystems()) systems.RequestDeactivation(*system);
}

void GameplayController::StopGame() {
    SetSystemsActive(StopsWithLevel, false);
    SetSystemsActive(RunsOnceLevelStops, true);
}

void GameplayController::ActivateWinSequenceSystems() { SetSystemsActive(RunsAfterWin, true); }

void GameplayController::ResetGame() {
    sessionCenteredSystemBlackBoard.Clear();
    systems.ActivateSystemOfTag(GameplaySystemTag::General);
    ResetSystems();
}

void GameplayController::SetSystemsActive(unsigned role, bool isActive) {
    for (std::size_t i = 0; i < rules.size(); ++i) {
        if (!(rules[i].roles & role)) continue;
        if (isActive)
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
    countedAsWritten = letsSystemsSleep ? 0 : ~std::uint64_t{0};
}

void GameplayController::ResetSystems() {
    ApplyRequests();
    for (IGameplaySystem* system : systems.Systems()) system->Reset();
    ApplyRequests();
}

void GameplayController::ApplyRequests() {
    systems.DeactivateRequestedSystems();
    systems.ActivateRequestedSystems();
    ScheduleActiveSystems();
}

void GameplayController::ScheduleActiveSystems() {
    for (GameplaySystem* system : scheduled) {
        system->ownWakesOn = *system->wakesOn;
        system->wakesOn = &system->ownWakesOn;
    }
    scheduled.clear();
    wakesOn.clear();
    wakesOn.reserve(systems.ActiveSystems().size());
    for (IGameplaySystem* active : systems.ActiveSystems()) {
        auto& system = static_cast<GameplaySystem&>(*active);
        scheduled.push_back(&system);
        system.wakesOn = &wakesOn.emplace_back(system.ownWakesOn);
    }
}
