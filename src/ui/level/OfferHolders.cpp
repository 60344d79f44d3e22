#include "ui/level/OfferHolders.h"

#include "kit/ValueType.h"
#include "ui/players/FxPresenter.h"

void ParrotAdvertisementHolder::SetupForWin(std::string_view message, Delegate<> newOnClickedAction) {
    messageText->SetText(message);
    onClickedAction = std::move(newOnClickedAction);
    loseBadge->SetActive(false);
    winBadge->SetActive(true);
}

void ParrotAdvertisementHolder::SetupForLose(std::string_view message, int extraMoves, Delegate<> newOnClickedAction) {
    messageText->SetText(message);
    onClickedAction = std::move(newOnClickedAction);
    winBadge->SetActive(false);
    loseBadge->SetActive(true);
    loseBadgeText->SetText("+" + std::to_string(extraMoves));
}

void ParrotAdvertisementHolder::OnClicked() {
    FxPresenter::PlayClickAudio();
    onClickedAction();
}

void ParrotAdvertisementHolder::Describe(Fields& field) {
    Base::Describe(field);
    field("winBadge", winBadge);
    field("loseBadge", loseBadge);
    field("loseBadgeText", loseBadgeText);
    field("messageText", messageText);
}

void CatShareSegmentHolder::OnClicked() {
    FxPresenter::PlayClickAudio();
    onButtonClick();
}
