/*
 * Builds the skin objects from the authored settings, brings the player's stored state into order
 * at startup, and serves rewards and icons afterwards. `owned` holds the objects, and the handlers
 * work on a list of plain pointers to them. The constructor fixes the order: default clothes,
 * availability, assets, then checks. Later, a reward arrives as an id, which is first collected
 * and then applied.
 */
#include "map/skins/CharactersSkinsManager.h"

#include <set>

#include "board/engine/Events.h"
#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/EnumNames.h"
#include "map/skins/CharacterSkinLogger.h"

using namespace CharacterSkinLogger;

namespace {

// Each skin has its own heap allocation, so its address stays the same when the vector grows or is
// moved. PointersTo relies on that.
std::vector<std::unique_ptr<CharacterSkinData>> AllOfTheGame() {
    std::vector<std::unique_ptr<CharacterSkinData>> skins;
    for (CharacterSkinConfig& config : Authored<CharacterSkinsSettings>().allCharacterSkinsConfigs)
        skins.push_back(std::make_unique<CharacterSkinData>(std::move(config)));
    return skins;
}

CharacterSkins PointersTo(const std::vector<std::unique_ptr<CharacterSkinData>>& skins) {
    CharacterSkins pointers;
    for (const auto& skin : skins) pointers.push_back(skin.get());
    return pointers;
}

// Gives each character his first clothes, once, when a version of the game first has clothes for him.
class DefaultCharacterSkinHandler : public CharacterSkinHandler {
  public:
    using CharacterSkinHandler::CharacterSkinHandler;

    void HandleDefaultCharacterSkins() const {
        for (const CharacterName owner : Owners()) {
            // There is one flag for each character, so a character added later still gets his
            // first clothes although the others were handled before. The flag is set in the same
            // Together call as the two states, so that they are stored as one.
            const PersistentBool isHandled("IS_DEFAULT_CHARACTER_SKIN_HANDLED_FOR_" + std::string(NameOf(owner)));
            if (!isHandled.Get())
                KeyValues().Together([&] {
                    CharacterSkinData& first = *FirstOf(owner);
                    first.SetCollected(true);
                    first.SetCurrentlyApplied(true);
                    isHandled.Set(true);
                });
        }
    }
};

// Logs mistakes in the list of clothes and in the state of a restored player. It corrects nothing.
class CharacterSkinsSafetyVerifier : public CharacterSkinHandler {
  public:
    using CharacterSkinHandler::CharacterSkinHandler;

    void AnalyzeForWrongStates() const {
        std::set<std::string_view> ids;
        // For the ids "a", "b", "a" the third insertion fails, and one error is logged.
        for (const CharacterSkinData* skin : All())
            if (!ids.insert(skin->Id()).second) LogErrorForCharacterSkin(skin->Id(), "Duplicate Skin Id Found");
        VerifyOneAtLeast(&CharacterSkinData::IsAvailable, "Character Has 0 Available skins");
        VerifyOneAtLeast(&CharacterSkinData::IsCollected, "Character Has 0 Collected skins");
        VerifyOneAtLeast(&CharacterSkinData::IsCurrentlyApplied, "Character Has 0 Applied skins");
        // An owner with none was reported above, so the two checks together expect exactly one
        // applied skin for each owner.
        for (const CharacterName owner : Owners())
            if (Those(&CharacterSkinData::IsCurrentlyApplied, owner).size() > 1)
                LogErrorForCharacter(owner, "Character Has more than one applied skin");
        for (const CharacterSkinData* skin : Those(&CharacterSkinData::IsCollected))
            if (!skin->IsAvailable()) LogErrorForCharacterSkin(skin, "Skin is Collected but it's not Available.");
        for (const CharacterSkinData* skin : Those(&CharacterSkinData::IsCurrentlyApplied))
            if (!skin->IsCollected()) LogErrorForCharacterSkin(skin, "Skin is Applied but it's not Collected.");
    }

  private:
    void VerifyOneAtLeast(Test test, std::string_view message) const {
        for (const CharacterName owner : Owners())
            if (Those(test, owner).empty()) LogErrorForCharacter(owner, message);
    }
};

}  // namespace

CharactersSkinsManager::CharactersSkinsManager() : owned(AllOfTheGame()), allCharacterSkins(PointersTo(owned)) {
    // This marks the default skins as collected and applied, but not as available. It must come
    // before the loop below, which makes collected skins available. The assets are then reset to
    // the applied state, and the verifier runs last so that it judges the finished result.
    DefaultCharacterSkinHandler(allCharacterSkins).HandleDefaultCharacterSkins();
    for (const CharacterSkinData* skin : collected.GetAllCollectedCharacterSkins())
        available.MakeCharacterSkinAvailable(skin->Id());
    applier.ResetCharacterSkinsAssetsToCurrentlyApplied();
    CharacterSkinsSafetyVerifier(allCharacterSkins).AnalyzeForWrongStates();
}

CharactersSkinsManager::~CharactersSkinsManager() = default;

void CharactersSkinsManager::CollectCharacterSkin(std::string_view characterSkinId) {
    collected.CollectCharacterSkin(characterSkinId);
    applier.ApplyCharacterSkin(characterSkinId);
}

std::string CharactersSkinsManager::IconOf(std::string_view characterSkinId) const {
    // An unknown id and a skin that is not available both give an empty path.
    const Ptr<CharacterSkinData> skin = available.GetCharacterSkinById(characterSkinId);
    return skin && skin->IsAvailable() ? skin->Config().skinWithCharacterIcon.resourcePath : "";
}
