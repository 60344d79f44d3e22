/*
 * Offers developer commands that work on clothes by id through the same handlers as the game, so
 * their rules apply here too. Clothes must be made available before they can be collected, and
 * collected before they can be applied. The way back is the reverse: apply others, uncollect, then
 * make unavailable. The log commands print the lists that the handlers return.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/Rewards.h"
#include "map/skins/CharacterSkinLogger.h"
#include "map/skins/CharactersSkinsManager.h"
#include "ui/rewards/RewardGiving.h"

namespace {

// Refuses clothes that are being worn, because UnCollectCharacterSkin_Debug does not check this
// and would leave them worn but not owned. An unknown id is not applied, so it passes this test
// and is logged as not found by the handler.
void UnCollect(const std::string& id) {
    if (Skins().applier.IsCharacterSkinApplied(id))
        return CharacterSkinLogger::LogErrorForCharacterSkin(
            Skins().applier.GetCharacterSkinById(id).Get(),
            "Dude, the skin you are trying to unCollect, is currently applied, "
            "first change the applied characterSkin for this character");
    Skins().collected.UnCollectCharacterSkin_Debug(id);
}

// Writes one entry for each of the clothes, so an empty list logs nothing.
void Log(std::string_view what, const CharacterSkins& skins) {
    for (const CharacterSkinData* skin : skins) CharacterSkinLogger::LogInfoForSkin(*skin, what);
}

class CharacterSkinDevOption : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("CharacterSkin", 13);
        const auto give = [](const std::string& id) {
            CharacterSkinReward reward(id);
            Rewards::Give(reward, {});
        };
        option("Give Skin Reward", give, "id").Closes();
        option(
            "Availablize Skin", [](const std::string& id) { Skins().available.MakeCharacterSkinAvailable(id); }, "id");
        option(
            "UnAvailablize Skin", [](const std::string& id) { Skins().available.MakeCharacterSkinNotAvailable(id); },
            "id");
        option("Collect Skin", [](const std::string& id) { Skins().collected.CollectCharacterSkin(id); }, "id");
        option("UnCollect Skin", UnCollect, "id");
        option("Apply Skin", [](const std::string& id) { Skins().applier.ApplyCharacterSkin(id); }, "id").Closes();
        option("Log All Skins", [] { Log("CharacterSkin", Skins().available.All()); });
        option("Log Available Skins",
               [] { Log("Available CharacterSkin", Skins().available.GetAllAvailableCharacterSkins()); });
        option("Log Collected Skins",
               [] { Log("Collected CharacterSkin", Skins().collected.GetAllCollectedCharacterSkins()); });
        // Lists stored flags only. A character without one is missing here, although
        // GetAppliedSkinForCharacter returns his first clothes.
        option("Log Applied Skins",
               [] { Log("Currently Applied CharacterSkin", Skins().applier.GetAllAppliedCharacterSkins()); });
    }
};
const Named<CharacterSkinDevOption, DevelopmentOptionsDefinition> named(
    "Zoror3.CharacterManagement.CharacterSkin.Development.CharacterSkinDevOption");

}  // namespace
