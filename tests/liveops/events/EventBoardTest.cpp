/*
 * Checks the leaderboard of an event, from the list of places down to the rows on screen. Board
 * makes test data, and BoardPlaces turns it, together with a newer score if there is one, into
 * places with the player's own marked. The fixture's board reads loaded and told through a
 * callback, so a test changes these fields first and then calls Show, Load or Place. A Load leaves
 * its callback in asked until Answer runs it, which lets a test look at the board while it waits.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "economy/SelectableReward.h"
#include "liveops/events/common/EventBoard.h"
#include "server/profile/UserAvatarsManager.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace {

using enum ServerRequestingResult;
using testing::ElementsAre;
using testing::IsEmpty;

// Ranks count from 1 in the given order, even for equal scores, and ids are 100 plus the rank.
// mine is such a rank: Board({9, 5}, 2) makes the player number 102, "Player 2". With 0 the board
// has no own player.
PlayersLeaderboard Board(std::vector<int> scores, int mine) {
    PlayersLeaderboard board;
    for (const int score : scores) {
        const int rank = int(board.Players.size()) + 1;
        board.Players.push_back({100 + rank, rank, score, fmt::format("Player {}", rank), "UserAvatar_Default"});
    }
    if (mine == 0) return board;
    board.PlayerId = 100 + mine;
    board.PlayerPosition = mine;
    board.PlayerUsername = fmt::format("Player {}", mine);
    return board;
}

TEST(BoardPlacesTest, FindsThePlayersOwnPlace) {
    PlayersLeaderboard board = Board({9, 9, 9, 5}, 2);
    for (auto& player : board.Players) player.Rank = player.Score == 9 ? 1 : 4;
    const auto mine = [](const BoardPlaces& places) {
        std::vector<int> ids;
        for (const BoardPlace& place : places.all)
            if (place.isMine) ids.push_back(place.id);
        return ids;
    };
    board.PlayerPosition = 1;
    EXPECT_THAT(mine(BoardPlaces(board)), ElementsAre(102)) << "own place is found by the id";
    board.PlayerId = 0;
    EXPECT_THAT(mine(BoardPlaces(board)), ElementsAre(102)) << "own place is found by the name if there is no id";
    // With neither id nor name to go by, the first player with the own rank is taken, which is 101
    // although three share rank 1.
    board.PlayerUsername = "New name";
    EXPECT_THAT(mine(BoardPlaces(board)), ElementsAre(101));

    TeamsLeaderboard teams{
        .Teams = {{1, 1, 30, "Roses", ""}, {2, 1, 30, "Owls", ""}}, .TeamName = "Owls", .TeamRank = 1};
    EXPECT_THAT(mine(BoardPlaces(teams)), ElementsAre(2));
}

TEST(BoardPlacesTest, NewScoreIsShownBeforeTheBoardIsUpdated) {
    PlayersLeaderboard board = Board({9, 5}, 2);
    const RankingInfo told{.PlayerLeaderboard = {.Score = 7, .Username = "Me", .Avatar = "a"}, .TeamLeaderboard = {}};
    EXPECT_EQ(BoardPlaces(board, told).all.at(1).score, 7) << "player's newer score replaces the one on the board";
    // The own name still fits "Player 2", but an id that is on no row must not fall back to the
    // name.
    board.PlayerId = 900;
    board.PlayerPosition = -1;
    EXPECT_FALSE(BoardPlaces(board).mine);
    // A player without a place is made from told: rank 0, and not added to all, which keeps its 2
    // places.
    const BoardPlaces places(board, told);
    EXPECT_EQ(places.mine->name, "Me");
    EXPECT_EQ(places.mine->rank, 0);
    EXPECT_THAT(places.all, testing::SizeIs(2));
}

// A board whose server answers when the test says so.
struct EventBoardTest : testing::Test, Living {
    void Open(UiStage::Show show = UiStage::Show::Nothing) {
        stage.emplace(store, show);
        for (const char* name : {"UserAvatarManager", "TeamAvatars"}) {
            looks.push_back(Load<AuthoredConfiguration>(std::string("configurations/") + name));
            looks.back()->RegisterSelf(stage->configurations);
        }
        avatars.emplace();
        ServiceLocator::Register(*avatars);
        Place();
    }
    // Can be called again to start with a new board. The old one is destroyed at once, and the new
    // one reads the current loaded and told, while its requests pile up in asked.
    void Place(std::string_view look = "Moldes/parts/EventBoard") {
        if (board) board->GetNode().DestroyNow();
        board = *stage->Open<EventBoard>(look);
        board->Setup({.places = {*this, [this] { return BoardPlaces(loaded, told); }},
                      .load = {*this, [this](Delegate<ServerRequestingResult> onDone) { asked.push_back(onDone); }},
                      .prizeOf = {*this, &EventBoardTest::PrizeOf}});
        stage->Step();
    }
    // Ranks 1 to 5 win 600, 300, 200, 150 and 120 coins. Lower ranks get an empty list.
    RewardList PrizeOf(int rank) {
        RewardList prize;
        if (rank <= 5) prize.push_back(SelectableReward{"CoinReward", 600 / rank}.GetReward());
        return prize;
    }
    void Answer(ServerRequestingResult result) {
        // asked is emptied before the calls, so a request that an answer sets off waits for the
        // next Answer instead of changing the list under the loop.
        for (const auto& onDone : std::exchange(asked, {})) onDone(result);
        stage->Step();
    }
    // The states that the board shows.
    std::vector<std::string> States() {
        std::vector<std::string> seen;
        for (const char* name : {"loading", "firstLoading", "nothing", "failure", "retryButton"})
            if (board->GetNode().FindNode(name)->IsActive()) seen.emplace_back(name);
        return seen;
    }
    // The rows from top to bottom, without the extra row that follows the player.
    std::vector<std::string> Rows() {
        // The anchored y falls from row to row, so the map, sorted by the negated y, lists the top
        // row first. Two rows at the same height would share a key and one would be lost.
        std::map<float, std::string> rows;
        for (const Ref<EventBoardRow>& row : board->GetNode().FindNode("rows")->FindAll<EventBoardRow>()) {
            const bool isDivider = row->GetNode().FindNode("divider")->IsActive();
            rows[-row->GetNode().AnchoredPosition().y] =
                isDivider ? "---" : row->GetNode().FindNode("nameText")->Get<LocalText>()->GetText();
        }
        std::vector<std::string> names;
        for (const auto& [place, name] : rows) names.push_back(name);
        return names;
    }
    Node& OwnRow() { return *board->GetNode().FindNode("ownRow"); }

    MemoryStore store;
    std::vector<std::unique_ptr<AuthoredConfiguration>> looks;
    std::optional<UserAvatarsManager> avatars;
    std::optional<LiveOpsStage> stage;
    PlayersLeaderboard loaded;
    std::optional<RankingInfo> told;
    Ref<EventBoard> board;
    std::vector<Delegate<ServerRequestingResult>> asked;
};

TEST_F(EventBoardTest, ShowsLoadingAndFailureAndCanRetry) {
    Open();
    EXPECT_THAT(States(), ElementsAre("nothing"));
    board->Load();
    EXPECT_THAT(States(), ElementsAre("firstLoading"));
    Answer(InternetNotConnected);
    EXPECT_THAT(States(), ElementsAre("failure", "retryButton"));
    stage->Tap("retryButton");
    EXPECT_THAT(States(), ElementsAre("firstLoading"));
    // Success carries no data, so the new board has to be in loaded before the answer.
    loaded = Board({9, 5}, 2);
    Answer(Success);
    EXPECT_THAT(States(), IsEmpty());
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Player 2"));
    board->Load();
    EXPECT_THAT(States(), ElementsAre("loading"));
    Answer(ServerFailure);
    EXPECT_THAT(States(), IsEmpty()) << "old board stays after a failure";
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Player 2"));
}

TEST_F(EventBoardTest, DividerSeparatesPlayersWithoutPoints) {
    loaded = Board({30, 12, 0, 0}, 4);
    Open();
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Player 2", "---", "Player 3", "Player 4"));
    // The divider comes before the first player with 0 points: at the top if nobody has any, and
    // nowhere if all have some.
    loaded = Board({0, 0}, 0);
    board->Show();
    EXPECT_THAT(Rows(), ElementsAre("---", "Player 1", "Player 2"));
    loaded = Board({3, 2}, 0);
    board->Show();
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Player 2"));
    EXPECT_FALSE(OwnRow().IsActive());
}

// The board does not know the player's first points yet.
TEST_F(EventBoardTest, FirstPointsLiftThePlayerAboveThoseWithoutPoints) {
    told = RankingInfo{.PlayerLeaderboard = {.Score = 7, .Username = "Me", .Avatar = ""}, .TeamLeaderboard = {}};
    const auto ownRank = [this] { return OwnRow().FindNode("rankText")->Get<LocalText>()->GetText(); };
    // Three scores are above the told 7, so the player rises from rank 5 to 4 and over the
    // divider.
    loaded = Board({50, 40, 30, 0, 0}, 5);
    Open();
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Player 2", "Player 3", "Player 5", "---", "Player 4"));
    EXPECT_EQ(ownRank(), "4");
    // A player who is missing from the board gets a row above the divider too, but its rank stays
    // open.
    loaded = Board({50, 0, 0}, 0);
    board->Show();
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Me", "---", "Player 2", "Player 3"));
    EXPECT_EQ(ownRank(), "-") << "player is not on the board yet";
    loaded = {};
    for (const char* look : {"Moldes/parts/EventBoard", "../tests/liveops/assets/BoardWithFixedRow"}) {
        Place(look);
        EXPECT_THAT(Rows(), ElementsAre("Me"));
        EXPECT_THAT(States(), IsEmpty());
    }
    board->Load();
    Answer(InternetNotConnected);
    EXPECT_THAT(States(), ElementsAre("failure", "retryButton")) << "board with a fixed row says that it is missing";
}

TEST_F(EventBoardTest, PlayerWithoutANameIsCalledPlayer) {
    loaded = Board({30, 12}, 0);
    loaded.Players[1].Username = "";
    Open();
    EXPECT_THAT(Rows(), ElementsAre("Player 1", "Player"));
}

TEST_F(EventBoardTest, OwnRowStaysInViewWhileScrolling) {
    std::vector<int> scores(100);
    for (int i = 0; i < 100; ++i) scores[i] = 1000 - i;
    loaded = Board(scores, 50);
    Open();
    const Node& list = *board->GetNode().FindNode("list");
    Node& rows = *board->GetNode().FindNode("rows");
    const float lowest = list.Size().y - OwnRow().Size().y;
    const auto scrolledTo = [&](float place) {
        rows.SetAnchoredPosition({0, place});
        stage->Step(2);
        return -OwnRow().AnchoredPosition().y;
    };
    EXPECT_EQ(scrolledTo(0), lowest);
    for (const Node& row : rows.Children()) {
        // A row that is more than half under the own row must be fully transparent.
        const bool isHalfHidden = -row.AnchoredPosition().y > lowest - row.Size().y / 2;
        EXPECT_TRUE(!isHalfHidden || row.Get<CanvasGroup>()->Alpha() == 0);
    }
    // Rows are 90 apart and the first is at 4, so row 50 is at 4 + 49 * 90 = 4414. Scrolled by
    // 4300, it is 114 below the top.
    EXPECT_EQ(scrolledTo(50 * 90 - 200), 4 + 49 * 90 - (50 * 90 - 200)) << "own row covers the row that it repeats";
    // Row 50 is now above the view, so the own row sticks to the top.
    EXPECT_EQ(scrolledTo(80 * 90), 0);
}

TEST_F(EventBoardTest, OwnRowCanStayBelowTheList) {
    loaded = Board({9, 8, 7, 6, 5, 4, 3, 2, 1}, 0);
    Open(UiStage::Show::Pictures);
    Place("../tests/liveops/assets/BoardWithFixedRow");
    EXPECT_FALSE(OwnRow().IsActive());
    loaded.PlayerId = 900;
    // Rank 57 is far beyond the nine loaded players, so the row below the list is the one place to
    // show it.
    loaded.PlayerPosition = 57;
    loaded.PlayerUsername = "Me";
    board->Show();
    EXPECT_TRUE(OwnRow().IsActive());
    EXPECT_EQ(Rows().at(0), "Player 1");
    board->GetNode().FindNode("rows")->SetAnchoredPosition({0, 10000});
    stage->Run(1);
    EXPECT_EQ(Rows().back(), "Player 9") << "own row is not repeated in the list";
    stage->SavePicture("event-board-fixed-row");
}

// To compare prizes, players can tap the next one without closing the last. A second tap on the same prize closes it.
TEST_F(EventBoardTest, TapOnAPrizeShowsItsRewards) {
    loaded = Board({30, 12, 9, 5}, 1);
    Open();
    const auto rows = board->GetNode().FindNode("rows")->FindAll<EventBoardRow>();
    // Tap goes by name and each row has a "prizeButton", so the two buttons get names of their
    // own. With four players each rank has a prize.
    rows.at(3)->GetNode().FindNode("prizeButton")->SetName("otherPrize");
    OwnRow().FindNode("prizeButton")->SetName("ownPrize");
    for (const char* prize : {"ownPrize", "otherPrize"}) {
        stage->Tap(prize);
        EXPECT_TRUE(stage->manager->GetPopup<Popup_RewardBubble>()) << prize;
        stage->Run(0.5f);
    }
    stage->Tap("otherPrize");
    EXPECT_FALSE(stage->manager->GetPopup<Popup_RewardBubble>());
}

TEST_F(EventBoardTest, SavesPictures) {
    std::vector<int> scores(30);
    // The seventh score is 1100 and the eighth would be -800, so it is raised to 0 and the divider
    // comes after seven rows.
    for (int i = 0; i < 30; ++i) scores[i] = std::max(0, 12500 - i * 1900);
    Open(UiStage::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        stage->localization.SetCurrentLanguageCode(language);
        loaded = Board(scores, 3);
        loaded.Players[1].Username = "A very long name that somebody chose for himself";
        loaded.Players[3].Username = "نیلوفر";
        Place();
        board->Load();
        stage->Run(0.5f);
        stage->SavePicture(fmt::format("event-board-{}", language));
        stage->manager->OpenPopup<Popup_RewardBubble>(*OwnRow().FindNode("scoreImage"),
                                                      Localized("JourneyOffer/Claim/Bubble"));
        stage->Run(0.5f);
        stage->SavePicture(fmt::format("event-board-words-{}", language));
        stage->manager->ClosePopup(true);
        // The Load above is still waiting. The board is emptied before it fails, because a board
        // with rows would keep them and show no failure.
        loaded = {};
        board->Show();
        Answer(InternetNotConnected);
        stage->SavePicture(fmt::format("event-board-offline-{}", language));
    }
}

TEST_F(EventBoardTest, TeamRowsShowTeamAvatars) {
    Open(UiStage::Show::Pictures);
    // Open has placed a board of players. Place would connect its callbacks to players again, so
    // the team board is set up by hand.
    board->GetNode().DestroyNow();
    board = *stage->Open<EventBoard>("Moldes/parts/EventTeamBoard");
    const TeamsLeaderboard teams{.Teams = {{1, 1, 30, "Roses", ""}, {2, 2, 20, "Owls", ""}, {3, 3, 0, "New ones", ""}},
                                 .TeamName = "Owls",
                                 .TeamRank = 2};
    // teams is held by reference and must stay alive as long as the board asks for places.
    board->Setup({.places = {*this, [&teams] { return BoardPlaces(teams); }}, .load = {}});
    stage->Run(0.1f);
    EXPECT_THAT(Rows(), ElementsAre("Roses", "Owls", "---", "New ones"));
    EXPECT_TRUE(OwnRow().FindNode("teamAvatar")->IsActive());
    EXPECT_FALSE(OwnRow().FindNode("playerAvatar")->IsActive());
    stage->SavePicture("event-board-teams");
}

}  // namespace
