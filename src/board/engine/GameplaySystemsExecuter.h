#pragma once

#include <cstdint>
#include <typeinfo>
#include <vector>

#include "kit/As.h"
#include "kit/Living.h"

// Something that works on the board in every frame in which it is active.
class IGameplaySystem : public virtual Living {
  public:
    virtual void Start() {}  // once, before the first frame, active or not
    virtual void Reset() {}  // when the level is set up and when it is continued, active or not
    virtual void OnActivated() {}
    virtual void OnDeactivated() {}
    virtual void Update(float dt) = 0;

  private:
    friend class GameplaySystemsExecuter;

    int ordering = -1;  // its place among all systems; -1 if it is not one of them
    bool isActive = false;
};

enum class GameplaySystemTag {
    General = 0,    // active from the start
    EndOnly = 1,    // active once the level ends
    StartOnly = 2,  // active from the start, until it switches itself off
};

// Holds the systems in the order in which they run, and knows which are active. Requests to activate or deactivate a
// system are collected and applied between frames.
class GameplaySystemsExecuter {
  public:
    void AddSystem(IGameplaySystem& system, GameplaySystemTag tag);
    // Inserts the system right after the first one of exactly this class. Returns false if there is none.
    bool InsertSystemAfter(const std::type_info& type, IGameplaySystem& system, GameplaySystemTag tag);
    // Removes every system that is a T. None of them becomes active again.
    template <class T>
    void RemoveSystem();

    // The first system that is a T, interfaces included.
    template <class T>
    Ptr<T> GetSystem() const;
    const std::vector<IGameplaySystem*>& Systems() const { return systems; }
    const std::vector<IGameplaySystem*>& ActiveSystems() const { return activeSystems; }
    bool IsActive(const IGameplaySystem& system) const { return system.isActive; }

    // From now on, no callback reaches any of the systems.
    void EndLives() {
        for (IGameplaySystem* system : systems) system->EndLife();
    }

    void RequestActivation(IGameplaySystem& system) { toActivate.push_back(&system); }
    void RequestDeactivation(IGameplaySystem& system) { toDeactivate.push_back(&system); }
    template <class T>
    void RequestActivation() {
        RequestActivation(*GetSystem<T>());
    }
    template <class T>
    void RequestDeactivation() {
        RequestDeactivation(*GetSystem<T>());
    }
    void ActivateSystemOfTag(GameplaySystemTag tag);
    // Both return whether any system was activated or deactivated.
    bool ActivateRequestedSystems();
    bool DeactivateRequestedSystems();

    // For the level editor, which runs its tools with these. Exceptions of a system are not caught.
    void Start();
    void Update(float dt);

  private:
    void RemoveAt(std::size_t index);
    void StoreSystemsOrderings();

    std::vector<IGameplaySystem*> systems;
    std::vector<GameplaySystemTag> tags;  // tags[i] belongs to systems[i]
    std::vector<IGameplaySystem*> activeSystems;
    std::vector<IGameplaySystem*> toActivate;
    std::vector<IGameplaySystem*> toDeactivate;
    std::vector<IGameplaySystem*> beingApplied;
};

template <class T>
void GameplaySystemsExecuter::RemoveSystem() {
    for (std::size_t i = systems.size(); i-- > 0;)
        if (As<T>(systems[i])) RemoveAt(i);
}

template <class T>
Ptr<T> GameplaySystemsExecuter::GetSystem() const {
    for (IGameplaySystem* system : systems)
        if (Ptr<T> found = As<T>(system)) return found;
    return nullptr;
}
