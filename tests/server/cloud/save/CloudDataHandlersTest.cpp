#include "tests/server/cloud/save/CloudPhones.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

struct CloudDataHandlersTest : testing::Test, CloudPhones {
    CloudDataHandlersTest() { Collect(); }
    void Collect() {
        saved.Clear();
        for (const auto& handler : services->cloudSave->Handlers()) handler->CollectData(saved);
    }
    // Restores the save with these changes. Keys without a value are left out.
    void Spread(const std::vector<std::pair<std::string, std::optional<std::string>>>& changes) {
        JsonCloudDataStorage changed;
        for (const std::string& key : saved.Keys()) {
            const auto change = std::ranges::find(changes, key, [](const auto& one) { return one.first; });
            if (change != changes.end()) continue;
            if (const int value = saved.GetInt(key, -12345); value != -12345) changed.SetInt(key, value);
            if (const float value = saved.GetFloat(key, -12345.f); value != -12345.f) changed.SetFloat(key, value);
            if (const std::string value = saved.GetString(key, "none"); value != "none") changed.SetString(key, value);
        }
        for (const auto& [key, value] : changes)
            if (value) changed.SetString(key, *value);
        services->cloudSave->Manager().Spread(changed.SerializeData());
    }
    MapItemManager& Items() { return *services->items; }

    JsonCloudDataStorage saved;
};

TEST_F(CloudDataHandlersTest, RestoresOlderSavesWithoutNewerFields) {
    PersistentInt("purchaseCount").Set(3);
    services->maps->RestoreLastLoadedMapId("mill");
    Items().SaveUserSelectItemSelectedIndex(2, "behestan", 0);
    Spread({{"purchaseCount", {}},
            {"surveyReward", {}},
            {"LastLoadedMap", {}},
            {"MapsUnlockStatus", "mill:true"},
            {"mapItemUserSelect", "2:1,"},
            {"mapItemState", ""},
            {"purchasedMapItem", ""},
            {"taskConfig", ""},
            {"NCLife", {}}});
    EXPECT_EQ(PersistentInt("purchaseCount").Get(), 0);
    EXPECT_EQ(PersistentString("LastLoadedMapId").Get(), "mill");
    EXPECT_FALSE(services->maps->IsMapUnlocked("mill"));
    EXPECT_EQ(Items().GetUserSelectItemSelectedIndex(2, "behestan"), 1)
        << "selection without a map belongs to the first map";
}

TEST(JsonCloudDataStorageTest, ReadsNumbersInEveryWrittenForm) {
    JsonCloudDataStorage saved;
    saved.DeserializeData(R"({"text": {"value": "5", "type": "int"}, "real": {"type": "int", "value": 6.0},
                              "code": {"value": 7, "type": "string"}, "large": {"value": 3000000000, "type": "int"},
                              "null": {"value": null, "type": "int"}, "none": {"type": "int"}, "list": [8, "int"]})");
    EXPECT_EQ(saved.GetInt("text"), 5);
    EXPECT_EQ(saved.GetInt("real"), 6);
    EXPECT_EQ(saved.GetString("code"), "7");
    EXPECT_EQ(saved.Keys().size(), 3u) << "entries without a number or text are left out";
}

TEST_F(CloudDataHandlersTest, RefusesUnreadableSaves) {
    for (const auto& [key, value] : std::vector<std::pair<std::string, std::optional<std::string>>>{
             {"coin", {}}, {"coin", "many"}, {"mapItemState", "a:b:c"}, {"mapItemState", "7"}, {"taskConfig", "1,x"}})
        EXPECT_THROW(Spread({{key, value}}), std::runtime_error) << key;
    EXPECT_THROW(services->cloudSave->Manager().Spread("<html>"), ExpectedCloudDataNotExistsException);
}

TEST_F(CloudDataHandlersTest, RestoresASeasonWithoutTouchingOthers) {
    const std::string season = "SeasonPass_12_r-1", other = "SeasonPass_13_r-2_IS_GOLDEN_TICKET_PURCHASED";
    PersistentBool(other).Set(true);
    saved.SetInt(season + "_EARNED_BADGES_COUNT", 40);
    saved.SetInt(season + "_IS_GOLDEN_TICKET_PURCHASED", 1);
    saved.SetInt(season + "_REWARD_BUNDLE_FREE_3_IS_CLAIMED", 1);
    Spread({});
    EXPECT_EQ(PersistentInt(season + "_EARNED_BADGES_COUNT").Get(), 40);
    EXPECT_TRUE(PersistentBool(season + "_IS_GOLDEN_TICKET_PURCHASED").Get());
    EXPECT_TRUE(PersistentBool(season + "_REWARD_BUNDLE_FREE_3_IS_CLAIMED").Get());
    EXPECT_TRUE(PersistentBool(other).Get());
}

TEST_F(CloudDataHandlersTest, SavesAndRestoresClothesAndTutorials) {
    game.services.assets.texts["configurations/CharacterSkins"] =
        R"({"$type": "CharacterSkinManagerConfigurer", "allCharacterSkinsConfigs": [{"uniqueId": "feast"}]})";
    game.services.assets.texts["configurations/NeighborhoodChallengeTutorials"] = R"({"tutorialSequence": [91, 92]})";
    const PersistentBool isOwned("CHARACTER_SKIN_IS_COLLECTED_feast");
    const PersistentInt isLearnt(TutorialManager::TutorialShowedString(92));
    isOwned.Set(true);
    isLearnt.Set(1);
    Collect();
    EXPECT_EQ(saved.GetInt("tutorialNeghborhoodChallenge_1"), 1);
    isOwned.Set(false);
    isLearnt.Set(0);
    Spread({});
    EXPECT_TRUE(isOwned.Get());
    EXPECT_EQ(isLearnt.Get(), 1);
}

TEST_F(CloudDataHandlersTest, AddsWhatWasPaidForToASave) {
    game.services.assets.texts["configurations/CharacterSkins"] =
        R"({"$type": "CharacterSkinManagerConfigurer", "allCharacterSkinsConfigs": [{"uniqueId": "feast"}]})";
    constexpr int Well = 105, Fence = 1;  // items of the map
    const PersistentBool isOwned("CHARACTER_SKIN_IS_COLLECTED_feast"),
        isWorn("CHARACTER_SKIN_IS_CURRENTLY_APPLIED_feast");
    Items().SaveStateItemStateIndex(Fence, "behestan", 3);
    Boosters().SetBoosterCount(Booster::Rainbow, 4);
    Collect();
    Items().SaveStateItemStateIndex(Fence, "behestan", 1);
    Boosters().SetBoosterCount(Booster::Rainbow, 0);
    PaidGoods& goods = ServiceLocator::Find<PaidGoods>();
    goods.Keep([&] {
        Boosters().AddBooster(Booster::Rainbow, 2);
        isOwned.Set(true);
        isWorn.Set(true);
        Items().SaveStateItemStateIndex(Well, "behestan", 2);
        Items().SaveStateItemStateIndex(Fence, "behestan", 2);
    });
    services->cloudSave->Manager().Spread(goods.AddTo(saved.SerializeData()));
    EXPECT_EQ(Boosters().GetBoosterCount(Booster::Rainbow), 6);
    EXPECT_TRUE(isOwned.Get());
    EXPECT_FALSE(isWorn.Get()) << "people wear what they wore in the saved game";
    EXPECT_EQ(Items().GetStateItemStateIndex(Well, "behestan", 0), 2);
    EXPECT_EQ(Items().GetStateItemStateIndex(Fence, "behestan", 0), 3) << "no item goes back to an earlier state";
}

// The player has bought much since his phone last heard that a save had arrived.
TEST_F(CloudDataHandlersTest, NothingIsAddedToASaveThatHasAllPurchases) {
    CloudDataHandlers handlers;
    AddPlayerDataHandlers(handlers);
    handlers.resize(1);
    PaidGoods goods(handlers);
    GameProfiler& profile = game.player->profiler;
    for (int i = 0; i < 101; ++i) goods.Keep([&] { profile.SetCoinCount(profile.CoinCount() + 1000); });
    JsonCloudDataStorage save;
    handlers.front()->CollectData(save);
    EXPECT_EQ(goods.AddTo(save.SerializeData()), save.SerializeData());
}

TEST_F(CloudDataHandlersTest, RestoresTheChallengesLevelUnlessItWasWon) {
    NeighborhoodChallengeLevelSelector& levels = services->challenge->LevelSelector();
    levels.SetSelectedLevel(7);
    Collect();
    levels.MarkAsWon();
    Spread({});
    levels.InitializeSelection();
    EXPECT_EQ(levels.SelectedLevel(), 7) << "level that was won on this phone does not replace the saved one";
    levels.MarkAsWon();
    Collect();
    Spread({});
    levels.InitializeSelection();
    EXPECT_NE(levels.SelectedLevel(), 7) << "level that was won before the save is not played again";
}

TEST_F(CloudDataHandlersTest, SavesAndRestoresThePositionsOfCharacters) {
    MapCharactersManager& people = *services->people;
    people.SetCharacterStartPositionAtMap(CharacterName::Mother, {1, 2, 3}, "behestan");
    Collect();
    people.SetCharacterStartPositionAtMap(CharacterName::Mother, {9, 9, 9}, "behestan");
    Spread({});
    EXPECT_EQ(people.GetCharacterStartPositionAtMap(CharacterName::Mother, "behestan"), Vector3(1, 2, 3));
    EXPECT_EQ(saved.GetFloat("characterPos_behestan_mother_Y"), 2);
}

}  // namespace
