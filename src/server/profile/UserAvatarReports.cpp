/*
 * Passes the state of the avatars on to the game's server and to analytics. The server part keeps
 * a persistent flag, set when an avatar is applied and cleared when the server confirms the one
 * still shown. The analytics part compares each avatar with the state it last reported and sends
 * the differences.
 */
#include "server/profile/UserAvatarReports.h"

#include "analytics/AnalyticsManager.h"
#include "kit/ValueType.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace {

struct UserAvatarUpdaterRequestBody {
    std::string avatar;

    void Describe(Fields& field) { field("avatar", avatar); }
};

}  // namespace

void ServerUserAvatarSynchronizer::OnApplied() {
    shouldTryToUpdateServerFromLocal.Set(true);
    TryToUpdateServerFromLocal();
}

void ServerUserAvatarSynchronizer::TryToUpdateServerFromLocal() {
    const Ptr<const UserAvatarData> shown = avatars.GetAppliedUserAvatar();
    if (!shouldTryToUpdateServerFromLocal.Get() || !shown) return;
    // Keeps the id that was sent, because the applied avatar may be another one when the answer
    // comes.
    const auto take = [this, sent = shown->Id()](const HttpResponse<>& response) {
        const Ptr<const UserAvatarData> current = avatars.GetAppliedUserAvatar();
        // If the player has chosen another avatar meanwhile, the older one may have reached the server last, even if no
        // answer came.
        if (current && current->Id() != sent) return shouldTryToUpdateServerFromLocal.Set(true);
        // The flag stays set, so the next opening of the main menu tries again.
        if (response.IsShowingFailure()) return;
        if (current) UserAvatarLogger::LogInfo("Server User Avatar Successfully Updated", *current);
        shouldTryToUpdateServerFromLocal.Set(false);
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().Send(
        BrisquelJWTRequest("player/update/", "POST", UserAvatarUpdaterRequestBody{shown->Id()}), {*this, take});
}

void UserAvatarsAnalyticsController::Report() {
    for (const UserAvatarData& avatar : avatars.AllUserAvatars()) {
        const struct {
            const char* key;
            bool isTrue;
            const char *becameTrue, *becameFalse;
        } states[] = {
            {"AVAILABLE", avatar.IsAvailable(), "Made Available", "Made Not Available"},
            {"COLLECTED", avatar.IsCollected(), "Collected", "UnCollected"},
            {"APPLIED", avatar.IsCurrentlyApplied(), "Made Applied", "Made Not Applied"},
        };
        for (const auto& [key, isTrue, becameTrue, becameFalse] : states) {
            // Each avatar has one stored value for each state: an avatar "fox" uses
            // "fox_ANALYTICS_SENT_STATE_WAS_COLLECTED" and two more.
            const PersistentBool wasTrue(avatar.Id() + "_ANALYTICS_SENT_STATE_WAS_" + key);
            // Only the difference between two reports counts. An avatar that was taken off and
            // applied again in between causes no event.
            if (wasTrue.Get() == isTrue) continue;
            AnalyticsManager::SendEvent(AnalyticsData_UserAvatar(isTrue ? becameTrue : becameFalse, avatar.Id()));
            wasTrue.Set(isTrue);
        }
    }
}
