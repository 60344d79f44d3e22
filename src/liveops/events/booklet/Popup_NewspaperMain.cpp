/*
 * Shows one page of the newspaper with its columns, its reader and the buttons that fit it. Setup
 * and each successful Turn go through ShowPage, which takes the current page from the controller,
 * builds the columns anew and reports the page as shown. The price runs apart from that: Update
 * writes it again and again until the paper is bought.
 */
#include "liveops/events/booklet/Popup_NewspaperMain.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/booklet/NewspaperEventController.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"
#include "ui/MoneyStringFormatting.h"

namespace Booklet {

const Named<Popup_NewspaperMain, GameState> named("Popup_NewspaperMain");

void Popup_NewspaperMain::Setup(NewspaperEventController& newPaper) {
    paper = newPaper;
    ShowPage();
    // ShowPage has just asked for an animated change, and this call puts the buttons in their
    // state at once for the opening.
    ShowButtons(PageButtons::Show::AtOnce);
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({}, {});  // the store may have been out of reach
}

void Popup_NewspaperMain::ShowPage() {
    const BookletStepData& step = paper->StepAt(paper->Page());
    // A step without pages gets a default page, as front() on an empty list is undefined.
    const BookletStepPageData page = step.pagesData.empty() ? BookletStepPageData() : step.pagesData.front();
    pageTitleText->SetText(page.pageTitle.GetValue());
    ShowColumns(page);
    // The former swing is brought to its end first, so that quick turning does not start a new one
    // from a tilted sheet.
    StopMotion(*newspaperBackground, Ending::Completing);
    PunchAngle(*newspaperBackground, 3, 0.5f, 4);
    reader->Show(step.characterData);
    ShowButtons(PageButtons::Show::Animated);
    paper->ReportPageShown();
}

void Popup_NewspaperMain::ShowColumns(const BookletStepPageData& page) {
    // The old columns must go at once, before the layout is rebuilt below, or they would still
    // take up room beside the new ones.
    for (const Ref<BookletPage>& former : columns) former->GetNode().DestroyNow();
    columns.clear();
    for (const LanguageBasedString& note : page.notes) {
        Node& added = column->GetNode().Copy(*pageContent);
        // Makes the copy visible even if the template itself is switched off.
        added.SetActive(true);
        columns.push_back(*added.Get<BookletPage>());
        columns.back()->Setup(note.GetValue());
    }
    Layout::Rebuild(*pageContent);
    BookletPage::Illustrate(columns, PicturePath(page.picture));
    for (const Ref<BookletPage>& shown : columns) shown->FadeIn(0.5f);
}

void Popup_NewspaperMain::ShowButtons(PageButtons::Show how) {
    PageButtons::ShowButton(buyButton->GetNode(), !paper->IsBought(), how);
    // On page 0 this asks about pages 1 and -1. There is no range check here, so CanTurnTo decides
    // about both ends.
    pageButtons->Offer(paper->CanTurnTo(paper->Page() + 1), paper->CanTurnTo(paper->Page() - 1), how);
}

// The store may tell its prices late, and the sale ends with the event, so this keeps the price up to date.
void Popup_NewspaperMain::Update() {
    if (!paper->IsBought()) ShowPrice();
}

void Popup_NewspaperMain::ShowPrice() {
    const NewspaperShopPackage& package = paper->Package();
    const Money& before = package.discountInfo.beforeDiscountPrice;
    // The order matters: a free package says so even while it is not for sale, and the dots stand
    // for a price that cannot be shown yet.
    priceText->SetText(package.IsFree()      ? Localized("UI/General/Free")
                       : package.IsForSale() ? MoneyStringFormatting::FormatMoneyToString(package.price)
                                             : "…");
    // The former price appears only if it is valid too, so a discount alone does not bring up an
    // empty amount.
    discount->SetActive(package.discountInfo.hasDiscount && MoneyUtilities::IsValid(before));
    if (discount->IsActive()) priceBeforeText->SetText(MoneyStringFormatting::FormatMoneyToString(before));
    buyButton->SetInteractable(paper->CanBuy() && package.IsForSale());
}

void Popup_NewspaperMain::Turn(int pages) {
    const int page = paper->Page() + pages;
    // From page 2, a turn by -1 asks for page 1. A refused turn leaves both the controller and the
    // screen as they are.
    if (!paper->CanTurnTo(page)) return;
    paper->TurnTo(page);
    ShowPage();
}

// Nothing is redrawn here. The buttons follow the purchase with the next ShowPage.
void Popup_NewspaperMain::OnBuyClick() { paper->Buy(); }

void Popup_NewspaperMain::Describe(Fields& field) {
    GameState::Describe(field);
    field("newspaperBackground", newspaperBackground);
    field("pageTitleText", pageTitleText);
    field("pageContent", pageContent);
    field("column", column);
    field("reader", reader);
    field("pageButtons", pageButtons);
    field("buyButton", buyButton);
    field("priceText", priceText);
    field("discount", discount);
    field("priceBeforeText", priceBeforeText);
    field.Call("OnBuyClick", &Popup_NewspaperMain::OnBuyClick);
    field.Call("OnNextClick", &Popup_NewspaperMain::OnNextClick);
    field.Call("OnPreviousClick", &Popup_NewspaperMain::OnPreviousClick);
}

}  // namespace Booklet
