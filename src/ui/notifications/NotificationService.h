#pragma once

#include <map>
#include <memory>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"
#include "ui/notifications/Notification.h"

class Popup_ConfirmBox;

// Hears what happens in the game and has the device show the notifications that follow from it, as long as the player
// wants them. A newer one takes its predecessor's place.
class NotificationService : public virtual Service, public EventListener {
  public:
    NotificationService();

    const std::vector<std::unique_ptr<Notification>>& Notifications() const { return notifications; }
    bool CheckActive(const Notification& notification) const;
    void SetActive(const Notification& notification, bool active);  // off also takes back the one that waits

    void SendAndSaveNotification(const Notification& notification);  // whatever the player wants
    void ReScheduleWaitingNotifications();                           // in the words of another language

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  private:
    void Verify(const Notification& notification);
    void Ask(const Notification& notification);
    void CancelLastNotification(const Notification& notification);

    std::vector<std::unique_ptr<Notification>> notifications;
    std::map<int, Ref<Popup_ConfirmBox>> questions;  // by the notification's id
    std::vector<const Notification*> unasked;        // since there was no screen yet
    MenuTask askLater;
};
