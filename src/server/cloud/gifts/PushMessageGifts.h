#pragma once

#include <string>
#include <string_view>

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "ui/menu/MenuTask.h"

// The data with which the device opened the game, for example after a tap on a push message. Devices without such data
// do not have this service.
class LaunchIntent : public virtual Service {
  public:
    virtual std::string Extra(std::string_view name) const = 0;  // empty when there is none
    virtual void RemoveExtra(std::string_view name) = 0;
};

// Takes what the push message that opened the game brings: gifts, and pages to open. Each of them counts only once.
class FirebaseNotificationExtraDataHandler : public Base {
  protected:
    void Start() override { HandleExtras(); }
    void OnPauseChanged(bool isPaused) override {
        if (!isPaused) HandleExtras();
    }

  private:
    static void HandleExtras();
};

// Hands out what push messages brought, when the main menu opens.
class FirebaseNotificationGiftHelper : public virtual Living {
  public:
    FirebaseNotificationGiftHelper();

    static RewardList GetNotificationGifts();

  private:
    void ApplyGifts(MenuTurn turn);

    MenuTask task;
};
