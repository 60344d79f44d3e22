#include "ui/notifications/NotificationService.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

#include "foundation/base/AssetReader.h"
#include "foundation/base/DeviceClock.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

constexpr int None = -1;

template <class Value>
Value Stored(std::string_view name, const Notification& notification) {
    return Value(fmt::format("Notification_{}_{}", name, notification.id));
}
PersistentBool Activeness(const Notification& one) { return Stored<PersistentBool>("Activeness", one); }
PersistentBool Verification(const Notification& one) { return Stored<PersistentBool>("Verification", one); }
PersistentInt LastId(const Notification& one) { return Stored<PersistentInt>("LastId", one); }
PersistantDateTime DueTime(const Notification& one) { return Stored<PersistantDateTime>("ScheduleDateTime", one); }

DateTime Now() { return ServiceLocator::Find<DeviceClock>().UtcNow(); }

void Schedule(const Notification& notification, TimeSpan delay) {
    const auto seconds = std::chrono::floor<std::chrono::seconds>(delay);
    LogInfo(
        fmt::format("Notification | Scheduling , {} in {} seconds", TypeOf(notification).ShortName(), seconds.count()));
    const std::optional<int> number = ServiceLocator::Find<Device>().Schedule({
        .title = Localized(notification.localizedTitle),
        .message = Localized(notification.localizedMessage),
        .delay = seconds,
        .smallIcon = notification.smallIcon,
        .iconColor = notification.notifColor,
    });
    if (!number) return;  // this device shows no notifications
    LastId(notification).Set(*number);
    DueTime(notification).Set(Now() + delay);
}

}  // namespace

NotificationService::NotificationService()
    : askLater(MainMenuTasksPriorities::RateUsTask, {*this, [this] { return !unasked.empty(); }},
               {*this, [this](MenuTurn turn) {
                    for (const Notification* notification : std::exchange(unasked, {})) Ask(*notification);
                    turn.End();
                }}) {
    for (const std::string& path : ServiceLocator::Find<AssetReader>().List("notifications"))
        if (auto notification = Load<Notification>(path)) notifications.push_back(std::move(notification));
    Events().Register(*this);
}

void NotificationService::OnEvent(const GameEvent& event, Ptr<Living>) {
    // The last one first, so that the question about the first one opens on top.
    for (const auto& notification : std::views::reverse(notifications)) {
        if (!notification->CheckEvent(event) || !notification->IsConditionsResolved()) continue;
        if (notification->needToVerification && !Verification(*notification).Get())
            Verify(*notification);
        else if (CheckActive(*notification))
            SendAndSaveNotification(*notification);
    }
}

// The first screen closes everything that is open before it, so questions wait for it.
void NotificationService::Verify(const Notification& notification) {
    const Ptr<GameManager> screens = GameManager::Instance();
    if (screens && screens->CurrentState()) return Ask(notification);
    if (std::ranges::find(unasked, &notification) == unasked.end()) unasked.push_back(&notification);
}

void NotificationService::Ask(const Notification& notification) {
    Ref<Popup_ConfirmBox>& question = questions[notification.id];
    if (question) return;
    const auto onAnswer = [this, &notification](bool isWanted) {
        Activeness(notification).Set(isWanted);
        if (isWanted) SendAndSaveNotification(notification);
        Verification(notification).Set(true);
        std::erase(unasked, &notification);
    };
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized(notification.verificationQuestionLocalizedMessage),
                                                    Localized("UI/General/Yes"), Localized("UI/General/No")};
    question = GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, onAnswer)).Get();
}

bool NotificationService::CheckActive(const Notification& notification) const {
    return Activeness(notification).Get(notification.defaultActive);
}

void NotificationService::SetActive(const Notification& notification, bool active) {
    Activeness(notification).Set(active);
    if (!active) CancelLastNotification(notification);
}

void NotificationService::SendAndSaveNotification(const Notification& notification) {
    CancelLastNotification(notification);
    Schedule(notification, notification.GetScheduleTime());
}

void NotificationService::CancelLastNotification(const Notification& notification) {
    const int number = LastId(notification).Get(None);
    if (number == None) return;
    ServiceLocator::Find<Device>().CancelNotification(number);
    LastId(notification).Set(None);
}

void NotificationService::ReScheduleWaitingNotifications() {
    for (const auto& notification : notifications) {
        const TimeSpan left = DueTime(*notification).Get(Now()) - Now();
        if (LastId(*notification).Get(None) == None || left <= TimeSpan()) continue;
        CancelLastNotification(*notification);
        Schedule(*notification, left);
    }
}
