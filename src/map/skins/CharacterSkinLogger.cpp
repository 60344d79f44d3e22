/*
 * Builds log lines about skins and sends them to DebugPro under CharacterSkinLogTag. The log
 * functions that take a skin go through WithState, which appends the skin's state after the
 * message. LogErrorForCharacterSkin with an id and LogErrorForCharacter append just that id or
 * name, so they need no skin object.
 */
#include "map/skins/CharacterSkinLogger.h"

#include <fmt/format.h>

#include "kit/EnumNames.h"
#include "map/skins/CharacterSkinData.h"

const Named<CharacterSkinLogTag, LogTag> named("Zoror3.CharacterManagement.CharacterSkin.Base.CharacterSkinLogTag");

namespace {

std::string_view Answer(bool isSo) { return isSo ? "True" : "False"; }

std::string WithState(const CharacterSkinData* skin, std::string_view message) {
    return fmt::format("{} | {}", message, CharacterSkinLogger::GetGeneralLogMessageForCharacterSkin(skin));
}

}  // namespace

std::string CharacterSkinLogger::GetGeneralLogMessageForCharacterSkin(const CharacterSkinData* skin) {
    // A null skin is allowed and gives a placeholder, so an error about a skin that does not exist
    // can take the same path as the others.
    if (!skin) return "---";
    return fmt::format(
        "CharacterSkin Id: {} | OwnerCharacterName: {} | IsAvailable: {} | IsCollected: {} | IsCurrentlyApplied: {} ",
        skin->Id(), NameOf(skin->OwnerCharacterName()), Answer(skin->IsAvailable()), Answer(skin->IsCollected()),
        Answer(skin->IsCurrentlyApplied()));
}

void CharacterSkinLogger::LogErrorForCharacterSkin(const CharacterSkinData* skin, std::string_view message) {
    DebugPro::LogError<CharacterSkinLogTag>(WithState(skin, message));
}
void CharacterSkinLogger::LogWarningForSkin(const CharacterSkinData& skin, std::string_view message) {
    DebugPro::LogWarning<CharacterSkinLogTag>(WithState(&skin, message));
}
void CharacterSkinLogger::LogInfoForSkin(const CharacterSkinData& skin, std::string_view message) {
    DebugPro::LogInfo<CharacterSkinLogTag>(WithState(&skin, message));
}
void CharacterSkinLogger::LogErrorForCharacterSkin(std::string_view id, std::string_view message) {
    DebugPro::LogError<CharacterSkinLogTag>(fmt::format("{} | CharacterSkinId: {}", message, id));
}
void CharacterSkinLogger::LogErrorCharacterSkinNotFound(std::string_view id) {
    // `nullptr` selects the overload that takes a pointer. For the id "hat" the line reads
    // "CharacterSkin Not found - CharacterSkinId: hat | ---".
    LogErrorForCharacterSkin(nullptr, fmt::format("CharacterSkin Not found - CharacterSkinId: {}", id));
}
void CharacterSkinLogger::LogErrorForCharacter(CharacterName character, std::string_view message) {
    DebugPro::LogError<CharacterSkinLogTag>(fmt::format("{} | CharacterName: {}", message, NameOf(character)));
}
