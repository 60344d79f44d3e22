#include <algorithm>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "liveops/events/chickenclicker/Events.h"
#include "ui/notifications/NotificationService.h"

namespace ChickenClicker {

namespace {

// Tells the player when his energy is back. The settings have no switch for this notification. It is active from when
// the energy runs out until the player buys some.
struct ChickenClickerRefillNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override {
        if (As<ChickenClickerRefillEvent>(event)) SetActive(false);
        const Ptr<const ChickenClickerEnergyEndedEvent> ended = As<ChickenClickerEnergyEndedEvent>(event);
        if (!ended) return false;
        energyIsBack.Set(UtcNow() + ended->displayRefillTime);
        SetActive(true);
        return true;
    }
    TimeSpan GetScheduleTime() const override { return std::max(energyIsBack.Get() - UtcNow(), TimeSpan()); }

  private:
    void SetActive(bool isActive) const { ServiceLocator::Find<NotificationService>().SetActive(*this, isActive); }

    // Stored, because the notification is scheduled again when the language changes, perhaps after a restart.
    const PersistantDateTime energyIsBack{"ChickenClicker_EnergyIsBack"};
};

const Named<ChickenClickerRefillNotification, Notification> named("ChickenClickerRefillNotification");

}  // namespace

}  // namespace ChickenClicker
