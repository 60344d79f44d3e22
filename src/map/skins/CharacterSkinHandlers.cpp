/*
 * Moves clothes through three states: offered, owned and worn. Each step checks the one before it,
 * and a refused step logs an error and changes nothing. The handlers hold a reference to a list
 * that lives elsewhere, so they see the same objects and the list must outlive them. Applying
 * clothes first stores the choice, then overrides the art of the wearer and of connected
 * characters.
 */
#include "map/skins/CharacterSkinHandlers.h"

#include <algorithm>

#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/people/CharactersManager.h"
#include "map/people/MapCharactersManager.h"
#include "map/skins/CharacterSkinLogger.h"

using namespace CharacterSkinLogger;

// Returns null for an unknown id without logging, which suits plain questions; methods that change
// something use FindOrLog instead.
Ptr<CharacterSkinData> CharacterSkinHandler::GetCharacterSkinById(std::string_view id) const {
    const auto found = std::ranges::find(allCharacterSkins, id, [](const auto* skin) { return skin->Id(); });
    return found == allCharacterSkins.end() ? nullptr : *found;
}

Ptr<CharacterSkinData> CharacterSkinHandler::FindOrLog(std::string_view id) const {
    const Ptr<CharacterSkinData> skin = GetCharacterSkinById(id);
    if (!skin) LogErrorCharacterSkinNotFound(id);
    return skin;
}

// Depends on the authored order: the first entry for a character is his default, so reordering the
// configuration can change it.
Ptr<CharacterSkinData> CharacterSkinHandler::FirstOf(CharacterName owner) const {
    const auto first = std::ranges::find(allCharacterSkins, owner, &CharacterSkinData::OwnerCharacterName);
    return first == allCharacterSkins.end() ? nullptr : *first;
}

// Keeps each character once, in the order of his first clothes: owners A, B, A give {A, B}.
std::vector<CharacterName> CharacterSkinHandler::Owners() const {
    std::vector<CharacterName> owners;
    for (const CharacterSkinData* skin : allCharacterSkins)
        if (std::ranges::find(owners, skin->OwnerCharacterName()) == owners.end())
            owners.push_back(skin->OwnerCharacterName());
    return owners;
}

// An unknown id answers false, whatever the test.
bool CharacterSkinHandler::Is(std::string_view id, Test test) const {
    const Ptr<CharacterSkinData> skin = GetCharacterSkinById(id);
    return skin && (*skin.*test)();
}

CharacterSkins CharacterSkinHandler::Those(Test test) const {
    CharacterSkins found;
    std::ranges::copy_if(allCharacterSkins, std::back_inserter(found),
                         [test](const CharacterSkinData* skin) { return (skin->*test)(); });
    return found;
}

CharacterSkins CharacterSkinHandler::Those(Test test, CharacterName owner) const {
    CharacterSkins found = Those(test);
    std::erase_if(found, [owner](const CharacterSkinData* skin) { return skin->OwnerCharacterName() != owner; });
    return found;
}

void AvailableCharacterSkinsHandler::MakeCharacterSkinAvailable(
    std::string_view id, const std::vector<std::shared_ptr<Component>>& components) {
    const Ptr<CharacterSkinData> skin = FindOrLog(id);
    if (!skin) return;
    // Components go in before the flag is set, so clothes marked as available already carry their
    // terms. For clothes offered again, terms of the same class are replaced.
    for (const std::shared_ptr<Component>& component : components) skin->Put(component);
    skin->SetAvailable(true);
}

// False also for an unknown id. Unlike the method below, it logs nothing.
bool AvailableCharacterSkinsHandler::CanMakeSkinNotAvailable(std::string_view id) const {
    const Ptr<CharacterSkinData> skin = GetCharacterSkinById(id);
    return skin && !skin->IsCollected();
}

void AvailableCharacterSkinsHandler::MakeCharacterSkinNotAvailable(std::string_view id) {
    const Ptr<CharacterSkinData> skin = FindOrLog(id);
    if (!skin) return;
    // Owned clothes have to stay available, so the flag is left as it is.
    if (skin->IsCollected())
        return LogErrorForCharacterSkin(skin.Get(),
                                        "Marking characterSkin as Not Available Failed, an collected skin can't be "
                                        "marked as not available");
    skin->SetAvailable(false);
}

void AvailableCharacterSkinsHandler::MakeCharacterSkinsNotAvailable(std::span<const std::string> ids) {
    for (const std::string& id : ids) MakeCharacterSkinNotAvailable(id);
}

void CollectedCharacterSkinsHandler::CollectCharacterSkin(std::string_view id) {
    const Ptr<CharacterSkinData> skin = FindOrLog(id);
    if (!skin) return;
    if (!skin->IsAvailable())
        return LogErrorForCharacterSkin(skin.Get(), "Collecting characterSkin Failed, it's not available yet.");
    // Only a warning: the flag is set again, which changes nothing.
    if (skin->IsCollected()) LogWarningForSkin(*skin, "Trying to collect a already collected CharacterSkin");
    skin->SetCollected(true);
}

// Clears ownership only. Whether the clothes are available or worn stays unchanged, so the caller
// has to check that they are not worn.
void CollectedCharacterSkinsHandler::UnCollectCharacterSkin_Debug(std::string_view id) {
    if (const Ptr<CharacterSkinData> skin = FindOrLog(id)) skin->SetCollected(false);
}

// If a character has clothes A, B and C and only C is flagged, the result is C; with no flag it is
// A. Should several be flagged, the first in the list wins. Null means that he has no clothes at
// all.
Ptr<CharacterSkinData> CharacterSkinApplier::GetAppliedSkinForCharacter(CharacterName owner) const {
    const CharacterSkins applied = Those(&CharacterSkinData::IsCurrentlyApplied, owner);
    return applied.empty() ? FirstOf(owner) : applied.front();
}

void CharacterSkinApplier::ApplyCharacterSkin(std::string_view id) {
    const Ptr<CharacterSkinData> skin = FindOrLog(id);
    if (!skin) return;
    if (!skin->IsCollected())
        return LogErrorForCharacterSkin(skin.Get(), "Applying CharacterSkin Failed, it's not collected");
    // Clearing the former flag and setting the new one belong together, so both writes are made in
    // one group. The art follows only afterwards.
    KeyValues().Together([&] { SwitchCurrentAppliedCharacterSkinWith(*skin); });
    ApplyCharacterSkinAssets(*skin);
}

void CharacterSkinApplier::SwitchCurrentAppliedCharacterSkinWith(CharacterSkinData& skin) {
    // Clearing must come before setting. If the clothes are already worn, former and skin are the
    // same object, and the reverse order would leave them unworn.
    if (const Ptr<CharacterSkinData> former = GetAppliedSkinForCharacter(skin.OwnerCharacterName()))
        former->SetCurrentlyApplied(false);
    skin.SetCurrentlyApplied(true);
}

// Overrides are applied anew from the stored flags, and nothing is stored here. A character
// without a flag gets the art of his first clothes.
void CharacterSkinApplier::ResetCharacterSkinsAssetsToCurrentlyApplied() {
    for (const CharacterName owner : Owners())
        if (const Ptr<CharacterSkinData> worn = GetAppliedSkinForCharacter(owner)) ApplyCharacterSkinAssets(*worn);
}

void CharacterSkinApplier::ApplyCharacterSkinAssets(const CharacterSkinData& skin) {
    ApplyCharacterSkinMoldesAssets(skin.OwnerCharacterName(), skin.Config().moldesAssetsConfig);
    for (const auto& other : skin.Config().connectedCharactersMoldesAssetsConfig)
        ApplyCharacterSkinMoldesAssets(other.characterName, other.moldesAssetsConfig);
}

void CharacterSkinApplier::ApplyCharacterSkinMoldesAssets(CharacterName character,
                                                          const CharactersMoldesAssetsConfig& art) {
    CharactersManager& characters = ServiceLocator::Find<CharactersManager>();
    // The portrait is handled before the early return below, so clothes that change only the
    // portrait still take effect.
    if (!art.characterRigboneMoldeAsset.resourcePath.empty())
        characters.OverrideCharacterRigboneAsset(character, art.characterRigboneMoldeAsset);
    if (art.characterMeshMoldeAsset.resourcePath.empty()) return;
    characters.OverrideCharacterMeshAsset(character, art.characterMeshMoldeAsset);
    // Off the map the override is enough. On the map, a figure that already stands there has to be
    // updated to show it. The service is looked for first, so Maps() is not called without a
    // MapManager.
    if (!ServiceLocator::Has<MapManager>() || !Maps().IsInMap()) return;
    if (const auto figure = People().GetCharacterWrapper(character)) figure->ForceUpdateCharacterAnimator();
}
