#include "ui/popups/Popup_ConfirmBox.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/CostlyTap.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"

const Named<Popup_ConfirmBox, GameState> namedConfirmBox("Popup_ConfirmBox");
const Named<Popup_ExitMessage, Popup_ConfirmBox> namedExitMessage("Zoror3.Popup_ExitMessage");
const Named<Popup_LossConfirmBox, Popup_ConfirmBox> namedLossConfirmBox("Popup_LossConfirmBox");
const Named<Popup_AdsConfirmBox, Popup_ConfirmBox> namedAdsConfirmBox("GameScripts.States.Popup_AdsConfirmBox");

namespace {

template <class Box>
void AskYesOrNo(std::string message, const Delegate<bool>& onAnswer) {
    const Popup_ConfirmBox::ConfirmPopupTexts texts{std::move(message), Localized("UI/General/Yes"),
                                                    Localized("UI/General/No")};
    if (!GameManager::Instance()->OpenPopup<Box>(texts, true, onAnswer)) onAnswer(false);
}

}  // namespace

void Popup_ConfirmBox::Tell(std::string message, Delegate<> onClosed) {
    GameManager& manager = *GameManager::Instance();
    const ConfirmPopupTexts texts{std::move(message), Localized("UI/General/Ok")};
    const Delegate<bool> onResult(manager, [onClosed](bool) { onClosed(); });
    if (!manager.OpenPopup<Popup_ConfirmBox>(texts, true, onResult)) onClosed();
}

void Popup_ConfirmBox::Ask(std::string message, Delegate<bool> onAnswer) {
    AskYesOrNo<Popup_ConfirmBox>(std::move(message), onAnswer);
}

void Popup_ConfirmBox::AskBeforeLoss(std::string message, Delegate<bool> onAnswer) {
    AskYesOrNo<Popup_LossConfirmBox>(std::move(message), onAnswer);
}

void Popup_ConfirmBox::Setup(const ConfirmPopupTexts& texts, bool closeOnConfirm, Delegate<bool> onResult) {
    messageText->SetText(texts.message);
    confirmText->SetText(texts.confirmText);
    if (texts.cancelText.empty()) {
        cancelButtonSceneNode->SetActive(false);
    } else {
        cancelText->SetText(texts.cancelText);
        cancelButtonSceneNode->Parent()->AddScript<CostlyTap>();  // a question has to be read first
    }
    closesOnConfirm = closeOnConfirm;
    OnResult = std::move(onResult);
}

void Popup_ConfirmBox::OnButtonClick(bool confirm) {
    if (!confirm || closesOnConfirm) GameState::Back();
    OnResult(confirm);
}

void Popup_ConfirmBox::Describe(Fields& field) {
    GameState::Describe(field);
    field("messageText", messageText);
    field("confirmText", confirmText);
    field("cancelText", cancelText);
    field("cancelButtonSceneNode", cancelButtonSceneNode);
    field.Call("OnButtonClick", &Popup_ConfirmBox::OnButtonClick);
}

void Popup_ExitMessage::Setup(Delegate<bool> onResult) {
    Popup_ConfirmBox::Setup({Localized("Message/ExitGame"), Localized("UI/General/Yes"), Localized("UI/General/No")},
                            true, std::move(onResult));
}
