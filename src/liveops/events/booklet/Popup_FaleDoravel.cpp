/*
 * Shows the two pages of the last visited step and the cost of the next play. Setup fills the
 * popup, and a successful play leads to ShowStep, which first fades the cover away or, with the
 * booklet already open, changes the pages at once. Both ways end in ShowPages, which asks the
 * controller for the step, so the popup keeps no step of its own.
 */
#include "liveops/events/booklet/Popup_FaleDoravel.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/booklet/FaleDoravelEventController.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace Booklet {

const Named<Popup_FaleDoravel, GameState> named("Popup_FaleDoravel");

void Popup_FaleDoravel::Setup(FaleDoravelEventController& newPoems) {
    poems = newPoems;
    coinHUD->Setup({Profile(), &GameProfiler::CoinCount});
    UpdatePlayButton();
    // A negative step means that nothing was visited yet, so the cover stays and ShowPages never
    // asks for a step that does not exist.
    if (poems->LastVisitedStep() >= 0) ShowStep();
}

void Popup_FaleDoravel::ShowStep() {
    UpdatePlayButton();
    if (closedBooklet->GetNode().IsActive())
        OpenBooklet();
    else
        ShowPages();
}

void Popup_FaleDoravel::OpenBooklet() {
    // The fade under way ends in ShowPages, which reads the step only then, so a play made
    // meanwhile still shows up.
    if (IsMoving(closedBooklet->GetNode())) return;
    FadeTo(*closedBooklet, 0, 0.4f).OnComplete({*this, [this] {
                                                    closedBooklet->GetNode().SetActive(false);
                                                    openedBooklet->GetNode().SetActive(true);
                                                    FadeIn(*openedBooklet, 0.4f);
                                                    ShowPages();
                                                }});
}

void Popup_FaleDoravel::ShowPages() {
    const BookletStepData& step = poems->StepAt(poems->LastVisitedStep());
    // Page 0 of the step is the right one and page 1 the left one. A step with fewer than two
    // pages makes at() throw.
    rightPageTitle->SetText(step.pagesData.at(0).pageTitle.GetValue());
    leftPageTitle->SetText(step.pagesData.at(1).pageTitle.GetValue());
    rightPage->Setup(step.Note(0));
    leftPage->Setup(step.Note(1));
    BookletPage::Illustrate({rightPage, leftPage}, PicturePath(step.picture));
    for (const Ref<TextAdapter>& title : {rightPageTitle, leftPageTitle}) FadeIn(*title, 1);
    for (const Ref<BookletPage>& page : {rightPage, leftPage}) page->FadeIn(1);
}

void Popup_FaleDoravel::UpdatePlayButton() {
    const int cost = poems->PlayCost();
    // A cost of 0 shows the word for free without the coin, a cost of 50 shows "50" with it.
    costText->SetText(cost == 0 ? Localized("Booklet/FaleDoravel/UI/Free") : std::to_string(cost));
    playButtonCoinIcon->GetNode().SetActive(cost != 0);
}

void Popup_FaleDoravel::OnPlayClick() {
    if (!poems->Play()) return;
    ShowStep();
    // This outlasts the longest change: 0.4 for the cover, then 1 for the pages, is 1.4 out of 2.
    DisableFor(*buyButton, 2);
}

void Popup_FaleDoravel::Describe(Fields& field) {
    GameState::Describe(field);
    field("closedBooklet", closedBooklet);
    field("openedBooklet", openedBooklet);
    field("rightPageTitle", rightPageTitle);
    field("leftPageTitle", leftPageTitle);
    field("rightPage", rightPage);
    field("leftPage", leftPage);
    field("buyButton", buyButton);
    field("costText", costText);
    field("playButtonCoinIcon", playButtonCoinIcon);
    field("coinHUD", coinHUD);
    field.Call("OnPlayClick", &Popup_FaleDoravel::OnPlayClick);
}

}  // namespace Booklet
