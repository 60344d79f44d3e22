#pragma once

#include <map>
#include <memory>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"
#include "ui/notifications/Notification.h"

class Popup_ConfirmBox;

// Listens to the game's events and lets the device show the notifications that follow from them, as long as the player
// wants them. A new notification replaces the previous one of its kind.
class NotificationService : public virtual Service, public EventListener {
  public:
    NotificationService();

    const std::vector<std::unique_ptr<Notification>>& Notifications() const { return notifications; }
    bool CheckActive(const Notification& notification) const;
    void SetActive(const Notification& notification, bool active);  // switching it off also cancels the one that waits

    void SendAndSaveNotification(const Notification& notification);  // even if the player has switched it off
    void ReScheduleWaitingNotifications();                           // after a change of the language

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  private:
    void Verify(const Notification& notification);
    void Ask(const Notification& notification);
    void CancelLastNotification(const Notification& notification);

    std::vector<std::unique_ptr<Notification>> notifications;
    std::map<int, Ref<Popup_ConfirmBox>> questions;  // by the notification's id
    std::vector<const Notification*> unasked;        // because there was no screen yet
    MenuTask askLater;
};
