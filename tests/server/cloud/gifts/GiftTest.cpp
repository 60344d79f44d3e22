/*
 * Covers two ways for a player to receive gifts: codes typed into a popup and extras carried by a
 * tapped push message. A code is checked by the game server, and its rewards are added before they
 * are shown. Push gifts are read when the game resumes, summed up in a waiting list and handed out
 * when the main menu's tasks run. Both end in the same reward popup, so both sets of tests build
 * on one stage with the reward factory configured.
 */
#include <gmock/gmock.h>

#include "server/cloud/gifts/Popup_GiftCode.h"
#include "server/cloud/gifts/PushMessageGifts.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineStage.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using testing::ElementsAre;

struct GiftTest : testing::Test {
    GiftTest() { game.Configure("configurations/RewardFactory"); }
    OnlineStage game;
};

// --- Gift codes

struct GiftCodeTest : GiftTest {
    // Enters this code and returns what the popup says. Empty if the popup has closed.
    std::string Try(std::string_view code) {
        // The popup stays open after a failure, so further codes go into the same one.
        if (!game.IsOpen<Popup_GiftCode>())
            game.Open<Popup_GiftCode>(Delegate<>(game.player->profiler, [this] { ++shown; }));
        game.Write("giftCodeInputField", code);
        game.stage.Tap("getButton");
        // The wait box is open while the server is being asked. A code refused without a request
        // opens none, and the wait ends at once.
        game.RunUntil([this] { return !game.IsOpen<Popup_WaitBox>(); });
        return game.Says("errorText");
    }
    Provided<MainMenuTaskChainService> menu;
    Provided<GiftCodeController> controller;
    Provided<GiftCodePresentation> presentation;
    int shown = 0;
};

TEST_F(GiftCodeTest, ShowsAMessageForEachFailure) {
    game.server.giftCodes = {{.code = "OLD1405", .expires = 5},
                             {.code = "FULL", .uses = 0},
                             {.code = "USED", .usedBy = {&game.server.Player("advertising")}}};
    EXPECT_EQ(Try(""), Localized("Message/GiftCode/FirstEnterYourCode"));
    const std::string connection = Localized("Message/Network/InternetConnectionFailedTryLater");
    const std::string use = "POST /game/gift-code/player/use";
    // Six codes get status 400: four that the server itself refuses and two scripted below. The
    // empty code is not among them, as it is refused before any request.
    for (int i = 0; i < 6; ++i) ExpectError("ResponseCode: 400");
    EXPECT_EQ(Try("nothing"), Localized("Message/GiftCode/WrongCode"));
    // Lower case, Persian digits and a trailing space are evened out, so this matches OLD1405.
    EXPECT_EQ(Try("old۱۴۰۵ "), Localized("Message/GiftCode/ExpiredCode"));
    EXPECT_EQ(Try("full"), Localized("Message/GiftCode/FullCapacity"));
    EXPECT_EQ(Try("used"), Localized("Message/GiftCode/UsedCode"));
    // The data field is JSON text inside a string. For a status without a message of its own, here
    // 50, the player sees the server's text.
    game.server.Next(use, {.status = 400, .body = R"({"msg": "Come back at noon", "data": "{\"status\": 50}"})"});
    EXPECT_EQ(Try("noon"), "Come back at noon");
    game.server.Next(use, {.status = 400, .body = R"({"msg": "error", "data": "{\"status\": 0}"})"});
    EXPECT_EQ(Try("any"), connection);
    // Status 200 is not enough for success: a body without usable gift data gets the connection
    // message.
    for (const char* body : {R"({"msg": "error"})", R"({"msg": "ok"})", "[]", "<html>", "null"}) {
        game.server.Next(use, {.status = 200, .body = body});
        EXPECT_EQ(Try("any"), connection) << body;
    }
    game.device.isOnline = false;
    EXPECT_EQ(Try("any"), connection);
}

TEST_F(GiftCodeTest, GivesRewardsAtOnceAndThenShowsThem) {
    game.server.giftCodes = {
        {.code = "HELLO", .rewards = R"([{"name": "coin", "value": 500}, {"name": "?", "value": 1}])", .scenario = 12}};
    game.player->profiler.SetCoinCount(10);
    EXPECT_EQ(Try("hello"), "");
    EXPECT_EQ(game.player->profiler.CoinCount(), 510);
    EXPECT_EQ(giftCodeTarget.Get(), 12) << "story target is kept until the player reaches it";
    EXPECT_FALSE(game.IsOpen<Popup_GiftCode>());
    EXPECT_TRUE(game.IsOpen<Popup_ClaimReward>());
    EXPECT_EQ(shown, 1);
}

// --- Push messages

struct Intent : LaunchIntent {
    // The transparent comparison lets find take a string_view without building a string.
    std::map<std::string, std::string, std::less<>> extras;

    std::string Extra(std::string_view name) const override {
        const auto found = extras.find(name);
        return found == extras.end() ? "" : found->second;
    }
    void RemoveExtra(std::string_view name) override { extras.erase(extras.find(name)); }
};

struct PushMessageTest : GiftTest {
    // The player taps a push message with these extras.
    void Tap(std::map<std::string, std::string, std::less<>> extras) {
        intent->extras = std::move(extras);
        // The handler is added once and kept, so later taps reach the same script as in a running
        // game.
        if (!handler) handler = game.stage.Root().AddScript<FirebaseNotificationExtraDataHandler>();
        // Pausing and resuming plays the game's return from the background, which is when the
        // handler looks at the extras.
        game.stage.GetRuntime().SetPaused(true);
        game.stage.GetRuntime().SetPaused(false);
        game.Step();
    }
    std::vector<int> Waiting() {
        std::vector<int> counts;
        for (const auto& gift : FirebaseNotificationGiftHelper::GetNotificationGifts()) counts.push_back(gift->count);
        return counts;
    }
    Provided<Intent> intent;
    Ref<FirebaseNotificationExtraDataHandler> handler;
};

TEST_F(PushMessageTest, GiftsAddUpUntilTheMainMenuOpens) {
    Provided<MainMenuTaskChainService> menu;
    FirebaseNotificationGiftHelper helper;
    ExpectError("A push message's hammerGift is no number: many");
    // Of these four only coins and lives count: "many" is no number, -3 is not positive, and 90
    // seconds give one whole minute.
    Tap({{"coinGift", "50"}, {"hammerGift", "many"}, {"infiniteLifeGift", "90"}, {"rainbowGift", "-3"}});
    Tap({});
    // The coins make 50 + 20 = 70. Half a minute of rainbows rounds down to nothing, so no third
    // gift is waiting.
    Tap({{"coinGift", "20"}, {"infiniteRainbowGift", "30"}});
    EXPECT_THAT(Waiting(), ElementsAre(70, 1)) << "coins add up, and one minute of lives waits";

    game.player->profiler.SetCoinCount(5);
    // Running the menu's tasks hands out the waiting gifts, 5 + 70 = 75 coins, and empties the
    // list so that they can't be given twice.
    menu->Execute({}, {});
    game.Run(0.5f);
    EXPECT_EQ(game.player->profiler.CoinCount(), 75);
    EXPECT_TRUE(Waiting().empty());
    EXPECT_EQ(game.TakeMessage(), Localized("Message/YouGotNotificationGift"));
    EXPECT_TRUE(game.IsOpen<Popup_ClaimReward>());
}

TEST_F(PushMessageTest, HugeGiftDoesNotOverflow) {
    // The first gift is already the largest int, so the 20 coins on top leave the sum at that
    // limit.
    for (const char* coins : {"2147483647", "20"}) Tap({{"coinGift", coins}});
    EXPECT_THAT(Waiting(), ElementsAre(2147483647));
}

TEST_F(PushMessageTest, LinkIsOpenedOnce) {
    Tap({{"openStorePage", "YES"}, {"linkToOpen", "https://example.org/news"}});
    // The store page and the given link are opened separately, which makes two.
    EXPECT_EQ(game.device.openedLinks.size(), 2u);
    EXPECT_TRUE(intent->extras.empty());
    // Resumes without Tap, which would set new extras. The used ones have been removed, so nothing
    // is opened again.
    game.stage.GetRuntime().SetPaused(true);
    game.stage.GetRuntime().SetPaused(false);
    EXPECT_EQ(game.device.openedLinks.back(), "https://example.org/news");
    EXPECT_EQ(game.device.openedLinks.size(), 2u);
}

}  // namespace
