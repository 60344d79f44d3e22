#pragma once

#include <span>
#include <typeinfo>
#include <utility>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/IGameplayController.h"
#include "board/engine/LifeConsumer.h"
#include "board/model/DifficultyLevel.h"
#include "board/model/LevelMemory.h"

struct GameplaySystemRule;

// Runs one level. It runs the level's systems in their order, and if one of them fails, the others go on. It does not
// name any system itself, but is given a table of them (board/engine/GameplaySystemRule.h).
//
// To play a level, create a controller in the level's memory, add the view's handlers, call Setup, configure single
// systems and call Start. Then call Update in every frame.
class GameplayController : public IGameplayController {
  public:
    GameplayController(LevelMemory& memory, std::span<const GameplaySystemRule> rules);

    void Setup(GameBoard& newGameBoard, LifeConsumer& newLifeConsumer, DifficultyLevel difficulty);
    void Start();
    void Update(float dt) override;

    // Systems are activated at the start of a frame and deactivated at its end. So a system that is activated now first
    // runs in the next frame, and one that is deactivated now still finishes this one. There must be a T among the
    // systems.
    template <class T>
    void ActivateSystem() {
        systems.RequestActivation<T>();
    }
    template <class T>
    void DeactivateSystem() {
        systems.RequestDeactivation<T>();
    }
    void DeactivateSystem(GameplaySystem& system) { systems.RequestDeactivation(system); }
    void DeactiveAllSystems();
    // Removes every T for good. For mechanics that this level does not have.
    template <class T>
    void RemoveSystem() {
        systems.RemoveSystem<T>();
    }
    // Adds a live event's system to a level that is already set up, right after the system whose class is exactly
    // AfterTo.
    template <class AfterTo>
    void AddGeneralSystem(GameplaySystem& addingSystem) {
        AddGeneralSystem(addingSystem, typeid(AfterTo));
    }

    void StopGame();                    // the goals are reached, or the level is lost
    void ActivateWinSequenceSystems();  // the view has shown the win
    void ResetGame();                   // the player continues a lost level

    // To be called when the player leaves the level. From then on, callbacks of animations that are still running are
    // ignored, as they would create pieces in the memory of the next level.
    void Close() { systems.EndLives(); }

    // The screen that shows the level, if there is one. LevelStartedEvent passes it on.
    void SetGameplayState(Ref<Living> state) { gameplayState = state; }

    // What systems share
    LevelMemory& Memory() const { return memory; }
    Random& GetRandom() const { return memory.random; }
    DifficultyLevel CurrentDifficulty() const { return currentDifficulty; }
    LifeConsumer& GetLifeConsumer() const { return *lifeConsumer; }
    // The level's only T: a helper or a state that several systems share, such as BoardBlockageController,
    // CreationController or MatchingBoard. It is created when it is first asked for.
    template <class T>
    T& Shared();

    // If false, sleeping systems are woken in every frame. This changes nothing in the game, but costs time.
    void SetLetsSystemsSleep(bool letsSystemsSleep);

  private:
    void ResetSystems();
    void ApplyRequests();
    void ScheduleActiveSystems();
    std::size_t NextAwake(std::size_t first) const;
    void SetSystemsActive(unsigned role, bool isActive);
    void AddGeneralSystem(GameplaySystem& addingSystem, const std::type_info& afterTo);

    LevelMemory& memory;
    std::span<const GameplaySystemRule> rules;
    std::vector<IGameplaySystem*> ruledSystems;  // one for each rule
    std::vector<std::pair<const std::type_info*, void*>> shared;
    Ptr<LifeConsumer> lifeConsumer;
    Ref<Living> gameplayState;
    DifficultyLevel currentDifficulty = DifficultyLevel::Normal;
    bool isInitialized = false;
    std::uint64_t countedAsWritten = 0;      // records that wake systems in every frame, see SetLetsSystemsSleep
    std::vector<GameplaySystem*> scheduled;  // the active systems
    std::vector<std::uint64_t> wakesOn;      // for each of them, the records that wake it
};

template <class T>
T& GameplayController::Shared() {
    for (const auto& [type, object] : shared)
        if (*type == typeid(T)) return *static_cast<T*>(object);
    T& made = memory.New<T>(*this);
    shared.emplace_back(&typeid(T), &made);
    return made;
}
