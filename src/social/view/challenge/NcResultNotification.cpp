#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/notifications/Notification.h"

namespace {

const PersistentInt lobbyOpenings("NcNotification_EnterLobby");

// Tells players who have opened the lobby more than once when the contest is over.
struct NcResultNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override {
        return bool(As<NeighborhoodChallengeLobbyOpenedEvent>(event));
    }
    bool IsConditionsResolved() const override {
        lobbyOpenings.Set(lobbyOpenings.Get() + 1);  // this is asked once for each opening
        return lobbyOpenings.Get() > 1 && ActiveChallenge();
    }
    TimeSpan GetScheduleTime() const override {
        return ActiveChallenge() ? ActiveChallenge()->endTime - UtcNow() : TimeSpan();
    }

  private:
    static Ptr<const ChallengeData> ActiveChallenge() {
        const auto& active = Challenge().UserInfo().activeChallenge;
        return active ? &*active : nullptr;
    }
};
const Named<NcResultNotification, Notification> named("NcResultNotification");

}  // namespace
