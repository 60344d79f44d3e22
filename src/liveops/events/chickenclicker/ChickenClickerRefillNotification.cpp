#include <algorithm>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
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
        energyIsBack.Set(UtcNow() + ended->displayRefillTime);
        SetActive(true);
        return true;
    }
    TimeSpan GetScheduleTime() const override { return std::max(energyIsBack.Get() - UtcNow(), TimeSpan()); }

  private:
    void SetActive(bool isActive) const { ServiceLocator::Find<NotificationService>().SetActive(*this, isActive); }

    // It is sent once more, in the words of another language, perhaps after a restart.
    const PersistantDateTime energyIsBack{"ChickenClicker_EnergyIsBack"};
};

const Named<ChickenClickerRefillNotification, Notification> named("ChickenClickerRefillNotification");

}  // namespace

}  // namespace ChickenClicker
