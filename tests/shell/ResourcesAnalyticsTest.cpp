/*
 * Checks which place analytics names when a resource changes, such as the open screen, an explicit
 * ResourcePlace or the screen where an advert or purchase began. ResourceReports turns resource
 * events into short lines in the fixture's notes, and tests clear them just before the action they
 * examine. Place changes the coins by one to ask for the current place. Reports come only while
 * the server's configuration allows them, which the fixture's constructor arranges.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "ads/AdvertisementPlacementsManager.h"
#include "analytics/AnalyticsInitializer.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/ResourcesEvent.h"
#include "analytics/adapters/GameplayAnalyticsHandlers.h"
#include "analytics/adapters/ResourcesAnalyticsAdapter.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/BoostersManager.h"
#include "economy/shop/ShopPackages.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/Purchase.h"
#include "economy/view/luckyspinner/LuckySpinnerHandler.h"
#include "foundation/base/DynamicConfigurer.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/ScreenPlaces.h"
#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"
#include "tests/support/ads/TestNetwork.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/mainmenu/UpdateWelcomeController.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Records each change like "Shop/MainMenu_Default_CoinPack1 Coin +100".
struct ResourceReports : IAnalyticsProvider {
    // Keeps a reference, so the list must outlive the provider. It belongs to the fixture, while
    // the provider is handed to AnalyticsManager.
    explicit ResourceReports(std::vector<std::string>& notes) : notes(notes) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        // Other kinds of events give null here and are passed over. The sign comes from the
        // direction and not from the amount: a source of 100 reads +100, a sink of 1 reads -1.
        if (const auto change = As<AnalyticsData_ResourcesEvent>(event))
            notes.push_back(fmt::format("{}/{} {} {}{}", change->itemType, change->itemId, change->resourceCurrencyType,
                                        change->sinkSourceType == SinkSourceType::Source ? '+' : '-', change->amount));
    }
    std::vector<std::string>& notes;
};

struct ResourcesAnalyticsTest : PlayedGame {
    ResourcesAnalyticsTest() {
        Listen();
        Switch(true);
    }
    void Listen() { AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<ResourceReports>(notes)); }
    // Doubled braces are how fmt writes single ones, so the one remaining pair takes the flag and
    // the server's answer reads true or false there.
    static void Switch(bool isOn) {
        ServiceLocator::Find<ServerConfigManager>().Take(
            fmt::format(R"({{"config": {{"analyticsEvents": {{"isResourcesEventsSendingEnable": {}}}}}}})", isOn));
    }
    // The list is emptied and the provider registered before the new game is built, because some
    // reports are sent while it starts.
    void Restart() {
        game.reset();
        notes.clear();
        Listen();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
    }
    // The place that analytics would name for a coin now.
    std::string Place() {
        // Adds a real coin, so the balance grows by one with each call. "MainMenu/Default Coin +1"
        // is cut at the first space to "MainMenu/Default". With no report or several, the count is
        // returned instead, so a failed comparison shows what happened.
        notes.clear();
        Profile().SetCoinCount(Profile().CoinCount() + 1);
        return notes.size() == 1 ? notes[0].substr(0, notes[0].find(' ')) : fmt::format("{} reports", notes.size());
    }

    std::vector<std::string> notes;
};

TEST_F(ResourcesAnalyticsTest, EachChangeNamesTheCurrentScreen) {
    ASSERT_TRUE(ComesToTheMenu());
    EXPECT_EQ(Place(), "MainMenu/Default");
    OpenLevelInfo();
    EXPECT_EQ(Place(), "LevelInfo/Campaign_NotRetry");
    StartLevel();
    EXPECT_EQ(Place(), "MidLevel/Campaign");
    ForceWin();
    EXPECT_EQ(Place(), "Win/Campaign");
    // Adverts name the same moment in their own form, so both have to change with the screen.
    EXPECT_EQ(ScreenPlaces::InAdverts(), "_LevelWin");
    game->Run(1);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheMenu(10));
    EXPECT_EQ(Place(), "MainMenu/Default");
}

// It comes back before the popup of the win opens.
TEST_F(ResourcesAnalyticsTest, TicketOfAWonLevelNamesTheWin) {
    ASSERT_TRUE(ComesToTheMenu());
    NeighborhoodChallengeManager& challenge = ServiceLocator::Find<NeighborhoodChallengeManager>();
    // An active challenge has to exist before its gameplay state opens, so an empty one is put in
    // place.
    challenge.UserInfo().activeChallenge.emplace();
    challenge.LevelSelector().SetSelectedLevel(6);
    NeighborhoodChallengeGameplayState::Open();
    ASSERT_TRUE(game->RunUntil([this] { return bool(AnyLevel()); }, 3));
    game->Run(1);
    notes.clear();
    DevOptions::Run("Gameplay", "Force Win");
    // Just a short run, because the ticket is expected back before the win's popup is there to
    // name the place.
    game->Step(5);
    EXPECT_THAT(notes, ElementsAre("Win/Neighbour Ticket +1"));
}

TEST_F(ResourcesAnalyticsTest, ShopPlaceNamesTheScreenThatLedThere) {
    ASSERT_TRUE(ComesToTheMenu());
    EXPECT_EQ(ScreenPlaces::InShop(), "MainMenu_Default_");
    const Ptr<Popup_Life> lives = game->Screens().OpenPopup<Popup_Life>();
    ASSERT_TRUE(lives);
    // A popup replaces the menu as origin while it is open. Shop places for menu and popup end in
    // an underscore, those for a level do not.
    EXPECT_EQ(ScreenPlaces::InShop(), "LifePopup_Default_");
    EXPECT_EQ(Place(), "LifePopup/Default");
    lives->Close();
    OpenLevelInfo();
    EXPECT_EQ(ScreenPlaces::InShop(), "LevelInfo_Campaign");
    StartLevel();
    EXPECT_EQ(ScreenPlaces::InShop(), "MidLevel_Campaign");
    // Adverts keep naming the menu during a level and change when the level ends.
    EXPECT_EQ(ScreenPlaces::InAdverts(), "_MainMenu");
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 60));
    EXPECT_EQ(Place(), "Lose/Campaign");
    EXPECT_EQ(ScreenPlaces::InShop(), "EndGame_Campaign");
    EXPECT_EQ(ScreenPlaces::InAdverts(), "_LevelLose");
}

TEST_F(ResourcesAnalyticsTest, ExplicitPlaceOverridesTheScreen) {
    ASSERT_TRUE(ComesToTheMenu());
    // The place holds for the lifetime of the object. The empty one after it says nothing, so the
    // season still counts.
    const ResourcePlace season({"SeasonPass", "Step_3"});
    const ResourcePlace unsaid({});
    EXPECT_EQ(Place(), "SeasonPass/Step_3");
    {
        // The inner place wins inside its block, and its missing second part is reported as
        // Default. When the block ends, the season counts again.
        const ResourcePlace task({"EndOfTask"});
        EXPECT_EQ(Place(), "EndOfTask/Default");
    }
    EXPECT_EQ(Place(), "SeasonPass/Step_3");
}

// A lobby that opens first closes the popups above it. Code that waited for those popups may then give rewards.
TEST_F(ResourcesAnalyticsTest, RewardsCountWhileALobbyOpens) {
    ASSERT_TRUE(ComesToTheMenu());
    const int coins = Profile().CoinCount();
    for (const char* lobby :
         {"liveops/bumpercrop/State_ObjectiveLeagueLobby", "liveops/kartingrace/State_RacingLobby"}) {
        // The coins are given right after the call, before the game runs another frame, so they
        // fall into the moment when the lobby has just opened. Two lobbies with 5 coins each make
        // the 10 below.
        ASSERT_TRUE(game->Screens().GoToStateByResourcesPath<GameState>(lobby));
        Profile().ChangeCoin(5, "test");
    }
    EXPECT_EQ(Profile().CoinCount(), coins + 10);
}

TEST_F(ResourcesAnalyticsTest, AdvertRewardNamesTheScreenThatRequestedIt) {
    NameTestNetworks();
    // Carries the analytics switch again beside the advert player, so reports stay on whatever
    // becomes of the earlier answer.
    ServiceLocator::Find<ServerConfigManager>().Take(R"({"config": {
        "analyticsEvents": {"isResourcesEventsSendingEnable": true},
        "advertisementPlayersDataContainer_V3": {"adPlayers": [{"playerType": "Test.Slow", "isEnable": true}]}}})");
    ASSERT_TRUE(ComesToTheMenu());
    Profile().SetLifeCount(1);
    const Ptr<Popup_Life> lives = game->Screens().OpenPopup<Popup_Life>();
    ASSERT_TRUE(lives);
    // The advert is requested while the popup is open, but it is filled later and ends after the
    // popup has closed. Its reward must still name LifePopup, so the place has to be kept from the
    // request.
    ServiceLocator::Find<AdvertisementPlacementsManager>().Play<LifePopupAdPlacement>({}, {}, {});
    TestNetwork<Networks::Slow>::fill();
    lives->Close();
    // Cleared last, so the list holds only what the finished advert gives.
    notes.clear();
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    EXPECT_THAT(notes, ElementsAre("Misc/Ads_LifePopup Life +3"));
}

TEST_F(ResourcesAnalyticsTest, WheelsPrizeNamesTheWheelEvenForAnAdvert) {
    // A wheel made for tests is registered before the spin, so the expected prize of 50 coins does
    // not depend on the game's own wheel.
    const auto coinWheel = Load<AuthoredConfiguration>("../tests/economy/view/assets/CoinWheel");
    coinWheel->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
    ASSERT_TRUE(ComesToTheMenu());
    notes.clear();
    // Stands for an advert that paid for the spin. The wheel's own place lies inside it and wins.
    const ResourcePlace advert({"Misc", "Ads_Spinner"});
    LuckySpinnerHandler().HandleRequestToUseSpinner();
    EXPECT_THAT(notes, ElementsAre("Spinner/Default Coin +50"));
}

TEST_F(ResourcesAnalyticsTest, LatePurchaseNamesTheScreenWhereItWasMade) {
    ASSERT_TRUE(ComesToTheMenu());
    const Ptr<Popup_Life> lives = game->Screens().OpenPopup<Popup_Life>();
    ASSERT_TRUE(lives);
    const auto package = std::make_shared<ShopCoinPackage>();
    package->sku = "coins";
    package->price = Money(Decimal(99, 2), "USD");
    package->reward.count = 5;
    // The purchase is still under way when this returns. The popup closes and the notes are
    // cleared before the run below delivers the coins, so their place must have been taken here.
    Purchase::Buy({.package = package}, {});
    lives->Close();
    notes.clear();
    game->Run(0.5f);
    EXPECT_THAT(notes, ElementsAre("LifePopup/Default Coin +5"));
}

TEST_F(ResourcesAnalyticsTest, CoinsOfANewVersionNameItsWelcome) {
    ASSERT_TRUE(ComesToTheMenu());
    ServiceLocator::Find<UpdateWelcomeController>().OpenUpdateWelcomePopup({});
    game->Run(0.6f);
    // Whatever opening the welcome reported is dropped, so the 200 coins come from the tap alone.
    notes.clear();
    game->Tap("claimButton");
    EXPECT_THAT(notes, ElementsAre("Misc/UpdateWelcome Coin +200"));
}

TEST_F(ResourcesAnalyticsTest, EachResourceIsReportedByItsName) {
    ASSERT_TRUE(ComesToTheMenu());
    notes.clear();
    BoostersManager& boosters = ServiceLocator::Find<BoostersManager>();
    // Sets the coins to what they already are. No line for Coin is expected below, so an unchanged
    // count must not be reported.
    Profile().SetCoinCount(Profile().CoinCount());
    Profile().SetStarCount(Profile().StarCount() + 2);
    Profile().AddKey(3);
    // Setting 4 is reported as -1, since the report gives the difference from the 5 lives held
    // before.
    Profile().SetLifeCount(4);
    Profile().ChangePowerupCount(PowerUp::Broom, 1);
    // A power-up without a name of its own is still reported, as UndefinedPowerUp.
    Profile().ChangePowerupCount(PowerUp(3), 1);
    boosters.ConsumeBooster(Booster::DoubleBomb);
    // Infinite use is reported as a number of boosters: 3600 becomes 12, one for every 300.
    boosters.AddInfiniteBooster(Booster::TntRainbow, 3600);
    EXPECT_THAT(notes, ElementsAre("MainMenu/Default Star +2", "MainMenu/Default Key +3", "MainMenu/Default Life -1",
                                   "MainMenu/Default PowerUpBroom +1", "MainMenu/Default UndefinedPowerUp +1",
                                   "MainMenu/Default BoosterBomb -1", "MainMenu/Default BoosterTntRainbow +12"));
    notes.clear();
    // Switching off works while the game runs: the same three keys that gave a line above now give
    // none.
    Switch(false);
    Profile().AddKey(3);
    EXPECT_THAT(notes, IsEmpty());
}

TEST_F(ResourcesAnalyticsTest, InitialResourcesAreReportedOnce) {
    Profile().SetCoinCount(500);
    Profile().SetLifeCount(2);
    Profile().SetStarCount(10);
    Profile().SetKeyCount(0);
    // Goes through the names of the enums and not a list written here, so a booster or power-up
    // added later is set to zero as well and adds no line to the expected ones.
    for (const auto& [booster, name] : NamesOf(Booster()))
        ServiceLocator::Find<BoostersManager>().SetBoosterCount(booster, 0);
    for (const auto& [powerUp, name] : NamesOf(PowerUp())) Profile().SetPowerUpCount(powerUp, 0);
    ServiceLocator::Find<NeighborhoodChallengeManager>().Ticket().SetValue(0);
    Restart();
    EXPECT_THAT(notes, ElementsAre("Misc/OldUser Coin +500", "Misc/OldUser Life +5", "Misc/OldUser Star +10"));
    // This mark in the store is what keeps the second restart silent, since the resources are
    // still there then.
    EXPECT_EQ(store.GetInt("InitialResourcesHandledKey"), 1);
    Restart();
    EXPECT_THAT(notes, IsEmpty());
}

TEST_F(ResourcesAnalyticsTest, NothingCountsAsReportedWhileAnalyticsIsOff) {
    // Default settings take the place of the game's own and must be registered before the two
    // handlers below are made, which do their work as they are constructed.
    DynamicConfigurer<AnalyticsSettings> off;
    off.RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
    // A changed store name gives the tracker a switch it would otherwise report.
    store.SetString("StoreTracker_StoreName", "Another store");
    const ResourcesAnalyticsAdapter resources;
    const AnalyticsStoreTracker tracker;
    // Both marks must stay at 0. If they were set now, the reports would be lost for good once
    // analytics is turned on.
    EXPECT_EQ(store.GetInt("InitialResourcesHandledKey"), 0);
    EXPECT_EQ(store.GetInt("StoreSwitchEventSent"), 0);
}

}  // namespace
