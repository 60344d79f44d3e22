#pragma once

#include "clan/client/ModelsContainer.h"
#include "clan/client/RequestController.h"

namespace Clan {

// What the owner of a team decides about it.
struct TeamForm {
    std::string avatar = {};
    std::string name = {};  // can never be changed
    std::string description = {};
    int minLevelToJoin = 0;
    bool isPrivate = false;
};

class TeamController : public Living {
  public:
    TeamController(RequestController& requests, ModelsContainer& models) : requests(requests), models(models) {}

    void RefreshMyTeam(OnSuccess onSuccess, OnFail onFail);
    void RefreshTargetTeam(const std::string& teamId, OnSuccess onSuccess, OnFail onFail);  // empties targetTeam first
    void RefreshTeamMembers(Team& team, OnSuccess onSuccess, OnFail onFail);  // `team` must live as long as this
    void RefreshSearchTeamResult(const std::string& text, OnSuccess onSuccess, OnFail onFail);
    void RefreshTeamSuggestions(OnSuccess onSuccess, OnFail onFail);

    void CreateTeam(const TeamForm& form, OnSuccess onSuccess, OnFail onFail);
    void EditTeam(const TeamForm& form, OnSuccess onSuccess, OnFail onFail);
    void KickUserFromTeam(const std::string& playerId, OnSuccess onSuccess, OnFail onFail);
    void LeaveTeam(OnSuccess onSuccess, OnFail onFail);

    // Some teams take everybody at once; in others somebody has to accept the player.
    void RequestToJoin(const std::string& teamId, OnSuccess onInstantJoin, OnSuccess onRequested, OnFail onFail);
    void Accept(const std::string& playerId, OnSuccess onSuccess, OnFail onFail);
    void Reject(const std::string& playerId, OnSuccess onSuccess, OnFail onFail);

  private:
    // Sends a request whose answer is the player's team from then on.
    void RequestMyTeam(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail,
                       RequestController::EmptyAnswer emptyAnswer = RequestController::EmptyAnswer::IsFailure);
    void SendAboutPlayer(const std::string& path, const std::string& playerId, OnSuccess onSuccess, OnFail onFail);

    RequestController& requests;
    ModelsContainer& models;
    std::string targetTeamId;  // the one that was requested last
    AnswerOrder myTeamOrder;
    std::vector<std::string> kicked;  // in this run, in order
};

}  // namespace Clan
