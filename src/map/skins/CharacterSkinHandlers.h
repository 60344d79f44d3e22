#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "map/skins/CharacterSkinData.h"

// The clothes of all characters, in the authored order.
using CharacterSkins = std::vector<CharacterSkinData*>;

// The common part of the three handlers below. An unknown id is logged and changes nothing.
class CharacterSkinHandler {
  public:
    explicit CharacterSkinHandler(const CharacterSkins& all) : allCharacterSkins(all) {}

    Ptr<CharacterSkinData> GetCharacterSkinById(std::string_view id) const;
    bool DoesCharacterSkinExist(std::string_view id) const { return bool(GetCharacterSkinById(id)); }
    const CharacterSkins& All() const { return allCharacterSkins; }
    std::vector<CharacterName> Owners() const;  // every character who has clothes

  protected:
    using Test = bool (CharacterSkinData::*)() const;
    bool Is(std::string_view id, Test test) const;
    CharacterSkins Those(Test test) const;
    CharacterSkins Those(Test test, CharacterName owner) const;
    Ptr<CharacterSkinData> FindOrLog(std::string_view id) const;
    Ptr<CharacterSkinData> FirstOf(CharacterName owner) const;

  private:
    const CharacterSkins& allCharacterSkins;
};

// Which clothes are offered in this run. Those that the player owns always are.
class AvailableCharacterSkinsHandler : public CharacterSkinHandler {
  public:
    using CharacterSkinHandler::CharacterSkinHandler;

    bool IsCharacterSkinAvailable(std::string_view id) const { return Is(id, &CharacterSkinData::IsAvailable); }
    CharacterSkins GetAllAvailableCharacterSkins() const { return Those(&CharacterSkinData::IsAvailable); }
    CharacterSkins GetAllAvailableCharacterSkinsForCharacter(CharacterName owner) const {
        return Those(&CharacterSkinData::IsAvailable, owner);
    }

    void MakeCharacterSkinAvailable(std::string_view id,
                                    const std::vector<std::shared_ptr<Component>>& components = {});
    bool CanMakeSkinNotAvailable(std::string_view id) const;
    void MakeCharacterSkinNotAvailable(std::string_view id);
    void MakeCharacterSkinsNotAvailable(std::span<const std::string> ids);
};

// Which clothes the player owns.
class CollectedCharacterSkinsHandler : public CharacterSkinHandler {
  public:
    using CharacterSkinHandler::CharacterSkinHandler;

    bool IsCharacterSkinCollected(std::string_view id) const { return Is(id, &CharacterSkinData::IsCollected); }
    CharacterSkins GetAllCollectedCharacterSkins() const { return Those(&CharacterSkinData::IsCollected); }
    CharacterSkins GetAllCollectedCharacterSkinsForCharacter(CharacterName owner) const {
        return Those(&CharacterSkinData::IsCollected, owner);
    }

    bool CanCollectCharacterSkin(std::string_view id) const { return Is(id, &CharacterSkinData::IsAvailable); }
    void CollectCharacterSkin(std::string_view id);
    void UnCollectCharacterSkin_Debug(std::string_view id);
};

// What the characters wear, on the map and in dialogues.
class CharacterSkinApplier : public CharacterSkinHandler {
  public:
    using CharacterSkinHandler::CharacterSkinHandler;

    bool IsCharacterSkinApplied(std::string_view id) const { return Is(id, &CharacterSkinData::IsCurrentlyApplied); }
    CharacterSkins GetAllAppliedCharacterSkins() const { return Those(&CharacterSkinData::IsCurrentlyApplied); }
    // His first clothes if he wears some that this version does not know, as after a restore from a later version.
    Ptr<CharacterSkinData> GetAppliedSkinForCharacter(CharacterName owner) const;

    bool CanApplyCharacterSkin(std::string_view id) const { return Is(id, &CharacterSkinData::IsCollected); }
    void ApplyCharacterSkin(std::string_view id);
    // Gives the characters the art of their stored clothes when the game starts.
    void ResetCharacterSkinsAssetsToCurrentlyApplied();

  private:
    void SwitchCurrentAppliedCharacterSkinWith(CharacterSkinData& skin);
    static void ApplyCharacterSkinAssets(const CharacterSkinData& skin);
    static void ApplyCharacterSkinMoldesAssets(CharacterName character, const CharactersMoldesAssetsConfig& art);
};
