/*
 * Runs three event books, the newspaper, the diary and the poems, on a stage with a simulated
 * server, shop and clock. The stage sends the game's own book files as server answers, and tests
 * tap through introduction, purchase and pages while they watch coins, buttons and what the server
 * hears. Newspapers are bought in the shop, which answers by Pay or Refuse, while diary pages and
 * poems cost coins. The store outlives the stage, so building another stage on the same store
 * plays a restart of the game.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <regex>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/booklet/DiaryEventController.h"
#include "liveops/events/booklet/FaleDoravelEventController.h"
#include "liveops/events/booklet/NewspaperEventController.h"
#include "liveops/events/booklet/Popup_BookletIntro.h"
#include "liveops/events/booklet/Popup_DiaryMain.h"
#include "liveops/events/booklet/Popup_FaleDoravel.h"
#include "liveops/events/booklet/Popup_NewspaperMain.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "map/people/PeopleServices.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace {

using namespace Booklet;
using enum EventLifeTimeStage;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// A map on which stories end at once.
struct Stories : MapScenarios {
    bool IsInMap() const override { return true; }
    // Calls onFinish before it returns, so what follows a story happens within the same call. The
    // path is noted first, which keeps the order right if onFinish starts another story.
    void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish, bool) override {
        played.push_back(scenario.resourcePath);
        onFinish();
    }
    std::vector<std::string> played;
};

// A player to whom the server offers one of the game's own books.
struct BookletStage : LiveOpsStage {
    using Change = std::pair<std::string, std::string>;  // in the book's data: a pattern and its replacement
    // The order of the steps matters: the configurations are registered before the people services
    // are created, which is why those are optional, and services and price are in place before the
    // server's answer brings the book. The main menu opens last, so an invitation can already be
    // open when the constructor returns.
    BookletStage(KeyValueStore& owned, const std::string& newBook, Show show = Show::Nothing, Change newChange = {})
        : LiveOpsStage(owned, show), book(newBook), change(std::move(newChange)) {
        for (const auto* authored : {&characters, &clothes}) (*authored)->RegisterSelf(configurations);
        people.emplace();
        for (Service* service : std::initializer_list<Service*>{&shops, &stories}) ServiceLocator::Register(*service);
        market.prices.emplace("newspaper", Money(Decimal(99, 2), "USD"));
        Answer(Activated, Data());
        OpenMainMenu();
    }
    // Closes the popups while the shops and stories still exist, since members are destroyed after
    // this body.
    ~BookletStage() override { manager->ClosePopup(true); }

    // Returns the server's answer for the book: a head with id 4, repetition r1 and a run of
    // 600000 seconds, just under seven days, followed by the book's metaData. From {"metaData":
    // {"a": 1}} it cuts out "a": 1} and the last brace closes the new object, so metaData must be
    // the last entry of the file. Id and repetition return in stored keys such as
    // Newspaper_4_r1_Newspaper_IsBought.
    std::string Data() const {
        std::string file = *assets.ReadText("liveops/local/" + book);
        // Replaces every match in the file. A pattern that matches nothing leaves the data as it
        // is, without a warning.
        if (!change.first.empty()) file = std::regex_replace(file, std::regex(change.first), change.second);
        const std::size_t begin = file.find('{', file.find("\"metaData\"")) + 1;
        return R"({"id": "4", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, )" +
               file.substr(begin, file.rfind('}') - begin);
    }
    int Coins() { return (*player)->profiler.CoinCount(); }
    // Lets 2.5 seconds pass after the tap, so that popups and pages can settle before the next
    // step. Tests that need a quick second tap call LiveOpsStage::Tap instead.
    void Tap(std::string_view name) {
        LiveOpsStage::Tap(name);
        Run(2.5f);
    }
    template <class Popup>
    bool IsOpen() {
        return bool(manager->GetPopup<Popup>());
    }
    // Searches the current popup alone. A name that is not found counts as hidden, so a check for
    // a hidden button needs the exact name.
    bool IsShown(std::string_view name) {
        const Ptr<Node> node = manager->CurrentPopup()->GetNode().FindNode(name);
        return node && node->IsActive();
    }
    std::string TextOf(std::string_view name) {
        return manager->CurrentPopup()->GetNode().FindNode(name)->Get<LocalText>()->GetText();
    }
    // Returns the text that the player reads. Checks that each word is on its page and large enough.
    std::string Read() {
        // Joins the texts of the page into one string, which tests put into sets to see that pages
        // differ.
        std::string read;
        for (const Ref<LocalText>& text : manager->CurrentPopup()->GetNode().FindAll<LocalText>()) {
            // A character's speech needs letters of at least 20, other text the full size of its
            // style, so text that was shrunk below that fails.
            const bool isSaid = text->GetNode().Name() == "characterDialogueText";
            if (!isSaid && text->GetNode().Name() != "text") continue;
            read += text->GetText();
            EXPECT_GE(text->Layout().LetterSize(), isSaid ? 20 : text->Style().size) << text->GetText();
            EXPECT_LE(text->Layout().Size().y, text->GetNode().Size().y + 1) << text->GetText();
        }
        for (const Ref<BookletPage>& page : manager->CurrentPopup()->GetNode().FindAll<BookletPage>())
            if (const Ptr<Node> picture = page->GetNode().FindNode("picture"); picture && picture->IsActive())
                EXPECT_GE(picture->Size().y, 110) << read;
        return read;
    }

    const std::string book;
    const Change change;
    std::unique_ptr<AuthoredConfiguration> characters = Load<AuthoredConfiguration>("configurations/CharactersManager");
    std::unique_ptr<AuthoredConfiguration> clothes = Load<AuthoredConfiguration>("configurations/CharacterSkins");
    std::optional<PeopleServices> people;
    ShopPopupCreator shops;
    Stories stories;
};

TEST(BookletTest, PurchaseUnlocksAllPagesOfTheNewspaper) {
    for (const std::string language : {"en", "fa"}) {
        MemoryStore store;
        store.SetString("CurrentLanguage", language);
        const auto save = [&language](BookletStage& stage, const std::string& name) {
            stage.SavePicture(fmt::format("newspaper-{}-{}", name, language));
        };
        {
            BookletStage stage(store, "Newspaper", Stage::Show::Pictures);
            ASSERT_TRUE(stage.IsOpen<Popup_BookletIntro>());
            stage.Tap("closeButton");
            stage.OpenMainMenu();
            ASSERT_TRUE(stage.IsOpen<Popup_BookletIntro>()) << "newspaper invites the player again until he opens it";
            stage.Run(1);
            save(stage, "intro");
            stage.Tap("startButton");
            EXPECT_THAT(stage.stories.played, ElementsAre("liveops/newspaper/stories/intro"));
            ASSERT_TRUE(stage.IsOpen<Popup_NewspaperMain>());
            save(stage, "free");
            EXPECT_FALSE(stage.IsShown("nextButton"));
            // The second tap comes while the first payment is pending and must not start another
            // one.
            for (int taps = 0; taps < 2; ++taps) stage.Tap("buyButton");
            EXPECT_THAT(stage.market.bought, ElementsAre("newspaper"));
            stage.market.Pay("newspaper");
            stage.Run(1);
            ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
        }
        // The purchase was stored when the payment arrived and does not depend on the
        // confirmation, so the buy button is gone in the new stage.
        BookletStage stage(store, "Newspaper", Stage::Show::Pictures);  // the game was killed before he confirmed
        EXPECT_FALSE(stage.IsOpen<Popup_BookletIntro>());
        stage.Tap("newspaperButton");
        EXPECT_FALSE(stage.IsShown("buyButton"));
        EXPECT_FALSE(stage.IsShown("previousButton"));
        std::set<std::string> pages;
        // Eight pages need seven steps. The previous button is hidden at the start and the next
        // button at the end, and eight different texts show that no page came twice.
        for (int page = 0; page < 8; ++page) {
            save(stage, std::to_string(page));
            pages.insert(stage.Read());
            if (page < 7) stage.Tap("nextButton");
        }
        EXPECT_EQ(pages.size(), 8u);
        EXPECT_FALSE(stage.IsShown("nextButton"));
        // One step back from the end gives a page that is neither the first nor the last, so the
        // newspaper cannot reopen there by default.
        stage.Tap("previousButton");
        const std::string title = stage.TextOf("pageTitleText");
        stage.Tap("closeButton");
        stage.Tap("newspaperButton");
        EXPECT_EQ(stage.TextOf("pageTitleText"), title) << "newspaper opens at the page that was read last";
    }
}

TEST(BookletTest, OtherMenuTasksRunAfterInvitationIsDeclined) {
    MemoryStore store;
    BookletStage stage(store, "Diary");
    int shown = 0;
    // Counts its turns and passes each on at once. The task must wait while the invitation is open
    // and get exactly one turn after that is closed.
    const auto show = [&shown](const MenuTurn& turn) {
        ++shown;
        turn.GoOn();
    };
    const MenuTask other(MainMenuTasksPriorities::SeasonPassFinishing, {stage.clock, [] { return true; }},
                         {stage.clock, show});
    stage.OpenMainMenu();
    ASSERT_TRUE(stage.IsOpen<Popup_BookletIntro>());
    EXPECT_EQ(shown, 0);
    stage.Tap("closeButton");
    stage.Run(0.1f);
    EXPECT_EQ(shown, 1);
}

TEST(BookletTest, DiaryIsBoughtPageByPage) {
    for (const std::string language : {"en", "fa"}) {
        MemoryStore store;
        store.SetString("CurrentLanguage", language);
        // The coins suffice exactly for ten pages: the first five cost 350 and leave 950, the
        // other five use up the rest.
        store.SetInt("CoinCount", 1300);
        std::set<std::string> pages;
        // The second round builds a new stage on the same store, so the diary must open at the
        // page bought last and go on with step 5. The set of texts lives outside the rounds and
        // must end with ten different pages.
        for (int starts = 0; starts < 2; ++starts) {
            BookletStage stage(store, "Diary", Stage::Show::Pictures);
            const auto save = [&](const std::string& name) { stage.SavePicture("diary-" + name + "-" + language); };
            if (starts == 0) {
                ASSERT_TRUE(stage.IsOpen<Popup_BookletIntro>());
                stage.Run(1);
                save("intro");
                stage.Tap("startButton");
                save("closed");
                EXPECT_FALSE(stage.IsShown("nextButton") || stage.IsShown("previousButton"));
            } else {
                stage.Tap("diaryButton");
                EXPECT_TRUE(stage.IsShown("playButton") && stage.IsShown("previousButton"));
            }
            for (int step = starts * 5; step < starts * 5 + 5; ++step) {
                stage.Tap("playButton");
                save(std::to_string(step));
                pages.insert(stage.Read());
            }
            EXPECT_EQ(stage.Coins(), starts == 0 ? 950 : 0);
        }
        EXPECT_EQ(pages.size(), 10u);

        // A third start finds all ten pages bought, so there is nothing left to buy. The diary
        // opens at the last page, nine steps away from the first.
        BookletStage stage(store, "Diary");
        stage.Tap("diaryButton");
        EXPECT_FALSE(stage.IsShown("playButton") || stage.IsShown("nextButton"));
        for (int step = 9; step > 0; --step) stage.Tap("previousButton");
        EXPECT_FALSE(stage.IsShown("playButton") || stage.IsShown("previousButton"));
        EXPECT_TRUE(stage.IsShown("nextButton"));
        stage.manager->CurrentPopup()->Back();
        stage.Step();
        EXPECT_FALSE(stage.IsOpen<Popup_DiaryMain>());
    }
}

TEST(BookletTest, EachPurchaseBringsANewPoem) {
    for (const std::string language : {"en", "fa"}) {
        MemoryStore store;
        store.SetString("CurrentLanguage", language);
        // The first poem is free, the second costs 50, the third 100 and the other 17 cost 150
        // each, which makes 20 poems. The 149 coins left over are one short of another.
        store.SetInt("CoinCount", 50 + 100 + 17 * 150 + 149);
        BookletStage stage(store, "Poems", Stage::Show::Pictures);
        const auto save = [&](const std::string& name) { stage.SavePicture("poems-" + name + "-" + language); };
        EXPECT_THAT(stage.stories.played, ElementsAre("liveops/poems/stories/intro"));
        ASSERT_TRUE(stage.IsOpen<Popup_FaleDoravel>()) << "book of poems opens after its story";
        stage.Tap("closeButton");
        stage.Tap("poemsButton");
        save("closed");
        EXPECT_FALSE(stage.IsShown("playButtonCoinIcon"));
        std::set<std::string> read;
        for (int plays = 0; plays < 20; ++plays) {
            // This tap does not wait, so the next one arrives while the poem is still opening and
            // must cost nothing. The 149 coins at the end show that 40 taps paid for 20 poems.
            stage.LiveOpsStage::Tap("buyButton");
            stage.Tap("buyButton");  // too early for another poem
            if (plays < 5) save(std::to_string(plays));
            read.insert(stage.Read());
        }
        EXPECT_EQ(read.size(), 20u);
        EXPECT_EQ(stage.Coins(), 149);
        const std::string last = stage.Read();
        stage.Tap("buyButton");
        ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>()) << "player is told when one coin is missing for a poem";
        stage.manager->ClosePopup(true);
        stage.OpenMainMenu();
        stage.Tap("poemsButton");
        EXPECT_EQ(stage.Read(), last) << "last poem can be read again";
    }
}

TEST(BookletTest, WhoTapsOnAfterTheFreePagePaysForNoOther) {
    // Names the book and its buy button. The first page of either is free and the next one costs
    // 50.
    for (const auto& [book, buy] : {std::pair("Diary", "playButton"), {"Poems", "buyButton"}}) {
        MemoryStore store;
        store.SetInt("CoinCount", 1000);
        BookletStage stage(store, book);
        // The diary begins with an invitation, whereas the poems open directly after their story.
        if (stage.IsOpen<Popup_BookletIntro>()) stage.Tap("startButton");
        stage.Run(3);
        // Taps without the usual wait, so that the taps below follow closely on the free page.
        stage.LiveOpsStage::Tap(buy);
        for (int taps = 0; taps < 5; ++taps) {
            stage.Run(0.4f);
            // Taps the same place again through the pointer, whether or not a button is usable
            // there. Five taps 0.4 seconds apart must buy nothing, but one after a pause of 0.7
            // seconds does, which leaves 1000 - 50 = 950.
            stage.Drag(Input::Position(), {}, 1);
        }
        EXPECT_EQ(stage.Coins(), 1000) << book;
        stage.Run(0.7f);
        stage.Drag(Input::Position(), {}, 1);
        EXPECT_EQ(stage.Coins(), 1000 - 50) << book;
    }
}

// The game may be killed at any write. Either the player has what he paid for, or he has not paid.
TEST(BookletTest, PurchaseAndPaymentAreStoredTogether) {
    // The key holds a number that rises by one with a purchase, and the cost is in coins. The
    // newspaper is paid in the shop, so its cost here is 0.
    struct Case {
        std::string book, button, buy, key;
        int cost;
    };
    for (const Case& one :
         {Case{"Diary", "diaryButton", "playButton", "Diary_4_r1_Diary_Last_Bought_Page_Index", 50},
          Case{"Poems", "poemsButton", "buyButton", "FaleDoravel_4_r1_PlayCount", 50},
          Case{"Newspaper", "newspaperButton", "buyButton", "Newspaper_4_r1_Newspaper_IsBought", 0}}) {
        // The introductions are marked as shown, so that the button opens the book itself.
        MemoryStore owned;
        for (const char* name : {"Diary", "FaleDoravel", "Newspaper"})
            owned.SetInt(fmt::format("{}_4_r1_Is_Intro_Shown", name), 1);
        // Takes the free first page, so that the purchase under test is one that costs 50 coins.
        if (one.cost > 0) {
            BookletStage stage(owned, one.book);
            stage.Tap(one.button);
            stage.Tap(one.buy);
        }
        // A player whose coins were never stored has 1000, hence the default. Without it, the
        // first stored payment would seem to add coins.
        const int before = owned.GetInt(one.key, 0), coins = owned.GetInt("CoinCount", 1000);
        int givenTimes = 0;
        // Each round starts again from the same owned state and allows one more write than the
        // round before.
        for (int writes = 0; writes < 20; ++writes) {
            DyingStore dying(owned, writes);
            {
                BookletStage stage(dying, one.book);
                stage.Tap(one.button);
                stage.Tap(one.buy);
                stage.market.Pay("newspaper");
            }
            // The stage is gone by now, so the disk holds what the next start would find. If the
            // purchase is there, 1000 coins must have become 950 for a page or poem; if it is not,
            // they must be untouched.
            const bool isGiven = dying.disk.GetInt(one.key, 0) == before + 1;
            givenTimes += isGiven;
            EXPECT_EQ(dying.disk.GetInt("CoinCount", 1000), coins - (isGiven ? one.cost : 0)) << one.book << writes;
        }
        // Both outcomes must occur among the 20 rounds. Otherwise the limits would have missed the
        // moment of the purchase.
        EXPECT_GT(givenTimes, 0) << one.book;
        EXPECT_LT(givenTimes, 20) << one.book;
    }
}

TEST(BookletTest, NewspaperIsNotSoldAfterTheEnd) {
    MemoryStore store;
    store.SetInt("Newspaper_4_r1_Is_Intro_Shown", 1);
    BookletStage stage(store, "Newspaper");
    stage.Tap("newspaperButton");
    // The popup is already open when the event ends, as 30 days exceed its run of less than seven.
    // The buy button must then start no payment, even before the server reports the end.
    stage.clock.Pass(std::chrono::days(30));
    stage.Tap("buyButton");
    EXPECT_THAT(stage.market.bought, IsEmpty());
    stage.Tap("closeButton");
    // The server's answer closes the unbought newspaper: its button goes, and the server hears a
    // claim for 4_r1, which is made of id and repetition.
    stage.Answer(Finished, stage.Data());
    stage.OpenMainMenu();
    EXPECT_FALSE(Scenes::FindNode("newspaperButton"));
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 4_r1"));
}

TEST(BookletTest, NewspaperCanBeBoughtAfterTheStoreBecomesReachable) {
    MemoryStore store;
    store.SetInt("Newspaper_4_r1_Is_Intro_Shown", 1);
    // The book asks for an item that has no price while the stage is built. The price is added
    // afterwards, and the newspaper must be for sale without a restart.
    BookletStage stage(store, "Newspaper", Stage::Show::Nothing, {R"("sku": "newspaper")", R"("sku": "late")"});
    stage.market.prices.emplace("late", Money(Decimal(99, 2), "USD"));
    stage.Tap("newspaperButton");
    stage.Tap("buyButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("late"));
}

// The player leaves while the payment is under way, and the store answers only after the event has ended.
TEST(BookletTest, NewspaperPaidAfterTheEndStaysUntilRead) {
    for (const bool isPaid : {true, false}) {
        MemoryStore store;
        store.SetInt("Newspaper_4_r1_Is_Intro_Shown", 1);
        {
            BookletStage stage(store, "Newspaper");
            stage.Tap("newspaperButton");
            stage.Tap("buyButton");
            stage.Tap("closeButton");
            stage.clock.Pass(std::chrono::days(30));
            stage.Answer(Finished, stage.Data());
            stage.OpenMainMenu();
            EXPECT_THAT(stage.server.heard, IsEmpty()) << "newspaper is not closed while its payment is pending";
            // The late answer decides what becomes of the newspaper. If it is paid, its button
            // stays although the event is over; if it is refused, the button is gone once the
            // message is confirmed.
            isPaid ? stage.market.Pay("newspaper") : stage.market.Refuse("newspaper");
            stage.Run(1);
            ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
            stage.Tap("confirmButton");
            EXPECT_EQ(bool(Scenes::FindNode("newspaperButton")), isPaid);
        }
        if (!isPaid) continue;
        BookletStage stage(store, "Newspaper");
        // A new stage begins with a running event, so clock and server must be brought to the end
        // once more.
        stage.clock.Pass(std::chrono::days(30));
        stage.Answer(Finished, stage.Data());
        stage.OpenMainMenu();
        // Three steps and then four lead from the first of eight pages to the last, since the
        // newspaper reopens where it was left. Until then the news mark stays and the server hears
        // nothing. Closing it at the last page removes the button and claims the event.
        for (const int pages : {3, 4}) {
            EXPECT_THAT(stage.server.heard, IsEmpty());
            EXPECT_TRUE(Scenes::FindNode("newspaperButton")->FindNode("news")->IsActive());
            stage.Tap("newspaperButton");
            for (int page = 0; page < pages; ++page) stage.Tap("nextButton");
            stage.Tap("closeButton");
        }
        EXPECT_FALSE(Scenes::FindNode("newspaperButton"));
        EXPECT_THAT(stage.server.heard, ElementsAre("claimed 4_r1"));
    }
}

TEST(BookletTest, InterruptedPurchaseCanBeFinishedAfterTheEnd) {
    for (const bool isPaid : {true, false}) {
        MemoryStore store;
        store.SetInt("Newspaper_4_r1_Is_Intro_Shown", 1);
        // The first round starts a payment and leaves it unanswered, as if the game had been
        // killed. The second finds the event over, yet the buy button starts the payment again.
        // NewspaperIsNotSoldAfterTheEnd shows that this is refused if no purchase was begun in
        // time.
        for (const EventLifeTimeStage now : {Activated, Finished}) {
            BookletStage stage(store, "Newspaper");
            if (now == Finished) stage.clock.Pass(std::chrono::days(30));
            stage.Answer(now, stage.Data());
            stage.OpenMainMenu();
            stage.Tap("newspaperButton");
            stage.Tap("buyButton");
            ASSERT_THAT(stage.market.bought, ElementsAre("newspaper"));
            if (now == Activated) continue;
            isPaid ? stage.market.Pay("newspaper") : stage.market.Refuse("newspaper");
            stage.Run(1);
            stage.OpenMainMenu();
            EXPECT_EQ(bool(Scenes::FindNode("newspaperButton")), isPaid);
        }
    }
}

TEST(BookletTest, PendingPurchaseGoesToTheRestoredPlayer) {
    MemoryStore store;
    store.SetString("globalUserId", "Anna");
    {
        BookletStage stage(store, "Newspaper");
        // Starts the payment without the popup. The player's id changes before the shop answers,
        // and the newspaper must go to the id that is current when the payment arrives.
        Running<NewspaperEventController>()->Buy();
        stage.userProfile.SetGlobalUserID("Ben");
        stage.market.Pay("newspaper");
    }
    // Both ids are looked up in the same store, so a purchase kept for the phone instead of the
    // player would show up for both.
    for (const auto& [player, isBought] : {std::pair("Ben", true), {"Anna", false}}) {
        store.SetString("globalUserId", player);
        const BookletStage stage(store, "Newspaper");
        EXPECT_EQ(Running<NewspaperEventController>()->IsBought(), isBought) << player;
    }
}

// While the player was paying, he left the newspaper and opened it again, and the server changed its data.
TEST(BookletTest, OpenNewspaperUnlocksItsPagesAfterPayment) {
    MemoryStore store;
    store.SetInt("Newspaper_4_r1_Is_Intro_Shown", 1);
    BookletStage stage(store, "Newspaper");
    stage.Tap("newspaperButton");
    stage.Tap("buyButton");
    stage.Tap("closeButton");
    // The changed configVersion makes this answer differ from the data with which the payment
    // began. The popup opened afterwards must still be unlocked by that payment.
    stage.Answer(Activated,
                 std::regex_replace(stage.Data(), std::regex(R"("configVersion": 1)"), R"("configVersion": 2)"));
    stage.OpenMainMenu();
    stage.Tap("newspaperButton");
    stage.market.Pay("newspaper");
    stage.Run(1);
    ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
    stage.Tap("confirmButton");
    EXPECT_FALSE(stage.IsShown("buyButton"));
    EXPECT_TRUE(stage.IsShown("nextButton"));
}

// The player buys a newspaper each month but reads none of them.
TEST(BookletTest, MenuShowsTheLatestUnreadNewspaperAfterTheEnd) {
    MemoryStore store;
    BookletStage stage(store, "Newspaper");
    // Makes three repetitions of one event, each marked as introduced and bought. The repetition
    // in the answer is replaced by the same number as in the keys, so that data and stored state
    // belong together.
    for (const char* number : {"r1", "r2", "r3"}) {
        for (const char* key : {"Is_Intro_Shown", "Newspaper_IsBought"})
            store.SetInt(fmt::format("Newspaper_4_{}_{}", number, key), 1);
        stage.Answer(Activated, std::regex_replace(stage.Data(), std::regex("r1"), number));
    }
    stage.OpenMainMenu();
    EXPECT_THAT(Scenes::Root().FindAll<EventMainMenuButton>(), SizeIs(3));
    stage.clock.Pass(std::chrono::days(30));
    // After the end the menu offers one unread newspaper at a time, the latest first. Pages count
    // from 0, so TurnTo(7) opens the last of eight and the newspaper is read. The next opening of
    // the menu then brings the one before it.
    for (const char* number : {"r3", "r2", "r1"}) {
        stage.OpenMainMenu();
        ASSERT_THAT(Scenes::Root().FindAll<EventMainMenuButton>(), SizeIs(1));
        EXPECT_EQ(Running<NewspaperEventController>()->Data().eventRepetitionUuId, number);
        Running<NewspaperEventController>()->TurnTo(7);
    }
    stage.OpenMainMenu();
    EXPECT_FALSE(Running<NewspaperEventController>());
}

TEST(BookletTest, PaidNewspaperSurvivesServerDataWithoutPages) {
    MemoryStore store;
    store.SetInt("Newspaper_4_r1_Newspaper_IsBought", 1);
    BookletStage stage(store, "Newspaper");
    // Data without steps is rejected with this message. The rejection must not count as the end of
    // a paid newspaper: nothing is claimed, and correct data brings it back.
    ExpectError("field 'steps' is empty");
    stage.Answer(Finished, std::regex_replace(stage.Data(), std::regex("\"steps\""), "\"other\""));
    stage.OpenMainMenu();
    EXPECT_THAT(stage.server.heard, IsEmpty());
    stage.Answer(Finished, stage.Data());
    stage.OpenMainMenu();
    EXPECT_TRUE(Running<NewspaperEventController>());
}

// An earlier version of the game did not store that a newspaper was read to the end.
TEST(BookletTest, NewspaperReadInAnEarlierVersionCountsAsRead) {
    MemoryStore store;
    for (const auto& [key, value] : {std::pair("Is_Intro_Shown", 1), {"Newspaper_IsBought", 1}})
        store.SetInt(fmt::format("Newspaper_4_r1_{}", key), value);
    // Step 7 is the last of eight, so it shows by itself that the newspaper was read. The button
    // then carries no news mark, and the event is claimed once it is over.
    store.SetInt("Newspaper_4_r1_Newspaper_LastVisitedStep", 7);
    BookletStage stage(store, "Newspaper");
    EXPECT_FALSE(Scenes::FindNode("newspaperButton")->FindNode("news")->IsActive());
    stage.clock.Pass(std::chrono::days(30));
    stage.Answer(Finished, stage.Data());
    stage.OpenMainMenu();
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 4_r1"));
}

TEST(BookletTest, InvalidDataIsRejected) {
    // A pattern in the book's data, its replacement, and a part of the error that must be logged.
    struct Case {
        std::string book, found, otherwise, said;
    };
    // The replacements spoil the meaning but keep the data well formed. For the notes, the new
    // text closes an empty list and hands the old entries to another name, so the brackets still
    // match.
    const std::vector<Case> cases = {
        {"Poems", R"("playCost": \[[^\]]*\])", R"("playCost": [])", "'playCost' is empty"},
        {"Poems", R"("playCost": \[0)", R"("playCost": [-50)", "negative price"},
        {"Poems", R"("notes": \[)", R"("notes": [], "other": [)", "lacks the notes"},
        {"Poems", R"("steps")", R"("other")", "'steps' is empty"},
        {"Diary", R"("stepPlayCost": 50)", R"("stepPlayCost": -50)", "negative stepPlayCost"},
        {"Diary", R"(diary-picture-tea)", R"(../../secrets)", "does not lie in"},
        {"Diary", "liveops/diary/stories", "../secrets", "does not lie in"},
    };
    for (const Case& one : cases) {
        MemoryStore store;
        // Announced before the stage is built, since its constructor already sends the spoilt
        // data.
        ExpectError(one.said);
        BookletStage stage(store, one.book, Stage::Show::Nothing, {one.found, one.otherwise});
        EXPECT_THAT(stage.liveOps.FindAll<BookletEventController>(), IsEmpty());
    }
}

TEST(BookletTest, SendsAnalyticsEvents) {
    // One list serves all three books, so the check at the end covers their order too.
    std::vector<std::string> heard;
    for (const std::string book : {"Newspaper", "Diary", "Poems"}) {
        MemoryStore store;
        // The poems report under FaleDoravel and not under the name of their book file.
        AnalyticsManager::RegisterAnalyticsProvider(
            std::make_unique<HeardFacts>(heard, book == "Poems" ? "FaleDoravel" : book));
        BookletStage stage(store, book);
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        if (stage.IsOpen<Popup_BookletIntro>()) stage.Tap("startButton");
        // Diary and poems stop after their first page, while the newspaper goes on to purchase and
        // reopening.
        if (book != "Newspaper") {
            stage.Tap(book == "Diary" ? "playButton" : "buyButton");
            continue;
        }
        // This option needs the open newspaper, which the start button of the invitation has led
        // to.
        DevOptions::Run("Newspaper", "Buy Newspaper");
        stage.Run(1);
        stage.Tap("confirmButton");
        stage.Tap("nextButton");
        stage.Tap("closeButton");
        stage.Tap("newspaperButton");
    }
    // The newspaper's first page is counted again after the purchase. Page 1 is counted twice,
    // when it is turned to and when the newspaper reopens there. The poems begin with 1, the other
    // two books with 0.
    EXPECT_THAT(heard, ElementsAre("Newspaper:EventActivation", "Newspaper:PopupOpened", "Newspaper:StepShownCounts:0",
                                   "Newspaper:Purchased", "Newspaper:StepShownCounts:0", "Newspaper:StepShownCounts:1",
                                   "Newspaper:StepShownCounts:1", "Diary:EventActivation", "Diary:PopupOpened",
                                   "Diary:StepShownCounts:0", "FaleDoravel:EventActivation", "FaleDoravel:PopupOpened",
                                   "FaleDoravel:StepShownCounts:1"));
}

TEST(BookletTest, DevOptionBuysOnlyAnOpenNewspaper) {
    MemoryStore store;
    BookletStage stage(store, "Newspaper");
    // Closes the invitation, so that no newspaper is open when the option runs and a log message
    // is all it may cause.
    stage.manager->ClosePopup(true);
    RecordedLog log;
    DevOptions::Run("Newspaper", "Buy Newspaper");
    EXPECT_THAT(log.Take(), AllOf(Contains(HasSubstr("NewspaperLiveOpsLogTag")),
                                  Contains(HasSubstr("The Popup needs to be opened first!"))));
}

TEST(BookletTest, DevOptionsOpenPoemsForFree) {
    MemoryStore store;
    BookletStage stage(store, "Poems");
    const int coins = stage.Coins();
    // Step 3 and the one after it lead to 4. Step 99 does not exist, so the poem must stay at 4,
    // and none of this may cost coins.
    DevOptions::Run("Fale Doravel", "Custom Step Fale Doravel", {"3"});
    DevOptions::Run("Fale Doravel", "Next Fale Doravel");
    EXPECT_EQ(Running<FaleDoravelEventController>()->LastVisitedStep(), 4);
    DevOptions::Run("Fale Doravel", "Custom Step Fale Doravel", {"99"});
    EXPECT_EQ(Running<FaleDoravelEventController>()->LastVisitedStep(), 4);
    EXPECT_EQ(stage.Coins(), coins);
}

TEST(BookletTest, RandomPoemDiffersFromTheLastOne) {
    MemoryStore store;
    BookletStage stage(store, "Poems");
    const auto poems = Running<FaleDoravelEventController>();
    // A draw that could repeat the last poem would almost surely do so within 2000 draws.
    for (int draws = 0; draws < 2000; ++draws) {
        const int last = poems->LastVisitedStep();
        poems->Debug_ChangeStepToRandomOne();
        ASSERT_NE(poems->LastVisitedStep(), last);
    }
}

TEST(BookletTest, DisabledInvitationOpensOnlyByItsButton) {
    MemoryStore store;
    BookletStage stage(store, "Newspaper");
    // The first round shows that the invitation opens by itself, the second that it no longer does
    // after DisableAll. Open and disabled must therefore differ in both.
    for (const bool areDisabled : {false, true}) {
        if (areDisabled) Intro::DisableAll();
        stage.OpenMainMenu();
        EXPECT_NE(stage.IsOpen<Popup_BookletIntro>(), areDisabled);
    }
    stage.Tap("newspaperButton");
    EXPECT_TRUE(stage.IsOpen<Popup_BookletIntro>()) << "disabled invitation opens by its button";
}

}  // namespace
