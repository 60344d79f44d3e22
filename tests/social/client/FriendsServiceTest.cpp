/*
 * Checks the requests that the friends service sends and the answers it passes on, first against
 * the game server of OnlineGame and then with mock data. Every callback writes into `told`, which
 * lets a test compare names, messages and failures as one list. Server answers need the game to
 * run, which TakeOutcomes does; mock answers are there at once.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "social/client/FriendsService.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// It is a Living so that the delegates below can be bound to the fixture itself.
struct FriendsServiceTest : testing::Test, Living {
    OnlineGame game;
    FriendsService friends;
    std::vector<std::string> told;

    // Adds the names of the answer's players to `told`.
    template <class TAnswer>
    Delegate<const TAnswer&> RecordNames(std::vector<FriendPlayerResponseModel> TAnswer::* players) {
        // The dot closes each answer, so an empty list of players leaves a trace too and
        // TakeOutcomes doesn't wait for ever.
        return {*this, [this, players](const TAnswer& answer) {
                    for (const FriendPlayerResponseModel& player : answer.*players) told.push_back(player.profileName);
                    told.push_back(".");
                }};
    }
    FriendsService::OnAction Done() {
        return {*this, [this](const FriendActionResponseBody& answer) { told.push_back(answer.detail); }};
    }
    FriendsService::OnFail Failed() {
        // The mark tells a failure's message from the detail of a successful action.
        return {*this, [this](const BrisquelJWTFailureResponse& failure) { told.push_back("! " + failure.message); }};
    }
    // Runs the game until the first callback has come and empties the list, so the next request
    // starts with nothing left over.
    std::vector<std::string> TakeOutcomes() {
        game.RunUntil([this] { return !told.empty(); });
        return std::exchange(told, {});
    }
};

TEST_F(FriendsServiceTest, SendsSearchesFriendRequestsAndDonations) {
    gameserver::Player& anna = game.server.Player("anna");
    anna.name = "Anna & Ben";
    friends.SearchPlayers("anna & b", RecordNames(&FriendSearchResponseBody::results), Failed());
    EXPECT_THAT(TakeOutcomes(), ElementsAre("Anna & Ben", "."));
    // The & must be encoded, or it would end the search text and begin another parameter. Without
    // a page argument no page is sent.
    EXPECT_EQ(game.server.requests.back().address, "/token/player/search/?search=anna%20%26%20b");
    friends.SearchPlayers("a", RecordNames(&FriendSearchResponseBody::results), Failed(), 1);
    TakeOutcomes();
    EXPECT_EQ(game.server.requests.back().address, "/token/player/search/?search=a&page=1");

    friends.SendFriendRequest(anna.id, Done(), Failed());
    EXPECT_THAT(TakeOutcomes(), ElementsAre("The request was sent."));
    // The open request is the player's own. Anna has sent none that he could accept.
    friends.AcceptFriendRequest(anna.id, Done(), Failed());
    EXPECT_THAT(TakeOutcomes(), ElementsAre("! This request is not there any more."));
    friends.GetFriends(RecordNames(&GetFriendsResponseBody::friends), Failed());
    EXPECT_THAT(TakeOutcomes(), ElementsAre("."));
    friends.DonateLives(anna.id, Done(), Failed());
    EXPECT_THAT(TakeOutcomes(), ElementsAre("! Nobody asks for this life."));
    // Doubled braces are how fmt writes a single one; the inner pair takes the id.
    EXPECT_EQ(game.server.requests.back().body, fmt::format(R"({{"donate_to":[{}]}})", anna.id));
}

TEST_F(FriendsServiceTest, MockDataReplacesTheServerWhileEnabled) {
    friends.SetMockDataEnabled(true);
    // The search ignores case and the blanks around the text, so " DAN " finds Daniel and Dana.
    // The second search finds nobody and adds just its dot.
    friends.SearchPlayers(" DAN ", RecordNames(&FriendSearchResponseBody::results), Failed());
    friends.SearchPlayers("nobody", RecordNames(&FriendSearchResponseBody::results), Failed());
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("Daniel", "Dana", ".", "."));
    friends.GetInbox({*this, [this](const FriendInboxResponseBody& inbox) { told.push_back(inbox.results[1].type); }},
                     Failed());
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("LifeRequest"));
    EXPECT_THAT(game.server.requests, IsEmpty());

    friends.SetMockDataEnabled(false);
    // The server answers again, so the game has to run before the outcome is there.
    friends.GetFriends(RecordNames(&GetFriendsResponseBody::friends), Failed());
    EXPECT_THAT(TakeOutcomes(), ElementsAre("."));
}

}  // namespace
