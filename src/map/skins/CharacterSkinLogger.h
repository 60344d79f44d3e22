/*
 * Offers log functions for skins as errors, warnings and infos, which share one description of a
 * skin's state.
 */
#pragma once

#include <string>
#include <string_view>

#include "foundation/base/DebugPro.h"
#include "map/people/CharacterName.h"

class CharacterSkinData;

struct CharacterSkinLogTag : LogTag {};

// Logs messages about clothes, with their owner and their state.
namespace CharacterSkinLogger {

std::string GetGeneralLogMessageForCharacterSkin(const CharacterSkinData* skin);

// Errors take a pointer, which may be null. The warning and info functions take a reference, so
// their callers need an existing skin.
void LogErrorForCharacterSkin(const CharacterSkinData* skin, std::string_view message);
void LogWarningForSkin(const CharacterSkinData& skin, std::string_view message);
void LogInfoForSkin(const CharacterSkinData& skin, std::string_view message);
void LogErrorForCharacterSkin(std::string_view id, std::string_view message);
void LogErrorCharacterSkinNotFound(std::string_view id);
void LogErrorForCharacter(CharacterName character, std::string_view message);

}  // namespace CharacterSkinLogger
