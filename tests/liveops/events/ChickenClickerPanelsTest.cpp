/*
 * Taps through the lobby of a farm on a local stage and checks what its panels and popups show:
 * rows of farms, cards of the daily combo, daily gifts, links and prize codes. Each test builds
 * its own stage on the store of the fixture, so values that have to be there from the start are
 * written to the store first. Popups need time to open and close, so taps are followed by short
 * runs of the stage, and a popup left open has to be closed before the next step. The last test
 * saves pictures instead of checking values.
 */
#include <gmock/gmock.h>
#include <map>

#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyMinePanel.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyCombo.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyRewards.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerFarm.h"
#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"
#include "runtime/interface/InputField.h"
#include "tests/liveops/events/FarmStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace {

using namespace ChickenClicker;
using namespace std::chrono_literals;
using testing::ElementsAre;

struct FarmPanelsTest : testing::Test {
    // Written before a stage exists, so that the lobby opens without the intro. The key belongs to
    // event 9 in its repetition r1.
    FarmPanelsTest() { store.SetInt("ChickenClicker_9_r1_intro_isShowed", 1); }

    // A failed ASSERT leaves only this function, not the test that called it.
    static void OpenLobby(FarmStage& stage) {
        stage.Tap("chickenClickerButton");
        ASSERT_TRUE(stage.RunUntil([&stage] { return bool(stage.Farm().Lobby().Shown()); }, 3));
        stage.Run(0.6f);
    }

    // Has to be called before the lobby opens, or the daily gifts cover the panels that the test
    // wants to tap.
    static void SkipGifts(FarmStage& stage) { stage.Farm().EarnPanel().SetDailyRewardsOpened(); }
    // Counts the sources below the popup that are playing at this moment, so it has to be called
    // soon after the popup opens.
    static auto SoundsOf(const GameState& popup) {
        const auto isPlaying = [](const Ref<SoundSource>& sound) { return sound->IsPlaying(); };
        return std::ranges::count_if(popup.GetNode().FindAll<SoundSource>(), isPlaying);
    }
    // The visible farms, from top to bottom.
    static std::vector<std::string> Rows() {
        // The map sorts by the negated height, so the highest row comes first: heights of 0 and
        // -100 become the keys 0 and 100. Two rows at the same height would count as one.
        std::map<float, std::string> rows;
        for (const Ref<ChickenClickerFarmListItem>& row :
             Scenes::FindNode("farms")->FindAll<ChickenClickerFarmListItem>()) {
            const Node& node = row->GetNode();
            rows[-node.AnchoredPosition().y] = node.FindNode("titleText")->Get<LocalText>()->GetText() +
                                               (node.FindNode("unlockCondition")->IsActive() ? ": locked" : "");
        }
        std::vector<std::string> farms;
        for (const auto& [place, farm] : rows) farms.push_back(farm);
        return farms;
    }
    // Taps the first node of this name below another one.
    static void Tap(FarmStage& stage, std::string_view below, std::string_view name) {
        const Ref<Node> node = *Scenes::FindNode(below)->FindNode(name);
        // Many rows have buttons with the same name, and the stage taps by name. The name changes
        // for the length of the tap, so that the chosen node is hit.
        node->SetName("touched");
        stage.Tap("touched");
        // The tap may have removed the node, for example by closing its popup, and then there is
        // no name to restore.
        if (node) node->SetName(name);
    }

    // Belongs to the fixture and so outlives the stage that each test creates on it.
    MemoryStore store;
};

TEST_F(FarmPanelsTest, FindingTheDailyComboUnlocksCards) {
    FarmStage stage(store);
    (*stage.player)->profiler.TrackPurchase(Money(1, "USD"));
    SkipGifts(stage);
    OpenLobby(stage);
    // 1000 eggs for farms and 1 wheat, which is one too few for the second card.
    stage.Own(1000, 1);
    stage.Tap("mine");
    stage.Run(0.2f);
    // The truck is hidden and has no row. The silo is open because the purchase tracked above
    // meets its condition.
    EXPECT_THAT(Rows(), ElementsAre("nest", "coop: locked", "field: locked", "silo"));
    stage.Tap("claimButton");
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->CurrentPopup()) << "cards do not open before the daily combo is found";
    // Opens the popup of the nest, the topmost farm, where both levels are then bought.
    Tap(stage, "farms", "priceButton");
    stage.Run(0.5f);
    for (int levels = 0; levels < 2; ++levels) {
        stage.Tap("purchaseButton");
        stage.Run(0.1f);
        const auto found = stage.manager->GetPopup<Popup_ChickenClickerDailyComboUnlocked>();
        EXPECT_EQ(bool(found), levels == 0) << "farm of the daily combo is found only once";
        if (found) EXPECT_EQ(SoundsOf(*found), 1);
        stage.Run(0.4f);
        if (found) found->OnClaimClick();
        stage.Run(0.5f);
        ASSERT_TRUE(stage.manager->GetPopup<Popup_ChickenClickerFarm>()) << "farm popup stays open for the next level";
    }
    EXPECT_EQ(stage.Farm().MinePanel().LevelOf(stage.Of("nest")), 2);
    stage.manager->ClosePopup(true);
    // The nest was found before, so the silo completes the daily combo and the cards can be
    // opened.
    EXPECT_EQ(stage.Buy("silo").foundBefore, 1);
    stage.Run(0.2f);

    stage.Tap("claimButton");
    stage.Run(0.5f);
    // Turns over the first card that still has a back, and returns whether a reward came up. The
    // sound is checked after 0.1 s, while it is still playing.
    const auto takeCard = [&stage] {
        Tap(stage, "cards", "back");
        stage.Run(0.1f);
        const auto reward = stage.manager->GetPopup<Popup_ChickenClickerDailyComboReward>();
        if (reward) EXPECT_EQ(SoundsOf(*reward), 1);
        stage.Run(0.4f);
        if (reward) reward->Back();
        stage.Run(0.5f);
        return bool(reward);
    };
    EXPECT_TRUE(takeCard());
    EXPECT_FALSE(takeCard()) << "second card costs wheat";
    stage.Tap("getWithWheatButton");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told that wheat is missing for a card";
    stage.manager->ClosePopup(false);
    // Exactly the price of the second card, so its purchase goes through this time.
    stage.Own(1000, 2);
    stage.Tap("getWithWheatButton");
    EXPECT_TRUE(takeCard());
    EXPECT_TRUE(takeCard()) << "last card is free";
    EXPECT_FALSE(stage.manager->CurrentPopup()) << "popup of the cards closes after the last card";
    EXPECT_TRUE(Scenes::FindNode("claimed")->IsActiveInTree());
}

// The day may end while the popup is being downloaded.
TEST_F(FarmPanelsTest, CardsDoNotOpenAfterTheirDay) {
    // No farm of the day has been found on this new stage. The cards are locked, just as they are
    // when a new day begins during the download.
    FarmStage stage(store);
    OpenPopupAsync<Popup_ChickenClickerDailyCombo>(
        "liveops/chickenclicker/Popup_ChickenClickerDailyCombo",
        {stage.Farm(), [&stage](Popup_ChickenClickerDailyCombo& popup) { popup.Setup(stage.Farm()); }});
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ChickenClickerDailyCombo>());
}

TEST_F(FarmPanelsTest, ManyFarmsOfTheDayAndTheirCardsFitOnTheScreen) {
    std::string data = FarmData;
    // Each pass puts one more farm and one more card in front of the existing pair, which stays
    // intact for the next search. That makes 8 + 2 farms and 8 + 3 cards.
    for (int more = 0; more < 8; ++more) {
        data.insert(data.find(R"("nest", "silo")"), R"("nest", )");
        data.insert(data.find(R"("coop", "truck")"), R"("coop", )");
    }
    FarmStage stage(store, Stage::Show::Nothing, data);
    SkipGifts(stage);
    OpenLobby(stage);
    stage.Own(1000);
    for (const char* farm : {"nest", "silo"}) stage.Buy(farm);
    // Counts only buttons that are on the screen, so a row that runs over the edge gives a lower
    // number.
    const auto seen = [&stage](std::string_view row) {
        const std::vector<Ref<Button>> all = Scenes::FindNode(row)->FindAll<Button>();
        return std::ranges::count_if(all, [&stage](const auto& one) { return stage.IsOnScreen(one->GetNode()); });
    };
    stage.Tap("mine");
    stage.Run(0.2f);
    EXPECT_EQ(seen("items"), 10);
    stage.Tap("claimButton");
    stage.Run(0.5f);
    EXPECT_EQ(seen("cards"), 11);
}

TEST_F(FarmPanelsTest, DailyGiftsOpenByThemselvesOnceADay) {
    FarmStage stage(store);
    // With wins in a row the wheat shop has a reason to open as well, so the order of the two
    // popups is put to the test.
    stage.Main().Stored().winStreak.Set(2);
    OpenLobby(stage);
    stage.Run(0.5f);
    ASSERT_TRUE(As<Popup_ChickenClickerDailyRewards>(stage.manager->CurrentPopup()))
        << "daily gifts open above the wheat shop";
    for (int taps = 0; taps < 2; ++taps) Tap(stage, "days", "claimButton");
    EXPECT_EQ(stage.Main().Eggs(), 5);
    stage.clock.Pass(12h);
    stage.Run(1.5f);
    // Hits the first button of the list, which belongs to the first day. The popup has stayed open
    // over midnight.
    Tap(stage, "days", "claimButton");
    EXPECT_EQ(stage.Main().Eggs(), 5) << "gift of the first day cannot be taken on the second";
    stage.manager->ClosePopup(true);
    Popup_ChickenClickerDailyRewards::Open(stage.Farm());  // as the player may do, without taking the new gift
    stage.Run(0.5f);
    stage.manager->ClosePopup(true);
    // Opening the popup by hand does not count as the daily opening: it still comes up by itself
    // on the next visit to the lobby, and not on the one after.
    for (const bool isNew : {true, false}) {
        stage.Farm().Lobby().Shown()->Back();
        stage.Run(0.5f);
        OpenLobby(stage);
        stage.Run(0.5f);
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_ChickenClickerDailyRewards>()), isNew);
        stage.manager->ClosePopup(true);
    }
}

TEST_F(FarmPanelsTest, TodaysGiftIsInViewOfALongList) {
    std::string data = FarmData;
    // Seven gifts of 1 go in front of the gifts of 5, 10 and 20. The list then has ten, and the
    // one at index 9 is worth 20.
    for (int gifts = 3; gifts < 10; ++gifts) data.insert(data.find(R"({"reward": 5})"), R"({"reward": 1}, )");
    store.SetInt("ChickenClicker_9_r1_earn_currentDay", 9);
    FarmStage stage(store, Stage::Show::Nothing, data);
    OpenLobby(stage);
    stage.Run(0.5f);
    // Nothing here scrolls the list, so the popup itself has to bring the last gift into view.
    Scenes::FindNode("days")->ChildAt(9).FindNode("claimButton")->SetName("today");
    stage.Tap("today");
    EXPECT_EQ(stage.Main().Eggs(), 20);
}

TEST_F(FarmPanelsTest, LinksAndPrizeCodesBringEggs) {
    FarmStage stage(store);
    SkipGifts(stage);
    OpenLobby(stage);
    stage.Tap("earn");
    stage.Run(0.2f);
    const auto tapLink = [&stage] { Tap(stage, "list", "use"); };
    tapLink();
    EXPECT_THAT(stage.device.openedLinks, ElementsAre("https://example.org/"));
    stage.clock.Pass(30s);
    // Gives the open panel time to notice that the 30 s are over; the same button then claims the
    // eggs.
    stage.Run(1.5f);
    tapLink();
    EXPECT_EQ(stage.Main().Eggs(), 7);

    // Returns the names of all marks that are visible, joined together, so two marks shown at once
    // would fail the comparison as well.
    const auto enter = [&stage](std::string_view word) {
        stage.Tap("prizeCode");
        stage.Run(0.5f);
        Scenes::FindNode("inputField")->Get<InputField>()->SetText(word);
        stage.Tap("useButton");
        std::string said;
        for (const char* mark : {"invalidCode", "repetitiveCode", "successCode"})
            if (Scenes::FindNode(mark)->IsActive()) said += mark;
        stage.Tap("claimButton");
        stage.manager->ClosePopup(true);
        return said;
    };
    EXPECT_EQ(enter("moo"), "invalidCode");
    // Neither case nor a space at the end matters, and the same word in another spelling counts as
    // used.
    EXPECT_EQ(enter("cLUCK "), "successCode");
    EXPECT_EQ(enter("Cluck"), "repetitiveCode");
    EXPECT_EQ(stage.Main().Eggs(), 10);
    // The events carry the key of the link and of the prize code, not the word that was entered.
    // Codes that were refused or repeated leave no event.
    EXPECT_THAT(stage.facts, ElementsAre("ChickenClicker:TaskClaim:news", "ChickenClicker:PrizeCodeClaim:song"));
}

struct FarmPanelsPictures : FarmPanelsTest, testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Languages, FarmPanelsPictures, testing::Values("en", "fa"));

TEST_P(FarmPanelsPictures, SavesPictures) {
    FarmStage stage(store, Stage::Show::Pictures, LocalFarm());
    stage.localization.SetCurrentLanguageCode(GetParam());
    OpenLobby(stage);
    // Saves what is on the screen after another 0.5 s of steps. With a button it taps that first,
    // below the given node if there is one, and closes the popup that came up.
    const auto save = [&stage](const std::string& name, std::string_view button = "", std::string_view below = "") {
        if (!button.empty()) below.empty() ? stage.Tap(button) : Tap(stage, below, button);
        for (int steps = 0; steps < 5; ++steps) stage.GetRuntime().Step(0.1f);
        stage.SavePicture("farm-" + name + "-" + GetParam());
        if (!button.empty()) stage.manager->ClosePopup(true);
        stage.Step();
    };
    save("daily-rewards");
    stage.manager->ClosePopup(true);
    stage.Own(123456, 42);
    stage.Tap("mine");
    save("mine");
    save("farm", "priceButton", "farms");
    Tap(stage, "farms", "priceButton");
    stage.Run(0.3f);
    stage.Tap("purchaseButton");
    // No button is passed, so the popup stays open after the picture and is closed by hand.
    save("found");
    stage.manager->ClosePopup(true);
    stage.Buy("field");
    save("mine-found");
    save("cards", "claimButton");
    stage.Tap("claimButton");
    stage.Run(0.3f);
    Tap(stage, "cards", "back");
    save("card");
    stage.manager->ClosePopup(true);
    stage.Main().Evaluate();
    stage.Tap("tab4");
    save("mine-hidden");
    stage.Tap("tab3");
    save("mine-locked");
    stage.Tap("claimButton");
    stage.Run(0.5f);
    // Saved directly, because the helper would let another half second go by first.
    stage.SavePicture("farm-cards-locked-" + GetParam());
    stage.manager->ClosePopup(true);
    stage.Tap("earn");
    save("earn");
    stage.Drag({600, 400}, {0, 200});
    save("earn-end");
    stage.Tap("prizeCode");
    stage.Run(0.3f);
    Scenes::FindNode("inputField")->Get<InputField>()->SetText("Cockadoodle");
    stage.Tap("useButton");
    save("code");
}

}  // namespace
