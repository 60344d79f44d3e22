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

// Runs one level. It knows which systems run and in which order, guards each from the failures of the others, and names
// none of them: it is given their table (board/engine/GameplaySystemRule.h).
//
// To play: make one in the level's memory, add the view's handlers, Setup, configure single systems, Start; then Update
// in every frame.
class GameplayController : public IGameplayController {
  public:
    GameplayController(LevelMemory& memory, std::span<const GameplaySystemRule> rules);

    void Setup(GameBoard& newGameBoard, LifeConsumer& newLifeConsumer, DifficultyLevel difficulty);
    void Start();
    void Update(float dt) override;

    // Changes apply at the start and at the end of a frame: what is activated now runs in the next one, and what is
    // deactivated now still finishes this one. They need a T among the systems.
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
    // For mechanics that this level does not have: every T leaves for good.
    template <class T>
    void RemoveSystem() {
        systems.RemoveSystem<T>();
    }
    // Lets a live event join a level that is set up, right behind the system of exactly the class AfterTo.
    template <class AfterTo>
    void AddGeneralSystem(GameplaySystem& addingSystem) {
        AddGeneralSystem(addingSystem, typeid(AfterTo));
    }

    void StopGame();                    // the goals are reached, or the player can go on no more
    void ActivateWinSequenceSystems();  // the view has shown the win
    void ResetGame();                   // the player continues a lost level

    // The level is left: what still flies or falls on the screen changes nothing any more. Its pieces would be made in
    // the next level's memory.
    void Close() { systems.EndLives(); }

    // The screen that shows the level, if there is one. The level's events carry it.
    void SetGameplayState(Ref<Living> state) { gameplayState = state; }

    // What systems share
    LevelMemory& Memory() const { return memory; }
    Random& GetRandom() const { return memory.random; }
    DifficultyLevel CurrentDifficulty() const { return currentDifficulty; }
    LifeConsumer& GetLifeConsumer() const { return *lifeConsumer; }
    // The level's one T, made with this controller when it is first asked for: a helper or a state that several systems
    // use, such as BoardBlockageController, CreationController or MatchingRulesTable.
    template <class T>
    T& Shared();

    // Off, systems that sleep are woken in every frame. The game comes out the same, only slower.
    void SetLetsSystemsSleep(bool letsSystemsSleep);

  private:
    void ResetSystems();
    void ApplyRequests();
    void ScheduleActiveSystems();
    std::size_t NextAwake(std::size_t first) const;
    void RequestSystemsWith(unsigned role, bool activate);
    void AddGeneralSystem(GameplaySystem& addingSystem, const std::type_info& afterTo);

    LevelMemory& memory;
    std::span<const GameplaySystemRule> rules;
    std::vector<IGameplaySystem*> ruledSystems;  // one for each rule
    std::vector<std::pair<const std::type_info*, void*>> shared;
    Ptr<LifeConsumer> lifeConsumer;
    Ref<Living> gameplayState;
    DifficultyLevel currentDifficulty = DifficultyLevel::Normal;
    bool isInitialized = false;
    std::uint64_t wokenAnyway = 0;
    std::vector<GameplaySystem*> scheduled;  // the active ones
    std::vector<std::uint64_t> wakesOn;      // and the records for which each of them runs
};

template <class T>
T& GameplayController::Shared() {
    for (const auto& [type, object] : shared)
        if (*type == typeid(T)) return *static_cast<T*>(object);
    T& made = memory.New<T>(*this);
    shared.emplace_back(&typeid(T), &made);
    return made;
}
