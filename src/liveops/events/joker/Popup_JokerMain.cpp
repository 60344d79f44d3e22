/*
 * Runs the screen of a play, with the controller deciding and the routines here showing the
 * outcome in timed steps. Play leads to the boxes, and each opened box leads to the win or the
 * lose routine. A win shows the boxes again, or ends with the final prize and the claim. After a
 * joker the screen waits until TryAgain succeeds. The controller's state changes at once, ahead of
 * the animations, so the two are out of step while a routine runs.
 */
#include "liveops/events/joker/Popup_JokerMain.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace Joker {

const Named<JokerButtonTextPresentation, Base> namedText("JokerButtonTextPresentation");
const Named<Popup_JokerMain, GameState> namedPopup("Popup_JokerMain");

namespace {

// Both change only the scale; a node that is scaled out stays active.
Tween ScaleIn(Node& node) { return ScaleTo(node, 1, 0.5f).SetEase(Ease::OutBack); }
Tween ScaleOut(Node& node) { return ScaleTo(node, 0, 0.5f).SetEase(Ease::InBack); }

}  // namespace

void JokerButtonTextPresentation::SetTryCostText(int tryCost) {
    // Costs are whole coins, so 0 shows the free text and 1 already shows the price.
    freeText->SetActive(tryCost < 1);
    nonFreeText->SetActive(tryCost >= 1);
    nonFreeTextAdapter->SetText(Localized(nonFreeLocalizeText, tryCost));
}

void JokerButtonTextPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("freeText", freeText);
    field("nonFreeText", nonFreeText);
    field("nonFreeTextAdapter", nonFreeTextAdapter);
    field("nonFreeLocalizeText", nonFreeLocalizeText);
}

void Popup_JokerMain::Setup(JokerEventController& newJoker) {
    joker = newJoker;
    coinCounter->Setup({Profile(), &GameProfiler::CoinCount});
    playButtonTextPresentation->SetTryCostText(joker->PlayCost());
    jokerBoxesPresentation->Setup({*this, &Popup_JokerMain::OpenABox});
    jokerStagesPresentation->Setup(joker->Stages().Steps());
    jokerFinalPrizePresentation->Setup(joker->FinalReward());
}

void Popup_JokerMain::Play() {
    // If the play does not start, the screen stays as it is.
    if (joker->TryStartJoker()) StartRoutine(StartJoker());
}

Routine Popup_JokerMain::StartJoker() {
    for (const auto& node : {playButton, howToWinSection, howToLoseSection}) ScaleOut(*node);
    jokerStagesPresentation->StartStages();
    // Gives the ladder time to scroll before the boxes appear.
    co_await Seconds(1);
    ScaleIn(*rewardsTitle);
    ScaleIn(*claimButton);
    ShowBoxes();
}

void Popup_JokerMain::OpenABox() {
    const OpenedBoxes opened = joker->OpenABox();
    // The routines take the result by value, because they go on after this local one is gone.
    StartRoutine(opened.found ? GoToWinState(opened) : GoToLoseState(opened));
}

Routine Popup_JokerMain::GoToLoseState(OpenedBoxes opened) {
    ScaleOut(*claimButton);
    // Not awaited, so the boxes open while the waits below run. The rewards turn grey after 1
    // second, and the button comes after 3.
    StartRoutine(jokerBoxesPresentation->OpenBoxesOnLose(opened));
    // Set anew for each joker, since the cost depends on the tries paid for so far.
    tryAgainButtonTextPresentation->SetTryCostText(joker->TryCost());
    co_await Seconds(1);
    jokerRewardsPresentation->SetAllCollectedRewardsToGrayMode();
    co_await Seconds(2);
    ScaleIn(*tryAgainButton);
    FadeTo(*brisquelBubble, 1, 0.5f);
}

Routine Popup_JokerMain::GoToWinState(OpenedBoxes opened) {
    // Read before the first wait, so that a later change of state cannot switch the path halfway.
    const bool isLast = joker->State() == JokerPlay::GrandPrizeWon;
    jokerBoxesPresentation->OpenBoxesOnWin(opened);
    co_await Seconds(1.5f);
    // If there is no reward to take, only the flight is left out, and the step is still passed.
    if (const auto won = jokerBoxesPresentation->TakeWonReward()) jokerRewardsPresentation->AddToCollected(*won);
    // Longer than the flight of half a second, so the reward has landed before the boxes close.
    co_await Seconds(1);
    jokerBoxesPresentation->CloseBoxes();
    jokerStagesPresentation->PassCurrentStep();
    co_await Seconds(1);
    if (!isLast) {
        ShowBoxes();
        co_return;
    }
    ScaleOut(*claimButton);
    // The claim ends the play, so it waits until the prize has been shown in full.
    co_await jokerFinalPrizePresentation->PlayFinalRewardAnimation(center);
    joker->ClaimRewards();
}

void Popup_JokerMain::TryAgain() {
    // If he does not get another try, the button stays and he can press it again.
    if (joker->TryAgain()) StartRoutine(GoOn());
}

Routine Popup_JokerMain::GoOn() {
    FadeTo(*brisquelBubble, 0, 0.5f);
    // Undoes the grey of the lose routine. The ladder is left alone, as the player goes on from
    // the same step.
    jokerRewardsPresentation->SetAllCollectedRewardsToColorMode();
    ScaleOut(*tryAgainButton);
    co_await Seconds(0.5f);
    ScaleIn(*claimButton);
    jokerBoxesPresentation->CloseBoxes();
    co_await Seconds(1);
    ShowBoxes();
}

void Popup_JokerMain::Describe(Fields& field) {
    GameState::Describe(field);
    field("coinCounter", coinCounter);
    field("center", center);
    field("playButton", playButton);
    field("claimButton", claimButton);
    field("tryAgainButton", tryAgainButton);
    field("playButtonTextPresentation", playButtonTextPresentation);
    field("tryAgainButtonTextPresentation", tryAgainButtonTextPresentation);
    field("howToWinSection", howToWinSection);
    field("howToLoseSection", howToLoseSection);
    field("rewardsTitle", rewardsTitle);
    field("brisquelBubble", brisquelBubble);
    field("jokerBoxesPresentation", jokerBoxesPresentation);
    field("jokerRewardsPresentation", jokerRewardsPresentation);
    field("jokerStagesPresentation", jokerStagesPresentation);
    field("jokerFinalPrizePresentation", jokerFinalPrizePresentation);
    field.Call("Play", &Popup_JokerMain::Play);
    field.Call("TryAgain", &Popup_JokerMain::TryAgain);
}

}  // namespace Joker
