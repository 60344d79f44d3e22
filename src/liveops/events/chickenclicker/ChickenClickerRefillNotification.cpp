#include "kit/Type.h"
#include "liveops/events/chickenclicker/Events.h"
#include "ui/notifications/NotificationService.h"

namespace ChickenClicker {

namespace {

// Says when the energy is back. It is no switch in the settings: each time it is on from when the energy ran out until
// the player has bought new one.
struct ChickenClickerRefillNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override {
        if (As<ChickenClickerRefillEvent>(event)) SetActive(false);
        const Ptr<const ChickenClickerEnergyEndedEvent> ended = As<ChickenClickerEnergyEndedEvent>(event);
        if (!ended) return false;
        refillTime = ended->displayRefillTime;
        SetActive(true);
        return true;
    }
    TimeSpan GetScheduleTime() const override { return refillTime; }

  private:
    void SetActive(bool isActive) const { ServiceLocator::Find<NotificationService>().SetActive(*this, isActive); }

    mutable TimeSpan refillTime{};
};

const Named<ChickenClickerRefillNotification, Notification> named("ChickenClickerRefillNotification");

}  // namespace

}  // namespace ChickenClicker
