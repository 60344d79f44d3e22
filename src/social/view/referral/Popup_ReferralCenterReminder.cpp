/*
 * Offers the way to the referral center and reports to analytics whether the player took it:
 * OpenReferralCenter() sends true, Back() sends false.
 */
#include "social/view/referral/Popup_ReferralCenterReminder.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/ReferralEvents.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Popup_ReferralCenterReminder, GameState> named("Popup_ReferralCenterReminder");

void Popup_ReferralCenterReminder::OpenReferralCenter() {
    // Uses Close() and not this class's Back(), which would report the reminder as declined.
    Close();
    openReferralCenter();
    AnalyticsManager::SendEvent(AnalyticsData_Referral_ReferralReminderOpen(true));
}

void Popup_ReferralCenterReminder::Back() {
    AnalyticsManager::SendEvent(AnalyticsData_Referral_ReferralReminderOpen(false));
    GameState::Back();
}

void Popup_ReferralCenterReminder::Describe(Fields& field) {
    GameState::Describe(field);
    field.Call("OpenReferralCenter", &Popup_ReferralCenterReminder::OpenReferralCenter);
}
