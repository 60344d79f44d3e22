/*
 * Sets up a game in which a season can be played with prepared levels and a test market, and holds
 * the season's data. The stage registers its services and settings first and builds the level
 * manager last. PlayersPlace answers where the player is, and going to the map opens the main menu
 * through a delegate that the stage binds. Season has steps at 10, 25 and 30 badges and final
 * prizes at 40 and 55, and lasts 2,600,000 seconds, a little over 30 days. Tests make variants of
 * it by replacing or inserting text, so its exact spelling and spacing matter to them.
 */
#pragma once

#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "shell/data/LevelManager.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/transitions/GameTransitionManager.h"
#include "ui/tutorial/TutorialManager.h"

// Knows where the player is. Going to the map takes no time and shows no transition.
class PlayersPlace : public GameTransitionManager {
  public:
    enum class Place { Map, Level, Elsewhere } place = Place::Map;
    Delegate<> onMainMenu;  // opens the menu, as the map does

    void GoToLevel(BoardConfig&, int) override { place = Place::Level; }
    bool IsInCampaign() const override { return place == Place::Level; }
    bool IsInMap() const override { return place == Place::Map; }

  protected:
    // The place changes first, so both the menu and onMapLoadComplete find the player on the map.
    // The menu opens before onMapLoadComplete runs, so what the caller wants to do on the map
    // comes after the menu's own work. With keepPopups, no menu is opened.
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool keepPopups,
                 Delegate<> onMapLoadComplete) override {
        place = Place::Map;
        GameManager::Instance()->CloseCurrentState();
        if (!keepPopups) onMainMenu();
        onMapLoadComplete();
    }
};

// A player of the campaign's first levels: a normal one, a hard one, a very hard one, and one that can be played as a
// challenge.
class SeasonPassStage : public LiveOpsStage {
  public:
    explicit SeasonPassStage(KeyValueStore& owned, Show show = Show::Nothing) : LiveOpsStage(owned, show) {
        // Members are constructed before this body runs, so their addresses can already be handed
        // out here.
        for (Service* service : std::initializer_list<Service*>{&place, &levelFiles, &shops, &market})
            ServiceLocator::Register(*service);
        // These are the skus that Season sells. A test that renames one of them gets a package
        // without a price until it adds the new name to market.prices.
        for (const char* sku : {"ticket", "ticket_extra", "badges_1", "badges_2"})
            market.prices.emplace(sku, Money(Decimal(499, 2), "USD"));
        place.onMainMenu = {*manager, [this] { OpenMainMenu(); }};
        // The keys of these texts have to match the resourcePath values made below, season1 to
        // season4.
        assets.texts["levels/season1"] = R"({"levelConfig": {"difficultyLevel": "Normal"}})";
        assets.texts["levels/season2"] = R"({"levelConfig": {"difficultyLevel": "Hard"}})";
        assets.texts["levels/season3"] = R"({"levelConfig": {"difficultyLevel": "VeryHard"}})";
        assets.texts["levels/season4"] = R"({"challengeLevelConfig": {"challengeMoveCount": 5}})";
        manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
        levelSettings->RegisterSelf(configurations);
        transition->RegisterSelf(configurations);
        // Being optional, the level manager is built here, after the settings were registered. A
        // plain member would be built before this body starts.
        levels.emplace();
        std::vector<ResourceBoardConfigAsset> files(4);
        for (int i = 0; i < 4; ++i) files[i].resourcePath = "levels/season" + std::to_string(i + 1);
        levels->SetLevels(std::move(files));
        ServiceLocator::Register(*levels);
    }

    // Popups are closed while the members of this class still exist. By the time the base's
    // destructor runs, the place, the shops and the levels are gone.
    ~SeasonPassStage() override { manager->ClosePopup(true); }

    PlayersPlace place;
    ShopPopupCreator shops;
    LevelCatalogue levelFiles;
    std::unique_ptr<AuthoredConfiguration> levelSettings = Load<AuthoredConfiguration>("configurations/LevelsAndTask");
    std::unique_ptr<AuthoredConfiguration> transition =
        Load<AuthoredConfiguration>("configurations/DarkInTransitionEffect");
    std::optional<LevelManager> levels;
};

// Three steps, and two more for the final prize. The third step gives its free reward without a tap.
inline const std::string Season = R"({
    "id": "5", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1745000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.SeasonPass.Data.SeasonPassEventMetaData",
    "eventRootType": "Zoror3.LiveOps.SeasonPass.Game.SeasonPassEventRoot",
    "seasonPassType": 0, "seasonPassTitle": {"localizedStrings": [{"languageCode": "en", "value": "Spring"}]},
    "badgeEarningFormula": {"levelDifficultyConditions": [
        {"levelDifficulty": 0, "levelMinLoseConditions": [{"minLoseCount": 0, "earnableBadgesCount": 4}]},
        {"levelDifficulty": 1, "levelMinLoseConditions": [{"minLoseCount": 5, "earnableBadgesCount": 1},
            {"minLoseCount": 0, "earnableBadgesCount": 3}, {"minLoseCount": 2, "earnableBadgesCount": 2}]},
        {"levelDifficulty": 2, "levelMinLoseConditions": [{"minLoseCount": 0, "earnableBadgesCount": 7}]}]},
    "simpleGoldenTicketShopPackage": {"sku": "ticket"},
    "extraGoldenTicketShopPackage": {"sku": "ticket_extra", "mininumStepForShowingToUser": 0, "stepsCountAwarded": 2},
    "specialOffers": {"cycleDurationInDays": 7, "durationInHours": 48, "offers": [
        {"packages": [{"sku": "badges_1", "badgeCountAwarded": 15}]}, {"packages": [{"sku": "badges_2", "badgeCountAwarded": 30}]}]},
    "extraLife": {"targetLifeCapacity": 8},
    "steps": [
        {"neededBadgeCount": 10, "rewards": {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 10}]},
            "premiumRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 100}]}}},
        {"neededBadgeCount": 25, "rewards": {"freeRewardBundle": {"rewards": [{"reward": "KeyReward", "count": 1}]},
            "premiumRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 200}]}}},
        {"neededBadgeCount": 30, "rewards": {
            "freeRewardBundle": {"isAutoClaim": true, "rewards": [{"reward": "CoinReward", "count": 30}]},
            "premiumRewardBundle": {"rewards": [
                {"reward": "CharacterSkinReward", "characterSkinRewardConfig": {"characterSkinId": "spring"}}]}}}],
    "finalPrize": {"steps": [
        {"neededBadgeCount": 40, "rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 1000}]}},
        {"neededBadgeCount": 55, "rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 2000}]}}]}})";
