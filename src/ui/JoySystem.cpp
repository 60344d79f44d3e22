#include "ui/JoySystem.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "analytics/RateEvents.h"
#include "foundation/base/Authored.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_RateBox.h"

const Named<SettingsConfigurer<JoySystemSettings>, AuthoredConfiguration> named("JoySystemConfigurer");

namespace {
constexpr int JoyOfNewPlayers = 3, JoyWorthAsking = 6;
constexpr int BestRating = 4;  // ratings start at 0, so this is the fifth star
}  // namespace

JoySystem::JoySystem()
    : rateUs(MainMenuTasksPriorities::RateUsTask, {*this, &JoySystem::IsWorthAsking}, {*this, &JoySystem::AskForRating},
             "RateUsTask") {}

void JoySystem::SetPlayerJoy(bool enjoying) {
    joyValue.Set(std::max(joyValue.Get(JoyOfNewPlayers) + (enjoying ? 1 : -1), 0));
}

bool JoySystem::IsWorthAsking() const {
    return !hasPlayerRated.Get() && joyValue.Get(JoyOfNewPlayers) >= JoyWorthAsking;
}

void JoySystem::AskForRating(MenuTurn turn) {
    const auto onRated = [this, turn](bool isConfirmed, int rateValue) { OnRated(turn, isConfirmed, rateValue); };
    GameManager::Instance()->OpenPopup<Popup_RateBox>(Delegate<bool, int>(*this, onRated));
    AnalyticsManager::SendEvent(AnalyticsData_Rate_Popup());
}

void JoySystem::OnRated(MenuTurn turn, bool isConfirmed, int rateValue) {
    if (!isConfirmed) {
        joyValue.Set(0);
        AnalyticsManager::SendEvent(AnalyticsData_Rate_Close());
        return turn.GoOn();
    }
    hasPlayerRated.Set(true);
    AnalyticsManager::SendEvent(AnalyticsData_Rate_Confirm(rateValue));
    if (rateValue < BestRating)
        return Popup_ConfirmBox::Tell(Localized("Message/JoySystem/ThanksForRating"), {*this, [turn] { turn.GoOn(); }});
    const auto goToTheStore = [turn] {
        turn.End();
        ServiceLocator::Find<StoreFunctionalityManager>().RequestRating();
    };
    Popup_ConfirmBox::Tell(Localized(Authored<JoySystemSettings>().rateMessageLocalizedString), {*this, goToTheStore});
}

void JoySystemSettings::Describe(Fields& field) { field("rateMessageLocalizedString", rateMessageLocalizedString); }
