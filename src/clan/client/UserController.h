/*
 * Offers requests for the player's own profile and for that of one other player, and writes the
 * answers into two User objects that belong to somebody else.
 */
#pragma once

#include <optional>

#include "clan/client/ModelsContainer.h"
#include "clan/client/RequestController.h"

namespace Clan {

class UserController : public Living {
  public:
    UserController(RequestController& requests, User& me, User& targetUser)
        : requests(requests), me(me), targetUser(targetUser) {}

    void RefreshMe(OnSuccess onSuccess, OnFail onFail);
    // Values that are not given stay as they are.
    void EditMe(const std::optional<std::string>& avatar, const std::optional<std::string>& profileName,
                OnSuccess onSuccess, OnFail onFail);
    void UpdateLevel(int level, OnSuccess onSuccess, OnFail onFail);  // the first level is 1
    void RefreshTargetUser(const std::string& userId, OnSuccess onSuccess, OnFail onFail);

  private:
    void Refresh(User& user, HttpRequest<> request, OnSuccess onSuccess, OnFail onFail);

    RequestController& requests;
    // Both users are held by reference, so they must outlive this controller. Whoever reads them
    // sees new values as soon as an answer is taken.
    User& me;
    User& targetUser;
};

}  // namespace Clan
