#include "ui/mainmenu/UpdateWelcomeController.h"

#include <fmt/format.h>

#include "analytics/ResourcePlace.h"
#include "economy/Rewards.h"
#include "foundation/base/Authored.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/rewards/RewardGiving.h"

const Named<SettingsConfigurer<UpdateWelcomeSettings>, AuthoredConfiguration> namedUpdateWelcomeSettings(
    "UpdateWelcomeConfigurer");
const Named<Popup_UpdateWelcome, GameState> namedPopup("Popup_UpdateWelcome");

UpdateWelcomeController::UpdateWelcomeController()
    : settings(Authored<UpdateWelcomeSettings>()),
      currentVersion(ServiceLocator::Find<Device>().VersionCode()),
      isFirstOpen(PersistentBool("isFirstOpen").Get(true)),
      task(MainMenuTasksPriorities::UpdateWelcomeTask, {*this, &UpdateWelcomeController::ShouldOpenUpdateWelcome},
           {*this, &UpdateWelcomeController::OpenUpdateWelcomePopup}, "UpdateWelcomeTask") {
    if (isFirstOpen && lastCheckedVersion.Get() == 0) lastCheckedVersion.Set(currentVersion);
}

bool UpdateWelcomeController::ShouldOpenUpdateWelcome() const {
    return !isFirstOpen && lastCheckedVersion.Get() < currentVersion;
}

void UpdateWelcomeController::OpenUpdateWelcomePopup(MenuTurn turn) {
    const std::string news = settings.changeLogs.empty() ? "" : Localized(settings.changeLogs.back().changeLog);
    GameManager::Instance()->OpenPopup<Popup_UpdateWelcome>(
        news, settings.updateCoinRewardCount, Delegate<>(*this, [this, turn] { ClaimUpdateReward(turn); }));
}

void UpdateWelcomeController::ClaimUpdateReward(MenuTurn turn) {
    CoinReward coins(settings.updateCoinRewardCount);
    Rewards::Give(coins, {lastCheckedVersion.To(currentVersion)}, {*this, [turn] { turn.GoOn(); }},
                  {.delayBeforeClosing = 1});
}

void Popup_UpdateWelcome::Setup(std::string_view changeLog, int coinCount, Delegate<> newOnClaim) {
    changeLogText->SetText(changeLog);
    coinCountText->SetText(fmt::to_string(coinCount));
    onClaim = std::move(newOnClaim);
}

void Popup_UpdateWelcome::ClaimUpdateReward() {
    const ResourcePlace from(ReportedAs().port);  // the coins come only after it has closed
    Close();
    onClaim();
}

void Popup_UpdateWelcome::Describe(Fields& field) {
    GameState::Describe(field);
    field("changeLogText", changeLogText);
    field("coinCountText", coinCountText);
    field.Call("ClaimUpdateReward", &Popup_UpdateWelcome::ClaimUpdateReward);
}

void UpdateWelcomeSettings::Describe(Fields& field) {
    field("updateCoinRewardCount", updateCoinRewardCount);
    field("changeLogs", changeLogs);
}

void ChangeLog::Describe(Fields& field) {
    field("appBundleVersion", appBundleVersion);
    field("changeLog", changeLog);
}
