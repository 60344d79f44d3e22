/*
 * Sends the requests about teams and writes what the server answers into `models`. Requests whose
 * answer is the player's own team pass through RequestMyTeam, which numbers them so that a late
 * answer cannot overwrite a newer one; LeaveTeam takes a number from the same sequence. A failed
 * request may still have been carried out on the server, so editing, kicking, leaving and joining
 * give UnlessDone a way to fetch the present state and a test that looks for the change in it.
 * Kicks are also remembered in `kicked`, which RefreshTeamMembers uses to correct lists that were
 * already on their way.
 */
#include "clan/client/TeamController.h"

#include <algorithm>
#include <optional>
#include <ranges>

#include "clan/client/Events.h"
#include "clan/client/PlayersResponseBody.h"
#include "kit/ValueType.h"
#include "server/client/UnlessDone.h"
#include "server/client/UrlEncoded.h"

namespace Clan {

namespace {

// Serves both CreateTeam and EditTeam. The name is optional because only a new team sends one; an
// edit passes std::nullopt.
struct TeamRequestBody {
    std::string avatar;
    std::optional<std::string> name;
    std::string description;
    int minLevelToJoin;
    bool isPrivate;

    void Describe(Fields& field) {
        field("avatar", avatar);
        field("name", name);
        field("description", description);
        field("min_level_to_join", minLevelToJoin);
        field("is_private", isPrivate);
    }
};

struct PlayerRequestBody {
    std::string playerId;

    void Describe(Fields& field) { field("player_id", playerId); }
};

struct AskToJoinRequestBody {
    std::string teamId;

    void Describe(Fields& field) { field("team_id", teamId); }
};

// The result stands in the body. The initial 0 equals neither constant, so a code that was not
// filled in ends in the failure branch of RequestToJoin.
struct AskToJoinResponseBody {
    static constexpr int Joined = 200;
    static constexpr int Requested = 201;
    int code = 0;

    void Describe(Fields& field) { field("code", code); }
};

struct SuggestedTeamsResponseBody {
    std::vector<Team> teams;

    void Describe(Fields& field) { field("teams", teams); }
};

struct SearchTeamResponseBody {
    std::vector<Team> results;

    void Describe(Fields& field) { field("results", results); }
};

}  // namespace

// Having no team is a normal state here, so an empty answer is accepted as "none". CreateTeam and
// EditTeam keep the default, by which it is a failure.
void TeamController::RefreshMyTeam(OnSuccess onSuccess, OnFail onFail) {
    RequestMyTeam(HttpRequest<>("team/info/"), std::move(onSuccess), std::move(onFail),
                  RequestController::EmptyAnswer::MeansNone);
}

void TeamController::RefreshTargetTeam(const std::string& teamId, OnSuccess onSuccess, OnFail onFail) {
    // Emptied before sending, so the previous team is not taken for the new one while the answer
    // is on its way or if it fails.
    models.targetTeam = {};
    targetTeamId = teamId;
    // Only the team asked for last may fill the model. If A is requested and then B, a late answer
    // for A finds targetTeamId at B and is dropped.
    const auto take = [this, teamId](const Team& answer) {
        if (teamId == targetTeamId) models.targetTeam.Setup(answer);
    };
    requests.Send<Team>(HttpRequest<>("team/" + teamId + "/"), take, std::move(onSuccess), std::move(onFail));
}

// The answer may still contain players who were removed from the team while it was on its way. They are left out.
void TeamController::RefreshTeamMembers(Team& team, OnSuccess onSuccess, OnFail onFail) {
    // `before` is the number of kicks known when the request is sent. With 2 kicks then and 3 when
    // the answer comes, drop(2) leaves just the third to be erased. Older kicks are not applied
    // again, so somebody who was kicked earlier and has come back stays in the list.
    const auto take = [this, &team, id = team.id, before = kicked.size()](const PlayersResponseBody& answer) {
        // `team` is a reference to a model that may hold another team by now; the members of the
        // old one must not end up in it.
        if (team.id != id) return;
        team.members = answer.players;
        for (const std::string& gone : kicked | std::views::drop(before))
            std::erase_if(team.members, [&gone](const User& member) { return member.Is(gone); });
    };
    requests.Send<PlayersResponseBody>(HttpRequest<>("team/" + team.id + "/members/"), take, std::move(onSuccess),
                                       std::move(onFail));
}

void TeamController::RefreshSearchTeamResult(const std::string& text, OnSuccess onSuccess, OnFail onFail) {
    // The text is encoded because a blank or an `&` in it would otherwise change the query.
    requests.Send<SearchTeamResponseBody>(
        HttpRequest<>("team/?search=" + UrlEncoded(text)),
        [this](const SearchTeamResponseBody& answer) { models.searchTeamResult = answer.results; },
        std::move(onSuccess), std::move(onFail));
}

void TeamController::RefreshTeamSuggestions(OnSuccess onSuccess, OnFail onFail) {
    requests.Send<SuggestedTeamsResponseBody>(
        HttpRequest<>("team/suggested/"),
        [this](const SuggestedTeamsResponseBody& answer) { models.suggestedTeams = answer.teams; },
        std::move(onSuccess), std::move(onFail));
}

void TeamController::CreateTeam(const TeamForm& form, OnSuccess onSuccess, OnFail onFail) {
    const TeamRequestBody body{form.avatar, form.name, form.description, form.minLevelToJoin, form.isPrivate};
    RequestMyTeam(HttpRequest("team/", "POST", body), std::move(onSuccess), std::move(onFail));
}

void TeamController::EditTeam(const TeamForm& form, OnSuccess onSuccess, OnFail onFail) {
    const TeamRequestBody body{form.avatar, std::nullopt, form.description, form.minLevelToJoin, form.isPrivate};
    // Compares just the fields that an edit sends, so the name is left out. `form` is captured as
    // a copy, since the caller's object may be gone when the answer arrives.
    const auto isChanged = [this, form] {
        const Team& team = models.myTeam;
        return team.avatar == form.avatar && team.description == form.description &&
               team.minLevelToJoin == form.minLevelToJoin && team.isPrivate == form.isPrivate;
    };
    RequestMyTeam(HttpRequest("team/update/", "POST", body), onSuccess,
                  UnlessDone<ClanFailureResponse>(*this, &TeamController::RefreshMyTeam, isChanged, onSuccess, onFail));
}

void TeamController::RequestMyTeam(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail,
                                   RequestController::EmptyAnswer emptyAnswer) {
    // The number is taken while the request is being prepared, so it follows the order of asking,
    // not of answering. If a refresh is asked before an edit but answered after it, its number is
    // the older one and the model keeps the edited team.
    const auto take = [this, number = myTeamOrder.Ask()](const Team& answer) {
        if (!myTeamOrder.AcceptIfNew(number)) return;
        // Members are fetched separately and stay valid while the team is the same. This looks at
        // the old id, so it has to come before Setup.
        if (!answer || answer.id != models.myTeam.id) models.myTeam.members.clear();
        models.myTeam.Setup(answer);
        // Comes last, so that listeners find the new team in the model. It is also sent when the
        // player has no team.
        Events().Propagate(OnMyTeamFetchedEvent(answer.id), this);
    };
    requests.Send<Team>(std::move(request), take, std::move(onSuccess), std::move(onFail), emptyAnswer);
}

void TeamController::KickUserFromTeam(const std::string& playerId, OnSuccess onSuccess, OnFail onFail) {
    // The kick is recorded before onSuccess runs. A member request already under way then counts
    // it as new and leaves the player out, while one started by onSuccess counts it as old.
    // Entries must only be appended, because RefreshTeamMembers relies on their positions.
    const auto remember = [this, playerId, onSuccess] {
        kicked.push_back(playerId);
        onSuccess();
    };
    const auto refresh = [this](const OnSuccess& onFetched, const OnFail& onNotFetched) {
        RefreshTeamMembers(models.myTeam, onFetched, onNotFetched);
    };
    // An empty list proves nothing, as it may just not have been fetched. After kicking B, a list
    // of only A means that B is gone; an empty one does not.
    const auto isGone = [this, playerId] {
        const std::vector<User>& members = models.myTeam.members;
        return !members.empty() && std::ranges::count(members, playerId, &User::id) == 0;
    };
    SendAboutPlayer("team/kick/", playerId, {*this, remember},
                    UnlessDone<ClanFailureResponse>(*this, refresh, isGone, {*this, remember}, onFail));
}

void TeamController::LeaveTeam(OnSuccess onSuccess, OnFail onFail) {
    // The number is taken when the server confirms, not when the request is sent, so refreshes
    // asked for in between are outdated as well.
    const auto onLeft = [this, onSuccess] {
        myTeamOrder.AcceptIfNew(myTeamOrder.Ask());  // answers to earlier requests still show the old team
        models.myTeam.Setup({});
        onSuccess();
    };
    // Tested after a refresh, which has then already emptied myTeam. That is why this path gets
    // the plain onSuccess instead of onLeft.
    const auto hasLeft = [this] { return !models.myTeam; };
    requests.Send(HttpRequest<>("team/leave/", "POST"), {*this, onLeft},
                  UnlessDone<ClanFailureResponse>(*this, &TeamController::RefreshMyTeam, hasLeft, onSuccess, onFail));
}

void TeamController::RequestToJoin(const std::string& teamId, OnSuccess onInstantJoin, OnSuccess onRequested,
                                   OnFail onFail) {
    // He may have asked several teams, and see now that another one has let him in.
    const auto hasJoined = [this] { return bool(models.myTeam); };
    // The last resort for a failure: it looks whether the player has a team by now and reports the
    // failure only if he has none.
    const OnFail failUnlessJoined =
        UnlessDone<ClanFailureResponse>(*this, &TeamController::RefreshMyTeam, hasJoined, onInstantJoin, onFail);
    const auto take = [this, onInstantJoin, onRequested, onFail,
                       failUnlessJoined](const AskToJoinResponseBody& answer) {
        // The answer holds a code but no team. So 200 leads to a refresh before onInstantJoin is
        // called, 201 goes straight to onRequested, and another code, such as 400, is reported as
        // a failure with an empty text.
        if (answer.code == AskToJoinResponseBody::Joined)
            RefreshMyTeam(onInstantJoin, failUnlessJoined);
        else if (answer.code == AskToJoinResponseBody::Requested)
            onRequested();
        else
            onFail(ClanFailureResponse({answer.code, ""}));
    };
    // The failure callback is a parameter because the two attempts differ: the first gets
    // `repeat`, the second failUnlessJoined. So there are at most two attempts.
    const auto ask = [this, teamId, take](const OnFail& onNoAnswer) {
        requests.Send<AskToJoinResponseBody>(HttpRequest("team/request/join/", "POST", AskToJoinRequestBody{teamId}),
                                             take, {}, onNoAnswer);
    };
    // A request that somebody has to accept is shown nowhere. So if its answer was lost, and the server can be reached
    // again, it is repeated. Asking twice does no harm, unless the server has just said that it is asked too often.
    const auto repeat = [this, hasJoined, onInstantJoin, onFail, failUnlessJoined,
                         ask](const ClanFailureResponse& failure) {
        if (failure.IsRefusal() || failure.IsTooBusy()) return failUnlessJoined(failure);
        const auto decide = [hasJoined, onInstantJoin, failUnlessJoined, ask] {
            hasJoined() ? onInstantJoin() : ask(failUnlessJoined);
        };
        // The refresh shows whether the first attempt has let the player in, and that the server
        // can be reached. If it fails too, the caller gets the first failure, which is the one
        // about joining.
        RefreshMyTeam({*this, decide}, {*this, [onFail, failure](const ClanFailureResponse&) { onFail(failure); }});
    };
    ask({*this, repeat});
}

void TeamController::Accept(const std::string& playerId, OnSuccess onSuccess, OnFail onFail) {
    SendAboutPlayer("team/request/accept/", playerId, std::move(onSuccess), std::move(onFail));
}

void TeamController::Reject(const std::string& playerId, OnSuccess onSuccess, OnFail onFail) {
    SendAboutPlayer("team/request/reject/", playerId, std::move(onSuccess), std::move(onFail));
}

// No answer is read into `models` here. After Accept, the new member appears in the list only once
// the members are fetched again.
void TeamController::SendAboutPlayer(const std::string& path, const std::string& playerId, OnSuccess onSuccess,
                                     OnFail onFail) {
    requests.Send(HttpRequest(path, "POST", PlayerRequestBody{playerId}), std::move(onSuccess), std::move(onFail));
}

}  // namespace Clan
