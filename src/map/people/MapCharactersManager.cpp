/*
 * Keeps where the stories left each character on each map, and puts the figures there. Places and
 * scales lie in the key-value store, one float per axis, under keys made of kind, character, map
 * and axis. Each wrapper first moves data from the old keys to the default map and then registers
 * itself with the manager. SetupCharactersAnimator later lets every registered wrapper read its
 * stored place, so it has to run after the wrappers are created and the current map is known.
 */
#include "map/people/MapCharactersManager.h"

#include <fmt/format.h>
#include <functional>

#include "foundation/base/KeyValueStore.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/people/CharactersManager.h"
#include "runtime/templates/Template.h"

const Named<CharacterAnimatorWrapper, Base> named("CharacterAnimatorWrapper");

namespace {

using KeyOf = std::function<std::string(int)>;  // gives the key of x, y or z

// The default applies to each axis by itself. Callers pass 0 for positions and 1 for scales, so a
// character without stored data gets (0, 0, 0) and his normal size.
Vector3 Read(const KeyOf& key, float missing) {
    return {KeyValues().GetFloat(key(0), missing), KeyValues().GetFloat(key(1), missing),
            KeyValues().GetFloat(key(2), missing)};
}

void Write(const KeyOf& key, Vector3 value) {
    KeyValues().Together([&] {
        KeyValues().SetFloat(key(0), value.x);
        KeyValues().SetFloat(key(1), value.y);
        KeyValues().SetFloat(key(2), value.z);
    });
}

void Delete(const KeyOf& key) {
    for (int axis = 0; axis < 3; ++axis) KeyValues().DeleteKey(key(axis));
}

// For a name that is lowered to "dad", the z of a position on a map "m1" is stored as
// "CharacterStartPosition_dad_m1_2". Places that are already stored are found only as long as this
// format stays the same.
std::string KeyOnMap(std::string_view kind, CharacterName name, std::string_view mapId, int axis) {
    return fmt::format("{}_{}_{}_{}", kind, Lowered(NameOf(name)), mapId, axis);
}
// The returned function holds a view of mapId, not a copy, so it must be used while the caller's
// string is still alive. ScaleKey does the same.
KeyOf PositionKey(CharacterName name, std::string_view mapId) {
    return [=](int axis) { return MapCharactersManager::CharacterStartPositionKey(name, axis, mapId); };
}
KeyOf ScaleKey(CharacterName name, std::string_view mapId) {
    return [=](int axis) { return MapCharactersManager::CharacterStartScaleKey(name, axis, mapId); };
}
// The keys from the time when the game had only one map.
KeyOf OldKey(std::string_view kind, CharacterName name) {
    // Without separators and map: "CharacterStartPositiondad2" for the same z.
    return [=](int axis) { return fmt::format("{}{}{}", kind, Lowered(NameOf(name)), axis); };
}

// Whether a place lies in the area of the maps. That of a character without a stored place, (0, 0, 0), does not.
bool IsObjectOnScene(Vector3 position) {
    return position.x > 40 && position.x < 270 && position.y >= 0 && position.z > -110 && position.z < 60;
}

}  // namespace

void CharacterAnimatorWrapper::OnCreated() {
    ConvertAndDeleteOldSingleMapData();
    People().RegisterAnimatorWrapper(*this);
}

// The new keys are written before the old ones are deleted, so an interruption in between loses
// nothing and the next start converts again. Once the old keys are gone, Read gives the defaults
// and later places on the default map are not overwritten.
void CharacterAnimatorWrapper::ConvertAndDeleteOldSingleMapData() {
    const std::string& map = Maps().DefaultMapId();
    const KeyOf oldPosition = OldKey("CharacterStartPosition", characterName);
    if (const Vector3 position = Read(oldPosition, 0); position != Vector3()) {
        People().SetCharacterStartPositionAtMap(characterName, position, map);
        Delete(oldPosition);
    }
    const KeyOf oldScale = OldKey("CharacterStartScale", characterName);
    if (const Vector3 scale = Read(oldScale, 1); scale != Vector3(1, 1, 1)) {
        People().SetCharacterStartScaleAtMap(characterName, scale, map);
        Delete(oldScale);
    }
}

void CharacterAnimatorWrapper::SetupAnimator() {
    const std::string& map = Maps().CurrentMapId();
    const Vector3 position = People().GetCharacterStartPositionAtMap(characterName, map);
    // Leaves before a figure is made, so characters without a stored place cost no template and
    // stay off the map.
    if (!IsObjectOnScene(position)) return;
    if (const Ptr<CharacterAnimator> figure = GetCharacterAnimator())
        figure->Setup(position, People().GetCharacterStartScaleAtMap(characterName, map));
}

// A failed attempt is not remembered: each further call tries to load the template again and logs
// the error again.
Ptr<CharacterAnimator> CharacterAnimatorWrapper::GetCharacterAnimator() {
    if (!characterAnimator)
        if (const Ptr<CharacterAnimator> made = InstantiateCharacterAnimator()) characterAnimator = *made;
    return characterAnimator.Get();
}

// Does not store the new figure in characterAnimator. This lets PutCharacterAnimator and
// ForceUpdateCharacterAnimator have a second figure beside the current one for a moment.
Ptr<CharacterAnimator> CharacterAnimatorWrapper::InstantiateCharacterAnimator() {
    const Ptr<const Template> molde = ServiceLocator::Find<CharactersManager>().LoadCharacterAnimator(characterName);
    return molde ? molde->Place<CharacterAnimator>(GetNode()) : nullptr;
}

// A double stays behind and fades away, while the real figure moves and fades in, so pointers to
// the figure remain valid. The double has to copy the looks before the move. If it cannot be made,
// the figure still moves. The new place is not stored here.
void CharacterAnimatorWrapper::PutCharacterAnimator(Vector3 position) {
    if (!characterAnimator || characterAnimator->GetPosition() == position) return;
    if (const Ptr<CharacterAnimator> leaving = InstantiateCharacterAnimator()) {
        leaving->LookLike(*characterAnimator);
        leaving->FadeAway();
    }
    characterAnimator->SetPosition(position);
    characterAnimator->FadeIn();
}

// The new figure is made first, so if that fails the old one stays. It must take over the state
// before the old one is destroyed. Pointers that were taken from GetCharacterAnimator earlier have
// to be fetched again afterwards.
void CharacterAnimatorWrapper::ForceUpdateCharacterAnimator() {
    if (!characterAnimator) return;
    const Ptr<CharacterAnimator> dressed = InstantiateCharacterAnimator();
    if (!dressed) return;
    dressed->TakeOver(*characterAnimator);
    RemoveCharacterAnimator();
    characterAnimator = *dressed;
}

// The stored place stays, and the next call of GetCharacterAnimator makes a new figure.
void CharacterAnimatorWrapper::RemoveCharacterAnimator() {
    if (characterAnimator) characterAnimator->GetNode().Destroy();
    characterAnimator = nullptr;
}

void CharacterAnimatorWrapper::Describe(Fields& field) {
    Base::Describe(field);
    field("characterName", characterName, {.formerly = {"character"}});
}

void MapCharactersManager::SetupCharactersAnimator() {
    for (const Ref<CharacterAnimatorWrapper>& wrapper : characterAnimatorWrappers) wrapper->SetupAnimator();
}

Ptr<CharacterAnimatorWrapper> MapCharactersManager::GetCharacterWrapper(CharacterName characterName) const {
    for (auto wrapper = characterAnimatorWrappers.rbegin(); wrapper != characterAnimatorWrappers.rend(); ++wrapper)
        if ((*wrapper)->GetCharacterName() == characterName) return wrapper->Get();
    return nullptr;
}

// Asking for a character creates his figure if he has none yet, even when no place is stored for
// him.
Ptr<CharacterAnimator> MapCharactersManager::GetCharacter(CharacterName characterName) const {
    const Ptr<CharacterAnimatorWrapper> wrapper = GetCharacterWrapper(characterName);
    return wrapper ? wrapper->GetCharacterAnimator() : nullptr;
}

std::string MapCharactersManager::CharacterStartPositionKey(CharacterName characterName, int vectorIndex,
                                                            std::string_view mapId) {
    return KeyOnMap("CharacterStartPosition", characterName, mapId, vectorIndex);
}
std::string MapCharactersManager::CharacterStartScaleKey(CharacterName characterName, int vectorIndex,
                                                         std::string_view mapId) {
    return KeyOnMap("CharacterStartScale", characterName, mapId, vectorIndex);
}

// Only stores the place. A figure on the open map does not move until its wrapper runs
// SetupAnimator again.
void MapCharactersManager::SetCharacterStartPositionAtMap(CharacterName characterName, Vector3 position,
                                                          std::string_view mapId) {
    Write(PositionKey(characterName, mapId), position);
}
void MapCharactersManager::SetCharacterStartScaleAtMap(CharacterName characterName, Vector3 scale,
                                                       std::string_view mapId) {
    Write(ScaleKey(characterName, mapId), scale);
}
Vector3 MapCharactersManager::GetCharacterStartPositionAtMap(CharacterName characterName,
                                                             std::string_view mapId) const {
    return Read(PositionKey(characterName, mapId), 0);
}
Vector3 MapCharactersManager::GetCharacterStartScaleAtMap(CharacterName characterName, std::string_view mapId) const {
    return Read(ScaleKey(characterName, mapId), 1);
}
void MapCharactersManager::DeleteStartPositionData(CharacterName characterName, std::string_view mapId) {
    Delete(PositionKey(characterName, mapId));
}
void MapCharactersManager::DeleteStartScaleData(CharacterName characterName, std::string_view mapId) {
    Delete(ScaleKey(characterName, mapId));
}

// Goes through all maps, but only through the characters whose wrappers are registered now. It
// must therefore run before ClearCurrentMapCharactersAnimatorWrappers; after that it deletes
// nothing.
void MapCharactersManager::ResetCharactersStartPositions() {
    for (const MapMetaData& map : Maps().MapsMetadata())
        for (const Ref<CharacterAnimatorWrapper>& wrapper : characterAnimatorWrappers)
            DeleteStartPositionData(wrapper->GetCharacterName(), map.mapId);
}
void MapCharactersManager::ResetCharactersStartScales() {
    for (const MapMetaData& map : Maps().MapsMetadata())
        for (const Ref<CharacterAnimatorWrapper>& wrapper : characterAnimatorWrappers)
            DeleteStartScaleData(wrapper->GetCharacterName(), map.mapId);
}
