#include "ui/popups/Popup_PrivacyPolicy.h"

#include "economy/GameProfiler.h"
#include "foundation/base/Authored.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "shell/framework/GameManager.h"

namespace {

struct PrivacyPolicySettings {
    bool haveToCheckPolicy = true;
    std::string policyLink;

    void Describe(Fields& field) {
        field("haveToCheckPolicy", haveToCheckPolicy);
        field("policyLink", policyLink);
    }
};

}  // namespace

const Named<Popup_PrivacyPolicy, GameState> namedPopup("Popup_PrivacyPolicy");
const Named<CheckPrivacyPolicyMapTask, ScenorConditionalTask> namedTask("CheckPrivacyPolicyMapTask");
const Named<SettingsConfigurer<PrivacyPolicySettings>, AuthoredConfiguration> namedPrivacyPolicySettings(
    "PrivacyPolicyControllerConfigurer");

void Popup_PrivacyPolicy::Setup(bool confirmMode, Delegate<bool> newOnResult) {
    confirmBtn->SetActive(confirmMode);
    closeBtn->SetActive(!confirmMode);
    onResult = std::move(newOnResult);
}

void Popup_PrivacyPolicy::Accept() { onResult(true); }

void Popup_PrivacyPolicy::OpenPrivacyPolicyLink() {
    ServiceLocator::Find<Device>().OpenLink(Authored<PrivacyPolicySettings>().policyLink);
}

void Popup_PrivacyPolicy::CloseFromSettings() { GameState::Back(); }

void Popup_PrivacyPolicy::Describe(Fields& field) {
    GameState::Describe(field);
    field("confirmBtn", confirmBtn);
    field("closeBtn", closeBtn);
    field.Call("Accept", &Popup_PrivacyPolicy::Accept);
    field.Call("Discard", &Popup_PrivacyPolicy::Discard);
    field.Call("OpenPrivacyPolicyLink", &Popup_PrivacyPolicy::OpenPrivacyPolicyLink);
    field.Call("CloseFromSettings", &Popup_PrivacyPolicy::CloseFromSettings);
}

bool CheckPrivacyPolicyMapTask::IsConditionSatisfied() {
    return !Profile().IsPrivacyPolicyChecked() && Authored<PrivacyPolicySettings>().haveToCheckPolicy;
}

void CheckPrivacyPolicyMapTask::InternalExecution(Delegate<> onComplete, Delegate<>) {
    const Ptr<Popup_PrivacyPolicy> popup = GameManager::Instance()->OpenPopup<Popup_PrivacyPolicy>();
    if (!popup) return onComplete();
    const auto onResult = [popup, onComplete](bool isAccepted) {
        if (!isAccepted) return Runtime::Get().Quit();
        Profile().SetPrivacyPolicyChecked(true);
        popup->Close();
        onComplete();
    };
    popup->Setup(true, {*this, onResult});
}
