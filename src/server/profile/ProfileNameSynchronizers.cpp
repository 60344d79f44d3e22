/*
 * Sends the player's name to two servers, each with its own persistent flag that says whether the
 * name must still be sent. A change of name sets the flag and tries at once, and later events try
 * again while it is set. The flag is cleared only by an answer that confirms a name which is still
 * the current one.
 */
#include "server/profile/ProfileNameSynchronizers.h"

#include <nlohmann/json.hpp>

#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "server/CohortManagementServerCommunicator.h"
#include "server/IUserProfile.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/ServerConnection.h"
#include "server/client/URLRepositoryService.h"

namespace {

struct UserProfileNameUpdaterRequestBody {
    std::string profileName;

    void Describe(Fields& field) { field("profile_name", profileName); }
};

}  // namespace

void ServerUserProfileNameSynchronizer::OnNameChanged() {
    // Set before sending, so that the name is sent again later if the game ends before an answer
    // comes.
    shouldTryToUpdateServerFromLocal.Set(true);
    Try();
}

void ServerUserProfileNameSynchronizer::TryToUpdateServerFromLocal(Delegate<> onSuccess,
                                                                   Delegate<const BrisquelJWTFailureResponse&> onFail) {
    if (!shouldTryToUpdateServerFromLocal.Get()) return onSuccess();
    // The copy in sent tells which name this answer is about. If "Ana" is sent and the player then
    // chooses "Eve", a late answer for "Ana" sets the flag again, even if the answer for "Eve" has
    // already cleared it.
    const auto take = [this, sent = name.Get(), onSuccess, onFail](const HttpResponse<>& response) {
        // If the player has chosen another name meanwhile, the older one may have reached the server last, even if no
        // answer came.
        if (sent != name.Get()) shouldTryToUpdateServerFromLocal.Set(true);
        // A failure doesn't clear the flag, so the next opening of the main menu repeats the
        // request.
        if (response.IsShowingFailure()) return onFail(BrisquelJWTFailureResponse(response));
        DebugPro::LogInfo<UserLogTag>("Server User ProfileName Successfully Updated to: " + sent);
        if (sent == name.Get()) shouldTryToUpdateServerFromLocal.Set(false);
        onSuccess();
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().Send(
        BrisquelJWTRequest("player/update/", "POST", UserProfileNameUpdaterRequestBody{name.Get()}), {*this, take});
}

// The address is read once, here. If it is empty, Try sends nothing for as long as this object
// lives.
JavaQuillmarkServerUserProfileNameSynchronizer::JavaQuillmarkServerUserProfileNameSynchronizer(
    const PersistentString& name)
    : name(name), serverURL(ServiceLocator::Find<URLRepositoryService>().CurrentUrls().QuillmarkServer) {}

void JavaQuillmarkServerUserProfileNameSynchronizer::OnNameChanged() {
    shouldTryToUpdateServerFromLocal.Set(true);
    Try();
}

void JavaQuillmarkServerUserProfileNameSynchronizer::Try() {
    const Device& device = ServiceLocator::Find<Device>();
    // Being offline leaves the flag alone, so a later event can still send the name.
    if (!shouldTryToUpdateServerFromLocal.Get() || serverURL.empty() || !device.IsOnline()) return;
    const Json body = {{"packageName", device.AppId()},
                       {"env", "prod"},
                       {"market", ServiceLocator::Find<StoreFunctionalityManager>().StoreName()},
                       {"globalUniqueId", ServiceLocator::Find<IUserProfile>().GlobalUserId()},
                       {"username", name.Get()}};
    const auto take = [this, sent = name.Get()](const std::string& answer) {
        Json tree;
        // The order of the checks matters: looking up a key in JSON that is an array or a number
        // throws. A missing "data" becomes null here and fails the test for an object.
        if (sent != name.Get())
            shouldTryToUpdateServerFromLocal.Set(true);
        else if (ParseJson(answer, tree) && tree.is_object() && tree["data"].is_object() &&
                 tree["data"].contains("username"))
            shouldTryToUpdateServerFromLocal.Set(false);
    };
    // A failed request runs the same handler, so a name changed meanwhile sets the flag on that
    // path too.
    ServiceLocator::Find<ServerConnection>().Request({.requestType = HTTPRequestType::POST,
                                                      .url = serverURL + "/player/set-username",
                                                      .body = JsonText(body),
                                                      .headers = {{"Content-type", "application/json"}}},
                                                     {*this, take}, {*this, [take](const std::string&) { take(""); }});
}
