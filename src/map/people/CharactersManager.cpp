/*
 * Looks up the portrait and the figure of a character in two separate maps. The constructor fills
 * them from the authored settings, the overrides replace single entries, and both loaders go
 * through Find. Overrides are kept in memory only, so a new manager starts from the settings
 * again.
 */
#include "map/people/CharactersManager.h"

#include <fmt/format.h>

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"

const Named<SettingsConfigurer<CharactersManagerSettings>, AuthoredConfiguration> named("CharactersManagerConfigurer");

void CharactersManagerSettings::Art::Describe(Fields& field) {
    field("characterName", characterName);
    field("portrait", portrait);
    field("figure", figure);
}

void CharactersManagerSettings::Describe(Fields& field) { field("characters", characters); }

CharactersManager::CharactersManager() {
    // If a character is listed twice, emplace keeps the first entry. Portrait and figure are
    // checked separately: someone with a portrait alone can appear in dialogues, while
    // LoadCharacterAnimator logs an error for him.
    for (const CharactersManagerSettings::Art& art : Authored<CharactersManagerSettings>().characters) {
        if (!art.portrait.resourcePath.empty()) characterRigboneResources.emplace(art.characterName, art.portrait);
        if (!art.figure.resourcePath.empty()) characterMeshResources.emplace(art.characterName, art.figure);
    }
}

Ptr<const Template> CharactersManager::Find(const Resources& resources, CharacterName characterName) {
    const auto found = resources.find(characterName);
    if (found != resources.end()) return found->second.Load();
    DebugPro::LogError<MapLogTag>(
        fmt::format("CharactersManager.json lacks a picture of {}: the portrait or the figure", NameOf(characterName)));
    return nullptr;
}

Ptr<const Template> CharactersManager::LoadCharacterRigbone(CharacterName characterName) const {
    return Find(characterRigboneResources, characterName);
}
Ptr<const Template> CharactersManager::LoadCharacterAnimator(CharacterName characterName) const {
    return Find(characterMeshResources, characterName);
}
// Assigning also adds an entry where the settings had none. Only later loads see it; a figure that
// already stands on a map changes with CharacterAnimatorWrapper::ForceUpdateCharacterAnimator.
void CharactersManager::OverrideCharacterRigboneAsset(CharacterName characterName,
                                                      const ResourceSceneNodeAsset& portrait) {
    characterRigboneResources[characterName] = portrait;
}
void CharactersManager::OverrideCharacterMeshAsset(CharacterName characterName, const ResourceSceneNodeAsset& figure) {
    characterMeshResources[characterName] = figure;
}
