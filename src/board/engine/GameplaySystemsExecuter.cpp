#include "board/engine/GameplaySystemsExecuter.h"

#include <algorithm>

void GameplaySystemsExecuter::AddSystem(IGameplaySystem& system, GameplaySystemTag tag) {
    system.ordering = static_cast<int>(systems.size());
    systems.push_back(&system);
    tags.push_back(tag);
}

bool GameplaySystemsExecuter::InsertSystemAfter(const std::type_info& type, IGameplaySystem& system,
                                                GameplaySystemTag tag) {
    const auto found =
        std::find_if(systems.begin(), systems.end(), [&](const IGameplaySystem* own) { return typeid(*own) == type; });
    if (found == systems.end()) return false;
    const auto place = found - systems.begin() + 1;
    systems.insert(systems.begin() + place, &system);
    tags.insert(tags.begin() + place, tag);
    StoreSystemsOrderings();
    return true;
}

void GameplaySystemsExecuter::RemoveAt(std::size_t index) {
    IGameplaySystem& removed = *systems[index];
    RequestDeactivation(removed);
    systems.erase(systems.begin() + index);
    tags.erase(tags.begin() + index);
    removed.ordering = -1;
    StoreSystemsOrderings();
}

void GameplaySystemsExecuter::ActivateSystemOfTag(GameplaySystemTag tag) {
    for (std::size_t i = 0; i < systems.size(); ++i)
        if (tags[i] == tag) RequestActivation(*systems[i]);
}

bool GameplaySystemsExecuter::ActivateRequestedSystems() {
    if (toActivate.empty()) return false;
    const std::size_t before = activeSystems.size();
    beingApplied.clear();
    std::swap(beingApplied, toActivate);  // requests made in OnActivated are applied next time
    for (IGameplaySystem* system : beingApplied) {
        if (system->isActive || system->ordering < 0) continue;
        system->isActive = true;
        activeSystems.push_back(system);
        system->OnActivated();
    }
    std::sort(activeSystems.begin(), activeSystems.end(),
              [](const IGameplaySystem* a, const IGameplaySystem* b) { return a->ordering < b->ordering; });
    return activeSystems.size() != before;
}

bool GameplaySystemsExecuter::DeactivateRequestedSystems() {
    if (toDeactivate.empty()) return false;
    const std::size_t before = activeSystems.size();
    beingApplied.clear();
    std::swap(beingApplied, toDeactivate);
    for (IGameplaySystem* system : beingApplied) {
        if (!system->isActive) continue;
        system->isActive = false;
        std::erase(activeSystems, system);
        system->OnDeactivated();
    }
    return activeSystems.size() != before;
}

void GameplaySystemsExecuter::Start() {
    for (IGameplaySystem* system : systems) system->Start();
    ActivateRequestedSystems();
    DeactivateRequestedSystems();
}

void GameplaySystemsExecuter::Update(float dt) {
    ActivateRequestedSystems();
    for (IGameplaySystem* system : activeSystems) system->Update(dt);
    DeactivateRequestedSystems();
}

void GameplaySystemsExecuter::StoreSystemsOrderings() {
    for (std::size_t i = 0; i < systems.size(); ++i) systems[i]->ordering = static_cast<int>(i);
}
