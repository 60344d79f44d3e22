/*
 * Plays the whole game at random against a server whose connection can turn bad, and checks that
 * the player can get home, that requests are answered once and that points reach whoever earned
 * them. BeginOnline sets up server, adverts and line, then BeginAnew fills the phone's store and
 * StartGame builds the game from it. From then on OnFrame drives the server and the clocks, while
 * DoSomething picks the next deed. Restore swaps the two saved games on the phone, and the server,
 * the store and the list of codes outlive each restart of the game. Random choices come from one
 * generator seeded with the player's number, so a failing player can be played again by that
 * number.
 */
#include <fmt/format.h>

#include "clan/client/ClanController.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "runtime/interface/InputField.h"
#include "server/cloud/save/AccountPage.h"
#include "tests/shell/Errands.h"
#include "tests/support/ads/TestNetwork.h"
#include "tests/support/server/BadLine.h"
#include "tests/support/server/LittleWorld.h"
#include "tests/support/shell/RestlessPlayer.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// The whole game and its servers, with a connection that delays, loses and refuses answers at random. Two players take
// turns on the phone, and each restores his game after the other has left.
struct BadConnectionTest : RestlessPlayer, virtual Living {
    void BeginOnline(int player) {
        random = Random(static_cast<std::uint64_t>(player));
        done.clear();
        codes.clear();
        server.emplace();
        server->time = TestClock().now.UnixSeconds();
        // Remembers the server's time at the start, from which StartGame works out how far a later
        // game's clock has to be ahead.
        begin = server->time;
        gameserver::Populate(*server);
        server->config["clanServerConfig"] = R"({"isClanActive": true, "unlockLevel": 1})";
        OfferAdverts();
        // The line is built on the server, and the game started next needs both, so this order
        // must stay.
        line.emplace(*server, random);
        BeginAnew();
    }
    // Offers adverts in every placement, from networks that may have none, stay silent, or end them late.
    void OfferAdverts() {
        NameTestNetworks();
        // Slow stands twice, so it fills two of the six places in the draw. Both draws may name
        // the same network.
        constexpr const char* networks[] = {"Slow", "Slow", "Good", "Empty", "Silent", "Skipped"};
        server->config["advertisementPlayersDataContainer_V3"] = fmt::format(
            R"({{"adPlayers": [{{"playerType": "Test.{}", "isEnable": true, "priority": 1}},
                               {{"playerType": "Test.{}", "isEnable": true, "priority": 2}}]}})",
            networks[random.Index(std::size(networks))], networks[random.Index(std::size(networks))]);
        std::string places;
        for (const char* place : {"lifePopup", "ticketsPopup", "levelInfo", "luckySpinner", "luckySpinnerNativeAd",
                                  "continueWithExtraMove", "doubleLevelReward", "mapEnteringInterstital", "mainMenu"})
            places += fmt::format(R"("{}Config": {{"maxPlaysInDay": 99, "totalNeededZeroLives": 0,
                "totalNeededZeroTickets": 0, "totalNeededContinueLoses": 0, "totalNeededLosses": 0,
                "totalNeededWins": 0, "totalNeededTransitions": 2, "availabilityGapDuration": 60}}, )",
                                  place);
        // The entries before this one each end in a comma, so this one has to come last and
        // without a comma to keep the JSON valid.
        places += R"("taskPopupAdConfig": {"maxPlaysInDay": 99, "availabilityGapDuration": 60})";
        server->config["advertisementPlacementsConfig"] =
            fmt::format(R"({{"_isDataValid": true, "payingUsersAdPlacementConfigs": {{{0}}},
                             "nonPayingUsersAdPlacementConfigs": {{{0}}}}})",
                        places);
    }
    // Plays the slow network's part: first the advert is there, then it may run for up to seven
    // seconds, then it ends. Three of the four values drawn count as completed, the fourth as
    // skipped.
    void EndAdvert() {
        using Slow = TestNetwork<Networks::Slow>;
        // The callback is taken out before it is called, so a new one set during the call is not
        // wiped afterwards.
        std::exchange(Slow::fill, {})();
        if (random.Index(2)) game->Run(static_cast<float>(random.Index(8)));
        std::exchange(Slow::end, {})(random.Index(4) ? AdShownResult::Completed : AdShownResult::Skipped);
        Note("an advert ends");
    }
    void StartGame() override {
        // The old game goes first, and then the callbacks it may have left in the static network,
        // so that the new game starts without them.
        game.reset();
        TestNetwork<Networks::Slow>::fill = {};
        TestNetwork<Networks::Slow>::end = {};
        // A game started later must not fall back to the first day. If the server has moved on by
        // two hours since the beginning, the new clock starts 7200 seconds ahead.
        game = std::make_unique<GameStage>(store, Stage::Show::Nothing, Delegate<>(*this, &BadConnectionTest::OnFrame),
                                           Calendar::Empty, std::chrono::seconds(server->time - begin));
        game->Run(1);
    }
    void OnFrame() {
        constexpr int FramesInASecond = 60;
        // Sixty frames make one second for the server and the phone alike, while the server is
        // polled in every frame.
        if (++frames % FramesInASecond == 0) Pass(std::chrono::seconds(1));
        server->Poll();
    }
    void Pass(std::chrono::seconds time) {
        server->MoveTime(time.count());
        // There is no game while StartGame is between dropping the old one and storing the new
        // one, and frames may come in during that time.
        if (game) game->clock.Pass(time);
    }

    // Prefers what was touched least, so that the player gets everywhere.
    std::size_t Choose(const std::string& at, const std::vector<Place>& places) override {
        // Draws one place and then up to six rivals, and a rival wins only if it was touched less.
        // With counts of 5, 2 and 0, a first draw of 5 gives way to 2, and 2 to 0, if they are
        // drawn in that order. A place not seen before counts as 0.
        std::size_t chosen = random.Index(places.size());
        for (int tries = 0; tries < 6; ++tries)
            if (const std::size_t other = random.Index(places.size());
                touched[at + places[other].name] < touched[at + places[chosen].name])
                chosen = other;
        ++touched[at + places[chosen].name];
        return chosen;
    }

    // --- What the player does apart from touching the screen

    void DoSomething() {
        // Cases 0 to 13 are special deeds, and the other 26 of the 40 values touch the screen.
        switch (random.Index(40)) {
            case 0:
                Pass(std::chrono::hours(1 + random.Index(48)));
                return Note("time passes");
            case 1:
                // Moves the phone's clock alone by up to 50 hours either way, so that it disagrees
                // with the server's.
                game->clock.Pass(std::chrono::minutes(random.Range(-3000, 3000)));
                return Note("the phone's clock is set");
            case 2:
                server->ExpireAccessTokens();
                // Half of the time the refresh tokens go too, so that the game cannot simply renew
                // its access.
                if (random.Index(2)) server->ExpireRefreshTokens();
                return Note("tokens expire");
            case 3:
                line->isBad = !line->isBad;
                return Note(line->isBad ? "the connection gets bad" : "the connection gets good");
            case 4:
                return Restore();
            case 5:
            case 6:
                return Write();
            case 7:
            case 8:
                return WinLevel();
            case 9:
            case 10:
            case 11:
                return EndAdvert();
            case 12:
            case 13:
                return RunErrand();
            default:
                return TouchSomething();
        }
    }
    void WinLevel() {
        // A level that is already open is won as it stands. Otherwise the player goes home and
        // opens one from the map.
        if (!Level() && FindsHome()) {
            game->Tap("mapPlayButton");
            game->Run(1);
            if (IsOpen<Popup_LevelInfo>()) game->Tap("playButton");
            game->RunUntil([this] { return bool(Level()); }, 3);
        }
        game->Run(1);
        // Something else may have come up instead of a level. That is no failure here, and the
        // deed is dropped.
        if (!Level()) return;
        DevOptions::Run("Gameplay", "Force Win");
        game->Run(5);
        Note("the player wins a level");
    }
    // Makes a request, which must get exactly one answer, whatever the connection does. The player may wait for it or
    // do something else meanwhile.
    void RunErrand() {
        if (!ServiceLocator::Has<Clan::ClanController>()) return;  // the game is still loading
        const std::vector<Errand> errands = ErrandsWith(*server, random);
        std::vector<Place> names;
        // Wraps the requests as places so that Choose can pick among them. The prefix keeps their
        // counts apart from those of things on the screen.
        for (const Errand& errand : errands) names.push_back({errand.name, {}});
        const Errand& errand = errands[Choose("errand: ", names)];
        errand.ask();
        Note("request: " + errand.name);
        if (random.Index(3) == 0) return;
        game->RunUntil([&errand] { return *errand.answers > 0; }, 200);
        // Goes on for a second after the first answer, so that a second answer has time to arrive
        // and fail the check below.
        game->Run(1);
        EXPECT_EQ(*errand.answers, 1) << errand.name << Story();
    }
    // Fills in codes, names and messages.
    void Write() {
        for (const Ref<InputField>& field : Scenes::Root().FindAll<InputField>()) {
            // Mixes plain words with another player's real referral code, so that a code field can
            // get both wrong and right input.
            const std::vector<std::string> texts = {"HELLO", "Anna", "Good morning",
                                                    server->Player("Ben").ReferralCode()};
            field->SetText(texts[random.Index(texts.size())]);
            Note("the player writes " + field->GetText());
        }
    }
    // Saves or restores a game like the page in the settings, which the player cannot leave meanwhile.
    void Restore() {
        CloudSaveService& cloudSave = CloudSave();
        // The first two successful saves supply the two codes. Later calls restore one of these
        // games, picked at random.
        if (codes.size() < 2) {
            const auto status = Await<CloudSaveRequestStatus>([&](auto onDone) { cloudSave.Save(onDone); });
            const std::string code = cloudSave.GetLocalSavedAuthorizationKey();
            // A save that fails or brings a known code adds nothing, so a later call tries again.
            if (status == CloudSaveRequestStatus::Successful && !std::ranges::count(codes, code)) codes.push_back(code);
            Note("the game is saved");
            // After the first save the phone is wiped for the second player. After the second it
            // stays as it is, since both games can now be restored.
            if (codes.size() == 1) BeginAnew();
            return;
        }
        const std::string& code = codes[random.Index(2)];
        if (!FindsHome()) return;
        ServiceLocator::Find<AccountActions>().AskForCodeAndRestore();
        game->Run(0.5f);
        Answer();  // closes a message that may have come before
        game->Run(0.5f);
        Scenes::FindNode("codeInput")->Get<InputField>()->SetText(code);
        game->Tap("confirmCodeButton");
        // AwaitMessage returns an empty text when the time runs out, so this fails if the
        // confirmation never comes.
        EXPECT_NE(AwaitMessage({"RestoreAccountConfirmation"}), "");
        Answer();
        const std::string result = AwaitMessage(
            {"LoadProgressSuccessfull", "LoadProgressFailed", "LoadProgressFailedAndCloses", "UserHasNotSaved"});
        EXPECT_NE(result, "") << "restoring a game never ends, stuck in " << WhatIsOpen() << " after" << Story();
        Note(fmt::format("the game {} is restored: {}", code, result));
        if (result == "LoadProgressSuccessfull") {
            JsonCloudDataStorage saved;
            // Reads the save that the server holds under this code, and the profile must show the
            // same coins and level after a successful restore.
            saved.DeserializeData(
                std::ranges::find(server->cloudAccounts, code, &gameserver::CloudAccount::saveCode)->saveData);
            EXPECT_EQ(Profile().CoinCount(), saved.GetInt("coin")) << Story();
            EXPECT_EQ(Profile().LastUnlockedLevel(), saved.GetInt("lastUnlockedLevel")) << Story();
        }
        Answer();
        // Closing the last message can make the game quit. It is then started again from the same
        // store, as a player would open it again.
        if (game->GetRuntime().IsQuitting()) StartGame();
    }
    // Waits for one of these messages and returns it. Closes others, such as those of an advert.
    std::string AwaitMessage(const std::vector<std::string>& terms) {
        std::string shown;
        // Compares whole localized texts, so a term matches in whatever language the game runs. A
        // box with another text is confirmed and the wait goes on, while the awaited one stays
        // open for the caller to answer.
        const auto isShown = [&] {
            const auto box = As<Popup_ConfirmBox>(game->Screens().CurrentPopup());
            if (!box) return false;
            const std::string text = box->GetNode().FindNode("messageText")->Get<Text>()->GetText();
            for (const std::string& term : terms)
                if (text == Localized("Message/AccountTab/" + term)) shown = term;
            if (shown.empty()) Answer();
            return !shown.empty();
        };
        game->RunUntil(isShown, 200);
        return shown;
    }
    void Answer() {
        if (const auto box = As<Popup_ConfirmBox>(game->Screens().CurrentPopup())) box->OnButtonClick(true);
    }
    // Starts on a new phone, as a player who has seen all tutorials and unlocked all features.
    void BeginAnew() {
        store.DeleteAll();
        // The cast replaces just the stored values and leaves the rest of the store object as it
        // is.
        static_cast<MemoryStore&>(store) = ExperiencedPlayer();
        // The number of codes saved so far names the player: player-0 before the first save,
        // player-1 after it. The points test later looks players up on the server by this id.
        store.SetString("globalUserId", fmt::format("player-{}", codes.size()));
        store.SetString("CachedUserName", "Nila");
        store.SetString("GAME_SERVER_URLS", server->AddressList());
        store.SetInt("LastUnlockedLevel", static_cast<int>(25 + random.Index(25)));
        for (const char* known : {"IsTaskDone_12", "Clan_Is_Intro_Shown"}) store.SetInt(known, 1);
        StartGame();
    }
    // Turns a callback into a return value by running the game until the answer is there. Without
    // an answer the test fails but goes on with a default status.
    template <class Status, class Ask>
    Status Await(Ask ask) {
        std::optional<Status> answer;
        ask(Delegate<Status>(Profile(), [&answer](Status status) { answer = status; }));
        EXPECT_TRUE(game->RunUntil([&answer] { return answer.has_value(); }, 200))
            << "cloud save never answers after" << Story();
        return answer.value_or(Status());
    }

    // Lists the errors that play on a bad connection may cause. A fragment found anywhere in the
    // message is enough.
    bool IsExpected(const std::string& error) const override {
        for (const char* usual :
             {"ResponseCode: ", "HttpRequestHandler | ", "Signup Failed", "Parsing Server Response",
              "answer is no account", "The game starts without", "parsing lifetimes", "The answer cannot be read",
              "The events cannot be read", "TerminateEvent failed", "handling server response", "names no cohort",
              "has disappeared", "picture", "Mismatch between Local and Server Cohort"})
            if (error.find(usual) != error.npos) return true;
        return false;
    }

    // Stands before the line, which is built on it. Members are destroyed in reverse order, so the
    // line goes first.
    std::optional<GameServer> server;
    std::int64_t begin = 0;
    int frames = 0;
    std::optional<BadLine> line;
    // Counts touches by where the player was and what was touched. It is not cleared between
    // players, so a later player leans towards what earlier ones left out.
    std::map<std::string, int> touched;
    std::vector<std::string> codes;  // the codes of their saved games
};

// BAD_LINE_PLAYERS=50 BAD_LINE_TOUCHES=2000 in the environment plays longer, BAD_LINE_PLAYER=50 begins with another
// player.
TEST_F(BadConnectionTest, PlayerNeverGetsStuckOnABadConnection) {
    const int first = Setting("BAD_LINE_PLAYER", 0), players = Setting("BAD_LINE_PLAYERS", 2);
    const int touches = Setting("BAD_LINE_TOUCHES", 150);
    for (int player = first; player < first + players && !HasFailure(); ++player) {
        BeginOnline(player);
        for (int touch = 1; touch <= touches && !HasFailure(); ++touch) {
            DoSomething();
            // With the default of 150 touches, the way home is checked after the 75th and the
            // 150th.
            if (touch % 75 == 0)
                EXPECT_TRUE(FindsHome()) << "player " << player << " is stuck in " << WhatIsOpen() << " after"
                                         << Story();
        }
    }
}

// Events that are over must disappear after a few more visits with a good connection.
TEST_F(BadConnectionTest, EndedEventsDisappearAfterABadConnection) {
    const int first = Setting("BAD_LINE_PLAYER", 0), players = Setting("BAD_LINE_PLAYERS", 1);
    const int touches = Setting("BAD_LINE_TOUCHES", 60);
    const auto countEvents = [] { return ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<Living>().size(); };
    for (int player = first; player < first + players && !HasFailure(); ++player) {
        BeginOnline(player);
        line->isBad = true;
        // Wins a level on touches 0, 8, 16 and so on, so that the events surely get progress.
        // Sixty touches make eight such turns.
        for (int touch = 0; touch < touches && !HasFailure(); ++touch) touch % 8 ? DoSomething() : WinLevel();
        line->isBad = false;
        Pass(std::chrono::weeks(2));
        for (int visit = 0; visit < 8 && !HasFailure(); ++visit) {
            // Four visits come two weeks after the bad connection and four more another six weeks
            // later, so that events with a late end are over as well.
            if (visit == 4) Pass(std::chrono::weeks(6));
            StartGame();
            for (int touch = 0; touch < 40; ++touch) TouchSomething();
            game->device.isOnline = true;
            EXPECT_TRUE(FindsHome()) << WhatIsOpen() << Story();
        }
        EXPECT_EQ(countEvents(), 0u) << "player " << player << Story();
    }
}

// Two players restore their games in turn. Each point must count once, for the player who has earned it.
TEST_F(BadConnectionTest, PointsCountOnceForThePlayerWhoEarnedThem) {
    const int first = Setting("BAD_LINE_PLAYER", 0), players = Setting("BAD_LINE_PLAYERS", 1);
    const int deeds = Setting("BAD_LINE_TOUCHES", 25);
    using Contest::ContestEventController;
    using ObjectiveLeague::ObjectiveLeagueEventController;
    // Looked up anew on each call, because a restore or a restart can replace the game and the
    // manager with it.
    const auto liveOps = []() -> BrisquelLiveOpsManager& { return ServiceLocator::Find<BrisquelLiveOpsManager>(); };
    for (int player = first; player < first + players && !HasFailure(); ++player) {
        BeginOnline(player);
        while (codes.size() < 2) Restore();
        std::map<std::string, std::map<std::string, int>> earned;  // by player and event
        const auto earn = [&](const std::string& event, int points) {
            // Credits the points to whoever is on the phone at this moment, whichever game is
            // restored later.
            earned[ServiceLocator::Find<IUserProfile>().GlobalUserId()][event] += points;
        };
        const auto earnInAll = [&] {
            for (const auto& contest : liveOps().FindAll<ContestEventController>()) {
                const int before = contest->Stored().earnedBadges.Get();
                contest->Debug_AddBadges(1 + static_cast<int>(random.Index(5)));
                // Counts what was really added and not what was asked for. If the badges go from
                // 12 to 15, three are earned, and if the contest takes none, nothing is.
                earn(contest->Data().eventRepetitionUuId, contest->Stored().earnedBadges.Get() - before);
            }
            for (const auto& league : liveOps().FindAll<ObjectiveLeagueEventController>()) {
                league->StartEvent();
                const int before = league->Stored().score.Get();
                league->ChangeScore(20);
                earn(league->Data().eventRepetitionUuId, league->Stored().score.Get() - before);
                league->Join({});
            }
        };
        for (int deed = 0; deed < deeds && !HasFailure(); ++deed) {
            // Three of the four values make the line bad, so points are often earned and players
            // swapped while answers get lost.
            line->isBad = random.Index(4) > 0;
            switch (random.Index(8)) {
                case 0:
                case 1:
                case 2:
                    Restore();
                    break;
                case 3:
                    StartGame();
                    break;
                case 4:
                    FindsHome();
                    break;
                case 5:
                    game->Run(static_cast<float>(random.Index(30)));
                    break;
                default:
                    earnInAll();
                    Note("the player earns points");
            }
        }
        line->isBad = false;
        // Restore picks a game at random, so several turns are needed for both players to come up.
        // Each turn gives the restored game time to send what it still holds.
        for (int turn = 0; turn < 8; ++turn) {
            Restore();
            FindsHome();
            game->Run(20);
            FindsHome();
        }
        for (const auto& [who, events] : earned)
            for (const auto& [event, points] : events) {
                const auto& part = server->FindEvent(event)->participants[&server->Player(who)];
                // A player without a score on the server counts as 0. A larger number would mean
                // points counted twice or for the wrong player, a smaller one that some were lost.
                EXPECT_EQ(part.score.value_or(0), points) << who << " in " << event << Story();
            }
    }
}

}  // namespace
