#include "ui/language/Popup_LanguageSelection.h"

#include "foundation/base/LocalizationService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/notifications/NotificationService.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<LanguageBlock, Base> namedBlock("LanguageBlock");
const Named<Popup_LanguageSelection, GameState> named("Popup_LanguageSelection");

namespace {

LocalizationService& Languages() { return ServiceLocator::Find<LocalizationService>(); }

// Reloads the map, so that all of its texts change.
void ChangeLanguageAndRefreshMap(const std::string& language, Delegate<> onMapLoadComplete) {
    GameManager::Instance()->SetLanguageChanging(true);
    Languages().SetCurrentLanguageCode(language);
    Transitions().GoToLastMap<DarkInTransitionEffect>(false, std::move(onMapLoadComplete));
}

}  // namespace

void Popup_LanguageSelection::OnCreated() {
    activeLanguage = Languages().CurrentLanguageCode();
    for (const Ref<LanguageBlock>& block : languageBlocks) {
        Toggle& toggle = block->GetToggle();
        toggle.SetOn(block->Language() == activeLanguage, Notice::Silent);
        const auto onChanged = [this, language = block->Language()](bool isOn) {
            if (isOn) Choose(language);
        };
        choices.push_back(toggle.Changed.Connect(*this, onChanged));
    }
}

// Reloading the map closes this popup with all others, so the GameTransitionManager opens the next one.
void Popup_LanguageSelection::Choose(const std::string& language) {
    if (onConfirm) return Languages().SetCurrentLanguageCode(language);
    const auto goOn = [before = activeLanguage] {
        GameManager::Instance()->OpenPopup<Popup_LanguageSelection>(before);
    };
    ChangeLanguageAndRefreshMap(language, {Transitions(), goOn});
}

void Popup_LanguageSelection::Confirm() {
    if (onConfirm) {
        onConfirm();
        return GetNode().Destroy();
    }
    ServiceLocator::Find<NotificationService>().ReScheduleWaitingNotifications();
    Close();
}

void Popup_LanguageSelection::Back() {
    if (onConfirm) return;
    GameState::Back();
    if (Languages().CurrentLanguageCode() != activeLanguage) ChangeLanguageAndRefreshMap(activeLanguage, {});
}

void Popup_LanguageSelection::Describe(Fields& field) {
    GameState::Describe(field);
    field("languageBlocks", languageBlocks);
    field.Call("Confirm", &Popup_LanguageSelection::Confirm);
}

void LanguageBlock::Describe(Fields& field) {
    Base::Describe(field);
    field("language", language);
    field("toggle", toggle);
}
