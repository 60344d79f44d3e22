/*
 * Builds a list of named requests from the current player to a test server, each a closure that
 * sends nothing until it is called. First it draws another player and a team at random and changes
 * the server's state, so that requests can find something to act on. Ids and words are picked
 * once, while the list is built, so a request may name something that an earlier one has already
 * used up. One shared counter records the answers to all of them.
 */
#include "tests/shell/Errands.h"

#include "clan/client/ClanController.h"
#include "kit/Random.h"
#include "server/IUserProfile.h"
#include "server/cloud/gifts/GiftCodeController.h"
#include "server/cloud/save/CloudSaveService.h"
#include "server/cloud/save/ZelvaneCloudSaveImplementationController.h"
#include "social/client/FriendsService.h"
#include "social/client/NCServer.h"
#include "social/client/ReferralCenterServerController.h"
#include "tests/support/server/GameServer.h"

namespace {

// Other players write messages, ask for lives, and want to join the player's team or to be his friends.
void LetOthersAsk(GameServer& server, gameserver::Player& self, gameserver::Player& other) {
    // The other player is drawn from all players, so he can be the player himself, who must not
    // write to himself.
    if (&self == &other) return;
    self.letters.push_back({++server.lastMessage, &other, "FriendRequest", "Hello!"});
    self.letters.push_back({++server.lastMessage, &other, "LifeRequest", "Please!"});
    // Letters and lives are numbered by one counter: if lastMessage was 10, the letters get 11 and
    // 12, and this entry gets "e13".
    self.lives.push_back({"e" + std::to_string(++server.lastMessage), {&other}});
    if (!self.team) return;
    // A player without a team queues to join this one, a team mate asks for lives, and a member of
    // another team does neither.
    if (!other.team) self.team->waiting.push_back(&other);
    if (other.team == self.team) server.AskForLives(other);
}

}  // namespace

// The server needs at least one player, team and challenge, as one of each is taken without a
// check. The errands refer to the controllers, which must therefore outlive them.
std::vector<Errand> ErrandsWith(GameServer& server, Random& random) {
    gameserver::Player& self = server.Player(ServiceLocator::Find<IUserProfile>().GlobalUserId());
    gameserver::Player& other = server.players[random.Index(server.players.size())];
    gameserver::Team& team = server.teams[random.Index(server.teams.size())];
    // Joining has to come before LetOthersAsk, which adds join requests and team mates' requests
    // only if the player has a team. The draw leaves some players without one.
    if (!self.team && random.Index(2)) server.Join(self, team);
    LetOthersAsk(server, self, other);

    // Shared ownership keeps the counter alive for answers that arrive after this function has
    // returned. All errands hold the same counter, so one errand's answers are the difference
    // between its values before and after asking.
    const std::shared_ptr<int> answers = std::make_shared<int>(0);
    // Accepts any arguments and so fits every callback below; the count tells that an answer came,
    // but not which callback brought it.
    const auto hear = [answers](auto&&...) { ++*answers; };
    Clan::ClanController& clan = Clan::Clan();
    FriendsService& friends = Friends();
    ReferralCenterServerController& referral = ReferralServer();
    const int id = other.id;
    const std::string player = std::to_string(id), otherTeam = std::to_string(team.id);
    // The team is tested first because it may be null. Without a team or with an empty chat, the
    // id falls back to "1", so that the request can still be made.
    const std::string message = self.team && !self.team->chat.empty() ? self.team->chat.front().id : "1";
    // The list can be empty only if the draw hit the player himself, as LetOthersAsk has otherwise
    // just added an entry.
    const std::string lives = self.lives.empty() ? "1" : self.lives.front().id;
    const Clan::TeamForm form{
        .avatar = team.avatar, .name = "Team " + player, .description = "New", .minLevelToJoin = 5};
    const std::string challenge = server.challenges.front().name;
    // The same word goes out both as a referral code and as a gift code.
    const std::string word = random.Index(2) ? "HELLO" : other.ReferralCode();

    std::vector<Errand> errands;
    const auto add = [&](std::string name, std::function<void()> ask) {
        errands.push_back({std::move(name), std::move(ask), answers});
    };
    // The capture copies ids and texts, as these locals are gone when the errand runs, but refers
    // to the controller; a plain [=] would copy the object behind the reference.
    add("fetch the chat", [=, &clan] { clan.chat.RefreshMessages({clan, hear}, {clan, hear}); });
    add("send a chat message", [=, &clan] { clan.chat.SendMessage("Good morning!", {clan, hear}, {clan, hear}); });
    add("report a chat message", [=, &clan] { clan.chat.ReportMessage(message, {clan, hear}, {clan, hear}); });
    add("ask the team for lives", [=, &clan] { clan.donations.AskForDonation({clan, hear}, {clan, hear}); });
    add("give a team mate a life", [=, &clan] { clan.donations.Donate(player, {clan, hear}, {clan, hear}); });
    add("fetch the given lives", [=, &clan] { clan.donations.RefreshDonations({clan, hear}, {clan, hear}); });
    add("take a given life", [=, &clan] { clan.donations.ConsumeDonations(lives, 1, {clan, hear}, {clan, hear}); });
    add("fetch the players' leaderboard",
        [=, &clan] { clan.leaderboards.RefreshPlayerGlobalLeaderboard({clan, hear}, {clan, hear}); });
    add("fetch the region's team leaderboard",
        [=, &clan] { clan.leaderboards.RefreshTeamRegionalLeaderboard({clan, hear}, {clan, hear}); });
    add("fetch the own team", [=, &clan] { clan.teams.RefreshMyTeam({clan, hear}, {clan, hear}); });
    add("fetch another team", [=, &clan] { clan.teams.RefreshTargetTeam(otherTeam, {clan, hear}, {clan, hear}); });
    // Set while building, so that the next errand has a team id even if no team was fetched
    // before. Its closure reads the model only when it runs, and so asks for whatever target team
    // is set by then.
    clan.models.targetTeam.id = otherTeam;
    add("fetch another team's members",
        [=, &clan] { clan.teams.RefreshTeamMembers(clan.models.targetTeam, {clan, hear}, {clan, hear}); });
    add("search for teams", [=, &clan] { clan.teams.RefreshSearchTeamResult("o", {clan, hear}, {clan, hear}); });
    add("fetch the suggested teams", [=, &clan] { clan.teams.RefreshTeamSuggestions({clan, hear}, {clan, hear}); });
    add("create a team", [=, &clan] { clan.teams.CreateTeam(form, {clan, hear}, {clan, hear}); });
    add("edit the team", [=, &clan] { clan.teams.EditTeam(form, {clan, hear}, {clan, hear}); });
    add("kick a member", [=, &clan] { clan.teams.KickUserFromTeam(player, {clan, hear}, {clan, hear}); });
    add("leave the team", [=, &clan] { clan.teams.LeaveTeam({clan, hear}, {clan, hear}); });
    add("join a team", [=, &clan] { clan.teams.RequestToJoin(otherTeam, {clan, hear}, {clan, hear}, {clan, hear}); });
    add("fetch the join requests", [=, &clan] { clan.joinRequests.RefreshJoinRequests({clan, hear}, {clan, hear}); });
    add("accept a join request", [=, &clan] { clan.teams.Accept(player, {clan, hear}, {clan, hear}); });
    add("reject a join request", [=, &clan] { clan.teams.Reject(player, {clan, hear}, {clan, hear}); });
    add("fetch a player", [=, &clan] { clan.users.RefreshTargetUser(player, {clan, hear}, {clan, hear}); });
    add("change the player's name",
        [=, &clan] { clan.users.EditMe({}, "Nila " + player, {clan, hear}, {clan, hear}); });

    add("fetch the friends' inbox", [=, &friends] { friends.GetInbox({friends, hear}, {friends, hear}); });
    add("fetch the friends", [=, &friends] { friends.GetFriends({friends, hear}, {friends, hear}); });
    add("fetch the suggested friends", [=, &friends] { friends.GetSuggestions({friends, hear}, {friends, hear}); });
    add("search for players", [=, &friends] { friends.SearchPlayers("a", {friends, hear}, {friends, hear}, 1); });
    add("ask friends for lives", [=, &friends] { friends.RequestLives({friends, hear}, {friends, hear}); });
    add("give a friend a life", [=, &friends] { friends.DonateLives(id, {friends, hear}, {friends, hear}); });
    add("remove a friend", [=, &friends] { friends.Unfriend(id, {friends, hear}, {friends, hear}); });
    add("invite a friend to the team", [=, &friends] { friends.InviteToTeam(id, {friends, hear}, {friends, hear}); });
    add("send a friend request", [=, &friends] { friends.SendFriendRequest(id, {friends, hear}, {friends, hear}); });
    add("cancel a friend request",
        [=, &friends] { friends.CancelFriendRequest(id, {friends, hear}, {friends, hear}); });
    add("accept a friend request",
        [=, &friends] { friends.AcceptFriendRequest(id, {friends, hear}, {friends, hear}); });
    add("reject a friend request",
        [=, &friends] { friends.RejectFriendRequest(id, {friends, hear}, {friends, hear}); });

    add("use a referral code", [=, &referral] { referral.UseReferralCode(word, {referral, hear}, {referral, hear}); });
    add("claim a referral reward", [=, &referral] { referral.ClaimReward(1, {referral, hear}, {referral, hear}); });
    add("fetch the referrals", [=, &referral] { referral.Refresh({referral, hear}, {referral, hear}); });

    GiftCodeController& gifts = ServiceLocator::Find<GiftCodeController>();
    add("verify a gift code", [=, &gifts] { gifts.RequestVerifyGiftCode(word, {gifts, hear}, {gifts, hear}); });
    // With another kind of back end the cast gives null, and the list is one errand shorter.
    if (const Ptr<ZelvaneCloudSaveImplementationController> save =
            As<ZelvaneCloudSaveImplementationController>(CloudSave().BackEnd()))
        add("mail the save code", [=] { save->SendPlayerEmail("nila@example.org", {*save, hear}, {*save, hear}); });

    add("register for the challenge", [=, &clan] { NCServer::Register(challenge, {clan, hear}, {clan, hear}); });
    add("add a level's score to the challenge",
        [=, &clan] { NCServer::IncrementLevelScore(5, challenge, {clan, hear}, {clan, hear}); });
    add("fetch the challenge's leaderboard",
        [=, &clan] { NCServer::LeaderBoard(challenge, {clan, hear}, {clan, hear}); });
    add("fetch the challenge's ranking rows",
        [=, &clan] { NCServer::LeaderBoardRankings(challenge, {clan, hear}, {clan, hear}); });
    add("fetch the rank in the challenge", [=, &clan] { NCServer::PlayerRank(challenge, {clan, hear}, {clan, hear}); });
    add("claim the challenge's reward", [=, &clan] { NCServer::ClaimReward(challenge, {clan, hear}, {clan, hear}); });
    return errands;
}
