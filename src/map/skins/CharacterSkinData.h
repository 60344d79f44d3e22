#pragma once

#include <memory>
#include <vector>

#include "foundation/base/ComponentSystem.h"
#include "foundation/base/PersistentTypes.h"
#include "map/skins/CharacterSkinConfig.h"

// Clothes, and whether the player has them. A feature that offers them adds a component with its terms.
class CharacterSkinData : public BasicEntity {
  public:
    explicit CharacterSkinData(CharacterSkinConfig config);

    const std::string& Id() const { return config.uniqueId; }
    CharacterName OwnerCharacterName() const { return config.characterName; }
    const CharacterSkinConfig& Config() const { return config; }

    bool IsAvailable() const { return isAvailable; }  // whether they are offered in this run
    void SetAvailable(bool value) { isAvailable = value; }
    bool IsCollected() const { return isCollected.Get(); }  // whether the player owns them
    void SetCollected(bool value) { isCollected.Set(value); }
    bool IsCurrentlyApplied() const { return isCurrentlyApplied.Get(); }  // whether they are worn
    void SetCurrentlyApplied(bool value) { isCurrentlyApplied.Set(value); }

    // Replaces a component of exactly the same class.
    void Put(std::shared_ptr<Component> component);

    static PersistentBool CollectedValue(std::string_view id);
    static PersistentBool AppliedValue(std::string_view id);

  private:
    const CharacterSkinConfig config;
    bool isAvailable = false;
    PersistentBool isCollected, isCurrentlyApplied;
    std::vector<std::shared_ptr<Component>> components;
};
