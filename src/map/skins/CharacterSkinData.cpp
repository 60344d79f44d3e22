/*
 * Ties authored clothes to the player's stored state. The Describe methods name the fields of the
 * configuration, and each CharacterSkinData derives two persistent flags, owned and worn, from the
 * id in its configuration.
 */
#include "map/skins/CharacterSkinData.h"

#include <algorithm>
#include <typeinfo>

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<CharacterSkinsSettings>, AuthoredConfiguration> named("CharacterSkinManagerConfigurer");

void CharactersMoldesAssetsConfig::Describe(Fields& field) {
    field("characterRigboneMoldeAsset", characterRigboneMoldeAsset);
    field("characterMeshMoldeAsset", characterMeshMoldeAsset);
}

void CharacterSkinConfig::ConnectedCharacterMoldeAssetsConfig::Describe(Fields& field) {
    field("characterName", characterName);
    field("moldesAssetsConfig", moldesAssetsConfig);
}

void CharacterSkinConfig::Describe(Fields& field) {
    field("uniqueId", uniqueId);
    field("skinName", skinName);
    field("characterName", characterName);
    field("skinIcon", skinIcon);
    field("skinWithCharacterIcon", skinWithCharacterIcon);
    field("moldesAssetsConfig", moldesAssetsConfig);
    field("connectedCharactersMoldesAssetsConfig", connectedCharactersMoldesAssetsConfig);
}

void CharacterSkinsSettings::Describe(Fields& field) { field("allCharacterSkinsConfigs", allCharacterSkinsConfigs); }

// The flags read config.uniqueId, not newConfig, which has been moved from by then. This needs
// config to stay declared before them.
CharacterSkinData::CharacterSkinData(CharacterSkinConfig newConfig)
    : config(std::move(newConfig)),
      isCollected(CollectedValue(config.uniqueId)),
      isCurrentlyApplied(AppliedValue(config.uniqueId)) {}

// The component must not be null. typeid compares the exact class, so a derived component is added
// beside its base class instead of replacing it.
void CharacterSkinData::Put(std::shared_ptr<Component> component) {
    const auto isSameClass = [&added = *component](const auto& one) {
        const Component& former = *one;
        return typeid(former) == typeid(added);
    };
    const auto former = std::ranges::find_if(components, isSameClass);
    if (former == components.end()) {
        AddComponent(*component);
        components.push_back(std::move(component));
    } else {
        // The entity switches to the new component before the assignment below lets go of the
        // former one.
        ReplaceComponent(*component);
        *former = std::move(component);
    }
}

// The id "hat" gives "CHARACTER_SKIN_IS_COLLECTED_hat". Changing an id or a prefix would lose the
// stored state.
PersistentBool CharacterSkinData::CollectedValue(std::string_view id) {
    return PersistentBool("CHARACTER_SKIN_IS_COLLECTED_" + std::string(id));
}
PersistentBool CharacterSkinData::AppliedValue(std::string_view id) {
    return PersistentBool("CHARACTER_SKIN_IS_CURRENTLY_APPLIED_" + std::string(id));
}
