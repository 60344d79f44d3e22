#include "server/client/GameServerMessages.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/Json.h"
#include "kit/Text.h"
#include "runtime/device/Device.h"
#include "server/ITimeManager.h"
#include "server/IUserProfile.h"

bool ReadOkAnswer(std::string_view answer, Json& data) {
    Json tree;
    if (!ParseJson(answer, tree) || !tree.is_object()) return false;
    const auto message = tree.find("msg");
    if (message == tree.end() || !message->is_string() || Lowered(message->get<std::string>()) != "ok") return false;
    data = std::move(tree["data"]);
    return true;
}

bool ReadTimedAnswer(DateTime asked, const std::function<void()>& read) {
    constexpr std::chrono::seconds LongestWait(10);  // for an answer, while the game runs
    ITimeManager& time = ServerTime();
    const std::int64_t difference = time.ServerTimeDifference();
    read();
    if (std::chrono::abs(UtcNow() - asked) < LongestWait) return true;
    // The clock may have been set back meanwhile. But it is never earlier than the answer says.
    time.RefreshTimeSyncWithServer(std::max(NowTimeUnix() + difference, time.GetCurrentServerUnixTime()));
    time.MarkTimeNotSyncedWithServer();
    return false;
}

HTTPRequest PlayerRequest(std::string url, std::string_view cohort) {
    const Device& device = ServiceLocator::Find<Device>();
    Json body = {{"packageName", device.AppId()},
                 {"env", "prod"},
                 {"clientVersion", device.VersionCode()},
                 {"platform", "ANDROID"},
                 {"market", ServiceLocator::Find<StoreFunctionalityManager>().StoreName()},
                 {"globalUniqueId", ServiceLocator::Find<IUserProfile>().GlobalUserId()},
                 {"deviceId", device.Id()}};
    if (!cohort.empty()) body["cohort"] = cohort;
    return {.requestType = HTTPRequestType::POST,
            .url = std::move(url),
            .body = JsonText(body),
            .headers = {{"Content-Type", "application/json"}}};
}
