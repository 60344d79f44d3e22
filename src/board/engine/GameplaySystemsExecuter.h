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

    int ordering = -1;  // its place among all systems; none while it is not among them
    bool isActive = false;
};

enum class GameplaySystemTag {
    General = 0,    // active from the start
    EndOnly = 1,    // active once the level ends
    StartOnly = 2,  // active from the start, until it switches itself off
};

// Holds systems in the order in which they run, and knows which are active. Requests to change that wait until they are
// applied, between frames.
class GameplaySystemsExecuter {
  public:
    void AddSystem(IGameplaySystem& system, GameplaySystemTag tag);
    // Right behind the first system of exactly this class; false when there is none.
    bool InsertSystemAfter(const std::type_info& type, IGameplaySystem& system, GameplaySystemTag tag);
    // Every system that is a T. They are never active again.
    template <class T>
    void RemoveSystem();

    // The first system that is a T, interfaces included.
    template <class T>
    Ptr<T> GetSystem() const;
    const std::vector<IGameplaySystem*>& Systems() const { return systems; }
    const std::vector<IGameplaySystem*>& ActiveSystems() const { return activeSystems; }
    bool IsActive(const IGameplaySystem& system) const { return system.isActive; }

    // No callback reaches any of them from here on.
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
    // Whether the active systems are others than before.
    bool ActivateRequestedSystems();
    bool DeactivateRequestedSystems();

    // How the level editor runs its tools: nothing guards them, and whatever throws ends the call.
    void Start();
    void Update(float dt);

  private:
    void RemoveAt(std::size_t index);
    void StoreSystemsOrderings();

    std::vector<IGameplaySystem*> systems;
    std::vector<GameplaySystemTag> tags;  // of the system at the same place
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
