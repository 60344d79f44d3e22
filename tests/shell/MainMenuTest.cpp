/*
 * Plays the main menu inside a running game: when it counts as being in front, in which order its
 * tasks run, where its buttons stand and which popups it opens by itself. MainMenuTest works with
 * the stage of PlayedGame, while MenuOffersTest and OnlineMenuTest build their own over a store
 * that outlives each start, so one test can play several starts of the same player. Tests often
 * call GoToLastMap to get a new menu, because tasks, buttons and offers are looked at when a menu
 * opens. They then run the game for a while, since popups and transitions need time.
 */
#include <fmt/format.h>
#include <list>

#include "foundation/base/Hears.h"
#include "foundation/base/LocalizationService.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/events/common/EventButton.h"
#include "map/SkipScenarioController.h"
#include "runtime/interface/Input.h"
#include "server/ServerConfigManager.h"
#include "server/client/ServerConfigRequest.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/FollowHand.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/mainmenu/SkipScenarioOffer.h"
#include "ui/mainmenu/UpdateMenuButton.h"
#include "ui/mainmenu/UpdateWelcomeController.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_Generic.h"
#include "ui/popups/Popup_InfiniteLife.h"
#include "ui/popups/Popup_PrivacyPolicy.h"
#include "ui/popups/Popup_RateBox.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

// The test is itself the owner of the questions and delegates that it makes from *this, and Living
// is the base which such owners have; the local Event further down has it for the same reason.
struct MainMenuTest : PlayedGame, Living {
    void CountFront() { ++inFront; }
    Popup_MainMenu& Menu() { return *game->Screens().GetPopup<Popup_MainMenu>(); }

    int inFront = 0;
};

// Live events begin and end when this event is sent, so it must never come while something opens or closes.
TEST_F(MainMenuTest, SendsAnEventWhenNothingCoversIt) {
    Hears<MainMenuInFrontEvent> hears(*this, &MainMenuTest::CountFront);
    Popup_ConfirmBox::Tell("one");
    game->Run(0.1f);
    const Ptr<Popup_ConfirmBox> one = game->Screens().GetPopup<Popup_ConfirmBox>();
    // The second box opens in the same frame in which the first one closes. The count of 0 below
    // shows that this short gap between two popups does not pass for a free menu.
    one->Close();
    Popup_ConfirmBox::Tell("two");  // opened by the code that closed the first one
    game->Run(0.1f);
    EXPECT_EQ(inFront, 0);
    // The menu is hidden before the last box closes. In the other order it would stand uncovered
    // for a moment, and the check for a playing story would prove nothing.
    Menu().Hide();
    game->Screens().ClosePopup(false);
    game->Run(0.1f);
    EXPECT_EQ(inFront, 0) << "menu is not in front while a story plays";
    Menu().Show();
    EXPECT_EQ(inFront, 0) << "event is not sent before the call has ended";
    game->Run(0.1f);
    EXPECT_EQ(inFront, 1);
    // Nothing opens or closes here, yet the count goes from 1 to 2: an answer about live events
    // makes a menu that is already in front send its event again.
    ServiceLocator::Find<EventManager>().Propagate(LiveOpsAnsweredEvent());
    game->Run(0.1f);
    EXPECT_EQ(inFront, 2);
}

// The store tells the offer's price only after the menu has opened.
TEST_F(MainMenuTest, SpecialOfferButtonAppearsInTheFirstMenu) {
    // While no game runs, nothing can write over the values set below before the new game reads
    // them.
    game.reset();
    store.SetInt("CoinCount", 300);
    store.SetInt("firstOpen", 1);
    store.SetString("timeFromFirstOpen", "1700000000");  // long ago
    game = std::make_unique<GameStage>(store);
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    EXPECT_TRUE(Scenes::FindNode("specialOfferButton"));
}

// For example, a lobby's prizes may still be on their way.
TEST_F(MainMenuTest, PopupOpenedDuringATransitionCloses) {
    ASSERT_TRUE(ComesToTheMenu());
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<DarkInTransitionEffect>();
    game->Run(0.1f);
    // The box opens 0.1 seconds into the transition, between the old screen and the new menu. One
    // second later the menu must be there without it.
    Popup_ConfirmBox::Tell("late");
    game->Run(1);
    EXPECT_TRUE(IsInMenu());
    EXPECT_FALSE(IsOpen<Popup_ConfirmBox>());
}

// Otherwise the menu would come to the front once more, and could begin a story that ends in the dark.
TEST_F(MainMenuTest, BackKeyDoesNothingWhileTheScreenDarkens) {
    OpenLevelInfo();
    game->Tap("playButton");
    // The key is held for one step and released in the next, so the game sees a complete key press
    // while the transition that playButton began is under way.
    Input::PressKey(Key::Back);
    game->Step();
    Input::ReleaseKey(Key::Back);
    game->Step();
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>());
    // The ignored key must not have stopped the transition either: the level still has to arrive
    // within three seconds.
    EXPECT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
}

TEST_F(MainMenuTest, DueMenuTasksRunByPriority) {
    std::vector<std::string> shown;
    std::vector<std::unique_ptr<MenuTask>> tasks;
    for (int i = 0; i < 14; ++i) {
        // 5 and 14 have no common factor, so i * 5 % 14 takes each value from 0 to 13 once, and
        // halving it gives 0 to 6 twice each. For example, i = 0 gives 0 and i = 3 gives 15 % 14 /
        // 2 = 0, so both have priority 500, while i = 1 gives 502.
        const int priority = 500 + i * 5 % 14 / 2;  // unsorted, and each priority twice
        const Question<bool> isDue(*this, [] { return true; });
        const auto show = [&shown, priority, i](const MenuTurn& turn) {
            // The number has two digits so that the order of the texts is the order of the
            // numbers: "500 00" comes before "500 03", and 9 before 10. One is_sorted call can
            // then check priority and order of adding together.
            shown.push_back(fmt::format("{} {:02}", priority, i));
            turn.GoOn();
        };
        // The pointer keeps each task at its address while the vector grows.
        tasks.push_back(std::make_unique<MenuTask>(priority, isDue, Delegate<MenuTurn>(*this, show)));
    }
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    // Each task calls GoOn, so a single menu has to bring all 14. The size is part of the
    // condition because a shorter list could be sorted too.
    EXPECT_TRUE(game->RunUntil([&] { return LeavesTasks() && shown.size() == 14; }, 5));
    EXPECT_TRUE(std::ranges::is_sorted(shown)) << "tasks of one priority run in the order in which they were added";
}

// For example, a reward that was claimed in a level may start a story.
TEST_F(MainMenuTest, MenuTasksWaitForAStoryOrALevelInfo) {
    int shown = 0;
    const auto show = [&shown](const MenuTurn& turn) {
        ++shown;
        // End finishes the turn instead of passing it on as GoOn does. The task is always due, so
        // the counter tells how many menus have given it a turn.
        turn.End();
    };
    const MenuTask gift(5, {*this, [] { return true; }}, Delegate<MenuTurn>(*this, show));
    // The callback hides the menu on arrival, like a story that starts at once. The task may then
    // run only after Show, which is why the counter stays 0 for half a second.
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>(
        false, {*this, [this] { Menu().Hide(); }});
    game->Run(0.5f);
    EXPECT_EQ(shown, 0) << "menu task waits while a story plays";
    Menu().Show();
    game->Run(0.1f);
    EXPECT_EQ(shown, 1);

    // This second menu gives the task another turn, but now the level's info is opened first. The
    // counter goes from 1 to 2 only after that popup has been left with Back.
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>(
        false, {*this, [] { LevelInfoOpener::TryToOpenLevelInfo({}); }});
    game->Run(0.5f);
    EXPECT_EQ(shown, 1) << "menu task waits while a level's info is open";
    game->Screens().GetPopup<Popup_LevelInfo>()->Back();
    game->Run(0.5f);
    EXPECT_EQ(shown, 2);
}

// Checks tablets, ordinary phones and long phones, with more features than there will ever be at once.
TEST_F(MainMenuTest, ButtonsNeitherOverlapNorLeaveTheScreen) {
    const char* icons[] = {"wheel",      "team",       "album",     "challenge", "news",       "inbox",
                           "gift-code",  "wardrobe",   "offers",    "invite",    "piggy-bank", "daily-gift",
                           "cloud-save", "more-games", "world-map", "account"};
    const Ptr<const Template> look = Template::Find("Moldes/parts/MenuButton");
    for (int i = 0; i < 16; ++i) {
        // The lambda keeps its own copy of the icon's name, because the board calls it later, when
        // a menu builds its buttons, and not in this turn of the loop.
        const auto create = [look, icon = fmt::format("menu/feature-{}", icons[i])](Node& column) {
            look->Place(column)->FindNode("icon")->Get<Image>()->SetSprite(icon);
        };
        // The index is also the priority. Every fourth button goes to the left, so 4 of the 16
        // stand there and 12 on the right.
        ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton(
            icons[i], {i, i % 4 == 0 ? AlignmentSide::Left : AlignmentSide::Right}, {*this, create});
    }
    // With a height of 630 these widths give 4:3, 16:9 and 20:9. The menu is opened again for each
    // of them, so it is laid out for the new size.
    for (const float width : {840.f, 1120.f, 1400.f}) {
        game->GetRuntime().SetScreenSize({width, 630});
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        EXPECT_FALSE(Scenes::FindNode("challengeButton")->IsActiveInTree())
            << "button stays hidden until it is in its place";
        game->Run(1);
        if (width == 1120) game->SavePicture("main-menu");
        std::vector<Rect> places;
        for (const Ref<Button>& button : Menu().GetNode().FindAll<Button>()) {
            const Node& node = button->GetNode();
            const Rect own = node.LocalRect();
            // Two opposite corners are taken to world coordinates and subtracted, so that the
            // scale of the button and its parents is part of the size.
            const Vector3 low = node.World() * Vector3(own.x, own.y, 0);
            const Vector3 size = node.World() * Vector3(own.x + own.width, own.y + own.height, 0) - low;
            // World x is 0 in the middle of the screen. On a screen 840 wide, a button 100 wide
            // may have its middle at most 370 from there, and one more unit is allowed for
            // rounding.
            EXPECT_TRUE(std::abs(low.x + size.x / 2) < (width - size.x) / 2 + 1) << node.Path() << " leaves the screen";
            // Two buttons cover each other only if they share more than 4 units in both
            // directions. If one ends at x = 100, a neighbour from 97 on is accepted, but one from
            // 95 on is not when their heights overlap too.
            for (const Rect& other : places)
                EXPECT_FALSE(low.x + 4 < other.x + other.width && other.x + 4 < low.x + size.x &&
                             low.y + 4 < other.y + other.height && other.y + 4 < low.y + size.y)
                    << node.Path() << " covers another button, " << width << " wide";
            places.push_back({low.x, low.y, size.x, size.y});
        }
        // Without buttons the loop above would pass with nothing compared, so enough of them must
        // have been found.
        EXPECT_GE(places.size(), 21u);
    }
    ServiceLocator::Find<TutorialManager>().ShowTutorial(4, {}, {});
    game->Run(0.5f);
    game->SavePicture("tutorial-play-button");
}

TEST_F(MainMenuTest, ButtonsGlideAsideForANewButton) {
    ASSERT_TRUE(ComesToTheMenu());
    Ref<Node> last;
    // Registers a button while the menu is open, and two steps later the menu has built it. The
    // create function leaves the new node in last, so the caller must copy last before it adds
    // another button.
    const auto add = [this, &last](int priority) {
        const auto create = [&last](Node& column) { last = *Template::Find("Moldes/parts/MenuButton")->Place(column); };
        ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton(fmt::format("{}", priority),
                                                                   {priority, AlignmentSide::Left}, {*this, create});
        game->Step(2);
    };
    add(1);
    const Ref<Node> first = last;
    const float place = first->Position().y;
    // Priority 0 comes before 1, so the new button takes the place of the first one, which has to
    // move down.
    add(0);
    // After only two steps the old button must still be near its place. A jump would already have
    // taken it the full 94 units that it has moved half a second later.
    EXPECT_NEAR(first->Position().y, place, 40);
    game->Run(0.5f);
    EXPECT_EQ(last->Position().y, place);
    EXPECT_NEAR(first->Position().y, place - 94, 0.1f);
}

TEST_F(MainMenuTest, TimersOfNeighbouringEventsDoNotOverlap) {
    struct Event : Living {
        // This is 23 hours, 56 minutes and 56 seconds, so the timer has to show a long text.
        TimeSpan Left() const { return std::chrono::seconds(86216); }
    } event;
    // A list builds each button in place and does not move it when others are added.
    std::list<EventButton> buttons;  // the sixth one starts a second column
    for (int i = 0; i < 6; ++i)
        buttons.emplace_back(MainMenuButtonsSettings::JourneyOffer, "liveops/journeyoffer/MainMenuButton",
                             Question<TimeSpan>(event, &Event::Left), Delegate<>());
    for (const char* language : {"en", "fa"}) {
        ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode(language);
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        game->Run(1);
        game->SavePicture(fmt::format("main-menu-events-{}", language));
        const std::vector<Ref<RemainedTimePresenter>> times = Menu().GetNode().FindAll<RemainedTimePresenter>();
        ASSERT_EQ(times.size(), 6u);
        const Node &right = times[0]->GetNode(), &left = times[5]->GetNode();
        // The first timer is at the top of the right column and the sixth at the top of the column
        // to its left. Equal heights confirm that these two really are neighbours before their
        // edges are compared.
        ASSERT_EQ(left.WorldPosition().y, right.WorldPosition().y);
        // The right end of the left timer must lie more than one unit before the left edge of the
        // right one, in a language written from left to right and in one written from right to
        // left.
        const Vector3 end = left.World() * Vector3(left.LocalRect().Right(), 0, 0);
        EXPECT_LT(end.x + 1, (right.World() * Vector3(right.LocalRect().x, 0, 0)).x) << language;
    }
}

// Some buttons belong to the left of the screen and some to the right, whatever the direction of writing.
TEST_F(MainMenuTest, ButtonsStayInPlaceInEveryLanguage) {
    const auto placesIn = [this](const char* language) {
        ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode(language);
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        game->Run(1);
        // Hidden buttons are searched too and then switched on, so that those which the menu does
        // not show at the moment are also compared.
        const std::vector<Ref<Button>> buttons = Menu().GetNode().FindAll<Button>(Search::Everything);
        for (const Ref<Button>& button : buttons) button->GetNode().SetActive(true);
        game->Run(1);
        std::vector<std::pair<std::string, float>> places;
        for (const Ref<Button>& button : buttons)
            places.emplace_back(button->GetNode().Name(), button->GetNode().WorldPosition().x);
        return places;
    };
    // The macro may evaluate its two arguments in either order. That does no harm, because each
    // call sets its own language and opens a new menu.
    EXPECT_EQ(placesIn("fa"), placesIn("en"));
}

TEST_F(MainMenuTest, MenuTasksRunOneAfterAnotherUntilItCloses) {
    std::string shown;
    const auto tells = [this, &shown](const char* name) {
        // The turn is taken by value and copied into the close handler, as it has to last until
        // the popup closes, long after this function has returned.
        const auto show = [this, &shown, name](MenuTurn turn) {
            shown += name;
            game->Screens().OpenPopup<Popup_TouchDisabler>()->OnCloseEvent.Add({Profile(), [turn] { turn.GoOn(); }});
        };
        return Delegate<MenuTurn>(*this, show);
    };
    const Question<bool> always(*this, [] { return true; });
    // The tasks are made in the order d, b, a, c, which is not the order in which they should run.
    // Two of them share priority 7, and b must come before c because it was made first.
    const MenuTask last(9, always, tells("d")), second(7, always, tells("b")), first(2, always, tells("a")),
        third(7, always, tells("c"));
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    game->Run(0.5f);
    EXPECT_EQ(shown, "a");
    // Closing the popup calls GoOn, which starts the next task at once. That is why the text is
    // compared without running the game in between.
    game->Screens().ClosePopup(false);
    EXPECT_EQ(shown, "ab");
    game->Screens().ClosePopup(false);
    EXPECT_EQ(shown, "abc");
    // The popup of c is still open and d has not had its turn. Leaving for a level takes the menu
    // away, and d must not use that moment to appear.
    ServiceLocator::Find<GameTransitionManager>().GoToLevel(*ServiceLocator::Find<LevelManager>().GetLevelConfig(0), 0);
    game->Run(2);
    EXPECT_EQ(shown, "abc") << "no menu task runs while the menu closes";
    EXPECT_TRUE(Level());
}

// Popups that the menu opens by itself, for a player whose store says that they are due.
struct MenuOffersTest : testing::TestWithParam<const char*> {
    // Starts the game anew over the same store, so that what an earlier start has written still
    // counts. The 0.6 seconds give the menu time to open a popup that is due.
    void Start() {
        game.reset();
        store.SetInt("isFirstOpen", 0);
        store.SetString("CurrentLanguage", GetParam());
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        game->Run(0.6f);
    }
    template <class T>
    bool IsOpen() {
        return bool(game->Screens().GetPopup<T>());
    }
    void Tap(std::string_view name) {
        game->Tap(name);
        game->Run(0.6f);
    }
    void SavePicture(const std::string& name) { game->SavePicture(name + "-" + GetParam()); }

    // The store comes before the game, so it is destroyed after it and is there as long as the
    // game runs.
    ExperiencedPlayer store;
    std::unique_ptr<GameStage> game;
};
INSTANTIATE_TEST_SUITE_P(Languages, MenuOffersTest, testing::Values("en", "fa"));

TEST_P(MenuOffersTest, HappyPlayersAreAskedForARatingUntilTheyGiveIt) {
    // Without this value the popup for a new version is due, as NewVersionGivesCoinsOnce shows,
    // and it would get in the way of the one tested here.
    store.SetInt("UpdateWelcomeLastVersionKey", 123);
    store.SetInt("StarCount", 1);  // like after each won level
    // 5 is the last value that brings no question and 6 the first that does. Closing the popup
    // without a rating sets the value back to 0, so the player is not asked again at once.
    store.SetInt("joyValue", 5);
    Start();
    EXPECT_FALSE(IsOpen<Popup_RateBox>());
    store.SetInt("joyValue", 6);
    Start();
    ASSERT_TRUE(IsOpen<Popup_RateBox>());
    Tap("confirmButton");
    EXPECT_TRUE(IsOpen<Popup_RateBox>()) << "rating cannot be confirmed without stars";
    SavePicture("rate-box");
    Tap("closeButton");
    EXPECT_EQ(store.GetInt("joyValue"), 0);

    store.SetInt("joyValue", 6);
    Start();
    // These taps follow each other without time between them, so each animation is interrupted by
    // the next, and one star is tapped twice. Interrupted animations must not leave a star too
    // large or too small.
    game->Tap("starButton4");
    game->Tap("starButton5");
    Tap("starButton5");
    SavePicture("rate-box-stars");
    for (const char* star : {"star4", "star5"})
        EXPECT_NEAR(Scenes::FindNode(star)->Scale().x, 1, 1e-4) << "star returns to its usual size";
    // The first confirmation of a five-star rating opens no link yet; only the second one does.
    Tap("confirmButton");
    EXPECT_TRUE(game->device.openedLinks.empty());
    Tap("confirmButton");
    EXPECT_EQ(game->device.openedLinks.size(), 1u);
    Start();
    EXPECT_FALSE(IsOpen<Popup_RateBox>());
}

TEST_P(MenuOffersTest, NewVersionGivesCoinsOnce) {
    Start();
    ASSERT_TRUE(IsOpen<Popup_UpdateWelcome>());
    SavePicture("update-welcome");
    Tap("claimButton");
    Start();
    EXPECT_FALSE(IsOpen<Popup_UpdateWelcome>());
    // The coins are counted after the second start, so a gift that came twice would show here, and
    // so would one that was not saved.
    EXPECT_EQ(ServiceLocator::Find<GameProfiler>().CoinCount(), 1200);
}

TEST_P(MenuOffersTest, MenuOpensAfterThePrivacyPolicyIsAccepted) {
    store.SetInt("UpdateWelcomeLastVersionKey", 123);
    store.SetInt("privacyPolicy", 0);
    Start();
    ASSERT_TRUE(IsOpen<Popup_PrivacyPolicy>());
    SavePicture("privacy-policy");
    Tap("linkButton");
    EXPECT_EQ(game->device.openedLinks.size(), 1u);
    // Reading the policy is not the same as accepting it: the link opens, but the menu must still
    // wait.
    EXPECT_FALSE(IsOpen<Popup_MainMenu>());
    Tap("acceptButton");
    // The menu has to be the current popup, on top of the others. That it is open somewhere would
    // not be enough.
    EXPECT_TRUE(As<Popup_MainMenu>(game->Screens().CurrentPopup()));
    Start();
    EXPECT_FALSE(IsOpen<Popup_PrivacyPolicy>()) << "accepted privacy policy does not open again";

    store.SetInt("privacyPolicy", 0);
    Start();
    Tap("declineButton");
    EXPECT_TRUE(game->GetRuntime().IsQuitting());
}

// A game that starts while its server has newer information.
struct OnlineMenuTest : testing::Test {
    // Takes the server's document after the stage is built, then opens a new menu that can act on
    // it. With isEndedAtOnce the game stops before that menu, as if the player had closed it right
    // after the answer. The store is kept from one call to the next.
    void Start(std::string_view status, std::int64_t time, bool isEndedAtOnce = false) {
        game.reset();
        const std::string document = fmt::format(
            R"({{"status": "{}", "serverTimeUtc": {}, "config": {{"infiniteLifeReward": {{"after24hLogin": 600}}}}}})",
            status, time);
        store.SetString("CurrentLanguage", "en");
        game = std::make_unique<GameStage>(store);
        ASSERT_TRUE(ServiceLocator::Find<ServerConfigManager>().Take(document));
        if (isEndedAtOnce) return;
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        game->Run(0.6f);
    }
    ExperiencedPlayer store;
    std::unique_ptr<GameStage> game;
};

TEST_F(OnlineMenuTest, InfiniteLivesComeOnceAfterMoreThanADayAway) {
    const struct {
        std::int64_t time;
        bool isGiven;
    } starts[] = {{1000, false}, {1000 + 86400, false}, {1000 + 3 * 86400, true}, {1000 + 3 * 86400, false}};
    for (const auto& [time, isGiven] : starts) {
        Start("OK", time);
        EXPECT_EQ(bool(game->Screens().GetPopup<Popup_InfiniteLife>()), isGiven) << time;
    }
    EXPECT_TRUE(ServiceLocator::Find<LifeManager>().IsInInfiniteLife());
}

TEST_F(OnlineMenuTest, InfiniteLivesWaitUntilTheMenuOpens) {
    Start("OK", 1000);
    // The absence is already known here, but the game ends before a menu opens. The gift must
    // neither be given now nor be used up, so the next start at the same time still brings it.
    Start("OK", 1000 + 2 * 86400, true);
    EXPECT_FALSE(ServiceLocator::Find<LifeManager>().IsInInfiniteLife());
    Start("OK", 1000 + 2 * 86400);
    EXPECT_TRUE(ServiceLocator::Find<LifeManager>().IsInInfiniteLife());
}

TEST_F(OnlineMenuTest, AbsenceOfANewPlayerBringsNoGiftLater) {
    constexpr int day = 86400;
    const std::string luckySpinnerTutorial = TutorialManager::TutorialShowedString(27);
    store.SetInt("LastUnlockedLevel", 5);
    store.SetInt(luckySpinnerTutorial, 0);
    // Three days pass between these starts, while the tutorial has not been shown yet. The visit
    // at day 4 must be remembered all the same, so that one hour later, with the tutorial done,
    // the player has been away for an hour and not for days.
    for (const int time : {day, 4 * day}) Start("OK", time);
    store.SetInt(luckySpinnerTutorial, 1);
    Start("OK", 4 * day + 3600);
    EXPECT_FALSE(ServiceLocator::Find<LifeManager>().IsInInfiniteLife());
}

TEST_F(OnlineMenuTest, DailyPlayWithoutARestartDoesNotCountAsAbsence) {
    for (int start = 0; start < 2; ++start) Start("OK", 1000);
    // Each menu counts from the one before it. The gaps are 20, 20 and 30 hours, so only the last
    // is longer than a day, although 40 hours have passed since the start when the second menu
    // opens.
    for (const auto& [hours, isGiven] : std::vector<std::pair<int, bool>>{{20, false}, {40, false}, {70, true}}) {
        ServiceLocator::Find<ServerConfigManager>().UpdateServerTime(1000 + hours * 3600);
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        game->Run(0.6f);
        EXPECT_EQ(bool(game->Screens().GetPopup<Popup_InfiniteLife>()), isGiven) << hours;
    }
}

TEST_F(OnlineMenuTest, OptionalUpdateIsOfferedOnceAndForcedUpdateAlways) {
    GameServer server;
    // The store is kept between the rows, so the second "UPDATE" stays silent because the first
    // has been told, while "FORCE_UPDATE" speaks each time. Where nothing is told, canBeClosed is
    // true because no popup is left open in the end.
    const struct {
        const char* status;
        bool isTold, canBeClosed, hasButton;
    } starts[] = {{"OK", false, true, false},
                  {"UPDATE", true, true, true},
                  {"UPDATE", false, true, true},
                  {"FORCE_UPDATE", true, false, false},
                  {"FORCE_UPDATE", true, false, false}};
    for (const auto& [status, isTold, canBeClosed, hasButton] : starts) {
        SCOPED_TRACE(status);
        server.configurationStatus = status;
        Start("OK", 1000);
        // Each row gets a new UpdateCheck, so that it behaves like the first check after the
        // program has started.
        UpdateCheck firstOfTheRun;
        ServiceLocator::Replace(firstOfTheRun);
        ServiceLocator::Find<ServerConfigRequest>().SetServerURL(server.Url("/game"));
        const Connection polling = game->GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        // Start has set the server's time to 1000, so another value means that the answer of the
        // GameServer has arrived.
        const auto isAnswered = [] { return ServiceLocator::Find<ServerConfigManager>().Data().serverTimeUtc != 1000; };
        ASSERT_TRUE(game->RunUntil(isAnswered, 100));
        game->Run(0.5f);
        const Ptr<Popup_Generic> message = game->Screens().GetPopup<Popup_Generic>();
        EXPECT_EQ(bool(message), isTold);
        // Back closes the message about an optional update but not the one about a forced update,
        // and the next line tells them apart by what is still open.
        if (message) message->Back();
        EXPECT_EQ(bool(game->Screens().GetPopup<Popup_Generic>()), !canBeClosed);
        EXPECT_EQ(Scenes::FindNode("updateButton")->IsActive(), hasButton);
    }
}

TEST_F(OnlineMenuTest, LateAnswerShowsTheUpdateInTheNextMenu) {
    GameServer server;
    server.configurationStatus = "FORCE_UPDATE";
    Start("OK", 1000);
    UpdateCheck firstOfTheRun;
    ServiceLocator::Replace(firstOfTheRun);
    ServiceLocator::Find<ServerConfigRequest>().SetServerURL(server.Url("/game"));
    // The server is not polled yet, so two menus open without an answer. Only then is it
    // connected, and the message has to appear in the second menu without another transition.
    for (int menu = 0; menu < 2; ++menu) {
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        game->Run(0.2f);
    }
    const Connection polling = game->GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
    EXPECT_TRUE(game->RunUntil([this] { return bool(game->Screens().GetPopup<Popup_Generic>()); }, 100));
}

// A stand-in for the part of the story that skips tasks.
struct Stories : SkipScenarioController {
    bool IsProperTimeToSkipScenario() const override { return isProperTime; }
    void SkipScenarioWithStackedStars(Delegate<> onMapReload) override {
        // The flag is cleared before the map loads, otherwise the new menu would offer the same
        // skip again. The callback goes on to the transition, which calls it when the map is
        // there.
        isProperTime = false;
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<DarkInTransitionEffect>(false, onMapReload);
    }
    void RejectSkipOffer() override { isProperTime = false; }
    bool isProperTime = true;
};

TEST_P(MenuOffersTest, StoriesCanBeSkippedWhenOffered) {
    store.SetInt("UpdateWelcomeLastVersionKey", 123);
    Start();
    Stories stories;
    ServiceLocator::Replace<SkipScenarioController>(stories);
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_SkipScenario>(); }, 0.6f));
    // The position is read once and tapped four times, 0.3 seconds apart, like a player who taps
    // without looking. A drag without a distance is a tap on that point, whatever lies there.
    const Vector3 place = Scenes::FindNode("skipButton")->WorldPosition();
    for (int taps = 0; taps < 4; ++taps) {
        DragOnScreen(*game, place, {});
        game->Run(0.3f);
    }
    ASSERT_TRUE(IsOpen<Popup_SkipScenario>()) << "whoever taps on and on has not read that it takes all his stars";
    SavePicture("skip-stories");
    Tap("skipButton");
    EXPECT_FALSE(stories.isProperTime);
    // The flag alone would not prove the skip, since RejectSkipOffer clears it too. The message
    // does, because only SkipScenarioWithStackedStars passes the callback on.
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 4));
    game->Run(0.6f);
    SavePicture("skip-stories-done");
    Tap("confirmButton");
    EXPECT_TRUE(As<Popup_MainMenu>(game->Screens().CurrentPopup()));
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    game->Run(0.6f);
    EXPECT_TRUE(As<Popup_MainMenu>(game->Screens().CurrentPopup())) << "message about the skipped stories comes once";
}

}  // namespace
