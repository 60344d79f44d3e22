#pragma once

#include <string>

#include "foundation/base/EventManager.h"
#include "kit/DateTime.h"
#include "runtime/Math.h"

// A message that calls the player back while the game is closed. Each is an asset in assets/notifications, which names
// its class. A feature adds a class of its own:
//
//     struct DailyRewardNotification : Notification {
//         bool CheckEvent(const GameEvent& event) const override { return bool(As<DailyRewardClaimedEvent>(event)); }
//         TimeSpan GetScheduleTime() const override { return UntilTomorrow(); }
//     };
//     const Named<DailyRewardNotification, Notification> named("DailyRewardNotification");
class Notification {
  public:
    virtual ~Notification() = default;

    virtual bool CheckEvent(const GameEvent& event) const = 0;  // whether it may be due after this event
    virtual bool IsConditionsResolved() const { return true; }  // asked once for each such event
    virtual TimeSpan GetScheduleTime() const = 0;               // from now

    virtual void Describe(Fields& field);

    int id = 0;  // part of its stored keys
    std::string notificationLocalizedName;
    bool defaultActive = true;
    bool canBeDisable = true;
    bool needToVerification = false;  // the player is asked once before it first comes
    std::string verificationQuestionLocalizedMessage;

    std::string localizedTitle;
    std::string localizedMessage;
    std::string smallIcon = "bell";
    Color notifColor{0.8f, 0, 0};
};
