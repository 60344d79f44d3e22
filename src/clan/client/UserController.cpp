/*
 * Fetches and changes the profiles of players. The public methods differ only in their request and
 * in which user they fill; all go through Refresh, which expects a whole User as the answer. A
 * change therefore needs no second request to show its result.
 */
#include "clan/client/UserController.h"

#include "kit/ValueType.h"

namespace Clan {

namespace {

// Both fields are optional, so that one can be changed alone, for instance a new name with
// std::nullopt as the avatar.
struct EditMeRequestBody {
    std::optional<std::string> avatar;
    std::optional<std::string> profileName;

    void Describe(Fields& field) {
        field("avatar", avatar);
        field("profile_name", profileName);
    }
};

struct UpdatePlayerLevelRequestBody {
    int level;

    void Describe(Fields& field) { field("level", level); }
};

}  // namespace

void UserController::RefreshMe(OnSuccess onSuccess, OnFail onFail) {
    Refresh(me, HttpRequest<>("player/info/"), std::move(onSuccess), std::move(onFail));
}

void UserController::EditMe(const std::optional<std::string>& avatar, const std::optional<std::string>& profileName,
                            OnSuccess onSuccess, OnFail onFail) {
    Refresh(me, HttpRequest("player/update/", "POST", EditMeRequestBody{avatar, profileName}), std::move(onSuccess),
            std::move(onFail));
}

void UserController::UpdateLevel(int level, OnSuccess onSuccess, OnFail onFail) {
    Refresh(me, HttpRequest("player/update/level/", "POST", UpdatePlayerLevelRequestBody{level}), std::move(onSuccess),
            std::move(onFail));
}

void UserController::RefreshTargetUser(const std::string& userId, OnSuccess onSuccess, OnFail onFail) {
    Refresh(targetUser, HttpRequest<>("player/" + userId + "/profile/"), std::move(onSuccess), std::move(onFail));
}

// The callback keeps a reference to `user` until the answer arrives, so only an object that
// outlives the request may be passed, not a local one. A success replaces it completely.
void UserController::Refresh(User& user, HttpRequest<> request, OnSuccess onSuccess, OnFail onFail) {
    requests.Send<User>(
        std::move(request), [&user](const User& answer) { user = answer; }, std::move(onSuccess), std::move(onFail));
}

}  // namespace Clan
