#include "ui/level/OfferHolders.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<ParrotAdvertisementHolder, Base> namedParrotAdvertisementHolder(
    "Zoror3.Presentation.Advertisement.ParrotAdvertisementHolder");
const Named<CatShareSegmentHolder, Base> namedCatShareSegmentHolder("Zoror3.Presentation.CatShareSegmentHolder");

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

void ParrotAdvertisementHolder::OnClicked() { onClickedAction(); }

void ParrotAdvertisementHolder::Describe(Fields& field) {
    Base::Describe(field);
    field("winBadge", winBadge);
    field("loseBadge", loseBadge);
    field("loseBadgeText", loseBadgeText);
    field("messageText", messageText);
    field.Call("OnClicked", &ParrotAdvertisementHolder::OnClicked);
}

void CatShareSegmentHolder::OnClicked() { onButtonClick(); }

void CatShareSegmentHolder::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnClicked", &CatShareSegmentHolder::OnClicked);
}
