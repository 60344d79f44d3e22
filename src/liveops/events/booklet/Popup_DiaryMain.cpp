/*
 * Shows the diary, closed at first and then one step at a time, with buttons to turn pages or buy
 * the next step. A negative visibleStep means that the diary is still closed. Clicks lead to
 * ShowStep, which fills both pages and then lets ShowButtons choose the buttons by comparing the
 * visible step with the last bought one. The controller keeps what was bought; the popup keeps
 * just what is in view.
 */
#include "liveops/events/booklet/Popup_DiaryMain.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/booklet/DiaryEventController.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace Booklet {

const Named<Popup_DiaryMain, GameState> named("Popup_DiaryMain");

using enum PageButtons::Show;

void Popup_DiaryMain::Setup(DiaryEventController& newDiary) {
    diary = newDiary;
    coinHUD->Setup({Profile(), &GameProfiler::CoinCount});
    // A returning player lands on the last bought step; with nothing bought, the cover stays and
    // just the buttons are set.
    if (diary->LastBoughtStep() >= 0)
        ShowStep(diary->LastBoughtStep(), AtOnce);
    else
        ShowButtons(AtOnce);
}

void Popup_DiaryMain::ShowStep(int step, PageButtons::Show how) {
    // Has to precede the assignment below, which ends the closed state; so the cover fades once.
    if (visibleStep < 0) OpenDiary();
    visibleStep = step;
    const BookletStepData& shown = diary->StepAt(step);
    rightPage->Setup(shown.Note(0));
    leftPage->Setup(shown.Note(1));
    // Both pages need their new text by now, because the one with more free space gets the
    // picture.
    BookletPage::Illustrate({rightPage, leftPage}, PicturePath(shown.picture));
    for (const Ref<BookletPage>& page : {rightPage, leftPage}) page->FadeIn(1);
    // Brings an unfinished shake to its end first, so that quick page turns do not add up to a
    // lasting tilt.
    StopMotion(openDiary->GetNode(), Ending::Completing);
    PunchAngle(openDiary->GetNode(), 2, 0.5f, 4);
    reader->Show(shown.characterData);
    ShowButtons(how);
}

// From now on, the button for buying the next page stands where the one for turning to it would be.
void Popup_DiaryMain::OpenDiary() {
    FadeTo(*closedDiary, 0, 0.5f);
    openDiary->GetNode().SetActive(true);
    FadeIn(*openDiary, 0.5f);
    playButton->GetNode().SetAnchoredPosition(pageButtons->Next().AnchoredPosition());
}

// The first step has no button back, except in a diary of one step, where it closes the diary.
void Popup_DiaryMain::ShowButtons(PageButtons::Show how) {
    const int last = diary->LastStep(), bought = diary->LastBoughtStep();
    playText->SetText(PlayText());
    // Buying is offered on the last bought step, turning on earlier ones, so the two buttons can
    // share one place. With three steps and two bought (last 2, bought 1), step 1 offers buying
    // and step 0 offers turning.
    PageButtons::ShowButton(playButton->GetNode(), visibleStep == bought && visibleStep < last, how);
    pageButtons->Offer(visibleStep < bought, visibleStep > 0 || visibleStep == last, how);
}

std::string Popup_DiaryMain::PlayText() const {
    // This is the price of the first step not yet bought, even when the player has turned back to
    // an earlier one.
    const std::optional<int> cost = diary->NextCost();
    if (!cost) return {};
    if (visibleStep >= 0 && *cost == 0) return Localized("Booklet/Diary/UI/FreeDiaryButton");
    const char* what = visibleStep < 0 ? "Booklet/Diary/UI/StartDiaryButton" : "Booklet/Diary/UI/BuyDiaryButton";
    return std::to_string(*cost) + " " + Localized(what);
}

void Popup_DiaryMain::OnPlayClick() {
    if (!diary->BuyNext()) return;
    // Reads the last bought step anew, since BuyNext has moved it on.
    ShowStep(diary->LastBoughtStep(), Animated);
    DisableFor(*playButton, 1);
}

void Popup_DiaryMain::OnNextClick() {
    if (visibleStep < diary->LastBoughtStep()) ShowStep(visibleStep + 1, Animated);
}

void Popup_DiaryMain::OnPreviousClick() {
    if (visibleStep > 0) return ShowStep(visibleStep - 1, Animated);
    // Reached by the button in a diary of one step, the one case in which step 0 offers it.
    if (visibleStep == 0) Close();
}

void Popup_DiaryMain::Describe(Fields& field) {
    GameState::Describe(field);
    field("closedDiary", closedDiary);
    field("openDiary", openDiary);
    field("rightPage", rightPage);
    field("leftPage", leftPage);
    field("reader", reader);
    field("pageButtons", pageButtons);
    field("playButton", playButton);
    field("playText", playText);
    field("coinHUD", coinHUD);
    field.Call("OnPlayClick", &Popup_DiaryMain::OnPlayClick);
    field.Call("OnNextClick", &Popup_DiaryMain::OnNextClick);
    field.Call("OnPreviousClick", &Popup_DiaryMain::OnPreviousClick);
}

}  // namespace Booklet
